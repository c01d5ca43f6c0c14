#pragma once

#include "engine/scene/scene_object.h"
#include "runtime/routes/subject_locker.h"

namespace quarrytide {

struct SubjectGenerators {
    // Counts the seconds since its first use, from 1 on.
    static IBehaviorSubject<int> eachSecond();

    // Blocks until the object is destroyed or the lock is released.
    static SubjectLocker::Lock block(ISubjectLockable& locker, const Ref<SceneObject>& object);
};

}
