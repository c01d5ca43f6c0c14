/*
 * Keeps a clamped value and copies it into the sprite's fill amount.
 */
#include "engine/ui/progress_bar.h"

#include <algorithm>

namespace quarrytide {

void ProgressBar::created()
{
    if (!foreground) foreground = object()->component<Sprite>();
    show();
}

void ProgressBar::setValue(float value)
{
    const float held = std::clamp(value, 0.0f, 1.0f);
    // Compares after clamping, so setting 1.5 on a full bar raises no event.
    if (std::exchange(current, held) == held) return;
    show();
    onChange.Invoke();
}

void ProgressBar::show() const
{
    if (!foreground) return;
    foreground->type = Sprite::Type::Filled;
    foreground->fillAmount = current;
}

}
