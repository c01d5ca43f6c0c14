/*
 * Runs one purchase test over a table of things sold for crystals. Each entry names a board and
 * the fixture's methods that open the offer and tell whether it was taken. For each entry the test
 * goes through a list of detours in which the player lacks crystals, visits the shop and comes
 * back. After each detour the crystals and the state of the offer must agree: both change, or
 * neither does. The detours share one running game, so each must leave it without open pop-ups.
 */
#include "board/game/i_fly_bonus_controller.h"
#include "board/game/merge_clouds_logic.h"
#include "board/rules/merge_rules.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "features/orders/orders_test.h"
#include "kit/scripted_player/pop_up_manners.h"
#include "services/analytics/analytics_manager.h"
#include "shell/scenes/pop_up_background.h"
#include "shop/market/purchases_history_manager.h"
#include "shop/records/player_daily_bonus.h"
#include "shop/wheel/daily_bonus_manager.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {
namespace {

// Needed in advance, because an offer points to methods of the fixture and the fixture takes an
// offer as its parameter.
class Paying;

// Something that the game sells for crystals.
struct Offer {
    // It becomes the name of the test, so it must be unique and made of letters, digits or
    // underscores.
    std::string name;
    BoardTest::Grid grid;
    std::string priceButton;
    // Runs before each detour, so it must work again after a purchase that failed.
    void (Paying::*open)();
    bool (Paying::*isTaken)();
    // Runs once, before the first detour.
    void (Paying::*prepare)() = nullptr;
    void (Paying::*replace)() = nullptr; // Puts a like one in its place, while the player is in the shop.
    bool outlivesPopUp = false; // It is sold although its pop-up has closed.
};

// The actions take no arguments, so that pointers to them fit into the tables of offers and
// detours.
class Paying : public OrdersTest, public testing::WithParamInterface<Offer> {
public:
    Paying()
    {
        openZones = {"Fog-Zone-5"};
        legend['o'] = {"builder-hero:2", &setInBubble};
        legend['5'] = {"farmer-hero:5"};
    }

    // ---- On the board ----

    void tapFirst()
    {
        tapCell(first);
        wait(1.5);
    }
    // Static, because the legend stores it as a plain function to apply to the content it creates.
    static void setInBubble(MergeCellContent& content)
    {
        content.blockingLayers = BlockingLayerType::Bubble;
        content.lastItemRespawn = BackendTime::Now() + 60 * minute;
    }
    // Puts a new content with the same item into the cell. The cell and the item are looked up
    // first, as the old content is gone after the destruction. A payment begun for the old bubble
    // must not free this one.
    void replaceBubble()
    {
        const auto cell = runner().getCell(contentAt(first));
        const auto bubble = MergeRules::createCellContent(contentAt(first)->item);
        setInBubble(*bubble);
        runner().mergeMechanics->destroyItem(cell);
        runner().mergeMechanics->putContent(cell, bubble);
        runner().animationsLogic->createMergeResult(cell, cell->coordinates, true, false);
    }
    bool isFreed() { return !MergeRules::isBubbleContent(contentAt(first)); }

    void work()
    {
        startWork(first);
        restartTimer();
    }
    // Sets the end to 14 minutes from now. It also serves as the replacement for offers with a
    // timer: the content stays, but its time is a new one.
    void restartTimer()
    {
        contentAt(first)->lastItemRespawn = BackendTime::Now() + 14 * minute;
        runner().mergeMechanics->updateActiveTable();
    }
    bool isWorkDone() { return !ItemTimer::runs(*contentAt(first)); }

    static IFlyBonusController& extraObjects() { return *runner().getFlyBonusController(FlyBonusType::ExtraObject); }
    void tapExtraObject()
    {
        // An object left over from the last detour is used again instead of a second one being
        // made.
        if (extraObjects().activeRenderers().empty())
            extraObjects().recalculateExtraObject(contentAt({3, 0}), first.point());
        const auto object = extraObjects().activeRenderers().front();
        // The object flies about by itself, so it is held while it is put at a fixed point of the
        // screen. The step lets the new position take effect before the tap aims at it.
        object->stopSelfMovement();
        object->setPosition(runner().userInput->getDragCoordinatesByCamPoint({0.65f, 0.85f}).isoCellCoordinates);
        object->resumeSelfMovement();
        step();
        tap(Spot(object->itemWidget->object()).point);
        wait(1.5);
    }
    // The board starts with four of them, and the bought one is the fifth.
    bool hasFive() { return countOf('5') == 5; }

    void tapIsland()
    {
        tapCell(Cell::at({-34, -26}));
        wait(2);
    }
    bool isIslandOpen() { return runner().cloudsLogic->isZoneCleared("Fog-BetonIsland"); }

    // ---- Orders ----

    int oldRecipe = 0;
    static int recipe() { return orders().getOrderObject(contentAt(first))->recipeId; }
    // Runs as the preparation. Without it hasNewRecipe would compare with zero and report a change
    // at once.
    void noteRecipe() { oldRecipe = recipe(); }
    void openRecipes()
    {
        openOrders(first);
        push("Refresh");
    }
    bool hasNewRecipe() { return recipe() != oldRecipe; }

    // So much wheat is asked for that the order cannot start without buying the rest.
    void askForMuch() { giveRecipe(first, of15Minutes, {{wheat, 200}}); }
    void openIngredients()
    {
        openOrders(first);
        push("Execute");
    }
    bool isOrderRunning() { return statusAt(first) == "InProgress"; }

    // Closes everything at the end, so that each detour opens the running order afresh.
    void order()
    {
        startOrder(first, of15Minutes);
        restartTimer();
        closeAll();
    }
    void openOrder() { openOrders(first); }
    bool isOrderPaid() { return countOf('P') > 0; }

    // ---- In the HUD ----

    void openWheel()
    {
        DailyBonusManager::Instance().spinMade(SpinCurrency::Free); // Crystals buy the next ones.
        push("DailyWheel/Button");
    }
    void passMidnight()
    {
        // The difference is in milliseconds, and the clock is moved on in seconds.
        later(static_cast<double>(BackendTime::deviceNextDayTime().timeSince(BackendTime::Now())) / 1000);
        wait(2);
    }
    bool hasSpun() { return DailyBonusManager::Instance().playerDailyBonus()->crystalsSpins < 4; }

    BackendTime oldStock;
    void noteStock() { oldStock = PurchasesHistoryManager::Instance().getNextMarketRefreshTime(); }
    void openMarket() { push("Market/Button"); }
    bool hasNewStock() { return PurchasesHistoryManager::Instance().getNextMarketRefreshTime() != oldStock; }

    // ---- The player ----

    const Offer& offer = GetParam();
    // An offer may leave out its preparation or its replacement, so a null pointer means that
    // nothing is to be done.
    void let(void (Paying::*act)())
    {
        if (act) (this->*act)();
    }

    Ref<SceneObject> priceButton() const { return findAll(offer.priceButton).back(); } // The HUD's come first.
    // Reads the price that the player sees, so the pop-up must be open. Only digits are kept, and
    // a label without any makes stoi throw.
    int price() const
    {
        std::string text = priceButton()->componentInChildren<Label>()->text;
        std::erase_if(text, [](char sign) { return sign < '0' || sign > '9'; });
        return std::stoi(text);
    }
    // Takes away the whole balance first, so the amount is exact whatever the last detour left.
    void holdCrystals(int amount)
    {
        CrystalsManager::Instance().subtractCrystals("", crystals(), {}, nullptr, nullptr);
        CrystalsManager::Instance().cheatAddCrystals(amount);
    }

    // Plays something else for a while when the shop has opened.
    void goToShop()
    {
        // The second tap must not lead to a second shop or a second payment.
        doubleTap(priceButton());
        wait(1.5);
        FrameLoop::pause(true);
        later(20);
        FrameLoop::pause(false);
        wait(1);
    }
    // With a second finger the player closes the pop-up before the shop lies over it.
    void goToShopAndClosePopUp()
    {
        touch(0, Spot(priceButton()).point);
        touch(1, Spot(PopUpManners::topmost()->popUpBackground->closeButton->object()).point);
        lift(0);
        lift(1);
        wait(2);
    }
    int buyNothing() { return 0; }
    int logInInstead()
    {
        logInAgain();
        return 0;
    }
    // The pack would cover the price, but the thing has been replaced by then, so nothing may be
    // charged. An offer without a replacement buys nothing here.
    int buyPackTooLate()
    {
        let(offer.replace);
        return offer.replace ? buyPack() : 0;
    }
    int buyPack()
    {
        // Asks the shop rather than counting detours, since a cheap offer skips the first detour
        // and then still finds this pack later.
        const bool isFirst = find("crystals_2") != nullptr; // It is sold once.
        for (const auto& pack : only<CrystalsMarketPopUp>()->instantiatedOffers)
            if (pack->itemID == (isFirst ? "crystals_2" : "crystals_5")) {
                buy(pack);
                return isFirst ? 100 : 270;
            }
        throw std::runtime_error("The shop is empty");
    }
    void buy(Ref<IPurchaseRowPiece> pack)
    {
        // The assertion below can only stand in a function that returns nothing, so buyPack is the
        // one to answer the amount.
        tap(pack->currentButton->object());
        ASSERT_TRUE(waitUntil([&] { return shows("Continue"); }));
        wait(1.5);
        tap("ContinueButton");
        wait(6);
    }
    void closeAll()
    {
        for (int i = 0; i < 5 && only<PopUp>(); ++i) {
            pressKey("Escape");
            wait(2);
        }
        EXPECT_FALSE(only<PopUp>());
        // A purchase that still waited for an answer would keep the routes blocked and disturb the
        // next detour.
        EXPECT_TRUE(waitUntil([] { return !scene()->lockerRoutes->isRouteBlocked.value(); })) << "A flow still waits";
    }
};

// What the player does between the tap on the price and the payment.
struct Detour {
    const char* name;
    int missing; // How many crystals the player is short of.
    void (Paying::*goToShop)();
    int (Paying::*buy)(); // It answers how many crystals were bought.
    bool isEnough = false;
};

// The order matters. The first detour relies on the pack of 100, which is sold once and leaves the
// player one crystal short of the price. The one that succeeds stands last, because a sale ends
// the test.
const Detour detours[] = {
    {"buys too little", 101, &Paying::goToShop, &Paying::buyPack},
    {"buys nothing", 1, &Paying::goToShop, &Paying::buyNothing},
    {"is logged in anew", 1, &Paying::goToShop, &Paying::logInInstead},
    {"finds another in its place", 1, &Paying::goToShop, &Paying::buyPackTooLate},
    {"closes the pop-up", 1, &Paying::goToShopAndClosePopUp, &Paying::buyPack},
    {"buys enough", 1, &Paying::goToShop, &Paying::buyPack, true},
};

// Whoever offers the thing hears each time how it has ended: the player can try again, and gets it in the end.
TEST_P(Paying, CostsThePriceOnceAndOnlyForWhatThePlayerGets)
{
    playWith(offer.grid);
    let(offer.prepare);
    bool isSold = false;
    for (const Detour& detour : detours) {
        SCOPED_TRACE(detour.name);
        if (isSold) break;
        let(offer.open);
        // At a price of 120 the first detour starts with 19 crystals, and the pack brings them to
        // 119. A price below 101 would need a negative balance, so that detour only opens and
        // closes the offer.
        const int cost = price(), before = cost - detour.missing;
        if (before >= 0) {
            holdCrystals(before);
            (this->*detour.goToShop)();
            const int bought = (this->*detour.buy)();
            // An offer that outlives its pop-up is sold as early as the detour that closes it.
            isSold = detour.isEnough || (offer.outlivesPopUp && detour.goToShop == &Paying::goToShopAndClosePopUp);
            // At a price of 30 with one crystal missing, 29 + 100 leaves 129 without a sale and 99
            // with one.
            EXPECT_EQ(crystals(), before + bought - (isSold ? cost : 0));
        }
        closeAll();
        EXPECT_EQ((this->*offer.isTaken)(), isSold);
    }
}

const Offer offers[] = {
    {"ABubble", {"o"}, "Crystals", &Paying::tapFirst, &Paying::isFreed, nullptr, &Paying::replaceBubble},
    {"AnExtraObject", {"5555"}, "Crystals", &Paying::tapExtraObject, &Paying::hasFive},
    {"AProducer", {"S"}, "Crystals", &Paying::tapFirst, &Paying::isWorkDone, &Paying::work, &Paying::restartTimer},
    {"AConstruction", {"B"}, "Crystals", &Paying::tapFirst, &Paying::isWorkDone, &Paying::work, &Paying::restartTimer,
        true},
    {"AnIsland", {"."}, "BuyButton", &Paying::tapIsland, &Paying::isIslandOpen},
    {"ARecipe", {"M"}, "Crystals", &Paying::openRecipes, &Paying::hasNewRecipe, &Paying::noteRecipe},
    {"Ingredients", {"M"}, "Buy", &Paying::openIngredients, &Paying::isOrderRunning, &Paying::askForMuch},
    {"AnOrder", {"M"}, "SpeedUp", &Paying::openOrder, &Paying::isOrderPaid, &Paying::order, &Paying::restartTimer},
    {"ASpin", {"."}, "Price", &Paying::openWheel, &Paying::hasSpun, nullptr, &Paying::passMidnight},
    {"NewStock", {"."}, "RefreshButton", &Paying::openMarket, &Paying::hasNewStock, &Paying::noteStock, nullptr, true},
};

// The suite has no prefix, so a test is known by the offer's name alone.
INSTANTIATE_TEST_SUITE_P(, Paying, testing::ValuesIn(offers), [](const auto& info) { return info.param.name; });

}
}
