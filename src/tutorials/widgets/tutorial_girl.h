#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

#include <functional>
#include <optional>

namespace quarrytide {

class BackOverlay;
class CandyButton;
class Picture;
class Sprite;
class UIRichLabel;
class UTweenable;
class UTweenManager;

// One message of a tutorial: a speech bubble beside a hero. It grows when it starts.
class TutorialGirl final : public Component {
public:
    // A message that waits for a move on the board must not offer another way to go on.
    enum class Controls { None, ContinueButton };
    enum class Position { Bottom, Middle, Top, Strip }; // A strip is low, and leaves the pop-up below it in sight.
    static Ref<TutorialGirl> addTo(
        Ref<SceneObject> parent, const Own<Picture>& hero, Controls controls, Position position);

    Ref<UIRichLabel> label;
    Ref<Sprite> heroSprite;
    Ref<CandyButton> continueButton, skipButton; // Either may be missing.
    Ref<BackOverlay> blackOverlay; // It may be missing.

    // What the latest message hides of the screen, in the interface's units.
    static std::optional<Rect> coveredArea();

    void show(); // Activates the bubble and lets it grow, also after it was hidden.
    void makeRoomForWords(); // A bubble becomes as high as its text needs, but no lower than it was laid out.
    void hide(std::function<void()> callback = {}); // Shrinks the bubble, and then calls back.

    Ref<UTweenManager> tween() const;
    Ref<UTweenable> node() const;

    void start() override;

private:
    void grow();

    bool canGrow = false;
    int leastHeight = 0, heightAroundWords = 0; // Of the bubble, as it was laid out.
    bool isHidden = false;
};

}
