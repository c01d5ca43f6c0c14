/*
 * Plays the orders pop-up through the running game and checks it against the stock, the crystals
 * and the order state behind it. A test sets zones and legend first, since playWith builds the
 * board from them, then fixes recipe and stock, opens the pop-up and presses its buttons. The
 * helpers of OrdersWindow look the pop-up up afresh on each call, so they still work after it has
 * closed and opened again. skip moves the clock on by the length of an order or of a hero's rest.
 */
#include "economy/records/orders_recipe.h"
#include "engine/device/ads.h"
#include "engine/input/pointer.h"
#include "engine/ui/grid.h"
#include "engine/ui/table.h"
#include "features/orders/orders_test.h"
#include "popups/item_help/how_to_get_item_pop_up.h"
#include "popups/orders/ingredients_pop_up.h"
#include "popups/orders/ingredients_pop_up_route.h"
#include "popups/orders/orders_route.h"
#include "popups/pieces/hero_item.h"
#include "popups/pieces/ingredient_item.h"
#include "shell/scenes/pop_up_background.h"
#include "shell/widgets/backward_timer.h"
#include "shop/crystals/crystals_market_pop_up.h"

#include <cmath>

namespace quarrytide {

namespace {

class OrdersWindow : public OrdersTest {
public:
    static std::vector<Ref<HeroItem>> slots()
    {
        return popUp()->heroesTable->object()->componentsInChildren<HeroItem>();
    }
    static std::string clock() { return popUp()->timer->timerLabel->text(); }

    // Also where the sign sticks out of its button.
    static void expectToPressItsButton(const std::string& signPath)
    {
        const auto sign = find<Sprite>(signPath);
        const Rect area = sign->rect();
        int missed = 0;
        // Samples points three units apart, starting one unit inside the edge, so that parts lying
        // outside the button are tried as well.
        for (float x = 1; x < area.width; x += 3)
            for (float y = 1; y < area.height; y += 3) {
                // The pointer works in screen coordinates, so a point goes from the sign's own
                // space to the world and then through the camera that draws its layer.
                const Vector2 point = sign->object()->toWorld(Vector2{area.x + x, area.y + y});
                const auto taker = Pointer::under(Camera::drawing(sign->object()->layer())->worldToScreen(point));
                // Only the direct parent of the sign counts as a hit. If the sign itself or
                // something above it takes the press, that point is missed.
                missed += taker != sign->object()->parent();
            }
        EXPECT_EQ(missed, 0) << signPath;
    }

    void offerVideos()
    {
        // A video earns its reward only if it counts as watched, so both flags are needed before a
        // test can choose one.
        Ads::current().available = Ads::current().watched = true;
        wait(1.5); // The game looks for a video once a second.
    }

    // Needs an open pop-up of type T, because the result of only is used without a check. The wait
    // lets the closing finish before the next tap.
    template <class T>
    void close()
    {
        tap(only<T>()->popUpBackground->closeButton->object());
        wait(1.5);
    }
};

}

TEST_F(OrdersWindow, FollowsAnOrderThroughAllItsStates)
{
    openZones = {"Fog-Zone-5"};
    playWith({"M"});
    offerVideos();
    giveRecipe(first, 11, {{wheat, 3}, {apple, 4}, {"carrot-crops:4", 5}}); // It takes half an hour.
    stockUp(wheat, 12);
    stockUp(apple, 1);
    openOrders(first);
    EXPECT_EQ(buttons(), "UnSufficiently");
    EXPECT_THAT(clock(), testing::EndsWith("30:00"));
    // One hero stands on the board, yet the table has six slots, so its size is no count of
    // heroes.
    EXPECT_EQ(slots().size(), 6u);
    // Of 3 wheat, 4 apples and 5 carrots the stock holds 12, 1 and 0, so two of the three crops
    // are short and get a sign.
    EXPECT_EQ(findAll("HowToGet").size(), 2u);
    expectToPressItsButton("Refresh/Picture");
    screenshot("asking");

    // The pop-up is still open here: with 1 + 3 apples and 5 carrots the same Execute button can
    // now start the order.
    stockUp(apple, 3);
    stockUp("carrot-crops:4", 5);
    push("Execute");
    EXPECT_EQ(buttons(), "InProgress");
    // Starting takes the crops at once: 12 - 3 leaves 9.
    EXPECT_EQ(stockOf(wheat), 9);
    screenshot("running");

    skip(30 * 60);
    EXPECT_EQ(popUp()->executeButton->buttonText(), "Collect");
    screenshot("done");
    push("Execute");
    EXPECT_FALSE(popUp());
    // The hero may turn to Reloading some time after the pop-up has closed, so his state is
    // polled.
    ASSERT_TRUE(waitUntil([] { return statusAt(first) == "Reloading"; }));

    push("Orders/Button");
    EXPECT_EQ(buttons(), "InBlur");
    screenshot("resting");
    // The rest is over after five seconds, and the open pop-up has to notice it without being
    // opened again.
    skip(5);
    EXPECT_EQ(popUp()->executeButton->buttonText(), "Make");
}

TEST_F(OrdersWindow, ListsAllHeroesAndTheStock)
{
    const std::vector<std::string> groups{"farmer-hero", "builder-hero", "doctor-hero", "police-hero",
        "taxi-driver-hero", "fireman-hero", "designer-hero"};
    // The characters '1' to '7' stand for the seven groups in their order, each at its highest
    // level, and are the ones used in the board below.
    for (char letter = '1'; const std::string& group : groups) legend[letter++] = {heroOf(group)->serializeId()};
    playWith({"M.1.2", ".....", "3.4.5", ".....", "6.7.."});
    const auto heroes = runner().mergeOrdersLogic->getHeroes();
    stockUp(wheat, 20);
    // Starts on the last hero, who is outside the first six slots. The mayor and the seven others
    // make eight.
    OrdersRoute::startRoute(heroes.back(), scene(), {});
    wait(1.5);
    ASSERT_EQ(slots().size(), 8u);
    EXPECT_FALSE(find("Refresh"));
    screenshot("last hero");

    tap(slots()[5]->button->object());
    wait(0.5);
    // Slots and heroes share one order, so slot 5 must bring up heroes[5].
    EXPECT_EQ(popUp()->getCurrentContent(), heroes[5]);
    EXPECT_FLOAT_EQ(slots()[5]->object()->localScale().x, 1.2f);
    // The slot chosen before has to shrink back to its normal size.
    EXPECT_FLOAT_EQ(slots()[7]->object()->localScale().x, 1);

    for (const char* crop : {apple, "carrot-crops:4"}) stockUp(crop, 3);
    push("IngredientsTab");
    EXPECT_EQ(SceneTree::componentsInScenes<IngredientItem>().size(), 3u);
    screenshot("stock");

    // The hero is updated while the other tab covers his order. Back on the first tab, the pop-up
    // must hold the controller's recipe and not the one it showed before.
    orders().updateHero(heroes[5], runner().mergeRules());
    push("OrdersTab");
    EXPECT_TRUE(find("Execute"));
    EXPECT_TRUE(popUp()->getCurrentRecipe()->equals(orders().getCurrentRecipe(heroes[5])));
}

TEST_F(OrdersWindow, ExplainsItselfWithoutHeroesAndCrops)
{
    playWith({"."});
    push("Orders/Button");
    EXPECT_TRUE(find("NoHeroes"));
    screenshot("no heroes");
    push("IngredientsTab");
    EXPECT_TRUE(find("EmptyStock"));
    screenshot("no crops");
}

TEST_F(OrdersWindow, FinishesAnOrderForCrystalsOrInItsLastSecondsForFree)
{
    playWith({"M"});
    startOrder(first, of15Minutes);
    // The price depends on the time left, so it is worked out just before the purchase.
    const int price = CrystalsManager::getCrystalsPriceForTime(timeLeftAt(first));
    takeActions();
    expectToPressItsButton("SpeedUp/Caption");
    tap("SpeedUp");
    // It goes straight to the handler, since the first tap may already have changed the buttons.
    // The price must be taken only once.
    popUp()->speedUpButton->onClick(); // The second tap of a double one.
    wait(3);
    EXPECT_EQ(crystals(), 100 - price);
    EXPECT_EQ(countOf('P'), 2);

    // Lets the hero finish his rest, or he could not take the next order.
    skip(5);
    startOrder(first, of44Seconds);
    // The order has to run down from 44 to about 30 seconds, which fits into the limit of 20.
    ASSERT_TRUE(waitUntil([] { return buttons() == "CompleteNowFree"; }, 20));
    EXPECT_THAT(timeLeftAt(first), testing::AllOf(testing::Lt(31'000), testing::Gt(29'900)));
    wait(0.1);
    screenshot("free");
    expectToPressItsButton("Free/Caption");
    push("Free");
    wait(2);
    EXPECT_EQ(crystals(), 100 - price);
    // The first order paid two houses and this one pays a single house.
    EXPECT_EQ(countOf('P'), 3);
}

TEST_F(OrdersWindow, ChargesNothingForAnOrderThatEndsWhileTheShopIsOpen)
{
    // Without crystals, SpeedUp leads to the shop instead of ending the order.
    playWith({"M"}, 0);
    startOrder(first, of15Minutes);
    push("SpeedUp");
    skip(15 * 60);
    buyCrystals();
    // The purchase that led to the shop must lapse, as there is no time left to pay for. The 100
    // bought crystals stay whole.
    EXPECT_EQ(crystals(), 100);
    EXPECT_EQ(buttons(), "Sufficiently");
}

TEST_F(OrdersWindow, SellsWhatIsMissingAndThenStarts)
{
    playWith({"M"}, 0);
    giveRecipe(first, of15Minutes, {{wheat, 3}, {"carrot-crops:4", 1}, {apple, 2}});
    stockUp(wheat, 1);
    stockUp("carrot-crops:4", 1);
    // Missing are 3 - 1 = 2 wheat and 2 - 0 = 2 apples, while the carrot is in stock and costs
    // nothing. Rounding comes last, on the whole sum.
    const int price = static_cast<int>(std::nearbyint(2 * item(wheat)->rarity + 2 * item(apple)->rarity));
    openOrders(first);
    push("Execute");
    const auto offered = SceneTree::componentsInScenes<IngredientItem>();
    ASSERT_EQ(offered.size(), 2u);
    EXPECT_EQ(offered.front()->label->text(), "2");
    screenshot("offer");

    push("Buy");
    close<CrystalsMarketPopUp>();
    close<IngredientsPopUp>();
    // Leaving the shop without buying must change neither the stock nor the three crops the recipe
    // asks for.
    EXPECT_EQ(stockOf(wheat), 1);
    EXPECT_EQ(popUp()->requiredProductContainer->object()->children().size(), 3u);

    CrystalsManager::Instance().cheatAddCrystals(500);
    push("Execute");
    tap("Buy");
    // Another second click, sent while the offer is closing. It must neither charge again nor
    // start anything.
    only<IngredientsPopUp>()->buyButton->onClick();
    wait(1.5);
    EXPECT_FALSE(only<IngredientsPopUp>());
    EXPECT_EQ(crystals(), 500 - price);
    EXPECT_EQ(buttons(), "InProgress");
    // The bought crops go straight into the order: 1 + 2 - 3 wheat, 1 - 1 carrots and 0 + 2 - 2
    // apples leave nothing.
    EXPECT_THAT(orders().getIngredients(), testing::IsEmpty());
    // The price does not fall to zero, even for an empty list.
    EXPECT_EQ(IngredientsPopUpRoute::getIngredientsPrice({}), 1);
}

TEST_F(OrdersWindow, EachRecipeBoughtForCrystalsRaisesThePriceOfTheNext)
{
    openZones = {"Fog-Zone-5"};
    playWith({"M"});
    offerVideos();
    openOrders(first);
    const auto recipeId = [] { return orders().getOrderObject(contentAt(first))->recipeId; };
    // From 100 crystals the refreshes cost 5, 10, 20 and 20, so the last one no longer rises. The
    // video is free and does not count as a step: the price after it is 10, not 20.
    for (const auto& [way, left] :
        {std::pair{"Crystals", 95}, {"Video", 95}, {"Crystals", 85}, {"Crystals", 65}, {"Crystals", 45}}) {
        const int before = recipeId();
        push("Refresh");
        choose(way);
        wait(2);
        EXPECT_EQ(crystals(), left);
        // A refresh must not deal the same recipe again.
        EXPECT_NE(recipeId(), before);
        EXPECT_TRUE(popUp()->getCurrentRecipe()->equals(orders().getCurrentRecipe(contentAt(first))));
    }
}

TEST_F(OrdersWindow, PointsAtACropOnTheBoardAndExplainsAnyOther)
{
    playWith({"M.e"});
    giveRecipe(first, of44Seconds, {{apple, 2}, {wheat, 2}});
    openOrders(first);
    // The explanation takes the place of the orders pop-up, and closing it has to bring the orders
    // back.
    push("HowToGet");
    EXPECT_FALSE(popUp());
    close<HowToGetItemPopUp>();
    ASSERT_TRUE(popUp());

    // The last sign takes the other way: the pop-up goes, one arrow marks a cell on the board, and
    // no explanation follows.
    tap(findAll("HowToGet").back());
    EXPECT_TRUE(waitUntil([] { return runner().mergeMechanics->cellsWithActiveArrowCount() == 1; }, 3));
    wait(4);
    EXPECT_FALSE(popUp());
    EXPECT_FALSE(only<HowToGetItemPopUp>());
    openOrders(first); // The queue of flows is free again.
}

TEST_F(OrdersWindow, LetsATutorialHoldItOpenAndShortenTheOrder)
{
    playWith({"M"});
    MergeOrdersLogic& logic = *runner().mergeOrdersLogic;
    // With a tutorial time of zero the 15 minute order is finished as soon as it starts, so it can
    // be collected right away.
    logic.tutorialTime = 0;
    // The flags belong to the pop-up just opened, so they are set from the opening event and not
    // once in advance.
    logic.onOrdersOpen.AddListener(
        scene(), [&logic] { logic.openedPopUp->waitForFinish = logic.openedPopUp->skipCameraFocus = true; });
    startOrder(first, of15Minutes);
    EXPECT_EQ(buttons(), "Sufficiently");
    push("CloseButton");
    // While waitForFinish is set, the close button has no effect.
    ASSERT_TRUE(popUp());

    tap("Execute");
    // No wait comes before this check: both houses must be on the board at once, while the pop-up
    // needs another moment to go.
    EXPECT_EQ(countOf('P'), 2);
    wait(1);
    EXPECT_FALSE(logic.openedPopUp);
}

}
