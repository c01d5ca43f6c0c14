/*
 * Gathers the items and free cells a player can see, and folds them into one number by which two
 * moments can be compared.
 */
#include "kit/scripted_player/glance.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"

#include <fmt/format.h>

namespace quarrytide {

std::vector<MergePoint> Thing::footprint() const
{
    return MergePointExtensions::getPartOfPoints(point(), item().size);
}

std::string Thing::name() const
{
    return fmt::format("{} at ({}, {})", item().serializeId(), point().x, point().y);
}

Glance::Glance(MergeGameRunner& runner)
{
    for (const auto& [point, cell] : runner.table->cells) {
        // An item of several cells counts once, at its base cell. Blocked content is neither a
        // thing nor free ground.
        if (runner.mergeRules().isIgnoredPoint(point) || cell->partOf) continue;
        if (!cell->content())
            ++freeCells;
        else if (!MergeRules::isBlockedContent(cell->content()))
            things.push_back({cell, cell->content()});
    }
}

std::vector<Thing> Glance::where(const std::function<bool(const Thing&)>& fits) const
{
    std::vector<Thing> found;
    std::ranges::copy_if(things, std::back_inserter(found), fits);
    return found;
}

std::vector<Thing> Glance::equalTo(const Thing& thing) const
{
    return where([&](const Thing& other) { return &other.item() == &thing.item(); });
}

// Items enter by address, so prints mean nothing beyond one run of the program. Of the respawn
// time it takes just whether it is set, so a running clock alone doesn't change the print. The
// order of things counts: compare glances that are both unsorted.
size_t Glance::print() const
{
    size_t print = static_cast<size_t>(freeCells);
    const auto add = [&print](auto value) { print = print * 1'000'003 + std::hash<decltype(value)>()(value); };
    for (const Thing& thing : things) {
        add(thing.point());
        add(&thing.item());
        add(thing.content->tag);
        add(thing.content->remainingItems);
        add(thing.content->remainingProductionLimit);
        add(thing.content->lastItemRespawn.isTimeSet());
    }
    return print;
}

}
