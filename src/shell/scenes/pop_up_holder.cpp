/*
 * Brings a pop-up in and out by sliding or fading, and fits it to one of the preset sizes. show()
 * ends with signalOnMoveInFinished, hide() with the callback it was given. The tweens all go
 * through run(), which stops the one before, so a hide() during the opening takes over from
 * wherever the pop-up is. updateSize() is separate from this: it sets the anchors and the frame's
 * picture from a table of styles.
 */
#include "shell/scenes/pop_up_holder.h"

#include "engine/core/numbers.h"
#include "engine/core/waits.h"

namespace quarrytide {

namespace {
constexpr float slideInSeconds = 0.8f, fadeInSeconds = 0.4f, leaveSeconds = 0.2f;
}

void PopUpHolder::created()
{
    if (!widget) widget = object()->component<Widget>();
}

Ref<UTweenManager> PopUpHolder::tween()
{
    if (!_tween) _tween = object()->getOrAddComponent<UTweenManager>();
    return _tween;
}

Ref<UTweenable> PopUpHolder::node()
{
    if (_node) return _node;
    _node = object()->getOrAddComponent<UTweenable>();
    _node->AnchoredUIWidgetMode = true; // its anchors hold it in every frame
    return _node;
}

// ---- Coming and going ---------------------------------------------------------------------------------------------

void PopUpHolder::show()
{
    if (_hide_started) return; // The pop-up was closed while it was being filled.
    // forceFadeIn affects the opening alone: hide() looks only at the size, so such a pop-up still
    // slides out unless it is a BlackPopUp.
    if (popUpSize == Size::BlackPopUp || forceFadeIn)
        forget(fadeIn());
    else
        moveIn();
}

void PopUpHolder::hide(std::function<void()> callback)
{
    if (std::exchange(_hide_started, true)) return;
    if (popUpSize == Size::BlackPopUp)
        fadeOut(std::move(callback));
    else
        moveOut(std::move(callback));
}

// Stopping the earlier actions also drops the call that waited at their end. A pop-up closed while
// it slides in therefore no longer reports that it is fully visible.
void PopUpHolder::run(const UTweenAction::Step& step, std::function<void()> atTheEnd)
{
    tween()->stopAllActions(node());
    tween()->runAction(node(), step->then(UTweenAction::CallFunc(std::move(atTheEnd))));
}

// Measures the way in the holder's own size, so it must have its final size by then. At a width of
// 858, -2 gives x = -1716 for coming in and 2 gives 1716 for leaving, on the opposite side; y
// stays as it is.
Vector2 PopUpHolder::beyondTheScreen(float widgets) const
{
    const Vector2 here = object()->localPosition();
    if (moveBottomToTop) return {here.x, widgets * static_cast<float>(widget->height)};
    return {widgets * static_cast<float>(widget->width), here.y};
}

void PopUpHolder::moveIn()
{
    widget->anchors.update = Anchors::Update::EveryFrame;
    // The anchors put the holder at its resting place, which must be read as the target before the
    // next step moves it away.
    widget->updateAnchors();
    const Vector2 target = object()->localPosition();
    node()->setPosition(beyondTheScreen(-2));
    run(UTweenAction::Ease(Easing::EaseOutBack(), UTweenAction::MoveTo(slideInSeconds, target)),
        [this] { signalOnMoveInFinished.Invoke(); });
}

Task<> PopUpHolder::fadeIn()
{
    node()->setAlphaWidget(0);
    co_await endOfFrame();
    // A hide() may have come during the wait. Fading in now would stop the closing tween together
    // with its callback, and the pop-up would never finish closing.
    if (!exists() || _hide_started) co_return;
    run(UTweenAction::FadeToWidget(fadeInSeconds, 1), [this] { signalOnMoveInFinished.Invoke(); });
}

void PopUpHolder::moveOut(std::function<void()> callback)
{
    tween()->stopAllActions(node());
    if (widget) run(UTweenAction::MoveTo(leaveSeconds, beyondTheScreen(2)), std::move(callback));
}

void PopUpHolder::fadeOut(std::function<void()> callback)
{
    run(UTweenAction::FadeToWidget(leaveSeconds, 0), std::move(callback));
}

// ---- Its size -----------------------------------------------------------------------------------------------------

Ref<PopUpBackground> PopUpHolder::background() const
{
    return object()->componentInChildren<PopUpBackground>(true);
}

// The styles are static, so the returned pointer stays valid. Null means that the size has no
// preset: BlackPopUp fills its parent instead, and Custom keeps what the layout has set.
const PopUpHolder::PopUpStyleSheet* PopUpHolder::styleOf(Size size)
{
    using Background = PopUpBackground;
    static const PopUpStyleSheet StyleSmall{{858, 1010}, {0, 0}, &Background::popupBackgroundSmall};
    static const PopUpStyleSheet StyleBig{{1434, 894}, {0, 17}, &Background::popupBackgroundBig};
    static const PopUpStyleSheet StyleBigSquare{{1146, 1010}, {0, 0}, &Background::popupBackgroundBigSquare};
    static const PopUpStyleSheet StyleSmallRectangle{{717, 447}, {0, 0}, &Background::popupBackgroundSmallRectangle};
    // It shares the picture of the small rectangle: 717 by 447 and 1004 by 626 have nearly the
    // same proportions.
    static const PopUpStyleSheet StyleMiddleRectangle{{1004, 626}, {0, 0}, &Background::popupBackgroundSmallRectangle};
    switch (size) {
    case Size::Small:
        return &StyleSmall;
    case Size::Big:
        return &StyleBig;
    case Size::BigSquare:
        return &StyleBigSquare;
    case Size::SmallRectangle:
        return &StyleSmallRectangle;
    case Size::MiddleRectangle:
        return &StyleMiddleRectangle;
    case Size::BlackPopUp:
    case Size::Custom:
        break;
    }
    return nullptr;
}

void PopUpHolder::updateSize()
{
    if (!widget) widget = object()->component<Widget>();
    if (const auto* style = styleOf(popUpSize)) {
        apply(*style);
        // The style names a field of the frame, not a picture, so each frame can bring its own
        // pictures.
        if (const auto frame = background()) setBackground((*frame).*(style->backgroundSprite));
    } else if (popUpSize == Size::BlackPopUp) {
        widget->anchors.fill(object()->parent());
    }
}

void PopUpHolder::apply(const PopUpStyleSheet& style)
{
    const auto [width, height] = style.backgroundSize;
    const auto [x, y] = style.backgroundPosition;
    const auto parent = object()->parent();
    // Each edge is held at an offset from the parent's middle. For Big, 1434 by 894 at (0, 17),
    // that gives left -717, right 717, bottom -430 and top 464.
    widget->anchors.left.set(parent, 0.5f, x - width / 2);
    widget->anchors.right.set(parent, 0.5f, x + width / 2);
    widget->anchors.bottom.set(parent, 0.5f, y - height / 2);
    widget->anchors.top.set(parent, 0.5f, y + height / 2);
    widget->updateAnchors();
    object()->move(style.backgroundPosition);

    const auto frame = background();
    if (!frame) return;
    if (const auto sprite = frame->object()->component<Sprite>()) {
        sprite->object()->move({});
        sprite->setSize(roundHalfEven(width), roundHalfEven(height));
        sprite->updateAnchors();
    }
    // Comes last, so that the button's anchors are worked out against the frame's new size.
    if (frame->closeButton) frame->closeButton->object()->component<Widget>()->updateAnchors();
}

void PopUpHolder::setBackground(const Own<Picture>& sprite)
{
    if (const auto frame = background())
        if (const auto shown = frame->object()->component<Sprite>()) shown->picture = sprite;
}

void PopUpHolder::setCloseButtonBackground(const Own<Picture>& sprite)
{
    const auto frame = background();
    if (frame && frame->closeButton) frame->closeButton->object()->component<Sprite>()->picture = sprite;
}

}
