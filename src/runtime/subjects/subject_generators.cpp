/*
 * Supplies one shared counter of seconds, and blocks a locker through the context of a scene
 * object.
 */
#include "runtime/subjects/subject_generators.h"

#include "engine/core/per_run.h"
#include "runtime/app/each_second.h"
#include "runtime/util/scene_object_extensions.h"

namespace quarrytide {

namespace {
Own<BehaviorSubject<int>> createEachSecond()
{
    const auto counter = make<BehaviorSubject<int>>(1);
    // Each signal stores a value one higher, which BehaviorSubject never refuses as equal: 1, then
    // 2, then 3.
    EachSecond::Instance().signalEachSecond.AddUnownedListener([counter] { counter->setValue(counter->value() + 1); });
    return counter;
}
}

IBehaviorSubject<int> SubjectGenerators::eachSecond()
{
    static PerRun<Own<BehaviorSubject<int>>> _eachSecond(&createEachSecond);
    // The returned copy is a handle on the same state.
    return **_eachSecond;
}

SubjectLocker::Lock SubjectGenerators::block(ISubjectLockable& locker, const Ref<SceneObject>& object)
{
    return locker.block(SceneObjectExtensions::getContext(object));
}

}
