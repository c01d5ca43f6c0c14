/*
 * Helpers for showing a chain of Tutorial panels, each with a text and a clear oval in its dark
 * overlay. addOverlay() keeps track of the panel on show, so that a new one sends the earlier one
 * away.
 */
#pragma once

#include "engine/scene/scene_object.h"
#include "shell/scenes/i_scene_layer.h"
#include "tutorials/spare/tutorial.h"

namespace quarrytide {

// A tutorial of the older kind, which shows one Tutorial panel after the other. The game no longer has one.
class LevelTutorial {
public:
    struct CircleConfig {
        Vector2 center, radius;

        static CircleConfig createCircle(Vector2 center, float r) { return {center, {r, r}}; }
        static CircleConfig createOval(Vector2 center, float rx, float ry) { return {center, {rx, ry}}; }
    };

    static Ref<Tutorial> createCircleOverlayStatic(const ISceneLayer& layer, const Template& prefab,
        const std::string& text, const CircleConfig& circle, const TutorialConfig& config)
    {
        const auto panel = Tutorial::createWithConfig(layer, prefab, config);
        panel->setTutorialText(text);
        // The config holds radii, but the window takes its full size: radii of 40 and 25 make it
        // 80 by 50.
        panel->setClipRegion(circle.center, circle.radius * 2);
        return panel;
    }

    static Vector2 getCenterPosition(const ISceneLayer& scene, const SceneObject& object)
    {
        return scene.object()->toLocal(object.worldPosition());
    }

    Ref<Tutorial> active_overlay;
    bool ended = false;

    void addOverlay(Ref<Tutorial> overlay)
    {
        // The new panel is stored before the earlier one is hidden. The first call finds none to
        // hide, and passing null only hides the current one.
        if (const auto earlier = std::exchange(active_overlay, overlay)) earlier->hide();
    }
};

}
