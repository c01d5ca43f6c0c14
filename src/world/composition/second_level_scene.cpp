#include "world/composition/second_level_scene.h"

#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_worlds_manager.h"

namespace quarrytide {

Own<IMergeWorldController> SecondLevelScene::world()
{
    return MergeWorldsManager::Instance().secondWorld;
}

// A newcomer is shown around the island before anything else asks for attention.
void SecondLevelScene::onStartFullyVisible()
{
    MergeWorldScene::onStartFullyVisible();
    const TutorialProgress& welcome = *TutorialManager::Instance().TutorialFirstLaunchSecondWorld;
    if (welcome.isFinished())
        showOnLaunchRoutes();
    else
        welcome.onFinished.subscribe(context, [this] { showOnLaunchRoutes(); });
}

}
