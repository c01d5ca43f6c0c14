// Writes a contact sheet of the game's pictures. tools/sheet builds and runs it, and tells how to call it.
#include "sheet.h"

#include "catalogue/items_list.h"
#include "engine/core/enum_name.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/items/item_frame.h"
#include "world/art/items/item_models.h"
#include "world/art/items/item_pictures.h"

#include <fmt/format.h>
#include <regex>

using namespace quarrytide;

namespace {
struct Options {
    std::string file;
    float scale = 1;
    bool icons = false;
    std::vector<std::string> subjects;
};

Options readOptions(const std::vector<std::string>& arguments)
{
    Options options{.file = arguments.at(0)};
    for (size_t i = 1; i < arguments.size(); ++i) {
        if (arguments[i] == "--scale")
            options.scale = std::stof(arguments.at(++i));
        else if (arguments[i] == "--icons")
            options.icons = true;
        else
            options.subjects.push_back(arguments[i]);
    }
    return options;
}

std::vector<Vector2> groundOf(const MergeItem& item)
{
    const float x = 50.0f * (1 + item.size.height), z = 50.0f * (1 + item.size.width);
    std::vector<Vector2> corners;
    for (const Vector3 corner : {Vector3{x, 0, z}, {x, 0, -z}, {-x, 0, -z}, {-x, 0, z}})
        corners.push_back(Model::onScreen(corner) + ItemFrame::of(item.size).origin);
    return corners;
}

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
    for (int number = 0; number < static_cast<int>(Icon::Count); ++number)
        icons.push_back({enumName(static_cast<Icon>(number)), Icons::of(static_cast<Icon>(number))});
    sheet.addChain("Icons", std::move(icons));

    std::vector<Sheet::Entry> pieces;
    for (const auto& piece : {HudArt::counter(), HudArt::bubble(), HudArt::medallion(0xe2503f, Icons::of(Icon::Market)),
             HudArt::plus(), HudArt::attention(), HudArt::levelStar(), HudArt::star(true), HudArt::star(false),
             HudArt::lock(true), HudArt::lock(false), HudArt::selection(), HudArt::soapBubble(), HudArt::sparkle()})
        pieces.push_back({"", piece});
    sheet.addChain("HudArt", std::move(pieces));
}

void addPortraits(Sheet& sheet)
{
    for (const auto& [id, group] : ItemsList::Instance().itemGroups()) {
        const HeroType hero = group->items.back()->heroType;
        if (hero == HeroType::None) continue;
        std::vector<Sheet::Entry> entries{{"Figure", HeroPortraits::figure(hero)}};
        for (const Mood mood : {Mood::Happy, Mood::Worried, Mood::Surprised})
            entries.push_back({enumName(mood), HeroPortraits::face(hero, mood)});
        sheet.addChain(id, std::move(entries));
    }
}
}

int main(int count, char** arguments)
{
    const Options options = readOptions({arguments + 1, arguments + count});
    Sheet sheet;
    for (const std::string& subject : options.subjects) {
        if (subject == "hud") addHud(sheet);
        if (subject == "portraits") addPortraits(sheet);
        for (const std::string& groupId : ItemModels::groupIds())
            if (std::regex_search(groupId, std::regex(subject))) addGroup(sheet, groupId, options.icons);
    }
    if (sheet.paint(options.scale).savePng(options.file)) return 0;
    fmt::print(stderr, "Can't write {}\n", options.file);
    return 1;
}
