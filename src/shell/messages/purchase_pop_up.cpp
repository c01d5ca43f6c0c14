/*
 * Shows how a purchase ended. Both ways to open it add the icons of the open world to the params,
 * and init() fills the window from these. After a success, the first click on the button lets the
 * prizes fly and then closes the window; a second click, or any click after a failure, closes it
 * at once. All ways out meet in onClose().
 */
#include "shell/messages/purchase_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "data/translations/translation.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/sprite.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

namespace {
constexpr int msBetweenPrizeFlights = 200;
constexpr float alphaOfUnboughtGoods = 0.35f;

PurchasePopUp::Params withIconsOfOpenWorld(PurchasePopUp::Params params)
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    params.worldIconStorage = runner ? runner->worldIconStorage : nullptr;
    return params;
}
}

Task<> PurchasePopUp::showResult(Ref<GameScene> parent, Params params)
{
    co_await ask<PurchasePopUp>(
        parent, [params](Ref<PurchasePopUp> popUp) { popUp->init(withIconsOfOpenWorld(params)); });
}

void PurchasePopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<PurchasePopUp> callback)
{
    // Nothing is awaited here. The callback gets the window after init(), and can listen to
    // signalContinueClick to learn of its end.
    openPopUp<PurchasePopUp>(
        parent, [params = std::move(params), callback = std::move(callback)](Ref<PurchasePopUp> popUp) {
            popUp->init(withIconsOfOpenWorld(params));
            if (callback) callback(popUp);
        });
}

void PurchasePopUp::init(Params params)
{
    currentParams = std::move(params);
    const bool failed = currentParams.status == Status::Fail;
    setTitle(Translation::_(failed ? _("Purchase failed!") : _("Purchase success!")));
    showPrizes();
    shine->setActive(!failed);
    goods->alpha = failed ? alphaOfUnboughtGoods : 1;
    purchaseStatusLabel->setText(
        Translation::_(failed ? _("Purchase failed!") : _("Purchase successfully completed!")));
    // The value of the status is the index: Success takes icon 0 and Fail takes icon 1. A new
    // status needs an icon of its own, or at() throws.
    purchaseStatusIcon->picture = purchaseStatusAllIcons.at(static_cast<size_t>(currentParams.status));

    continueButton->signalOnClick.AddListener(this, &PurchasePopUp::onContinueButtonClick);
    signalOnClose.AddListener(this, &PurchasePopUp::onClose);
}

// Outside a world, currencies look as they do on the main island.
void PurchasePopUp::showPrizes()
{
    const auto prizes =
        CurrencyPrizeLogic::getCurrencyPrizes(currentParams.info.transactionBenefit.value_or(TransactionBenefit()));
    const auto icons = currentParams.worldIconStorage ? currentParams.worldIconStorage
                                                      : GlobalIconStorage::Instance()->getWorldStorage(MAIN_TABLE_ID);
    // This chooses the template and the spacing of the prizes, so it has to come before the viewer
    // is filled.
    arrangePrizes(prizes.size());
    prizesViewer->init(prizes, *icons);
    prizesViewer->object()->setActive(!prizes.empty());
    purchaseIcon->object()->setActive(prizes.empty());
}

void PurchasePopUp::onContinueButtonClick()
{
    // On the first click after a success, exchange() gives false and sets the flag, so the flight
    // starts. The next click gets true and doesn't wait for the flight.
    if (currentParams.status == Status::Fail || std::exchange(animationStarted, true))
        onClose();
    else
        forget(flyPrizesAndClose());
}

Task<> PurchasePopUp::flyPrizesAndClose()
{
    co_await prizesViewer->showFlyAnimation(
        PrizeAnimationStyle::SubtractBeforeApply, DestinationPositions::Default, msBetweenPrizeFlights);
    // The player may have closed the window during the flight, so it may be gone by now.
    if (exists()) onClose();
}

void PurchasePopUp::onClose()
{
    // The button, the cross and the end of the flight can all arrive here; only the first may
    // raise the signal and answer.
    if (hideStarted()) return;
    signalContinueClick.Invoke();
    answer({});
}

}
