/*
 * Builds the widgets of a single prize and of the row that holds them. layOut fills the object for
 * one prize, addTo refers to that kind of object by its template name, and the row rescales itself
 * whenever its table is repositioned.
 */
#include "economy/rewards/currency_prize_viewer.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "shell/layouts/place.h"
#include "world/board_view/merge_item_sprite_viewer.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr Vector2 prizeSize{170, 210};
constexpr float prizePictureSize = 150;
constexpr float prizePadding = 8;
}

void CurrencyPrizeViewer::layOut(Ref<SceneObject> root)
{
    const auto prize = root->addComponent<CurrencyPrizeViewer>();
    const Place picture = Place(root, {}).middle(prizePictureSize, prizePictureSize);
    // Runs from 75 - 210 = -135 up to 75. The picture covers -75 to 75, which leaves 60 units for
    // the label.
    Place whole(root, {-prizeSize.x / 2, prizePictureSize / 2 - prizeSize.y, prizeSize.x, prizeSize.y});

    Place(root, {}).middle(prizeSize.x, prizeSize.x).picture(StockArt::glow(0xfff0a0));
    prize->icon = picture.widget<Sprite>("Icon");
    prize->icon->fixedAspect = true;
    const auto item = picture.widget<Widget>("Item")->object();
    prize->itemViewer = item->addComponent<MergeItemSpriteViewer>();
    // Hidden until initForItemBenefit swaps it with the icon.
    item->setActive(false);
    prize->label = whole.bottom(60).label("", {.size = 48, .color = CandyLabel::LabelColor::SceneLabelColor});
}

Ref<CurrencyPrizesViewer> CurrencyPrizesViewer::addTo(const Place& place)
{
    const auto row = place.object("Prizes")->addComponent<CurrencyPrizesViewer>();
    row->prizePrefab = Template(CurrencyPrizeViewer::TEMPLATE);

    const auto icons = SceneObject::create("Table", row->object());
    row->prizeTable = icons->addComponent<Table>();
    row->prizeTable->pivot = Pivot::Center;
    row->prizeTable->padding = {prizePadding, 0};
    // Each prize takes 170 + 2 * 8 = 186 units. Four need 744, so a place 600 wide scales the row
    // to about 0.81; an empty row needs 0 and keeps scale 1.
    row->prizeTable->onReposition.AddListener(row, [icons, room = place.area.width] {
        const float needed = static_cast<float>(icons->childCount()) * (prizeSize.x + 2 * prizePadding);
        const float scale = needed > room ? room / needed : 1;
        icons->setLocalScale({scale, scale, 1});
    });
    return row;
}

}
