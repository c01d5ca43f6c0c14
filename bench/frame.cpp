/*
 * Builds one scene in the engine and a bare SDL loop with matching textures, then times both in
 * turns and prints their medians and ratios. The bare loop takes its pixels from the finished
 * scene, so the scene has to be built and stepped before the textures are made. Both sides share
 * placeOf and the same index arithmetic, which is what keeps their pictures alike; a change to the
 * layout on one side has to be made on the other.
 */
#include "engine/core/per_run.h"
#include "engine/draw/window.h"
#include "engine/scene/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/stock_art.h"
#include "kit/frame_times.h"

#include <SDL.h>
#include <fmt/format.h>

// A full screen in software: 2,000 sprites and 300 labels in three nested panels, a tenth of which change in each
// frame. The yardstick is a bare loop that copies the same textures to the same places.

using namespace quarrytide;

namespace {
constexpr int spriteCount = 2000, labelCount = 300, pictureCount = 200, frameCount = 120;
// Sprite i takes picture i % 200 and panel i % 3. These pairs repeat only after 600 sprites, since
// 200 and 3 share no factor: sprite 200 has picture 0 in panel 2, and sprite 600 is like sprite 0
// again.
constexpr int textureCount = 3 * pictureCount; // each picture appears in three panels, with their alphas

struct Scene {
    std::vector<Ref<Sprite>> sprites;
    std::vector<Ref<Label>> labels;
};

// Scatters indexes over x from -900 to 899 and y from -480 to 479, with the origin in the middle
// of the screen. Index 10 gives 1930 % 1800 - 900 = -770 and 710 - 480 = 230. The index must not
// be negative, or the remainders leave these ranges.
Vector2 placeOf(int index)
{
    return {static_cast<float>(index * 193 % 1800 - 900), static_cast<float>(index * 71 % 960 - 480)};
}

Own<Picture> pictureOf(int index)
{
    return Picture::painted("item", {64, 64}, [index](Painter& painter) {
        const Color color = Color::hex(static_cast<unsigned>(index) * 7919 & 0xffffff);
        painter.fill(Shape::box({4, 4, 56, 56}, 14), {color, Color{1, 1, 1, 1}});
        painter.emoji("🪵", {12, 12, 40, 40});
    });
}

Scene build()
{
    const auto ui = SceneObject::create("UI");
    ui->addComponent<Camera>()->clears = true;
    Ref<SceneObject> parent = ui;
    std::vector<Ref<SceneObject>> panels;
    for (int i = 0; i < 3; ++i) {
        const auto panel = SceneObject::create("Panel", parent)->addComponent<Panel>();
        panel->depth = i;
        panel->alpha = i == 1 ? 0.9f : 1;
        // The new panel becomes the parent of the next one, which is how the three come to be
        // nested.
        panels.push_back(parent = panel->object());
    }
    std::vector<Own<Picture>> pictures;
    for (int i = 0; i < pictureCount; ++i) pictures.push_back(pictureOf(i));

    Scene scene;
    for (int i = 0; i < spriteCount; ++i) {
        const auto object = SceneObject::create("Sprite", panels[static_cast<size_t>(i) % 3]);
        const auto sprite = scene.sprites.emplace_back(object->addComponent<Sprite>());
        sprite->picture = pictures[static_cast<size_t>(i) % pictureCount];
        sprite->depth = i % 5;
        sprite->setSize(64, 64);
        object->move(placeOf(i));
    }
    for (int i = 0; i < labelCount; ++i) {
        const auto object = SceneObject::create("Label", panels[static_cast<size_t>(i) % 3]);
        const auto label = scene.labels.emplace_back(object->addComponent<Label>());
        label->text = fmt::format("Item {}", i);
        // Labels get depths 5 to 9 and sprites 0 to 4, so the two ranges never overlap within a
        // panel.
        label->depth = 5 + i % 5;
        label->style.size = 24;
        label->style.outline = Color::hex(0x202040);
        label->style.outlineWidth = 2;
        label->setSize(140, 30);
        object->move(placeOf(i * 7));
    }
    return scene;
}

void change(Scene& scene, int frame)
{
    // Touches every tenth index, starting one further in each frame: frame 23 takes 3, 13, 23 and
    // so on, which makes 200 sprites and 30 labels. After ten frames each one has had its turn.
    for (int i = frame % 10; i < spriteCount; i += 10)
        scene.sprites[static_cast<size_t>(i)]->object()->move(placeOf(i + frame));
    // From frame 1 on, the number makes a text that no label has shown before. Label 3 in frame 23
    // reads "Item 23003", so a text drawn earlier can't be used again.
    for (int i = frame % 10; i < labelCount; i += 10)
        scene.labels[static_cast<size_t>(i)]->text = fmt::format("Item {}", i + frame * 1000);
}

struct BareLoop {
    // Has to stay above the renderer, because members are initialised in the order of their
    // declaration and the renderer draws onto this surface.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 1920, 1080, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    std::vector<SDL_Texture*> textures;

    void add(Pixels pixels, float alpha)
    {
        // The alpha is worked into a private copy of the pixels, so that copying a texture later
        // needs no extra setting. The caller's pixels stay as they are.
        pixels.multiply({1, 1, 1, alpha});
        textures.push_back(SDL_CreateTexture(
            renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, pixels.width, pixels.height));
        SDL_UpdateTexture(textures.back(), nullptr, pixels.data.data(), pixels.width * 4);
        SDL_SetTextureBlendMode(textures.back(), SDL_BLENDMODE_BLEND);
    }
    void copy(SDL_Texture* texture, Vector2 middle) const
    {
        SDL_Rect place{0, 0, 0, 0};
        SDL_QueryTexture(texture, nullptr, nullptr, &place.w, &place.h);
        // Turns a middle point with y upwards into a top left corner with y downwards. For a 64 by
        // 64 texture at (-770, 230), x is 960 - 770 - 32 = 158 and y is 540 - 230 - 32 = 278.
        place.x = 960 + static_cast<int>(middle.x) - place.w / 2;
        place.y = 540 - static_cast<int>(middle.y) - place.h / 2;
        SDL_RenderCopy(renderer, texture, nullptr, &place);
    }
    void frame(int number) const
    {
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
        for (int i = 0; i < spriteCount; ++i)
            copy(textures[static_cast<size_t>(i) % textureCount], placeOf(i + number));
        // The label textures follow the 600 sprite textures, so main has to add them in that
        // order.
        for (int i = 0; i < labelCount; ++i) copy(textures[static_cast<size_t>(textureCount + i)], placeOf(i * 7));
        SDL_RenderPresent(renderer);
    }
};
}

int main()
{
    Window::open({.width = 1920, .height = 1080, .headless = true});
    Scene scene = build();
    // A few frames go by untimed, so that the work of the first ones stays out of the figures.
    for (int i = 0; i < 5; ++i) FrameLoop::step(0.016);

    BareLoop bare;
    // The first 600 sprites hold each pair of picture and panel once, in the order in which frame
    // looks them up.
    for (int i = 0; i < textureCount; ++i) {
        const auto& sprite = scene.sprites[static_cast<size_t>(i)];
        bare.add(sprite->picture->pixels(64, 64), sprite->finalAlpha());
    }
    for (const auto& label : scene.labels) {
        TextStyle style = label->style;
        style.color = label->color;
        const Picture& text = *TextPicture::of(label->text, style, {140, 30})->picture;
        bare.add(text.pixels(static_cast<int>(text.size().x), static_cast<int>(text.size().y)), label->finalAlpha());
    }

    // In turns, so that whatever else the machine does slows all of them down.
    Times plain, still, changing;
    for (int frame = 0; frame < frameCount; ++frame) {
        plain.take([&] { bare.frame(frame); });
        still.take([&] { FrameLoop::step(0.016); });
        // Stands outside the timers: only the frame's answer to the changes is measured, not the
        // making of them.
        change(scene, frame);
        changing.take([&] { FrameLoop::step(0.016); });
    }
    fmt::print("bare loop {:.2f} ms\n", plain.median());
    fmt::print("still scene {:.2f} ms, ratio {:.2f}\n", still.median(), still.median() / plain.median());
    fmt::print("a tenth changes {:.2f} ms, ratio {:.2f}\n", changing.median(), changing.median() / plain.median());
    FrameLoop::endRun();
    Window::close();
}
