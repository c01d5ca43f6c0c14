#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class Picture;
class Sprite;

// One toast on the screen. Its object also has a widget, whose alpha fades the whole toast, and a tween node.
class ToastWidget : public Component {
public:
    static constexpr auto TEXT = "ToastLabel";
    static constexpr auto IMAGE_WITH_MESSAGE = "ToastImageWithMessage";
    static constexpr auto LOCAL_IMAGE_WITH_MESSAGE = "LocalToastImageWithMessage";
    static constexpr auto MERGE_BONUS = "LocalToastMergeBonus";
    static void addTemplates();

    static constexpr int DEPTH_ABOVE_OWNER = 100; // A toast lies this far above the thing that it belongs to.

    Ref<Sprite> sprite; // None in the toasts without a picture.
    Ref<CandyLabel> label;
    Ref<Sprite> plate; // Lies behind a screen toast, and is sized to fit its text.

    void setMessage(const std::string& text);
    void setSprite(const Own<Picture>& picture);
    void setLocalPosition(Vector3 position);

private:
    void arrange();
};

}
