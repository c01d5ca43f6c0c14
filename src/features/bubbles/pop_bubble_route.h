#pragma once

#include "board/game/board_fwd.h"
#include "features/bubbles/bubble_info.h"
#include "features/bubbles/bubbles_pop_up.h"
#include "shell/routes/pop_up_route.h"

namespace quarrytide {

// Has the player pay for the item in a bubble, with crystals or with a video.
class PopBubbleRoute final : public PopUpRoute<BubblesPopUp, BubbleAction> {
public:
    // Ends with BuyOutFinishedCrystals, BuyOutFinishedRV or BuyOutFailed. The caller frees the item.
    static Task<BubbleAction> startRoute(BubblesPopUp::Params params, Ref<GameScene> scene,
        Ref<MergeGameRunner> gameRunner, Own<MergeCellContent> content);

    PopBubbleRoute(BubblesPopUp::Params params, Ref<MergeGameRunner> gameRunner, Own<MergeCellContent> content);

private:
    void initButtons() override;
    bool isOffered() const override;
    Task<> crystalsClicked();
    Task<> adClicked();

    const BubblesPopUp::Params data;
    const Ref<MergeGameRunner> gameRunner;
    const Own<MergeCellContent> content;
    const Own<InGameEventInfo> eventInfo;
    const int price;
};

}
