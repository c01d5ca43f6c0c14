// Writes a contact sheet of the game's pictures. tools/sheet builds and runs it, and tells how to call it.
#include "sheet.h"

#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "data/json/json_resource.h"
#include "engine/core/enum_name.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/island/fog_bank.h"
#include "world/art/island/ground_math.h"
#include "world/art/island/landscape.h"
#include "world/art/island/terrain.h"
#include "world/art/island/terrain_painter.h"
#include "world/art/items/item_frame.h"
#include "world/art/items/item_models.h"
#include "world/art/items/item_pictures.h"
#include "world/art/story/stage_sets.h"
#include "world/art/story/stages.h"
#include "world/art/story/title_name.h"

#include <fmt/format.h>
#include <regex>

using namespace quarrytide;

namespace {
struct Options {
    std::string file;
    // Pixels per picture unit on sheets and stages. An island divides it further.
    float scale = 1;
    // Groups show their icons in place of their pictures on the board.
    bool icons = false;
    // Only counts together with an island.
    bool fog = false;
    std::string island; // The id of a map.
    std::string stage; // The key of a background of the story.
    // Each is "hud", "portraits" or a regular expression for group ids.
    std::vector<std::string> subjects;
};

// The first argument must be the file. An option with a value takes the next argument by moving i
// on, and at() throws if there is none. What matches no option becomes a subject.
Options readOptions(const std::vector<std::string>& arguments)
{
    Options options{.file = arguments.at(0)};
    for (size_t i = 1; i < arguments.size(); ++i) {
        if (arguments[i] == "--scale")
            options.scale = std::stof(arguments.at(++i));
        else if (arguments[i] == "--icons")
            options.icons = true;
        else if (arguments[i] == "--island")
            options.island = arguments.at(++i);
        else if (arguments[i] == "--stage")
            options.stage = arguments.at(++i);
        else if (arguments[i] == "--fog")
            options.fog = true;
        else
            options.subjects.push_back(arguments[i]);
    }
    return options;
}

// Projects the footprint's corners to the screen, then shifts them by the frame's origin to count
// from the picture's corner. The height runs along x and the width along z: a size of 1 by 2
// (width by height) gives x = 150 and z = 100, both counted from the middle. The corners go around
// the rectangle in order, so the polygon doesn't cross itself.
std::vector<Vector2> groundOf(const MergeItem& item)
{
    const float x = 50.0f * (1 + item.size.height), z = 50.0f * (1 + item.size.width);
    std::vector<Vector2> corners;
    for (const Vector3 corner : {Vector3{x, 0, z}, {x, 0, -z}, {-x, 0, -z}, {-x, 0, z}})
        corners.push_back(Model::onScreen(corner) + ItemFrame::of(item.size).origin);
    return corners;
}

// Icons get no ground, so the sheet gives them their full width and draws no footprint. On the
// board, an item that has a growing picture gets it as an extra entry just before its own.
void addGroup(Sheet& sheet, const std::string& groupId, bool icons)
{
    std::vector<Sheet::Entry> entries;
    for (const MergeItem* item : ItemListBuilder::getGroup(groupId)->items) {
        const std::string name = item->displayName.untranslated();
        if (icons) {
            entries.push_back({name, ItemPictures::icon(*item)});
            continue;
        }
        if (const auto growing = ItemPictures::growing(*item))
            entries.push_back({"(growing)", growing, groundOf(*item)});
        entries.push_back({name, ItemPictures::onBoard(*item), groundOf(*item)});
    }
    sheet.addChain(groupId, std::move(entries));
}

void addHud(Sheet& sheet)
{
    std::vector<Sheet::Entry> icons;
    // Walks the enum by number, so the icons must count up from 0 without gaps and Count must stay
    // last.
    for (int number = 0; number < static_cast<int>(Icon::Count); ++number)
        icons.push_back({enumName(static_cast<Icon>(number)), Icons::of(static_cast<Icon>(number))});
    sheet.addChain("Icons", std::move(icons));

    std::vector<Sheet::Entry> pieces;
    for (const auto& piece : {HudArt::counter(), HudArt::bubble(), HudArt::medallion(0xe2503f, Icons::of(Icon::Market)),
             HudArt::plus(), HudArt::attention(), HudArt::levelStar(), HudArt::star(true), HudArt::star(false),
             HudArt::lock(true), HudArt::lock(false), HudArt::selection(), HudArt::sparkle()})
        pieces.push_back({"", piece});
    sheet.addChain("HudArt", std::move(pieces));
}

void addPortraits(Sheet& sheet)
{
    for (const auto& [id, group] : ItemsList::Instance().itemGroups()) {
        // The last item decides whose portraits the group gets, so a group must not be empty.
        const HeroType hero = group->items.back()->heroType;
        if (hero == HeroType::None) continue;
        std::vector<Sheet::Entry> entries{{"Face", HeroPortraits::face(hero)}};
        for (const Mood mood : {Mood::Happy, Mood::Worried, Mood::Surprised})
            entries.push_back({enumName(mood), HeroPortraits::figure(hero, mood)});
        sheet.addChain(id, std::move(entries));
    }
}

Pixels paintSheet(const Options& options)
{
    Sheet sheet;
    for (const std::string& subject : options.subjects) {
        if (subject == "hud") addHud(sheet);
        if (subject == "portraits") addPortraits(sheet);
        // The search also finds parts of an id: "oak" matches "old_oak", while "^oak$" matches
        // only "oak". A group that two subjects match is added twice, and "hud" and "portraits"
        // are tried as patterns too.
        for (const std::string& groupId : ItemModels::groupIds())
            if (std::regex_search(groupId, std::regex(subject))) addGroup(sheet, groupId, options.icons);
    }
    return sheet.paint(options.scale);
}

// A whole map with its small islands. A cell is 50 pixels wide at a scale of 1.
Pixels paintIsland(const Options& options)
{
    const auto map = JsonResource::readResourceFromFile<MapInfo>("maps/" + options.island);
    // Stays empty without the fog option. Extra islands are left out of it even then.
    std::set<std::string> fogged;
    for (const TableCloudInfo& zone : map->cloudInfos)
        if (options.fog && !zone.isExtraIsland) fogged.insert(zone.cloudId);

    const auto terrain = std::make_shared<const Terrain>(*map);
    // The division by 4 turns the sheet's 200 pixels for a cell into 50.
    const float scale = options.scale / 4 / worldPerPictureUnit;
    const Rect area = terrain->chart.worldArea();
    const auto pixels = [scale](float units) { return static_cast<int>(units * scale); };
    // The top of the pixel area is the negated far edge, as y points up in the world and down in
    // pixels. With y = -10, a height of 30 and a scale of 1, the far edge is 20, so the area
    // starts at -20 and is 30 high.
    return TerrainPainter(terrain, scale)
        .paint({pixels(area.x), -pixels(area.y + area.height), pixels(area.width), pixels(area.height)},
            FogBank(*map, fogged, terrain->sunkenItems));
}

Pixels paintStage(const Options& options)
{
    const auto painted = [&options](Vector2 size, const Picture::Paint& paint) {
        Painter painter(size, std::lround(size.x * options.scale), std::lround(size.y * options.scale));
        paint(painter);
        return painter.finish();
    };
    // "name" and "title" are compared before the sets, so a set with one of these keys would not
    // be reached.
    if (options.stage == "name") return painted(TitleName::size, &TitleName::paint);
    if (options.stage == "title")
        return painted(TitleStage::size, [](Painter& painter) { TitleStage::island().paint(painter); });
    for (const StageSet& set : StageSets::all())
        if (set.key == options.stage) {
            const Vector2 size = set.picture->size() * options.scale;
            return set.picture->pixels(std::lround(size.x), std::lround(size.y));
        }
    // No set has this key, so the result is empty Pixels.
    return {};
}

// An island goes before a stage, and both before the subjects, which are then ignored.
Pixels paintWhatIsAskedFor(const Options& options)
{
    if (!options.island.empty()) return paintIsland(options);
    if (!options.stage.empty()) return paintStage(options);
    return paintSheet(options);
}
}

int main(int count, char** arguments)
{
    // Skips the program's own name. The braces build the vector from a pair of iterators.
    const Options options = readOptions({arguments + 1, arguments + count});
    // The exit code tells a calling script whether the picture was written.
    if (paintWhatIsAskedFor(options).savePng(options.file)) return 0;
    fmt::print(stderr, "Can't write {}\n", options.file);
    return 1;
}
