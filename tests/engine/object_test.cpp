#include "engine/core/task.h"

#include <gtest/gtest.h>

namespace quarrytide {
namespace {

struct Sleeper : Object {
    Completion<int> wake;
    int total = 0;

    Task<int> sleep(int start)
    {
        total = start;
        total += co_await wake;
        co_return total;
    }
};

TEST(Objects, ASuspendedMemberTaskKeepsItsObjectAlive)
{
    auto sleeper = make<Sleeper>();
    const Ref<Sleeper> seen = sleeper;
    const Completion<int> wake = sleeper->wake;
    const Task<int> task = sleeper->sleep(3);
    sleeper.reset();
    EXPECT_TRUE(seen);
    wake.set(4);
    EXPECT_EQ(task.result(), 7);
    Graveyard::empty();
    EXPECT_FALSE(seen);
    EXPECT_THROW(seen->total++, NothingThere);
}

TEST(Objects, ATaskOnAnObjectThatNobodyOwnsFails)
{
    Sleeper onTheStack;
    EXPECT_TRUE(onTheStack.sleep(1).failed());
}

}
}
