/*
 * Builds the cards of the book and runs each one from its Params. A card is instantiated, given
 * its Params and route, and drawn according to its item state: a shadow, a jumping gift or the
 * plain sprite. A tap on the reward button records the reward in DiscoveriesManager, starts the
 * route, switches the card to Unlocked and then waits for the coins to fly. The card holds its own
 * copy of the state, so a later change has to come through changeState to be drawn.
 */
#include "popups/discoveries/discoveries_piece.h"

#include "board/game/merge_game_runner.h"
#include "economy/records/transaction_benefit.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/core/random.h"
#include "popups/discoveries/discoveries_manager.h"
#include "popups/discoveries/discoveries_pop_up.h"
#include "popups/discoveries/i_discoveries_routing.h"
#include "popups/item_help/factory_item_info_pop_up.h"
#include "popups/item_help/item_info_pop_up.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

std::vector<Ref<DiscoveriesPiece>> DiscoveriesPiece::instantiateDiscoveries(const Template& discoveriesPiece,
    const std::vector<Params>& list, Ref<SceneObject> parent, const Own<IDiscoveriesRouting>& routing)
{
    std::vector<Ref<DiscoveriesPiece>> pieces;
    for (const Params& card : list)
        pieces.emplace_back(discoveriesPiece.instantiate<DiscoveriesPiece>(parent))->assignParams(card, routing);
    return pieces;
}

void DiscoveriesPiece::assignParams(const Params& newParams, const Own<IDiscoveriesRouting>& routing)
{
    // The Params must be stored before anything else, because showName and showState read them
    // from the member.
    params = newParams;
    connectedRoute = routing;
    object()->setName(params.itemID);
    pieceIconLayout->setState(params.itemIconsState);
    lastPieceIconLayout->setState(params.lastItemIconsState);
    infoButton->object()->setActive(params.showInfo);
    infoButton->signalOnClick.AddListener(this, &DiscoveriesPiece::infoButtonClick);
    rewardButton->signalOnClick.AddListener(this, [this] { forget(getDiscoveriesPieceReward()); });
    showName();
    showState();
}

void DiscoveriesPiece::changeState(DiscoveriesItemState state)
{
    // A call with the state the card already has does nothing, so a gift that is jumping does not
    // start its wait anew.
    if (std::exchange(params.itemState, state) != state) showState();
}

// ---- Showing ------------------------------------------------------------------------------------------------------

void DiscoveriesPiece::showName()
{
    nameLabel->setText(params.displayName);
    itemIcon->object()->setActive(params.itemWithIcon);
    if (!params.itemWithIcon) return;

    // The icon and the amount stand together in the middle.
    itemIcon->picture = params.iconSprite;
    // The name moves right by half the icon's width, and the icon moves left by half the printed
    // text and 3 more. An icon 40 wide beside a text 60 wide gives x = 20 for the name and x = -33
    // for the icon. The text has to be set before this, since its printed size is measured here.
    nameLabel->object()->move({static_cast<float>(itemIcon->width) / 2, 0});
    itemIcon->object()->move({-nameLabel->uilabel()->printedSize().x / 2 - 3, 0});
}

void DiscoveriesPiece::showState()
{
    tabsLayout->setState(params.itemState);
    // The jump repeats forever, so it has to be stopped here or it would go on after the gift is
    // opened.
    tween->stopAllActions(node);
    if (params.itemState == DiscoveriesItemState::WaitForUnlock)
        playJumpAnimation();
    else
        setupSprite();
}

void DiscoveriesPiece::setupSprite()
{
    itemSprite->setupSpriteWithParameters(params.sprite);
    // The colour is written in both cases, so a card that was a shadow does not keep the dark tint
    // once it is unlocked.
    itemSprite->sprite->color = params.itemState == DiscoveriesItemState::Locked ? Color{0, 0, 0, 0.22f} : Color();
}

// The wait keeps the gifts of a page from jumping in step.
void DiscoveriesPiece::playJumpAnimation()
{
    const auto jumps = UTweenAction::RepeatForever(jumpAnimation(0.23f, 0.15f, {0, 20}));
    // The random wait stands outside the repeated part. It happens once, and the offset between
    // two cards then lasts.
    tween->runAction(node, UTweenAction::DelayTime(Random::range(1.5f, 3.5f))->then(jumps));
}

// A jump, and a bounce of half its height.
Own<UTweenAction> DiscoveriesPiece::jumpAnimation(float upTime, float downTime, Vector2 upTarget)
{
    // With 0.23, 0.15 and a height of 20, the gift rises to 20, holds for 0.03 and drops, then
    // rises to 10 in about 0.153, holds for 0.01 and drops in 0.1. One round takes about 0.67
    // seconds and ends at the origin, where the next one begins.
    return UTweenAction::MoveTo(upTime, upTarget)
        ->then(UTweenAction::DelayTime(0.03f))
        ->then(UTweenAction::MoveTo(downTime, {}))
        ->then(UTweenAction::MoveTo(upTime / 1.5f, upTarget * 0.5f))
        ->then(UTweenAction::DelayTime(0.01f))
        ->then(UTweenAction::MoveTo(downTime / 1.5f, {}));
}

// ---- Taps ---------------------------------------------------------------------------------------------------------

void DiscoveriesPiece::infoButtonClick()
{
    // The tab decides, not the type of the item. The factory window is opened for the whole group,
    // the other one for this single item.
    if (params.discoveriesTab == DiscoveriesTabs::Factory)
        showFactoryItemPopup();
    else
        showDefaultPopup();
}

void DiscoveriesPiece::showFactoryItemPopup() const
{
    FactoryItemInfoPopUp::createPopUp(GameScene::activeScene(), params.parentGroup);
}

void DiscoveriesPiece::showDefaultPopup() const
{
    ItemInfoPopUp::createPopUp(GameScene::activeScene(), {params.itemSize, params.sprite, params.info});
}

Task<> DiscoveriesPiece::getDiscoveriesPieceReward()
{
    // A tap on a shadow or on a card that was already claimed ends here, so a reward is not paid
    // twice.
    if (params.itemState != DiscoveriesItemState::WaitForUnlock) co_return;
    DiscoveriesManager::Instance().addItemsWithRewardedList(params.itemID);
    const TransactionBenefit benefit = connectedRoute->getNewBenefit(params.itemTier);
    connectedRoute->startNativeRoute(benefit, params);

    // This comes before the first co_await, so a second tap while the coins fly already finds the
    // card Unlocked.
    changeState(DiscoveriesItemState::Unlocked);
    const Ref<DiscoveriesPopUp> book = connectedRoute->discoveriesPopUp();
    book->updateAttentionIconsState();
    co_await launchCoinsFlyAnimation(benefit);
    // The player may have closed the book or turned to another tab meanwhile.
    if (params.isHeroItem && book && book->currentTab == DiscoveriesTabs::Hero) book->updateCurrentTab();
}

// Hands on the viewer's task without being a coroutine itself. The benefit lives in the caller's
// coroutine frame, which keeps the reference valid across the co_await.
Task<> DiscoveriesPiece::launchCoinsFlyAnimation(const TransactionBenefit& benefit)
{
    return prizesViewer->showFlyAnimationAndHide(
        benefit, *connectedRoute->gameRunner()->worldIconStorage, DestinationPositions::Default);
}

}
