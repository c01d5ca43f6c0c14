/*
 * Makes one card for each reward and reports a press through selectedItem and a signal, without
 * giving anything itself. Whoever listens to the signal can later have the chosen reward fly from
 * the place of its card.
 */
#include "features/video_bonus/fly_rv_bonus_pop_up.h"

#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/grid.h"
#include "features/video_bonus/fly_rv_bonus_piece.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

Task<bool> FlyRvBonusPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<FlyRvBonusPopUp> callback)
{
    return show<FlyRvBonusPopUp>(parent, initThen(callback, params));
}

void FlyRvBonusPopUp::init(const Params& params)
{
    setTitle(params.popUpTitle);
    infoField->setText(params.infoText);
    // Cards from an earlier call would otherwise stay beside the new ones.
    flyRvBonusContainer->object()->destroyChildren();
    for (const MergeItemQuantity& reward : params.flyRvBonusItems) addPiece(reward);
    flyRvBonusContainer->reposition();
}

void FlyRvBonusPopUp::addPiece(const MergeItemQuantity& reward)
{
    const auto piece = flyRvBonusPiece.instantiate<FlyRvBonusPiece>(flyRvBonusContainer->object());
    piece->init(reward);
    // The reward is captured as a copy, because the list it comes from may be gone when the button
    // is pressed.
    piece->adButton->signalOnClick.AddListener(this, [this, piece, reward] {
        // Set before the signal goes out, since the listener reads it from here.
        selectedItem = reward;
        const auto row = prizesViewer->object();
        row->move({piece->object()->localPosition().x, row->localPosition().y}); // The reward flies from its card.
        onAdFlyRvBonusClick.Invoke();
    });
}

Task<> FlyRvBonusPopUp::showFlyAnimation(const TransactionBenefit& reward, const WorldIconStorage& worldIconStorage)
{
    // Prizes from an earlier flight must not fly again.
    prizesViewer->clear();
    prizesViewer->init(reward, worldIconStorage);
    return launchFlyAnimation();
}

Task<> FlyRvBonusPopUp::launchFlyAnimation()
{
    constexpr int interval = 200; // In milliseconds.
    prizesViewer->object()->setActive(false);
    co_await prizesViewer->showFlyAnimation(
        PrizeAnimationStyle::AddBeforeApply, DestinationPositions::LeftButton, interval);
    // The viewer may be gone by the time the flight has ended.
    if (prizesViewer) prizesViewer->object()->setActive(false);
}

}
