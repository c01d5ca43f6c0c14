/*
 * Lists the royal rewards of the active pass and answers whether the player wants the ticket.
 * createPopUp asks once, or as a last chance for as long as the player comes back to the offer.
 * init fills the table and leaves it scrolled to its far end, from where onPopUpFullyVisible runs
 * it back to the start.
 */
#include "events/battle_pass/screens/battle_pass_golden_ticket.h"

#include "engine/ui/table.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "events/battle_pass/main_battle_pass_pop_up_route.h"
#include "events/battle_pass/screens/battle_pass_reward_look.h"
#include "events/battle_pass/screens/last_chance.h"
#include "popups/pieces/required_item.h"
#include "shell/tools/widget_toolkit_extensions.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

Task<bool> BattlePassGoldenTicket::createPopUp(Ref<GameScene> scene, Ref<BattlePassManager> manager, bool lastChance)
{
    do {
        if (co_await ask<BattlePassGoldenTicket>(scene, [manager](auto popUp) { popUp->init(*manager); }))
            co_return true;
    } while (lastChance && co_await LastChance::wantsOfferAgain(scene));
    co_return false;
}

void BattlePassGoldenTicket::init(const BattlePassManager& manager)
{
    buyButton->setCoinsQuantity(MainBattlePassPopUpRoute::ROYAL_TICKET_CRYSTALS);
    buyButton->signalOnClick.AddListener(this, [this] { answer(true); });
    buyButton->object()->setActive(!manager.isRoyalActive());
    ownedLabel->object()->setActive(manager.isRoyalActive());

    for (const BattlePassRewardsInfo& info : manager.activeBattlePass->getPrizesList()) {
        // A running pass shows all of its royal rewards, an ended one only those that can still be
        // had. If it ended at stage 3, the reward of stage 4 is left out.
        const bool isWithinReach = info.stage <= manager.getCurrentStage() || !manager.isBattlePassEnded();
        if (isWithinReach && info.rewardPassRoyal) addRow(*info.rewardPassRoyal);
    }
    // The order counts: the rows are placed, the view is reset, and its resting position is noted
    // before the jump to the far end, because the opening scroll returns to that position.
    table->reposition();
    scrollView->reset();
    initialScrollX = scrollView->object()->localPosition().x;
    scrollView->setDragAmount({1, 0});
}

void BattlePassGoldenTicket::addRow(const TransactionBenefit& reward)
{
    const auto row = rewardItem.instantiate<RequiredItem>(table->object());
    const auto look = BattlePassRewardLook::of(reward);
    if (!look) return;
    row->init(MergeItemQuantity::set(1, look->item), 0, OrderStatus::ItemQuantity);
    // This comes after init, which was given a quantity of 1, so that the label ends up with the
    // real count or duration.
    row->itemQuantityLabel->setText(look->caption);
}

void BattlePassGoldenTicket::onPopUpFullyVisible()
{
    const auto back = WidgetToolkitExtensions::tweenScrollHorizontalFor(2.5f, initialScrollX);
    tween->runAction(
        scrollNode, UTweenAction::DelayTime(0.25f)->then(UTweenAction::Ease(Easing::EaseInOutBack(), back)));
}

}
