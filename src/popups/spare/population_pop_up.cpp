/*
 * Opens the population pop-up over the active scene and closes it from its accept button. The
 * route ties the caller's callback to the pop-up's task, and does not make the caller wait.
 */
#include "popups/spare/population_pop_up.h"

#include "runtime/routes/call_after.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

Task<bool> PopulationPopUp::createPopUp(Ref<GameScene> parent, Fill<PopulationPopUp> callback)
{
    return show<PopulationPopUp>(parent, initThen(callback));
}

void PopulationPopUp::init()
{
    acceptButton->signalOnClick.AddListener(this, [this] { hideInitiated(); });
}

void PopulationRoute::startRoute(CallbackVoid callback)
{
    forget(callAfter(PopulationPopUp::createPopUp(GameScene::activeScene()), std::move(callback)));
}

}
