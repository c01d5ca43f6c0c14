/*
 * Checks what the player sees, hears and feels when something happens on the board: sounds,
 * vibrations, flying prizes, counters and explaining texts. start() lays out a small grid with 100
 * coins and 20 crystals and empties the records of sounds and haptics, and the tests then tap,
 * drag or call the animations directly. The player's record changes at once while the counters
 * follow as the prizes land, so many tests compare the two. Reading sounds or haptics also empties
 * their record, so a later call reports only what came since.
 */
#include "backend/records/player.h"
#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/view/i_merge_consumables_actions.h"
#include "economy/rewards/coins_manager.h"
#include "engine/device/haptics.h"
#include "kit/board_test.h"
#include "services/analytics/analytics_manager.h"
#include "shell/widgets/consumable_auto_update.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/feedback/i_consumable_prize_destination.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class BoardFeedback : public BoardTest {
public:
    BoardFeedback()
    {
        legend['m'] = {"banknotes-item:3"}; // 10 coins
        legend['n'] = {"banknotes-item:2"};
        legend['g'] = {"gold-item:2"}; // 6 crystals
        legend['e'] = {"enegry-item:1"}; // 5 energy
        legend['s'] = {"xp-item:1"}; // 3 experience
        legend['w'] = {"wheat-crops:4"};
        legend['t'] = {"tape-item:0"}; // Three make one that brings 5 coins.
    }

    void start(const Grid& grid)
    {
        // These amounts are the base of the sums below, such as 110 after one 'm' or 26 after one
        // 'g'.
        play(grid, R"({"coreData": {"coins": 100, "crystals": 20}})");
        takeSounds();
        takeHaptics();
    }
    // The first tap selects the item.
    void tapTwice(Cell cell)
    {
        tapCell(cell);
        wait(0.4);
        // A cell that the first tap has already emptied is not tapped again.
        if (contentAt(cell)) tapCell(cell);
    }
    static std::vector<std::string> takeSounds()
    {
        std::vector<std::string> clips;
        for (const PlayedSound& sound : Audio::takePlayed()) clips.push_back(sound.clip);
        return clips;
    }
    static std::vector<std::string> takeHaptics() { return Haptics::current().takeCalls(); }
    static Ref<MergeWorldSceneBase> world() { return as<MergeWorldSceneBase>(scene()); }
    static int shownAt(const Ref<IConsumablePrizeDestination>& destination)
    {
        // The number on screen, which lags behind the player's record while prizes are in the air.
        return as<ConsumableAutoUpdate>(destination->autoUpdate())->displayedCount;
    }
    // What the coins' counter shows within three seconds.
    std::vector<int> watchCoins()
    {
        std::vector<int> shown;
        // 180 frames make three seconds. The number is read before each step, so the list begins
        // with the state at the call. Only neighbouring repeats are removed: 100, 100, 102, 102
        // becomes 100, 102, while a number that came back later would show up again.
        for (int frame = 0; frame < 180; ++frame, step()) shown.push_back(shownAt(world()->coins()));
        shown.erase(std::unique(shown.begin(), shown.end()), shown.end());
        return shown;
    }
    static MergeAnimationsLogic& animations() { return *runner().animationsLogic; }
    static Ref<CellContentRenderer> viewAt(Cell cell) { return runner().getCellContentRenderer(contentAt(cell)); }

    // Puts a new item onto the cell, as a producer does, and starts its flight from the first cell.
    static Task<> produce(const std::string& groupId, int level, Cell to)
    {
        const auto cell = runner().getCell(to.point());
        // The cell owns the item from the start and only its view travels. The content has to be
        // there before the flight is made, and the first cell must hold the producer.
        cell->setContent(make<MergeCellContent>(ItemListBuilder::getItem(groupId, level)));
        return animations().createProducedItem(contentAt({0, 0}), cell, Cell{0, 0}.point(), to.point());
    }
};

TEST_F(BoardFeedback, AMergeSoundsAndItsRewardsFlyToTheirCounters)
{
    start({".....", "nnnnn"});
    // Cells are given as column and row, so this drags the first 'n' of the lower row onto the
    // third, and all five merge.
    dragCell({0, 1}, {2, 1});
    EXPECT_THAT(takeSounds(), testing::UnorderedElementsAre("SoundMerge", "SoundDiscoveryBonus")); // once each
    EXPECT_THAT(takeHaptics(), Contains("MediumImpact"));
    EXPECT_TRUE(waitUntil([] { return shows("Merge 5 BONUS!") && find("FlyingPrizeExperience"); }, 0.5));
    screenshot("five");
    wait(3);
    EXPECT_THAT(takeSounds(), Contains("SoundPrizeLanding"));
    EXPECT_FALSE(find("FlyingPrizeExperience"));
}

TEST_F(BoardFeedback, MoneyIsCreditedAtOnceAndCountedAsItLands)
{
    start({"m"});
    tapTwice({0, 0});
    // The 10 coins are in the record straight away, while the counter still shows 100. They arrive
    // in five portions of 2, which gives the steps 102 to 110.
    EXPECT_EQ(player().coreData->coins, 110);
    EXPECT_EQ(shownAt(world()->coins()), 100);
    EXPECT_THAT(takeSounds(), Contains("SoundDiscoveryBonus"));
    EXPECT_THAT(watchCoins(), ElementsAre(100, 102, 104, 106, 108, 110));
}

TEST_F(BoardFeedback, TheCoinsOfAMergeAreCountedAsTheyLand)
{
    start({".....", "ttt.."});
    dragCell({0, 1}, {2, 1});
    // The merged item brings 5 coins, credited at once and then counted in five portions of 1.
    EXPECT_EQ(player().coreData->coins, 105);
    EXPECT_THAT(watchCoins(), ElementsAre(100, 101, 102, 103, 104, 105));
}

TEST_F(BoardFeedback, EachCurrencyReachesItsOwnCounterThoughFlightsOverlap)
{
    start({"mgm", "esm"});
    const int energy = shownAt(world()->energy());
    for (const Cell cell : {Cell{0, 0}, {1, 0}, {2, 0}, {0, 1}, {1, 1}, {2, 1}}) tapTwice(cell);
    // Three 'm' bring 30 coins and 7 are spent in mid-flight: 100 + 30 - 7 = 123. The single 'g'
    // makes 20 + 6 = 26 crystals, and the 3 experience show as 3/10.
    CoinsManager::Instance().subtractCoins({}, 7, RefererCategory::Market, nullptr, {}); // while the counter is held
    wait(3);

    EXPECT_EQ(board(), (Grid{"...", "..."}));
    EXPECT_EQ(shownAt(world()->coins()), 123);
    EXPECT_EQ(shownAt(world()->crystals()), 26);
    EXPECT_EQ(shownAt(world()->energy()), energy + 5);
    EXPECT_TRUE(shows("3/10"));
}

TEST_F(BoardFeedback, ACropGoesIntoTheStockOfIngredients)
{
    start({"w"});
    const auto wheat = contentAt({0, 0});
    const auto stock = [&] { return runner().getController<IOrdersController>()->getIngredientCount(wheat->item); };
    IMergeConsumablesActions& actions = *runner().mergeConsumablesActions;
    constexpr auto picked = MergeConsumableSource::PickFromBoard;
    // Crops do not go through collectConsumables(), nor coins through collectIngredient(). Neither
    // call may report an action or add to the stock, which is why the tap below brings it to
    // exactly 1.
    actions.collectConsumables(wheat, MergeConsumableType::Crops, picked, 1, {}, DestinationPositions::Default);
    actions.collectIngredient(wheat, MergeConsumableType::Coins, picked, 1, {}, DestinationPositions::Default);
    EXPECT_THAT(takeActions(), IsEmpty());

    // One tap is enough for a crop, unlike the money items, which are selected first.
    tapCell({0, 0});
    EXPECT_EQ(stock(), 1);
    EXPECT_THAT(takeSounds(), Contains("SoundCollectCrops"));
    const auto orders = world()->orders()->destination();
    // The crop on its way hangs below the destination as its only child and is gone after landing.
    EXPECT_EQ(orders->childCount(), 1u);
    wait(2);
    EXPECT_EQ(orders->childCount(), 0u);
}

TEST_F(BoardFeedback, OnlyCoinsCanBeTakenBack)
{
    start({"."});
    IMergeConsumablesActions& actions = *runner().mergeConsumablesActions;
    expectError("[subtractConsumables] for Crystals is not supported");
    // The coins go from 100 to 94. For the crystals only the error is logged and the 20 remain.
    for (const auto type : {MergeConsumableType::Coins, MergeConsumableType::Crystals})
        actions.subtractConsumables("gold-item:2", type, MergeConsumableSource::SellUndo, 6, {});
    EXPECT_EQ(player().coreData->coins, 94);
    EXPECT_EQ(player().coreData->crystals, 20);
}

TEST_F(BoardFeedback, ItemsThatPayNothingExplainThemselves)
{
    start({"x.T"});
    // The first tap only selects the item. The second finds nothing to pay out and brings up the
    // text.
    tapTwice({0, 0});
    EXPECT_TRUE(waitUntil([] { return shows("Merge this item to get the next tier"); }, 0.1));
    wait(1.5);
    tapTwice({2, 0});
    EXPECT_TRUE(waitUntil([] { return shows("The Super Crown merges"); }, 0.1));
    screenshot("crown");
}

TEST_F(BoardFeedback, FlightsStayOffUntilTheirContextEnds)
{
    start({"a"});
    // Tries a flight of one coin and looks for its piece after 0.2 s, late enough for it to have
    // left and too early for it to have landed.
    const auto fly = [this] {
        animations().showOtherFlyDestination(
            viewAt({0, 0})->transform(), FlyDestinationsType::Coins, 1, DestinationPositions::Default);
        wait(0.2);
        return static_cast<bool>(find("FlyingPrizeBanknotes"));
    };
    const auto lesson = make<ManualSubjectContext>();
    // The ban lasts as long as the lesson's context. It silences the sound of the flight as well,
    // and ending the context lifts both.
    animations().disableFlyAnimations(lesson);
    EXPECT_FALSE(fly());
    EXPECT_THAT(takeSounds(), IsEmpty());
    lesson->unsubscribeAll();
    EXPECT_TRUE(fly());
    EXPECT_THAT(takeSounds(), ElementsAre("SoundDiscoveryBonus"));
}

TEST_F(BoardFeedback, AProducedItemIsBusyUntilItHasLandedWithAThud)
{
    start({"a...."});
    const auto flight = produce("wheat-crops", 1, {4, 0});
    // The content already sits in the last cell while its view is still at the producer. The busy
    // flag marks this gap until the landing clears it.
    EXPECT_EQ(viewAt({4, 0})->currentPositionPoint(), (Cell{0, 0}.point()));
    EXPECT_TRUE(contentAt({4, 0})->isOnAnimation.value());
    EXPECT_THAT(takeSounds(), IsEmpty());

    finish(flight);
    EXPECT_EQ(viewAt({4, 0})->currentPositionPoint(), (Cell{4, 0}.point()));
    EXPECT_FALSE(contentAt({4, 0})->isOnAnimation.value());
    EXPECT_THAT(takeSounds(), ElementsAre("SoundDroppingItems"));
}

TEST_F(BoardFeedback, ChestsDropSilentlyAndMinesDontFly)
{
    legend['k'] = {"wood-chest:0"};
    start({"k....", "....."});
    finish(produce("wheat-crops", 1, {1, 0}));
    // A mine gets a finished task and its view stands on its own cell at once. The chest's item
    // above does fly, but lands without the usual sound.
    EXPECT_TRUE(produce("mine-wood", 8, {3, 0}).done());
    EXPECT_EQ(viewAt({3, 0})->currentPositionPoint(), (Cell{3, 0}.point()));
    EXPECT_THAT(takeSounds(), IsEmpty());
}

TEST_F(BoardFeedback, AWorkingFactoryRestsForItsProduction)
{
    start({"L+", "++"});
    const auto factory = contentAt({0, 0});
    IdleBehaviourInfo& idle = factory->idleBehaviourInfo;
    // The flag was off before, and the animation must leave it off: it puts back what it found and
    // does not simply switch the progress on.
    finish(animations().startAnimalFactoryProductAnimation(factory));
    EXPECT_FALSE(idle.showWorkingProgress);

    // Now both flags are on. They go off while the product is shown, and both have to return when
    // the animation ends.
    idle.showWorkingProgress = idle.canShowWorkingProgress = true;
    const auto production = animations().startAnimalFactoryProductAnimation(factory);
    wait(1.5);
    EXPECT_TRUE(factory->isOnAnimation.value());
    EXPECT_FALSE(idle.showWorkingProgress || idle.canShowWorkingProgress);
    finish(production);
    EXPECT_TRUE(idle.showWorkingProgress && idle.canShowWorkingProgress);
    EXPECT_FALSE(factory->isOnAnimation.value());
}

TEST_F(BoardFeedback, ANewLogInDuringFlightsLeavesTheTrueAmount)
{
    start({"a.m"});
    tapTwice({2, 0});
    // At this point the coins are still flying and a produced item sets off too, so the log-in
    // takes the scene away from two kinds of flight.
    const auto drop = produce("wheat-crops", 1, {4, 4});
    wait(0.2);
    logInAgain();
    wait(3);
    EXPECT_TRUE(drop.done());
    // The new counter starts from the record, 100 + 10. The interrupted flight neither loses its
    // coins nor adds them twice.
    EXPECT_EQ(shownAt(world()->coins()), 110);
}

using BoardHaptics = GameTest;

TEST_F(BoardHaptics, HaveFiveStrengthsAndIgnoreUnknownEvents)
{
    using enum MergeVibrationType;
    // Six events go in and five calls come out, in the same order. The value 21 has no strength
    // assigned and is passed over in silence.
    for (const auto type :
        {GrabItem, NotEnoughSpace, DestroyCloud, MergeItems, DoubleCLickCollectCrops, MergeVibrationType{21}})
        MergeVibrations::playVibration(type);
    EXPECT_THAT(Haptics::current().takeCalls(),
        ElementsAre("LightImpact", "Warning", "Success", "MediumImpact", "HeavyImpact"));
    EXPECT_TRUE(log.has("VibrationType - HeavyImpact"));
}

}
}
