#pragma once

#include "engine/core/per_run.h"
#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

class GGButton;
class MaskOverlay;
class MergeWorldSceneBase;
class SceneObject;
class TutorialArrow;

// The base of the tutorials that an event of the game starts, and that lead through a button of the HUD into a pop-up.
class TriggeredTutorial : public TutorialBase {
protected:
    using Context = Ref<ISubjectContext>;

    struct ArrowPose {
        Vector2 offset; // From the target to the tip.
        float angle;
        int size;
    };
    static constexpr ArrowPose ABOVE_HUD_BUTTON{{0, 75}, 0, 145};
    static constexpr ArrowPose LEFT_OF_CARD_BUTTON{{-82.5f, 17}, 44.5f, 125};

    struct EdgeOffsets {
        float left, bottom, right, top;
    };

    // The scene is none when the tutorial doesn't belong to the one that is open.
    TriggeredTutorial(Own<TutorialProgress> progress, Ref<MergeWorldSceneBase> scene);

    static Ref<MergeWorldSceneBase> activeWorld();
    static Ref<MergeWorldSceneBase> activeMainWorld();

    const Ref<MergeWorldSceneBase> scene;

    static bool isEnergyStillShort();
    void runForLackOfEnergy(); // Doesn't start if the player has enough again when its turn comes.
    void skipForLackOfScene(); // Logs that, and skips the tutorial.
    void freezeBoard(); // The cells and the camera don't react until the tutorial ends.

    // ---- The HUD. All of this lasts for the step. ----

    Task<> waitUntilPopUpsAreGone();
    // Blocks the scene except for this widget of the HUD, and lifts that above everything once no pop-up is open.
    Task<> singleOut(Ref<SceneObject> widget);
    void liftWithItsButton(const Ref<SceneObject>& widget);
    Ref<MaskOverlay> dimScreen(); // The mask lies below the messages and the lifted widgets.
    void dimBehindTopPanel(bool takesTaps);

    // ---- Buttons, arrows and messages ----

    // Puts the button's listeners aside until the context ends.
    static void takeOver(Context context, const Ref<GGButton>& button);
    // Ends with the next tap on the button, or with the context. The button's listeners hear of that tap first.
    static Task<> nextTap(Context context, const Ref<GGButton>& button);
    Ref<TutorialArrow> appendArrow(Context context, Ref<SceneObject> target, const ArrowPose& pose);
    void anchorMessage(const Ref<SceneObject>& target, EdgeOffsets offsets); // Each edge follows that of the target.
    void setOverlayDepth(int depth);
};

}
