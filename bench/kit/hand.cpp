/*
 * Plays the part of the mouse by feeding events into Input and then stepping frames through
 * PlayedGame, so the game meets them as it would meet a real player's. On top of this,
 * clearTheView looks at the scene again and again and taps away what covers the island. The
 * readings of the frames played by press and tap are handed back to the caller.
 */
#include "kit/hand.h"

#include "engine/input/collider.h"
#include "engine/input/input.h"
#include "engine/input/pointer.h"
#include "engine/scene/scene_tree.h"
#include "kit/played_game.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "shell/scenes/pop_up.h"
#include "shell/scenes/pop_up_background.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/framework/tutorial_manager.h"

#include <algorithm>
#include <stdexcept>

namespace quarrytide {

namespace {
// 600 looks with 10 frames between them make 6,000 frames before clearTheView gives up.
constexpr int framesBetweenLooks = 10, mostLooks = 600;
constexpr Vector2 screenCorner{20, 20};

// Needs a button with a collider. Its middle goes through the camera that draws the button's
// layer, since another camera could put it elsewhere on the screen.
Vector2 middleOf(const Ref<SceneObject>& button)
{
    return Camera::drawing(button->layer())->worldToScreen(button->toWorld(button->component<Collider>()->middle()));
}

// Pressing and letting go each get a frame of their own, so the game sees two separate steps. The
// result therefore holds two readings.
Times tapAt(Vector2 position)
{
    Times times = Hand::press(position);
    Hand::letGo();
    times += PlayedGame::play(1);
    return times;
}

Ref<MainDialogViewer> runningDialog()
{
    const auto viewers = SceneTree::componentsInScenes<MainDialogViewer>();
    return !viewers.empty() && viewers.front()->isRunning() ? viewers.front() : nullptr;
}

// The counters of the HUD explain themselves in lessons that go on with a tap anywhere.
bool isLessonRunning()
{
    return std::ranges::any_of(TutorialManager::Instance().allTutorials(), [](const auto& lesson) {
        return lesson->isBlockingTutorial && lesson->currentStatus == TutorialCurrentStatus::Running;
    });
}

// A pop-up without a close button is a card that goes with a tap anywhere.
void close(const PopUp& popUp)
{
    // A pop-up that is leaving or not yet taking clicks is left alone; the next look of
    // clearTheView comes back to it.
    if (popUp.hideStarted() || !popUp.canAcceptClicks()) return;
    const auto button = popUp.popUpBackground ? popUp.popUpBackground->closeButton : nullptr;
    tapAt(button && Hand::reaches(button->object()) ? middleOf(button->object()) : screenCorner);
}
}

Times Hand::press(Vector2 position)
{
    // The pointer is moved before the button goes down, so that the press lands at the new place.
    // The button stays down until letGo.
    Input::happened({InputEvent::Kind::MouseMoved, position});
    Input::happened({InputEvent::Kind::MouseDown, position});
    return PlayedGame::play(1);
}

void Hand::moveTo(Vector2 position, int frames)
{
    const Vector2 from = Input::mousePosition();
    // Goes in equal steps along a straight line. The share reaches 1 in the last frame, so the
    // move ends exactly at the position.
    PlayedGame::play(frames,
        [&](float share) { Input::happened({InputEvent::Kind::MouseMoved, from + (position - from) * share}); });
}

void Hand::letGo()
{
    Input::happened({InputEvent::Kind::MouseUp, Input::mousePosition()});
}

bool Hand::reaches(const Ref<SceneObject>& button)
{
    // The order matters: middleOf uses the button and its collider, so both have to be there
    // before it is called. A button covered by something else doesn't count as reached.
    return button && button->active() && button->component<Collider>() && Pointer::under(middleOf(button)) == button;
}

Times Hand::tap(const Ref<SceneObject>& button)
{
    return tapAt(middleOf(button));
}

Ref<PopUp> Hand::topmostPopUp()
{
    const auto all = SceneTree::componentsInScenes<PopUp>();
    return all.empty() ? nullptr : *std::ranges::max_element(all, {}, [](const auto& one) { return one->myDepth; });
}

bool Hand::isViewFree()
{
    return !topmostPopUp() && !runningDialog() && !isLessonRunning();
}

void Hand::clearTheView(int quietFrames)
{
    // Counts free frames in a row and starts again at 0 whenever something shows up. It goes in
    // steps of ten: 30 quiet frames take three free looks, and so do 25.
    for (int looks = 0, quiet = 0; quiet < quietFrames; ++looks) {
        const auto popUp = topmostPopUp();
        const auto dialog = runningDialog();
        if (looks == mostLooks)
            throw std::runtime_error((popUp ? popUp->object()->name() : "A dialog or lesson") + " stays");
        // Only one thing is dealt with in each look, pop-ups before dialogs. A dialog whose skip
        // button can't be reached falls through to the check for lessons.
        if (popUp)
            close(*popUp);
        else if (dialog && reaches(dialog->buttonSkip->object()))
            tap(dialog->buttonSkip->object());
        else if (isLessonRunning())
            tapAt(screenCorner);
        PlayedGame::play(framesBetweenLooks);
        quiet = isViewFree() ? quiet + framesBetweenLooks : 0;
    }
}

}
