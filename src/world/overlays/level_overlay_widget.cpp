/*
 * Fills a row of stars from the level and progress of a factory, an animal factory or another
 * item. updateContent is the guarded way in: it checks the controller, the content and the item,
 * then updateLevel asks getLevel and getFillAmount and spreads the two results over the stars. The
 * stars and the button come from layOut, which has to run first.
 */
#include "world/overlays/level_overlay_widget.h"

#include "board/controllers/i_orders_controller.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/view/pointer_button_click_handler.h"
#include "economy/records/player_orders.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/sprite.h"
#include "world/pointers/footprint_offset.h"

#include <algorithm>

namespace quarrytide {

void LevelOverlayWidget::followTaps(std::function<void()> onTap)
{
    // Without this, following taps a second time would leave the earlier callback in place, and
    // one tap would run both.
    button->onClick.RemoveAllListeners();
    button->onClick.AddListener(this, std::move(onTap));
    button->object()->setActive(true);
}

void LevelOverlayWidget::initContent(const Own<MergeCellContent>& content)
{
    updatePosition(*content->item);
}

void LevelOverlayWidget::updatePosition(const MergeItem& item)
{
    // The offset is added to where the widget already stands, so each call moves it further.
    object()->setLocalPosition(object()->localPosition() + footprintOffset(item.size, item.levelOverlayWidgetOffset));
}

void LevelOverlayWidget::updateContent(const Own<MergeCellContent>& content, const Own<IOrdersController>& controller)
{
    if (controller && content && content->item) updateLevel(*controller, content);
}

void LevelOverlayWidget::updateLevel(IOrdersController& controller, const Own<MergeCellContent>& content)
{
    if (!content) return;
    const int level = getLevel(controller, content);
    const float progress = getFillAmount(controller, content);
    for (int i = 0; const Star& star : stars) {
        // With level 2 and progress 0.5, four stars get 1, 1, 0.5 and 0. At level 4 no star is
        // left to show the progress.
        star.front->fillAmount = i < level ? 1 : i == level ? progress : 0;
        ++i;
    }
}

int LevelOverlayWidget::getLevel(IOrdersController& controller, const Own<MergeCellContent>& content)
{
    // A factory without a record counts as level 0.
    const auto levelOf = [](const auto& record) { return record ? record->factoryLevel : 0; };
    switch (content->item->specialItemType) {
    case SpecialItemType::AnimalFactory:
        return levelOf(controller.getAnimalFactoryObject(content->id));
    case SpecialItemType::Factory:
        return levelOf(controller.getOrderObject(content));
    default:
        // An upgradeLevel of 1 gives no full star, and 3 gives two.
        return content->item->upgradeLevel - 1;
    }
}

float LevelOverlayWidget::getFillAmount(IOrdersController& controller, const Own<MergeCellContent>& content)
{
    const MergeItem& item = *content->item;
    if (item.specialItemType == SpecialItemType::Factory || item.specialItemType == SpecialItemType::AnimalFactory)
        return controller.getFactoryProgress(content);
    // Keeps an item without a limit from dividing by zero. With a limit of 10 and 4 remaining, the
    // share below is 6 / 10 = 0.6.
    if (item.productionLimit == 0) return 0;
    return static_cast<float>(item.productionLimit - content->remainingProductionLimit)
        / static_cast<float>(item.productionLimit);
}

void LevelOverlayWidget::setActive(bool active)
{
    for (const Star& star : stars) star.front->object()->setActive(active);
}

void LevelOverlayWidget::setDepth(int depth)
{
    for (const Star& star : stars) {
        star.front->depth = depth + 10;
        star.back->depth = depth + 5;
    }
}

}
