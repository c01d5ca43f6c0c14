/*
 * Decides for each input event whether the interface takes it, and leaves the outcome for the next
 * pass. A press lasts from its beginning until release or loss and belongs to one finger or the
 * mouse; in between it may drag a scroll bar or, for a finger, feed touch(). Clicks, typed keys
 * and scroll positions are stored in GuiState by control id, since the list of elements is rebuilt
 * with each pass. Hits are tested from the top left, while events and touches count y from the
 * bottom.
 */
#include "engine/core/clock.h"
#include "engine/gui/gui_skin.h"
#include "engine/gui/gui_state.h"
#include "engine/scene/camera.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace quarrytide {

namespace {
constexpr int mouseFinger = -1; // The mouse, among the fingers.
constexpr float unitsPerWheelStep = 6;

Vector2 fromTopLeft(Vector2 screenPoint)
{
    // On a screen 1080 high, a y of 1000 becomes 80.
    return {screenPoint.x, static_cast<float>(Screen::height()) - screenPoint.y};
}

// The topmost element at a point that the filter accepts. Nothing counts that lies below a window.
template <class Filter>
const GuiElement* topmostAt(Vector2 point, const Filter& accepts)
{
    const auto& shown = GuiElement::shown();
    // The list is in drawing order, so the search runs backwards. A window ends it even if the
    // filter refuses windows, so callers may receive one; its id is 0.
    const auto found = std::find_if(shown.rbegin(), shown.rend(), [&](const GuiElement& element) {
        return element.isAt(point) && (element.kind == GuiKind::Window || accepts(element));
    });
    return found == shown.rend() ? nullptr : &*found;
}

void dragScrollBar(GuiState& state, Vector2 point)
{
    const GuiElement* bar = state.find(state.press->control, GuiKind::ScrollBar);
    if (!bar) return;
    const float thumb = bar->thumb().height;
    const float way = std::max(bar->place.height - thumb, 1.0f);
    // The middle of the handle follows the pointer. With a bar at y 100, 200 high, a range of 300
    // and a handle of 80, a pointer at 170 gives (70 - 40) / 120 * 300 = 75. Results outside the
    // range are cut by scrollOffset() in the pass.
    state.scrolledTo[bar->id] = (point.y - bar->place.y - thumb / 2) / way * bar->range;
}

bool beginGuiPress(GuiState& state, int finger, Vector2 point)
{
    const GuiElement* control = state.controlAt(point);
    if (!control && !state.takesAllInput) {
        // A press beside the interface ends typing and goes on to the game.
        state.focused = 0;
        return false;
    }
    if (state.press) return true; // The interface follows one finger at a time.

    state.press = {finger, point, control ? control->id : 0, control && control->kind == GuiKind::ScrollBar};
    state.focused = control && control->takesText() ? control->id : 0;
    // The next entry starts afresh from the text that the caller passes.
    state.entry.reset();
    if (state.press->isOnScrollBar) dragScrollBar(state, point);
    return true;
}

bool holdsPress(const GuiState& state, int finger)
{
    return state.press && state.press->finger == finger;
}

void moveTouchOfGui(GuiState& state, Vector2 position, TouchPhase phase)
{
    const int frames = Clock::frame() - std::exchange(state.frameOfTouch, Clock::frame());
    // The first event of a frame starts a new movement, and later ones add to it: moves of 3 and 4
    // pixels in one frame make 7. The time step spans the frames since the last event.
    if (frames > 0) {
        state.touch.movement = {};
        state.touch.timeStep = static_cast<float>(frames) * Clock::frameSeconds();
    }
    if (phase == TouchPhase::Moved) state.touch.movement += position - state.touch.position;
    state.touch.position = position;
    state.touch.phase = phase;
}

// A finger that moves scrolls and doesn't click. The mouse may wander, as long as it ends where it began.
bool moveGuiPress(GuiState& state, int finger, Vector2 screenPoint)
{
    if (!holdsPress(state, finger)) return false;
    const Vector2 point = fromTopLeft(screenPoint);
    if (state.press->isOnScrollBar) {
        dragScrollBar(state, point);
    } else if (finger != mouseFinger) {
        moveTouchOfGui(state, screenPoint, TouchPhase::Moved);
        // No control has the id 0, so the release can't click any more.
        if ((point - state.press->start).length() > GuiSkin::unit()) state.press->control = 0;
    }
    return true;
}

bool endGuiPress(GuiState& state, int finger, Vector2 point)
{
    if (!holdsPress(state, finger)) return false;
    const GuiElement* control = state.controlAt(point);
    // Ids are compared, not pointers, as passes since the press have replaced the elements. Over
    // bare window both can be 0, which means no click.
    if (control && control->id == state.press->control) state.clicked = control->id;
    state.press.reset();
    return true;
}

bool turnWheel(GuiState& state, Vector2 point, float steps)
{
    const GuiElement* view = topmostAt(point, [](const GuiElement& element) { return element.range > 0; });
    if (!view) return state.takesAllInput;
    // Without an earlier scroll since the last pass this starts from the shown offset, and further
    // steps add up. With a unit of 4 pixels, one step takes 100 to 76. Over a window with nothing
    // to scroll the entry lands under id 0, and the event is still taken.
    state.scrolledTo.try_emplace(view->id, view->offset).first->second -= steps * unitsPerWheelStep * GuiSkin::unit();
    return true;
}
}

const GuiElement* GuiState::find(size_t id, GuiKind kind) const
{
    // The id alone isn't enough, because a scroll bar shares it with its view.
    const auto found = std::ranges::find_if(
        shown, [=](const GuiElement& element) { return element.id == id && element.kind == kind; });
    return found == shown.end() ? nullptr : &*found;
}

const GuiElement* GuiState::controlAt(Vector2 point) const
{
    // A scroll view is passed over, so a press on its empty ground meets the window beneath.
    return topmostAt(
        point, [](const GuiElement& element) { return element.id != 0 && element.kind != GuiKind::ScrollView; });
}

void Gui::takeAllInput(bool take)
{
    GuiState::current().takesAllInput = take;
}

std::optional<Touch> Gui::touch()
{
    const GuiState& state = GuiState::current();
    if (!state.press || state.press->finger == mouseFinger) return {};
    if (state.frameOfTouch == Clock::frame()) return state.touch;
    // The finger rests in this frame, so the movement of an earlier one must not be reported
    // again.
    return Touch{.fingerId = state.touch.fingerId, .position = state.touch.position, .phase = TouchPhase::Stationary};
}

// A press that began in the game also ends there.
bool Gui::takes(const InputEvent& event)
{
    using Kind = InputEvent::Kind;
    GuiState& state = GuiState::current();
    if (GuiElement::shown().empty()) return false;

    const Vector2 point = fromTopLeft(event.position);
    switch (event.kind) {
    case Kind::MouseDown:
        state.mouse = point;
        return beginGuiPress(state, mouseFinger, point);
    case Kind::MouseMoved:
        state.mouse = point;
        return moveGuiPress(state, mouseFinger, event.position) || state.takesAllInput;
    case Kind::MouseUp:
        return endGuiPress(state, mouseFinger, point);
    case Kind::SecondButtonDown:
        return state.takesAllInput;
    case Kind::SecondButtonUp:
        return false;
    case Kind::FingerDown:
        // A second finger must not overwrite the touch being followed. This comes first because
        // beginGuiPress() sets the press.
        if (!state.press) moveTouchOfGui(state, event.position, TouchPhase::Began);
        return beginGuiPress(state, event.finger, point);
    case Kind::FingerMoved:
        return moveGuiPress(state, event.finger, event.position);
    case Kind::FingerUp:
        return endGuiPress(state, event.finger, point);
    case Kind::Wheel:
        return turnWheel(state, point, event.steps);
    case Kind::Text:
        if (state.focused != 0) state.typed.push_back(event.text);
        [[fallthrough]];
    case Kind::KeyDown:
        return state.focused != 0 || state.takesAllInput;
    case Kind::Lost:
        // The press ends without a click, and the event goes on to the game as well.
        state.press.reset();
        break;
    }
    return false;
}

}
