/*
 * Tells in one sentence which item produces the wanted one, then leads the player to it. Init
 * looks up the producer and the group, and the find button gets its listener only when both of
 * them and the game runner exist. A press hides the pop-up and asks ItemFinder for a lead. With a
 * lead, the camera, an arrow and a toast point the way; without one, the balloon hint opens.
 */
#include "popups/item_help/how_to_get_item_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/tables/merge_tables_manager.h"
#include "data/translations/translation.h"
#include "popups/item_help/catch_balloon_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/arrow_type.h"
#include "world/board_view/brief_arrow.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/iso/merge_table_camera_logic.h"

namespace quarrytide {

void HowToGetItemPopUp::createPopUp(
    Ref<MergeGameRunner> gameRunner, Ref<GameScene> parent, ItemRef itemToShowInfo, CallbackVoid callback)
{
    openPopUp<HowToGetItemPopUp>(parent, [=](Ref<HowToGetItemPopUp> popUp) {
        popUp->init(gameRunner, itemToShowInfo);
        if (callback) popUp->signalOnClose.AddListener(popUp, callback);
    });
}

void HowToGetItemPopUp::init(Ref<MergeGameRunner> runner, ItemRef itemToShowInfo)
{
    gameRunner = runner;
    currentItem = itemToShowInfo;
    currentItemParent = ItemFinder::getParentItem(*currentItem);
    currentItemGroup = ItemListBuilder::getGroup(currentItem->groupId);
    // When a check fails, initUIElementsData is skipped. The pop-up then stays open with an empty
    // text, and its find button has no listener, so onFindButtonPressed can count on the producer
    // and the group.
    if (!currentItemParent || !currentItemGroup)
        logException("Unknown data for item: " + currentItem->serializeId() + ". [HowToGetInfoPopUp] logic aborted.");
    else if (!gameRunner)
        logException("Missing [gameRunner] reference in [HowToGetInfoPopUp]. Aborted.");
    else
        initUIElementsData();
}

void HowToGetItemPopUp::initUIElementsData()
{
    const auto art = MergeTablesManager::Instance().mergeItemsRendering();
    itemParentIcon->picture = art->getSpriteForItem(*currentItemParent);
    itemIcon->picture = art->getSpriteForItem(*currentItem);
    infoLabel->setText(Translation::_("Use") + " " + Translation::_(currentItemParent->displayName) + " "
        + Translation::_("to get") + " " + Translation::_(currentItem->displayName));
    findButton->signalOnClick.AddListener(this, &HowToGetItemPopUp::onFindButtonPressed);
}

void HowToGetItemPopUp::onFindButtonPressed()
{
    // A second press during the hide would start another search and another camera move.
    if (hideStarted()) return;
    hide();
    // Only crops and products have a producer, so the item is one of the two.
    const ItemFinder finder(*gameRunner->tableController, *currentItemGroup, *currentItemParent);
    const bool isCrop = currentItem->mergeConsumableType == MergeConsumableType::Crops;
    // An empty result means that the board offers no lead, so the balloon hint takes over. A
    // result without an item to show still counts as a lead.
    if (const auto result = isCrop ? finder.getCropsInfoData() : finder.getFactoryInfoData())
        forget(showHowToGetItem(*result));
    else
        CatchBalloonPopUp::createPopUp(GameScene::activeScene());
}

// The camera waits until the pop-up has gone, so this outlives the pop-up's objects.
Task<> HowToGetItemPopUp::showHowToGetItem(ItemFinder::ResultInfoData result)
{
    // A mine that isn't on the board has no item to focus on, so the camera and the arrow are
    // skipped and just the toast appears.
    if (result.itemToShow) {
        co_await gameRunner->cameraLogic->focusCameraOnHero(result.itemToShow);
        // The board may have been closed or destroyed during the camera move. Then neither the
        // arrow nor the toast is shown.
        if (!gameRunner || !gameRunner->isOpen()) co_return;
        showArrow(gameRunner, result.itemToShow);
    }
    GameScene::activeScene()->showToast(ToastConfig{.text = createResultMessage(result.resultMessageId),
        .displayMode = DisplayMode::OneAtTime,
        .depth = gameRunner->getCellContentRendererDepth(result.itemToShow)});
}

void HowToGetItemPopUp::showArrow(Ref<MergeGameRunner> runner, const Own<MergeCellContent>& content)
{
    BriefArrow::pointAt(runner->getCellContentRenderer(content), ArrowType::ItemWithoutPointer, HIDE_AFTER_SECONDS);
}

std::string HowToGetItemPopUp::createResultMessage(FindResultMessage message) const
{
    using enum FindResultMessage;
    // For a wanted item called Bread, FoundParentItemFactory gives "To Get Bread" and
    // FoundParentItemPartFactory gives "Keep merge to get Bread", before translation. Unknown ends
    // in the throw; it is the default of ResultInfoData, and both searches of ItemFinder replace
    // it in the results they return.
    switch (message) {
    case FoundParentItemCrop:
    case FoundParentItemFactory:
        return Translation::_("To Get") + " " + Translation::_(currentItem->displayName);
    case FoundParentItemPartCrop:
    case FoundParentItemPartFactory:
        return Translation::_("Keep merge to get") + " " + Translation::_(currentItem->displayName);
    case FoundSubItemCrop:
    case FoundParentSourceFactory:
        return Translation::_("Remove to take needed resources");
    case FoundParentMineFactory:
        return Translation::_("Mine to take needed resources");
    case FoundUnavaliableMineFactory:
        return Translation::_("Keep playing");
    case Unknown:
        break;
    }
    throw std::logic_error("Unknown result of finding correct parent item.");
}

}
