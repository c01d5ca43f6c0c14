#include "runtime/subjects/subject_generators.h"

#include "engine/core/per_run.h"
#include "runtime/app/each_second.h"
#include "runtime/util/scene_object_extensions.h"

namespace quarrytide {

IBehaviorSubject<int> SubjectGenerators::eachSecond()
{
    static PerRun<Own<BehaviorSubject<int>>> counter([] {
        const auto created = make<BehaviorSubject<int>>(1);
        EachSecond::Instance().signalEachSecond.AddUnownedListener(
            [created] { created->setValue(created->value() + 1); });
        return created;
    });
    return **counter;
}

SubjectLocker::Lock SubjectGenerators::block(ISubjectLockable& locker, const Ref<SceneObject>& object)
{
    return locker.block(SceneObjectExtensions::getContext(object));
}

}
