/*
 * Checks where a tap goes that follows quickly on the closing of a pop-up. A large collider behind
 * the pop-up counts what reaches it. Once the player has closed the pop-up, taps go through to the
 * scene, except for one that is the rest of a double click.
 */
#include "engine/input/collider.h"
#include "engine/input/pointer_listener.h"
#include "kit/play_test.h"
#include "shell/scenes/game_scene.h"
#include "shell/spare/in_work_pop_up.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {
namespace {

struct Taps : Component, PointerListener {
    int count = 0;
    void clicked() override { ++count; }
};

// A pop-up over a scene that counts all taps which reach it.
struct QuickTaps : PlayTest {
    void openPopUp()
    {
        // The login and the collider are made only once, since some tests open several pop-ups.
        if (!taps) {
            logIn();
            const auto behind = SceneObject::create("Behind");
            behind->addComponent<BoxCollider>()->size = {2000, 2000};
            taps = behind->addComponent<Taps>();
        }
        wait(1);
        // Forgets the taps of the round before, so each count starts with this pop-up.
        taps->count = 0;
        forget(InWorkPopUp::create(scene()));
        wait(1.5);
    }
    static Ref<SceneObject> closeButton() { return only<PopUp>()->popUpBackground->closeButton->object(); }

    const Vector2 beside{300, 300};
    Ref<Taps> taps;
};

TEST_F(QuickTaps, CountForWhatLiesBehindAPopUpThatThePlayerHasClosed)
{
    openPopUp();
    tap(closeButton());
    EXPECT_TRUE(only<PopUp>()) << "It still slides out";
    tap(beside);
    EXPECT_EQ(taps->count, 1);

    openPopUp();
    tap(beside); // The shade closes it, too.
    // Far from the first tap, so it isn't taken for a double click. The closing tap itself doesn't
    // count, which leaves 1.
    tap(beside + Vector2{100, 0});
    EXPECT_EQ(taps->count, 1);
}

TEST_F(QuickTaps, DontReachPastAPopUpWhenTheyAreTheRestOfADoubleClick)
{
    for (const double pause : {0.05, 0.25}) {
        openPopUp();
        const Vector2 spot = Spot(closeButton()).point;
        tap(spot);
        wait(pause);
        tap(spot + Vector2{8, -5}); // A hand doesn't stand quite still.
        EXPECT_EQ(taps->count, 0) << pause;
        // By now the double click is over, and the same spot reaches the scene.
        wait(0.5);
        tap(spot);
        EXPECT_EQ(taps->count, 1) << pause;
    }
}

TEST_F(QuickTaps, StillMeanAPopUpThatClosesByItself)
{
    openPopUp();
    // The player didn't close it, so the tap was still meant for the pop-up and must not fall
    // through.
    only<PopUp>()->hide();
    tap(beside);
    EXPECT_EQ(taps->count, 0);
}

}
}
