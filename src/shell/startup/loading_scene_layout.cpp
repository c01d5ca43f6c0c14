/*
 * Builds the widgets of the loading screen: the island picture with two drifting banks of fog, the
 * game's name, and a bar with two labels. layOut hands the parts to LoadingScene, which later
 * changes depth, logo and progress through them. Positions count from the middle of the screen.
 * addPicture has to come before addLogo, because it starts the worker's read of the name that
 * addLogo collects.
 */
#include "engine/core/clock.h"
#include "engine/input/collider.h"
#include "engine/ui/panel.h"
#include "shell/layouts/place.h"
#include "shell/scenes/loading_overlay_layout.h"
#include "shell/scenes/one_camera.h"
#include "shell/startup/loading_bar.h"
#include "shell/startup/loading_picture.h"
#include "shell/startup/loading_scene.h"
#include "shell/widgets/touch_shield.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
constexpr float horizon = 700; // above the lower edge

// Soft puffs, which the screen shows much wider than high.
void paintFog(Painter& painter)
{
    const float size = painter.size().x;
    struct Puff {
        float x, y, radius; // in shares of the picture
    };
    for (const Puff& puff : {Puff{0.5f, 0.4f, 0.4f}, {0.27f, 0.42f, 0.27f}, {0.73f, 0.46f, 0.27f}, {0.4f, 0.62f, 0.3f},
             {0.62f, 0.6f, 0.24f}}) {
        // A radius of 0.4 in a picture 400 wide gives a disc of 80 and a fade of another 80, so
        // 160 in all, or 0.4 of the width. The first puff, at y = 0.4, thus just reaches the edge
        // without being cut off.
        const float half = puff.radius * size / 2; // it fades as far again
        painter.shadow(Shape::disc({puff.x * size, puff.y * size}, half), Color::hex(0xf9fdfb, 0.72f), half);
    }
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
        const auto turns = static_cast<float>(Clock::gameSeconds()) / seconds + phase;
        // Reckoned from the middle each time, so that rounding doesn't add up over the frames. A
        // quarter turn gives sin 90° = 1, the full way to one side.
        object()->move(middle + way * std::sin(radians(360 * turns)));
    }

private:
    Vector2 middle;
};

// Fades out while a pop-up is open over the loading screen, which would hide half of it.
class GivesWayToPopUps : public Component {
public:
    Ref<GameScene> scene;

    void everyFrame() override
    {
        constexpr float fadeSeconds = 0.25f;
        const float way = Clock::frameSeconds() / fadeSeconds;
        float& alpha = object()->component<Widget>()->alpha;
        // At 60 frames a second one step is 1/60 / 0.25, about 0.07, so a whole fade takes 15
        // frames. It can turn back at any point on the way.
        alpha = std::clamp(alpha + (scene->isPopUpOpen.value() ? -way : way), 0.0f, 1.0f);
    }
};

void addFog(const Place& screen, Vector2 at, float phase)
{
    static constexpr auto name = "Loading: fog";
    if (!Art::find(name)) Art::add(name, {400, 400}, &paintFog);
    // Centres the fog on the given point: 620 and 130 are half of 1240 and 260.
    const Place place(screen.parent, {at.x - 620, at.y - 130, 1240, 260});
    const auto fog = place.picture(Art::get(name));
    fog->fixedAspect = false;
    const auto drift = fog->object()->addComponent<Drift>();
    // The phase also sets width and pace, so that the two banks don't move in step: 0.5 gives 100
    // to each side in 33 seconds, 0.1 gives 76 in 27.4.
    drift->way = {70 + 60 * phase, 5};
    drift->seconds = 26 + 14 * phase;
    drift->phase = phase;
}

void addPicture(const Place& screen)
{
    LoadingPicture::readAhead(); // The screen begins to show some frames later.
    const auto picture = screen.widget<LoadingPicture>("Picture");
    picture->anchors.fullScreen = true;
    picture->sizesCollider = true;
    picture->object()->addComponent<BoxCollider>();
    picture->object()->addComponent<TouchShield>(); // Another scene loads behind it.

    // Turns a height above the lower edge into one from the middle; on a screen 1500 high, 700
    // would become -50.
    const float sea = horizon - UiScreen::height / 2;
    addFog(screen, {-1300, sea - 90}, 0.5f);
    addFog(screen, {1320, sea - 60}, 0.1f);
}

// It gets smaller on a screen that is too narrow for it.
Ref<Sprite> addLogo(const Place& screen, Ref<GameScene> scene)
{
    const auto logo = Place(screen.parent, {-686, 200, 1372, 336}).picture(LoadingPicture::gameName());
    logo->anchors.left.set(screen.parent, 0, 24);
    logo->anchors.right.set(screen.parent, 1, -24);
    logo->anchors.update = Anchors::Update::EveryFrame;
    logo->object()->addComponent<GivesWayToPopUps>()->scene = std::move(scene);
    return logo;
}
}

void LoadingScene::layOut(Ref<SceneObject> root)
{
    OneCamera::add(root);
    root->addComponent<Panel>();
    const auto scene = root->addComponent<LoadingScene>();
    const Place screen(SceneObject::create("Root", root), UiScreen::whole());
    // A panel below the root's own, so that LoadingScene can lift picture, name and bar together
    // by one depth.
    scene->rootPanel = screen.parent->addComponent<Panel>();
    addPicture(screen);
    scene->gameLogo = addLogo(screen, scene);
    // Both regions show the same name, but onAwake picks one of the two fields, so both have to be
    // set.
    scene->logoEn = scene->logoCn = LoadingPicture::gameName();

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
