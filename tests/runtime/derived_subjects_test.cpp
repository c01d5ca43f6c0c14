/*
 * Covers values built from other subjects: merged values and signals, a counter of seconds, locks
 * tied to an object, and tasks that wait for a value. The fixture's context owns the
 * subscriptions, and ending it shows that the derived subject goes quiet as well. The last test
 * stands apart and checks that ending the run frees what listeners keep alive.
 */
#include "kit/game_test.h"
#include "runtime/spare/merge_behavior_subjects.h"
#include "runtime/subjects/subject_extensions.h"
#include "runtime/subjects/subject_generators.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

struct DerivedSubjects : GameTest {
    ManualSubjectContext context;
    std::vector<int> heard;
    auto hear()
    {
        return [this](int value) { heard.push_back(value); };
    }
};

TEST_F(DerivedSubjects, MergeTwoValues)
{
    BehaviorSubject<int> a{2};
    BehaviorSubject<int> b{3};
    const auto sum = MergeBehaviorSubjects::merge(a, b, std::plus<int>());
    a.setValue(0);
    // Without a listener the merge keeps the sum from its creation, 2 + 3, although a is now 0.
    EXPECT_EQ(sum.value(), 5) << "nobody follows it yet";
    a.setValue(2);
    sum.subscribe(&context, hear());
    a.setValue(4);
    EXPECT_EQ(sum.value(), 7);
    context.unsubscribeAll();
    b.setValue(0);
    // Both fives come from subscribing, as a is back at 2 by then. The 7 is 4 + 3, and the change
    // of b arrives after the context ended.
    EXPECT_THAT(heard, ElementsAre(5, 5, 7));
}

TEST_F(DerivedSubjects, MergeManyIntoOneSignal)
{
    Subject<> tasks;
    BehaviorSubject<bool> enabled{true};
    // The final true skips the call on subscribing, so the count of 2 is one emit and one change
    // of enabled.
    MergeBehaviorSubjects::mergeToSubject({tasks, enabled}).subscribe(&context, [this] { heard.push_back(0); }, true);
    tasks.emit();
    enabled.setValue(false);
    context.unsubscribeAll();
    tasks.emit();
    EXPECT_EQ(heard.size(), 2);
}

TEST_F(DerivedSubjects, CountSeconds)
{
    EXPECT_EQ(SubjectGenerators::eachSecond().value(), 1);
    SubjectGenerators::eachSecond().subscribe(&context, hear());
    wait(2.1);
    // The count starts at 1 and is handed over at once; 2.1 seconds add 2 and 3.
    EXPECT_THAT(heard, ElementsAre(1, 2, 3));
}

TEST_F(DerivedSubjects, BlockUntilAnObjectIsDestroyed)
{
    const auto locker = make<SubjectLocker>(&context);
    const auto overlay = SceneObject::create("overlay");
    SubjectGenerators::block(*locker, overlay);
    wait(1);
    EXPECT_TRUE(locker->isBlocked());
    overlay->destroy();
    // The lock is released with a delay after the object is gone, so it cannot be checked right
    // away.
    wait(0.3);
    EXPECT_FALSE(locker->isBlocked());
}

TEST_F(DerivedSubjects, AreAwaited)
{
    const auto waitForMany = [this](const BehaviorSubject<int>& subject) {
        // The last argument is the result if the context ends before a value matches.
        return SubjectsAsyncExtensions::waitForValue(subject, &context, [](int value) { return value > 2; }, -1);
    };
    EXPECT_EQ(waitForMany(BehaviorSubject<int>{3}).result(), 3);

    BehaviorSubject<int> subject{1};
    const auto found = waitForMany(subject);
    subject.setValue(2);
    EXPECT_FALSE(found.done());
    subject.setValue(5);
    // The task was already completed by 5, so a later match must not replace its result.
    subject.setValue(7);
    EXPECT_EQ(found.result(), 5);

    subject.setValue(0);
    const auto missed = waitForMany(subject);
    context.unsubscribeAll();
    subject.setValue(9);
    EXPECT_EQ(missed.result(), -1);
    EXPECT_EQ(found.result(), 5);
}

struct Service : Object {
    Subject<> changed;
};

TEST(Runs, EndWithoutLeavingListenersThatHoldTheirOwnSubject)
{
    ManualSubjectContext everlasting;
    Ref<Service> seen;
    {
        const auto service = make<Service>();
        // The listener holds the service, which holds the subject, which holds the listener.
        // Leaving the scope cannot free this circle; endRun has to break it.
        service->changed.subscribe(&everlasting, [service] { });
        seen = service;
    }
    EXPECT_TRUE(seen);
    FrameLoop::endRun();
    EXPECT_FALSE(seen);
}

}
}
