/*
 * Checks the rules of tasks and completions: a task runs at once until it has to wait, goes on
 * inside the call that completes what it waits for, and hands its result or exception to its
 * awaiter. A member task also keeps its object alive. The failure handler and the set of suspended
 * tasks are shared by the whole program, so the tests that touch them put them back.
 */
#include "engine/core/task.h"

#include <gmock/gmock.h>

namespace quarrytide {
namespace {

struct Sleeper : Object {
    Completion<int> wake;
    int total = 0;

    Task<int> sleep(int start)
    {
        // Written before the wait and added to after it: 3 and then 4 make 7, which works only if
        // the object outlives the wait.
        total = start;
        total += co_await wake;
        co_return total;
    }
};

TEST(Objects, ASuspendedMemberTaskKeepsItsObjectAlive)
{
    auto sleeper = make<Sleeper>();
    const Ref<Sleeper> seen = sleeper;
    // A copy completes the same wait as the original, so the test can wake the sleeper after
    // giving up its own reference.
    const Completion<int> wake = sleeper->wake;
    const Task<int> task = sleeper->sleep(3);
    sleeper.reset();
    EXPECT_TRUE(seen);
    wake.set(4);
    EXPECT_EQ(task.result(), 7);
    // The object may outlast its last owner until the graveyard is emptied; from then on the
    // reference is empty and throws on use.
    Graveyard::empty();
    EXPECT_FALSE(seen);
    EXPECT_THROW(seen->total++, NothingThere);
}

TEST(Objects, ATaskOnAnObjectThatNobodyOwnsFails)
{
    Sleeper onTheStack;
    EXPECT_TRUE(onTheStack.sleep(1).failed());
}

Task<int> countDown(int steps, Completion<> end)
{
    if (steps == 0) {
        co_await end;
        co_return 0;
    }
    // Each level adds 1 to the 0 from the innermost, so the result equals the number of steps.
    co_return 1 + co_await countDown(steps - 1, end);
}

TEST(Tasks, RunAtOnceAndGoOnInsideTheCompletingCall)
{
    std::vector<std::string> notes;
    // Being static, the pointer can be used in the lambda without a capture, so a suspended task
    // depends on no closure.
    static std::vector<std::string>* log = nullptr;
    log = &notes;
    const Completion<int> answer;
    constexpr auto waitFor = [](Completion<int> answer, std::string name) -> Task<> {
        log->push_back(name + " starts");
        const int value = co_await answer;
        log->push_back(name + " has " + std::to_string(value));
    };
    forget(waitFor(answer, "a"));
    forget(waitFor(answer, "b"));
    notes.push_back("before");
    EXPECT_TRUE(answer.set(7));
    // The second value is refused, and "c", which comes later, still gets 7 without waiting.
    EXPECT_FALSE(answer.set(8));
    notes.push_back("after");
    forget(waitFor(answer, "c"));
    EXPECT_THAT(notes,
        testing::ElementsAre("a starts", "b starts", "before", "a has 7", "b has 7", "after", "c starts", "c has 7"));
}

TEST(Tasks, AwaitEachOtherThousandsDeep)
{
    const Completion<> end;
    const auto task = countDown(10'000, end);
    EXPECT_FALSE(task.done());
    // One call ends all the levels, so resuming them mustn't use up the stack.
    end.set();
    EXPECT_EQ(task.result(), 10'000);
}

TEST(Tasks, HandTheirExceptionToTheAwaiterOrToTheLog)
{
    constexpr auto fail = [](Completion<> start) -> Task<int> {
        co_await start;
        throw std::runtime_error("no such island");
    };
    constexpr auto recover = [](Task<int> risky) -> Task<std::string> {
        try {
            co_await risky;
        } catch (const std::runtime_error& error) {
            co_return error.what();
        }
        co_return "";
    };
    const Completion<> start;
    const auto message = recover(fail(start));
    int reported = 0;
    Tasks::onFailure([&](std::exception_ptr) { ++reported; });
    // Nobody awaits this one, so its exception goes to the handler. The first was caught in
    // recover and isn't reported, which leaves the count at 1.
    forget(fail(start));
    start.set();
    EXPECT_EQ(message.result(), "no such island");
    EXPECT_EQ(reported, 1);
    // The handler refers to a local variable and must be gone before the test returns.
    Tasks::onFailure(nullptr);
}

TEST(Tasks, EndWithTheRunAndResumeNobodyThen)
{
    static int resumed;
    resumed = 0;
    // Lives in the second task's parameters, so it is destroyed while the run ends and completes
    // what the first task waits for. Even then that task mustn't go on.
    struct CompletesWhenFreed {
        Completion<> last;
        ~CompletesWhenFreed() { last.set(); }
    };
    const Completion<> never, last;
    forget([](Completion<> last) -> Task<> {
        co_await last;
        ++resumed;
    }(last));
    forget([](Completion<> never, std::shared_ptr<CompletesWhenFreed>) -> Task<> { co_await never; }(never,
                                                                           std::make_shared<CompletesWhenFreed>(last)));
    EXPECT_EQ(Tasks::suspended(), 2u);
    Tasks::endRun();
    EXPECT_EQ(Tasks::suspended(), 0u);
    never.set(); // its waiter is gone
    EXPECT_EQ(resumed, 0);
}

}
}
