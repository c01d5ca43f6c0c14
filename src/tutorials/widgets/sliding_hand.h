#pragma once

#include "engine/scene/component.h"
#include "tutorials/widgets/i_tutorial_pointer_hand.h"

namespace quarrytide {

class Sprite;
class UTweenable;
class UTweenManager;
class Widget;

// What the hand on the screen and the hand on the board have in common. The fingertip lies at the object's origin.
class SlidingHand : public Component, public ITutorialPointerHand {
public:
    Ref<UTweenable> node;
    Ref<UTweenManager> tween;
    Ref<Sprite> icon;
    Ref<Widget> root; // The icon takes its depth.

    Vector3 lastFrom, lastTo; // The drag that the hand shows.

    Ref<SceneObject> sceneObject() const final { return object(); }
    void moveBackAndForth(Vector3 fromGlobal, Vector3 toGlobal) final;
    void pause() final;
    void resume() final;

protected:
    void layOutHand(); // Fills the fields.
    virtual void slide(Vector3 from, Vector3 to) = 0;

private:
    TutorialHandState currentState = TutorialHandState::None;
};

}
