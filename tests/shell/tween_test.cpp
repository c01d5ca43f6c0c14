/*
 * Plays tween steps on a small scene and checks the values, the order of events and how the chains
 * end. A step is built by UTweenAction or a custom component, handed to the manager together with
 * its node, and moved on by FrameLoop::step(). frames() advances the clock by 0.1 s at a time, so
 * a duration of 0.2 s takes two frames. noted() and call() write into one list, which shows their
 * order across steps.
 */
#include "engine/scene/frame_loop.h"
#include "shell/tween/tween_tasks.h"
#include "shell/tween/widget_tween.h"

#include <gmock/gmock.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using Step = UTweenAction::Step;

struct Tweens : testing::Test {
    Ref<SceneObject> stage = SceneObject::create("stage");
    Ref<UTweenManager> tween = stage->addComponent<UTweenManager>();
    Ref<UTweenable> node = SceneObject::create("node", stage)->addComponent<UTweenable>();
    std::vector<std::string> notes;

    // This short first frame puts the clock at 0.01 s, so the later ones end at 0.11 s, 0.21 s and
    // so on.
    void SetUp() override { FrameLoop::step(0.01); }
    void TearDown() override { FrameLoop::endRun(); }
    Step noted(const Step& step, const std::string& name)
    {
        // onEnd passes true when the step ran through and false when it was stopped. The same step
        // is returned, so the call can stand inside a chain.
        step->onEnd.AddUnownedListener(
            [this, name](bool success) { notes.push_back(name + (success ? " ended" : " stopped")); });
        return step;
    }
    Step call(const std::string& name)
    {
        return UTweenAction::CallFunc([this, name] { notes.push_back(name); });
    }
    static void frames(int count)
    {
        for (int i = 0; i < count; ++i) FrameLoop::step(0.1);
    }
};

TEST_F(Tweens, RunChainsStepByStep)
{
    tween->runAction(node,
        noted(UTweenAction::ScaleTo(0.2f, 3), "scale")
            ->then(call("call"))
            ->then(noted(UTweenAction::MoveTo(0.2f, {10, 0}), "move")));
    frames(1);
    // Half of the 0.2 s takes the scale from 1 halfway to 3.
    EXPECT_FLOAT_EQ(node->getScale().x, 2);
    frames(1);
    // A call needs no frame of its own: it runs in the frame that ends the scale.
    EXPECT_THAT(notes, ElementsAre("scale ended", "call"));
    EXPECT_EQ(node->getPosition(), Vector2(0, 0)); // the next step first moves in the next frame
    frames(1);
    EXPECT_FLOAT_EQ(node->getPosition().x, 5);
    tween->stopAllActions(node);
    frames(5);
    EXPECT_THAT(notes, ElementsAre("scale ended", "call", "move stopped"));
    EXPECT_FLOAT_EQ(node->getPosition().x, 5);
}

TEST_F(Tweens, RepeatChainsAndAddUpOffsets)
{
    const auto runs = [&](const Step& repeated) {
        node->setPosition({});
        tween->runAction(node, repeated);
        frames(10);
        tween->stopAllActions(node);
        return std::lround(node->getPosition().x);
    };
    // One step fills one frame and adds 1 to x, so the rounded x after ten frames is the number of
    // steps played. A count of 0 still plays once.
    const auto step = [] { return UTweenAction::MoveBy(0.1f, {1, 0}); };
    EXPECT_EQ(runs(UTweenAction::Repeat(step(), 3)), 3);
    EXPECT_EQ(runs(UTweenAction::Repeat(step(), 1)), 1);
    EXPECT_EQ(runs(UTweenAction::Repeat(step(), 0)), 1);
    EXPECT_EQ(runs(UTweenAction::RepeatForever(step()->then(step()))), 10);
    EXPECT_EQ(runs(UTweenAction::RepeatForever(step()->then(call("a call ends the repeat")))), 1);
}

TEST_F(Tweens, CallWhatStandsBehindARemoval)
{
    // The call right behind the removal still runs. DelayTime(0) ends the chain in spite of its
    // zero length, because the node is gone by then.
    tween->runAction(node,
        UTweenAction::MoveTo(0.1f, {1, 1})
            ->then(UTweenAction::RemoveFromParent())
            ->then(call("one toast less"))
            ->then(UTweenAction::DelayTime(0))
            ->then(call("never")));
    frames(3);
    EXPECT_FALSE(node);
    EXPECT_THAT(notes, ElementsAre("one toast less"));
}

TEST_F(Tweens, StopWithTheirNodeAndByTag)
{
    tween->runAction(node, noted(UTweenAction::MoveTo(1, {1, 1}), "tagged"), 7);
    tween->runAction(node, noted(UTweenAction::RotateBy(0.1f, 20), "turn"));
    node->setRotation(350);
    tween->stopAllActionsByTag(node, 7);
    frames(1);
    EXPECT_THAT(notes, ElementsAre("tagged stopped", "turn ended"));
    tween->runAction(node, noted(UTweenAction::DelayTime(1), "wait"));
    // A step whose node is destroyed still gets its onEnd, with false, so a listener isn't left
    // waiting.
    node->object()->destroy();
    frames(1);
    EXPECT_THAT(notes, ElementsAre("tagged stopped", "turn ended", "wait stopped"));
}

TEST_F(Tweens, EndExactlyOnTheTargetUnderAnyEase)
{
    tween->runAction(node, UTweenAction::Ease(Easing::EaseOutBack(), UTweenAction::MoveTo(1, {10, 0})));
    // After 0.8 s this curve is past the target. Eleven frames in all cover 1.1 s, so the exact 10
    // doesn't depend on ten times 0.1 adding up to 1.
    frames(8);
    EXPECT_GT(node->getPosition().x, 10);
    frames(3);
    EXPECT_EQ(node->getPosition().x, 10);
}

TEST_F(Tweens, EndWhereTheTargetWasWhenSomethingIsWrong)
{
    const auto island = SceneObject::create("island");
    island->move({3, 0});
    tween->runAction(node, WidgetTween::MoveToTransform.createAction(0.1f, island));
    // The target is gone before the first frame, yet the move ends at (3, 0), where it last stood.
    // Below, a NaN duration ends on its target within one frame.
    island->destroy();
    frames(2);
    EXPECT_EQ(node->getPosition(), Vector2(3, 0));
    tween->runAction(node, UTweenAction::MoveTo(std::nanf(""), {5, 0}));
    frames(1);
    EXPECT_EQ(node->getPosition(), Vector2(5, 0));
}

struct Heat : Component {
    float degrees = 20;
};

// The base takes the step itself, the type of the value and the type that owns it; the owner is
// reached through component.
struct HeatTo : UCustomActionComponent<HeatTo, float, Heat> {
    float readValue() override { return component->degrees; }
    void writeValue(float value) override { component->degrees = value; }
};

struct PlaceTo : UCustomActionComponent<PlaceTo, Vector3, SceneObject> {
    Vector3 readValue() override { return component->localPosition(); }
    void writeValue(Vector3 value) override { component->setLocalPosition(value); }
};

TEST_F(Tweens, DriveValuesOfAnyComponent)
{
    const auto heat = node->object()->addComponent<Heat>();
    tween->runAction(node, HeatTo().createAction(0.2f, 40));
    tween->runAction(node, USinusoidalAction<PlaceTo>().createAction(1, {10, 0}, 5, {0, 1}));
    frames(1);
    EXPECT_FLOAT_EQ(heat->degrees, 30);
    // The fresh HeatTo names a kind of step, not an instance. The heat stays at 30, halfway from
    // 20 to 40, while PlaceTo runs on.
    UCustomActionExtensions::stopAllActionsByField(tween, node, HeatTo());
    frames(10);
    EXPECT_FLOAT_EQ(heat->degrees, 30);
    EXPECT_FLOAT_EQ(node->object()->localPosition().x, 10);
    // The wave isn't taken back at the end: y stays at sin(0.5), about 0.479, though the target's
    // y is 0.
    EXPECT_FLOAT_EQ(node->object()->localPosition().y, std::sin(5.0f / 10));
}

TEST_F(Tweens, CanBeAwaitedAndRepeatedInStep)
{
    const auto grown = UTweenTaskExtensions::runActionAsync(
        tween, node, UTweenAction::ScaleTo(0.2f, 2)->then(UTweenAction::ScaleTo(0.2f, 1)));
    // Two frames cover only the first ScaleTo, so the task has its result before the second one is
    // through.
    frames(2);
    EXPECT_TRUE(grown.result());
    const auto stopped = UTweenTaskExtensions::runActionAsync(tween, node, UTweenAction::DelayTime(1));
    // Stopping gives the task its false at once, without another frame.
    tween->stopAllActions(node);
    EXPECT_FALSE(stopped.result());

    const CancellationSource source;
    // The function makes a fresh step for each beat. Beats keep to multiples of 0.5 s on the
    // clock; counted from the start at 0.21 s, the first would come at 0.71 s.
    const auto beat = UTweenTaskExtensions::repeatActionWithInterval(
        tween, node, 0.5, [this] { return noted(UTweenAction::DelayTime(0.1f), "beat"); }, source.token());
    frames(10); // from 0.21 s on: the beats fall at 0.5 s and 1 s
    EXPECT_THAT(notes, ElementsAre("beat ended", "beat ended"));
    source.cancel();
    EXPECT_TRUE(beat.done());
}

TEST(Easing, FollowsItsCurves)
{
    EXPECT_NEAR(Easing::EaseOut()->evaluate(0.5f), 0.8346, 0.0001);
    // This curve leaves the range from 0 to 1: it dips below 0 before it rises.
    EXPECT_LT(Easing::EaseInOutBack()->evaluate(0.1f), 0);
    EXPECT_EQ(Easing::get(static_cast<EasingFunction>(6)), Easing::Linear());
    EXPECT_FLOAT_EQ(Easing::EaseElasticOut()->evaluate(1), 1);
    for (const auto ease : {Easing::EaseIn2(), Easing::EaseOut2(), Easing::EaseInOut(), Easing::Linear()}) {
        EXPECT_FLOAT_EQ(ease->evaluate(0), 0);
        EXPECT_FLOAT_EQ(ease->evaluate(1), 1);
    }
    // With (5, 4) as a plain Bezier control point the middle would be (5, 2); this curve passes
    // through (5, 4) itself.
    EXPECT_EQ(QuadraticBezierCurve({5, 4}).getNextPoint({0, 0}, {10, 0}, 0.5f), Vector2(5, 4));
}

}
}
