#pragma once

#include "engine/scene/template.h"

namespace quarrytide {

class Panel;
class Sprite;
class StarsQuantityAutoupdate;
class UTweenManager;
struct Clip;

// Flies a task's star into the stars counter, with a trail of small stars behind it. The star is used up.
class StarsFlyAnimation : public Component {
public:
    struct Params {
        Vector2 starSize{100, 100}; // It sets how far the flight swings out.
        std::function<void()> onAnimationEnd;
    };

    // Adds a flight with the usual trail to the zone's object. The caller sets the star, the counter and its picture.
    static Ref<StarsFlyAnimation> addTo(Ref<Panel> zone);

    Ref<Panel> animationZone;
    Template prefabTableSprite;
    Own<const Clip> starsClip;
    Ref<StarsQuantityAutoupdate> starsQuantity;
    Ref<Sprite> starsGUISprite; // The counter's picture.
    Ref<SceneObject> star; // It has a widget.

    void startFly(Params params);
    Ref<UTweenManager> tween() const;

private:
    Routine launchStarAnimation(Params params);
    Routine showStarWay(Vector2 start, Vector2 middle, Vector2 end, int width, int height);
    void onLastStarAdded(const Params& params) const;
};

}
