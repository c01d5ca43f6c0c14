#pragma once

#include "board/game/base_logic_extension.h"

namespace quarrytide {

class BattlePassManager;

// Tells the board which items take part in the pass. None does while it charges.
class BattlePassLogicExtension final : public BaseLogicExtension {
public:
    explicit BattlePassLogicExtension(Ref<BattlePassManager> manager)
        : battlePassManager(manager)
    {
    }

    void initExtension(Ref<MergeGameRunner> runner) override;
    bool isCorrectFeature(const Own<MergeCellContent>& content) const override;

    void reinitAllParticipatingCells();
    // Takes all overlays and pointers off an item's view, and lets the features that now accept it dress it again.
    static void reinitCell(Ref<CellContentRenderer> view);

private:
    void noticeEndOfCharge();

    const Ref<BattlePassManager> battlePassManager;
    bool showsParticipants = false; // The items look as they should once the pass has been charged.
};

}
