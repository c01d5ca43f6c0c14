#include "world/art/hud/hud_art.h"
#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

Ref<BasicAnimationAssets> BasicAnimationAssets::addTo(Ref<SceneObject> object)
{
    const auto assets = object->addComponent<BasicAnimationAssets>();
    assets->selectedCellSprite = HudArt::selection();

    for (int number = 0; number <= static_cast<int>(SoundType::SoundFlyBonus); ++number) {
        const auto type = static_cast<SoundType>(number);
        assets->soundsContainer.set(type, AudioClip(keyText(type)));
    }
    return assets;
}

}
