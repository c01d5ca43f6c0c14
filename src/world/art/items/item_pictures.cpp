#include "world/art/items/item_pictures.h"

#include "board/model/items_list.h"
#include "engine/draw/art.h"
#include "engine/draw/finished_pictures.h"
#include "engine/draw/hurry.h"
#include "world/art/hud/hud_art.h"
#include "world/art/items/item_frame.h"
#include "world/art/items/item_models.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/building_parts.h"

#include <unordered_map>

namespace quarrytide {

namespace {
constexpr float masterScale = 1.6f; // The pixels that the closest zoom shows of a unit, on a screen of 1080 rows.
constexpr float badgeRoom = 26; // From a badge's middle to the edge of the picture.
const Stamp contoured{.edge = ModelPictures::contour(), .edgeWidth = 1.7f};

// A board picture at its largest size, no larger than what it shows. Each zoom only scales it down.
struct BoardMaster {
    const std::string name; // No other picture has it.
    SlowOnce rendered;
    Rect place; // From the model's origin.
    Pixels pixels;

    void paint(const FinishedPictures::Paint& paint)
    {
        pixels = FinishedPictures::get([this] { return name; }, paint);
        pixels.premultiply();
    }
};

bool isLastLevel(const MergeItem& item)
{
    return item.level == ItemListBuilder::getGroup(item.groupId)->getMaxLevel();
}

// The farthest that a badge stands from the origin: on the footprint's lower right edge.
Vector2 badgeCorner(MergeSize footprint)
{
    return {40.0f + 50 * footprint.height - 10 * footprint.width, -26.0f - 29 * footprint.height + 4 * footprint.width};
}

// The part of the frame that the picture needs, in steps that are whole pixels of the master.
Rect usedPart(const Model& model, const MergeItem& item)
{
    const Rect frame = ItemFrame::of(item.size).aroundOrigin(), shown = model.bounds(true);
    const Vector2 badge = badgeCorner(item.size);
    const float left = std::max(frame.x, std::min(shown.x, badge.x / 2 - badgeRoom));
    const float bottom = std::max(frame.y, std::min(shown.y, badge.y - badgeRoom));
    const float right = std::min(frame.x + frame.width, std::max(shown.x + shown.width, badge.x + badgeRoom));
    const float top = std::min(frame.y + frame.height, shown.y + shown.height);
    return {std::floor(left), std::floor(bottom), 5 * std::ceil((right - left) / 5), 5 * std::ceil((top - bottom) / 5)};
}

// The badge moves in from the footprint's edge until it touches the item.
void paintBadgeBeside(Painter& painter, const Pixels& body, const Rect& place, const MergeItem& item)
{
    const auto at = [&](float share) { return badgeCorner(item.size) * share - Vector2{place.x, place.y}; };
    const auto touches = [&](Vector2 point) {
        return body.at(std::clamp(below(point.x * masterScale), 0, body.width - 1),
                   std::clamp(body.height - below(point.y * masterScale), 0, body.height - 1))
            != 0;
    };
    float share = 1;
    while (share > 0.6f && !touches(at(share - 0.2f))) share -= 0.05f;
    HudArt::paintLevelBadge(painter, at(share), item.displayLevel(), isLastLevel(item));
}

void renderItem(BoardMaster& master, const Model& model, const MergeItem& item)
{
    master.place = usedPart(model, item);
    master.paint([&] {
        const auto [shadow, body] = model.render(master.place, masterScale);
        Painter painter({master.place.width, master.place.height}, body.width, body.height);
        painter.picture(shadow, painter.box());
        painter.picture(body, painter.box(), contoured);
        if (ItemPictures::hasBadge(item)) paintBadgeBeside(painter, body, master.place, item);
        return painter.finish();
    });
}

// The diggings and the scaffold around an unfinished building.
void addWorks(Model& site, const MergeItem& item, const Rect& building)
{
    constexpr float fromEdge = 7, poleFromEdge = 20;
    const Vector3 cells{100.0f * (1 + item.size.height), 0, 100.0f * (1 + item.size.width)};
    toy::diggings(site, cells - Vector3{fromEdge, 0, fromEdge});
    toy::scaffold(site, cells + Vector3{-poleFromEdge, 0.38f * (building.y + building.height), -poleFromEdge});
}

// The item's own picture lies above this one, half transparent.
Pixels paintSite(const Rect& place, const MergeItem& item)
{
    Stamp plaster = contoured;
    plaster.grey = true;
    plaster.color = {2.6f, 2.5f, 2.3f};
    const Model building = ItemModels::onBoard(item);
    Model site;
    addWorks(site, item, building.bounds(false));

    const auto [shadow, behind] = site.render(place, masterScale);
    const Pixels body = building.render(place, masterScale).body;
    Painter painter({place.width, place.height}, body.width, body.height);
    painter.picture(shadow, painter.box());
    painter.picture(behind, painter.box(), contoured);
    painter.picture(body, painter.box(), plaster);
    if (ItemPictures::hasBadge(item)) paintBadgeBeside(painter, body, place, item);
    return painter.finish();
}

void renderSite(BoardMaster& master, const MergeItem& item)
{
    master.place = ItemFrame::of(item.size).aroundOrigin();
    master.paint([&] { return paintSite(master.place, item); });
}

Model buildingOnSite(const MergeItem& item)
{
    Model model = ItemModels::onBoard(item);
    addWorks(model, item, model.bounds(false));
    return model;
}

// What a board picture shows. Like the picture, it is kept for as long as the program runs.
struct Figure {
    const MergeItem* item;
    Model (*build)(const MergeItem& item);
    std::vector<Vector2> colliderPath = {}; // Empty until it is asked for.
};
std::unordered_map<const Picture*, Figure>& figures()
{
    static auto& all = *new std::unordered_map<const Picture*, Figure>;
    return all;
}

// The catalogue keeps its items for ever, so a picture may hold on to one.
Own<Picture> boardPicture(const std::string& name, const MergeItem& item, Model (*build)(const MergeItem& item),
    void (*render)(BoardMaster& master, const MergeItem& item))
{
    if (const auto known = Art::find(name)) return known;
    const ItemFrame frame = ItemFrame::of(item.size);
    Art::add(name, frame.size,
        [frame, render, item = &item, master = std::make_shared<BoardMaster>(name)](Painter& painter) {
            master->rendered.ensure([&] { render(*master, *item); });
            const Rect& place = master->place;
            painter.picture(
                master->pixels, {place.x + frame.origin.x, place.y + frame.origin.y, place.width, place.height});
        });
    const auto picture = Art::find(name);
    figures().emplace(picture.get(), Figure{&item, build});
    return picture;
}
}

Own<Picture> ItemPictures::onBoard(const MergeItem& item)
{
    return boardPicture("Item " + item.serializeId(), item, &ItemModels::onBoard,
        [](BoardMaster& master, const MergeItem& shown) { renderItem(master, ItemModels::onBoard(shown), shown); });
}

Own<Picture> ItemPictures::growing(const MergeItem& item)
{
    if (!ItemModels::grows(item)) return {};
    return boardPicture("Growing item " + item.serializeId(), item, &ItemModels::growing,
        [](BoardMaster& master, const MergeItem& shown) { renderItem(master, ItemModels::growing(shown), shown); });
}

Own<Picture> ItemPictures::site(const MergeItem& item)
{
    return boardPicture("Site of item " + item.serializeId(), item, &buildingOnSite, &renderSite);
}

Own<Picture> ItemPictures::icon(const MergeItem& item)
{
    return ModelPictures::icon(
        "Item icon " + item.serializeId(), [item = &item](Model& model) { model = ItemModels::bare(*item); });
}

std::vector<Vector2> ItemPictures::colliderPath(const Own<Picture>& boardPicture)
{
    const auto known = figures().find(boardPicture.get());
    if (known == figures().end()) return {};
    auto& [item, build, path] = known->second;
    if (!path.empty()) return path;
    const ItemFrame frame = ItemFrame::of(item->size);
    path = build(*item).silhouette(frame.aroundOrigin());
    for (Vector2& point : path) point = (point + frame.origin - frame.size / 2) / 100;
    return path;
}

// Finished heroes and factories have no badge, since the board shows other signs on them.
bool ItemPictures::hasBadge(const MergeItem& item)
{
    if (item.mergeAbility != MergeAbility::Mergeable || (item.level == 0 && isLastLevel(item))) return false;
    const SpecialItemType type = item.specialItemType;
    return !isLastLevel(item) || (type != SpecialItemType::Hero && type != SpecialItemType::AnimalFactory);
}

}
