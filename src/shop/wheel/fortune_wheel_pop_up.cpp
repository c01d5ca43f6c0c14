/*
 * Switches the pop-up between the wheel with its offers and the prize that was won. The route
 * starts the wheel and calls showReward; a claim then leads through update, which flies the prize
 * away and either offers the next spin or closes. Two fields steer this: isAnimationRunning blocks
 * clicks and closing, and savedReward marks a prize still on show. savedReward is for display, as
 * the manager has credited the prize already.
 */
#include "shop/wheel/fortune_wheel_pop_up.h"

#include "data/translations/lazy_translation.h"
#include "data/translations/translation.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "services/analytics/analytics_manager.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "shop/wheel/daily_bonus_manager.h"
#include "shop/wheel/fortune_wheel_category.h"
#include "shop/wheel/wheel.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

Task<bool> FortuneWheelPopUp::createPopUp(
    Ref<GameScene> parent, Own<WorldIconStorage> worldIconStorage, Fill<FortuneWheelPopUp> callback)
{
    return show<FortuneWheelPopUp>(parent, [=](Ref<FortuneWheelPopUp> popUp) {
        // The storage is set first because the flight of a prize reads it. The callback comes last
        // and finds the pop-up updated and listening.
        popUp->worldIconStorage = worldIconStorage;
        forget(popUp->update());
        DailyBonusManager::Instance().onSpinsChanged.AddListener(popUp, [popUp] { popUp->onSpinsChanged(); });
        callback(popUp);
    });
}

// ---- The wheel ------------------------------------------------------------------------------------------------------

Task<> FortuneWheelPopUp::update()
{
    // With no prize on show this does nothing, as on the first call. After a flight the pop-up may
    // be gone, hence the test that follows.
    co_await tryShowSpinRewardVisual(false);
    if (!exists()) co_return;
    const DailyBonusManager& manager = DailyBonusManager::Instance();
    // The free spin isn't asked about, since it is offered ahead of the others and so is used
    // before they run out.
    const bool hasPaidSpins = manager.hasSpins(SpinCurrency::Crystals) || manager.hasSpins(SpinCurrency::Video);
    if (!hasPaidSpins) co_return hideInitiated();
    fortuneWheelPopUpStyle->setState(FortuneWheelStyles::WheelLayout);
    showSectors();
    offerSpins();
}

void FortuneWheelPopUp::showSectors() const
{
    // The list must not hold more entries than there are sectors, as the reward is read without a
    // test. Amounts appear undoubled here, even when a crystals spin is on offer.
    for (int sector = 0; const auto& category : fortuneWheel->fortuneWheelCategories)
        category->showReward(*DailyBonusManager::getRewardForSector(sector++));
}

// Midnight brings new ones. A spin that is under way, and its prize, are shown to their end first.
void FortuneWheelPopUp::onSpinsChanged() const
{
    if (!isAnimationRunning && !savedReward) offerSpins();
}

void FortuneWheelPopUp::offerSpins() const
{
    using enum FortuneWheelButtonsLayout;
    const DailyBonusManager& manager = DailyBonusManager::Instance();
    const auto offer = [this](FortuneWheelButtonsLayout buttons, TranslationKey title) {
        buttonsLayout->setState(buttons);
        popupTitle->setText(Translation::_(title));
    };
    // A free spin hides the paid ones, and the price needn't be set for it. With none free, two
    // for crystals and one for a video, both paid buttons show; the last case is for a video
    // alone.
    if (manager.hasSpins(SpinCurrency::Free)) return offer(FreeSpin, _("Get one spin for free"));
    if (manager.hasSpins(SpinCurrency::Crystals))
        offer(manager.hasSpins(SpinCurrency::Video) ? VideoAndCrystals : Crystals,
            _("Get 2X more prizes after using crystal for a spin"));
    else
        offer(Video, _("Spin the fortune wheel and get different prizes"));
    // The price can change with each crystals spin made, so it is read anew for every such offer.
    crystalsSpin->setCoinsQuantity(manager.getSpinCostCrystals());
}

Task<> FortuneWheelPopUp::startWheel()
{
    // A second call during a turn ends here and leaves the flag to the first, which clears it when
    // the wheel stands.
    if (std::exchange(isAnimationRunning, true)) co_return;
    co_await fortuneWheel->startWheelAnimation();
    isAnimationRunning = false;
}

void FortuneWheelPopUp::activateButtons(bool areActive)
{
    for (const auto& button : {freeSpin, videoSpin, crystalsSpin}) button->setEnabled(areActive);
}

// ---- The prize ------------------------------------------------------------------------------------------------------

void FortuneWheelPopUp::showReward(int rewardIndex, bool isX2Spin)
{
    popupTitle->setText(Translation::_(_("Your reward")));
    fortuneWheelPopUpStyle->setState(FortuneWheelStyles::ClaimReward);
    // The reward is worked out again by the same steps as in giveNextReward, so both must change
    // together. Sector 5 won with crystals gives 15, doubled to 30, and reads "x30".
    savedReward = DailyBonusManager::getRewardForSector(rewardIndex);
    if (isX2Spin) savedReward = DailyBonusManager::getX2Reward(*savedReward);
    rewardItem->showReward(*savedReward);
}

Task<> FortuneWheelPopUp::tryShowSpinRewardVisual(bool closePopUp)
{
    if (savedReward && !isAnimationRunning) {
        // The flag keeps a second claim from starting another flight. The prize is forgotten after
        // the flight, so until then a change of spins doesn't replace what is shown.
        isAnimationRunning = true;
        co_await showItemFly(*savedReward);
        savedReward.reset();
        isAnimationRunning = false;
    }
    if (closePopUp && !isAnimationRunning && exists()) hideInitiated();
}

Task<> FortuneWheelPopUp::showItemFly(TransactionBenefit reward)
{
    return prizesViewer->showFlyAnimationAndHide(reward, *worldIconStorage, DestinationPositions::LeftButton);
}

// A prize that is still shown flies first, and then closes the pop-up itself.
bool FortuneWheelPopUp::tryToClose()
{
    // Answering false refuses to close, so the turn of the wheel and the flight of a prize run to
    // their end.
    if (isAnimationRunning) return false;
    if (!savedReward) return PopUp::tryToClose();
    forget(tryShowSpinRewardVisual(true));
    return false;
}

}
