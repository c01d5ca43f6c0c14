/*
 * Shows a toggle's value through its mark's alpha, and raises the event after both value and mark
 * are up to date.
 */
#include "engine/spare/toggle.h"

namespace quarrytide {

void Toggle::created()
{
    if (const auto widget = object()->component<Widget>()) widget->ensureCollider();
    if (mark) mark->alpha = on ? 1 : 0;
}

void Toggle::setValue(bool value, bool notify)
{
    const bool changed = std::exchange(on, value) != value;
    if (mark) mark->alpha = on ? 1 : 0;
    if (changed && notify) onChange.Invoke();
}

}
