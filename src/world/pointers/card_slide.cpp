#include "world/pointers/card_slide.h"

#include "engine/scene/camera.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/hud/hud_places.h"
#include "world/iso/board_camera.h"
#include "world/pointers/item_pointer.h"

#include <algorithm>

namespace quarrytide {

namespace {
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

// An item that leaves the screen takes its card along.
Vector2 wayBackToScreen(Vector2 place)
{
    const Vector2 half{UiScreen::width() / 2, UiScreen::height / 2};
    return Vector2{std::clamp(place.x, -half.x, half.x), std::clamp(place.y, -half.y, half.y)} - place;
}

// In world units.
Vector2 wayOutOfHud(const ItemPointer& card, const SceneObject& view, const Camera& camera)
{
    const float zoom = UiScreen::height / 2 / camera.orthographicSize; // The interface's units in one of the world.
    const auto onScreen = [&](Vector3 place) { return Vector2(place - camera.object()->worldPosition()) * zoom; };

    const auto& cards = *card.object()->parent()->parent(); // The view's part that the slide hangs below.
    const Rect frame = restingFrame(card);
    const Vector2 low = onScreen(cards.toWorld(Vector2{frame.x, frame.y}));
    const Vector2 high = onScreen(cards.toWorld(Vector2{frame.x + frame.width, frame.y + frame.height}));
    const Vector2 back = wayBackToScreen(onScreen(view.worldPosition()));
    const Rect area{low.x + back.x, low.y + back.y, high.x - low.x, high.y - low.y};
    return HudPlaces::wayOut(area, UiScreen::width()) / zoom;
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
    panel->depth = std::max(PANEL_DEPTH, panel->panelAbove()->depth); // A dragged item keeps its own card in front.
    const auto card = as<ItemPointer>(view->activePointer());
    const auto camera = BoardCamera::current();
    const Vector3 way = card && camera ? wayOutOfHud(*card, *view->object(), *camera) : Vector2();
    const auto part = object()->parent();
    object()->setLocalPosition(part->toLocal(part->worldPosition() + way));
}

}
