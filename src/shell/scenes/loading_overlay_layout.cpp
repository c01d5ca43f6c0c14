/*
 * Builds the busy sign under a scene's root and paints its two rings in code. Each picture is
 * registered under its name on first use, and later scenes take it from there. The inner ring
 * hangs on the outer one, so the single scale tween of the outer ring makes both grow and shrink.
 */
#include "shell/scenes/loading_overlay_layout.h"

#include "engine/ui/panel.h"
#include "shell/layouts/dimming.h"
#include "shell/layouts/place.h"

#include <cmath>

namespace quarrytide {

namespace {
constexpr float size = 240;

// A dark disc with a rim of brass.
void paintOuterRing(Painter& painter)
{
    const Vector2 centre = painter.box().centre();
    // The radius is 108, 12 short of the edge of the box, which leaves room for the shadow.
    const Shape disc = Shape::disc(centre, size / 2 - 12);
    painter.shadow(disc, Color::hex(0x060c1c, 0.5f), 10, {0, -5});
    painter.fill(disc, {Color::hex(0xffdf94), Color::hex(0xc98224)});
    painter.fill(disc.grown(-9), {Color::hex(0x1d3c5e), Color::hex(0x0f2440)});
    painter.stroke(disc.grown(-9), Color::hex(0x7a4712, 0.6f), 2.5f);
}

// Pearls that grow, one behind the other. Soft edges stay smooth while they turn.
void paintInnerRing(Painter& painter)
{
    constexpr int pearls = 10;
    const Vector2 centre = painter.box().centre();
    for (int i = 0; i < pearls; ++i) {
        // For the first pearl age is 0.1, which gives a radius of 4.8 and an opacity of about
        // 0.16; for the last it is 1, with radius 12 and full opacity. The pearls stand 36 degrees
        // apart.
        const float age = static_cast<float>(i + 1) / pearls, turn = 6.2831853f * static_cast<float>(i) / pearls;
        const Vector2 at = centre + Vector2{std::cos(turn), -std::sin(turn)} * (size * 0.29f);
        painter.shadow(Shape::disc(at, 4 + 8 * age), Color::hex(0xfff3d0, 0.15f + 0.85f * age * age), 2.5f);
    }
}

Ref<UTweenable> addRing(const Ref<SceneObject>& parent, const std::string& name, void (*paint)(Painter&))
{
    if (!Art::find(name)) Art::add(name, {size, size}, paint);
    // The box runs from -120 to 120 both ways, so the ring's middle lies on the parent's origin.
    const Place place(parent, {-size / 2, -size / 2, size, size});
    return place.picture(Art::get(name))->object()->addComponent<UTweenable>();
}
}

Ref<LoadingOverlay> layOutLoadingOverlay(const Ref<SceneObject>& root)
{
    const auto object = SceneObject::create("LoadingOverlay", root);
    const auto busy = object->addComponent<LoadingOverlay>();
    busy->panel = object->addComponent<Panel>();
    busy->tween = root->getOrAddComponent<UTweenManager>();
    busy->overlay = layOutDimming(object, busy->tween);
    busy->loadingOuter = addRing(object, "Busy: outer ring", &paintOuterRing);
    busy->loadingInner = addRing(busy->loadingOuter->object(), "Busy: inner ring", &paintInnerRing);
    return busy;
}

}
