/*
 * Changes scenes and opens pop-ups that write their lifecycle calls into one shared list, so that
 * the order of the calls can be checked as well as the outcome. The fixture registers the scenes
 * and pop-ups by name; load() starts a loading without waiting for it, and open() waits for the
 * note that ends it. Tests that care only about later notes clear the list after open(). Fades,
 * depths and the queue of flows are checked by waiting a known time and then looking, so the waits
 * within a test build on each other.
 */
#include "data/loading/loading_task_runner.h"
#include "engine/core/waits.h"
#include "engine/ui/panel.h"
#include "kit/game_test.h"
#include "runtime/util/scene_object_extensions.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

// Notes what happens to it, in order.
std::vector<std::string> notes;

class NotedScene : public GameScene {
public:
    PurchaseReferer referer() const override { return {}; }
    Own<InGameEventInfo> inGameEventInfo() const override { return make<InGameEventInfo>(); }
    std::string sceneName() const override { return object()->name(); }
    void note(const std::string& what) const { notes.push_back(object()->name() + " " + what); }
    // Reads myDepth itself because no depth has been announced yet: a scene notes 20 here and is
    // told its real depths afterwards.
    void onAwake() override { note("awakes at " + std::to_string(myDepth)); }
    void onStartBeforeVisible() override { note("is about to show"); }
    void onSetSceneDepth(int depth) override { note("has depth " + std::to_string(depth)); }
    void onStartFullyVisible() override { note("shows"); }
    void onBeforeDestroy() override { note("goes"); }
};
class OtherScene : public NotedScene { };

// Has something to do before it can show itself.
class SlowScene : public NotedScene {
    Own<ILoadingTaskV2> getBeforeStartLoadingTask() override
    {
        // The second this takes is what the checks in ASceneLoadsUnseen are placed around.
        return LoadingTaskV2::create("plant trees", []() -> Task<> { co_await delay(1000); });
    }
};

class NotedPopUp : public PopUp {
public:
    static void create(const std::string& name, std::function<void(Ref<NotedPopUp>)> callback = {})
    {
        // The pop-up belongs to the scene that is active at the call, so a scene has to be open
        // first. The callback gets the pop-up before its start() runs.
        openPopUp<NotedPopUp>(GameScene::activeScene(), name, std::move(callback));
    }
    void start() override { notes.push_back(object()->name() + " starts"); }
};

struct ScenesTest : GameTest {
    ScenesTest()
    {
        // The list is global and outlives the fixture, so the notes of the test before would
        // otherwise stand at its head.
        notes.clear();
        for (const auto* name : {"Beach", "Forest"}) addScene<NotedScene>(name);
        addScene<OtherScene>("Other");
        // Pop-ups are registered under a name just as scenes are, which is what lets a test ask
        // for a scene's name as a pop-up.
        for (const auto* name : {"Letter", "Map"})
            Scenes::add(name, [](Ref<SceneObject> root) {
                root->addComponent<Panel>();
                root->addComponent<NotedPopUp>();
            });
    }
    template <class T>
    static void addScene(const std::string& name)
    {
        Scenes::add(name, [](Ref<SceneObject> root) {
            // depthOf() and the checks of alpha look for the panel under the scene's name, so it
            // has to sit on the root itself.
            root->addComponent<Panel>();
            root->addComponent<T>();
        });
    }
    // Only starts the loading; nobody awaits it, so the caller has to wait before looking at the
    // outcome. init gets the scene before it awakes.
    static Own<LoadingTaskRunner> load(const std::string& name, std::function<void(Ref<NotedScene>)> init = {})
    {
        // name is captured by value because the callback runs after this function has returned.
        const auto runner = make<LoadingTaskRunner>("Test",
            GameScene::getBasicOpenSceneLoadingTask<NotedScene>(
                name, std::move(init), [name] { notes.push_back(name + " is open"); }));
        forget(runner->execute());
        return runner;
    }
    Ref<GameScene> open(const std::string& name)
    {
        load(name);
        // Looks at the last note alone. An older note about the same scene further up the list
        // doesn't count, but one that is still the last would end the wait at once.
        EXPECT_TRUE(waitUntil([&] { return !notes.empty() && notes.back() == name + " is open"; }));
        wait(0.6); // until its queue is free
        return GameScene::activeScene();
    }
    static int depthOf(const std::string& name) { return find<Panel>(name)->depth; }
};

TEST_F(ScenesTest, ANewSceneFadesInOverTheOldOne)
{
    open("Beach");
    EXPECT_THAT(notes,
        ElementsAre("Beach awakes at 20", "Beach is about to show", "Beach has depth 0", "Beach has depth 30",
            "Beach shows", "Beach is open"));
    NotedPopUp::create("Letter");
    wait(0.1);
    // Beach has settled at 30 and the pop-up opens 20 above it. Forest then comes 20 above the
    // pop-up, at 70.
    EXPECT_EQ(depthOf("Letter"), 50);

    notes.clear();
    load("Forest", [](Ref<NotedScene> scene) { scene->note("is prepared"); });
    // Seven is the number of notes listed below, the last being that Forest is open. The waits
    // that follow count from that moment.
    ASSERT_TRUE(waitUntil([] { return notes.size() == 7; }));
    EXPECT_THAT(notes,
        ElementsAre("Forest is prepared", "Forest awakes at 20", "Forest is about to show", "Forest has depth 0",
            "Forest has depth 70", "Forest shows", "Forest is open"));
    const auto forest = GameScene::activeScene();
    EXPECT_EQ(forest->object()->name(), "Forest");
    // The old scene is lifted from 30 to one below Forest's 70, so it stays right behind the new
    // one while that fades in.
    EXPECT_EQ(depthOf("Beach"), 69);
    bool flowRan = false;
    forest->planInGameRoute("flow", forest->context, [&] {
        flowRan = true;
        return finishedTask();
    });
    // About half of the fade: Forest's alpha is near 0.5 and Beach still shows through. At 0.35
    // seconds the fade is over and Beach is gone.
    wait(0.15);
    EXPECT_NEAR(find<Panel>("Forest")->alpha, 0.5, 0.1);
    EXPECT_TRUE(find("Beach"));

    wait(0.2);
    EXPECT_FALSE(find("Beach"));
    EXPECT_FALSE(find("Letter")) << "A pop-up goes with its scene";
    EXPECT_EQ(find<Panel>("Forest")->alpha, 1);
    // The end of the fade doesn't free the queue yet. The flow still waits at 0.35 seconds and has
    // run by 0.85, and the 0.6 seconds in open() lie between the two.
    EXPECT_FALSE(flowRan);
    wait(0.5);
    EXPECT_TRUE(flowRan);
}

TEST_F(ScenesTest, OneSceneOpensAtATime)
{
    open("Beach");
    expectError("Can't load scene Other. Other scene is loading");
    expectError("Can't finish getFinishLoadingTask scene not loaded");
    load("Forest");
    // Forest has only begun to load at this point, so Other is refused and Forest is the scene
    // that stands there a second later.
    const auto second = load("Other");
    wait(1);
    EXPECT_EQ(GameScene::activeScene()->object()->name(), "Forest");
    EXPECT_TRUE(log.has("Other scene is loading"));

    expectError("There is no scene \"Nowhere\"");
    load("Nowhere");
    wait(0.5);
    EXPECT_EQ(open("Beach")->object()->name(), "Beach") << "A scene that doesn't exist keeps nobody out";
}

TEST_F(ScenesTest, PopUpsHoldTheQueueOfFlows)
{
    const auto beach = open("Beach");
    // Leaves an action in the queue of a scene that is about to be replaced. What follows is about
    // the queue of the new scene.
    beach->lockerRoutes->addPlanActionLastAsync("x", [] { return finishedTask(); });
    load("Forest");
    wait(1);
    const auto scene = GameScene::activeScene();
    int runs = 0;
    const auto plan = [&] {
        scene->planRouteIfNotScheduled("flow", scene->context, [&] {
            ++runs;
            return finishedTask();
        });
    };
    // Set by the callback, and false again once the pop-up is destroyed, which the check after
    // hide() relies on.
    Ref<NotedPopUp> letter;
    NotedPopUp::create("Letter", [&](Ref<NotedPopUp> popUp) { letter = popUp; });
    ASSERT_TRUE(waitUntil([&] { return static_cast<bool>(letter); }));
    EXPECT_TRUE(scene->isPopUpOpen.value());
    // Planned twice under the same name while the pop-up holds the queue. The flow runs once in
    // the end, so the second call adds nothing.
    plan();
    plan();
    wait(1);
    EXPECT_EQ(runs, 0);
    letter->hide();
    wait(0.1);
    EXPECT_FALSE(letter);
    EXPECT_FALSE(scene->isPopUpOpen.value());
    // The pop-up is already gone 0.1 seconds after hide(), yet the flow needs a little longer to
    // get its turn.
    EXPECT_EQ(runs, 0);
    wait(0.5);
    EXPECT_EQ(runs, 1);
}

TEST_F(ScenesTest, PopUpsCountAsOpenUntilTheLastOneIsGone)
{
    const auto scene = open("Beach");
    std::vector<Ref<NotedPopUp>> popUps;
    // Two of them share a name, so they are kept by reference instead of being looked up by name
    // later.
    for (const auto* name : {"Letter", "Map", "Letter"})
        NotedPopUp::create(name, [&](Ref<NotedPopUp> popUp) { popUps.push_back(popUp); });
    ASSERT_TRUE(waitUntil([&] { return popUps.size() == 3; }));
    wait(0.1);
    // The first, the last and then the middle one, so the flag can't depend on closing in the
    // order of opening or in its reverse. It is checked with three, two and one left.
    for (const int index : {0, 2, 1}) {
        EXPECT_TRUE(scene->isPopUpOpen.value());
        popUps[index]->hide();
        wait(0.1);
    }
    EXPECT_FALSE(scene->isPopUpOpen.value());
}

TEST_F(ScenesTest, ASceneLoadsUnseen)
{
    open("Beach");
    addScene<SlowScene>("Jungle");
    const auto runner = make<LoadingTaskRunner>("Test", GameScene::getBasicOpenSceneLoadingTask<SlowScene>("Jungle"));
    forget(runner->execute());
    // Still inside the scene's own second of work: Jungle exists but is transparent, and Beach
    // hasn't been removed.
    wait(0.9);
    EXPECT_EQ(find<Panel>("Jungle")->alpha, 0);
    EXPECT_TRUE(find("Beach"));
    wait(0.6);
    EXPECT_EQ(find<Panel>("Jungle")->alpha, 1);
    EXPECT_FALSE(find("Beach"));
}

TEST_F(ScenesTest, PopUpsOpenOneAfterTheOther)
{
    open("Beach");
    notes.clear();
    expectError("There is no scene \"Gone\"");
    expectError("The pop-up Gone can't be opened");
    expectError("The pop-up Forest can't be opened");
    expectError("Scene without parent");
    expectError("PopUp of wrong type created");
    // Map is registered with a NotedPopUp, so asking for it as a Stranger finds a pop-up of
    // another type.
    struct Stranger : PopUp { };
    // All five are asked for in one go. The three in the middle fail, and none of them may keep
    // Map from getting its turn.
    NotedPopUp::create("Letter", [](Ref<NotedPopUp>) { notes.push_back("Letter is filled"); });
    NotedPopUp::create("Gone", [](Ref<NotedPopUp>) { notes.push_back("never"); });
    NotedPopUp::create("Forest", [](Ref<NotedPopUp>) { notes.push_back("never"); });
    PopUp::openPopUp<Stranger>(GameScene::activeScene(), "Map", [](Ref<Stranger>) { notes.push_back("never"); });
    NotedPopUp::create("Map", [](Ref<NotedPopUp>) { notes.push_back("Map is filled"); });
    wait(0.5);
    // Map is filled only after Letter has started, and the callbacks of the three failures are not
    // called.
    EXPECT_THAT(notes, ElementsAre("Letter is filled", "Letter starts", "Map is filled", "Map starts"));
    EXPECT_LT(depthOf("Letter"), depthOf("Map"));
}

}
}
