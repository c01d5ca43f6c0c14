/*
 * Shows one prize and flies it to a destination on the HUD. An init call stores the prize through
 * setPrize, which also remembers the active scene; the flights later use that scene for their
 * default destination, animation and panel widget. Currency prizes are flown by amount, item
 * prizes as one picture per piece from prizeInfos. Forward flights lift the currency's widget with
 * requestPanel, await the animation and put it back with restoreConnectedWidget, so init has to
 * come before a flight.
 */
#include "economy/rewards/currency_prize_viewer.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/model/merge_item_quantity.h"
#include "board/tables/merge_tables_manager.h"
#include "data/time/backend_time.h"
#include "runtime/util/numbers_format.h"
#include "shell/tools/time_format.h"
#include "shell/widgets/candy_label.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/i_consumable_prize_destination.h"
#include "world/feedback/i_scene_fly_animation_viewer.h"
#include "world/hud/top_panel.h"

namespace quarrytide {

namespace {
constexpr int64_t durationPerFlyingUnit = 300'000; // ms

// Items are shown only over a running game, whose electors know what a placeholder stands for.
Ref<MergeGameRunner> gameForItemPrizes()
{
    // Without valid backend time there is no game either, so initForItemBenefit and
    // showItemFlyAnimation both stop early.
    return BackendTime::Now().isTimeValid() ? MergeWorldSceneBase::getGameRunnerFromActiveScene() : nullptr;
}

// None for an item that the catalogue doesn't know.
ItemRef shownItemOf(const CurrencyPrizeInfo& prize, const MergeGameRunner& runner)
{
    const ItemRef item = prize.itemBenefit->item();
    if (!item || item->electorType == ElectorType::None) return item;
    const auto elector = runner.getController<IElectorsController>()->getElector(item->electorType);
    return elector ? ItemRef(elector->adaptItem(item)) : item;
}

ISceneFlyAnimationViewer::Pictures picturesOf(
    const std::vector<CurrencyPrizeInfo>& prizes, const MergeGameRunner& runner)
{
    const auto art = MergeTablesManager::Instance().mergeItemsRendering();
    ISceneFlyAnimationViewer::Pictures pictures;
    // Amounts must not be negative, as they become a size. Prizes of 3 and 2 pieces give five
    // pictures; an unknown item adds none.
    for (const CurrencyPrizeInfo& prize : prizes)
        if (const ItemRef item = shownItemOf(prize, runner))
            pictures.insert(pictures.end(), static_cast<size_t>(prize.amount), art->getSpriteForItem(*item));
    return pictures;
}
}

// ---- Showing --------------------------------------------------------------------------------------------------------

void CurrencyPrizeViewer::init(PaymentCurrency newCurrency, int64_t newAmount, const WorldIconStorage& worldIconStorage)
{
    // Comes first because amountText reads the amount and its type from the fields.
    setPrize(newCurrency, newAmount);
    if (label) label->setText(amountText(""));
    const WorldUiElementStorage* icons = worldIconStorage.getUiElementStorage(currency);
    if (icon && icons) icon->picture = icons->currencyTexture.largeIcon();
}

void CurrencyPrizeViewer::init(const CurrencyPrizeInfo& newPrizeInfo, const WorldIconStorage& worldIconStorage)
{
    // An item is taken only while prizeInfos is empty. Later prizes for the same icon are appended
    // to prizeInfos by CurrencyPrizesViewer::joinShownIcon, which leaves the label as it is.
    if (!newPrizeInfo.itemBenefit)
        init(newPrizeInfo.currency, newPrizeInfo.amount, worldIconStorage);
    else if (prizeInfos.empty())
        initForItemBenefit(newPrizeInfo);
}

void CurrencyPrizeViewer::initForItemBenefit(const CurrencyPrizeInfo& prizeInfo)
{
    const auto runner = gameForItemPrizes();
    if (!runner) return;
    setPrize(prizeInfo.currency, prizeInfo.amount);
    // Stored before the item is looked up, so an unknown item leaves the icon and label untouched
    // but still fills prizeInfos.
    prizeInfos.push_back(prizeInfo);

    const ItemRef item = shownItemOf(prizeInfo, *runner);
    if (!item) return;
    if (label) label->setText(amountText("x"));
    if (icon) icon->object()->setActive(false);
    if (!itemViewer) return;
    itemViewer->object()->setActive(true);
    itemViewer->setupSpriteWithParameters(
        MergeTablesManager::Instance().mergeItemsRendering()->getSpriteParametersForItem(*item));
}

void CurrencyPrizeViewer::setPrize(PaymentCurrency newCurrency, int64_t newAmount)
{
    currency = newCurrency;
    amount = newAmount;
    amountType = CurrencyPrizeLogic::getAmountType(currency);
    // Kept from here on, so flights go to the scene that was active when the prize was set, even
    // if another has become active since.
    scenePrize = as<IScenePrizeDestinations>(GameScene::activeScene());
}

std::string CurrencyPrizeViewer::amountText(const std::string& countPrefix) const
{
    if (amountType == CurrencyAmountType::Time) return TimeFormatMS::formatTime(amount);
    return countPrefix + NumbersFormat::formatLongNumber(amount);
}

// ---- Flying ---------------------------------------------------------------------------------------------------------

Task<> CurrencyPrizeViewer::showFlyAnimation(
    PrizeAnimationStyle style, DestinationPositions positions, Destination destination)
{
    if (!destination) destination = CurrencyPrizeLogic::getDefaultDestination(scenePrize, currency);
    requestPanel();
    // Without parameters nothing flies, but the widget lifted above is still put back below.
    if (const auto params = getFlyParams(destination, style))
        co_await SceneFlyAnimationViewerExtensions::startAnimationAsync(
            *scenePrize->flyAnimationViewer(), getFlyAmount(), destination, *params, positions);
    restoreConnectedWidget();
}

// The positions argument has no effect on a reverse flight.
Task<> CurrencyPrizeViewer::showReverseFlyAnimation(
    PrizeAnimationStyle style, DestinationPositions, Destination destination)
{
    if (!destination) destination = CurrencyPrizeLogic::getDefaultDestination(scenePrize, currency);
    requestPanel();
    if (const auto params = getFlyParams(destination, style))
        co_await SceneFlyAnimationViewerExtensions::startReverseAnimationAsync(
            *scenePrize->flyAnimationViewer(), getFlyAmount(), destination, *params);
}

Task<> CurrencyPrizeViewer::showItemFlyAnimation(
    PrizeAnimationStyle style, DestinationPositions positions, Destination destination)
{
    const auto runner = gameForItemPrizes();
    // Returns before requestPanel, so that the widget isn't left lifted without a flight.
    if (!runner) co_return;
    if (!destination) destination = CurrencyPrizeLogic::getDefaultDestination(scenePrize, currency);
    requestPanel();
    if (const auto params = getFlyParams(destination, style)) {
        // The number of pictures, not getFlyAmount, sets the size of the flight, since joined
        // prizes add to prizeInfos but not to amount.
        const auto pictures = picturesOf(prizeInfos, *runner);
        co_await SceneFlyAnimationViewerExtensions::startItemsAnimationAsync(*scenePrize->flyAnimationViewer(),
            static_cast<int>(pictures.size()), pictures, destination, *params, positions);
    }
    restoreConnectedWidget();
}

std::optional<SceneAnimationViewerParams> CurrencyPrizeViewer::getFlyParams(
    Destination destination, PrizeAnimationStyle style) const
{
    // The flights dereference scenePrize only after getting parameters, so this test also covers
    // their use of it.
    if (!destination || !scenePrize || !object()) return {};
    return SceneAnimationViewerParams{
        .originPosition = object()->worldPosition(),
        .currencyPerPiece = CurrencyPrizeLogic::getCurrencyPerFlyingPiece(currency),
        .amountType = amountType,
        .prizeAnimationStyle = style,
    };
}

int CurrencyPrizeViewer::getFlyAmount() const
{
    // Whole division drops the rest: 12 minutes, or 720,000 ms, give 2 units, and less than five
    // minutes gives 0.
    return static_cast<int>(amountType == CurrencyAmountType::Time ? amount / durationPerFlyingUnit : amount);
}

void CurrencyPrizeViewer::requestPanel() const
{
    if (scenePrize && scenePrize->topPanelWidget()) scenePrize->topPanelWidget()->requestWidget(currency);
}

void CurrencyPrizeViewer::restoreConnectedWidget() const
{
    if (scenePrize && scenePrize->topPanelWidget()) scenePrize->topPanelWidget()->restoreWidget(currency);
}

}
