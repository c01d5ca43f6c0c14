/*
 * Builds the two waiting cards through one shared function, so that they differ only in their sign
 * and in the bar. It fills the fields of the pointer component with the parts it creates.
 */
#include "features/work/waiting_pointers.h"
#include "world/art/hud/icons.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/pointer_layout.h"
#include "world/pointers/to_remove_item_pointer.h"

namespace quarrytide {

namespace {

void layOutWaitingCard(const Ref<SceneObject>& root, Icon sign, bool hasBar)
{
    const auto pointer = root->addComponent<ToRemoveItemPointer>();
    // The card with a bar is 26 units higher, 204 against 178, which is the height that the bar
    // asks for below.
    Place inside = PointerLayout::bubble(*pointer, 250, hasBar ? 204 : 178);
    pointer->buttonText =
        PointerLayout::mainButton(*pointer, inside.bottom(76, 2), _("Speed up"), Palette::blue)->label;

    Place heading = inside.top(44, 4);
    pointer->iconSprite = heading.left(36, 8).middle(60, 60).picture(Icons::of(sign));
    pointer->popUpTitle = heading.label("", {.size = 28});
    if (hasBar) pointer->progressBar = inside.top(26).inset(6, 0).bar();
    pointer->centeredTimer = CenteredTimer::addTo(inside.middle(176, 42));
}

}

void CropsHarvestPointer::layOut(Ref<SceneObject> root)
{
    layOutWaitingCard(root, Icon::Sickle, true);
}

void CommunityReloadingPointer::layOut(Ref<SceneObject> root)
{
    layOutWaitingCard(root, Icon::Gift, false);
}

}
