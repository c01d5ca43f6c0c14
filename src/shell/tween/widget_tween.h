#pragma once

#include "engine/audio/audio.h"
#include "engine/scene/camera.h"
#include "engine/ui/button.h"
#include "shell/tween/custom_action.h"

namespace quarrytide {

class WidgetColorToAction final : public UCustomActionComponent<WidgetColorToAction, Color, Widget> {
    Color readValue() override { return component->color; }
    void writeValue(Color value) override { component->color = value; }
};

// All three angles of the world rotation, in degrees. They are taken as plain numbers: from 350 to 10 it turns back.
class RotateAction final : public UCustomActionComponent<RotateAction, Vector3, Widget> {
    Vector3 readValue() override { return component->object()->worldRotation(); }
    void writeValue(Vector3 value) override { component->object()->setWorldRotation(value); }
};

class ProgressBarTo final : public UCustomActionComponent<ProgressBarTo, float, ProgressBar> {
    float readValue() override { return component->value(); }
    void writeValue(float value) override { component->setValue(value); }
};

// Flies to an object and arrives on it, also when the object moves meanwhile.
class MoveToTransform final : public UCustomActionComponent<MoveToTransform, Vector3, SceneObject> {
public:
    UTweenAction::Step createAction(float duration, Ref<SceneObject> newTransform) const;
    Vector3 getTargetValue() override;

private:
    Vector3 readValue() override { return component->worldPosition(); }
    void writeValue(Vector3 value) override { component->setWorldPosition(value); }

    Ref<SceneObject> targetTransform;
    Vector3 lastTarget; // The target's last known position, in case it is destroyed.
};

class AudioVolumeAction final : public UCustomActionComponent<AudioVolumeAction, float, AudioSource> {
    float readValue() override { return component->volume(); }
    void writeValue(float value) override { component->setVolume(value); }
};

class OrthographicSizeTo final : public UCustomActionComponent<OrthographicSizeTo, float, Camera> {
    float readValue() override { return component->orthographicSize; }
    void writeValue(float value) override { component->orthographicSize = value; }
};

// Makes steps for values that nodes have no field for:
//
//     tween->runAction(node, WidgetTween::ColorTo.createAction(0.5f, Color::hex(0xff0000)));
//     UCustomActionExtensions::stopAllActionsByField(tween, node, WidgetTween::ColorTo);
struct WidgetTween {
    static const WidgetColorToAction ColorTo;
    static const quarrytide::RotateAction RotateAction;
    static const quarrytide::ProgressBarTo ProgressBarTo;
    static const quarrytide::MoveToTransform MoveToTransform;
    static const quarrytide::AudioVolumeAction AudioVolumeAction;
    static const quarrytide::OrthographicSizeTo OrthographicSizeTo;
};

struct WidgetAnimations {
    // Blinks from a to b and back, for ever.
    static UTweenAction::Step createToggleColor(Color a, Color b, float duration);
};

}
