/*
 * Builds both templates of the build card from one shared helper, which makes the bubble, the time
 * and the main button. The variant with a bonus worker asks for a wider card and puts its second
 * button into the room the helper returns.
 */
#include "board/tables/merge_tables_manager.h"
#include "board/view/pointer_button_click_handler.h"
#include "features/bonus_worker/bonus_worker_extension.h"
#include "features/building/build_item_pointer.h"
#include "world/art/hud/icons.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/pointer_layout.h"

namespace quarrytide {

namespace {

constexpr float BUILD_BUTTON_WIDTH = 210, BUILD_BUTTON_GAP = 10;

// Shows who would do the work, to the right of the button's caption.
void addBuilderPicture(CandyButton& button, const Own<Picture>& picture)
{
    Place face = Place::within(button.background).inset(16, 2);
    // This strip is cut off and left empty, which lifts caption and picture by 14.
    face.bottom(14);
    // The picture is 64 wide in a strip of 48, so it reaches 8 past either side. The caption is
    // fitted to what remains.
    button.rightIconPlace = face.right(48).middle(64, 64).picture(picture);
    button.label->fit(face.area);
}

// Returns the room beside the main button.
Place layOutBuildCard(BuildItemPointer& pointer, float width)
{
    Place inside = PointerLayout::bubble(pointer, width, 130);
    Place buttons = inside.bottom(76, 2);
    pointer.centeredTimer = CenteredTimer::addTo(inside.middle(176, 42));
    pointer.buttonBuild =
        PointerLayout::mainButton(pointer, buttons.left(BUILD_BUTTON_WIDTH, BUILD_BUTTON_GAP), _("Build"));
    addBuilderPicture(*pointer.buttonBuild, Icons::of(Icon::Worker));
    return buttons;
}

}

void BuildItemPointer::layOut(Ref<SceneObject> root)
{
    layOutBuildCard(*root->addComponent<BuildItemPointer>(), BUILD_BUTTON_WIDTH);
}

void BuildItemPointer::WithBonusWorker::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<BuildItemPointer>();
    // The width is 2 * 210 + 10 = 430; the first button and the gap take 220 and leave 210 for the
    // second.
    const Place room = layOutBuildCard(*pointer, 2 * BUILD_BUTTON_WIDTH + BUILD_BUTTON_GAP);
    pointer->buttonBonusWorker = PointerLayout::button(room, _("Send"), Palette::orange);
    pointer->bonusWorkerButtonClickHandler =
        pointer->buttonBonusWorker->object()->component<PointerButtonClickHandler>();
    addBuilderPicture(*pointer->buttonBonusWorker,
        MergeTablesManager::Instance().mergeItemsRendering()->getSpriteForItem(BonusWorkerExtension::workerItem()));
}

}
