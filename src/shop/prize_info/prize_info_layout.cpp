/*
 * Builds the scene objects behind a prize row and its icons, and hands the parts to the fields
 * that the widget classes use later. One helper builds an icon in either size, another the row
 * that the bubble and the plain version share. Nothing is filled here: pictures, amounts and the
 * number of columns come when the widget gets its reward.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/table.h"
#include "shell/layouts/place.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shop/prize_info/prize_info_widget.h"
#include "shop/prize_info/prize_info_widget_item.h"
#include "world/art/hud/prize_info_art.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

namespace {
// The amount overlaps the foot of the picture.
Ref<PrizeInfoWidgetItem> layOutPrizeIcon(const Ref<SceneObject>& root, float width, float pictureSize, float textSize)
{
    const auto icon = root->addComponent<PrizeInfoWidgetItem>();
    const auto pictureIn = [&](const Ref<SceneObject>& part) {
        return Place(part, {}).middle(pictureSize, pictureSize);
    };
    const auto addAmount = [&](const Ref<SceneObject>& part) {
        // The strip's top edge always lies half a text size above the picture's lower edge. With a
        // picture of 84 and text of 32, the strip starts at -67.6 and is 41.6 high, so it ends at
        // -26, 16 above the edge at -42.
        const Place foot(part, {-width / 2, -pictureSize / 2 - textSize * 0.8f, width, textSize * 1.3f});
        return foot.label("", {.size = textSize, .color = CandyLabel::LabelColor::SceneLabelColor});
    };

    icon->SpriteContainer = Place(root, {}).object("Currency");
    icon->ui2DSprite = pictureIn(icon->SpriteContainer).widget<Sprite>("Icon");
    icon->ui2DSprite->fixedAspect = true;
    icon->amountLabelSprite = addAmount(icon->SpriteContainer);

    icon->SpriteViewerContainer = Place(root, {}).object("Item");
    icon->itemSpriteViewer = ItemViewers::addTo(pictureIn(icon->SpriteViewerContainer));
    icon->amountLabelSpriteViewer = addAmount(icon->SpriteViewerContainer);
    return icon;
}

Ref<PrizeInfoWidget> layOutPrizeRow(const Ref<SceneObject>& root)
{
    const auto widget = root->addComponent<PrizeInfoWidget>();
    widget->prizeInfoWidgetItem = Template(PrizeInfoWidgetItem::TEMPLATE);
    widget->backgroundSprite = Place(root, {}).middle(140, 140).widget<Sprite>("Background");
    widget->itemList = Place(root, {}).object("Icons")->addComponent<Table>();
    widget->itemList->pivot = Pivot::Center;
    widget->itemList->padding = {6, 0};
    return widget;
}
}

void PrizeInfoWidgetItem::layOut(Ref<SceneObject> root)
{
    layOutPrizeIcon(root, 120, 84, 32);
}

void PrizeInfoWidgetItem::layOutLarge(Ref<SceneObject> root)
{
    const auto rays = Place(root, {}).middle(288, 288).picture(StockArt::rays(0xffd04a))->object();
    // showShineAnimation() looks up this component on the shine node, so the rays must carry it.
    rays->addComponent<UTweenable>();
    const auto icon = layOutPrizeIcon(root, 260, 200, 72);
    icon->tween = root->addComponent<UTweenManager>();
    icon->shineNode = rays;
}

void PrizeInfoWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = layOutPrizeRow(root);
    // The row helper leaves the background without a picture, so only the bubble shows one.
    widget->setBackgroundSprite(PrizeInfoArt::bubble());
    widget->tip = Place(root, {-28, -95, 56, 44}).picture(PrizeInfoArt::tip());
    widget->tip->object()->setActive(false);
}

Ref<PrizeInfoWidget> PrizeInfoWidget::addTo(const Place& place)
{
    const auto widget = layOutPrizeRow(place.object("PrizeInfo"));
    // Only this version gets a viewer. The bubble has none, and its showFlyAnimation() ends at
    // once.
    widget->prizesViewer = CurrencyPrizesViewer::addTo(place);
    return widget;
}

void PrizeInfoWidget::addTemplates()
{
    Template::add(TEMPLATE, &layOut);
    Template::add(PrizeInfoWidgetItem::TEMPLATE, &PrizeInfoWidgetItem::layOut);
    Template::add(PrizeInfoWidgetItem::LARGE_TEMPLATE, &PrizeInfoWidgetItem::layOutLarge);
}

}
