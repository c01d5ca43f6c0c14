#pragma once

#include "board/game/board_fwd.h"
#include "economy/records/transaction_benefit.h"
#include "features/video_bonus/fly_rv_bonus_pop_up.h"
#include "shell/routes/pop_up_route.h"

#include <optional>

namespace quarrytide {

class WorldIconStorage;

// Lets the player pick one of a balloon's rewards and watch a video for it.
class FlyRvBonusRoute final : public PopUpRoute<FlyRvBonusPopUp, std::optional<TransactionBenefit>> {
public:
    // Ends with the reward that was earned, which the caller credits. None when the player has closed the pop-up or
    // has not seen the video.
    static Task<std::optional<TransactionBenefit>> startRouteAsync(
        FlyRvBonusPopUp::Params params, Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner);

    explicit FlyRvBonusRoute(const MergeGameRunner& gameRunner);

private:
    void initButtons() override;
    Task<> flyRvAdClicked();
    Task<> resultProcessorVisual(std::optional<TransactionBenefit> earned);

    const std::string tableId;
    const Own<InGameEventInfo> eventInfo;
    const Own<WorldIconStorage> worldIconStorage;
};

}
