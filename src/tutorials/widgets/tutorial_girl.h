#pragma once

#include "engine/scene/component.h"

#include <functional>

namespace quarrytide {

class BackOverlay;
class CandyButton;
class Label;
class Picture;
class Sprite;
class UTweenable;
class UTweenManager;
struct LayoutText;

// One message of a tutorial: a speech bubble beside a hero. It grows when it starts.
class TutorialGirl : public Component {
public:
    // A message that waits for a move on the board must not offer another way to go on.
    enum class Controls { None, ContinueButton };
    static Ref<TutorialGirl> addTo(
        Ref<SceneObject> parent, const LayoutText& text, const Own<Picture>& hero, Controls controls);

    Ref<Label> label;
    Ref<Sprite> heroSprite;
    Ref<CandyButton> continueButton, skipButton; // Either may be missing.
    Ref<BackOverlay> blackOverlay; // It may be missing.

    void hide(std::function<void()> callback = {}); // Shrinks the bubble, and then calls back.

    Ref<UTweenManager> tween() const;
    Ref<UTweenable> node() const;

    void start() override;
};

}
