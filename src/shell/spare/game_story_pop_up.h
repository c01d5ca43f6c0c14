#pragma once

#include "runtime/spare/template_utils.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class GGButton;
class UTweenable;
class UTweenManager;

// Tells a short story in parts that fade in one after the other. A tap brings the next part at once, and the pop-up
// closes by itself a while after the last one.
class GameStoryPopUp : public PopUp {
public:
    static constexpr auto SCENE = "GameStoryPopUp", SKIP_TEMPLATE = "GameStorySkipButton";
    static void layOut(Ref<SceneObject> root);
    static void layOutSkipButton(Ref<SceneObject> root);

    static void create(Ref<GameScene> parent, CallbackVoid callback = {}); // It calls back once the pop-up exists.

    // Set by the layout.
    std::vector<Ref<UTweenable>> introParts; // The entry of a part is emptied when the part is shown.
    Ref<UTweenManager> tween;
    Ref<GGButton> introButton; // It covers the whole pop-up, and may be missing.
    ChildTemplate skipPrefab;

    void init();
    void showNextIntro(float delay);
    int getIndex() const; // The next part to show, or -1 when none is left.
    void closeSelf();

private:
    // All in seconds.
    static constexpr float STARTING_DELAY = 0.1f, ONE_DURATION = 0.3f, ONE_DELAY = 1.2f, CLOSING_DELAY = 2.4f;

    void showPart(int index, float fade);
    void onTap();
    void showSkipButton();

    Ref<CandyButton> skipButtonNotProperty;
    Ref<UTweenable> skipNodeNotProperty;
};

}
