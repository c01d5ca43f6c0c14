#pragma once

#include "board/game/board_fwd.h"
#include "features/extra_object/extra_object_bonus_pop_up.h"
#include "shell/routes/pop_up_route.h"

namespace quarrytide {

// Sells the item of an extra object for crystals. A player who is short is led to the shop first.
class ExtraObjectBonusRoute final : public PopUpRoute<ExtraObjectBonusPopUp, bool> {
public:
    // Ends with true when the crystals were spent. The board is open then, and the caller hands the item over.
    static Task<bool> startRouteAsync(
        ExtraObjectBonusPopUp::Params params, Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner);

    ExtraObjectBonusRoute(ExtraObjectBonusPopUp::Params params, Ref<MergeGameRunner> gameRunner);

private:
    void initButtons() override;
    bool isOffered() const override;
    Task<> crystalsClickedExtraObject();

    const ExtraObjectBonusPopUp::Params data;
    const Ref<MergeGameRunner> gameRunner;
    const Own<InGameEventInfo> eventInfo;
    const int price;
};

}
