/*
 * Leads the player through a tap on the constructed bakery and then an explanation. Its target
 * building is also the one that Tutorial_FactoryBuilding looks for.
 */
#include "tutorials/spare/tutorial_factory.h"

#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/rules/merge_rules.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_Factory::tutorialId()
{
    return TutorialManager::Instance().TutorialBakeryFactory;
}

const MergeItem* Tutorial_Factory::targetFactory()
{
    return ItemListBuilder::getItem("bakery-factory", 6);
}

bool Tutorial_Factory::canStartTutorial(MergeGameRunner& gameRunner)
{
    const auto isConstructed = [](const Cell& cell) { return MergeRules::isBuildingConstructed(cell->content()); };
    // A bakery still under construction fails the predicate, so the tutorial stays due and can be
    // asked about again later.
    if (isDue(*tutorialId()) && standsOnBoard(gameRunner, targetFactory(), isConstructed)) return true;

    TutorialProgress& aboutSite = *TutorialManager::Instance().TutorialFactoryBuilding;
    // The check on aboutSite keeps repeated questions from marking it again.
    if (tutorialId()->isFinished() && !aboutSite.isFinished()) aboutSite.markAsFinished();
    return false;
}

Task<> Tutorial_Factory::performStepAction(int step)
{
    if (step == 0)
        co_await secureClick(targetFactory(), {12, 12}, {});
    else
        showNextMessage(BakeryFactoryMessages::BakeryFactoryInfo);
}

}
