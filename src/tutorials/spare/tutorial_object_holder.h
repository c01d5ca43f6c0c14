#pragma once

#include "engine/core/log.h"
#include "engine/scene/template.h"
#include "engine/ui/widget.h"
#include "runtime/subjects/subject_context.h"
#include "tutorials/framework/tutorial_common.h"

namespace quarrytide {

// Makes one widget on a tutorial's overlay when it is first asked for. T is a component with a TEMPLATE name.
template <class T>
class TutorialObjectHolder {
public:
    void init(Ref<TutorialCommon> newParent, Template newPrefab)
    {
        parent = newParent;
        prefab = std::move(newPrefab);
    }

    // The widget goes with the context of the call that made it. None when the template has no such component.
    Ref<T> getWidget(Ref<ISubjectContext> context)
    {
        if (widget) return widget;
        if (!prefab.component<T>()) {
            const auto prototype = prefab.prototype();
            logError("The template " + (prototype ? prototype->name() : "") + " has no " + T::TEMPLATE);
            return {};
        }
        widget = prefab.instantiate<T>(parent->getOverlayRoot(context)->object());
        const Ref<SceneObject> object = widget->object();
        object->setName(std::string("TutorialObject_") + T::TEMPLATE);
        parent->appendToOverlay(context, object->component<Widget>());
        lifetime(context).registerSubscription([object] {
            if (object) object->destroy();
        });
        return widget;
    }

private:
    Ref<T> widget;
    Ref<TutorialCommon> parent;
    Template prefab;
};

template <class T>
TutorialObjectHolder<T>& TutorialCommon::lazyInit(Own<TutorialObjectHolder<T>>& holder, const Template& prefab)
{
    if (!holder) (holder = make<TutorialObjectHolder<T>>())->init(this, prefab);
    return *holder;
}

}
