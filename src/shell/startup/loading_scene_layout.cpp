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

void paintPine(Painter& painter, Vector2 foot, float height, const Color& color)
{
    for (int i = 0; i < 3; ++i) {
        const float low = height * (0.12f + 0.24f * static_cast<float>(i));
        const float half = height * (0.26f - 0.06f * static_cast<float>(i));
        painter.fill(Shape::polygon({{foot.x - half, foot.y + low}, {foot.x + half, foot.y + low},
                                        {foot.x, foot.y + low + height * 0.42f}},
                         height * 0.02f),
            color);
    }
}

void paintHouse(Painter& painter, Vector2 foot, float size, const Color& wall, const Color& roof)
{
    painter.fill(Shape::box({foot.x - size * 0.4f, foot.y, size * 0.8f, size * 0.6f}), wall);
    painter.fill(Shape::polygon({{foot.x - size * 0.55f, foot.y + size * 0.55f},
                     {foot.x + size * 0.55f, foot.y + size * 0.55f}, {foot.x, foot.y + size * 1.05f}}),
        roof);
    const Rect window{foot.x - size * 0.12f, foot.y + size * 0.18f, size * 0.24f, size * 0.24f};
    painter.shadow(Shape::box(window), Color::hex(0xffd97a, 0.7f), size * 0.3f);
    painter.fill(Shape::box(window, size * 0.04f), Color::hex(0xffe9a8));
}

void paintLighthouse(Painter& painter, Vector2 foot)
{
    const Color wall = Color::hex(0x6f97a6), dark = Color::hex(0x2f5f74);
    const Vector2 lamp{foot.x, foot.y + 168};
    painter.shadow(Shape::disc(lamp, 18), Color::hex(0xffe9a8, 0.85f), 90);
    painter.fill(Shape::polygon({{foot.x - 19, foot.y}, {foot.x + 19, foot.y}, {foot.x + 12, foot.y + 150},
                     {foot.x - 12, foot.y + 150}}),
        wall);
    painter.fill(Shape::box({foot.x - 17, foot.y + 148, 34, 7}, 2), dark);
    painter.fill(Shape::box({foot.x - 9, foot.y + 155, 18, 26}, 3), Color::hex(0xfff3c4));
    painter.fill(
        Shape::polygon({{foot.x - 15, foot.y + 180}, {foot.x + 15, foot.y + 180}, {foot.x, foot.y + 200}}), dark);
}

void paintIsland(Painter& painter)
{
    const float x = painter.size().x / 2, foot = 40;
    painter.shadow(Shape::box({x - 480, foot - 24, 960, 24}, 12), Color::hex(0x2c6a86, 0.55f), 16);
    const auto land = [&](const Shape& shape, unsigned top, unsigned low) {
        painter.fill(above(foot, shape), {Color::hex(top), Color::hex(low)});
    };
    land(hill(x + 120, foot, 560, 330) | hill(x - 90, foot, 420, 240), 0x7fa9b8, 0xb9cfd0);
    land(hill(x - 240, foot, 520, 170) | hill(x + 290, foot, 560, 190), 0x55899c, 0x8fb4bb);
    for (const auto& [dx, y, height] : {std::array{-330.f, 150.f, 74.f}, {-290.f, 170.f, 92.f}, {-236.f, 178.f, 80.f},
             {-180.f, 172.f, 66.f}, {230.f, 186.f, 84.f}, {290.f, 196.f, 98.f}, {352.f, 184.f, 76.f}})
        paintPine(painter, {x + dx, foot + y - 20}, height, Color::hex(0x4a7e92));
    paintLighthouse(painter, {x + 452, foot + 70});
    land(hill(x, foot, 1100, 92) | hill(x + 430, foot, 260, 96), 0x2f6177, 0x4f8495);
    paintHouse(painter, {x - 130, foot + 74}, 70, Color::hex(0x7ba3b0), Color::hex(0x234a5e));
    paintHouse(painter, {x - 40, foot + 80}, 88, Color::hex(0x86adb8), Color::hex(0x29536a));
    paintHouse(painter, {x + 58, foot + 78}, 66, Color::hex(0x7ba3b0), Color::hex(0x234a5e));
    for (const auto& [dx, height] : {std::array{-390.f, 92.f}, {-330.f, 120.f}, {-268.f, 100.f}, {-214.f, 84.f},
             {140.f, 96.f}, {196.f, 124.f}, {254.f, 104.f}, {312.f, 84.f}})
        paintPine(painter, {x + dx, foot + 56}, height, Color::hex(0x24526a));
}

void paintSeaAndSky(Painter& painter)
{
    const auto [width, height] = painter.size();
    const float x = width / 2;
    painter.fill(Shape::box({0, horizon, width, height - horizon}), {Color::hex(0x4d94bd), Color::hex(0xfbe6c4)});
    const Shape glow = Shape::disc({x, horizon + 60}, 620);
    painter.fill(glow, Paint::radialFrom(Color::hex(0xfff4d8, 0.85f), Color::hex(0xfff4d8, 0)));
    painter.fill(Shape::box({0, 0, width, horizon}), {Color::hex(0x9fcbd2), Color::hex(0x1c5a80)});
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
    Place(screen.parent, {-580, water - 46, 1160, 420}).picture(Art::get("Loading: island"));
    addFog(screen, {-960, water - 20}, 0.5f);
    addFog(screen, {980, water - 30}, 0.1f);
    addFog(screen, {480, water + 20}, 0.55f);
    addFog(screen, {-440, water + 12}, 0.85f);
    addFog(screen, {30, water - 44}, 0.4f);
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
    line.picture(StockArt::inset(0x5f8ba6));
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
    bar->textsLabel = text({screen.parent, {-800, low + 38, 1600, 76}}, 34);
    scene->loadingBar = bar;
    scene->loading = layOutLoadingOverlay(root);
}

}
