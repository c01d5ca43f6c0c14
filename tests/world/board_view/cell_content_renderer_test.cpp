/*
 * Checks what a cell's view carries besides its picture: a pointer, a hint arrow, the overlay of a
 * selected tile, and subscriptions to events and timers. SetUp plays a board with one item and
 * creates the view under test from a second registry, filled with plain pointers in a small and a
 * big size. The tests show and hide these and watch how the arrow makes room, which callbacks are
 * heard and what is left after clearing. Pointer and arrow depend on each other, so tests that use
 * both remove them in between or check the effect of one on the other.
 */
#include "view_test.h"

#include "board/game/merge_mechanics.h"
#include "engine/input/collider.h"
#include "runtime/subjects/behavior_subject.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/board_view/arrow_type.h"
#include "world/board_view/tiles.h"
#include "world/pointers/item_pointer.h"

namespace quarrytide {

namespace {
// Has just what these tests need of a pointer: a size, which decides where the arrow goes, and a
// background whose depth can be compared with the arrow's.
class BarePointer : public ItemPointer {
public:
    template <CellPointerSize size>
    static Template prefab()
    {
        // The size is part of the name, as the template is found by it; with one name for both,
        // small and big would get in each other's way.
        const std::string name = "BarePointer" + std::to_string(static_cast<int>(size));
        Template::add(name, [](Ref<SceneObject> root) {
            const auto pointer = root->addComponent<BarePointer>();
            pointer->background = SceneObject::create("Frame", root)->addComponent<Sprite>();
            pointer->setPointerSize(size);
        });
        return Template(name);
    }
};
}

// The view belongs to a registry of the test's own, so it has these pointers whatever the world's features register.
class ContentView : public ViewTest {
public:
    static constexpr auto small = CellPointerType::Hero, big = CellPointerType::Build;

    void SetUp() override
    {
        // Has to come first: the root, the runner and the overlay renderers below all come from
        // the board that is played here.
        play({"a"});
        const auto root = only<IsoMergeBasicAnimation>();
        registry = make<TableContentRenderer>(root, Ref(&runner()), root->tiles);
        for (const auto type : {MergeOverlayType::CellItem, MergeOverlayType::SelectedTile})
            registry->registerOverlayRenderer(type, views().getOverlayRenderer(type));
        registry->registerPointer(small, BarePointer::prefab<CellPointerSize::Small>());
        registry->registerPointer(small, BarePointer::prefab<CellPointerSize::Big>()); // The first one stays.
        registry->registerPointer(big, BarePointer::prefab<CellPointerSize::Big>());
        // The timer's pointer is the world's own, because the arrow treats it differently from the
        // plain ones.
        registry->registerPointer(CellPointerType::Timer, views().getPointerPrefab(CellPointerType::Timer));
        view = registry->createCellContentRenderer(cellAt({0, 0}), Cell{0, 0}.point());
    }
    void TearDown() override
    {
        // The registry refers to the board's root and runner, so it goes before they are torn
        // down.
        registry = nullptr;
        ViewTest::TearDown();
    }

    Ref<ItemPointer> show(CellPointerType type) { return view->createOrGetPointer<ItemPointer>(type, true); }

    Own<TableContentRenderer> registry;
    View view;
};

TEST_F(ContentView, ShowsOnePointerAtATimeUnlessATutorialKeepsIt)
{
    int changes = 0;
    view->onActivePointerChange.subscribe(view->context, [&] { ++changes; });
    const auto first = show(small);
    bool hasEnded = false;
    // Bound to the pointer's own context, so it tells whether the pointer's subscriptions end when
    // another pointer takes its place.
    first->context()->registerSubscription([&] { hasEnded = true; });
    // Asking for the pointer that is already shown returns the same one and reports no change.
    EXPECT_EQ(show(small), first);
    EXPECT_EQ(changes, 1);

    const auto second = show(big);
    EXPECT_FALSE(first->object()->active());
    EXPECT_TRUE(hasEnded);
    EXPECT_TRUE(view->isActivePointer(second));

    // This is how a tutorial keeps a pointer: hidePointer then does nothing until the flag is set
    // again.
    view->canHidePointer = false;
    view->hidePointer();
    EXPECT_TRUE(second->object()->active());
    view->canHidePointer = true;
    view->hidePointer();
    EXPECT_FALSE(second->object()->active());
    EXPECT_EQ(view->activePointerType(), CellPointerType::None);

    // The replaced pointer was hidden and not destroyed, so the same object comes back.
    EXPECT_EQ(show(small), first);
    view->flyAndAttach(placeOf({1, 1}));
    // The pointer goes along with its view and names the new cell.
    EXPECT_EQ(first->cellCoordinates(), (Cell{1, 1}.point()));
}

TEST_F(ContentView, ClearingLeavesOnlyThePicture)
{
    const auto pointer = show(small);
    view->tryCreateSelectedTile();
    const auto arrow = view->createHintArrow(ArrowType::ItemAndNearPointer);
    Subject<> event;
    int calls = 0;
    view->subscribeToCellEvent(view->context, event, [&](Own<MergeCell>) { ++calls; });

    view->clearContentRenderer();
    // The subscription belonged to the view's context, so after the clearing nobody hears this
    // event.
    event.emit();
    EXPECT_EQ(calls, 0);
    EXPECT_FALSE(pointer);
    EXPECT_FALSE(arrow);
    EXPECT_FALSE(view->getOverlay(MergeOverlayType::SelectedTile));
    EXPECT_TRUE(pictureOf(view).object()->active());
    // The view itself is still the one registered for the item, and it can get a new pointer.
    EXPECT_EQ(registry->getContentRenderer(contentAt({0, 0})), view);
    EXPECT_TRUE(show(small)->object()->active());
}

TEST_F(ContentView, HearsOfEventsAndTimersWhileItsCellHoldsSomething)
{
    BehaviorSubject<int> value;
    std::string heard;
    // A handler that also takes the view is called only while there is something in the cell at
    // cellCoordinates. The one that takes just the cell is called for an empty cell too.
    view->subscribeToCellEvent(view->context, value, [&](Own<MergeCell>, View) { heard += "full "; });
    view->subscribeToCellEvent(view->context, value, [&](Own<MergeCell>) { heard += "any "; });
    value.setValue(1);
    view->cellCoordinates = Cell{1, 0}.point();
    value.setValue(2);
    // The first value reaches both handlers, and the second, with the view at the empty {1, 0},
    // just the latter. The value from before the subscription is not reported.
    EXPECT_EQ(std::exchange(heard, ""), "full any any ");

    view->cellCoordinates = Cell{0, 0}.point();
    view->subscribeItemTimeEndEvent(BackendTime::Now() + 1000, [&](Own<MergeCell>, View) { heard += "first "; });
    view->subscribeItemTimeEndEvent(BackendTime::Now() + 3000, [&](Own<MergeCell>, View) { heard += "second "; });
    wait(2.9);
    // The first handler asked for an earlier time than the second, yet it is still silent after
    // 2.9 seconds. Both are then called in the order in which they subscribed.
    EXPECT_EQ(heard, "");
    wait(3);
    EXPECT_EQ(heard, "first second ");
}

TEST_F(ContentView, ItsArrowMakesRoomForThePointer)
{
    using enum ArrowType;
    struct Case {
        ArrowType type;
        CellPointerType pointer;
        std::optional<Vector2> position; // None for a hidden arrow.
        float angle = 0;
    };
    // Beside a small pointer the arrow stands at x 50 and leans by 35 degrees, beside a big one at
    // x 90 and by 45. Next to the timer it is hidden.
    for (const Case& sample : {Case{ItemWithoutPointer, small}, {ItemAndNearPointer, small, Vector2{50, 110}, -35},
             {ItemAndNearPointer, big, Vector2{90, 110}, -45}, {ItemAndNearPointer, CellPointerType::Timer},
             {ItemAndPointer, big}, {None, big, Vector2{}}}) {
        SCOPED_TRACE(static_cast<int>(sample.type) * 100 + static_cast<int>(sample.pointer));
        const Vector2 offset{7, 3};
        const auto arrow = view->createHintArrow(sample.type, offset);
        if (sample.pointer != CellPointerType::None) show(sample.pointer);
        EXPECT_EQ(arrow->object()->active(), sample.position.has_value());
        // The offset is added to the place that the pointer leaves free: {50, 110} and {7, 3} give
        // {57, 113}.
        if (sample.position) EXPECT_EQ(Vector2(arrow->object()->localPosition()), *sample.position + offset);
        EXPECT_EQ(arrow->angle, sample.angle);
        if (const auto pointer = as<ItemPointer>(view->activePointer()))
            EXPECT_GT(arrow->arrowSprite->depth, pointer->background->depth);
        // Both go, so that the next case begins with a bare view.
        view->destroyHintArrow();
        view->hidePointer();
    }
}

TEST_F(ContentView, ItsArrowNeverFloatsAboveThePicture)
{
    const auto arrow = view->createHintArrow(ArrowType::ItemWithoutPointer, {-70, 100})->object();
    const auto outline = view->object()->componentInChildren<PolygonCollider>();
    EXPECT_FALSE(outline->covers(arrow->worldPosition()));
    // The arrow was asked to float high up at the side. It is lowered until the picture's outline
    // is no more than 30 below it.
    EXPECT_TRUE(outline->covers(arrow->toWorld({0, -30})));
    view->destroyHintArrow();

    const auto low = view->createHintArrow(ArrowType::ItemWithoutPointer, {7, -80})->object();
    // There is a lower limit as well: the y of -80 is raised to 5, while the x stays as asked.
    EXPECT_EQ(Vector2(low->localPosition()), (Vector2{7, 5}));
}

TEST_F(ContentView, ItsArrowWaitsForAnimationsAndEndsWithItsCondition)
{
    MergeMechanics& mechanics = *runner().mergeMechanics;
    bool isDone = false;
    const auto arrow = view->createHintArrow(ArrowType::ItemAndPointer, {}, [&] { return isDone; });
    // A view has one arrow at a time. A second request returns the present one, even for another
    // type, and the count stays at 1.
    EXPECT_EQ(view->createHintArrow(ArrowType::None), arrow);
    EXPECT_EQ(mechanics.cellsWithActiveArrowCount(), 1);
    // Either flag alone hides the arrow, and clearing it brings the same arrow back.
    for (BehaviorSubject<bool>* flag : {&view->currentContent->isOnAnimation, &mechanics.isArrowsBlocked}) {
        flag->setValue(true);
        EXPECT_FALSE(arrow->object()->active());
        flag->setValue(false);
        EXPECT_TRUE(arrow->object()->active());
    }

    show(big);
    isDone = true;
    EXPECT_FALSE(view->canShowAutoHintArrow());
    // The condition is met by now, so the end of the pointer destroys the arrow where it would
    // otherwise show it again.
    view->hidePointer();
    EXPECT_FALSE(arrow);
    EXPECT_EQ(mechanics.cellsWithActiveArrowCount(), 0);
    // If the condition is met from the start, no arrow is made at all.
    EXPECT_FALSE(view->createHintArrow(ArrowType::ItemAndPointer, {}, [] { return true; }));
}

}
