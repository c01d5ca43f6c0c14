#include "engine/ui/panel.h"
#include "shell/tween/tween_manager.h"
#include "world/feedback/scene_fly_animation_viewer.h"

namespace quarrytide {

Ref<SceneFlyAnimationViewer> SceneFlyAnimationViewer::addTo(Ref<SceneObject> sceneRoot)
{
    const auto object = SceneObject::create("Flights", sceneRoot);
    const auto viewer = object->addComponent<SceneFlyAnimationViewer>();
    viewer->tween = object->addComponent<UTweenManager>();

    // An arc's middle lies at most the panel's size less 300 from the centre. This size keeps it 100 inside the screen.
    viewer->panel = object->addComponent<Panel>();
    viewer->panel->clips = true;
    viewer->panel->clipSize = {UiScreen::width() / 2 + 200, UiScreen::height / 2 + 200};
    return viewer;
}

}
