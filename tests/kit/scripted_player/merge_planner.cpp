/*
 * Plans a single drag at a time for a group of equal things. It splits them into figures of
 * touching things and looks for a merge onto the largest. Failing that, it moves one thing beside
 * a largest figure, or moves the first one to where there is more room. Nothing is remembered
 * between drags, so the caller builds a new planner from the changed board.
 */
#include "kit/scripted_player/merge_planner.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"

#include <algorithm>
#include <cstdlib>

namespace quarrytide {

namespace {
// Points touch when their distances along both axes add up to 2: (8, -18) and (10, -18) do, while
// (8, -18) and (10, -16) give 4 and don't. A point doesn't touch itself.
bool touch(const std::vector<MergePoint>& some, const std::vector<MergePoint>& others)
{
    for (const MergePoint a : some)
        for (const MergePoint b : others)
            if (std::abs(a.x - b.x) + std::abs(a.y - b.y) == 2) return true;
    return false;
}

bool touchesAny(const std::vector<MergePoint>& points, const std::vector<Thing>& things)
{
    return std::ranges::any_of(things, [&](const Thing& thing) { return touch(points, thing.footprint()); });
}
}

// The list must not be empty, as the size is read from its first thing. That read uses the member,
// so equals has to stay declared before size.
MergePlanner::MergePlanner(MergeGameRunner& runner, std::vector<Thing> things)
    : runner(runner)
    , equals(std::move(things))
    , size(equals.front().item().size)
{
}

// Five are merged where there are five, and three where five can't be brought together.
std::optional<MergePlanner::Drag> MergePlanner::nextDrag() const
{
    if (const auto merge = mergeOf(equals.size() >= 5 ? 5 : 3)) return merge;
    if (const auto drag = gathering()) return drag;
    if (const auto merge = mergeOf(3)) return merge;
    const auto place = roomiestPlace();
    return place ? std::optional(Drag{equals.front().point(), *place}) : std::nullopt;
}

std::optional<MergePlanner::Drag> MergePlanner::mergeOf(size_t atLeast) const
{
    const Figure largest = figures().front();
    for (const Thing& target : largest)
        for (const Thing& dragged : equals)
            if (const auto move = runner.mechanicsInputHandler->getMergeMoveInfo(dragged.point(), target.point(), true);
                move && move->mergeWith.size() + 1 >= atLeast)
                return Drag{dragged.point(), target.point()};
    return std::nullopt;
}

// Only a figure as large as the largest may grow. Otherwise two figures would take things from each other for ever.
std::optional<MergePlanner::Drag> MergePlanner::gathering() const
{
    const std::vector<Figure> all = figures();
    if (all.size() < 2) return std::nullopt;
    for (const Figure& figure : all) {
        const auto place = figure.size() == all.front().size() ? placeBeside(figure) : std::nullopt;
        // The smallest figure gives up a thing, or the first one does when the smallest is itself
        // the one to grow. With sizes 2 and 2, the second can thus still grow if the first has no
        // place beside it. The giver loses its last member, which leaves the rest connected, since
        // the others each joined by touching an earlier one.
        if (place) return Drag{(&figure == &all.back() ? all.front() : all.back()).back().point(), *place};
    }
    return std::nullopt;
}

std::vector<MergePlanner::Figure> MergePlanner::figures() const
{
    std::vector<Figure> all;
    for (std::vector<Thing> left = equals; !left.empty();) {
        Figure& figure = all.emplace_back();
        const auto joins = [&](const Thing& thing) { return touchesAny(thing.footprint(), figure); };
        // The first thing starts the figure, as nothing touches an empty one. After each erase the
        // search runs from the start again, both because the iterator is no longer valid and
        // because the new member may connect things passed over before.
        for (auto next = left.begin(); next != left.end(); next = std::ranges::find_if(left, joins)) {
            figure.push_back(*next);
            left.erase(next);
        }
    }
    std::ranges::stable_sort(all, std::greater(), &Figure::size);
    return all;
}

// A free place is better than one whose things have to give way.
std::optional<MergePoint> MergePlanner::placeBeside(const Figure& figure) const
{
    std::optional<MergePoint> taken;
    for (const auto& [point, cell] : runner.table->cells) {
        const auto footprint = MergePointExtensions::getPartOfPoints(point, size);
        if (!touchesAny(footprint, figure)) continue;
        if (runner.mergeMechanics->canFit(footprint)) return point;
        // The loop goes on after such a place, because a free one may still follow.
        if (std::ranges::all_of(footprint, [this](MergePoint part) { return canGiveWay(part); })) taken = point;
    }
    return taken;
}

// A drop on a thing of the same chain would feed it or fly back, and a large thing needs room elsewhere.
bool MergePlanner::canGiveWay(MergePoint point) const
{
    const auto cell = runner.table->getCell(point);
    if (runner.mergeRules().isIgnoredCell(cell)) return false;
    const auto& content = cell->content();
    if (!content) return true;
    const MergeItem& item = *content->item;
    return runner.mergeRules().canMoveContent(cell) && !MergeRules::isBlockedContent(content) && !item.multiCell()
        && &item != &equals.front().item() && item.specialItemType != SpecialItemType::AnimalFactory;
}

int MergePlanner::roomAt(MergePoint base) const
{
    const auto around = runner.table->getDiagonalNeighbours(base);
    return static_cast<int>(
        std::ranges::count_if(around, [this](const auto& cell) { return canGiveWay(cell->coordinates); }));
}

std::optional<MergePoint> MergePlanner::roomiestPlace() const
{
    std::optional<MergePoint> best;
    // Starts from the room the first thing has now, so a move is proposed only if it gains some.
    // With 3 now, places with 3 are skipped, and of two with 5 the earlier wins.
    int mostRoom = roomAt(equals.front().point());
    for (const auto& [point, cell] : runner.table->cells) {
        if (!runner.mergeMechanics->canFit(cell, size) || roomAt(point) <= mostRoom) continue;
        mostRoom = roomAt(point);
        best = point;
    }
    return best;
}

}
