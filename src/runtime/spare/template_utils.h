#pragma once

#include "engine/scene/scenes.h"
#include "engine/ui/ui_rect.h"

namespace quarrytide {

struct TemplateUtils {
    static constexpr auto defaultAnchor = Anchors::Update::OnStart;

    // A living copy that fills the parent; none when there is no such template or it has no such component.
    template <class T>
    static Ref<T> createAndPlaceTemplate(const Ref<UiRect>& parent, const Template& original)
    {
        const auto object = place(parent, original);
        return object ? object->component<T>() : Ref<T>();
    }

private:
    static Ref<SceneObject> place(const Ref<UiRect>& parent, const Template& original);
};

// A template and the widget that it goes into, as a scene's layout names them.
struct ChildTemplate {
    Ref<UiRect> parent;
    Template original;

    static bool isValid(const ChildTemplate& record) { return record.parent && record.original; }
    template <class T>
    Ref<T> create() const
    {
        return TemplateUtils::createAndPlaceTemplate<T>(parent, original);
    }
};

// Clears away what a layout holds only for its looks.
class DestroyOnCreate final : public Component {
public:
    std::vector<Ref<SceneObject>> objectToDestroy;

    void created() override;
};

}
