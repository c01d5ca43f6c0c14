#pragma once

#include "engine/ui/progress_bar.h"
#include "shell/tween/tween_manager.h"

namespace quarrytide {

// What the tween engine moves: keeps the steps that run on its object, and reads and writes the built-in fields.
class UTweenable : public Component {
public:
    bool AnchoredUIWidgetMode = false; // positions move the widget's rectangle, so that its anchors follow

    Ref<UiRect> uirect() { return cached(_cached_rect); }
    Ref<Sprite> sprite() { return cached(_cached_sprite); }
    Ref<ProgressBar> progressBar() { return cached(_cached_progress_bar); }
    void UpdateAnchors();

    // Brightness is the red part of a colour; setting it makes a sprite grey.
    float getAlphaSprite() { return sprite()->color.a; }
    void setAlphaSprite(float value) { sprite()->color.a = value; }
    float getColorSprite() { return sprite()->color.r; }
    void setColorSprite(float value);
    float getColorUI2DSprite() { return getColorSprite(); }
    void setColorUI2DSprite(float value) { setColorSprite(value); }
    float getAlphaWidget() { return uirect()->alpha; }
    void setAlphaWidget(float value) { uirect()->alpha = value; }
    float getProgressValue() { return progressBar()->value(); }
    void setProgressValue(float value) { progressBar()->setValue(value); }
    Vector2 getPosition() const { return object()->localPosition(); }
    void setPosition(Vector2 value);
    float getRotation(); // The angle is remembered, so that turns add up beyond 360 degrees.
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
    void bind(UTweenAction& action); // Gives the step the getter and the setter of its field.
    template <class T>
    Ref<T> cached(Ref<T>& slot)
    {
        if (!slot) slot = object()->component<T>();
        return slot;
    }

    std::vector<UTweenAction::Step> _actions;
    Ref<UTweenManager> _manager; // The runner that last started a step on this node.
    float _virtual_rotation = 0;
    bool _has_virtual_rotation = false;
    Ref<UiRect> _cached_rect;
    Ref<Sprite> _cached_sprite;
    Ref<ProgressBar> _cached_progress_bar;
};

}
