/*
 * Builds the speech bubble's objects in code below an inactive root and stores them in the
 * viewer's public fields before handing the viewer back. The caller gets a viewer that is wired
 * but hidden, and its input still has to be set from outside.
 */
#include "popups/dialogs/floating_dialog_viewer.h"
#include "shell/layouts/place.h"
#include "shell/tween/tweenable.h"
#include "world/art/story/dialog_art.h"

namespace quarrytide {

Ref<FloatingDialogViewer> FloatingDialogViewer::addTo(
    const Ref<SceneObject>& sceneRoot, const Ref<UTweenManager>& tween)
{
    const auto root = SceneObject::create("FloatingDialog", sceneRoot);
    root->setActive(false); // Until the first dialog.
    root->addComponent<Panel>()->alpha = 0;
    const auto viewer = root->addComponent<FloatingDialogViewer>();
    viewer->tween = tween;
    viewer->panel = root->addComponent<UTweenable>();

    const Place insideHud = Place(root, UiScreen::safe()).inset(150, 160);
    viewer->dialogAllowedZone = insideHud.widget<Widget>("AllowedZone");
    viewer->dialogAllowedZone->pivot = Pivot::BottomLeft;
    // The pivot is the lower left corner, so the object must stand at the area's own x and y. The
    // zone then covers exactly the inset part of the screen.
    viewer->dialogAllowedZone->object()->move({insideHud.area.x, insideHud.area.y});

    const auto bubble = insideHud.middle(200, 120).picture(DialogArt::speechBubble());
    bubble->object()->setName("Bubble");
    bubble->sizesCollider = true;
    bubble->object()->addComponent<Button>();
    viewer->dialogBackground = bubble;
    viewer->skipButton = bubble->object()->addComponent<GGButton>();

    viewer->dialogTextLabel = Place::within(bubble).middle(520, 60).widget<Label>("Phrase");
    viewer->dialogTextLabel->style.size = 34;
    viewer->dialogTextLabel->heightFollowsText = true;
    return viewer;
}

}
