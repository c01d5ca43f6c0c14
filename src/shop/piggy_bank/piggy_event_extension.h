#pragma once

#include "board/game/base_logic_extension.h"

namespace quarrytide {

class PiggyEventManager;

// Turns merges into crystals for the piggy bank, starts the event when it may, and plans its pop-up when that is due.
class PiggyEventExtension final : public BaseLogicExtension {
public:
    explicit PiggyEventExtension(Ref<PiggyEventManager> manager)
        : manager(manager)
    {
    }

    bool isCorrectFeature(const Own<MergeCellContent>&) const override { return false; }
    bool onMoveEnd(const MergeMoveResult& moveResult) override; // True when crystals fly.
    bool triggerInGameRoutes(InGameRoutesMoveType moveType, Ref<ISubjectContext> context) override;

private:
    bool isPopUpDue(InGameRoutesMoveType moveType) const; // The manager remembers each answer.

    const Ref<PiggyEventManager> manager;
};

}
