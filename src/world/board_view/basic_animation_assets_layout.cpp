#include "board/game/all_feature_assets.h"
#include "features/delivery/object_delivery_widget.h"
#include "world/art/hud/hud_art.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/board_view/item_trail.h"
#include "world/board_view/simple_item_widget.h"

namespace quarrytide {

namespace {
template <class Widget>
Template templateOf()
{
    Template::add(Widget::TEMPLATE, &Widget::layOut);
    return Template(Widget::TEMPLATE);
}
}

Ref<BasicAnimationAssets> BasicAnimationAssets::addTo(Ref<SceneObject> object)
{
    const auto assets = object->addComponent<BasicAnimationAssets>();
    assets->selectedCellSprite = HudArt::selection();

    assets->cellContentPrefab = templateOf<CellContentWidget>();
    assets->cellContentRootWidgetPrefab = templateOf<CellContentRootWidget>();
    assets->simpleItemPrefab = templateOf<SimpleItemWidget>();
    assets->objectDeliveryPrefab = templateOf<ObjectDeliveryWidget>();
    assets->allFeatureAssets = make<AllFeatureAssets>();
    assets->cloudInfoWidget = templateOf<CloudInfoWidget>();
    Template::add(ItemTrail::SPARKS, &ItemTrail::layOutSparks);
    Template::add(ItemTrail::LINE, &ItemTrail::layOutLine);

    for (int number = 0; number <= static_cast<int>(SoundType::SoundFlyBonus); ++number) {
        const auto type = static_cast<SoundType>(number);
        assets->soundsContainer.set(type, AudioClip(keyText(type)));
    }
    return assets;
}

}
