/*
 * Runs the monkey briefly on each saved game, then tests the monkey itself. For the latter, each
 * test starts from a quiet board, breaks one thing by hand, in the log, the board, the amounts or
 * the record, and expects the matching check to name it. Some checks throw out of the monkey,
 * while the Soundness functions answer a list of findings.
 */
#include "backend/client/api_v2.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "economy/rewards/coins_quantity_auto_update.h"
#include "kit/board_test.h"
#include "kit/monkey/monkey.h"
#include "kit/saved_game.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {
namespace {

// A short run from each saved game. The seed is a rough one, so that it meets some kills, trips and log-ins.
class ShortMonkey : public BoardTest, public testing::WithParamInterface<const char*> { };

TEST_P(ShortMonkey, FindsNothing)
{
    SavedGame::enter(*this, GetParam());
    Monkey(*this, 2).play(450);
}

INSTANTIATE_TEST_SUITE_P(
    , ShortMonkey, testing::ValuesIn(SavedGame::names), [](const auto& info) { return info.param; });

// The game is broken on purpose, once for each thing that the monkey watches.
struct MonkeysChecks : BoardTest {
    // The view is cleared first, so that a finding comes from what the test breaks and not from an
    // open pop-up.
    void SetUp() override
    {
        SavedGame::enter(*this, "middle");
        ScriptedPlayer(*this).clearTheView();
    }
    // Matches a list in which at least one finding contains the part; other findings may stand
    // beside it.
    static auto finds(const char* part) { return testing::Contains(testing::HasSubstr(part)); }
    static auto throws(const char* part) { return testing::ThrowsMessage<std::logic_error>(testing::HasSubstr(part)); }
};

TEST_F(MonkeysChecks, NoticeAnErrorWithoutItsOccasion)
{
    Monkey monkey(*this, 0);
    logError("[ApiV2] authenticate no player returned");
    EXPECT_THAT([&] { monkey.checkInPeace(); }, throws("the game logged [ApiV2]"));
}

TEST_F(MonkeysChecks, NoticeABoardThatTakesNoMove)
{
    runner().userInput->stopTrackingTouch();
    EXPECT_THAT([&] { Monkey(*this, 0).checkInPeace(); }, throws("the board takes no move"));
}

TEST_F(MonkeysChecks, NoticeWhatIsWrongWithTheBoardAndTheAmounts)
{
    const Glance glance(runner());
    const Thing large = glance.where([](const Thing& thing) { return thing.footprint().size() > 1; }).at(0);
    // Writing the same content into every cell of its footprint makes the board hold one thing
    // several times, each copy overlapping the others. That gives both findings below.
    for (const MergePoint point : large.footprint()) runner().table->getCell(point)->_content = large.content;
    EXPECT_THAT(Soundness::ofBoard(), testing::AllOf(finds("lies across"), finds("twice")));

    player().coreData->crystals = -1;
    EXPECT_THAT(Soundness::ofAmounts(), finds("crystals: -1"));

    // The amount of coins stays as it is and only the counter on the screen is held back, so the
    // two differ.
    as<MergeWorldSceneBase>(scene())->coinsQuantityAutoUpdate->holdBack(1);
    EXPECT_THAT(Soundness::ofCounters(), finds("coins, not"));
}

TEST_F(MonkeysChecks, NoticeARecordThatTakesSomethingBack)
{
    Monkey monkey(*this, 0);
    // What was done so far is delivered first, so that the changed record is the only news in the
    // update. The monkey was made before it and can tell that the coins went down.
    deliverActions();
    backend.changePlayer(R"({"coreData": {"coins": 1}})");
    EXPECT_TRUE(finish(ApiV2::Instance().updatePlayerFromBackend(8)));
    EXPECT_THAT([&] { monkey.play(1); }, throws("a new record made 1 out of coins"));
}

TEST_F(MonkeysChecks, NoticeWhatTheBackendHasNotGot)
{
    // The answer must hold a value as well as be empty: an empty optional would fail here, so a
    // check that gave no result can't pass for a good one.
    EXPECT_THAT(Soundness::ofDelivery(*this), testing::Optional(testing::IsEmpty()));
    ++player().coreData->coins;
    ++player().coreData->crystals;
    Glance(runner()).things.at(0).cell->_content = nullptr;
    EXPECT_THAT(Soundness::ofDelivery(*this),
        testing::Optional(testing::AllOf(finds("coins: "), finds("crystals: "), finds("items on "))));
}

TEST_F(MonkeysChecks, NoticeWhatARestartChanges)
{
    EXPECT_THAT(Soundness::ofRestart(*this), testing::IsEmpty());
    ++player().coreData->coins;
    // The change is made straight in the cell, without a move that could be recorded, so a restart
    // brings the item back.
    Glance(runner()).things.at(0).cell->_content = nullptr;
    EXPECT_THAT(Soundness::ofRestart(*this), testing::AllOf(finds("coins: "), finds("nothing, and ")));
}

}
}
