/*
 * Tries out the widgets that lessons put on the screen, each by itself: arrow, hands, mask,
 * blocker, lockable button and message. The fixture hangs them under one root that carries a
 * camera and a panel, so no game has to be running. Time passes only through step and wait, and
 * most expectations are positions or sizes at a chosen moment, with some room for the length of a
 * frame. Effects that are bound to the fixture's context last until unsubscribeAll is called on
 * it.
 */
#include "data/translations/translation.h"
#include "engine/input/collider.h"
#include "engine/ui/dim_mask.h"
#include "kit/game_test.h"
#include "runtime/subjects/subject_context.h"
#include "shell/layouts/place.h"
#include "shell/text/ui_rich_label.h"
#include "shell/tween/tweenable.h"
#include "tutorials/widgets/block_gui.h"
#include "tutorials/widgets/iso_tutorial_pointer_hand.h"
#include "tutorials/widgets/lockable_button.h"
#include "tutorials/widgets/mask_overlay.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_girl.h"
#include "tutorials/widgets/tutorial_pointer_hand.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/art/hud/icons.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {
namespace {

class TutorialWidgets : public GameTest {
protected:
    TutorialWidgets()
    {
        root->addComponent<Camera>();
        root->addComponent<Panel>();
    }
    // The button is 200 by 100 with its middle at x. All buttons share one counter, so a test
    // tells them apart only by where it taps.
    Ref<CandyButton> addButton(float x)
    {
        const auto button = Place(root, {x - 100, -50, 200, 100}).button("Go");
        button->signalOnClick.AddUnownedListener([this] { ++buttonClicks; });
        return button;
    }

    Ref<SceneObject> root = SceneObject::create("Root");
    Own<TutorialPrefabs> prefabs = TutorialPrefabs::layOut();
    Own<ManualSubjectContext> context = make<ManualSubjectContext>();
    int buttonClicks = 0;
};

TEST_F(TutorialWidgets, TheArrowBouncesAlongItsAngleByAQuarterOfItsSize)
{
    const auto arrow = prefabs->uiTutorialArrow.instantiate<TutorialArrow>(root);
    arrow->setSize(160);
    arrow->setAngle(90);
    const auto tip = arrow->arrowSprite->object();
    wait(0.5);
    EXPECT_EQ(arrow->arrowSprite->width, 160);
    // A quarter of 160 is 40. At an angle of 90 the arrow moves along x only: it is furthest out
    // after half a second and back after a whole one.
    EXPECT_NEAR(tip->worldPosition().x, -40, 2);
    EXPECT_NEAR(tip->worldPosition().y, 0, 0.01);
    wait(0.5);
    EXPECT_NEAR(tip->worldPosition().x, 0, 3);
}

TEST_F(TutorialWidgets, TheHandSlidesAtItsSpeedButNeverInLessThanTheShortestTime)
{
    const auto hand = prefabs->tutorialPointerHandPrefab.instantiate<TutorialPointerHand>(root);
    const auto x = [&] { return hand->object()->localPosition().x; };
    hand->resume(); // It has nothing to repeat yet.
    wait(0.3);
    EXPECT_EQ(x(), 0);

    hand->moveBackAndForth({0, 0}, {400, 0});
    // Half of the way in 0.45 seconds means 0.9 for all of it, which is the shortest time. At the
    // speed found below, 400 would take only 0.5 seconds.
    wait(0.45);
    EXPECT_NEAR(x(), 200, 15);
    // This way is 1600 long and half done after one second, so the speed is 800 a second and a way
    // takes 2 seconds.
    hand->moveBackAndForth({-800, 0}, {800, 0});
    wait(1);
    EXPECT_NEAR(x(), 0, 30);
    // Now 2.5 seconds have passed. The second way began at -800 half a second ago and has covered
    // 400.
    wait(1.5);
    EXPECT_NEAR(x(), -400, 45); // It has jumped back and is on its second way.

    hand->pause();
    const float paused = x();
    wait(1);
    EXPECT_EQ(x(), paused);
    hand->resume();
    // Going on after a pause starts the way anew instead of continuing from where the hand stood.
    EXPECT_EQ(x(), -800);
}

TEST_F(TutorialWidgets, TheBoardsHandTakesItsTimeFromTheWayAlongX)
{
    const auto hand = prefabs->isoTutorialPointerHandPrefab.instantiate<IsoTutorialPointerHand>(root);
    // 16 along x, half done after one second, makes a speed of 8 a second.
    hand->moveBackAndForth({0, 0, 0}, {16, 0, 0});
    wait(1);
    EXPECT_NEAR(hand->isoTransform->Position().x, 8, 0.3);
    // The same length along z has no part along x, so it takes the shortest time of 0.9 seconds
    // and is half done after 0.45.
    hand->moveBackAndForth({0, 0, 0}, {0, 0, 16});
    wait(0.45);
    EXPECT_NEAR(hand->isoTransform->Position().z, 8, 0.6);
}

TEST_F(TutorialWidgets, TheMaskLetsTapsThroughItsWindowOnly)
{
    const auto inside = addButton(-400), outside = addButton(400);
    const auto mask = prefabs->overlayMaskUI.instantiate<MaskOverlay>(root);
    int maskClicks = 0;
    mask->signalOnClick.AddUnownedListener([&] { ++maskClicks; });
    mask->setDepth(10);
    // The window reaches from -650 to -150 in x, which takes in the whole left button and leaves
    // the right one under the mask.
    mask->setWidgetPositionAndSize({-400, 0}, {500, 400});
    step();
    // The counters start from zero for each pair of taps. The first number is for taps that
    // reached a button, the second for those the mask caught.
    const auto tapBoth = [&] {
        buttonClicks = maskClicks = 0;
        for (const auto& button : {inside, outside}) tap(Spot(button->object()).point);
        return std::pair(buttonClicks, maskClicks);
    };

    EXPECT_EQ(tapBoth(), std::pair(1, 1));
    // The click eater closes the window too, so the mask gets both taps. Once the context has
    // ended it and the mask's own collider is off, both reach their buttons.
    mask->activateClickEater(context);
    EXPECT_EQ(tapBoth(), std::pair(0, 2));
    context->unsubscribeAll();
    mask->object()->component<BoxCollider>()->setEnabled(false);
    EXPECT_EQ(tapBoth(), std::pair(2, 0));

    mask->maskRenderer->alpha = 0.7f;
    // The mask fades out entirely and comes back to the alpha it had before, 0.7 and not 1.
    mask->smoothBlend(0.5f, 0.3f);
    wait(0.45);
    EXPECT_EQ(mask->maskRenderer->alpha, 0);
    wait(0.45);
    EXPECT_FLOAT_EQ(mask->maskRenderer->alpha, 0.7f);
}

TEST_F(TutorialWidgets, ABlockerGivesBackExactlyWhatItTook)
{
    const auto blocked = addButton(-400), spared = addButton(0), off = addButton(400), doomed = addButton(700);
    const auto plainArea = SceneObject::create("Area", root)->addComponent<BoxCollider>();
    step();
    // Switched off before the blocker comes, so the blocker must not switch it on when it goes.
    off->setEnabled(false);

    // The test keeps no hold on the blocker after this line. The context carries it, and the block
    // lasts until unsubscribeAll.
    make<BlockGUI>(context, root)->ignoreLayer(spared->object());
    EXPECT_FALSE(blocked->isEnabled());
    EXPECT_FALSE(plainArea->isEnabled());
    EXPECT_TRUE(spared->isEnabled());

    // One of the blocked buttons disappears in the meantime, and giving back the others has to
    // cope with that.
    doomed->object()->destroy();
    context->unsubscribeAll();
    EXPECT_TRUE(plainArea->isEnabled());
    EXPECT_FALSE(off->isEnabled());
    tap(blocked->object());
    EXPECT_EQ(buttonClicks, 1);
}

TEST_F(TutorialWidgets, ALockedButtonIsGreyAndShowsItsPadlock)
{
    const auto button = addButton(0);
    const auto lockable = button->object()->addComponent<LockableButton>();
    lockable->paintableSprites = {button->background};
    lockable->activeInLockedState = {SceneObject::create("Padlock", root)};
    lockable->activeInUnlockedState = {SceneObject::create("Badge", root)};

    lockable->lockContent();
    // find passes over objects that are switched off, so it tells which of the two signs is shown.
    EXPECT_TRUE(lockable->isLocked && button->background->grey && find("Padlock") && !find("Badge"));
    lockable->unlockContent();
    EXPECT_TRUE(!lockable->isLocked && !button->background->grey && !find("Padlock") && find("Badge"));
}

TEST_F(TutorialWidgets, AMessageGrowsWithItsWordsAndHasRoomAroundThem)
{
    forget(RichLabelsManager::Instance().loadConfigAsync());
    step();
    const auto message = TutorialGirl::addTo(
        root, Icons::of(Icon::Worker), TutorialGirl::Controls::ContinueButton, TutorialGirl::Position::Bottom);
    const auto bubble = message->object()->component<Widget>();
    const auto button = message->continueButton->background;
    // Taken while the label is still without the four lines. The bubble has to grow beyond this
    // height, whereas the button must not be stretched along with it.
    const int height = bubble->height, heightOfButton = button->height;
    message->label->text = "One\ntwo\nthree\nfour";
    wait(1);
    screenshot("four lines");

    EXPECT_GT(bubble->height, height);
    EXPECT_EQ(button->height, heightOfButton);
    constexpr float rim = 40;
    const auto words = message->label;
    // The lower edge of the printed words, brought from the label's own coordinates into the world
    // to compare it with the bubble's lower corner. At least 40 for the rim and 12 more have to
    // lie between them.
    const float lowest = words->object()->toWorld(Vector2{0, words->printedRect().y}).y;
    EXPECT_GT(lowest, bubble->worldCorners()[0].y + rim + 12);
}

TEST_F(TutorialWidgets, AMessageGrowsAndCallsBackOnceItHasShrunk)
{
    forget(RichLabelsManager::Instance().loadConfigAsync());
    step();
    const auto message = TutorialGirl::addTo(
        root, Icons::of(Icon::Worker), TutorialGirl::Controls::ContinueButton, TutorialGirl::Position::Bottom);
    message->label->text = "Drag one top hat onto the others to merge all three.";
    step();
    // After a single step the message is still small; it reaches its full size within the next 0.8
    // seconds.
    EXPECT_LT(message->object()->localScale().x, 0.3);
    wait(0.8);
    EXPECT_FLOAT_EQ(message->object()->localScale().x, 1);
    screenshot("message");

    bool hidden = false;
    // The callback has to come at the end of the shrinking, between 0.1 and 0.2 seconds, when the
    // scale is 0.
    message->hide([&] { hidden = true; });
    wait(0.1);
    EXPECT_FALSE(hidden);
    wait(0.1);
    EXPECT_TRUE(hidden);
    EXPECT_EQ(message->object()->localScale().x, 0);
}

}
}
