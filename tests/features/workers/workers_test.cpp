/*
 * Tests the team of workers that belongs to a merge table: who may take a job, when a worker is
 * freed and which actions are queued for the server. A runner with a table, mechanics and
 * animations takes the place of the full game, and the WorkersManager hands out a controller by
 * table id. Jobs start through work, and the outcome is read from counts, the content tags and
 * takeActions. Hired workers come on top of two permanent ones, who take the first jobs.
 */
#include "features/workers/workers_manager.h"

#include "backend/player/api_pending_actions.h"
#include "backend/records/pending_action_mode.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "features/workers/benefit_to_worker_extension.h"
#include "kit/play_test.h"
#include "kit/stored_board.h"
#include "kit/table_controllers.h"
#include "world/feedback/merge_animations_logic.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// site and work take an index into this list, so 0 to 3 are valid.
constexpr MergePoint SITES[] = {{12, -2}, {14, -2}, {16, -2}, {18, -2}};

struct Workers : PlayTest {
    Own<MergeGameRunner> runner;

    // The board has four sawmills that wait to be built.
    void SetUp() override
    {
        std::vector<StoredItem> sawmills;
        for (const MergePoint point : SITES) sawmills.push_back({point, "chicken-animal-factory:3"});
        logIn(R"({"mergeData": {"mergeTables": )" + storedBoard(sawmills) + "}}");
        runner = makeBareRunner();
        runner->mergeMechanics = make<MergeMechanics>(runner);
        runner->animationsLogic = make<MergeAnimationsLogic>(runner);
        // init takes the table and the animations by reference, so both have to exist before this
        // call.
        team().init(tableOf("main"), *runner->table, *runner->animationsLogic);
        // Throws away what the setup has queued, so that a test sees only its own actions.
        takeActions();
    }
    static IWorkersController& team(const std::string& tableId = "main")
    {
        return *WorkersManager::Instance().getOrCreateWorkerController(tableId);
    }
    static std::string counts()
    {
        return fmt::format("{} of {} busy", team().occupiedWorkers().value(), team().maxWorkers().value());
    }
    Own<MergeCellContent> site(int index) { return runner->table->getCell(SITES[index])->content(); }
    bool work(int index) { return team().useWorker(*runner, runner->table->getCell(SITES[index])); }
    // Goes through the benefit processor instead of adding a worker to the team directly, so the
    // way from the benefit to the right table is tested too.
    static void hire(int milliseconds, const std::string& tableId = "main")
    {
        TransactionBenefitProcessor::Instance().applyBenefitOnClient(GameEconomyAnalyticsType::Standalone,
            TransactionBenefit::workersBenefit(milliseconds, tableId), RefererCategory::Offer, {}, "",
            GameEconomyType::Earned);
    }
    // Only announces a move, without moving an item. The team takes it as the occasion to let
    // temporary workers go whose time is over.
    static void makeAMove() { tableOf("main")->moveOnTable().emit({}); }
};

TEST_F(Workers, TwoWorkAtATime)
{
    int refusals = 0;
    std::vector<int64_t> worked;
    team().onNotEnoughWorkers().subscribe(runner->gameRunnerContext, [&] { ++refusals; });
    team().workerReleased().subscribe(runner->gameRunnerContext, [&](int64_t time) { worked.push_back(time); });

    EXPECT_TRUE(work(0));
    // One worker is still free at this point, so the refusal is due to the site and not to a
    // shortage. It is signalled like the one for site 2.
    EXPECT_FALSE(work(0)) << "It has its worker";
    EXPECT_TRUE(work(1));
    EXPECT_FALSE(work(2));
    EXPECT_EQ(refusals, 2);
    EXPECT_FALSE(team().hasAvailableWorkers());
    EXPECT_EQ(site(0)->tag, MergeCellContentTag::WorkerAssigned);
    EXPECT_THAT(takeActions(), ElementsAre("merge.workers.add-worker", "merge.workers.add-worker"));

    deliverActions();
    team().releaseWorker(site(0), 15'999, "main");
    // Nobody works on site 2, so this release must cause neither an action nor a signal.
    team().releaseWorker(site(2), 1000, "main");
    // The server gets 15,999 ms as 15 whole seconds, while the local signal keeps the
    // milliseconds.
    EXPECT_THAT(takeActions(),
        ElementsAre(
            R"(merge.workers.remove-worker {"tableId": "main", "timeElapsed": 15, "workerInfo": {"contentId": ")"
            + contentIdAt(SITES[0]) + R"(", "workerType": 0}})"));
    EXPECT_THAT(worked, ElementsAre(15'999));
    EXPECT_EQ(site(0)->tag, MergeCellContentTag::None);

    logInAgain();
    EXPECT_EQ(counts(), "1 of 2 busy");
    EXPECT_TRUE(team().containsContentId(site(1)));
}

TEST_F(Workers, AnExtraWorkerOutlastsAnAnswerAndFinishesItsWork)
{
    team().setExtraWorkers("vip_extra_worker", 1);
    work(0);
    // The answer must not take back the extra worker, or site 2 would be refused below.
    deliverActions();
    work(1);
    EXPECT_TRUE(work(2));
    // The limit falls from 3 to 2 at once, but nobody is called off a job, so more can be busy
    // than the limit says.
    team().setExtraWorkers("vip_extra_worker", 0);
    EXPECT_EQ(counts(), "3 of 2 busy");
}

TEST_F(Workers, ATemporaryWorkerLeavesOnceItsTimeIsOverAndItIsFree)
{
    hire(60'000);
    hire(60'000);
    for (int index : {0, 1, 2}) work(index);
    // Two permanent and two hired workers make 4, one of them idle. After exactly 60 seconds all
    // are still there. One second later the idle one leaves, while the other hired one stays for
    // its job.
    later(60);
    makeAMove();
    EXPECT_EQ(counts(), "3 of 4 busy") << "The last moment still counts";
    later(1);
    makeAMove();
    EXPECT_EQ(counts(), "3 of 3 busy");

    takeActions();
    // Site 2 was the third job and so went to a hired worker. Its time is over, so its release is
    // followed at once by its removal, and the limit falls to 2.
    team().releaseWorker(site(2), 0, "main");
    const auto actions = takeActions();
    ASSERT_THAT(
        actions, ElementsAre("merge.workers.release-temporary-worker", "merge.workers.remove-temporary-worker"));
    EXPECT_EQ(actions[0].data.getObject("workerInfo").getString("contentId"), contentIdAt(SITES[2]));
    EXPECT_EQ(counts(), "2 of 2 busy");
}

TEST_F(Workers, AWorkerWhoIsHiredAndChangesJobsDuringARequestStaysBusy)
{
    work(0);
    work(1);
    // The delivery stays open until finish. What happens in between is unknown to the request
    // under way, and its answer must not undo it.
    const auto delivery = ApiPendingActions::deliverPendingActions(60);
    team().addEmptyWorker(BenefitToWorkerExtension::getAddedWorker(
        TransactionBenefit::workersBenefit(60'000, "main").additionalBenefits.at(0)));
    work(2);
    // The hired worker leaves site 2 for site 3 while the answer is still pending.
    team().releaseWorker(site(2), 0, "main");
    work(3);
    finish(delivery);
    EXPECT_EQ(counts(), "3 of 3 busy");
    EXPECT_TRUE(team().containsContentId(site(3)));
}

TEST_F(Workers, AHiredWorkerJoinsOnlyItsOwnTable)
{
    hire(3'600'000, "second");
    EXPECT_EQ(team("second").maxWorkers().value(), 3);
    EXPECT_EQ(counts(), "0 of 2 busy");
}

TEST_F(Workers, TheBoardCheckFreesThoseWhoseWorkIsGone)
{
    hire(60'000);
    hire(60'000);
    for (int index : {0, 1, 2, 3}) work(index);
    takeActions();
    // All four sites still have their work, so this check must free nobody.
    team().checkContent();
    EXPECT_THAT(takeActions(), IsEmpty());

    // Three ways for work to go: the building is done, a bubble covers it, or the content has a
    // new id that no worker knows. Site 3 stays as it is.
    site(0)->tag = MergeCellContentTag::ConstructionDone;
    site(1)->blockingLayers = BlockingLayerType::Bubble;
    site(2)->updateId();
    tableOf("main")->setNewTable(*runner->table, PendingActionMode::SaveAndNotifyImmediately);
    team().checkContent();
    // Sites 0 and 1 had the permanent workers, site 2 a hired one. That one is released but not
    // removed, because its time still runs, so the limit stays at 4.
    EXPECT_THAT(takeActions(),
        ElementsAre("merge.table.table-save", "merge.workers.remove-worker", "merge.workers.remove-worker",
            "merge.workers.release-temporary-worker"));
    EXPECT_EQ(counts(), "1 of 4 busy");
    // A plain release sets the tag to None, but the check must leave the mark of a finished
    // building alone.
    EXPECT_EQ(site(0)->tag, MergeCellContentTag::ConstructionDone);
}

}
}
