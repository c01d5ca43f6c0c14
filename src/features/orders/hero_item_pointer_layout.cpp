/*
 * Builds the hero's bubble on top of the shared bubble of produced items, adding the side frame,
 * the marks in the corner and the hourglass. A state layout ties these to the order statuses, so
 * updateStatus() only has to name a state and supply the item's picture.
 */
#include "board/controllers/order_status.h"
#include "board/view/pointer_button_click_handler.h"
#include "features/orders/hero_item_pointer.h"
#include "shell/layouts/motion.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/orders_art.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/hud/hud_pieces.h"
#include "world/pointers/pointer_layout.h"

#include <utility>

namespace quarrytide {

void HeroItemPointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<HeroItemPointer>();
    pointer->layOutBubble();
    // The exchange clears the pointer's reference before the object is destroyed, so nothing is
    // left pointing at it.
    std::exchange(pointer->energyRequired, nullptr)->object()->destroy(); // Orders cost no energy.

    const auto besideHead = SceneObject::create("BesideHead", root); // It keeps the frame out of the inner layer.
    // The width is 120 for the body plus 16 for the tip. The frame stays hidden until pointFrom()
    // moves the bubble beside the head.
    pointer->sideFrame = HudPieces::at(besideHead, SIDE_FRAME, {120 + SIDE_TIP, 120}).picture(HudArt::sideBubble());
    pointer->sideFrame->object()->setActive(false);

    const auto item = pointer->spriteViewer;
    const Vector2 middle = item->object()->localPosition();
    // Both marks share one corner, since no state shows them together.
    const Place corner = HudPieces::at(root, middle + Vector2{50, 42}, {54, 54});
    pointer->attentionIcon = corner.picture(HudArt::attention());
    pointer->doneIcon = corner.picture(OrdersArt::done());
    pointer->timerIcon = HudPieces::at(root, middle, {76, 76}).picture(Icons::of(Icon::Timer));
    for (const auto& mark : {pointer->attentionIcon, pointer->doneIcon}) {
        mark->object()->addComponent<Beckoning>()->by = 0.2f;
        // A mark lies over the bubble and would otherwise take the press for itself, so it passes
        // the press on to the bubble's own click handler.
        PointerLayout::makeTappable(mark)->onClick.AddListener(pointer->buttonClickHandler->onClick);
    }

    pointer->stateLayout = root->addComponent<StateLayout>();
    pointer->stateLayout->add(OrderStatus::Clear, {item});
    pointer->stateLayout->add(OrderStatus::InBlurUnSufficiently, {item, pointer->attentionIcon});
    // The hourglass replaces the item here and in Reloading.
    pointer->stateLayout->add(OrderStatus::InProgress, {pointer->timerIcon});
    pointer->stateLayout->add(OrderStatus::Sufficiently, {item, pointer->doneIcon});
    pointer->stateLayout->add(OrderStatus::Reloading, {pointer->timerIcon});
}

}
