/*
 * Checks the record of parcels that a table's delivery controller keeps, without any board on
 * screen. A test logs in with a stored player, starts the controller, changes parcels through it
 * and lets the backend answer with deliverActions, after which the list must still be right. Items
 * are either visible or waiting, and parcels() prints both sides of each parcel around a bar.
 * Login has to come before startGame, which also begins the count of change notices.
 */
#include "features/delivery/object_delivery_controller.h"

#include "board/electors/i_electors_controller.h"
#include "board/tables/i_merge_table_controller.h"
#include "kit/play_test.h"
#include "kit/stored_board.h"
#include "kit/table_controllers.h"

#include <fmt/ranges.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Parcels : PlayTest {
    // Counts the notices since startGame subscribed. What onGameStart itself changes comes before
    // that and isn't counted.
    int changes = 0;

    static ObjectDeliveryController& deliveries() { return *tableOf("main")->objectDeliveryController(); }
    void startGame()
    {
        finish(deliveries().onGameStart(electorsOf("main")));
        deliveries().objectsDelivery()->onDeliveryInfoChanged->subscribe(
            GlobalSubjectContext::Instance(), [this] { ++changes; });
    }
    // Each parcel is given by the fields of its lists.
    static std::string playerWith(const std::vector<std::string>& parcels)
    {
        std::vector<std::string> records;
        // Each parcel takes its id from the cell whose second number is its index, so the ids
        // differ: {0, 0} for the first, {0, 1} for the second.
        for (const std::string& lists : parcels)
            records.push_back(
                fmt::format(R"({{"objectId": "{}", {}}})", contentIdAt({0, static_cast<int>(records.size())}), lists));
        return fmt::format(
            R"({{"mergeData": {{"objectsDelivery": [{{"tableId": "main", "objectDeliveryInfo": [{}]}}]}}}})",
            fmt::join(records, ", "));
    }
    static void grant(const char* key, int amount)
    {
        tableOf("main")->addItemsToObjectDelivery(electorsOf("main"), {{key, amount}});
    }
    // Each parcel as its visible items, with those that wait behind a bar.
    static std::vector<std::string> parcels()
    {
        std::vector<std::string> lines;
        for (const auto& parcel : deliveries().objectsDelivery()->objectDeliveryInfo)
            lines.push_back(
                fmt::format("{}|{}", fmt::join(parcel->deliveryItems, " "), fmt::join(parcel->waitingItems, " ")));
        return lines;
    }
};

TEST_F(Parcels, ListenersHearOfRealChangesAcrossBackendAnswers)
{
    logIn();
    startGame();
    grant("tape-item:0", 2);
    EXPECT_THAT(parcels(), ElementsAre("tape-item:0 tape-item:0|"));
    EXPECT_EQ(changes, 1);
    // The backend's answer replaces the record with equal content, which must not reach the
    // listeners as a change.
    deliverActions();
    EXPECT_EQ(changes, 1) << "The answer brought the same parcel";

    deliveries().saveObjectsDelivery(make<ObjectDeliveryInfo>(std::vector<std::string>{"gold-item:0"}));
    EXPECT_EQ(changes, 2);
    // The stored parcel is left alone and a copy is emptied. Saving a parcel without items under a
    // known id removes it, which is the third change.
    const auto opened = ObjectDeliveryInfo::copyOf(*deliveries().objectsDelivery()->objectDeliveryInfo.front());
    opened->deliveryItems.clear();
    deliveries().saveObjectsDelivery(opened);
    deliverActions();
    EXPECT_THAT(parcels(), ElementsAre("gold-item:0|"));
    EXPECT_EQ(changes, 3);
}

TEST_F(Parcels, WaitingItemsArriveAsOneParcel)
{
    logIn(playerWith({R"("waitingItems": ["gold-item:1"])"}));
    startGame();
    EXPECT_THAT(parcels(), ElementsAre("gold-item:1|")) << "What waited at the last quit arrives at the start";

    // While this is set, granted items are held back: they join the waiting list and don't count
    // as contained in a parcel.
    deliveries().sendToWaiting = true;
    grant("tape-item:0", 1);
    grant("gold-item:0", 1);
    EXPECT_FALSE(deliveries().isContainsOnObjectDeliveries("tape-item:0"));
    // Drops the actions of the grants, so the check below sees those of the sending alone.
    takeActions();
    deliveries().sendToWaiting = false;
    deliveries().sendWaitingItemsToTable();
    // The second call finds nothing waiting and must send nothing, so one remove and one save are
    // all that is left.
    deliveries().sendWaitingItemsToTable();
    EXPECT_THAT(takeActions(), ElementsAre("merge.table.object-delivery-remove", "merge.table.object-delivery-save"));
    deliverActions();
    // Two separate grants end up in one parcel, in the order in which they were granted.
    EXPECT_THAT(parcels(), ElementsAre("gold-item:1|", "tape-item:0 gold-item:0|"));
    EXPECT_TRUE(deliveries().isContainsOnObjectDeliveries("tape-item:0"));
}

TEST_F(Parcels, PlaceholdersFromTheBackendBecomeRealItems)
{
    const std::string placeholders = R"("deliveryItems": ["outdated:1", "adaptive-chest-item:0"])";
    logIn(playerWith({placeholders, placeholders, placeholders, placeholders}));
    startGame();
    deliverActions();
    // The chest placeholder turns into a wood chest in all four parcels, while the outdated item
    // keeps its id.
    EXPECT_THAT(parcels(), testing::AllOf(testing::SizeIs(4), testing::Each("outdated:1 wood-chest:0|")));
    // After the answer no action is left to send, so the replacement doesn't start over on its own
    // result.
    EXPECT_THAT(waitingActions(), IsEmpty());
}

TEST_F(Parcels, ARemovedItemStaysAwayAndWaitingOnesStay)
{
    // The item occurs twice in one parcel and alone in another, so removal has to take repeats and
    // also drop a parcel that it empties.
    logIn(playerWith({R"("deliveryItems": ["a:0", "b:0", "a:0"])", R"("deliveryItems": ["a:0"])"}));
    startGame();
    deliveries().sendToWaiting = true;
    grant("tape-item:0", 1);
    deliveries().removeItemFromAllObjectDeliveries("a:0");
    deliverActions();
    // The parcel with nothing but waiting items survives although its visible side is empty.
    EXPECT_THAT(parcels(), ElementsAre("|tape-item:0", "b:0|"));
}

TEST_F(Parcels, ContentsThatTheBoardIsOwedMoveIntoAParcel)
{
    logIn(R"({"mergeData": {"mergeTables": [{"id": "main", "revisionId": ")" + contentIdAt({})
        + R"(", "table": {"pendingContent": [{"item": "tape-item:0"}, {"item": "tape-item:0"}]}}]}})");
    startGame();
    // The check works on a clone, so both this copy and the controller's own table have to lose
    // the pending items.
    const auto workingTable = tableOf("main")->lastTable().value()->clone();
    deliveries().checkPendingContent(workingTable);
    // The first call has emptied the list, so repeating it must not make a second parcel or double
    // the items.
    deliveries().checkPendingContent(workingTable);
    deliverActions();
    EXPECT_THAT(parcels(), ElementsAre("tape-item:0 tape-item:0|"));
    EXPECT_THAT(workingTable->pendingContent, IsEmpty());
    EXPECT_THAT(tableOf("main")->pendingContent().value(), IsEmpty());
}

TEST_F(Parcels, PositionsStayOnTheDevice)
{
    logIn();
    startGame();
    // Both lists are empty because positions are stored by object id alone.
    const ObjectDeliveryInfo kept(std::vector<std::string>{}), opened(std::vector<std::string>{});
    deliveries().saveObjectsDeliveryPosition(kept.objectId, {1, 2, 3});
    deliveries().saveObjectsDeliveryPosition(opened.objectId, {1, 2, 3});
    // A later position for the same id replaces the earlier one.
    deliveries().saveObjectsDeliveryPosition(kept.objectId, {4.5f, 5, -6});
    deliveries().removeObjectDeliveryClientInfo(opened);

    // The new login brings no parcels along, so a position that is found afterwards can only come
    // from the device.
    restart();
    logIn();
    startGame();
    const auto position = deliveries().getObjectDeliveryClientInfo(kept.objectId);
    ASSERT_TRUE(position);
    EXPECT_EQ(position->currentPositionX, 4.5f);
    EXPECT_EQ(position->currentPositionZ, -6);
    EXPECT_FALSE(deliveries().getObjectDeliveryClientInfo(opened.objectId));

    // Positions are kept apart by table: the other controller doesn't know an id that was saved
    // for the main one.
    const auto second = tableOf("second")->objectDeliveryController();
    finish(second->onGameStart(electorsOf("second")));
    EXPECT_FALSE(second->getObjectDeliveryClientInfo(kept.objectId));
}

}
}
