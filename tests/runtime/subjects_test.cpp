/*
 * Sets out the rules of subjects and of the contexts that own their subscriptions. The first part
 * covers delivery: order, failures, nested emits, and changes made while a value is being
 * delivered. The second covers subjects that hold a value, which pass it to new listeners and
 * refuse a value that counts as no change. The rest covers how subscriptions end, by hand, through
 * a parent context or with a scene object. Most tests write to heard and compare the exact
 * sequence.
 */
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene_object.h"
#include "kit/log_lines.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/scene_context.h"
#include "runtime/subjects/subject_extensions.h"

#include <gmock/gmock.h>

#include <cmath>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Subjects : testing::Test {
    ManualSubjectContext context;
    std::vector<std::string> heard;

    auto hear(std::string name)
    {
        return [this, name](int value) { heard.push_back(name + std::to_string(value)); };
    }
};

TEST_F(Subjects, CallListenersInOrderAndGoOnAfterAFailure)
{
    const LogLines log;
    Subject<int> subject;
    subject.subscribe(&context, hear("a"));
    // This failure is logged, and the listeners behind it are still called. Subscribing the same
    // kind of listener twice gives two calls, not one.
    subject.subscribe(&context, [](int) { throw std::runtime_error("broken"); });
    subject.subscribe(&context, [this] { heard.emplace_back("no value"); });
    subject.subscribe(&context, hear("a"));
    EXPECT_THAT(heard, IsEmpty());
    subject.emit(1);
    EXPECT_THAT(heard, ElementsAre("a1", "no value", "a1"));
    EXPECT_THAT(log.lines(), ElementsAre("broken"));
}

TEST_F(Subjects, DeliverToThoseThatListenedWhenTheDeliveryBegan)
{
    Subject<int> subject;
    ManualSubjectContext brief;
    subject.subscribe(&context, [&](int value) {
        // The list of receivers is fixed when the emit begins: "brief" still hears 1 although its
        // context has just ended, and "late", added during 1, hears only 2.
        brief.unsubscribeAll();
        if (value == 1) subject.subscribe(&context, hear("late"));
    });
    subject.subscribe(&brief, hear("brief"));
    subject.emit(1);
    subject.emit(2);
    EXPECT_THAT(heard, ElementsAre("brief1", "late2"));
}

TEST_F(Subjects, ReportDeepNestingAndDeliverAllTheSame)
{
    const LogLines log;
    Subject<int> subject;
    subject.subscribe(&context, [&](int depth) {
        heard.push_back(std::to_string(depth));
        if (depth < 4) subject.emit(depth + 1);
    });
    subject.emit(1);
    EXPECT_THAT(heard, ElementsAre("1", "2", "3", "4"));
    // The emits of 1 and 2 pass without a report. The emit of 3 runs inside two others and reports
    // 2, and the emit of 4 reports 3. The reports do not cut the chain short.
    EXPECT_THAT(log.lines(),
        ElementsAre("REPEATED SUBJECT INVOCATION. INVOKE TIMES:2", "REPEATED SUBJECT INVOCATION. INVOKE TIMES:3"));
}

TEST_F(Subjects, AndContextsDieInAnyOrder)
{
    auto subject = std::make_unique<Subject<int>>();
    auto brief = std::make_unique<ManualSubjectContext>();
    subject->subscribe(brief.get(), hear("brief"));
    // The subject is destroyed while it is delivering, and "last" must still get the value.
    subject->subscribe(&context, [&](int) { subject.reset(); });
    subject->subscribe(&context, hear("last"));
    // The context goes before the emit and takes its subscription along, so "brief" is never
    // heard.
    brief.reset();
    subject->emit(1);
    EXPECT_THAT(heard, ElementsAre("last1"));
    // The subject is already gone, so ending the context has to cope with subscriptions that have
    // nothing left to leave.
    context.unsubscribeAll();
    EXPECT_THROW(Subject<int>().subscribe(nullptr, hear("nobody")), std::logic_error);
}

TEST_F(Subjects, HandTheirCurrentValueToNewListeners)
{
    BehaviorSubject<int> level{3};
    // The view follows level instead of keeping a copy of its value: listeners added through it
    // hear the later change to 4.
    const IBehaviorSubjectReadonly<int> view = level;
    view.subscribe(&context, hear("now"));
    // With true the current value is not handed over, so this listener first hears 4.
    view.subscribe(&context, hear("later"), true);
    view.subscribe(&context, [&](int value) { EXPECT_EQ(view.value(), value); });
    EXPECT_FALSE(level.setValue(3));
    EXPECT_TRUE(level.setValue(4));
    EXPECT_THAT(heard, ElementsAre("now3", "now4", "later4"));
}

TEST_F(Subjects, KeepASubscriptionWhoseFirstCallFailed)
{
    const LogLines log;
    BehaviorSubjectRepeat<int> subject{5};
    const auto fail = [this](int value) {
        heard.push_back(std::to_string(value));
        throw std::runtime_error("broken");
    };
    // On subscribing, the listener's exception reaches the caller, but the subscription is kept.
    // When setValue calls it again, the exception is logged instead.
    EXPECT_THROW(subject.subscribe(&context, fail), std::runtime_error);
    // This kind of subject accepts an equal value and delivers it again.
    EXPECT_TRUE(subject.setValue(5));
    EXPECT_THAT(heard, ElementsAre("5", "5"));
    EXPECT_THAT(log.lines(), ElementsAre("broken"));
}

TEST_F(Subjects, GiveTheOlderValueToThoseBehindAListenerThatSetsANewerOne)
{
    BehaviorSubject<int> subject{0};
    subject.subscribe(&context, [&](int value) { subject.setValue(std::min(value + 1, 2)); }, true);
    subject.subscribe(&context, hear(""), true);
    subject.setValue(1);
    // Setting 1 calls the first listener, which sets 2 before returning. That inner delivery
    // reaches the second listener first, and then the outer one goes on with 1. The last value
    // heard is therefore older than the one the subject holds.
    EXPECT_THAT(heard, ElementsAre("2", "1"));
    EXPECT_EQ(subject.value(), 2);
}

struct Named {
    std::string name;
    // Comparison is by content, which lets the tests below tell an equal record from the same
    // record.
    friend bool operator==(const Named&, const Named&) = default;
};

TEST(BehaviorSubjects, RefuseWhatIsNoChange)
{
    const auto accepts = [](auto subject, auto value) { return subject.setValue(std::move(value)); };
    // NaN differs from itself under ==, so a plain comparison would take each NaN for a change.
    EXPECT_FALSE(accepts(BehaviorSubject<float>{NAN}, NAN));
    EXPECT_FALSE(accepts(BehaviorSubject<float>{0.0F}, -0.0F));

    const auto one = make<Named>("hero");
    const auto other = make<Named>("hero");
    EXPECT_FALSE(accepts(BehaviorSubject<Own<Named>>{}, Own<Named>()));
    EXPECT_TRUE(accepts(BehaviorSubject<Own<Named>>{}, one));
    EXPECT_FALSE(accepts(BehaviorSubject<Own<Named>>{one}, other)) << "equal records";

    // This variant goes by identity: the same record is no change, an equal but separate one is.
    // An empty pointer is refused.
    EXPECT_FALSE(accepts(BehaviorSubjectNotNull<Named>{one}, one));
    EXPECT_TRUE(accepts(BehaviorSubjectNotNull<Named>{one}, other)) << "another record";
    EXPECT_FALSE(accepts(BehaviorSubjectNotNull<Named>{one}, Own<Named>()));

    // Nothing after nothing is no change, but 0 after nothing is one, so an empty value is not
    // treated as 0.
    EXPECT_FALSE(accepts(BehaviorSubjectNullable<int>{}, std::optional<int>()));
    EXPECT_TRUE(accepts(BehaviorSubjectNullable<int>{}, std::optional(0)));

    using List = std::vector<int>;
    EXPECT_FALSE(accepts(BehaviorSubjectList<int>{}, List{}));
    EXPECT_FALSE(accepts(BehaviorSubjectList<int>{{1, 2}}, List{2, 1}));
    // Order and number of copies do not count. Going from {1, 2} to {1, 1} brings no item the old
    // list lacks, while going from {1, 1} to {1, 2} brings a 2.
    EXPECT_FALSE(accepts(BehaviorSubjectList<int>{{1, 2}}, List{1, 1}));
    EXPECT_TRUE(accepts(BehaviorSubjectList<int>{{1, 1}}, List{1, 2}));
    EXPECT_TRUE(accepts(BehaviorSubjectList<int>{{1}}, List{1, 2}));
}

TEST_F(Subjects, WithNothingToShowYetStaySilent)
{
    BehaviorSubjectNotNull<Named> subject;
    // The listener uses the record without checking it, which works because a subject without a
    // record yet makes no call on subscribing.
    subject.subscribe(&context, [this](const Own<Named>& record) { heard.push_back(record->name); });
    subject.setValue(make<Named>("hero"));
    EXPECT_THAT(heard, ElementsAre("hero"));
}

// ---- Contexts -----------------------------------------------------------------------------------------------------

TEST_F(Subjects, ContextsEndAgainAndAgain)
{
    context.registerSubscription([this] {
        heard.emplace_back("first");
        // Registered while the context is ending, this waits for the next unsubscribeAll. The
        // context stays usable after it has ended.
        context.registerSubscription([this] { heard.emplace_back("second"); });
    });
    context.unsubscribeAll();
    EXPECT_THAT(heard, ElementsAre("first"));
    context.unsubscribeAll();
    EXPECT_THAT(heard, ElementsAre("first", "second"));
}

TEST_F(Subjects, TokensAndChildrenEndWithTheirContext)
{
    const auto token = SubjectExtensions::getCancellationToken(&context);
    const auto everlasting = SubjectExtensions::getCancellationToken(GlobalSubjectContext::Instance());
    // Ending the parent ends the child's subscriptions too, so the second emit is not heard.
    const auto child = SubjectExtensions::createChildContext(&context);
    Subject<> subject;
    subject.subscribe(child, [this] { heard.emplace_back("child"); });
    subject.emit();
    EXPECT_FALSE(token.cancelled());
    context.unsubscribeAll();
    subject.emit();
    EXPECT_THAT(heard, ElementsAre("child"));
    EXPECT_TRUE(token.cancelled());
    EXPECT_FALSE(everlasting.cancelled());
}

TEST_F(Subjects, FollowAHook)
{
    std::function<void()> hook = [this] { heard.emplace_back("before"); };
    // The hook itself is replaced: calling it runs the earlier function first and then the
    // subject.
    SubjectExtensions::convertToSubject(hook).subscribe(&context, [this] { heard.emplace_back("subject"); });
    hook();
    EXPECT_THAT(heard, ElementsAre("before", "subject"));
}

struct SceneContexts : Subjects {
    void TearDown() override { FrameLoop::endRun(); }
    Subject<> subject;
    // Hides the fixture's version that takes a value, because the subject here emits none.
    auto hear(std::string name)
    {
        return [this, name] { heard.push_back(name); };
    }
};

TEST_F(SceneContexts, EndWithTheObjectOfTheirRoot)
{
    const auto scene = SceneObject::create("scene");
    const auto root = scene->addComponent<RootSubjectContext>();
    // The child context sits two levels below the scene and reaches the root context through its
    // parents.
    const auto widget = SceneObject::create("widget", SceneObject::create("panel", scene));
    const auto child = widget->addComponent<ChildSubjectContext>();
    subject.subscribe(root, hear("root"));
    subject.subscribe(child, hear("child"));

    // Destroying the widget leaves the child's subscription in place, because it belongs to the
    // root's context.
    widget->destroy();
    FrameLoop::step(0.01);
    subject.emit();
    EXPECT_THAT(heard, ElementsAre("root", "child")) << "a child has no lifetime of its own";

    scene->destroy();
    // The scene is already destroyed but no frame has passed. A subscription made now must stay
    // silent, like the two older ones.
    subject.subscribe(root, hear("too late"));
    FrameLoop::step(0.01);
    subject.emit();
    EXPECT_EQ(heard.size(), 2);
}

TEST_F(SceneContexts, HearNothingMoreOnceTheirObjectIsDestroyed)
{
    const auto scene = SceneObject::create("scene");
    subject.subscribe(scene->addComponent<RootSubjectContext>(), hear("root"));
    scene->destroy();
    // No frame is stepped in between, so the subscription has to end within destroy itself.
    subject.emit();
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(SceneContexts, ReportAChainWithoutAnEnd)
{
    const LogLines log;
    const auto a = SceneObject::create("a")->addComponent<ChildSubjectContext>();
    const auto b = SceneObject::create("b")->addComponent<ChildSubjectContext>();
    // The object has no parent and so no root context to find: subscribing logs the object's name
    // and throws.
    EXPECT_THROW(subject.subscribe(a, hear("a")), std::logic_error);
    // The two contexts now name each other as parent. The search has to notice the loop and throw,
    // or it would never end.
    a->parent = b;
    b->parent = a;
    EXPECT_THROW(subject.subscribe(a, hear("a")), std::logic_error);
    EXPECT_THAT(
        log.lines(), ElementsAre("ChildSubjectContext parent context missing a", "ChildSubjectContext circular found"));
}

}
}
