/*
 * Fills the pop-up that offers a bubbled item: its texts and button style, the row of the item's
 * chain and the discount badge. Clicks are passed on through two signals, so whoever opens the
 * pop-up decides what they do. The countdown is started separately and stays hidden otherwise.
 */
#include "features/bubbles/bubbles_pop_up.h"

#include "board/model/items_list.h"
#include "engine/ui/child_layout.h"
#include "engine/ui/scroll_view.h"
#include "features/bubbles/bubble_item_from_chain.h"
#include "popups/pieces/countdown_plate.h"
#include "shell/tween/tween_manager.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/market/purchase_helpers.h"
#include "shop/monetization/monetization_manager.h"
#include "world/board_view/item_viewers.h"

#include <fmt/format.h>

namespace quarrytide {

Task<bool> BubblesPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<BubblesPopUp> callback)
{
    return show<BubblesPopUp>(parent, initThen(callback, params));
}

void BubblesPopUp::init(const Params& params)
{
    layout->setState(params.style);
    setTitle(params.popUpTitle);
    infoField->setText(params.infoText);
    ItemViewers::show(*itemInBubble, *params.bubbleItem);
    setupGrid(*params.bubbleItem);
    showDiscount();
    crystalsButton->signalOnClick.AddListener(onCrystalClick);
    adButton->signalOnClick.AddListener(onAdClick);
}

void BubblesPopUp::countDownTo(BackendTime expiry)
{
    timerHolder->setActive(true);
    timerLayout->setState(CompleteNowTimerStyles::MoreThanAnMinute);
    timer->startTimer(expiry, TimeFormatType::FullDigits);
}

void BubblesPopUp::setupGrid(const MergeItem& bubbleItem)
{
    std::vector<const MergeItem*> chain = ItemListBuilder::getGroup(bubbleItem.groupId)->items;
    // Items that may not be moved are dropped before the loop, so chain.back() below is the last
    // entry shown.
    std::erase_if(chain, [](const MergeItem* item) { return !item->allowMoving; });
    for (const MergeItem* item : chain) {
        const auto entry = chainItem.instantiate<BubbleItemFromChain>(grid->object());
        entry->connectedItem = item;
        entry->setArrow(item == chain.back());
        // The offered item is recognised by its address, so an equal copy of it would not be
        // marked.
        entry->init(*tween, item == &bubbleItem);
    }
    scrollView->automaticBounds = false; // The pulse of the offered item must not shake the row.
    grid->reposition();
    // This reset comes after the entries are placed, so that shouldMove() judges the finished row.
    // The second one is needed to apply the changed pivot.
    scrollView->reset();
    if (scrollView->shouldMove()) return;
    scrollView->contentPivot = Pivot::Center; // A short chain stands in the middle.
    scrollView->reset();
}

void BubblesPopUp::showDiscount()
{
    const float multiplier = MonetizationManager::Instance().policy().bubbleRarityCostMultiplier;
    // A multiplier of 0.7 gives 30 and the text "-30%"; at 1 or above the badge is hidden.
    discountHolder->setActive(multiplier < 1);
    if (multiplier < 1)
        discountLabel->setText(fmt::format("-{0}%", PurchaseHelpers::roundToNearest((1 - multiplier) * 100, 10)));
}

}
