/*
 * Checks parcels as the player meets them on the board: they appear, are tapped, dragged and
 * pointed at. Granting goes through the game's own extension and then one step, after which
 * shown() has the renderers and stored() the records behind them. A tap moves items from the
 * record to free cells, and a parcel without items disappears from both. Several tests end the
 * game and start it again to see that board, parcel and position still agree.
 */
#include "backend/player/merge_api.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/rules/controllers_extensions.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/input/collider.h"
#include "features/delivery/merge_object_delivery_logic.h"
#include "features/delivery/object_delivery_controller.h"
#include "features/delivery/object_delivery_renderer.h"
#include "kit/board_test.h"
#include "popups/discoveries/discoveries_manager.h"
#include "shell/widgets/state_layout.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class ParcelsOnBoard : public BoardTest {
public:
    static MergeObjectDeliveryLogic& logic() { return *runner().mergeObjectDeliveryLogic; }
    static const auto& shown() { return logic().launchedObjectDeliveriesFlyRenderers; }
    static const auto& stored()
    {
        return runner().tableController->objectDeliveryController()->objectsDelivery()->objectDeliveryInfo;
    }
    // Looks at the first renderer without a check, so at least one parcel must be shown when this
    // or layout() or arrow() is called.
    static Ref<SceneObject> parcel() { return shown().front()->itemWidget->object(); }
    static std::string layout() { return shown().front()->itemWidget->objectDeliveryState->activeState(); }
    static Ref<TutorialArrow> arrow() { return parcel()->componentInChildren<TutorialArrow>(); }

    void grant(const std::vector<MergeItemQuantity>& items)
    {
        ControllersExtensions::addItemsToObjectDelivery(runner(), items);
        step();
    }
};

TEST_F(ParcelsOnBoard, ATapReleasesWhatFitsAndTheEmptyParcelGoes)
{
    // A single free cell in the middle lets the first tap release exactly one item, the first in
    // the list.
    play({"xxxxx", "xxxxx", "xx.xx", "xxxxx", "xxxxx"});
    grant({{"wheat-crops:2", 1}, {"wheat-crops:1", 1}, {"wheat-crops:0", 1}});
    tapOnBoard(parcel());
    EXPECT_EQ(board()[2], "xxcxx");
    EXPECT_EQ(takeMoves(), "ObjectDeliveryProduceItems");
    EXPECT_TRUE(DiscoveriesManager::Instance().isKnownItem("wheat-crops:2"));
    EXPECT_THAT(stored().front()->deliveryItems, ElementsAre("wheat-crops:1", "wheat-crops:0"));
    EXPECT_EQ(layout(), "ObjectDeliveryTwo");

    // Clears what the first tap sent, so the next check proves that a tap without room sends
    // nothing.
    takeActions();
    tapOnBoard(parcel());
    EXPECT_THAT(takeActions(), IsEmpty());
    EXPECT_TRUE(shows("Not enough space!"));

    // One freed cell lets out one more item, and the look of the parcel follows the count that is
    // left.
    runner().mergeMechanics->destroyItem(runner().table->getCell(Cell(0, 0).point()));
    tapOnBoard(parcel());
    EXPECT_EQ(layout(), "ObjectDeliveryOne");

    runner().mergeMechanics->destroyItem(runner().table->getCell(Cell(1, 0).point()));
    // The point is noted before the tap, since the parcel may be gone when the second tap needs
    // it.
    const Spot spot = parcel();
    tapOnBoard(parcel());
    tap(spot.point); // The parcel is still shrinking.
    wait(0.4);
    // The last two items lie in the cells that were freed, each of them once in spite of the extra
    // tap.
    EXPECT_EQ(board()[0], "baxxx");
    EXPECT_THAT(stored(), IsEmpty());
    EXPECT_FALSE(find("ObjectDeliveryIsoNode"));
}

TEST_F(ParcelsOnBoard, AKillAfterATapNeitherLosesNorDoublesAnItem)
{
    play({"xxxxx", "xxxxx", "xx.xx", "xxxxx", "xxxxx"});
    grant({{"wheat-crops:0", 3}});
    tapOnBoard(parcel());
    // The game ends right after the tap, with no wait in between. One item on the board and two in
    // the parcel still make the three that were granted.
    killGame();
    playOn();
    EXPECT_EQ(board()[2], "xxaxx");
    EXPECT_THAT(shown().front()->objectDelivery->deliveryItems, SizeIs(2));
}

TEST_F(ParcelsOnBoard, NewOnesAppearInViewAndApart)
{
    play();
    grant({{"wood-chest:0", 1}});
    grant({{"gold-item:2", 1}, {"tape-item:3", 2}});
    ASSERT_THAT(shown(), SizeIs(2));
    // The second parcel must not cover the first, so their places differ by at least 3.
    EXPECT_GE((shown()[0]->currentPosition() - shown()[1]->currentPosition()).length(), 3);
    wait(1);
    screenshot("two");

    // However far the camera goes, a parcel comes to where the player looks.
    for (const Cell corner : {Cell{-60, 0}, Cell{60, 0}, Cell{0, -60}, Cell{0, 60}}) {
        while (!shown().empty()) logic().spawnObjectDeliveryItems(shown().front());
        // By now the earlier parcels have been emptied, so parcel() below means the one that is
        // granted for this corner.
        lookAt(corner);
        grant({{"gold-item:0", 1}});
        const Vector2 seenAt = runner().userInput->cam()->worldToViewport(parcel()->worldPosition());
        EXPECT_TRUE(Rect(0, 0, 1, 1).contains(seenAt)) << seenAt.x << ", " << seenAt.y;
    }
}

TEST_F(ParcelsOnBoard, ADraggedParcelKeepsItsPlaceOverARestart)
{
    play();
    grant({{"gold-item:0", 1}});
    const Vector3 before = shown().front()->currentPosition();
    drag(parcel(), Spot(parcel()).point + Vector2{150, 200});
    const Vector3 after = shown().front()->currentPosition();
    EXPECT_GT((after - before).length(), 2);
    // Dragging isn't a tap: the parcel moves but keeps its item.
    EXPECT_THAT(stored(), SizeIs(1));

    restart();
    playOn();
    // The place comes back from storage after the restart, hence the narrow tolerance.
    EXPECT_NEAR(shown().front()->currentPosition().x, after.x, 0.001);
    EXPECT_NEAR(shown().front()->currentPosition().z, after.z, 0.001);
}

TEST_F(ParcelsOnBoard, AnIdleParcelGetsAnArrowUntilItIsTouched)
{
    play();
    grant({{"gold-item:0", 1}});
    // Announces the unchanged player again, which makes the game look at the idle time; the arrow
    // comes and goes on such an update.
    const auto updatePlayer = [] { MergeApi::Instance().updatePlayer(MergeApi::Instance().currentPlayer()); };
    later(59);
    updatePlayer();
    EXPECT_FALSE(arrow());
    // Together 61 seconds, just past the minute after which the arrow is due; at 59 there was
    // none.
    later(2);
    updatePlayer();
    EXPECT_TRUE(arrow());
    EXPECT_EQ(runner().mergeMechanics->otherActiveArrowCount(), 1);
    wait(0.5);
    screenshot("arrow");

    EXPECT_FALSE(parcel()->component<Collider>()->covers(parcel()->toWorld(Vector2{80, 80}))) << "Beside the box";
    // With collection forbidden the tap leaves the item inside, so the arrow goes because of the
    // touch and not because the parcel was emptied.
    logic().allowCollection = false;
    tapOnBoard(parcel());
    EXPECT_THAT(stored(), SizeIs(1));
    updatePlayer();
    EXPECT_FALSE(arrow());
    EXPECT_EQ(runner().mergeMechanics->otherActiveArrowCount(), 0);
}

}
}
