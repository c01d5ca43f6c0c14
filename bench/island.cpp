// The crowded main island of a late player, with its HUD, drawn in software: the main thread's time for a
// frame while the camera stands, pans and zooms, while five items merge and while fog lifts; and the program's memory.
//
// Standing and panning may cost 1.3 times a bare loop that copies the same textures. In motion the median frame may
// cost 1.5 times the still one, and the worst 5 times. The program stays below 400 MB, and twenty new log-ins leave it
// within a tenth of where it stood after the second.
#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/model/map_info.h"
#include "engine/draw/window.h"
#include "engine/input/pointer.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_tree.h"
#include "engine/ui/sprite.h"
#include "kit/hand.h"
#include "kit/played_game.h"
#include "world/iso/iso_input.h"
#include "world/iso/merge_user_input.h"

#include <SDL.h>
#include <fmt/format.h>

#include <fstream>

using namespace quarrytide;

namespace {
constexpr Vector2 startPlace{13, 3};
constexpr float startZoom = 0.25f;

// Copies the backdrop's tiles and the sprites that show now. Texts, sea life and effects are left out, so it does a
// little less than the game.
class BareLoop {
public:
    BareLoop()
    {
        constexpr int tile = 192;
        for (int y = -tile / 2; y < Screen::height(); y += tile)
            for (int x = -tile / 2; x < Screen::width(); x += tile) add(Pixels(tile, tile, 0xff8ccf4c), x, y);
        for (const auto& sprite : SceneTree::componentsInScenes<Sprite>())
            if (sprite->picture && sprite->activeAndEnabled() && sprite->finalAlpha() * sprite->color.a > 0)
                add(*sprite);
    }
    ~BareLoop()
    {
        SDL_DestroyRenderer(renderer);
        SDL_FreeSurface(surface);
    }
    BareLoop(const BareLoop&) = delete;
    BareLoop& operator=(const BareLoop&) = delete;

    void frame() const
    {
        for (const auto& [texture, place] : copies) SDL_RenderCopy(renderer, texture, nullptr, &place);
        SDL_RenderPresent(renderer);
    }

private:
    void add(const Sprite& sprite)
    {
        const auto camera = Camera::drawing(sprite.object()->layer());
        const auto corners = sprite.worldCorners();
        const Vector2 low = camera->worldToScreen(corners[0]), high = camera->worldToScreen(corners[2]);
        const Vector2 size = high - low, place{sprite.rect().width, sprite.rect().height};
        if (high.x < 0 || high.y < 0 || low.x > Screen::width() || low.y > Screen::height()) return;
        if (size.x >= 1 && size.y >= 1)
            add(sprite.picture->pixels(size.x, size.y, place), low.x, Screen::height() - high.y);
    }
    void add(const Pixels& whole, int x, int y)
    {
        SDL_Rect shows{};
        for (int row = 0; row < whole.height; ++row)
            for (int column = 0; column < whole.width; ++column)
                if (const SDL_Rect pixel{column, row, 1, 1}; whole.at(column, row))
                    SDL_UnionRect(&shows, &pixel, &shows);
        if (SDL_RectEmpty(&shows)) return;
        const Pixels pixels = whole.part(shows.x, shows.y, shows.w, shows.h);
        auto* texture =
            SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, shows.w, shows.h);
        SDL_UpdateTexture(texture, nullptr, pixels.data.data(), pixels.width * 4);
        SDL_SetTextureBlendMode(texture, pixels.opaque() ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
        copies.emplace_back(texture, SDL_Rect{x + shows.x, y + shows.y, shows.w, shows.h});
    }

    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormat(0, Screen::width(), Screen::height(), 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    std::vector<std::pair<SDL_Texture*, SDL_Rect>> copies;
};

IsoInput& camera()
{
    return *PlayedGame::runner().userInput->isoInput;
}

void lookAt(Vector2 place)
{
    camera().setCameraPosition(place, false);
}

// The bare loop and the game take turns, so that whatever else the machine does slows both down.
Times playBeside(const BareLoop& bareLoop, const std::string& what, const std::function<void(float share)>& change)
{
    Times bare;
    const Times game = PlayedGame::play(180, [&](float share) {
        bare.take([&] { bareLoop.frame(); });
        change(share);
    });
    fmt::print("{}: {:.2f} ms, {:.2f} times the bare loop's {:.2f} ms\n", what, game.median(),
        game.median() / bare.median(), bare.median());
    return game;
}

// Each motion is held against still frames that were taken just before it.
void measure(const std::string& what, const std::function<Times()>& motion)
{
    if (!Pointer::isDown()) Hand::clearTheView(10);
    PlayedGame::rest();
    const double still = PlayedGame::play(60).median();
    const Times times = motion();
    fmt::print("{}: median {:.2f} times a still frame's {:.2f} ms, worst {:.2f} times\n", what, times.median() / still,
        still, times.worst() / still);
}

// The median counts the frames in which the camera moves; the worst frame may also come while the view gets sharp.
void measureZoom(const std::string& what, float level)
{
    measure("Zooming " + what, [level] {
        camera().setZoomLevel(level, true);
        float size = camera().getCameraZoom();
        Times times = PlayedGame::playUntil([&] { return std::exchange(size, camera().getCameraZoom()) == size; });
        Times sharpening = PlayedGame::play(30);
        sharpening += PlayedGame::rest();
        times.all.push_back(sharpening.worst());
        return times;
    });
}

void measureZooms()
{
    measureZoom("out", 1);
    measureZoom("in", 0);
    measureZoom("back", startZoom);
}

void measureStandingAndPanning()
{
    const BareLoop bareLoop;
    playBeside(bareLoop, "Standing still", [](float) { });
    measure("Panning onto new ground",
        [] { return PlayedGame::play(120, [](float share) { lookAt(startPlace - Vector2{16 * share, 0}); }); });
    playBeside(bareLoop, "Panning", [](float share) { lookAt(startPlace - Vector2{16 * (1 - share), 0}); });
}

void measureEffects(const PlayedGame& game)
{
    game.holdFifthItem("wheat-crops:1");
    measure("Merging five", [] {
        Hand::letGo();
        return PlayedGame::play(120);
    });

    Hand::clearTheView();
    const TableCloudInfo& zone = PlayedGame::lastZone();
    lookAt(PlayedGame::worldPointOf(zone.blockedPoints[zone.blockedPoints.size() / 2]));
    PlayedGame::play(30);
    measure("Lifting fog", [&] {
        PlayedGame::runner().cloudsLogic->unlockCloud(zone);
        return PlayedGame::play(120);
    });
}

// The field is VmRSS for the memory in use now, and VmHWM for the most so far.
double megabytes(const std::string& field)
{
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);)
        if (line.starts_with(field)) return std::stod(line.substr(field.size() + 1)) / 1024;
    return 0;
}

void measureLogIns(PlayedGame& game)
{
    const auto megabytesAfter = [&game](int logIns) {
        for (int i = 0; i < logIns; ++i) game.logInAgain();
        Hand::clearTheView(150);
        PlayedGame::rest();
        return megabytes("VmRSS");
    };
    const double second = megabytesAfter(2), twentieth = megabytesAfter(18);
    fmt::print(
        "Memory after twenty log-ins: {:.2f} times the {:.0f} MB after the second\n", twentieth / second, second);
}
}

int main()
{
    PlayedGame game(PlayedGame::Player::Crowded);
    PlayedGame::openWindow();
    game.start();
    lookAt(startPlace);
    PlayedGame::play(30);
    PlayedGame::rest();
    fmt::print("{} items\n", PlayedGame::itemCount());

    measureZooms(); // They come first, so that the memory doesn't count the bare loop's textures.
    fmt::print("Memory after zooming to both ends: at most {:.0f} MB\n", megabytes("VmHWM"));
    measureStandingAndPanning();
    measureEffects(game);
    measureLogIns(game);
}
