/*
 * Takes a single picture of what the camera draws, blurs it by scaling and then fades only its
 * opacity, so movement behind the overlay doesn't show in it. show() and hide() start the same
 * fade from the current value, which avoids a jump when one interrupts the other.
 */
#include "shell/spare/blur_overlay.h"

#include "engine/core/clock.h"
#include "engine/core/waits.h"
#include "engine/scene/camera.h"
#include "engine/ui/ui_frame.h"
#include "runtime/subjects/subject_extensions.h"

#include <algorithm>

namespace quarrytide {

namespace {
// What the camera sees, shrunk until the details are gone and grown again.
Own<Picture> blurredView(const Camera& camera)
{
    // A screen of 1920 by 1080 gives a view of 480 by 270, which shrinks to 80 by 45 and grows
    // back to 480 by 270.
    const int width = Screen::width() / 4, height = Screen::height() / 4;
    const Pixels view = UiFrame::snapshot(camera, width, height)->pixels(width, height);
    return Picture::of("Blurred view", view.scaled(width / 6, height / 6).scaled(width, height));
}
}

void BlurOverlay::onAwake()
{
    if (!sprite) sprite = object()->component<Sprite>();
    sprite->alpha = 0;
    BackOverlay::onAwake();
}

void BlurOverlay::show()
{
    BackOverlay::show();
    if (const auto camera = Camera::drawing(object()->layer())) {
        const auto panel = sprite->panel();
        const float alpha = panel ? std::exchange(panel->alpha, 0.f) : 0; // only what lies behind
        sprite->picture = blurredView(*camera);
        // The panel was made transparent for the snapshot and would stay invisible without this.
        if (panel) panel->alpha = alpha;
    }
    forget(showUpBlur(currentBlurValue, maxBlurValue, showDuration));
}

void BlurOverlay::hide()
{
    BackOverlay::hide();
    forget(showUpBlur(currentBlurValue, 0, hideDuration));
}

Task<> BlurOverlay::showUpBlur(float start, float end, float duration)
{
    const int own = ++ramp;
    const CancellationToken token = SubjectExtensions::getCancellationToken(context);
    const auto set = [this](float value) {
        currentBlurValue = value;
        // With a maximum of 3, a value of 1.5 gives an alpha of 0.5.
        if (sprite) sprite->alpha = std::min(value / maxBlurValue, 1.f);
    };
    // With a duration of 0 the loop is skipped and the end value is set at once.
    for (float t = 0; t < duration && !token.cancelled(); t += Clock::frameSeconds()) {
        set(start + (end - start) * t / duration);
        co_await nextFrame();
        // A newer fade has raised the counter. This one leaves without setting its end value,
        // which would overwrite the newer one's.
        if (ramp != own) co_return;
    }
    set(end);
}

}
