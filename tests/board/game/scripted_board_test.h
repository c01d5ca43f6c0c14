/*
 * Opens a scene whose world has a chosen list of features, and records the hook calls that two of
 * them receive. playScripted deals the grid first, and visit then opens the scene with a new world
 * that shares the usual one's bundle, table controller, icon storage and tasks controller. The
 * recorded hooks go through hear, which appends a line to `heard` and lets the entry of `script`
 * under that line act and answer. Both are static and are cleared for each test, as the features
 * have no link to the test object.
 */
#pragma once

#include "board/game/base_animation_extension.h"
#include "board/game/base_logic_extension.h"
#include "board/game/core_feature.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_item.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_move_result.h"
#include "engine/core/enum_name.h"
#include "kit/board_test.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/merge_world_controller.h"

namespace quarrytide {

// Plays on the main island with three features: Core, and then the test's own "A" and "B". These two accept every item
// but gold. They write down each hook that reaches them, as in "A.onCellClick First", and run what the test has put
// into `script` under that line.
class ScriptedBoardTest : public BoardTest {
public:
    using Step = std::function<bool()>; // Its answer is the hook's.

    static inline std::vector<std::string> heard;
    // The key is the whole line with feature and argument, so a step for "A.onCellClick First" is
    // not run for B or for another click type.
    static inline std::map<std::string, Step> script;
    // It is read after the step has returned true, so the step itself may still set it.
    static inline CustomMergeResult customMergeAnswer; // What a scripted performCustomMerge decides.

    ScriptedBoardTest()
    {
        heard.clear();
        script.clear();
    }
    // This runs before the base class's destructor, so a hook that fires during that teardown
    // finds no step with references into the finished test.
    ~ScriptedBoardTest() override { script.clear(); }

    void playScripted(const Grid& grid, const PlayerDescription& description = {})
    {
        play(grid, description);
        visit<ChooseLevelScene>();
        // What dealing the grid and opening the scene produced is dropped here. `heard` is not
        // emptied, so the lines of the opening, such as "A.initExtension", can still be taken.
        takeMoves();
        takeActions();
    }

    // The lines since the last call that hold one of these words.
    static std::vector<std::string> takeHeard(const std::vector<std::string>& words)
    {
        // The whole record is emptied, so lines without any of the words are lost to later calls
        // too. With "A.onCellClick First" and "A.onCellUpdated" heard, asking for "onCellClick"
        // returns the first and drops the second. An empty list of words returns nothing.
        auto lines = std::exchange(heard, {});
        std::erase_if(lines, [&](const std::string& line) {
            return std::ranges::none_of(words, [&](const auto& word) { return line.find(word) != std::string::npos; });
        });
        return lines;
    }

    static MergeMechanics& mechanics() { return *runner().mergeMechanics; }
    static Own<MergeCell> cellAt(Cell cell) { return runner().table->getCell(cell.point()); }

    // Opens a world's scene with the three features in place of its own.
    template <class Scene>
    void visit()
    {
        const MergeWorldController::FeatureFactories features{make<CoreFeatureFactory>(),
            make<Factory<'A', FeatureId::Remove>>(), make<Factory<'B', FeatureId::BuildBundle>>()};
        const Own<IMergeWorldController> usual = Scene::world();
        // Sharing the usual bundle keeps the controllers registered there within reach of the new
        // world.
        const auto world = make<MergeWorldController>(usual->worldBundle(), features);
        world->setScene<Scene>(Scene::SCENE);
        world->setWorldIconStorage(usual->worldIconStorage());
        world->init(GlobalSubjectContext::Instance(), usual->tableController());
        world->setTasksController(usual->tasksController()); // It has been started already.

        const Ref<GameScene> old = scene();
        Scene::openScene(make<typename Scene::Params>(), Scene::SCENE, world, {});
        // The old scene has to be gone first, or the wait for a scene could be met by the one
        // being closed.
        ASSERT_TRUE(waitUntil([&] { return !old; }));
        ASSERT_TRUE(waitForScene());
    }

private:
    static bool hear(char feature, const std::string& hook, bool usualAnswer = false)
    {
        // The parentheses make a string out of "." and the hook first. Without them the char would
        // be added to the literal's address.
        const std::string line = feature + ("." + hook);
        // The line is written before its step runs, so hooks that the step sets off are listed
        // after it. A step must leave its own entry in `script` alone while it runs.
        heard.push_back(line);
        return script.contains(line) ? script.at(line)() : usualAnswer;
    }

    // The using declaration keeps the base's other overloads of onNewContentCreated visible, which
    // the override below would hide.
    template <char name>
    struct Rules final : BaseLogicExtension {
        using Content = const Own<MergeCellContent>&;
        using BaseLogicExtension::onNewContentCreated;

        void initExtension(Ref<MergeGameRunner> runner) override
        {
            // The base is set up first, so a step under "initExtension" already finds it
            // connected.
            BaseLogicExtension::initExtension(runner);
            hear(name, "initExtension");
        }
        void initFeatureConnections() override { hear(name, "initFeatureConnections"); }
        bool isCorrectFeature(Content content) const override { return content->item->groupId != "gold-item"; }
        bool onMoveEnd(const MergeMoveResult& move) override
        {
            return hear(name, "onMoveEnd " + enumName(move.moveType));
        }
        bool triggerInGameRoutes(InGameRoutesMoveType type, Ref<ISubjectContext>) override
        {
            return hear(name, "routes " + enumName(type));
        }
        bool onCellClick(const Own<MergeCell>&, CellClickType type, Ref<CellContentRenderer>) override
        {
            // Without a step a click is answered with true, while the other bool hooks that are
            // recorded answer false.
            return hear(name, "onCellClick " + enumName(type), true);
        }
        bool processInvalidPointDrop(const Own<MergeCell>&, Content, MergePoint) override
        {
            return hear(name, "processInvalidPointDrop");
        }
        CustomMergeResult performCustomMerge(const Own<MergeCell>&, const Own<MergeCell>&) override
        {
            return hear(name, "performCustomMerge") ? customMergeAnswer : CustomMergeResult::Unknown;
        }
        void onNewContentCreated(Content, Content content, RefererCategory, Ref<CellContentRenderer>) override
        {
            hear(name, "onNewContentCreated " + content->item->serializeId());
        }
        bool rechargeCell(const Own<MergeCell>&) override { return hear(name, "rechargeCell"); }
    };

    // These hooks return nothing, so a step's answer is ignored here and only its effects count.
    template <char name>
    struct Look final : BaseAnimationExtension {
        void initAnimation(Ref<MergeGameRunner> runner) override
        {
            BaseAnimationExtension::initAnimation(runner);
            hear(name, "initAnimation");
        }
        void onCellUpdated(const Own<MergeCell>&, Ref<CellContentRenderer>) override { hear(name, "onCellUpdated"); }
        void changeItemPhase(const Own<MergeCell>&, ItemPhaseType type) override
        {
            hear(name, "changeItemPhase " + enumName(type));
        }
    };

    // One letter names both halves of a feature, so its rules and its animations write lines with
    // the same prefix.
    template <char name, FeatureId id>
    using Factory = ItemFeatureFactory<ItemFeature<id, Rules<name>, Look<name>>>;
};

}
