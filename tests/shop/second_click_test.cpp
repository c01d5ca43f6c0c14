/*
 * Checks that a player who keeps clicking can't buy or confirm something that has just appeared
 * under his finger. Each case in the tables makes a first click that brings a button; clickHastily
 * then hammers at it, and a later, calm click on the same spot must work. Prices are judged by the
 * purse, and other buttons by the case's own isTaken. The last test covers a price that was hidden
 * behind another window and comes back into view.
 */
#include "data/translations/translation.h"
#include "economy/rewards/coins_manager.h"
#include "features/orders/orders_test.h"
#include "shell/messages/info_pop_up.h"
#include "shell/messages/message_pop_up.h"
#include "shop/store/sheet_store.h"
#include "shop/store/store_sheet.h"
#include "social/log_in/merge_profiles_pop_up.h"

namespace quarrytide {
namespace {

// A click that brings a price, or another button whose click can't be taken back.
struct FirstClick {
    std::string name;
    std::string button; // The one that it brings.
    void (*click)(OrdersTest& game);
    bool (*isTaken)() = nullptr; // Whether that button has taken a click. A price shows it in the purse.
};

class SecondClick : public OrdersTest, public testing::WithParamInterface<FirstClick> {
public:
    // Crystals and coins are added up, so a price in either of them shows as a drop.
    static int purse() { return crystals() + CoinsManager::Instance().coinsQuantity.value(); }

    // He clicks ten times a second, wherever the button has got to, until it has stood for some 0.4 seconds.
    void clickHastily()
    {
        // Until the button exists he clicks where the pointer already is. Once it is there, a move
        // of less than one unit since the last click counts as standing still, and a larger one
        // starts the count again. A button that comes to rest elsewhere thus gets a click on
        // arrival and three more before the loop ends. The limit of 100 clicks gives up after some
        // ten seconds.
        Vector2 last;
        for (int clicks = 0, clicksInPlace = 0; clicksInPlace < 3; ++clicks) {
            ASSERT_LT(clicks, 100) << "No button comes";
            const auto button = find(GetParam().button);
            const Vector2 spot = button ? Spot(button).point : Input::mousePosition();
            clicksInPlace = button && (spot - last).length() < 1 ? clicksInPlace + 1 : 0;
            last = spot;
            tap(spot);
            step(4);
        }
    }
};

TEST_P(SecondClick, BuysNothingBeforeThePlayerHasSeenThePrice)
{
    playWith({"B"});
    CoinsManager::Instance().cheatAddCoins(1000);
    GetParam().click(*this);
    // Read after the first click, so that whatever this click itself cost or paid is left out of
    // the comparison.
    const int before = purse();
    clickHastily();
    EXPECT_EQ(purse(), before);

    // The short rest is what sets the next click apart from the hasty ones. It goes to the same
    // spot and must buy, which shows that the button was alive and merely held back.
    wait(0.2);
    tap(Input::mousePosition());
    wait(0.2);
    EXPECT_LT(purse(), before);
}

void openFactory(OrdersTest& game)
{
    game.startWork(OrdersTest::first);
    game.tapCell(OrdersTest::first);
}

void openEnergyShop(OrdersTest& game)
{
    game.tap("Energy/Button");
}

void claimFreeSpin(OrdersTest& game)
{
    // The free spin has to be played to its end and its prize claimed, because the claim is the
    // first click here and the price of the next spin follows it.
    game.push("DailyWheel/Button");
    game.tap("Spin");
    game.waitUntil([] { return GameTest::shows("Your reward"); }, 60);
    game.wait(0.5);
    game.tap("Claim");
}

const FirstClick firstClicks[] = {
    {"OnAFactory", "Buttons/Crystals", &openFactory},
    {"OnTheEnergy", "EnergyPurchaseRowPiece/Price", &openEnergyShop},
    {"OnTheWheelsClaim", "Buttons/Price", &claimFreeSpin},
};

// The prefix is empty, so the test's name ends in the case's name alone. GoogleTest wants these
// names unique and made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(
    , SecondClick, testing::ValuesIn(firstClicks), [](const auto& info) { return info.param.name; });

using FinalClick = SecondClick;

TEST_P(FinalClick, IsTakenOnlyWhenThePlayerHasSeenTheButton)
{
    playWith({"B"});
    // The first case needs a store that asks in a sheet, since its isTaken looks for that sheet's
    // disappearance.
    Store::replaceWith(make<SheetStore>());
    GetParam().click(*this);
    waitUntil([] { return find(GetParam().button) != nullptr; });
    clickHastily();
    EXPECT_FALSE(GetParam().isTaken());

    wait(0.2);
    tap(Input::mousePosition());
    EXPECT_TRUE(GetParam().isTaken());
}

const FirstClick finalClicks[] = {
    {"InTheStoresSheet", "Buy",
        [](OrdersTest& game) {
            game.push("Crystals/Button");
            game.tap("crystals_2/Button");
        },
        [] { return !GameTest::only<StoreSheet>(); }},
    {"OnALanguage", "fr",
        [](OrdersTest& game) {
            game.push("Settings/Button");
            game.tap("Language");
        },
        [] { return Translation::Instance().language() == "fr"; }},
    {"OnTheDeletedAccount", "Delete",
        [](OrdersTest& game) {
            game.push("Settings/Button");
            game.tap("Delete Account");
        },
        [] {
            const auto question = GameTest::only<MessagePopUp>();
            // A window on its way out may still exist, so the start of its hiding counts as a
            // click taken as well.
            return !question || question->hideStarted();
        }},
    {"OnOneOfTwoIslands", "Load",
        [](OrdersTest& game) {
            MergeProfileResult islands;
            islands.previousPlayer.emplace();
            // The window is opened directly with a made-up result that has a previous player,
            // without a real log-in to another account.
            forget(MergeProfilesPopUp::createPopUp(game.scene(), islands));
        },
        [] {
            const auto choice = GameTest::only<MergeProfilesPopUp>();
            return !choice || choice->hideStarted();
        }},
};

INSTANTIATE_TEST_SUITE_P(
    , FinalClick, testing::ValuesIn(finalClicks), [](const auto& info) { return info.param.name; });

using UncoveredPrice = OrdersTest;

TEST_F(UncoveredPrice, TakesNoSecondClickEither)
{
    playWith({"B"});
    CoinsManager::Instance().cheatAddCoins(1000);
    openEnergyShop(*this);
    // By now the price has been on view long enough for a click to count. The window that covers
    // it next has to cancel that.
    wait(2);
    const int before = SecondClick::purse();
    InfoPopUp::createPopUp(scene());
    wait(1);
    only<InfoPopUp>()->hide();
    waitUntil([] { return !only<InfoPopUp>(); });
    // The first tap comes right after the uncovering and must cost nothing. After 0.6 seconds the
    // same spot sells.
    const Vector2 price = Spot("EnergyPurchaseRowPiece/Price").point;
    tap(price);
    wait(0.6);
    EXPECT_EQ(SecondClick::purse(), before);
    tap(price);
    wait(0.2);
    EXPECT_LT(SecondClick::purse(), before);
}

}
}
