#include "features/fly_bonus/fly_bonus_widget.h"

#include "engine/input/collider.h"
#include "shell/layouts/place.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/state_layout.h"
#include "world/art/effects/effect_art.h"
#include "world/art/hud/balloon_art.h"

namespace quarrytide {

namespace {
constexpr int saleBalloonDepth = 100; // A sale flies above all other balloons.
}

// A hint arrow points at the widget's origin, so the balloons hang below it.
void FlyBonusWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<FlyBonusWidget>();
    widget->tweenNode = root->addComponent<UTweenable>();
    const Place sky(root, {-150, -280, 300, 300});
    const auto touchArea = root->addComponent<BoxCollider>();
    touchArea->size = {210, 300};
    touchArea->offset = sky.area.centre();
    widget->collider = touchArea;

    const Place free(sky.object("Free"), {});
    widget->flyBonusShine = free.middle(340, 340).picture(EffectArt::glow(EffectArt::cream));
    widget->flyBonusSprite = free.middle(280, 280).picture(BalloonArt::gift());

    widget->rvBonusitemSprite = sky.middle(320, 320).picture(BalloonArt::video());

    const Place extra(sky.object("Extra"), {});
    const auto cabin = extra.object("Cabin");
    cabin->setLocalScale({0.6f, 0.6f, 1});
    widget->itemSpriteHolder = SceneObject::create("Holder", cabin);
    widget->itemSprite = Place(widget->itemSpriteHolder, {}).widget<Sprite>("Item");
    widget->itemSprite->fixedAspect = true;
    widget->balloonSprite = extra.middle(300, 300).picture(BalloonArt::bubble());

    const Place sale(sky.object("Sale"), {});
    const Place energy = Place(sale.object("Energy"), {}).middle(340, 340);
    widget->mainTableEnergyFly = energy.picture(BalloonArt::energySale(false));
    widget->secondTableEnergyFly = energy.picture(BalloonArt::energySale(true));
    widget->mainTableEnergyFly->depth = widget->secondTableEnergyFly->depth = saleBalloonDepth;
    widget->flySaleState = sale.parent->addComponent<StateLayout>();
    widget->flySaleState->add(FlySaleType::None, {});
    widget->flySaleState->add(FlySaleType::SuperEnergy, {energy.parent});

    widget->flyBonusState = root->addComponent<StateLayout>();
    widget->flyBonusState->add(FlyBonusType::FlyBonus, {free.parent});
    widget->flyBonusState->add(FlyBonusType::ExtraObject, {extra.parent});
    widget->flyBonusState->add(FlyBonusType::FlyRvBonus, {widget->rvBonusitemSprite});
    widget->flyBonusState->add(FlyBonusType::FlySale, {sale.parent});
}

}
