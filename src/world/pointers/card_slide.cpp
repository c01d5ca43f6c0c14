#include "world/pointers/card_slide.h"

#include "engine/core/clock.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/hud/hud_contents.h"
#include "world/hud/hud_places.h"
#include "world/iso/board_camera.h"
#include "world/iso/smooth_damp.h"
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

bool isHerosBubble(const ItemPointer& card)
{
    return !card.placesBeside().empty();
}

// A hero's bubble stays with him where the columns are free.
std::vector<Rect> columnsFor(const ItemPointer& card)
{
    std::vector<Rect> rooms = HudPlaces::columns(UiScreen::width());
    if (isHerosBubble(card)) std::erase_if(rooms, [](const Rect& room) { return !HudContents::standsIn(room); });
    return rooms;
}

// In world units. The card's place counts from the usual one.
Vector2 wayOutOfHud(const ItemPointer& card, Vector2 place, const SceneObject& view)
{
    const Rect frame = restingFrame(card);
    return HudPlaces::wayOutOnBoard(
        partOf(card), {frame.x + place.x, frame.y + place.y, frame.width, frame.height}, view, columnsFor(card));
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

// The way changes at a stroke when the head gets behind the counters, or a button comes to a column. The bubble follows
// quickly, but doesn't jump.
Vector2 softly(Vector2 change)
{
    constexpr float speed = 8; // World units a second.
    return limitedTo(change, speed * Clock::frameSeconds());
}

// Behind the counters on the HUD's top row.
bool isHeadHidden(const SceneObject& hero)
{
    const Vector3 chin = hero.worldPosition() + Vector3(0, 1); // All are equally tall.
    constexpr float captions = 0.3f; // So much of the row lies below the counters' plates.
    const Rect row = HudPlaces::area(HudPlace::Experience, UiScreen::width());
    return BoardCamera::toScreen().apply(chin).y > row.y + row.height * captions;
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

// In world units. Alone below the HUD's top row, a hero's bubble would point at nothing.
Vector2 CardSlide::wayIntoSight(ItemPointer& card)
{
    const SceneObject& item = *view->object();
    const Vector2 place = placeFor(card, item);
    card.pointFrom(place);
    const Vector2 wayOut = wayOutOfHud(card, place, item);
    if (isHerosBubble(card))
        slid += softly((isHeadHidden(item) ? Vector2() : wayOut) - slid);
    else
        slid = wayOut;
    return Vector2(partOf(card).toWorld(place) - partOf(card).worldPosition()) + slid;
}

void CardSlide::late()
{
    const int depth = view->isSelected() ? OPENED_PANEL_DEPTH : PANEL_DEPTH;
    panel->depth = std::max(depth, panel->panelAbove()->depth); // A dragged item keeps its own card in front.
    const auto card = as<ItemPointer>(view->activePointer());
    const Vector3 way = card ? wayIntoSight(*card) : Vector2();
    const auto part = object()->parent();
    object()->setLocalPosition(part->toLocal(part->worldPosition() + way));
}

}
