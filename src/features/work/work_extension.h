#pragma once

#include "board/game/base_logic_extension.h"
#include "board/game/feature_id.h"

#include <string>

namespace quarrytide {

struct PushInfo;

// Base of the rules of items that work against a timer. It leads from the rules to the look of the same feature.
class WorkExtension : public BaseLogicExtension {
public:
    explicit WorkExtension(FeatureId featureId)
        : featureId(featureId)
    {
    }

protected:
    // Both do nothing for an item without a view, and once the cell holds an item of another feature.
    void refresh(const Own<MergeCell>& cell) const;
    void refreshPointer(const Own<MergeCell>& cell) const;

    // Moves the notification to the end of this feature's first running timer, or cancels it when none runs.
    void remindOfNextTimer(const std::string& pushId, const PushInfo& push) const;
    // Ends the running step of a source or a mine now.
    void finishStepForFree(const Own<MergeCell>& cell) const;
    // Whether a worker is still on an obstacle whose step no longer runs.
    bool hasWorkerOnFinishedStep(const Own<MergeCellContent>& content) const;
    static bool fillDrop(MergeCellContent& content); // Gives an empty item its batch. False when it stays empty.

private:
    const FeatureId featureId;
};

}
