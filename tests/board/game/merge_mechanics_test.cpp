/*
 * Checks the rules of merging and placing on tiny boards written as letters, without a scene or
 * views. layOut turns a grid into a world, a runner and the few helpers that the rules need; the
 * tests then question the helpers directly and draw the table back into letters to compare it.
 * Covered are the yield of a merge, items of several cells, the search for free cells, connected
 * figures, the moves a tutorial can demand, and how the runner passes events to its controllers.
 * Each call of layOut replaces all of the fixture's objects, so cells fetched earlier belong to
 * the old board.
 */
#include "board/game/merge_mechanics.h"

#include "backend/records/pending_action_mode.h"
#include "board/game/i_fly_bonus_controller.h"
#include "board/game/merge_find_figures.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/game/small_world.h"
#include "kit/play_test.h"

namespace quarrytide {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// The part of a running board that needs no view.
struct Mechanics : PlayTest {
    using Grid = SmallWorld::Grid;
    static constexpr auto at = &SmallWorld::at;
    // A size counts the cells beyond the base one: {0, 0} is a single cell and {1, 1} a square of
    // two by two.
    static constexpr MergeSize small{0, 0}, large{1, 1};

    void SetUp() override { logIn(); }
    // The runner comes first because each helper is made from it. updateAllPartOfCells comes last,
    // when the content is on the table and the mechanics exist.
    void layOut(Grid grid)
    {
        world = make<SmallWorld>(std::move(grid));
        runner = make<MergeGameRunner>(world);
        runner->table->refreshCellPositions(world->tableController()->mapInfo());
        mechanics = runner->mergeMechanics = make<MergeMechanics>(runner);
        runner->mergeFindFigures = make<MergeFindFigures>(runner);
        input = make<MergeMechanicsInputHandler>(runner);
        mechanics->updateAllPartOfCells();
    }
    Grid board() const { return world->draw(*runner->table); }
    Own<MergeCell> cell(int column, int row) const { return runner->table->getCell(at(column, row)); }
    static Own<MergeCellContent> fresh(char letter) { return MergeRules::createCellContent(SmallWorld::item(letter)); }

    // What a merge of this many items yields, in the letters of the grid.
    std::string yield(const Own<MergeCell>& dragged, const Own<MergeCell>& target, int items) const
    {
        std::string letters;
        // getMergeContent expects the number of items without the dragged one, hence the minus
        // one. A question mark in the result shows an item that is neither of the two expected
        // levels.
        for (const auto& content : mechanics->getMergeContent(dragged, target, items - 1))
            letters += content->item == SmallWorld::item('b') ? 'b'
                : content->item == SmallWorld::item('a')      ? 'a'
                                                              : '?';
        return letters;
    }

    Own<SmallWorld> world;
    Own<MergeGameRunner> runner;
    Own<MergeMechanics> mechanics;
    Own<MergeMechanicsInputHandler> input;
};

TEST(MergeRule, MakesOneOfThreeAndTwoOfFive)
{
    // For a number of merged items: how many of the next level arise, how many come back
    // unchanged, and how many groups of three and of five were used.
    struct Row {
        int items, next, back, threes, fives;
    };
    // Fives are taken first, each making two items, and then at most one three, making one. So 13
    // is 5 + 5 + 3 and gives 2 + 2 + 1 = 5. Nine is 5 + 3 with one left over: three items and one
    // back, although three threes would leave nothing.
    for (const Row row :
        {Row{3, 1, 0, 1, 0}, {4, 1, 1, 1, 0}, {5, 2, 0, 0, 1}, {6, 2, 1, 0, 1}, {7, 2, 2, 0, 1}, {8, 3, 0, 1, 1},
            {9, 3, 1, 1, 1}, {10, 4, 0, 0, 2}, {13, 5, 0, 1, 2}, {14, 5, 1, 1, 2}, {15, 6, 0, 0, 3}}) {
        SCOPED_TRACE(row.items);
        EXPECT_EQ(MergeMechanics::getLevelItems(row.items), (LevelItems{row.next, row.back}));
        EXPECT_EQ(MergeMechanics::getMergeCount(row.items), row.threes);
        EXPECT_EQ(MergeMechanics::getExtraMergeCount(row.items), row.fives);
    }
}

TEST_F(Mechanics, YieldTheNextLevelFirstAndThenWhatComesBack)
{
    layOut({"aaTxA"});
    EXPECT_EQ(yield(cell(0, 0), cell(1, 0), 2), "");
    // Seven is one five with two left over: two of the next level, then two returned. Callers can
    // rely on that order.
    EXPECT_EQ(yield(cell(0, 0), cell(1, 0), 7), "bbaa");
    EXPECT_EQ(yield(cell(2, 0), cell(1, 0), 4), "ba") << "A crown stands in for the target's item";
    EXPECT_EQ(yield(cell(1, 0), cell(2, 0), 3), "") << "but only when it is dragged.";
    EXPECT_EQ(yield(cell(0, 0), cell(3, 0), 3), "");
    EXPECT_EQ(yield(cell(0, 0), cell(4, 0), 3), "");

    // Six others and the dragged item make seven again, so indexes 2 and 3 are the returned items.
    // They are new contents with ids of their own, not the old objects put back.
    const auto contents = mechanics->getMergeContent(cell(0, 0), cell(1, 0), 6);
    EXPECT_NE(contents[2]->id, contents[3]->id);
    EXPECT_NE(contents[2]->id, cell(0, 0)->content()->id);
}

TEST_F(Mechanics, MakeOnlyOneOfEachHero)
{
    layOut({"..."});
    const auto& levels = ItemListBuilder::getGroup("mayor-hero")->items;
    const MergeItem* hero = *std::ranges::find(levels, SpecialItemType::Hero, &MergeItem::specialItemType);
    // This takes an item's level as its index in the group, so the piece is the level just below
    // the hero.
    const MergeItem* piece = levels[hero->level - 1];
    mechanics->putContent(cell(0, 0), MergeRules::createCellContent(piece));
    mechanics->putContent(cell(1, 0), MergeRules::createCellContent(piece));

    std::vector<const MergeItem*> ofFive;
    for (const auto& content : mechanics->getMergeContent(cell(0, 0), cell(1, 0), 4)) ofFive.push_back(content->item);
    // Five pieces would normally make two heroes. Here three of them make the only one, and the
    // other two come back as pieces.
    EXPECT_THAT(ofFive, ElementsAre(hero, piece, piece));

    // With the hero on the board and in the saved table, the same five pieces yield nothing at
    // all, so the merge doesn't use them up.
    mechanics->putContent(cell(2, 0), MergeRules::createCellContent(hero));
    mechanics->saveCurrentTable(PendingActionMode::SaveAndNotifyImmediately);
    EXPECT_THAT(mechanics->getMergeContent(cell(0, 0), cell(1, 0), 4), IsEmpty());
}

TEST_F(Mechanics, KeepTheCellsOfALargeItemTogether)
{
    layOut({"...", "..."});
    // Whichever of the four covered cells is asked, the answers must be those of the whole item,
    // and removing through it must clear all four. The item is put down anew in each round.
    for (const auto& handle : {cell(1, 0), cell(2, 0), cell(1, 1), cell(2, 1)}) {
        mechanics->putContent(cell(1, 0), fresh('L'));
        EXPECT_EQ(board(), (Grid{".L+", ".++"}));
        EXPECT_EQ(mechanics->getBasePoint(handle->coordinates), at(1, 0));
        // The centre is given in doubled coordinates, so that it stays a whole number: the corners
        // (1, 0) and (2, 1) add up to (3, 1), twice the middle (1.5, 0.5).
        EXPECT_EQ(mechanics->getCenterPointForCell(handle), MergePoint(3, 1));
        EXPECT_THAT(mechanics->getCellsOccupiedByGroup("large"), ElementsAre(cell(1, 0)));

        mechanics->removeContent(handle);
        EXPECT_EQ(board(), (Grid{"...", "..."}));
    }
}

TEST_F(Mechanics, FitALargeItemOnlyOnFreeOpenGroundOfOneHeight)
{
    for (const char obstacle : {'a', '^', '~', ' '}) {
        // The obstacle stands at column 1, row 1. A square based at column 0 or column 1 would
        // cover it, so column 2 is the first base that fits.
        layOut({"....", std::string{'.', obstacle} + ".."});
        EXPECT_EQ(mechanics->findNearestFreeCell(at(0, 0), large), cell(2, 0)) << "past '" << obstacle << "'";
    }
    // In three columns each square of two needs the middle one, and the wheat stands there. The
    // answer is null, which callers have to handle.
    layOut({".a.", "..."});
    EXPECT_EQ(mechanics->findNearestFreeCell(at(0, 0), large), nullptr);
}

TEST_F(Mechanics, TakeTheFirstOfEquallyNearCells)
{
    layOut({"x~x", ".a.", "x.x"});
    // Three free cells lie one step from the middle. Ties go row by row: column 0 of row 1 wins,
    // and once that is excluded column 2 of the same row comes before the cell in row 2.
    EXPECT_EQ(mechanics->findNearestFreeCell(at(1, 1), small), cell(0, 1));
    EXPECT_EQ(mechanics->findNearestFreeCell(at(1, 1), small, {at(0, 1)}), cell(2, 1));
    // The point lies far outside the board. The plain search accepts even the '~' cell, while the
    // search for filled cells skips it and takes the left of the two equally near golds.
    EXPECT_EQ(mechanics->findNearestCell(at(1, -9)), cell(1, 0));
    EXPECT_EQ(mechanics->findNearestFilledCell(at(1, -9)), cell(0, 0));
}

TEST_F(Mechanics, LeaveTheBoardAsItWasAfterAskingForSpace)
{
    const Grid start{"L+a", "++x"};
    layOut(start);
    const auto before = cell(0, 0)->content();
    // The points name the contents that would go, and the new ones are tried in the given order.
    // The large item goes back into its own square, and the small one takes the cell that the
    // wheat leaves.
    EXPECT_TRUE(mechanics->isEnoughSpace(at(0, 0), {at(0, 0), at(2, 0)}, {fresh('L'), fresh('b')}));
    EXPECT_EQ(board(), start);
    // In the reverse order the small item takes column 0 of row 0 first. Each square that is left
    // then includes either that cell or the gold, so the large item no longer fits. The trial has
    // to be undone after a failure as well.
    EXPECT_FALSE(mechanics->isEnoughSpace(at(0, 0), {at(0, 0), at(2, 0)}, {fresh('b'), fresh('L')}));
    EXPECT_EQ(board(), start);
    EXPECT_EQ(cell(1, 1)->content(), before);
}

TEST_F(Mechanics, FollowAFigureAlongEqualNeighboursOnly)
{
    layOut({
        "aaaxa",
        ".Aafa",
        "a.a.a",
        ".a.aa",
    });
    const auto figure = [&](MergePoint target, MergePoint dragged) {
        return runner->mergeFindFigures->getBasePoints(target, {dragged});
    };
    // The figure starts at the target and grows over shared edges only: the wheat at column 3, row
    // 3 touches it just at a corner and stays out. The dragged item isn't part of the result.
    EXPECT_THAT(figure(at(0, 0), at(4, 0)), ElementsAre(at(0, 0), at(1, 0), at(2, 0), at(2, 1), at(2, 2)));
    EXPECT_THAT(figure(at(0, 0), at(2, 0)), ElementsAre(at(0, 0), at(1, 0))) << "The dragged item is no bridge.";
    // A target without equal neighbours is a figure of one, whereas a target that is itself being
    // dragged gives none.
    EXPECT_THAT(figure(at(0, 2), at(0, 0)), ElementsAre(at(0, 2)));
    EXPECT_THAT(figure(at(0, 0), at(0, 0)), IsEmpty());
}

TEST_F(Mechanics, DescribeTheMovesThatATutorialCanAskFor)
{
    layOut({"aa.a", "xfA."});
    const auto merge = input->getMergeMoveInfo(at(3, 0), at(1, 0), false);
    ASSERT_TRUE(merge);
    EXPECT_EQ(merge->pointA, at(3, 0));
    EXPECT_EQ(merge->pointB, at(1, 0));
    EXPECT_FALSE(merge->onlyAPointIsAllowed);
    // The dragged item is not listed, so two entries mean a merge of three.
    EXPECT_THAT(merge->mergeWith, UnorderedElementsAre(at(0, 0), at(1, 0)));
    // In turn: the item's own cell, an empty cell, three items that don't match it, and a point
    // off the board. None of them may yield a move.
    for (const MergePoint to : {at(3, 0), at(2, 0), at(0, 1), at(1, 1), at(2, 1), at(9, 9)})
        EXPECT_FALSE(input->getMergeMoveInfo(at(3, 0), to, true)) << to.ToString();
    EXPECT_FALSE(input->getMergeMoveInfo(at(0, 0), at(1, 0), true)) << "Two items are no merge.";

    // Tapping an item is a move with one point only, so the second is set to nowhere. An empty
    // cell counts only if the last argument permits it.
    EXPECT_EQ(input->getMoveForContentInteraction(at(0, 1), true, false)->pointB, GameMoveInfo::nowhere);
    EXPECT_FALSE(input->getMoveForContentInteraction(at(1, 1), true, false));
    EXPECT_FALSE(input->getMoveForContentInteraction(at(2, 0), true, false));
    EXPECT_TRUE(input->getMoveForContentInteraction(at(2, 0), true, true));
}

TEST_F(Mechanics, CountPointerPermissionsAndForgetArrowsWithTheirContext)
{
    layOut({"."});
    // Until the permissions are cleared for the first time, every type asked about here is
    // allowed; from then on only the types added are.
    EXPECT_TRUE(mechanics->isAllowedPointer(SpecialItemType::Dull));
    mechanics->clearAllowedPointer();
    mechanics->addAllowedPointer(SpecialItemType::Crops);
    mechanics->addAllowedPointer(SpecialItemType::Crops);
    // The type was added twice, so one removal must leave it allowed. Two tutorials can thus hold
    // the same permission without ending each other's.
    mechanics->removeAllowedPointer(SpecialItemType::Crops);
    EXPECT_TRUE(mechanics->isAllowedPointer(SpecialItemType::Crops));
    EXPECT_FALSE(mechanics->isAllowedPointer(SpecialItemType::Hero));

    const auto arrow = SceneObject::create("Arrow");
    const auto context = make<ManualSubjectContext>();
    mechanics->addOtherActiveArrow(context, arrow->addComponent<Component>());
    mechanics->changeArrowsState(false);
    EXPECT_FALSE(arrow->activeSelf());
    EXPECT_TRUE(mechanics->isArrowsBlocked.value());
    // Hiding an arrow doesn't take it off the list; only the end of its context does that.
    EXPECT_EQ(mechanics->otherActiveArrowCount(), 1);
    context->unsubscribeAll();
    EXPECT_EQ(mechanics->otherActiveArrowCount(), 0);
}

// It writes down its type whenever it hears of a merge or a tap.
struct NotingFlyBonus final : IFlyBonusController {
    NotingFlyBonus(FlyBonusType type, std::vector<FlyBonusType>& notes)
        : type(type)
        , notes(notes)
    {
    }
    // The notes belong to the test and are shared by all the controllers, which is what makes
    // their order visible. They must outlive the controllers.
    const FlyBonusType type;
    std::vector<FlyBonusType>& notes;

    FlyBonusType flyBonusControllerType() const override { return type; }
    // The answer ignores the type that was tapped and depends on the controller alone, so
    // ExtraObject refuses each tap.
    bool isCorrectFlyBonus(FlyBonusType) const override { return type != FlyBonusType::ExtraObject; }
    void clickedOnBonus(Ref<FlyBonusRenderer>) override { notes.push_back(type); }
    bool onMergeMove(const std::vector<Own<MergeCellContent>>&, const Own<MergeCell>&) override
    {
        // emplace_back returns the new element, so the call is noted first and then answered. Only
        // ExtraObject claims to have launched something.
        return notes.emplace_back(type) == FlyBonusType::ExtraObject;
    }

    // It launches nothing.
    const Items none;
    BehaviorSubject<bool> launched;
    Ref<MergeGameRunner> gameRunner() const override { return {}; }
    BackendTime nextLaunchTime() const override { return {}; }
    IBehaviorSubjectReadonly<bool> isFlyBonusLaunched() const override { return launched; }
    std::vector<Ref<FlyBonusRenderer>> activeRenderers() const override { return {}; }
    const Items& flyBonusItemsList() const override { return none; }
    bool hasAvailableBonuses() const override { return false; }
    void onInit(Items) override { }
    void onGameStart(Ref<MergeGameRunner>) override { }
    bool recalculateExtraObject(const Own<MergeCellContent>&, MergePoint) override { return false; }
    void setNextLaunchTime(int64_t) override { }
    void launchFlyBonus() override { }
    void launchFlyBonus(Vector3, const ExtraObjectInfo&) override { }
    void launchFlyBonus(FlySaleType, std::function<void()>) override { }
    void saleBought(FlySaleType) override { }
    void createHintArrow() override { }
};

TEST_F(Mechanics, OfferAMergeToFlyingBonusesUntilOneLaunchesAndATapToAllThatAcceptIt)
{
    using enum FlyBonusType;
    layOut({"a"});
    std::vector<FlyBonusType> notes;
    for (const auto type : {FlyBonus, ExtraObject, FlySale})
        runner->worldBundle->addFlyBonusController(make<NotingFlyBonus>(type, notes));

    EXPECT_TRUE(runner->triggerOnFlyBonusMergeMove({fresh('b')}, cell(0, 0)));
    // ExtraObject answers true, so FlySale, registered after it, isn't asked. The exchange empties
    // the notes for the tap.
    EXPECT_THAT(std::exchange(notes, {}), ElementsAre(FlyBonus, ExtraObject));
    // A tap doesn't stop at the first taker: both controllers that accept it are told, and
    // ExtraObject, which refuses, is passed over.
    runner->triggerOnFlyBonusClick({}, FlySale);
    EXPECT_THAT(notes, ElementsAre(FlyBonus, FlySale));
}

TEST_F(Mechanics, FindTheFirstControllerOfAnInterfaceAndReportAMissingOne)
{
    layOut({"."});
    // A second controller of the same interface is added after the world's own. The lookup must
    // still find the earlier one.
    runner->worldBundle->addController<IMergeTableController>(make<SmallWorld>(Grid{"."})->tableController());
    EXPECT_EQ(runner->getController<IMergeTableController>(), world->tableController());

    // A missing controller is reported as an error but doesn't throw: the level falls back to 0,
    // and the lookup of a fly bonus returns null.
    expectError("Try get not registered controller IExperienceController");
    EXPECT_EQ(runner->currentPlayerLevel(), 0);
    expectError("Try get not registered fly bonus controller ObjectDelivery");
    EXPECT_EQ(runner->getFlyBonusController(FlyBonusType::ObjectDelivery), nullptr);
}

}

}
