/*
 * Checks the kit that tests of the whole game are built on: describing a player, reading queued
 * and delivered actions, killing the game, scripting the backend's answers and finding flaws of
 * the screen. A new player has 100 coins and 50 crystals, from which the sums below follow.
 * Actions are first waiting, then delivered, and only a delivered one can be taken.
 */
#include "backend/client/api_v2.h"
#include "backend/player/api_pending_actions.h"
#include "economy/records/currency_actions.h"
#include "engine/draw/window.h"
#include "kit/play_test.h"
#include "kit/screen_flaws.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/scenes/pop_up.h"
#include "shell/startup/load_game.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/art/hud/icons.h"

namespace quarrytide {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// What tests of the whole game rely on.
using PlayKit = PlayTest;

void findCoins(int coins, PendingActionMode mode = PendingActionMode::SaveAndNotifyImmediately)
{
    ApiPendingActions::addAction(make<AddCoinsAction>(coins), mode);
}

TEST_F(PlayKit, StartsTheGameWithThePlayerThatATestDescribes)
{
    logIn(R"({"coreData": {"coins": 500}})");
    EXPECT_TRUE(LoadGame::IsGameReady());
    EXPECT_EQ(player().coreData->coins, 500);
    EXPECT_EQ(player().coreData->crystals, 50) << "The rest is that of a new player";
    EXPECT_EQ(player().launch, 1);

    restart();
    // Changes the stored player of the first launch, so the 500 coins have to survive beside the
    // new crystals.
    enterWorld([](ApiPlayer& player) { player.coreData->crystals = 7; });
    EXPECT_EQ(player().coreData->coins, 500);
    EXPECT_EQ(player().coreData->crystals, 7);
    EXPECT_FALSE(Window::isOpen()) << "Nothing was painted";
}

TEST_F(PlayKit, ReadsTheQueuedActions)
{
    logIn();
    // Empties the queue after the log-in, so that the coins are the only action in it afterwards.
    deliverActions();
    findCoins(25);
    EXPECT_THAT(waitingActions(), ElementsAre("economics.coins.add-coins"));
    // An entry equals its bare name whatever it carries, as the line above shows, but with fields
    // given these have to match as well: 26 isn't 25.
    EXPECT_FALSE(waitingActions().front() == R"(economics.coins.add-coins {"coins": 26})");
    deliverActions();
    EXPECT_THAT(waitingActions(), IsEmpty());
    EXPECT_THAT(takeActions(), ElementsAre(R"(economics.coins.add-coins {"coins": 25})"));
    // The first call has taken the delivered actions away, so a test sees each of them once.
    EXPECT_THAT(takeActions(), IsEmpty());
    logInAgain();
    EXPECT_EQ(player().coreData->coins, 125);
}

TEST_F(PlayKit, AKillKeepsOnlyWhatWasStored)
{
    logIn();
    findCoins(1);
    // These two frames get the first coin stored. No frame runs between the ten coins and the
    // kill, so they are lost: 100 + 1 = 101.
    step(2);
    findCoins(10, PendingActionMode::SaveAndNotifyLater);
    killGame();
    logIn();
    EXPECT_EQ(player().coreData->coins, 101);
}

TEST_F(PlayKit, ScriptsTheBackend)
{
    logIn();
    // This answer replaces the handling of the request: the game takes over the 3 coins, while the
    // backend's own player stays at 100.
    backend.answerNext("/api/update-me/", R"({"player": {"id": "scripted", "coreData": {"coins": 3}}})");
    findCoins(1);
    deliverActions();
    EXPECT_EQ(player().coreData->coins, 3);
    EXPECT_EQ(backend.player().getObject("coreData").getInt("coins"), 100) << "The request wasn't carried out";
    EXPECT_THAT(backend.requests("/api/update-me/").back().ToString(), HasSubstr("add-coins"));
}

TEST_F(PlayKit, FindsWhatALessonHidesOfAPopUp)
{
    Scenes::add("Surprise", [](Ref<SceneObject> root) {
        const PopUpFrame frame(root, {800, 600}, "A surprise!");
        frame.inside.middle(120, 120).picture(Icons::of(Icon::Chest))->object()->setName("Chest");
        root->addComponent<PopUp>();
    });
    logIn();
    PopUp::openPopUp<PopUp>(scene(), "Surprise");
    wait(2);
    const auto hint = SceneObject::create("Hint", find("Surprise"));
    TutorialArrow::layOut(hint);
    // A moving arrow would cover more or less of its target depending on the frame that is
    // checked.
    hint->component<TutorialArrow>()->disableAnimation = true;
    hint->component<TutorialArrow>()->setSize(160);
    const auto flawsWithTipAt = [&](const char* target, float aboveMiddle) {
        // The offset counts from the target's middle, upwards if positive. The chest is laid out
        // 120 high, so 45 is near its upper edge, where the arrow may touch it, and -50 near its
        // lower one, by which the arrow covers it.
        hint->setWorldPosition(find(target)->worldPosition() + Vector3{0, aboveMiddle, 0});
        step();
        return screenFlaws();
    };
    // Both words have to be in the same flaw; another flaw that merely names the object doesn't
    // count.
    const auto isHidden = [](const std::string& name) { return Contains(AllOf(HasSubstr(name), HasSubstr("behind"))); };
    EXPECT_THAT(flawsWithTipAt("Surprise/Holder/Chest", 45), IsEmpty()) << "An arrow touches what it points at";
    EXPECT_THAT(flawsWithTipAt("Surprise/Holder/Chest", -50), isHidden("Chest"));
    EXPECT_THAT(flawsWithTipAt("Surprise/Holder/CloseButton", -50), isHidden("CloseButton"));
}

}
}
