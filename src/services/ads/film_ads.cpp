/*
 * Plays a six-second animated film where an advertisement would come, and answers whether it was
 * watched to its end. show() lays out the layer, takes the film's completion and waits on it,
 * while the film moves itself along frame by frame. Running out of time answers true; the close
 * button, or the layer being destroyed first, answers false. The picture behind everything is a
 * button that passes clicks on to the caller.
 */
#include "services/ads/film_ads.h"

#include "backend/config/game_config.h"
#include "engine/core/clock.h"
#include "engine/core/enum_name.h"
#include "engine/ui/button.h"
#include "engine/ui/stock_art.h"
#include "services/bridge/desk_layer.h"

#include <array>
#include <cmath>

namespace quarrytide {

namespace {
constexpr float mergeSeconds = 1.5f;
constexpr std::array plot{
    "🌱", "🌿", "🌾", "🏞"}; // Three of each become the next. The game has its own pictures of them.
constexpr float filmSeconds = mergeSeconds * plot.size();

Own<Picture> filmSky()
{
    constexpr auto name = "film sky";
    // The picture is registered once under its name, so a later film finds it instead of adding it
    // again.
    if (!Art::find(name))
        Art::add(name, {1920, 1080}, [](Painter& painter) {
            painter.fill(Shape::box(painter.box()), {Color::hex(0x3ca4f0), Color::hex(0xccecfc)});
        });
    return Art::get(name);
}

// Three equal things that slide together and become something better, again and again.
class Film final : public Component {
public:
    Completion<bool> watched;
    std::array<Ref<Sprite>, 3> things;
    Ref<Sprite> rays;
    Ref<Label> countdown;

    void everyFrame() override
    {
        time += Clock::frameSeconds();
        // Leaving here keeps the scene below within the plot: at 6 seconds it would be 4, one past
        // the last index.
        if (time >= filmSeconds) {
            end(true);
            return;
        }
        // Rounding up starts the count at 6 and never shows 0.
        countdown->text = std::to_string(static_cast<int>(std::ceil(filmSeconds - time)));
        const auto scene = static_cast<size_t>(time / mergeSeconds);
        const float moment = time / mergeSeconds - static_cast<float>(scene);
        const bool isLast = scene + 1 == plot.size();
        // Within a scene the things rest until 0.35, then meet at 0.9. Halfway, at 0.625, together
        // is 0.5, so each side thing is still 247.5 from the middle.
        const float together = std::clamp((moment - 0.35f) / 0.55f, 0.0f, 1.0f);
        const float apart = isLast ? 0 : 330 * (1 - together * together);
        // Starts at 1.35 and is back to 1 after a fifth of the scene.
        const float pop = 1 + 0.35f * std::max(0.0f, 1 - moment * 5); // it has just come into being
        for (size_t i = 0; i < things.size(); ++i) {
            const auto side = static_cast<float>(i) - 1;
            things[i]->picture = StockArt::emoji(plot[scene]);
            things[i]->object()->move({side * apart, -110 - 30 * std::abs(side) * (1 - together)});
            things[i]->object()->setLocalScale({pop, pop, 1});
            things[i]->alpha = isLast && side != 0 ? 0 : 1;
        }
        rays->alpha = isLast ? 1 : 0;
        rays->object()->setLocalRotation({0, 0, -30 * time}); // degrees
    }
    // Whoever awaits the film gets an answer even when its layer is removed from outside.
    void destroyed() override { watched.set(false); }

    void end(bool toItsEnd)
    {
        // A copy of its own, so that nothing is read from the film after its object is destroyed.
        const Completion<bool> result = watched;
        object()->destroy();
        result.set(toItsEnd);
    }

private:
    float time = 0;
};

Ref<Label> writeOn(const Ref<SceneObject>& parent, const std::string& text, Vector2 at, Vector2 size, float height)
{
    const auto label = putOnDesk<Label>(parent, "Text", at, size, 5);
    label->text = text;
    label->style.size = height;
    label->style.outline = Color::hex(Palette::night);
    label->style.outlineWidth = height / 11;
    return label;
}

Ref<Film> layOutFilm(std::function<void()> clicked)
{
    const auto root = createDeskLayer("Film", 1);
    const auto film = root->addComponent<Film>();

    const auto sky = putOnDesk<Sprite>(root, "Sky", {}, {1920, 1080}, -1);
    sky->picture = filmSky();
    sky->anchors.fullScreen = true;
    // The story's meadow is slow to paint, so the sky shows until then.
    const float width = std::max(UiScreen::width(), 1920.0f);
    putOnDesk<Sprite>(root, "Meadow", {}, {width, width * 9 / 16}, 0)->picture = Art::find("Stage set meadow");
    const auto picture = sky->object()->addComponent<Button>();
    picture->looks = {};
    picture->pressedScale = 1;
    if (clicked) picture->onClick.AddUnownedListener(std::move(clicked));

    film->rays = putOnDesk<Sprite>(root, "Rays", {0, -90}, {900, 900}, 1);
    film->rays->picture = StockArt::rays();
    for (auto& thing : film->things) thing = putOnDesk<Sprite>(root, "Thing", {}, {360, 360}, 2);
    writeOn(root, GameConfig::GameName(), {0, 360}, {1200, 180}, 120);

    // Measured from the safe width, so both corner items stay clear of its edges: 1920 puts them
    // at -860 and 860.
    const float edge = UiScreen::safe().width / 2;
    const auto plate = putOnDesk<Sprite>(root, "Countdown", {-edge + 100, 460}, {120, 90}, 3);
    plate->picture = StockArt::darkPlate();
    film->countdown = writeOn(plate->object(), "", {}, {110, 80}, 54);

    const auto close = putOnDesk<Sprite>(root, "CloseFilm", {edge - 100, 460}, {110, 110}, 3);
    close->picture = StockArt::roundButton(Palette::red);
    putOnDesk<Sprite>(close->object(), "Cross", {0, 4}, {62, 62}, 4)->picture = StockArt::cross();
    close->object()->addComponent<Button>()->onClick.AddListener(film, [film] { film->end(false); });
    return film;
}
}

Task<bool> FilmAds::show(AdKind kind, std::function<void()> clicked)
{
    note("show " + enumName(kind));
    co_await nextFrame();
    if (!available) co_return false;
    const Completion<bool> watched = layOutFilm(std::move(clicked))->watched;
    co_return co_await watched;
}

}
