/*
 * Runs what the pop-ups of different producers have in common. showPopUp opens one with the texts
 * of the derived route, initButtons fills it and ties the main button to produce, and produce ends
 * the route with whether anything came out. Derived routes add the list through initInnerPart and
 * their own consequences through onProduced.
 */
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

// The producer is dereferenced here, so a derived route must make sure beforehand that content and
// its item are there.
Task<bool> ContentOverviewRoute::showPopUp(Texts texts)
{
    return openPopUp(GameScene::activeScene(),
        ContentOverviewPopUp::Params{.buttonText = texts.button,
            .questionText = texts.question,
            .contentText = Translation::_("May contain:"),
            .titleText = texts.title,
            .itemSize = content->item->size,
            .worldIconStorage = gameRunner->worldIconStorage});
}

void ContentOverviewRoute::initButtons()
{
    popUp->setSprite(MergeTablesManager::Instance().mergeItemsRendering()->getSpriteForItem(*content->item));
    onTap(popUp->openButton->signalOnClick, &ContentOverviewRoute::produce);
    gameRunner->mergeProductionLogic->onContentOverviewPopUpOpened.Invoke(popUp);
    initInnerPart();
}

bool ContentOverviewRoute::isOffered() const
{
    return isOpen() && gameRunner->isOpen();
}

Task<> ContentOverviewRoute::produce()
{
    // The cell is looked up before the production, which may change what it holds.
    const Own<MergeCell> cell = gameRunner->getCell(content);
    const bool hasProduced = gameRunner->mergeMechanics->produceItemsOnClick(cell);
    if (hasProduced) co_await onProduced(cell);
    // The wait above may outlast the pop-up or the game, so both are asked before the sound.
    if (isOffered()) gameRunner->animationsLogic->playSound(SoundType::SoundOpenChest);
    finish(hasProduced);
}

}
