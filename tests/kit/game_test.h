#pragma once

#include "engine/core/clock.h"
#include "engine/core/main_thread.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene_tree.h"
#include "engine/scene/scenes.h"
#include "kit/log_lines.h"

#include <gmock/gmock.h>

namespace quarrytide {

// Runs the game without a window, frame by frame. Each test starts afresh: no object, task, service or static state is
// left of the one before, and it is Wednesday, 15 May 2024, 12:00 in UTC.
//
//     using Orders = GameTest;
//     TEST_F(Orders, OpenWithATap)
//     {
//         const auto island = openScene("IslandScene");
//         wait(1.5);                                  // seconds, in frames of 1/60 s
//         EXPECT_TRUE(find("OrdersPopUp/Title"));
//         EXPECT_TRUE(log.has("opened"));
//     }
//
// Time is the test's own: frames and all clocks move only with step(), wait() and later(), however long the test takes.
// Each frame first waits until other threads are done with their work, so that its task step brings their results;
// holdBack() keeps results away until release(). An error in the log fails the test unless expectError() names it.
class GameTest : public testing::Test {
protected:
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

    // Things in the scenes, by name or by the end of their path: "Title", "OrdersPopUp/Title". Active ones only.
    Ref<SceneObject> openScene(const std::string& name); // waits until it is alive
    Ref<SceneObject> find(std::string_view path) const;
    std::vector<Ref<SceneObject>> findAll(std::string_view path) const;
    template <class T>
    Ref<T> find(std::string_view path) const
    {
        for (const auto& object : findAll(path))
            if (const auto found = object->template component<T>()) return found;
        return {};
    }
    template <class T>
    Ref<T> only() const // the first component of a type
    {
        const auto all = SceneTree::componentsInScenes<T>();
        return all.empty() ? Ref<T>() : all.front();
    }

    // Other threads
    void holdBack(WorkKind kind) { MainThread::holdBack(kind, true); }
    void release(WorkKind kind) { MainThread::holdBack(kind, false); }

    // The log
    LogLines log;
    void expectError(std::string partOfLine) { expectedErrors.push_back(std::move(partOfLine)); }

private:
    std::vector<std::string> expectedErrors;
};

}
