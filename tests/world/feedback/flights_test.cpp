/*
 * Checks the flights of prizes between a place on the screen and a counter: how an amount is
 * split, when pieces leave and land, and what the counter shows meanwhile. The fixture builds a
 * viewer, a counter and a destination that ties them together. fly() then records the portions and
 * endings reported by the callbacks. A flight holds the counter from its start until some time
 * after its end, and a credited amount shows fully only when the last flight has let go. Flights
 * must also end when their pieces, destination or viewer are destroyed, since callers wait for
 * them.
 */
#include "engine/ui/sprite.h"
#include "kit/plain_counter.h"
#include "kit/play_test.h"
#include "shell/scenes/game_scene.h"
#include "world/feedback/consumable_prize_destination.h"
#include "world/feedback/scene_fly_animation_viewer.h"

#include <numeric>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;
using Style = PrizeAnimationStyle;

class Flights : public PlayTest {
public:
    void SetUp() override
    {
        logIn();
        viewer = SceneFlyAnimationViewer::addTo(scene()->object());
        hud = SceneObject::create("Hud", scene()->object());
        counter = PlainCounter::addTo(hud, {-200, 480});
        destination = make<ConsumablePrizeDestination>(counter->object(), counter);
        step();
        // Drops the numbers shown while the counter was being set up, so that the tests see only
        // what their flights cause.
        counter->shown.clear();
    }

    void fly(int amount, SceneAnimationViewerParams params = {})
    {
        // Both callbacks are overwritten here, so a test cannot pass its own through params.
        params.onOnePortionAdded = [this](int portion) { portions.push_back(portion); };
        params.onAnimationFinished = [this] { ++ends; };
        viewer->startAnimation(amount, destination, params, DestinationPositions::Default);
    }
    Task<> flyPictures(size_t count, Vector2 origin, DestinationPositions positions = DestinationPositions::Default)
    {
        return SceneFlyAnimationViewerExtensions::startItemsAnimationAsync(*viewer, 1,
            ISceneFlyAnimationViewer::Pictures(count, Icons::of(Icon::Gift)), destination, {.originPosition = origin},
            positions);
    }
    static std::vector<Ref<SceneObject>> pieces() { return findAll("FlyingPrizeBanknotes"); }
    static std::vector<Ref<SceneObject>> pictures() { return findAll(Icons::of(Icon::Gift)->name()); }

    Ref<SceneFlyAnimationViewer> viewer;
    Ref<SceneObject> hud;
    Ref<PlainCounter> counter;
    Own<ConsumablePrizeDestination> destination;
    std::vector<int> portions;
    int ends = 0;
};

TEST_F(Flights, SplitAnAmountIntoAtMostFivePortions)
{
    const struct {
        int amount, perPiece;
        std::vector<int> portions;
    } cases[] = {
        {7, 1, {1, 1, 1, 1, 3}},
        {3, 1, {1, 1, 1}},
        {10, 25, {10}},
        {250, 100, {125, 125}},
        {9, 0, {9}},
        {1'000'000, 1, {200'000, 200'000, 200'000, 200'000, 200'000}},
    };
    for (const auto& each : cases) {
        // The portions are collected per case. The wait of three seconds lets a flight finish
        // before the next one starts, or their portions would mix.
        portions.clear();
        fly(each.amount, {.currencyPerPiece = each.perPiece});
        wait(3);
        EXPECT_THAT(portions, ElementsAreArray(each.portions)) << each.amount;
    }
}

TEST_F(Flights, KeepTheirTimetable)
{
    // 100 in pieces of 20 makes five portions. Counted from the start, no piece is out at 0.05 s,
    // five are in the air at 0.4 s and none is left at 1 s. The end is reported between 1.5 and
    // 1.65 s, and the counter is released between 2.5 and 2.65 s.
    fly(100, {.currencyPerPiece = 20});
    wait(0.05);
    EXPECT_THAT(pieces(), IsEmpty());
    wait(0.35);
    EXPECT_EQ(pieces().size(), 5u);
    wait(0.6);
    EXPECT_THAT(pieces(), IsEmpty());
    EXPECT_THAT(counter->shown, ElementsAre(20, 40, 60, 80, 100));
    EXPECT_THAT(Audio::takePlayed(), testing::Contains(PlayedSound{"SoundPrizeLanding"}));

    wait(0.5);
    EXPECT_EQ(ends, 0);
    wait(0.15);
    EXPECT_EQ(ends, 1);

    // The reward was never credited, which shows when the flight lets go of the counter.
    wait(0.85);
    EXPECT_EQ(counter->displayedCount, 100);
    wait(0.15);
    EXPECT_EQ(counter->displayedCount, 0);
}

TEST_F(Flights, OfCreditedRewardsCountUpToTheTrueAmountHoweverTheyOverlap)
{
    counter->credit(100);
    // Seven credits of 7 on top of 100 make 149. The pauses let some flights overlap and others
    // run alone. The style makes the counter hold back what is still in the air, so it never shows
    // more than the true amount.
    for (const double pause : {0.0, 0.5, 1.4, 2.5, 0.1, 3.0, 0.3}) {
        counter->credit(7);
        fly(7, {.prizeAnimationStyle = Style::SubtractBeforeApply});
        wait(pause);
    }
    // By now the last pieces have landed but their flight still holds the counter, and the credit
    // below has to meet it in that state.
    wait(1);
    EXPECT_EQ(counter->displayedCount, 149);
    EXPECT_EQ(std::ranges::max(counter->shown), 149);

    counter->credit(1); // It shows only when the last flight has let go.
    EXPECT_EQ(counter->displayedCount, 149);
    wait(2);
    EXPECT_EQ(counter->displayedCount, 150);
}

TEST_F(Flights, OfADurationOrOfNothingLeaveTheNumberAlone)
{
    // Nothing to fly means no portion, yet the end is reported at once, without a frame in
    // between.
    fly(0);
    fly(-3);
    EXPECT_EQ(ends, 2);
    // A duration flies as one piece with the whole amount and never holds the counter, so the
    // credit of 5 below shows immediately.
    fly(12, {.amountType = CurrencyAmountType::Time});
    wait(3);
    EXPECT_THAT(portions, ElementsAre(12));
    EXPECT_THAT(counter->shown, IsEmpty());
    counter->credit(5);
    EXPECT_EQ(counter->displayedCount, 5);
}

TEST_F(Flights, InReverseTakeTheirPortionsOffTheCounter)
{
    counter->credit(10);
    // The 3 are first added to the number, 10 to 13, and each departing piece takes 1 off, so the
    // counter ends at the true 10.
    const auto flight = SceneFlyAnimationViewerExtensions::startReverseAnimationAsync(
        *viewer, 3, destination, {.originPosition = {400, -400}, .prizeAnimationStyle = Style::AddBeforeApply});
    wait(0.1);
    // The pieces start up at the counter, which hangs at 480, and not at originPosition. In
    // reverse that is where they go.
    EXPECT_GT(pieces().at(0)->worldPosition().y, 350);
    finish(flight);
    EXPECT_THAT(counter->shown, ElementsAre(10, 13, 12, 11, 10));
}

TEST_F(Flights, EndOnceAndLetGoWhenTheirPiecesAreLost)
{
    fly(5);
    wait(0.2);
    // Destroys the pieces already in the air. The counter's piece is emptied next, so those still
    // to leave have nothing to be made from.
    for (const auto& piece : pieces()) piece->destroy();
    expectError("flyingPrizePrefab is missing");
    counter->piece = {};
    wait(3);
    // The sum is what counts here: the whole amount must be reported although no piece is left to
    // land.
    EXPECT_EQ(std::accumulate(portions.begin(), portions.end(), 0), 5);
    EXPECT_EQ(ends, 1);
    counter->credit(8);
    EXPECT_EQ(counter->displayedCount, 8);
}

TEST_F(Flights, EndWhenTheirSceneGoes)
{
    fly(5);
    const auto items = flyPictures(5, {500, 0});
    wait(0.2);
    // Takes away the destination, which hangs below the hud, and then the viewer, while both
    // flights are under way.
    hud->destroy();
    viewer->object()->destroy();
    wait(3);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(items.done());
}

TEST_F(Flights, SwingAsideButStayOnTheScreen)
{
    // From 700 a swing of 300 outwards would reach 1000, beyond half of 1920, so it goes inwards
    // to 400. From -400 the outward swing to -700 still fits. A start at 1000 is outside already
    // and moves on to 1300.
    const auto middle = &SceneFlyAnimationViewer::findMaxPositionAxis;
    EXPECT_EQ(middle(100, 300, 1920), 300);
    EXPECT_EQ(middle(700, 300, 1920), 400);
    EXPECT_EQ(middle(1000, 300, 1920), 1300);
    EXPECT_EQ(middle(0, 300, 1920), -300);
    EXPECT_EQ(middle(-400, 300, 1920), -700);

    hud->move({0, 400}); // Where the counter hangs makes no difference.
    // The counter's and the flights' outermost places keep 80 units from the sides, which leaves
    // little room for the swing.
    const float edge = UiScreen::width() / 2 - 80;
    for (const float counterX : {-edge, 0.0f, edge}) {
        counter->object()->setWorldPosition({counterX, 480});
        for (float x = -edge; x <= edge; x += edge / 4)
            for (const float y : {-450.0f, 0.0f, 400.0f}) fly(1, {.originPosition = {x, y}});
        // Follows the pieces for 45 frames, 0.75 s, and checks the whole path, not just its ends.
        for (int frame = 0; frame < 45; ++frame, step())
            for (const auto& piece : pieces())
                ASSERT_TRUE(UiScreen::whole().contains(piece->worldPosition())) << counterX;
    }
}

TEST_F(Flights, OfPicturesLeaveOneByOneAndDontTouchTheCounter)
{
    const auto flight = flyPictures(3, {-200, 240});
    // The first picture is there without a step, and the others follow within 0.25 s.
    EXPECT_EQ(pictures().size(), 1u);
    wait(0.25);
    EXPECT_EQ(pictures().size(), 3u); // Even a short way takes 0.4 s.
    // Start and counter share the same x, so a picture that left this line would have swung aside
    // as the prize pieces do.
    for (const auto& picture : pictures()) EXPECT_NEAR(picture->worldPosition().x, -200, 1);
    wait(0.3);
    EXPECT_FALSE(flight.done());
    wait(0.12);
    EXPECT_TRUE(flight.done());
    EXPECT_THAT(pictures(), IsEmpty());
    EXPECT_THAT(counter->shown, IsEmpty());
}

TEST_F(Flights, OfPicturesBringTheirDestinationToTheWantedPlace)
{
    const auto left = SceneObject::create("Left", hud);
    left->move({-800, 0});
    const auto button = SceneObject::create("Button", hud);
    button->setActive(false);
    // There is no counter behind this destination, only a button that can be moved. The flight
    // switches the button on, and the wanted place decides which container it goes to: the default
    // leaves it at 0, LeftButton takes it to -800.
    destination = make<ConsumablePrizeDestination>(
        button, nullptr, std::vector<DestinationContainer>{{DestinationPositions::LeftButton, left}});

    finish(flyPictures(1, {100, 0}));
    EXPECT_TRUE(button->active());
    EXPECT_EQ(button->worldPosition().x, 0);
    finish(flyPictures(1, {100, 0}, DestinationPositions::LeftButton));
    EXPECT_EQ(button->worldPosition().x, -800);

    button->destroy();
    // Without pictures a missing destination does not matter. With one picture it is reported, but
    // the task still ends, so nobody waits on it for ever.
    EXPECT_TRUE(flyPictures(0, {}).done());
    expectError("startItemsAnimation parent is null");
    EXPECT_TRUE(flyPictures(1, {}).done());
}

TEST_F(Flights, OfObjectsShrinkThemAndUseThemUp)
{
    const auto card = SceneObject::create("Card", hud);
    card->move({600, 0});
    // The viewer takes over the object itself and makes no copy. The card has reached half its
    // size shortly before arriving and is destroyed on landing, which turns the Ref false.
    const auto flight = viewer->flyItems({card}, {-600, 0}, {.endScale = 0.5f});
    wait(0.9); // 1200 units take one second.
    EXPECT_EQ(card->localScale().x, 0.5f);
    wait(0.15);
    EXPECT_TRUE(flight.done());
    EXPECT_FALSE(card);
}

}
}
