#include "board/model/map_info.h"
#include "catalogue/items_list.h"
#include "data/json/json_resource.h"
#include "engine/core/main_thread.h"
#include "engine/draw/window.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/sprite.h"
#include "frame_times.h"
#include "world/art/island/backdrop.h"
#include "world/art/island/ground_math.h"
#include "world/art/items/item_frame.h"
#include "world/art/items/item_models.h"
#include "world/art/items/item_pictures.h"
#include "world/composition/map_scene.h"
#include "world/iso/board_camera.h"

#include <SDL.h>
#include <fmt/format.h>
#include <sys/resource.h>

#include <chrono>
#include <thread>

// The main island in software, with an item on each of its 540 cells: the main thread's time for a frame while the
// camera stands, pans and zooms, and while fog lifts. Frames come sixty times a second, so that the workers have the
// time that they have in the game. The yardstick is a bare loop that copies the same textures to the same places.

using namespace quarrytide;

namespace {
using RealClock = std::chrono::steady_clock;
constexpr int screenWidth = 1920, screenHeight = 1080, kindsOfItems = 150;
constexpr float startSize = 6.123724f, closestSize = 4.898979f, widestSize = 9.797959f;
constexpr Vector2 startPlace{13, 3};

std::vector<Own<Picture>> itemPictures()
{
    std::vector<Own<Picture>> pictures;
    for (const std::string& groupId : ItemModels::groupIds())
        for (const MergeItem* item : ItemListBuilder::getGroup(groupId)->items)
            if (item->size.width + item->size.height == 0) pictures.push_back(ItemPictures::onBoard(*item));
    return pictures;
}

std::vector<Ref<Sprite>> fillBoard(const Ref<SceneObject>& root, const MapInfo& map)
{
    const auto pictures = itemPictures();
    std::vector<Ref<Sprite>> sprites;
    for (const MapTileInfo& tile : map.tileInfos) {
        const MergePoint cell = tile.coordinates;
        const auto object = SceneObject::create("Item", root);
        object->move(worldOfBoard(cell) + Vector2{0, ItemFrame::BOTTOM * worldPerPictureUnit});
        object->setLocalScale({worldPerPictureUnit, worldPerPictureUnit, 1});
        const auto sprite = sprites.emplace_back(object->addComponent<Sprite>());
        const auto kind = static_cast<size_t>(scatter(cell.x, cell.y) * kindsOfItems);
        sprite->picture = pictures[kind * pictures.size() / kindsOfItems];
        sprite->pivot = Pivot::Bottom;
        sprite->depth = -cell.x - cell.y;
        sprite->takePictureSize();
    }
    return sprites;
}

class BareLoop {
public:
    BareLoop(const std::vector<Ref<Sprite>>& sprites, const Camera& camera)
    {
        constexpr int tile = 192;
        for (int y = -tile / 2; y < screenHeight; y += tile)
            for (int x = -tile / 2; x < screenWidth; x += tile) add(Pixels(tile, tile, 0xff8ccf4c), x, y);
        for (const auto& sprite : sprites) {
            const auto corners = sprite->worldCorners();
            const Vector2 low = camera.worldToScreen(corners[0]), high = camera.worldToScreen(corners[2]);
            if (high.x < 0 || high.y < 0 || low.x > screenWidth || low.y > screenHeight) continue;
            add(sprite->picture->pixels(high.x - low.x, high.y - low.y), low.x, screenHeight - high.y);
        }
    }
    void frame() const
    {
        for (const auto& [texture, place] : copies) SDL_RenderCopy(renderer, texture, nullptr, &place);
        SDL_RenderPresent(renderer);
    }

private:
    void add(const Pixels& whole, int x, int y)
    {
        SDL_Rect shows{};
        for (int row = 0; row < whole.height; ++row)
            for (int column = 0; column < whole.width; ++column)
                if (const SDL_Rect pixel{column, row, 1, 1}; whole.at(column, row))
                    SDL_UnionRect(&shows, &pixel, &shows);
        const Pixels pixels = whole.part(shows.x, shows.y, shows.w, shows.h);
        auto* texture =
            SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, shows.w, shows.h);
        SDL_UpdateTexture(texture, nullptr, pixels.data.data(), pixels.width * 4);
        SDL_SetTextureBlendMode(texture, pixels.opaque() ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
        copies.emplace_back(texture, SDL_Rect{x + shows.x, y + shows.y, shows.w, shows.h});
    }

    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, screenWidth, screenHeight, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    std::vector<std::pair<SDL_Texture*, SDL_Rect>> copies;
};

// The share runs from 0 to 1 over the frames.
Times play(int frames, const std::function<void(float share)>& change)
{
    Times times;
    for (int frame = 1; frame <= frames; ++frame) {
        const auto next = RealClock::now() + std::chrono::microseconds(16'667);
        change(static_cast<float>(frame) / static_cast<float>(frames));
        times.take([] { FrameLoop::step(1.0 / 60); });
        std::this_thread::sleep_until(next);
    }
    return times;
}

void playUntil(const std::function<bool()>& condition)
{
    do play(1, [](float) { });
    while (!condition());
}
}

int main()
{
    Window::open({.width = screenWidth, .height = screenHeight, .headless = true});
    const auto begin = RealClock::now();
    const auto map = JsonResource::readResourceFromFile<MapInfo>("maps/main");
    Template::add("Map", [map](const Ref<SceneObject>& root) { MapScene::layOut(root, map); });
    const auto root = Template("Map").instantiate({});
    const auto backdrop = root->componentInChildren<Backdrop>();
    const auto camera = BoardCamera::add({});
    camera->orthographicSize = startSize;
    camera->object()->move(startPlace);
    playUntil([&] { return backdrop->isSharp(); });
    fmt::print("sharp after {:.2f} s\n", std::chrono::duration<double>(RealClock::now() - begin).count());

    const auto sprites = fillBoard(root, *map);
    const auto rest = [] { playUntil([] { return MainThread::underWay(WorkKind::Worker) == 0; }); };
    rest();
    const BareLoop bareLoop(sprites, *camera);
    Times bare;
    Times still = play(120, [&](float) { bare.take([&] { bareLoop.frame(); }); });
    fmt::print("bare loop {:.2f} ms\n", bare.median());
    fmt::print("still {:.2f} ms, ratio {:.2f}\n", still.median(), still.median() / bare.median());
    const auto report = [&](const std::string& what, Times times) {
        fmt::print("{}: median {:.2f} ms, {:.2f} times a still frame; worst {:.2f} ms, {:.2f} times\n", what,
            times.median(), times.median() / still.median(), times.worst(), times.worst() / still.median());
        rest();
    };

    report("panning", play(120, [&](float share) { camera->object()->move(startPlace - Vector2{16 * share, 0}); }));
    camera->object()->move(startPlace);
    rest();
    // The wider view shows more items, so a zoom is also held against a still frame at its end.
    for (const auto& [name, size] : {std::pair{"out", widestSize}, {"in", closestSize}, {"back", startSize}}) {
        Times zooming = play(60, [&, to = size, from = camera->orthographicSize](float share) {
            camera->orthographicSize = std::lerp(from, to, ramp(0, 1, share));
        });
        const Times sharpening = play(30, [](float) { });
        report(fmt::format("zooming {}", name), zooming);
        report("  getting sharp", sharpening);
        report("  still there", play(30, [](float) { }));
    }

    for (const TableCloudInfo& zone : map->cloudInfos) backdrop->setFogResting(zone.cloudId, !zone.isExtraIsland);
    play(120, [](float) { });
    report("lifting fog", play(45, [&](float) { backdrop->setFogResting("Fog-Zone-2", false); }));

    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    fmt::print("memory at most {} MB\n", usage.ru_maxrss / 1024);
    FrameLoop::endRun();
    Window::close();
}
