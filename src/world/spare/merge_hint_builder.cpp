/*
 * Groups the places of items by item key in two maps: those that can be dragged, and those that
 * can be dropped on. A movable item goes into both, a blocked one only into the second. getHint()
 * filters the keys by the preferences, draws one at random and then looks for the closest pair
 * within it.
 */
#include "world/spare/merge_hint_builder.h"

#include "board/model/merge_item.h"
#include "runtime/util/u_random.h"

#include <algorithm>
#include <limits>

namespace quarrytide {

namespace {
// No item can be its own partner.
float distanceToPartner(MergePoint point, MergePoint partner)
{
    // Infinity lets any other place win. A point comes back as its own partner only if the list
    // holds nothing else.
    return point == partner ? std::numeric_limits<float>::infinity() : Vector2(partner - point).length();
}

MergePoint nearestPartner(MergePoint point, const std::vector<MergePoint>& partners)
{
    // The list must not be empty, as std::ranges::min needs at least one element.
    return std::ranges::min(partners, {}, [point](MergePoint partner) { return distanceToPartner(point, partner); });
}
}

void MergeHintBuilder::addMoveAblePoint(MergePoint point, const MergeItem& item)
{
    appendPoint(pointACandidates, point, item);
    appendPoint(pointBCandidates, point, item);
}

void MergeHintBuilder::addBlockedPoint(MergePoint point, const MergeItem& item)
{
    appendPoint(pointBCandidates, point, item);
}

void MergeHintBuilder::appendPoint(Candidates& candidates, MergePoint point, const MergeItem& item)
{
    candidates[item.serializeId()].push_back(point);
}

std::optional<MergeHintBuilder::Hint> MergeHintBuilder::getHint(std::optional<MergePoint> pointAPreference,
    std::optional<MergePoint> pointBPreference, const std::optional<std::string>& itemIdPreference) const
{
    std::vector<std::string> itemIds;
    // A movable item is among its own targets, so a type needs more than one target before there
    // is something to merge with.
    for (const auto& [itemId, targets] : pointBCandidates)
        if (targets.size() > 1 && pointACandidates.contains(itemId) && matchesPreference(targets, pointBPreference)
            && matchesItemIdPreference(itemId, itemIdPreference))
            itemIds.push_back(itemId);
    if (itemIds.empty()) return std::nullopt;

    const std::string itemId = URandom::getArrayRandomElement(itemIds);
    const Points &movable = pointACandidates.at(itemId), &targets = pointBCandidates.at(itemId);
    if (!pointAPreference || !pointBPreference) {
        // With movable items at (0,0) and (5,0) and a further target at (5,1), the shortest ways
        // are 5 and 1, so the hint drags (5,0) onto (5,1).
        const MergePoint first = getNearestPoint(movable, targets);
        return Hint{first, nearestPartner(first, targets)};
    }
    // The preferred target was already checked when the types were filtered, so only the dragged
    // point is left to check.
    if (!matchesPreference(movable, pointAPreference)) return std::nullopt;
    return Hint{*pointAPreference, *pointBPreference};
}

std::optional<MergePoint> MergeHintBuilder::getPointWithItem(const MergeItem& item) const
{
    const Points* points = pointACandidates.get(item.serializeId());
    return points && !points->empty() ? std::optional(points->front()) : std::nullopt;
}

// The first point that has the shortest way to a partner. A tie goes to the earlier one.
MergePoint MergeHintBuilder::getNearestPoint(const Points& firstPoints, const Points& secondPoints)
{
    return std::ranges::min(firstPoints, {},
        [&](MergePoint point) { return distanceToPartner(point, nearestPartner(point, secondPoints)); });
}

bool MergeHintBuilder::matchesPreference(const Points& points, std::optional<MergePoint> preference)
{
    return !preference || std::ranges::find(points, *preference) != points.end();
}

bool MergeHintBuilder::matchesItemIdPreference(const std::string& itemId, const std::optional<std::string>& preferredId)
{
    return !preferredId || itemId == *preferredId;
}

}
