/*
 * Tests small parts of the pointers on a bare scene object, without a board: the progress bar of
 * phases, the centred timer and the floating offer. Each part hangs on the shared root, and the
 * bar and the offer move with the shared tween manager, so their checks follow a wait.
 */
#include "engine/ui/grid.h"
#include "kit/game_test.h"
#include "shell/layouts/place.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/backward_timer.h"
#include "world/board_view/fog_destruction_pointer.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/composite_progress_bar.h"
#include "world/pointers/obstacle_phase_piece.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

class PointerParts : public GameTest {
protected:
    PointerParts() { BackendClock::current->isTimeValid = true; }

    Ref<CompositeProgressBar> barOf(float width)
    {
        return CompositeProgressBar::addTo({root, {-width / 2, 0, width, 26}});
    }
    void show(Ref<CompositeProgressBar> bar, int done, int phases)
    {
        bar->updateProgress(done, phases, tween, CompositeProgressBar::blink());
        // Half a second into the blink the alpha is below 1, which picture() needs to tell '*'
        // from '#'.
        wait(0.5);
    }
    // One letter for each piece: '#' stands, '*' blinks and '.' is gone.
    static std::string picture(Ref<CompositeProgressBar> bar)
    {
        std::string letters;
        for (const auto& piece : bar->phasePieces)
            letters += !piece->object()->active() ? '.' : piece->sprite->alpha < 1 ? '*' : '#';
        return letters;
    }
    static std::vector<int> widthsInOneGrid(Ref<CompositeProgressBar> bar)
    {
        std::vector<int> widths;
        for (const auto& piece : bar->phasesMainGrid->object()->componentsInChildren<ObstaclePhasePiece>())
            widths.push_back(piece->sprite->width);
        return widths;
    }

    Ref<SceneObject> root = SceneObject::create("Root");
    Ref<UTweenManager> tween = root->addComponent<UTweenManager>();
};

TEST_F(PointerParts, FinishedPhasesVanishFromTheRightAndTheNextOneBlinks)
{
    const auto bar = barOf(300);
    show(bar, 1, 4);
    // Four phases make eight pieces, two layers of four at the same places. The first layer
    // stands; in the second, the finished phase's piece is gone at the right and its left
    // neighbour blinks.
    EXPECT_EQ(picture(bar), "######*.");
    EXPECT_EQ(bar->phasePieces[4]->object()->localPosition(), bar->phasePieces[0]->object()->localPosition());
    show(bar, 0, 4);
    EXPECT_EQ(picture(bar), "#######*");
    // More phases done than there are clears both layers.
    show(bar, 9, 4);
    EXPECT_EQ(picture(bar), "........");

    const auto single = barOf(300);
    show(single, 0, 1);
    EXPECT_EQ(picture(single), "");
    EXPECT_EQ(single->onePhaseMain->sprite->width, 300);
    EXPECT_LT(single->onePhaseMain->sprite->alpha, 1);
}

TEST_F(PointerParts, PiecesShareTheBarAndCornersKeepTheirLeastWidth)
{
    const auto even = barOf(250);
    show(even, 0, 4);
    // 250 / 4 = 62.5, and the widths are whole numbers.
    EXPECT_THAT(widthsInOneGrid(even), ElementsAre(62, 62, 62, 62));

    const auto cornered = barOf(300);
    // The old factory is copied into the capture before the member is replaced; calling the member
    // from within would recurse without end. The change has to come before show(), which makes the
    // pieces.
    cornered->cornerMain = [plain = cornered->cornerMain](Ref<SceneObject> parent) {
        const auto piece = plain(parent);
        piece->minWidth = 90;
        return piece;
    };
    show(cornered, 0, 4);
    EXPECT_FLOAT_EQ(cornered->phasesMainGrid->cellWidth, 74.9f);
    EXPECT_THAT(widthsInOneGrid(cornered), ElementsAre(90, 30, 30, 90));
}

TEST_F(PointerParts, ATimerIsCentredAgainWhenItsHoursDropOut)
{
    const auto timer = CenteredTimer::addTo({root, {-80, -24, 160, 48}}, CenteredTimer::Icon::None);
    const auto middle = [&] { return timer->timerLabel->object()->toWorld(timer->timerLabel->rect().centre()).x; };
    timer->initTimer(BackendTime::Now() + 3605500, TimeFormatType::FullDigits);
    // 3605500 ms are 1 h and 5.5 s, and the half second is cut off. Eight seconds later about
    // 59:57 is left, a shorter text that has to be centred anew.
    EXPECT_EQ(timer->timerLabel->text, "01:00:05");
    EXPECT_NEAR(middle(), 0, 1);
    wait(8);
    EXPECT_THAT(timer->timerLabel->text, testing::StartsWith("59:5"));
    EXPECT_NEAR(middle(), 0, 3);

    timer->showCenteredTime(-5000, TimeFormatType::FullDigits);
    wait(2); // The old countdown doesn't write over the fixed time.
    EXPECT_EQ(timer->timerLabel->text, "00:00");
}

TEST_F(PointerParts, TheOfferOfAnIslandStartsFloatingOnce)
{
    const auto offer = root->addComponent<FogDestructionPointer>();
    offer->tweenNode = SceneObject::create("Offer", root)->addComponent<UTweenable>();
    offer->labelRoot = SceneObject::create("Label", root)->addComponent<UTweenable>();
    offer->runExtraIslandsPointerAnimation(tween);
    wait(3);
    EXPECT_NEAR(offer->labelRoot->getRotation(), 5, 0.1);
    offer->runExtraIslandsPointerAnimation(tween);
    // The offer is at its top 5 s after the first call, and at its bottom 5 s later. Had the
    // second call started it anew, it would be only 2 s into its way at the first of these checks.
    wait(2);
    EXPECT_NEAR(offer->tweenNode->getPosition().y, 10, 0.2);
    wait(5);
    EXPECT_NEAR(offer->tweenNode->getPosition().y, -10, 0.2);
}

}
}
