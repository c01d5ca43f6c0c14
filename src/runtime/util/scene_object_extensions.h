#pragma once

#include "runtime/subjects/scene_context.h"

namespace quarrytide {

struct SceneObjectExtensions {
    // The context that ends when the object is destroyed; made at the first use.
    static Ref<RootSubjectContext> getContext(const Ref<SceneObject>& object);
    static Ref<RootSubjectContext> getContext(const Component& script) { return getContext(script.object()); }
};

}
