#pragma once

#include "board/model/merge_point.h"
#include "engine/core/ordered_map.h"

#include <optional>

namespace quarrytide {

struct MergeItem;

// Collects where the items of a board stand, and suggests one drag that brings two equal items together.
class MergeHintBuilder {
public:
    using Points = std::vector<MergePoint>;
    using Candidates = OrderedMap<std::string, Points>; // The keys are those of the items.

    struct Hint {
        MergePoint first; // The item to drag.
        MergePoint second; // The item to drop it on.

        friend bool operator==(const Hint&, const Hint&) = default;
    };

    Candidates pointACandidates; // The items that can be dragged.
    Candidates pointBCandidates; // The items that others can be dropped on.

    void addMoveAblePoint(MergePoint point, const MergeItem& item);
    void addBlockedPoint(MergePoint point, const MergeItem& item);
    static void appendPoint(Candidates& candidates, MergePoint point, const MergeItem& item);

    // Draws one of the item types that suit the preferences, and answers its two nearest items. With both points
    // preferred it answers those, or none when they don't go together.
    std::optional<Hint> getHint(std::optional<MergePoint> pointAPreference = {},
        std::optional<MergePoint> pointBPreference = {}, const std::optional<std::string>& itemIdPreference = {}) const;
    std::optional<MergePoint> getPointWithItem(const MergeItem& item) const; // The first one that can be dragged.

private:
    static MergePoint getNearestPoint(const Points& firstPoints, const Points& secondPoints);
    static bool matchesPreference(const Points& points, std::optional<MergePoint> preference);
    static bool matchesItemIdPreference(const std::string& itemId, const std::optional<std::string>& preferredId);
};

}
