/*
 * Counts running steps down frame by frame and hands each finished one on to what follows it.
 * runStep() attaches a step to its node and lists it in _running; everyFrame() takes off the time,
 * moves the node and passes ended steps to finishTask(), which starts the next step or a repeat.
 * Callbacks of ended steps are gathered and called last, when the follow-ups are already running.
 */
#include "shell/tween/tween_manager.h"

#include "engine/core/clock.h"
#include "engine/scene/scene_tree.h"
#include "shell/tween/tweenable.h"

#include <cmath>

namespace quarrytide {

// The tag goes to the given step only, not to those chained behind it, and 0 leaves the tag that
// the step has. A null step or node is ignored.
void UTweenManager::runAction(Ref<UTweenable> node, const Step& action, int actionTag)
{
    if (!action || !node) return;
    if (actionTag != 0) action->tag = actionTag;
    runStep(node, action);
}

void UTweenManager::runStep(Ref<UTweenable> node, Step action)
{
    // Calls behind a step that removed the node's object still run; anything that takes time ends there.
    while (action && action->_immediate) {
        action->_node = node;
        if (action->_callback) guarded(action->_callback);
        action = action->_nextAction ? action->_nextAction->self() : Step();
    }
    if (!action || !node) return;
    if (node->_manager && node->_manager != Ref(this))
        logError("Animation one Tweenable in different managers=" + node->object()->name());
    node->_manager = Ref(this);
    node->onActionAttachOnNode(action);
    _running.push_back(action);
}

void UTweenManager::delayTime(float delay, std::function<void()> callback)
{
    // NaN never compares as <= 0, so a wait with such a time left would never end.
    if (std::isnan(delay)) logException("UTweenManager: NaN time passed");
    const Step wait = UTweenAction::createAction(delay);
    wait->_callback = std::move(callback);
    // The wait has no node, so the stop methods that search a node's steps can't find it.
    _running.push_back(wait);
}

void UTweenManager::stopAction(const Step& action, Ref<UTweenable> node)
{
    // The argument may refer to an element of a list that is erased from below; the copy keeps the
    // step alive until its listeners have heard of the end.
    const Step kept = action;
    std::erase(_running, kept);
    if (UTweenable* present = node.lingering()) present->onActionDetachFromNode(kept, false);
}

template <class Matches>
void UTweenManager::stopMatching(Ref<UTweenable> node, const Matches& matches)
{
    UTweenable* const present = node.lingering();
    if (!present) return;
    // Stopping changes _actions, so the loop walks over a copy, newest first. A listener told of
    // one stop may stop further steps itself, hence the check with has() before each.
    const std::vector<Step> attached = present->_actions;
    for (size_t i = attached.size(); i-- > 0;)
        if (matches(*attached[i]) && present->has(attached[i])) stopAction(attached[i], node);
}

void UTweenManager::stopAllActions(Ref<UTweenable> node)
{
    stopMatching(node, [](const UTweenAction&) { return true; });
}

void UTweenManager::stopAllActionsByTag(Ref<UTweenable> node, int actionTag)
{
    stopMatching(node, [=](const UTweenAction& action) { return action.tag == actionTag; });
}

void UTweenManager::stopAllActionsByField(Ref<UTweenable> node, int field)
{
    stopMatching(node, [=](const UTweenAction& action) { return action._field == field; });
}

void UTweenManager::everyFrame()
{
    if (_running.empty()) return;
    callbacks.clear();
    std::vector<Step> finished;
    // An index stays valid when a setter starts a step and the vector grows. Such a step gets its
    // first tick in this same pass.
    for (size_t i = 0; i < _running.size(); ++i) {
        const Step action = _running[i]; // what it moves may call somebody who stops it
        action->_timeLeft -= Clock::frameSeconds();
        if (action->_tween && action->_node) action->tweenAction();
        if (action->_timeLeft <= 0) finished.push_back(action);
    }
    if (finished.empty()) return;
    // This comes before finishTask(), which appends follow-ups: a repeat that brings back a step
    // from this list would otherwise be erased again.
    for (const Step& action : finished) std::erase(_running, action);
    for (const Step& action : finished) finishTask(action);
    for (const auto& callback : std::exchange(callbacks, {})) guarded(callback);
}

void UTweenManager::finishTask(const Step& action)
{
    // Detaching clears action->_node, so the node is kept here for the follow-up. The value is set
    // to the very end first, because the last frame rarely hits it exactly.
    const Ref<UTweenable> node = action->_node;
    if (node && action->_tween) action->tweenActionSet(1);
    if (node) node->onActionDetachFromNode(action, true);
    if (action->_callback) callbacks.push_back(action->_callback);
    if (!node) return;
    // A next step takes precedence over a repeat. A _repeatTimes of 3 counts 2, 1, 0 and so gives
    // two replays, three plays in all.
    if (action->_nextAction)
        runStep(node, action->_nextAction->self());
    else if (action->_repeatNext && (--action->_repeatTimes > 0 || action->_repeateForever))
        runStep(node, action->_repeatNext->self());
}

}
