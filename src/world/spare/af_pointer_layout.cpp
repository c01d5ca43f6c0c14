/*
 * Builds the card inside a bubble and sorts its parts into the three states that chooseStyle
 * switches between. The name and the round bar belong to no state and so stay visible throughout,
 * while the countdown and the collect button take turns.
 */
#include "data/translations/translation.h"
#include "shell/tween/tween_manager.h"
#include "shell/widgets/state_layout.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/composite_progress_bar.h"
#include "world/pointers/pointer_layout.h"
#include "world/spare/af_pointer.h"

namespace quarrytide {

void AFPointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<AFPointer>();
    Place inside = PointerLayout::bubble(*pointer, 250, 152);
    pointer->tween = root->addComponent<UTweenManager>();
    pointer->popUpTitle = inside.top(42, 2).label("", {.size = 28});
    pointer->compositeProgressBar = CompositeProgressBar::addTo(inside.top(26, 6).inset(6, 0));
    pointer->centeredTimer = CenteredTimer::addTo(inside.middle(176, 46));

    // All parts of the button are children of the pointer, since nothing else would give them their depth.
    const auto collect = PointerLayout::priceButton(*pointer, inside, _("Collect"));
    const StateLayoutNode caption = collect.button->label;
    // The caption is moved to the root before its position is read, so that besidePrice is
    // measured from the root, where the states will place it.
    caption.transform->setParent(root);
    const Vector2 besidePrice = caption.transform->localPosition();
    pointer->energyCost = collect.price;

    using enum AFPopUpStyles;
    pointer->stateLayout = root->addComponent<StateLayout>();
    pointer->stateLayout->add(
        ReadyToBeCollected, {collect.button, caption.at(besidePrice), collect.energyIcon, collect.price});
    // Without the price and the energy icon the caption moves to x = 0 and keeps its height.
    pointer->stateLayout->add(ReadyToBeCollectedNoEnergy, {collect.button, caption.at({0, besidePrice.y})});
    pointer->stateLayout->add(WithTimer, {pointer->centeredTimer});
    // Gives the card a valid look from the start, as chooseStyle may leave the state untouched.
    pointer->stateLayout->setState(ReadyToBeCollected);
}

}
