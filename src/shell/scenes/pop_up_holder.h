#pragma once

#include "shell/scenes/pop_up_background.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

// The frame that carries a pop-up's content. It slides in from outside the screen or fades in as soon as it starts, and
// leaves the same way.
class PopUpHolder : public Component {
public:
    enum class Size { Small, Big, BlackPopUp, Custom, BigSquare, SmallRectangle, MiddleRectangle };

    SignalVoid signalOnMoveInFinished; // Raised when the opening animation has ended.
    bool forceFadeIn = false; // Fades in instead of sliding. A BlackPopUp always fades.
    bool moveBottomToTop = false; // slides upwards instead of to the right
    Size popUpSize = Size::Custom;
    Ref<Widget> widget; // The widget that moves. It defaults to the one on the same object.

    void show();
    // Plays the closing animation and then calls back. Only the first call counts.
    void hide(std::function<void()> callback);

    void updateSize(); // Applies the size and the background that popUpSize names.
    void setBackground(const Own<Picture>& sprite);
    void setCloseButtonBackground(const Own<Picture>& sprite);

    void created() override;
    void start() override { show(); }

private:
    struct PopUpStyleSheet {
        Vector2 backgroundSize;
        Vector2 backgroundPosition; // The background's offset from the centre.
        Own<Picture> PopUpBackground::* backgroundSprite;
    };
    static const PopUpStyleSheet* styleOf(Size size);
    void apply(const PopUpStyleSheet& style);

    void moveIn();
    Task<> fadeIn();
    void moveOut(std::function<void()> callback);
    void fadeOut(std::function<void()> callback);
    void run(const UTweenAction::Step& step, std::function<void()> atTheEnd);
    // A position outside the screen, this many widget sizes away along the slide.
    Vector2 beyondTheScreen(float widgets) const;

    Ref<UTweenManager> tween();
    Ref<UTweenable> node();
    Ref<PopUpBackground> background() const;

    Ref<UTweenManager> _tween;
    Ref<UTweenable> _node;
    bool _hide_started = false;
};

}
