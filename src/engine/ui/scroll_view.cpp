/*
 * Scrolls by moving the panel's object and shifting its clipping window the opposite way. The
 * content's bounds are therefore fixed in the panel's units while the view's rectangle wanders
 * over them. Drags move the panel directly and build up a speed, which a release turns into
 * momentum. Without a finger on it, everyFrame() advances either a spring or the glide, never
 * both, and the glide hands over to a spring when the content has to be pulled back.
 */
#include "engine/ui/scroll_view.h"

#include "engine/core/clock.h"
#include "engine/input/collider.h"
#include "engine/ui/grid.h"
#include "engine/ui/table.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
constexpr float springEnd = 0.5f; // units from its target
constexpr float pullStrength = 12, glideFriction = 4, slowest = 5;
constexpr int measuringPause = 8; // frames
constexpr float outsideShare = 0.4f; // how much of a drag counts beyond the bounds

// What one axis has to move so that the content lies inside the view, or at its pivot when it is smaller.
float axisCorrection(float content, float contentLength, float view, float viewLength, float pivot)
{
    // Brings the pivot points together: content from 10 to 50 in a view from 0 to 100 with pivot
    // 0.5 has to move 50 - 30 = 20.
    if (contentLength <= viewLength) return view + viewLength * pivot - (content + contentLength * pivot);
    if (content > view) return view - content;
    // Content from -150 to 50 in a view from 0 to 100 leaves a gap of 50 at the far end and moves
    // by 50. Without a gap it is 0.
    return std::max(0.0f, view + viewLength - content - contentLength);
}
}

Ref<Panel> ScrollView::panel() const
{
    return object()->component<Panel>();
}

Rect ScrollView::bounds()
{
    if (automaticBounds || !measured) {
        content = {};
        // The widgets below; the panel's own object may carry a background that stays.
        Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
        for (const auto& child : object()->children()) {
            const Rect part = boundsOfWidgets(*child, *object());
            if (part.width <= 0 && part.height <= 0) continue;
            low = {std::min(low.x, part.x), std::min(low.y, part.y)};
            high = {std::max(high.x, part.x + part.width), std::max(high.y, part.y + part.height)};
        }
        // Without any widget, `low` is still above `high`, and the content stays empty.
        if (low.x <= high.x) content = {low.x, low.y, high.x - low.x, high.y - low.y};
        measured = true;
    }
    return content;
}

void ScrollView::setBounds(const Rect& newContent)
{
    content = newContent;
    measured = true;
    // Otherwise the next bounds() would measure again and overwrite the given rectangle.
    automaticBounds = false;
}

bool ScrollView::shouldMove()
{
    const Rect all = bounds(), view = panel()->rect();
    return (movesX && all.width > view.width + 0.5f) || (movesY && all.height > view.height + 0.5f);
}

// ---- Moving -------------------------------------------------------------------------------------------------------

void ScrollView::moveRelative(Vector2 delta)
{
    // This `moved` is the panel and hides the member of the same name, which stays as it is.
    const auto moved = panel();
    object()->setLocalPosition(object()->localPosition() + Vector3(delta));
    // Must match the move above exactly, or the window would drift across the screen.
    moved->clipOffset -= delta;
}

void ScrollView::followPlayer(Vector2 delta)
{
    // Direct calls of moveRelative(), as in reset() and setDragAmount(), stay out of this sum.
    wayOfPlayer += delta;
    moveRelative(delta);
}

Vector2 ScrollView::correction()
{
    const Rect all = bounds(), view = panel()->rect();
    const Vector2 pivot = shareOf(contentPivot);
    return free({axisCorrection(all.x, all.width, view.x, view.width, pivot.x),
        axisCorrection(all.y, all.height, view.y, view.height, pivot.y)});
}

Vector2 ScrollView::wayToRest()
{
    const Vector2 inside = correction();
    // Rows matter once the content is inside its bounds and can scroll; until then the correction
    // comes first.
    if (rowHeight <= 0 || inside.length() >= springEnd || !shouldMove()) return inside;
    const Rect all = bounds(), view = panel()->rect();
    const float scrolled = all.y + all.height - view.y - view.height;
    // With rows of 100 and 130 scrolled, the nearest row is at 100, so the content moves by -30.
    return {0, std::round(scrolled / rowHeight) * rowHeight - scrolled};
}

void ScrollView::reset()
{
    // A spring or momentum left over would carry the content away from the start again.
    stopSpring();
    momentum = {};
    // Forces a new measurement, even when the bounds aren't automatic.
    measured = false;
    const Rect all = bounds(), view = panel()->rect();
    const Vector2 pivot = shareOf(contentPivot);
    const Vector2 to{view.x + view.width * pivot.x, view.y + view.height * pivot.y};
    const Vector2 from{all.x + all.width * pivot.x, all.y + all.height * pivot.y};
    moveRelative(free(to - from));
}

void ScrollView::setDragAmount(Vector2 share)
{
    const Rect all = bounds(), view = panel()->rect();
    const Vector2 room{std::max(0.0f, all.width - view.width), std::max(0.0f, all.height - view.height)};
    // Content 300 high in a view of 100 has 200 of room; a share of 0.25 puts its upper edge 50
    // above the view's.
    moveRelative(
        free({view.x - all.x - room.x * share.x, view.y + view.height - all.y - all.height + room.y * share.y}));
    pullBack(true);
}

Vector2 ScrollView::dragAmount()
{
    const Rect all = bounds(), view = panel()->rect();
    const auto share = [](float moved, float room) { return room <= 0 ? 0 : std::clamp(moved / room, 0.0f, 1.0f); };
    return {share(view.x - all.x, all.width - view.width),
        share(all.y + all.height - view.y - view.height, all.height - view.height)};
}

void ScrollView::pullBack(bool atOnce)
{
    const Vector2 way = wayToRest();
    if (way.length() < springEnd) return;
    if (atOnce)
        moveRelative(way);
    else if (!spring)
        forget(springTo(Vector2(object()->localPosition()) + way, pullStrength));
}

Task<bool> ScrollView::springTo(Vector2 panelPosition, float strength)
{
    // Ends the task of an earlier spring with false before its place is taken.
    stopSpring();
    momentum = {};
    // A spring moves in everyFrame() alone, so an inactive view gets a finished task instead of
    // one that might wait forever.
    if (!activeAndEnabled()) return finishedTask(false);
    spring = Spring{panelPosition, strength, {}};
    return spring->end.task();
}

void ScrollView::stopSpring()
{
    // `spring` is emptied before the task ends, so code that continues from there may start a new
    // one.
    if (const auto stopped = std::exchange(spring, {})) stopped->end.set(false);
}

void ScrollView::moveSpring(float seconds)
{
    const Vector2 way = spring->target - Vector2(object()->localPosition());
    // The share depends on the time passed, not on the number of frames: strength 12 covers 1 -
    // exp(-0.2), about 18%, in a sixtieth of a second. It can't overshoot.
    if (way.length() > springEnd) return followPlayer(way * (1 - std::exp(-spring->strength * seconds)));
    followPlayer(way);
    std::exchange(spring, {})->end.set(true);
}

void ScrollView::glide(float seconds)
{
    if (momentum != Vector2()) {
        moved = true;
        followPlayer(free(momentum * seconds));
        momentum = momentum * std::exp(-glideFriction * seconds);
        // Gliding ends when it gets too slow or leaves the bounds, which lets the check below pull
        // the content back in the same frame.
        if (momentum.length() < slowest || (staysInside && correction().length() > springEnd)) momentum = {};
    }
    // Content that shrinks is pulled back soon enough; measuring it in each frame would cost more than drawing it.
    if (momentum == Vector2() && staysInside && (moved || Clock::frame() % measuringPause == 0)) pullBack(false);
    moved = false;
}

void ScrollView::everyFrame()
{
    const float seconds = Clock::frameSeconds();
    if (held) {
        dragSpeed = dragSpeed * std::exp(-10 * seconds); // a finger that rests gives no momentum
        return;
    }
    if (spring)
        moveSpring(seconds);
    else
        glide(seconds);
}

void ScrollView::disabled()
{
    held = false;
    stopSpring();
}

// ---- Hands --------------------------------------------------------------------------------------------------------

void ScrollView::pressed(bool down)
{
    held = down;
    if (down) {
        // A press catches content in motion.
        stopSpring();
        momentum = dragSpeed = {};
    } else {
        momentum = dragSpeed;
        // Makes the next glide() check the bounds even if the release gave no momentum.
        moved = true;
    }
}

void ScrollView::dragged(Vector2 delta)
{
    if (!shouldMove()) return;
    Vector2 way = free(delta * UiScreen::unitsPerPixel());
    if (correction().length() > springEnd) way = way * outsideShare;
    followPlayer(way);
    // Keeps the division below from blowing up in a frame of no length.
    const float seconds = std::max(Clock::frameSeconds(), 0.001f);
    // Averages the old speed with the new one: from rest, 10 units in 0.02 seconds give 250 units
    // a second, half of the real 500, and further moves close in on it.
    dragSpeed = dragSpeed * 0.5f + way * (0.5f / seconds);
}

void ScrollView::scrolled(float steps)
{
    if (!shouldMove()) return;
    // Counts from the target of a running spring, so quick wheel steps add up: a second step of
    // 120 aims at 240.
    const Vector2 from = spring ? spring->target : Vector2(object()->localPosition());
    const Vector2 way = movesY ? Vector2{0, -steps * wheelStep} : Vector2{steps * wheelStep, 0};
    const Vector2 here = object()->localPosition();
    moveRelative(from + way - here); // to see where it would end
    const Vector2 target = from + way + correction();
    // Undoes the trial move, so that the spring starts from where the content really is.
    moveRelative(here - from - way);
    forget(springTo(target, pullStrength));
}

void ScrollView::dragColliders(const Ref<SceneObject>& tree, bool alsoInactive)
{
    // Takes in the colliders present now; ones added later need another call.
    for (const auto& collider : tree->componentsInChildren<Collider>(alsoInactive))
        collider->object()->getOrAddComponent<DragScroll>()->view = Ref(this);
}

void DragScroll::pressed(bool down)
{
    if (view) view->pressed(down);
}
void DragScroll::dragged(Vector2 delta)
{
    if (view) view->dragged(delta);
}
void DragScroll::scrolled(float steps)
{
    if (view) view->scrolled(steps);
}

}
