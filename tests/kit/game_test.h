#pragma once

#include "engine/core/clock.h"
#include "engine/core/main_thread.h"
#include "engine/input/input.h"
#include "engine/scene/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene_tree.h"
#include "engine/scene/scenes.h"
#include "kit/bad_line.h"
#include "kit/log_lines.h"
#include "kit/test_folder.h"

#include <gmock/gmock.h>

namespace quarrytide {

// Where a hand aims: the middle of an object's collider, or its origin.
struct Spot {
    Spot(Vector2 screenPoint)
        : point(screenPoint)
    {
    }
    Spot(Ref<SceneObject> object);
    Spot(const std::string& name);
    Spot(const char* name)
        : Spot(std::string(name))
    {
    }
    Vector2 point;
    Ref<SceneObject> object;
};

// Runs the game without a window, frame by frame. Each test starts afresh: no object, task, service, saved file or
// static state is left of the one before, and it is Wednesday, 15 May 2024, 12:00 in UTC.
//
//     using Orders = GameTest;
//     TEST_F(Orders, OpenWithATap)
//     {
//         openScene("IslandScene");
//         tap("OrdersButton");
//         wait(1.5);                                  // seconds, in frames of 1/60 s
//         EXPECT_TRUE(find("OrdersPopUp/Row"));
//         EXPECT_TRUE(shows("No orders today"));
//         screenshot("empty");
//     }
//
// Time is the test's own: frames and all clocks move only with step(), wait() and later(), however long the test takes.
// Each frame first waits until other threads are done with their work, so that its task step brings their results;
// holdBack() keeps results away until release(). An error in the log fails the test unless expectError() names it.
// Hands work through the same input as a player's. They aim at a screen point, at an object, or at the first object
// with a name; a tap on a button that lies under something else fails the test. Before they press a button with a price
// they read it, as a player does; at a screen point they press at once.
class GameTest : public testing::Test {
public:
    GameTest();
    ~GameTest() override;
    void TearDown() override;

    // Time
    void step(int frames = 1, double seconds = 1.0 / 60);
    void wait(double seconds); // lets the game run
    bool waitUntil(const std::function<bool()>& condition, double atMost = 10); // asks after each frame
    void later(double seconds); // passes without a frame, as if the game had been stopped
    void setTime(const LocalTime& local);
    void setTimeZone(const char* name);
    void restart(); // quits the game and begins a new run with what was saved; the clocks go on
    void killGame(); // The same without a pause or a last frame: only what was stored already survives.
    template <class T>
    T finish(Task<T> task) // Lets the game run until the task is done, and answers its result.
    {
        if (!waitUntil([&task] { return task.done(); }, 200)) throw std::runtime_error("The task doesn't end");
        return task.result();
    }

    // Things in the scenes, by name or by the end of their path: "Title", "OrdersPopUp/Title". Active ones only.
    Ref<SceneObject> openScene(const std::string& name); // waits until it is alive
    static Ref<SceneObject> find(std::string_view path);
    static std::vector<Ref<SceneObject>> findAll(std::string_view path);
    template <class T>
    static Ref<T> find(std::string_view path)
    {
        for (const auto& object : findAll(path))
            if (const auto found = object->template component<T>()) return found;
        return {};
    }
    template <class T>
    static Ref<T> only() // the first component of a type
    {
        const auto all = SceneTree::componentsInScenes<T>();
        return all.empty() ? Ref<T>() : all.front();
    }
    static std::string textOf(std::string_view path); // of the first label on or below the object
    static bool shows(std::string_view text); // a label has it among its words

    // The mouse
    void tap(const Spot& spot);
    void doubleTap(const Spot& spot);
    void drag(const Spot& from, const Spot& to, int frames = 10);
    void press(const Spot& spot);
    void moveTo(const Spot& spot, int frames = 1);
    void letGo();
    void scroll(const Spot& spot, float steps); // the wheel; up is positive
    // The game takes no click on a price before a player can see it, nor on a button whose click can't be taken back.
    void readPrice(const Ref<SceneObject>& button);
    void dragWithSecondButton(Vector2 from, Vector2 to, int frames = 10); // the right or the middle one

    // Fingers and keys
    void touch(int finger, Vector2 position); // puts it down, or moves it
    void lift(int finger);
    void type(const std::string& text);
    void pressKey(const std::string& key); // "Escape", "Return", "A"

    // Draws what there is to see and saves it as screenshots/TEST-NAME.png beside the test programs.
    // It fails the test for a placeholder picture, a cut or tiny text, or a button outside the screen (see
    // screen_flaws.h), unless expectFlaw() names it, as for something that is just sliding in.
    void screenshot(const std::string& name);
    void expectFlaw(std::string partOfLine) { expectedFlaws.push_back(std::move(partOfLine)); }

    // Other threads
    void holdBack(WorkKind kind) { MainThread::holdBack(kind, true); }
    void release(WorkKind kind) { MainThread::holdBack(kind, false); }

    BadLine line; // between the game and its backend

    // The log
    LogLines log;
    void expectError(std::string partOfLine) { expectedErrors.push_back(std::move(partOfLine)); }

private:
    void beginRun();
    const TestFolder folder; // where the game saves its files
    std::vector<std::string> expectedErrors, expectedFlaws;
};

}
