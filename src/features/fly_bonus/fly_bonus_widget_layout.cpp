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

// The envelope and what hangs from it, from the picture's middle.
Shape shapeOfBalloon(const Sprite& balloon)
{
    const float side = balloon.width;
    return Shape::disc({0, 0.2f * side}, 0.3f * side)
        | Shape::box({-0.17f * side, -0.5f * side, 0.34f * side, 0.5f * side});
}

// The item sits in a globe that hangs from a balloon. Most items are lowered by the usual offset, so that is where the
// globe's middle lies.
Ref<SceneObject> layOutExtraObject(FlyBonusWidget& widget, const Place& place)
{
    constexpr float itemScale = 0.68f, usualItemOffset = -55;
    const Place globe(place.object("Extra"), {-132, -344, 264, 264});
    const auto cabin = globe.object("Cabin");
    cabin->setLocalScale({itemScale, itemScale, 1});
    widget.itemSpriteHolder = SceneObject::create("Holder", cabin);
    widget.itemSpriteHolder->move({0, -usualItemOffset});
    widget.itemSprite = Place(widget.itemSpriteHolder, {}).widget<Sprite>("Item");
    widget.itemSprite->fixedAspect = true;
    widget.balloonTop = Place(globe.parent, {-110, -108, 220, 220}).picture(BalloonArt::empty());
    widget.balloonSprite = globe.picture(BalloonArt::bubble());
    const Shape lift = Shape::disc({0, 38}, 73) | Shape::box({-34, -90, 68, 60});
    widget.shapes.emplace(FlyBonusType::ExtraObject, lift | Shape::disc(globe.area.centre(), 127));
    return globe.parent;
}
}

// A finger drags the widget by its origin, and a hint arrow points there. So the origin lies in each balloon's
// envelope.
void FlyBonusWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<FlyBonusWidget>();
    widget->tweenNode = root->addComponent<UTweenable>();
    const Place sky(root, {-150, -220, 300, 300});
    widget->collider = root->addComponent<ShapeCollider>();
    widget->collider->offset = sky.area.centre();

    const Place free(sky.object("Free"), {});
    widget->flyBonusShine = free.middle(340, 340).picture(EffectArt::glow(EffectArt::cream));
    widget->flyBonusSprite = free.middle(280, 280).picture(BalloonArt::gift());

    widget->rvBonusitemSprite = sky.middle(320, 320).picture(BalloonArt::video());

    const auto extra = layOutExtraObject(*widget, sky);

    const Place sale(sky.object("Sale"), {});
    const Place energy = Place(sale.object("Energy"), {}).middle(340, 340);
    widget->mainTableEnergyFly = energy.picture(BalloonArt::energySale(false));
    widget->secondTableEnergyFly = energy.picture(BalloonArt::energySale(true));
    widget->mainTableEnergyFly->depth = widget->secondTableEnergyFly->depth = saleBalloonDepth;
    widget->flySaleState = sale.parent->addComponent<StateLayout>();
    widget->flySaleState->add(FlySaleType::None, {});
    widget->flySaleState->add(FlySaleType::SuperEnergy, {energy.parent});

    widget->shapes.emplace(FlyBonusType::FlyBonus, shapeOfBalloon(*widget->flyBonusSprite));
    widget->shapes.emplace(FlyBonusType::FlyRvBonus, shapeOfBalloon(*widget->rvBonusitemSprite));
    widget->shapes.emplace(FlyBonusType::FlySale, shapeOfBalloon(*widget->mainTableEnergyFly));

    widget->flyBonusState = root->addComponent<StateLayout>();
    widget->flyBonusState->add(FlyBonusType::FlyBonus, {free.parent});
    widget->flyBonusState->add(FlyBonusType::ExtraObject, {extra});
    widget->flyBonusState->add(FlyBonusType::FlyRvBonus, {widget->rvBonusitemSprite});
    widget->flyBonusState->add(FlyBonusType::FlySale, {sale.parent});
}

}
