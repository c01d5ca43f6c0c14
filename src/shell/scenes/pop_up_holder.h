#pragma once

#include "shell/scenes/pop_up_background.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

// The frame that carries a pop-up's content. It slides in from outside the screen or fades in as soon as it starts, and
// leaves the same way.
class PopUpHolder : public Component {
public:
    enum class Size { Small, Big, BlackPopUp, Custom, BigSquare, SmallRectangle, MiddleRectangle };

    SignalVoid signalOnMoveInFinished; // all of it can be seen
    bool forceFadeIn = false; // black pop-ups always fade
    bool moveBottomToTop = false; // slides upwards instead of to the right
    Size popUpSize = Size::Custom;
    Ref<Widget> widget; // at first the one on the same object

    void show();
    void hide(std::function<void()> callback); // once; calls back when it has gone

    void updateSize(); // one of the standard sizes, with its background
    void setBackground(const Own<Picture>& sprite);
    void setCloseButtonBackground(const Own<Picture>& sprite);

    void created() override;
    void start() override { show(); }

private:
    struct PopUpStyleSheet {
        Vector2 backgroundSize;
        Vector2 backgroundPosition; // from the middle
        Own<Picture> PopUpBackground::* backgroundSprite;
    };
    static const PopUpStyleSheet* styleOf(Size size);
    void apply(const PopUpStyleSheet& style);

    void moveIn();
    Task<> fadeIn();
    void moveOut(std::function<void()> callback);
    void fadeOut(std::function<void()> callback);
    void run(const UTweenAction::Step& step, std::function<void()> atTheEnd);
    Vector2 beyondTheScreen(float widgets) const; // as many of its own sizes away, in the direction of its way

    Ref<UTweenManager> tween();
    Ref<UTweenable> node();
    Ref<PopUpBackground> background() const;

    Ref<UTweenManager> _tween;
    Ref<UTweenable> _node;
    bool _hide_started = false;
};

}
