#include "shell/startup/loading_scene_layout.h"

#include "engine/core/clock.h"
#include "engine/input/collider.h"
#include "engine/input/pointer_listener.h"
#include "engine/ui/panel.h"
#include "shell/layouts/place.h"
#include "shell/scenes/loading_overlay_layout.h"
#include "shell/scenes/one_camera.h"
#include "shell/startup/loading_bar.h"
#include "shell/startup/loading_scene.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
constexpr float horizon = 470; // above the lower edge

// ---- The picture ----

Shape hill(float x, float foot, float width, float height)
{
    return Shape::ellipse({x - width / 2, foot - height, width, 2 * height});
}

Shape above(float y, const Shape& shape)
{
    const Rect& all = shape.bounds();
    return shape & Shape::box({all.x, y, all.width, all.height});
}

// The sun stands on the left, so the right half of each thing is darker.
void paintLit(Painter& painter, const Shape& shape, float middle, const Color& color)
{
    painter.fill(shape, color);
    const Rect all = shape.bounds();
    painter.fill(shape & Shape::box({middle, all.y, all.width, all.height}), Color::hex(0x283c78, 0.22f));
}

void paintPine(Painter& painter, Vector2 foot, float height, const Color& color)
{
    painter.fill(Shape::box({foot.x - 5, foot.y, 10, height * 0.2f}), Color::hex(0x8a5a34));
    for (int i = 0; i < 3; ++i) {
        const float low = height * (0.12f + 0.24f * static_cast<float>(i));
        const float half = height * (0.26f - 0.06f * static_cast<float>(i));
        const Shape tier = Shape::polygon(
            {{foot.x - half, foot.y + low}, {foot.x + half, foot.y + low}, {foot.x, foot.y + low + height * 0.42f}},
            height * 0.02f);
        paintLit(painter, tier, foot.x, color.mixedWith(Color::hex(0xb4f070), 0.12f * static_cast<float>(i)));
    }
}

void paintTree(Painter& painter, Vector2 foot, float height, const Color& color)
{
    painter.fill(Shape::box({foot.x - 6, foot.y, 12, height * 0.5f}, 3), Color::hex(0x8a5a34));
    for (const Vector2 tuft : {Vector2{0.2f, 0.52f}, {-0.2f, 0.52f}, {0, 0.72f}})
        painter.fill(Shape::disc(foot + tuft * height, height * 0.27f),
            {color.mixedWith(Color::hex(0xfff8d0), 0.35f), color.mixedWith(Color::hex(0x283c78), 0.15f)});
}

void paintHouse(Painter& painter, Vector2 foot, float size, const Color& roof)
{
    const auto part = [&](float x, float y, float width, float height) {
        return Shape::box({foot.x + x * size, foot.y + y * size, width * size, height * size}, size * 0.03f);
    };
    painter.fill(part(-0.4f, 0, 0.8f, 0.6f), {Color::hex(0xe8d4b4), Color::hex(0xfff6e0)});
    painter.fill(part(0.18f, 0.7f, 0.13f, 0.32f), Color::hex(0xc8583c));
    const Shape gable = Shape::polygon(
        {foot + Vector2{-0.52f, 0.55f} * size, foot + Vector2{0.52f, 0.55f} * size, foot + Vector2{0, 1.05f} * size},
        3);
    paintLit(painter, gable, foot.x, roof);
    painter.fill(part(-0.28f, 0, 0.2f, 0.38f), Color::hex(0x8a5a34));
    painter.fill(part(0.06f, 0.18f, 0.22f, 0.22f), Color::hex(0x58b8f8));
}

void paintLighthouse(Painter& painter, Vector2 foot)
{
    const Color red = Color::hex(Palette::red), iron = Color::hex(0x404c68);
    const auto at = [foot](float x, float y) { return foot + Vector2{x, y}; };
    painter.shadow(Shape::disc(at(0, 168), 18), Color::hex(0xffe9a8, 0.85f), 70);
    const Shape tower = Shape::polygon({at(-27, 0), at(27, 0), at(17, 150), at(-17, 150)});
    paintLit(painter, tower, foot.x + 6, Color::hex(0xfffaf0));
    for (const float height : {34.0f, 94.0f})
        paintLit(painter, tower & Shape::box({foot.x - 30, foot.y + height, 60, 30}), foot.x + 6, red);
    painter.fill(Shape::box({foot.x - 13, foot.y + 155, 26, 26}, 3), Color::hex(0xffe070));
    painter.fill(Shape::box({foot.x - 24, foot.y + 148, 48, 8}, 2), iron);
    paintLit(painter, Shape::polygon({at(-21, 180), at(21, 180), at(0, 204)}), foot.x, red);
}

void paintPeak(Painter& painter, Vector2 foot, float width, float height)
{
    const Shape rock =
        Shape::polygon({foot - Vector2{width / 2, 0}, foot + Vector2{width / 2, 0}, foot + Vector2{0, height}}, 16);
    paintLit(painter, rock, foot.x + 8, Color::hex(0xc4b8bc));
    const Shape snow = Shape::star(foot + Vector2{0, height}, 96, 62, 9);
    paintLit(painter, rock & snow, foot.x + 8, Color::hex(0xfffaf0));
}

// The grass lies on a cliff, and the cliff stands on a beach in shallow water.
void paintShore(Painter& painter, Vector2 foot)
{
    const auto flat = [foot](float y, float width, float height) {
        return Shape::ellipse({foot.x - width / 2, foot.y + y - height / 2, width, height});
    };
    painter.fill(flat(6, 1150, 88), Color::hex(0x9cf0dc, 0.8f));
    painter.fill(flat(12, 1080, 68), {Color::hex(0xfbe6ac), Color::hex(0xf4d48c)});
    const Shape cliff = flat(24, 980, 56) | Shape::box({foot.x - 490, foot.y + 24, 980, 44});
    painter.fill(cliff, {Color::hex(0xe8b882), Color::hex(0xa87464)});
    for (float x = -440; x < 480; x += 74)
        painter.fill(cliff & Shape::box({foot.x + x, foot.y - 10, 26, 90}), Color::hex(0x8a6058, 0.22f));
    painter.fill(flat(72, 1000, 76), {Color::hex(0x9cd858), Color::hex(0x74bc40)});
}

void paintIsland(Painter& painter)
{
    const Vector2 foot{painter.size().x / 2, 44};
    const auto at = [foot](float x, float y) { return foot + Vector2{x, y}; };
    paintPeak(painter, at(-60, 100), 300, 180);
    paintPeak(painter, at(120, 100), 380, 236);
    for (const auto& [x, width, height] : {std::array{-220.f, 480.f, 110.f}, {230.f, 440.f, 96.f}})
        painter.fill(above(foot.y + 84, hill(foot.x + x, foot.y + 84, width, height)),
            {Color::hex(0x8ccf4c), Color::hex(0x54a440)});
    for (const Vector3 pine :
        {Vector3{-330, 160, 78}, {-270, 176, 94}, {-206, 180, 80}, {236, 166, 82}, {296, 158, 96}})
        paintPine(painter, at(pine.x, pine.y), pine.z, Color::hex(0x2f8f5f));
    paintShore(painter, foot);
    paintLighthouse(painter, at(420, 70));
    paintHouse(painter, at(-150, 66), 96, Color::hex(0x3a9be8));
    paintHouse(painter, at(96, 66), 90, Color::hex(0xf5a22b));
    paintHouse(painter, at(-28, 56), 124, Color::hex(Palette::red));
    for (const Vector3 pine : {Vector3{-430, 66, 104}, {-368, 58, 132}, {326, 60, 108}})
        paintPine(painter, at(pine.x, pine.y), pine.z, Color::hex(0x2f8f4f));
    paintTree(painter, at(-272, 54), 104, Color::hex(0xf49ab8));
    paintTree(painter, at(216, 54), 112, Color::hex(0x5cb83c));
}

void paintSeaAndSky(Painter& painter)
{
    const auto [width, height] = painter.size();
    const float x = width / 2;
    painter.fill(Shape::box({0, horizon, width, height - horizon}), {Color::hex(0x3ca4f0), Color::hex(0xe4f6f8)});
    const Shape glow = Shape::disc({x, horizon + 60}, 620);
    painter.fill(glow, Paint::radialFrom(Color::hex(0xfff4d8, 0.85f), Color::hex(0xfff4d8, 0)));
    painter.fill(Shape::box({0, 0, width, horizon}), {Color::hex(0x58dcdc), Color::hex(0x1c7ccb)});
    uint32_t chance = 7; // the same waves every time
    const auto random = [&chance](float from, float to) {
        chance = chance * 1664525 + 1013904223;
        return from + (to - from) * static_cast<float>(chance >> 8) / 16777216.f;
    };
    for (int i = 0; i < 90; ++i) {
        const float near = random(0, 1), y = horizon - 14 - near * near * (horizon - 20);
        const float length = (30 + 170 * near) * random(0.6f, 1.2f), place = random(0, width);
        painter.fill(Shape::line({place, y}, {place + length, y}, 1.5f + 3.5f * near),
            Color::hex(0xe9fbff, random(0.08f, 0.26f)));
    }
}

// Soft puffs, which the screen shows much wider than high.
void paintFog(Painter& painter)
{
    const float size = painter.size().x;
    struct Puff {
        float x, y, radius; // in shares of the picture
    };
    for (const Puff& puff : {Puff{0.5f, 0.4f, 0.4f}, {0.27f, 0.42f, 0.27f}, {0.73f, 0.46f, 0.27f}, {0.4f, 0.62f, 0.3f},
             {0.62f, 0.6f, 0.24f}}) {
        const float half = puff.radius * size / 2; // it fades as far again
        painter.shadow(Shape::disc({puff.x * size, puff.y * size}, half), Color::hex(0xf9fdfb, 0.72f), half);
    }
}

void paintLogo(Painter& painter)
{
    TextStyle style;
    style.size = 184;
    style.outline = Color::hex(0x14395a);
    style.outlineWidth = 15;
    const Rect place = painter.box();
    style.color = Color::hex(0x14395a, 0.35f);
    painter.text("Quarrytide", {place.x, place.y - 9, place.width, place.height}, style);
    style.color = Color::hex(0xfff6df);
    painter.text("Quarrytide", place, style);
}

// ---- What moves ----

// Drifts to and fro around its place, slowly.
class Drift : public Component {
public:
    Vector2 way; // to each side
    float seconds = 20; // there and back
    float phase = 0; // 0 to 1

    void start() override { middle = object()->localPosition(); }
    void everyFrame() override
    {
        const auto turn = static_cast<float>(Clock::gameSeconds()) / seconds + phase;
        object()->move(middle + way * std::sin(turn * 6.2831853f));
    }

private:
    Vector2 middle;
};

// Keeps touches from the scene that loads behind the screen.
class TouchShield final : public Component, public PointerListener { };

void addFog(const Place& screen, Vector2 at, float phase)
{
    static constexpr auto name = "Loading: fog";
    if (!Art::find(name)) Art::add(name, {400, 400}, &paintFog);
    const Place place(screen.parent, {at.x - 620, at.y - 130, 1240, 260});
    const auto fog = place.picture(Art::get(name));
    fog->fixedAspect = false;
    const auto drift = fog->object()->addComponent<Drift>();
    drift->way = {70 + 60 * phase, 5};
    drift->seconds = 26 + 14 * phase;
    drift->phase = phase;
}
}

Ref<Sprite> layOutSeascape(const Place& screen)
{
    if (!Art::find("Loading: sea")) {
        Art::addResizing("Loading: sea", {1920, 1080}, &paintSeaAndSky);
        Art::add("Loading: island", {1160, 420}, &paintIsland);
        Art::add("Loading: logo", {1100, 280}, &paintLogo);
    }
    const auto sea = screen.picture(Art::get("Loading: sea"));
    sea->anchors.fullScreen = true;
    sea->sizesCollider = true;
    sea->object()->addComponent<BoxCollider>();
    sea->object()->addComponent<TouchShield>();

    const float water = -UiScreen::height / 2 + horizon;
    addFog(screen, {-560, water + 130}, 0.2f);
    addFog(screen, {620, water + 210}, 0.7f);
    Place(screen.parent, {-580, water - 120, 1160, 420}).picture(Art::get("Loading: island"));
    addFog(screen, {-960, water - 20}, 0.5f);
    addFog(screen, {980, water - 30}, 0.1f);
    return Place(screen.parent, {-550, 232, 1100, 280}).picture(Art::get("Loading: logo"));
}

void LoadingScene::layOut(Ref<SceneObject> root)
{
    OneCamera::add(root);
    root->addComponent<Panel>();
    const auto scene = root->addComponent<LoadingScene>();
    const Place screen(SceneObject::create("Root", root), UiScreen::whole());
    scene->rootPanel = screen.parent->addComponent<Panel>();
    scene->gameLogo = layOutSeascape(screen);
    scene->logoEn = scene->logoCn = Art::get("Loading: logo");

    const float low = -UiScreen::height / 2;
    const Place line(screen.parent, {-460, low + 130, 920, 58});
    const auto bar = screen.object("LoadingBar")->addComponent<LoadingBar>();
    line.picture(StockArt::darkPlate());
    const auto fill = line.inset(5, 5).picture(StockArt::barFill(0xffb53a));
    bar->loadingLine = fill->object()->addComponent<ProgressBar>();
    const auto text = [](const Place& place, float size) {
        const auto label = place.widget<Label>("Text");
        label->style.size = size;
        label->style.outline = Color::hex(0x14395a);
        label->style.outlineWidth = size / 9;
        return label;
    };
    bar->percentsLabel = text(line, 36);
    bar->textsLabel = text(Place(screen).bottom(124).top(96).inset(80, 0), 34);
    scene->loadingBar = bar;
    scene->loading = layOutLoadingOverlay(root);
}

}
