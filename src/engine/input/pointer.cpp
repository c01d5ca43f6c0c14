/*
 * Turns the input events of a frame into calls to the PointerListeners of scene objects.
 * Pointer::deliver goes through the events that Input::beginFrame has gathered, so that has to run
 * first. The mouse is treated as one more finger, and each finger has a Press from its going down
 * to its release, which remembers the object and the listeners. Pointer::under chooses the object
 * by drawing depth. Hovering, typing and the questions about reach share the same PointerState.
 */
#include "engine/input/pointer.h"

#include "engine/core/clock.h"
#include "engine/core/per_run.h"
#include "engine/input/collider.h"
#include "engine/input/input.h"
#include "engine/input/pointer_listener.h"
#include "engine/scene/draw_depth.h"
#include "engine/scene/scene_tree.h"

#include <algorithm>
#include <map>
#include <optional>

namespace quarrytide {

namespace {
constexpr float dragStart = 10; // on a screen 1080 high; nearer movements still make a click
constexpr int theMouse = -1; // among the fingers

// From a press to its release.
struct Press {
    Ref<SceneObject> object; // who took it, if anybody
    // Fixed at the press, so that a listener disabled in the meantime still hears how it ended.
    std::vector<Ref<PointerListener>> listeners; // who heard of it and has to hear of the release
    Vector2 start, last;
    Transform2 place; // of the object, when it was pressed
    bool drags = false;
    std::optional<int> movedInFrame; // None while the pointer rests.
};

struct PointerState {
    std::map<int, Press> presses; // by finger
    Vector2 position;
    bool isMouse = true;
    Ref<SceneObject> textTarget;
    Ref<SceneObject> hovered;
    int hoveredInFrame = -1;
    bool ignoresAll = false;
};
PerRun<PointerState> pointer;

// ---- Who is it for? -----------------------------------------------------------------------------------------------

std::vector<Ref<PointerListener>> listenersOf(const Ref<SceneObject>& object)
{
    auto listeners = object ? object->components<PointerListener>() : std::vector<Ref<PointerListener>>();
    // Listeners that are switched off don't count, and an object left with none is passed over by
    // Pointer::under.
    std::erase_if(listeners, [](const auto& listener) {
        const auto component = as<Component>(listener);
        return !component || !component->activeAndEnabled();
    });
    return listeners;
}

// Objects without a widget lie where the lowest widget below them is drawn, or else in the panel above them.
DrawDepth depthOf(const SceneObject& object)
{
    if (const auto own = object.component<Drawn>()) return own->drawDepth();
    const auto inside = object.componentsInChildren<Drawn>();
    if (!inside.empty())
        return std::ranges::min(inside, {}, [](const auto& drawn) { return drawn->drawDepth(); })->drawDepth();
    const auto around = object.componentInParents<Drawn>();
    return around ? around->drawDepth() : DrawDepth();
}

bool isShown(const SceneObject& object, Vector2 worldPoint)
{
    // Goes up to the root, and a single drawn component that doesn't show the point rules the
    // object out.
    for (const SceneObject* at = &object; at; at = at->parent().get())
        for (const auto& drawn : at->components<Drawn>())
            if (!drawn->shows(worldPoint)) return false;
    return true;
}

template <class Event>
void tell(const std::vector<Ref<PointerListener>>& listeners, const Event& event)
{
    for (const auto& listener : listeners)
        if (listener) guarded([&] { event(*listener); });
}
template <class Event>
void tell(const Ref<SceneObject>& object, const Event& event)
{
    tell(listenersOf(object), event);
}
}

Ref<SceneObject> Pointer::under(Vector2 screenPoint)
{
    Ref<SceneObject> top;
    std::pair<DrawDepth, int> topPlace;
    for (const auto& [collider, worldPoint] : collidersUnder(screenPoint)) {
        const auto object = collider->object();
        if (listenersOf(object).empty() || !isShown(*object, worldPoint)) continue;
        // The colliders come in no order, so the depths are compared here; at equal depth the
        // larger id wins. An object without listeners was skipped above and lets the pointer
        // through to what lies below it.
        const std::pair place(depthOf(*object), object->id());
        if (top && place < topPlace) continue;
        top = object;
        topPlace = place;
    }
    return top;
}

Ref<SceneObject> Pointer::hovered()
{
    // Only the first call in a frame searches. Later ones get the same answer, even if the scene
    // has changed since.
    if (std::exchange(pointer->hoveredInFrame, Clock::frame()) != Clock::frame())
        pointer->hovered = under(Input::mousePosition());
    return pointer->hovered;
}

// ---- Events -------------------------------------------------------------------------------------------------------

namespace {
bool isHeld(const Ref<SceneObject>& object)
{
    // Presses on nothing hold a null object and would match a null one, so callers check for that
    // first.
    return std::ranges::any_of(pointer->presses, [&](const auto& entry) { return entry.second.object == object; });
}

void moveTo(int finger, Vector2 at)
{
    pointer->isMouse = finger == theMouse;
    // A mouse that leaves the window is kept at its edge, x = -30 becoming 0. This concerns only
    // the reported position; drags are measured with the unclamped one.
    if (pointer->isMouse)
        at = {std::clamp(at.x, 0.0f, static_cast<float>(Screen::width())),
            std::clamp(at.y, 0.0f, static_cast<float>(Screen::height()))};
    pointer->position = at;
}

void lose(const Press& press)
{
    tell(press.listeners, [](PointerListener& listener) { listener.pressLost(); });
}

void press(int finger, Vector2 at)
{
    // Nobody has reported the release of an earlier press.
    if (const auto earlier = pointer->presses.extract(finger)) lose(earlier.mapped());
    if (pointer->ignoresAll) return;
    auto object = Pointer::under(at);
    if (object && isHeld(object)) object = {}; // one finger at a time
    const auto listeners = listenersOf(object);
    // A press on nothing, or on an object that another finger holds, is entered too: it counts for
    // isDown(), but nobody hears of it.
    pointer->presses[finger] = {object, listeners, at, at, object ? object->worldTransform() : Transform2()};
    if (!object) return;
    moveTo(finger, at);
    // A press that no object takes returns above and leaves the text target as it was.
    pointer->textTarget = object;
    tell(listeners, [](PointerListener& listener) { listener.pressed(true); });
}

void move(int finger, Vector2 to)
{
    const auto found = pointer->presses.find(finger);
    if (found == pointer->presses.end() || !found->second.object) return;
    Press& press = found->second;
    moveTo(finger, to);
    // The distance counts from the start, 10 pixels at a height of 1080 and 20 at 2160. Once set,
    // the flag stays, so coming back to the start doesn't make it a click again.
    if ((to - press.start).length() > dragStart * static_cast<float>(Screen::height()) / 1080) press.drags = true;
    // The last position stays at the start until the drag begins, so the first delta holds the
    // whole way. At a height of 1080, going from 100 to 106 reports nothing, and on to 112 reports
    // 12.
    const Vector2 delta = to - press.last;
    if (!press.drags || delta == Vector2()) return;
    press.last = to;
    press.movedInFrame = Clock::frame();
    // Asks for the listeners afresh, so one that was disabled after the press hears no drags.
    tell(press.object, [delta](PointerListener& listener) { listener.dragged(delta); });
}

void reportRests()
{
    for (auto& [finger, press] : pointer->presses) {
        // A pointer that moved in frame 7 but not in frame 8 is reported once in frame 8, with a
        // delta of zero. The reset keeps this from repeating.
        if (!press.movedInFrame || press.movedInFrame == Clock::frame()) continue;
        press.movedInFrame.reset();
        tell(press.object, [](PointerListener& listener) { listener.dragged({}); });
    }
}

// A button gives way under the press. Its rim must not slip away from under the pointer, so its old size counts.
bool isOverPressed(const Press& press, Vector2 at)
{
    const auto camera = press.object ? Camera::drawing(press.object->layer()) : Ref<Camera>();
    if (!camera) return false;
    const Transform2& now = press.object->worldTransform();
    const Transform2 atOldSize{press.place.right, press.place.up, now.origin};
    // Takes the point back through the old size at the present origin and forward through the
    // present size. If a button reaching 50 from its centre shrinks to 0.9, it reaches 45; a
    // pointer at 48 becomes 43.2 and still hits it.
    const Vector2 worldPoint = now.apply(atOldSize.undo(camera->screenToWorld(at)));
    return std::ranges::any_of(
        press.object->components<Collider>(), [&](const auto& collider) { return collider->covers(worldPoint); });
}

void click(const Ref<SceneObject>& object)
{
    tell(object, [](PointerListener& listener) { listener.clicked(); });
}

void release(int finger, Vector2 at)
{
    // The last stretch counts as well and can still turn the press into a drag.
    move(finger, at);
    const auto found = pointer->presses.find(finger);
    if (found == pointer->presses.end()) return;
    const Press press = found->second;
    // Removed before anyone is told, so listeners already find this finger gone.
    pointer->presses.erase(found);
    // Decided before the listeners hear of the release, as they may resize, move or destroy the
    // object.
    const bool clicks = !press.drags && !pointer->ignoresAll && isOverPressed(press, at);
    tell(press.listeners, [](PointerListener& listener) { listener.pressed(false); });
    if (clicks) click(press.object);
}

void loseAll()
{
    // The presses are emptied first and then reported as lost, with neither a release nor a click.
    for (const auto& [finger, press] : std::exchange(pointer->presses, {})) lose(press);
}

void deliverOne(const InputEvent& event)
{
    using Kind = InputEvent::Kind;
    switch (event.kind) {
    case Kind::MouseDown:
        return press(theMouse, event.position);
    case Kind::MouseMoved:
        return move(theMouse, event.position);
    case Kind::MouseUp:
        return release(theMouse, event.position);
    case Kind::FingerDown:
        return press(event.finger, event.position);
    case Kind::FingerMoved:
        return move(event.finger, event.position);
    case Kind::FingerUp:
        return release(event.finger, event.position);
    case Kind::Lost:
        return loseAll();
    case Kind::Wheel:
        if (!pointer->ignoresAll)
            tell(Pointer::under(event.position), [&](PointerListener& listener) { listener.scrolled(event.steps); });
        return;
    case Kind::Text:
        if (!pointer->ignoresAll)
            tell(pointer->textTarget, [&](PointerListener& listener) { listener.typed(event.text); });
        return;
    case Kind::SecondButtonDown:
    case Kind::SecondButtonUp:
    case Kind::KeyDown:
        return;
    }
}
}

void Pointer::deliver()
{
    for (const auto& event : Input::eventsOfFrame()) deliverOne(event);
    // Has to follow the events, or a pointer that still moves in this frame would be reported as
    // resting.
    reportRests();
}

Vector2 Pointer::position()
{
    return pointer->position;
}
bool Pointer::isMouse()
{
    return pointer->isMouse;
}
bool Pointer::isDown()
{
    return !pointer->presses.empty();
}
void Pointer::ignoreAll(bool ignore)
{
    // Presses already under way still report drags and their release, but no longer end in a
    // click.
    pointer->ignoresAll = ignore;
}
bool Pointer::isInReach(const Ref<SceneObject>& object)
{
    const auto camera = Camera::drawing(object->layer());
    const auto collider = object->component<Collider>();
    if (pointer->ignoresAll || !camera || !collider) return false;
    const Vector2 middle = camera->worldToScreen(object->toWorld(collider->middle()));
    // Only the middle counts: an object covered there is out of reach, even if its rim lies free.
    return camera->pixelRect().contains(middle) && under(middle) == object;
}
void Pointer::clickIfInReach(const Ref<SceneObject>& object)
{
    if (isInReach(object)) click(object);
}
void Pointer::sendTextTo(Ref<SceneObject> object)
{
    pointer->textTarget = object;
}
Ref<SceneObject> Pointer::textTarget()
{
    return pointer->textTarget;
}

}
