#include "popups/contents/content_overview_route.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_production_logic.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "data/translations/translation.h"
#include "popups/contents/content_overview_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/sound_type.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

ContentOverviewRoute::ContentOverviewRoute(Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer)
    : gameRunner(gameRunner)
    , content(referencedRenderer ? referencedRenderer->currentContent : nullptr)
{
}

Task<bool> ContentOverviewRoute::showPopUp(Texts texts)
{
    const ContentOverviewPopUp::Params params{.buttonText = texts.button,
        .questionText = texts.question,
        .contentText = Translation::_("May contain:"),
        .titleText = texts.title,
        .itemSize = content->item->size,
        .worldIconStorage = gameRunner->worldIconStorage};
    forget(endAfter(ContentOverviewPopUp::createPopUp(
        GameScene::activeScene(), params, [this](PopUpRef popUp) { onPopUpOpened(popUp); })));
    return ended.task();
}

// Keeps the route alive as long as its pop-up, and ends it when the pop-up was refused or lost.
Task<> ContentOverviewRoute::endAfter(Task<bool> shown)
{
    co_await shown;
    ended.set(hasProduced);
}

void ContentOverviewRoute::onPopUpOpened(PopUpRef popUp)
{
    popUp->signalOnClose.AddListener(this, [this] { ended.set(hasProduced); });
    popUp->setSprite(MergeTablesManager::Instance().mergeItemsRendering()->getSpriteForItem(*content->item));
    popUp->openButton->signalOnClick.AddListener(this, [this, popUp] { forget(produce(popUp)); });
    initButtons(popUp);
    gameRunner->mergeProductionLogic->onContentOverviewPopUpOpened.Invoke(popUp);
    initInnerPart(popUp);
}

Task<> ContentOverviewRoute::produce(PopUpRef popUp)
{
    if (hasProduced || popUp->hideStarted()) co_return; // The button was tapped twice, or after the close button.
    if (!gameRunner->isOpen()) co_return;
    const Own<MergeCell> cell = gameRunner->getCell(content);
    hasProduced = gameRunner->mergeMechanics->produceItemsOnClick(cell);
    if (hasProduced) co_await onProduced(popUp, cell);

    if (popUp && gameRunner->isOpen()) {
        gameRunner->animationsLogic->playSound(SoundType::SoundOpenChest);
        popUp->canBeClosed = true;
        popUp->hide();
    }
    ended.set(hasProduced);
}

}
