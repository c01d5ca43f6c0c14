#include "world/pointers/card_slide.h"

#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/hud/hud_places.h"
#include "world/pointers/item_pointer.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
// The part of the item's view that the slide hangs below.
const SceneObject& partOf(const ItemPointer& card)
{
    return *card.object()->parent()->parent();
}

// The card's frame at its full size and without the slide, in the units of the item's view.
Rect restingFrame(const ItemPointer& card)
{
    const Rect frame = card.background->rect();
    const auto placeOf = [&card](Vector2 corner) -> Vector2 {
        return card.object()->localPosition() + card.object()->toLocal(card.background->object()->toWorld(corner));
    };
    const Vector2 low = placeOf({frame.x, frame.y}), high = placeOf({frame.x + frame.width, frame.y + frame.height});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// In world units. The card's place counts from the usual one.
Vector2 wayOutOfHud(const ItemPointer& card, Vector2 place, const SceneObject& view)
{
    const Rect frame = restingFrame(card);
    return HudPlaces::wayOutOnBoard(
        partOf(card), {frame.x + place.x, frame.y + place.y, frame.width, frame.height}, view);
}

// A bubble that would slide down over its item's face stands beside it, on the side that has more room.
Vector2 placeFor(const ItemPointer& card, const SceneObject& view)
{
    constexpr Vector2 ontoHair{0, -20};
    const std::vector<Vector2> places = card.placesBeside();
    const Vector2 rest = card.initialPos() - card.object()->localPosition(); // Bubbles bob, but don't hop to and fro.
    if (places.empty() || wayOutOfHud(card, rest + ontoHair, view).y >= 0) return {};
    return *std::ranges::min_element(
        places, {}, [&](Vector2 place) { return std::abs(wayOutOfHud(card, place, view).x); });
}

// In world units.
Vector2 wayIntoSight(ItemPointer& card, const SceneObject& view)
{
    const Vector2 place = placeFor(card, view);
    card.pointFrom(place);
    return Vector2(partOf(card).toWorld(place) - partOf(card).worldPosition()) + wayOutOfHud(card, place, view);
}
}

Ref<SceneObject> CardSlide::below(const Ref<SceneObject>& part, Ref<CellContentRenderer> view)
{
    for (const auto& child : part->children())
        if (child->component<CardSlide>()) return child;
    const auto slide = SceneObject::create("Slide", part)->addComponent<CardSlide>();
    slide->view = view;
    slide->panel = slide->object()->addComponent<Panel>();
    return slide->object();
}

void CardSlide::late()
{
    const int depth = view->isSelected() ? OPENED_PANEL_DEPTH : PANEL_DEPTH;
    panel->depth = std::max(depth, panel->panelAbove()->depth); // A dragged item keeps its own card in front.
    const auto card = as<ItemPointer>(view->activePointer());
    const Vector3 way = card ? wayIntoSight(*card, *view->object()) : Vector2();
    const auto part = object()->parent();
    object()->setLocalPosition(part->toLocal(part->worldPosition() + way));
}

}
