/*
 * Places rectangles by their anchors and finds the widget and the panel around each of them.
 * updateAnchors() takes the current rectangle in the parent's units, moves the anchored sides and
 * hands the result to fit(). findOuter() climbs the parents with the help of UiFrame's map and
 * remembers the result, on which the panel lookups and the final alpha rest. Enabling and
 * disabling keep that map up to date.
 */
#include "engine/ui/ui_rect.h"

#include "engine/core/per_run.h"
#include "engine/scene/camera.h"
#include "engine/ui/ui_frame.h"

#include <algorithm>
#include <optional>

namespace quarrytide {

// ---- Anchors ------------------------------------------------------------------------------------------------------

void Anchors::fill(Ref<SceneObject> target, float margin)
{
    // The low sides attach to 0 and the high ones to 1 with the margin reversed, so it points
    // inwards on each side. A target from 100 to 300 with a margin of 10 gives 110 to 290.
    left.set(target, 0, margin);
    bottom.set(target, 0, margin);
    right.set(target, 1, -margin);
    top.set(target, 1, -margin);
}

namespace {
Rect spanned(Vector2 a, Vector2 b)
{
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

// Where the target lies, in the units of an object's parent.
Rect targetRect(const SceneObject& target, const Ref<SceneObject>& parent)
{
    const auto rect = target.component<UiRect>();
    // The parent's own rectangle is already in the units its children are placed in, so it needs
    // no conversion.
    if (parent.get() == &target) return rect ? rect->rect() : Rect();
    const auto toParent = [&parent](Vector2 world) { return parent ? Vector2(parent->toLocal(world)) : world; };
    // An object without a rectangle counts as a point.
    if (!rect) {
        const Vector2 point = toParent(target.worldPosition());
        return {point.x, point.y, 0, 0};
    }
    const auto corners = rect->worldCorners();
    return spanned(toParent(corners[0]), toParent(corners[2]));
}

bool hasExtent(const Ref<SceneObject>& object)
{
    // A parent scaled to zero cannot turn world points into its own units. Without a parent, world
    // units apply.
    if (!object) return true;
    const Vector3 scale = object->worldScale();
    return scale.x != 0 && scale.y != 0;
}

// Puts one side or both where their targets want them; a free side keeps its distance to the other one.
void anchorSides(const Ref<SceneObject>& parent, const AnchorSide& low, const AnchorSide& high, float Rect::* start,
    float Rect::* length, Rect& rect)
{
    // A target that starts at 40 and is 100 long, with a relative value of 0.5 and an offset of
    // 10, gives 40 + 50 + 10 = 100.
    const auto position = [&](const AnchorSide& side) {
        const Rect target = targetRect(*side.target, parent);
        return target.*start + target.*length * side.relative + side.offset;
    };
    if (low.target && high.target) {
        // The start has to be set first, because the length is measured from it.
        rect.*start = position(low);
        rect.*length = position(high) - rect.*start;
    } else if (low.target) {
        rect.*start = position(low);
    } else if (high.target) {
        // With only the high side anchored the length stays, and the start moves along.
        rect.*start = position(high) - rect.*length;
    }
}
}

void UiRect::updateAnchors()
{
    const auto host = object();
    if (!host || !anchors.any()) return;
    const auto parent = host->parent();
    if (!hasExtent(parent)) return; // keeps its place until there is one to measure by
    const Vector2 position = host->localPosition();
    const Rect own = rect();
    Rect place{own.x + position.x, own.y + position.y, own.width, own.height};
    if (anchors.fullScreen) {
        const Rect screen = UiScreen::whole();
        // The negated corner is the opposite one, which relies on the whole screen being centred
        // on the origin.
        const Vector2 low{screen.x, screen.y}, high{-screen.x, -screen.y};
        place = parent ? spanned(parent->toLocal(low), parent->toLocal(high)) : screen;
    }
    // Anchored sides come after the full screen and override it; free sides keep what it gave
    // them.
    anchorSides(parent, anchors.left, anchors.right, &Rect::x, &Rect::width, place);
    anchorSides(parent, anchors.bottom, anchors.top, &Rect::y, &Rect::height, place);
    fit(place);
}

// The offsets move along with the object, or the next updateAnchors() would pull it back.
void UiRect::moveBy(Vector2 delta)
{
    const Vector3 position = object()->localPosition();
    object()->setLocalPosition(position + Vector3(delta));
    anchors.left.offset += delta.x, anchors.right.offset += delta.x;
    anchors.bottom.offset += delta.y, anchors.top.offset += delta.y;
}

// ---- Rectangles ---------------------------------------------------------------------------------------------------

std::array<Vector2, 4> UiRect::worldCorners() const
{
    // The corners run from the bottom left through the top left and top right to the bottom right.
    // Other code relies on 0 and 2 being opposite.
    const Rect own = rect();
    const Transform2& place = object()->worldTransform();
    const float right = own.x + own.width, top = own.y + own.height;
    return {
        place.apply({own.x, own.y}), place.apply({own.x, top}), place.apply({right, top}), place.apply({right, own.y})};
}

void UiRect::findOuter() const
{
    const SceneObject* host = hostOrLingering();
    if (!host) return;
    const uint32_t place = host->placeVersion(), structure = UiFrame::state().structure;
    // The result holds until the place version of the host or the structure of enabled rectangles
    // changes.
    if (foundAtPlace == place && foundAtStructure == structure) return;
    foundAtPlace = place, foundAtStructure = structure;
    outerRect = nullptr;
    outerPanel = nullptr;
    const auto& byObject = UiFrame::state().byObject;
    // The walk ends at the first panel other than this one, since nothing beyond it is needed.
    for (const SceneObject* at = host; at && !outerPanel; at = at->parent().get()) {
        const auto found = byObject.find(at);
        if (found == byObject.end()) continue;
        const auto [widget, panel] = found->second;
        if (panel != this) outerPanel = panel;
        // The nearest outer rectangle stays, even when the walk goes on to look for a panel. On
        // the host itself only the panel counts, as widgets on one object do not enclose each
        // other.
        if (outerRect) continue;
        if (widget && at != host)
            outerRect = widget;
        else
            outerRect = outerPanel;
    }
}

Ref<UiRect> UiRect::outer() const
{
    findOuter();
    return Ref(outerRect);
}

Ref<Panel> UiRect::panelAbove() const
{
    findOuter();
    return Ref(outerPanel);
}

Ref<Panel> UiRect::panel() const
{
    Panel* own = const_cast<UiRect*>(this)->asPanel();
    return own ? Ref(own) : panelAbove();
}

float UiRect::finalAlpha() const
{
    findOuter();
    // Alphas multiply all the way up: 0.5 inside 0.8 gives 0.4. An alpha of zero settles the
    // result without asking further.
    if (alpha <= 0) return 0;
    return outerRect ? alpha * outerRect->finalAlpha() : alpha;
}

void UiRect::enabled()
{
    // Entering the map also marks the remembered outer rectangles as outdated where needed.
    UiFrame::enlist(*this);
    if (anchors.update == Anchors::Update::OnEnable) updateAnchors();
}

void UiRect::start()
{
    if (anchors.update == Anchors::Update::OnStart) updateAnchors();
}

void UiRect::disabled()
{
    UiFrame::delist(*this);
}

// ---- Panels -------------------------------------------------------------------------------------------------------

Rect Panel::rect() const
{
    if (clips)
        return {clipCentre.x + clipOffset.x - clipSize.x / 2, clipCentre.y + clipOffset.y - clipSize.y / 2, clipSize.x,
            clipSize.y};
    // Without clipping the panel covers the safe part of the screen, converted to its own units.
    const Rect screen = UiScreen::safe();
    const auto host = object();
    return spanned(host->toLocal(Vector2{screen.x, screen.y}),
        host->toLocal(Vector2{screen.x + screen.width, screen.y + screen.height}));
}

void Panel::fit(const Rect& inParent)
{
    clipSize = {inParent.width, inParent.height};
    // The reverse of rect(): with a centre of 150 in the parent, a position of 100 and an offset
    // of 20, clipCentre becomes 30. rect() then has its centre at 50, which is 150 in the parent
    // again.
    clipCentre = inParent.centre() - Vector2(object()->localPosition()) - clipOffset;
}

DrawDepth Panel::drawDepth() const
{
    // The lowest possible second value puts the panel behind the widgets of the same panel depth.
    return {depth, std::numeric_limits<int>::min()};
}

bool Panel::shows(Vector2 worldPoint) const
{
    // A panel that does not clip, or has lost its object, counts as showing every point.
    return !clips || !object() || rect().contains(object()->toLocal(worldPoint));
}

}
