/*
 * Checks work that takes a worker and time: building sites, mines and halls, the bonus worker who
 * shortens it, and deliveries to a factory. A test draws a board, starts work, moves the clock and
 * then compares tags, pointers, busy workers, crystals and the recorded moves. Two workers are on
 * hand, so two running jobs bring about the state in which none is free. The bonus worker is a
 * piece on the board that is dragged onto a site and spends his own seconds there.
 */
#include "board/controllers/i_orders_controller.h"
#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "board/rules/table_event_manager.h"
#include "economy/rewards/coins_manager.h"
#include "features/bonus_worker/bonus_worker_extension.h"
#include "features/building/build_item_pointer.h"
#include "features/building/building_extension.h"
#include "features/step_wise/step_wise_building_extension.h"
#include "features/work/work_test.h"
#include "services/ads/film_ads.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/widgets/candy_button.h"
#include "shop/monetization/ads_info_manager.h"
#include "world/overlays/building_info_overlay_widget.h"
#include "world/pointers/timer_item_pointer.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace quarrytide {

using testing::HasSubstr;
using testing::Not;
using Tag = MergeCellContentTag;

// ---- Constructions ----

using Constructions = WorkTest;

TEST_F(Constructions, TakeAWorkerAndTimeAndPayOnce)
{
    playWith({"B"});
    const int coins = CoinsManager::Instance().coinsQuantity.value();
    screenshot("waiting");
    tapCell(first);
    wait(0.5);
    EXPECT_EQ(pointerAt(first), "Build");
    screenshot("offer");
    tapPointer(first);
    wait(0.5);
    // takeMoves also empties the record, so the next call sees only what happened after this
    // point.
    EXPECT_THAT(takeMoves(), HasSubstr("BuildingStart"));
    EXPECT_EQ(busyWorkers(), 1);
    EXPECT_TRUE(PushNotificationsManager::isScheduled("builderFree"));
    screenshot("running");

    // The site takes 900 seconds, or 15 minutes.
    skip(900);
    EXPECT_EQ(takeMoves(), "BuildingFinish");
    EXPECT_EQ(contentAt(first)->tag, Tag::ConstructionDone);
    EXPECT_EQ(busyWorkers(), 0);
    EXPECT_EQ(pointerAt(first), "None");
    // The reminder goes with the work, as the player has just seen it end.
    EXPECT_FALSE(PushNotificationsManager::isScheduled("builderFree"));
    const int paid = CoinsManager::Instance().coinsQuantity.value();
    EXPECT_EQ(paid, coins + 5);
    // A tap on the finished building must not pay the five coins a second time.
    tapCell(first);
    wait(2);
    EXPECT_EQ(CoinsManager::Instance().coinsQuantity.value(), paid);
    screenshot("done");
}

TEST_F(Constructions, WithoutAWorkerTheirCardGivesWayToTheTimerOfABusySite)
{
    playWith({"B.B.B"});
    // The first two sites take both workers, so the third start finds none and its tag stays None.
    for (const Cell site : {first, Cell{2, 0}, Cell{4, 0}}) startWork(site);
    EXPECT_EQ(contentAt({4, 0})->tag, Tag::None);
    EXPECT_EQ(pointerAt({4, 0}), "None");
    // The middle site is the busy one nearest to the third, and its timer offers to free a worker
    // for crystals.
    EXPECT_EQ(
        as<TimerItemPointer>(viewAt({2, 0})->activePointer())->curLayout(), TimerPointerLayout::WithCrystalsButton);
    wait(1);
    screenshot("busy");
}

TEST_F(Constructions, ADoubleClickForAWorkerWhoIsBusyCostsNoCrystals)
{
    playWith({"B.B.B"});
    for (const Cell site : {first, Cell{2, 0}}) startWork(site);
    tapCell({4, 0});
    wait(1);
    // The spot is taken once, before the first click. That click makes the card vanish, so it
    // could not be asked for again.
    const Vector2 spot = Spot(as<ItemPointer>(viewAt({4, 0})->activePointer())->buttonClickHandler->object()).point;
    for (int clicks = 0; clicks < 2; ++clicks) {
        tap(spot);
        // Short enough for a double click. The second one lands where the card was and must not
        // hit a button that spends crystals.
        wait(0.15);
    }
    EXPECT_EQ(crystals(), 100);
}

// It may be all that shows of a building behind a taller one.
TEST_F(Constructions, AreOfferedAtATapOnTheirSign)
{
    playWith({"B"});
    // Taps the sign and not the cell, and must open the same card.
    tap(Spot(only<BuildingInfoOverlayWidget>()->buildingInfo->object()).point);
    wait(0.5);
    EXPECT_EQ(pointerAt(first), "Build");
}

TEST_F(Constructions, AndReloadsAreReportedAndRemindOfTheNextOne)
{
    playWith({"h+..B", "++...", ".....", "R+...", "++..."});
    std::string events;
    TableEventManager::Instance().tableEvent.subscribe(runner().gameRunnerContext,
        [&](const TableEvent& event) { events += fmt::format("{} {} ", enumName(event.eventType), event.eventValue); });
    // The hall takes 60 seconds and the site 900, and together they hold both workers.
    startWork(first);
    startWork({4, 0});
    skip(60);
    EXPECT_TRUE(PushNotificationsManager::isScheduled("builderFree")) << "The second construction still runs";

    // The mine needs the worker whom the hall has just freed.
    startWork({0, 3});
    skip(600);
    // The values are the lengths of the work in milliseconds. After 660 seconds the site still has
    // about 240 to go, so its end must not be in the list.
    EXPECT_EQ(events, "BuildingFinish 60000 MineReloaded 600000 ");
}

TEST_F(Constructions, EndAlsoWhenATickFallsOnTheirVeryEnd)
{
    playWith({"B"});
    startWork(first);
    // Puts the end at this very moment, so the tick below finds neither time left nor time past.
    contentAt(first)->lastItemRespawn = BackendTime::Now();
    runner().triggerFeatureOnCellUpdated(runner().getCell(first.point()));
    // A tick on the exact end does not finish the site yet. A later one has to, or the site would
    // stay in progress for good.
    EXPECT_EQ(contentAt(first)->tag, Tag::ConstructionInProgress);
    step(2);
    EXPECT_EQ(contentAt(first)->tag, Tag::ConstructionDone);
}

TEST_F(Constructions, CanBeStoppedOrFinishedForCrystalsOrForFree)
{
    playWith({"B.B"});
    startWork(first);
    openPopUp(first);
    choose("Stop");
    screenshot("stop");
    tap(only<MessagePopUp>()->noButton->object());
    wait(1.5);
    // Answering no keeps the worker at the site. Only the confirmed stop below sets him free.
    EXPECT_EQ(busyWorkers(), 1);
    confirmStop();
    EXPECT_EQ(busyWorkers(), 0);
    EXPECT_EQ(contentAt(first)->idleBehaviourInfo.buildingWidgetIconType, BuildingWidgetIconType::Attention);

    // A stopped site can be started again from its pointer, without another tap on the cell.
    tapPointer(first);
    openPopUp(first);
    choose("Crystals");
    // Nine crystals is the price for nearly the whole 15 minutes.
    EXPECT_EQ(crystals(), 100 - 9);
    EXPECT_EQ(contentAt(first)->tag, Tag::ConstructionDone);

    const Cell second{2, 0};
    startWork(second);
    openPopUp(second);
    // 900 - 870 leaves at most 30 seconds, the stretch in which finishing is free.
    skip(870);
    EXPECT_EQ(only<CompleteNowPopUp>()->currentStyle(), CompleteNowStyles::WithFreeButton);
    screenshot("free");
    choose("Free");
    EXPECT_EQ(crystals(), 100 - 9);
    EXPECT_EQ(contentAt(second)->tag, Tag::ConstructionDone);
    EXPECT_EQ(busyWorkers(), 0);
}

TEST_F(Constructions, CostNothingWhenTheyEndWhileTheShopIsOpen)
{
    // With no crystals the choice opens the shop, and the purchase of the site waits behind it.
    playWith({"B"}, 0);
    startWork(first);
    openPopUp(first);
    choose("Crystals");
    skip(900);
    wait(2);
    buyCrystals();
    // The site ended by itself meanwhile, so the bought crystals must not be spent on it.
    EXPECT_EQ(crystals(), 100);
    EXPECT_EQ(contentAt(first)->tag, Tag::ConstructionDone);
}

TEST_F(Constructions, AreShortenedByOneVideoADay)
{
    legend['B'] = {"pig-animal-factory:7"}; // It takes an hour.
    playWith({"B"});
    Ads::current().available = true;
    startWork(first);
    openPopUp(first);
    EXPECT_TRUE(shows("-15m"));
    screenshot("offer");

    Ads::current().watched = false;
    choose("Video");
    // A video that was not watched to the end leaves the hour as it was.
    EXPECT_NEAR(timeLeftAt(first), 60 * minute, 20'000);
    Ads::current().watched = true;
    choose("Video");
    wait(2);
    EXPECT_FALSE(isPopUpOpen());
    // Killed right after the reward, the game must still know the shortened time: 60 - 15 = 45
    // minutes.
    killGame();
    playOn();
    EXPECT_NEAR(timeLeftAt(first), 45 * minute, 30'000);

    // Moves the last viewing back by pause and asks again. Both limits are strict: more than a
    // day, 86,400,000 ms, since the last video and more than five minutes, 300,000 ms, left.
    const auto mayWatchAfter = [](int64_t pause, int64_t timeLeft) {
        AdsInfoManager::Instance().setLastViewedTime("skip_building_time", BackendTime::BackendNow() - pause);
        return BuildingExtension::canSpeedUpForRV(timeLeft);
    };
    // Has to come before the calls of mayWatchAfter, which overwrite the time of the video just
    // watched.
    EXPECT_FALSE(BuildingExtension::canSpeedUpForRV(45 * minute));
    EXPECT_FALSE(mayWatchAfter(86'400'000, 300'001));
    EXPECT_TRUE(mayWatchAfter(86'400'001, 300'001));
    EXPECT_FALSE(mayWatchAfter(86'400'001, 300'000));
}

TEST(ConstructionVideos, SkipAFifthInStepsOfFiveMinutes)
{
    for (const auto [left, skipped] : {std::pair{3'600'000, 900'000}, {36'000'000, 7'200'000}, {5'000'000, 900'000},
             {5'250'000, 1'200'000}, {6'750'000, 1'200'000}})
        EXPECT_EQ(BuildingExtension::getAdsTimeForSpeedUpBuilding(left), skipped) << left;
}

TEST_F(Constructions, OfferCrystalsWhenNoWorkerIsFree)
{
    playWith({"B...B", ".....", "..B.."});
    const Cell second{4, 0}, third{2, 2};
    for (const Cell site : {first, second, third}) startWork(site);
    EXPECT_EQ(contentAt(third)->tag, Tag::None);
    wait(1);
    screenshot("offer");

    const auto timers = SceneTree::componentsInScenes<TimerItemPointer>();
    // Either busy site may carry the offer, so the test looks for the timer that can show its
    // arrow.
    const auto offering = std::ranges::find_if(timers, [](const auto& timer) { return timer->canShowArrow(); });
    ASSERT_NE(offering, timers.end());
    tapOnBoard((*offering)->crystalButtonClickHandler->object());
    EXPECT_EQ(crystals(), 100 - 9);
    // The paid site is finished and its worker free, while the other one goes on.
    EXPECT_EQ(busyWorkers(), 1);
}

// ---- The bonus worker ----

using BonusWorkers = WorkTest;

TEST_F(BonusWorkers, AreMergedFromSpannersWithAFullHour)
{
    legend['P'] = {"bonus-worker:3"};
    playWith({"PPP.B", "p"});
    dragCell({0, 1}, {4, 0});
    wait(1);
    EXPECT_THAT(takeMoves(), Not(HasSubstr("BonusWorker"))) << "A spanner does no work";
    // Dropping the first piece on the third joins all three into one worker at the cell of the
    // drop.
    dragCell(first, {2, 0});
    wait(2);
    // The limit is counted in seconds.
    EXPECT_EQ(contentAt({2, 0})->remainingProductionLimit, 3600);
}

TEST_F(BonusWorkers, ComeBackWithTheRestOfTheirTime)
{
    playWith({"B...W"});
    dragCell({4, 0}, first);
    wait(3);
    EXPECT_THAT(takeMoves(), HasSubstr("BuildingStart BonusWorkerAssigned BuildingFinish BonusWorkerReleased"));
    EXPECT_EQ(busyWorkers(), 0);
    // He lands on a cell of the game's choosing, so it is asked for and not assumed.
    const Cell landing = Cell::at(BonusWorkerExtension::of(runner()).getBonusWorkers()->coordinates);
    // The site used up 900 of his 3600 seconds.
    EXPECT_EQ(contentAt(landing)->remainingProductionLimit, 2700);
    screenshot("bar");

    tapCell(landing);
    wait(0.5);
    EXPECT_TRUE(shows("45:00"));
    screenshot("card");
}

TEST_F(BonusWorkers, LeaveASpannerWhenTheirTimeIsUsedUp)
{
    // Two minutes are less than either job needs, so both workers are used up before the work is
    // done.
    legend['W'].prepare = [](MergeCellContent& content) { content.remainingProductionLimit = 120; };
    playWith({"R+.BW", "++..W"});
    dragCell({4, 0}, {3, 0});
    wait(2);
    EXPECT_THAT(takeMoves(), HasSubstr("BonusWorkerUsedFull"));
    // 15 minutes less his 2 leave 13.
    EXPECT_NEAR(timeLeftAt({3, 0}), 13 * minute, 4000);

    // The mine covers four cells, and the drop on its far corner must count as well. Its 10
    // minutes become 8.
    dragCell({4, 1}, {1, 1});
    killGame(); // The digits are still running down.
    playOn();
    EXPECT_NEAR(timeLeftAt(first), 8 * minute, 8000);
    // Each worker has left one spanner, also the one whose game was killed halfway.
    EXPECT_EQ(countOf('p'), 2);
    EXPECT_EQ(countOf('W'), 0);
}

TEST_F(BonusWorkers, HoldOnlyTheirOwnSpannerUntilItHasLanded)
{
    legend['W'].prepare = [](MergeCellContent& content) { content.remainingProductionLimit = 120; };
    playWith({"B...W", ".....", ".....", "..p.."});
    const auto canMove = [](const Own<MergeCellContent>& content) {
        return runner().mergeRules().canMoveContent(runner().getCell(content));
    };
    const auto otherSpanner = contentAt({2, 3});
    dragCell({4, 0}, first);
    // The spanner takes a free cell beside the site, either to the right or below.
    const auto hisSpanner = contentAt({1, 0}) ? contentAt({1, 0}) : contentAt({0, 1});
    ASSERT_TRUE(hisSpanner);
    // Until it has landed it must stay put, but the lock may not spread to other spanners.
    EXPECT_FALSE(canMove(hisSpanner));
    EXPECT_TRUE(canMove(otherSpanner));

    pickUp({2, 3}); // A drag hides the timer whose digits he waits for.
    holdOver({3, 3});
    drop();
    wait(2);
    // Even with the timer hidden by the drag, the wait has to end and release the spanner.
    EXPECT_TRUE(canMove(hisSpanner));
    EXPECT_TRUE(runner().getCellContentRenderer(hisSpanner));
    EXPECT_THAT(takeMoves(), HasSubstr("BonusWorkerUsedFull"));
}

TEST_F(BonusWorkers, AreOfferedOnlyWhileNoWorkerIsFree)
{
    playWith({"B...B", ".....", "..B..", ".....", "R+..W", "++"});
    const Cell site{2, 2}, mine{0, 4};
    tapCell(site);
    // With workers free, the card has no button for the bonus worker.
    EXPECT_EQ(pointerAt(site), "Build");
    startWork(first);
    startWork({4, 0});
    // The signs change as soon as both workers are busy, without a tap on the site or the mine.
    EXPECT_EQ(contentAt(site)->idleBehaviourInfo.buildingWidgetIconType, BuildingWidgetIconType::BonusWorker);
    EXPECT_EQ(contentAt(mine)->idleBehaviourInfo.buildingWidgetIconType, BuildingWidgetIconType::BonusWorker);

    // One bonus worker serves both: 900 and 600 seconds fit into his 3600.
    for (const Cell target : {site, mine}) {
        tapCell(target);
        wait(0.5);
        ASSERT_EQ(pointerAt(target), "BuildBoth");
        EXPECT_TRUE(shows("Finish"));
        screenshot("both buttons");
        tapOnBoard(as<BuildItemPointer>(viewAt(target)->activePointer())->buttonBonusWorker->object());
        wait(3);
    }
    EXPECT_EQ(contentAt(site)->tag, Tag::ConstructionDone);
    EXPECT_EQ(pointerAt(mine), "MineRemovingReady");
    // The two ordinary workers stay at their own sites, as he is not counted among them.
    EXPECT_EQ(busyWorkers(), 2);
}

// ---- Deliveries to a factory ----

struct FactoryDeliveries : WorkTest {
    // Gives the factory the same starting state as the hall, whose preparation the legend already
    // holds.
    FactoryDeliveries() { legend['L'].prepare = legend['H'].prepare; }

    // Offers a fresh item that is not on the board and tells whether the factory took it.
    static bool deliver(const std::string& key, Tag tag = Tag::None)
    {
        const auto item = MergeRules::createCellContent(ItemListBuilder::getItemBySerializationId(key));
        item->tag = tag;
        return StepWiseBuildingExtension::of(runner()).tryToBuild(item, runner().getCell(first.point()));
    }
};

TEST_F(FactoryDeliveries, TakeFinishedItemsOfTheFactorysOwnChain)
{
    playWith({"L+", "++"});
    EXPECT_FALSE(deliver("wheat-crops:0"));
    EXPECT_FALSE(deliver("chicken-animal-factory:6", Tag::ConstructionDone));
    // The same item is refused while unbuilt and accepted once its construction is done.
    EXPECT_FALSE(deliver("chicken-animal-factory:3"));
    EXPECT_TRUE(deliver("chicken-animal-factory:3", Tag::ConstructionDone));

    // Now the factory asks for two items of level 1. These are taken without a finished
    // construction, and level 0 of the same chain is still refused.
    contentAt(first)->requiredItems = {{"chicken-animal-factory:1", 2, 0}};
    EXPECT_FALSE(deliver("chicken-animal-factory:0"));
    EXPECT_TRUE(deliver("chicken-animal-factory:1"));
    EXPECT_EQ(contentAt(first)->tag, Tag::ConstructionDone);
    EXPECT_TRUE(deliver("chicken-animal-factory:1"));
    EXPECT_EQ(contentAt(first)->tag, Tag::None) << "It has to be built again";
    // With both delivered the demand is met, so a third is refused.
    EXPECT_FALSE(deliver("chicken-animal-factory:1"));
}

TEST_F(FactoryDeliveries, AreHintedAtByTheHighestItemOfTheChain)
{
    legend['0'] = {"chicken-animal-factory:0"};
    legend['2'] = {"chicken-animal-factory:2"};
    // Two lower items of the chain lie on the board, and the arrow has to choose level 2 at {4,
    // 0}.
    playWith({"L+0.2", "++"});
    StepWiseBuildingExtension::of(runner()).onPointerClick(runner().getCell(first.point()));
    wait(1);
    EXPECT_TRUE(shows("Keep merging to get Carpenter's Conveyor"));
    // The message comes first. The arrow follows between one and about three seconds after the
    // click.
    EXPECT_FALSE(viewAt({4, 0})->canShowAutoHintArrow());
    wait(2.2);
    EXPECT_TRUE(viewAt({4, 0})->canShowAutoHintArrow());
}

}
