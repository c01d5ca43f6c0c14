/*
 * Builds the card's parts and hands them to the pointer's fields, which initContent and setDepth
 * use later. The name starts empty because initContent sets it.
 */
#include "features/bonus_worker/bonus_worker_pointer.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/pointer_layout.h"

namespace quarrytide {

void BonusWorkerPointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<BonusWorkerPointer>();
    Place inside = PointerLayout::bubble(*pointer, 230, 124);
    pointer->popUpTitle = inside.top(42, 2).label("", {.size = 28});
    pointer->progressBar = inside.top(26, 4).inset(6, 0).bar(Palette::orange);
    pointer->centeredTimer = CenteredTimer::addTo(inside.middle(176, 42));
}

}
