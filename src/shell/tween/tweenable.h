#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "shell/tween/tween_manager.h"

namespace quarrytide {

// What the tween engine moves: keeps the steps that run on its object, and reads and writes the built-in fields.
class UTweenable : public Component {
public:
    bool AnchoredUIWidgetMode = false; // positions move the widget's rectangle, so that its anchors follow

    Vector2 getPosition() const { return object()->localPosition(); }
    void setPosition(Vector2 value);
    float getRotation(); // known once read or written, so that turns add up beyond 360 degrees
    void setRotation(float degrees);
    Vector2 getScale() const { return object()->localScale(); }
    void setScale(Vector2 value);

    void destroyed() override;

private:
    friend class UTweenManager;
    friend class UTweenAction;
    void onActionAttachOnNode(const UTweenAction::Step& action);
    void onActionDetachFromNode(const UTweenAction::Step& action, bool success);
    bool has(const UTweenAction::Step& action) const;
    void bind(UTweenAction& action); // the accessors of the step's field

    std::vector<UTweenAction::Step> _actions;
    Ref<UTweenManager> _manager; // the one that last started a step here
    float _virtual_rotation = 0;
    bool _has_virtual_rotation = false;
};

}
