/*
 * Checks that a purchase brings its crystals once if the player is charged and not at all
 * otherwise. Till takes the place of the store and counts the charges, and the tests compare this
 * number with the crystals, the recorded payments and the sales left in StoreLedger. CutPurchase
 * combines a trouble with a way to cut the purchase short and tries the cut frame by frame. The
 * ExactlyOnce tests cover a bad line, an unknown time, a double tap, earlier purchases and reports
 * to a second backend. start() must come before a purchase that Till is to count.
 */
#include "app/store_reports.h"
#include "backend/client/api_user_id.h"
#include "backend/player/api_pending_actions.h"
#include "data/time/backend_time_manager.h"
#include "economy/records/currency_actions.h"
#include "shop/payments/payments_manager.h"
#include "shop/purchase_test.h"

namespace quarrytide {
namespace {

// Counts the purchases that the player is charged for.
struct Till final : Store {
    explicit Till(int& charges)
        : charges(charges)
    {
    }
    Task<std::optional<PurchaseFailure>> askPlayer(Own<StoreProduct>) override
    {
        // A purchase is counted as soon as the player agrees, before anything is reported or
        // delivered. The number lives in the test and so survives the stores that start()
        // replaces.
        if (!refuses) ++charges;
        return finishedTask(refuses);
    }
    int& charges;
};

struct Trouble {
    std::string name;
    std::function<void(TestBackend&)> arrange;
    bool canPay = true;
};

void loseAnswers(TestBackend& backend, const std::string& route)
{
    // With after set, the backend does its work and the answer is lost, so the game cannot tell
    // this from a request that did not arrive.
    backend.fail({.route = route, .kind = FaultKind::Drop, .count = 0, .after = true});
}

const Trouble troubles[] = {
    {"NoTrouble", [](TestBackend&) {}},
    {"ThePlayerCancels", [](TestBackend&) { Store::current().refuses = PurchaseFailure::Cancelled; }, false},
    {"TheStoreIsLate", [](TestBackend&) { Store::current().answersAfter = 0.05; }},
    {"TheStoreAnswersTwice", [](TestBackend&) { Store::current().answersTwice = true; }},
    {"TheActionsBeforeItAreLost",
        [](TestBackend& backend) {
            // The waiting action has to get through before the payment. TheRefreshIsLost arranges
            // the same fault without it, and there the player can be charged.
            ApiPendingActions::addAction(make<AddCoinsAction>(1));
            loseAnswers(backend, PurchaseTest::updateMe);
        },
        false},
    {"ThePaymentIsLost", [](TestBackend& backend) { loseAnswers(backend, PurchaseTest::createPayment); }, false},
    {"TheConfirmationIsLost", [](TestBackend& backend) { backend.fail(PurchaseTest::updateMe, FaultKind::Drop); }},
    {"TheRefreshIsLost", [](TestBackend& backend) { loseAnswers(backend, PurchaseTest::updateMe); }},
    {"TheReportIsLost", [](TestBackend&) { Store::current().sold = [](StoreSale) { return finishedTask(false); }; }},
    {"TheAnswerToTheReportIsLost",
        [](TestBackend&) {
            // The wrapper keeps the real report and hides its result. It does not pile up over the
            // rounds, since start() puts a new store in place before the next one.
            Store::current().sold = [report = Store::current().sold](StoreSale sale) {
                forget(report(sale));
                return finishedTask(false);
            };
        }},
};

enum class Cut { Kill, NewLogIn };

struct ExactlyOnce : PurchaseTest {
    int charges = 0;

    void start()
    {
        Store::replaceWith(make<Till>(charges));
        logIn();
    }
};

struct CutPurchase : ExactlyOnce, testing::WithParamInterface<std::tuple<Trouble, Cut>> {
    void mendAndStartAgain()
    {
        backend.mend(createPayment);
        backend.mend(updateMe);
        killGame();
        start();
        wait(0.3);
        refresh();
    }
};

// The first purchase is cut in its first frame, the second in its second, and so on until one has run to its end.
TEST_P(CutPurchase, IsDeliveredOnceWhenPaidAndNeverOtherwise)
{
    const auto& [trouble, cut] = GetParam();
    start();
    deliverActions();
    bool ranToItsEnd = false;
    // A round steps one frame further than the last before the cut, and an open pop-up marks the
    // purchase that has run to its end. The limit of 40 stops the test if that point is not
    // reached.
    for (int frames = 0; !ranToItsEnd; ++frames) {
        ASSERT_LT(frames, 40);
        trouble.arrange(backend);
        const Task<bool> purchase = buy({"crystals_5"});
        step(frames);
        ranToItsEnd = scene()->isPopUpOpen.value();
        if (cut == Cut::NewLogIn) {
            logInAgain();
            wait(1);
            if (find("CloseButton")) tap("CloseButton");
            EXPECT_TRUE(waitUntil([&] { return purchase.done(); })) << "cut after " << frames;
        }
        mendAndStartAgain();

        // A pack brings 270 crystals on top of the 50 at the start, so three charges must make
        // 860. The recorded payments have to match the charges, and the ledger may hold no sale
        // that is still to be settled.
        ASSERT_EQ(crystals(), 50 + 270 * charges) << "cut after " << frames;
        ASSERT_EQ(std::ssize(player().coreData->transactions), charges) << "cut after " << frames;
        ASSERT_TRUE(StoreLedger::sales().empty()) << "cut after " << frames;
    }
    EXPECT_EQ(charges > 0, trouble.canPay);
}

INSTANTIATE_TEST_SUITE_P(, CutPurchase,
    testing::Combine(testing::ValuesIn(troubles), testing::Values(Cut::Kill, Cut::NewLogIn)),
    [](const auto& info) { return std::get<0>(info.param).name + "And" + enumName(std::get<1>(info.param)); });

// Each request of a purchase has its turn to be late or lost.
TEST_F(ExactlyOnce, DeliversOnABadLineAndTakesNothingBack)
{
    const LineTrouble troubles[] = {{.there = 5}, {.back = 5}, {.there = 30}, {.back = 30},
        {.loss = LineTrouble::Loss::Request}, {.loss = LineTrouble::Loss::Answer}};
    start();
    int most = crystals();
    // An assertion that fails in here just leaves the lambda. ASSERT_NO_FATAL_FAILURE around the
    // calls ends the test, and the loop on the purchase with it.
    const auto playOn = [&] {
        step(1, 0.1);
        if (find("NoInternetPopUp/Holder/OK")) tap("NoInternetPopUp/Holder/OK");
        ASSERT_GE(crystals(), most);
        most = crystals();
    };
    for (const int goodRequests : {0, 1, 2}) {
        for (const LineTrouble& trouble : troubles) {
            ApiPendingActions::addAction(make<AddCoinsAction>(1));
            // The given number of requests passes untroubled, and the trouble strikes after them.
            line.strike({}, goodRequests);
            line.strike(trouble);
            const Task<bool> purchase = buy({"crystals_5"}, false);
            while (!purchase.done()) ASSERT_NO_FATAL_FAILURE(playOn());
            line.mend();
            for (int i = 0; i < 600; ++i) ASSERT_NO_FATAL_FAILURE(playOn());
            ASSERT_EQ(crystals(), 50 + 270 * charges);
        }
    }
    EXPECT_GT(charges, 6);
}

// After a long pause the time is unknown for a while, and whoever has bought something notes the time.
TEST_F(ExactlyOnce, AnswersOnceTheTimeIsKnown)
{
    start();
    // With the earlier actions delivered, the next unconfirmed one can be taken for the
    // confirmation of the purchase.
    deliverActions();
    const Task<bool> purchase = buy({"crystals_5"}, false);
    ASSERT_TRUE(waitUntil([] { return !ApiPendingActions::unconfirmedActions().empty(); })); // The confirmation.
    BackendTimeManager::Instance()->markTimeAsInvalid();
    wait(2);
    EXPECT_FALSE(purchase.done());
    BackendTimeManager::Instance()->setBackendTime(Clock::utcMilliseconds());
    EXPECT_TRUE(finish(purchase));
}

TEST_F(ExactlyOnce, ChargesOnceForADoubleTap)
{
    start();
    const Task<bool> first = buy({"crystals_5"}, false), second = buy({"crystals_5"}, false);
    ASSERT_TRUE(second.done());
    EXPECT_FALSE(second.result());
    EXPECT_TRUE(finish(first));
    EXPECT_EQ(charges, 1);
    EXPECT_EQ(crystals(), 320);
}

TEST_F(ExactlyOnce, DoesNotTakeAnEarlierPurchaseForANewOne)
{
    start();
    payAndDie({"crystals_1", "crystals_5"});
    start();
    // The background pass takes one purchase now, and would take the other in ten seconds.
    ASSERT_TRUE(ProductId::getInAppProduct("crystals_5")->isPending);

    // This must be a third charge and not the pending purchase of the same product. The 11 seconds
    // give the background pass time for the rest, and the two earlier payments remain to be shown.
    EXPECT_TRUE(finish(buy({"crystals_5"}, false)));
    wait(11);
    EXPECT_EQ(charges, 3);
    EXPECT_EQ(crystals(), 50 + 50 + 270 + 270);
    EXPECT_EQ(PaymentsManager::Instance().getPaymentsToShow().size(), 2u);
}

TEST_F(ExactlyOnce, ReportsToABackendInAnotherProgramUntilItAnswers)
{
    // The folder is declared first and so outlives the backend that works in it.
    const TestFolder folder;
    StandIn other({.dataFolder = folder.path, .controlPort = 0});
    const auto subscriptions = [&] {
        return other.backend().player(ApiUserId::getUserDeviceId()).getObject("coreData").getArray("subscriptions");
    };
    StoreReports::sendTo("http://127.0.0.1:" + std::to_string(other.controlPort() - 1));
    logIn();

    store().buy(store().product("subscriptionvip"), "");
    wait(6); // That backend doesn't know the player yet.
    EXPECT_FALSE(StoreLedger::sales().at(0).isReported);
    other.backend().addPlayer(ApiUserId::getUserDeviceId());
    wait(6);
    EXPECT_TRUE(StoreLedger::sales().at(0).isReported);
    // The failed and the successful reports together may leave just one subscription.
    EXPECT_EQ(subscriptions().Count(), 1);
}

}
}
