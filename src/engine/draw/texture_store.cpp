#include "engine/draw/texture_store.h"

#include "engine/core/log.h"

#include <SDL.h>

#include <algorithm>
#include <unordered_set>

namespace quarrytide {

namespace {
struct Textures {
    SDL_Renderer* renderer = nullptr;
    bool smooths = false; // mixes neighbouring pixels when it scales
    uint32_t frame = 1;
    size_t limit = size_t(256) << 20, used = 0;
    std::unordered_set<Picture*> pictures; // that have textures
};
Textures& textures()
{
    static auto& all = *new Textures;
    return all;
}

// Gives the transparent pixels around a picture its colors, so that no dark rim shows where they are mixed.
void spreadColors(Pixels& pixels)
{
    const auto spread = [&pixels](int from, int step, int count) {
        uint32_t color = 0;
        for (int i = 0; i < count; ++i) {
            uint32_t& pixel = pixels.data[static_cast<size_t>(from + i * step)];
            if (pixel == 0) pixel = color;
            color = pixel & 0xffffff;
        }
    };
    for (int y = 0; y < pixels.height; ++y) {
        spread(y * pixels.width, 1, pixels.width);
        spread((y + 1) * pixels.width - 1, -1, pixels.width);
    }
    const int lastRow = (pixels.height - 1) * pixels.width;
    for (int x = 0; x < pixels.width; ++x) {
        spread(x, pixels.width, pixels.height);
        spread(lastRow + x, -pixels.width, pixels.height);
    }
}

size_t bytesOf(int width, int height)
{
    return 4 * static_cast<size_t>(width) * static_cast<size_t>(height);
}
}

void TextureStore::open(SDL_Renderer* renderer)
{
    textures().renderer = renderer;
    SDL_RendererInfo info{};
    textures().smooths = SDL_GetRendererInfo(renderer, &info) == 0 && !(info.flags & SDL_RENDERER_SOFTWARE);
}

void TextureStore::close()
{
    while (!textures().pictures.empty()) drop(**textures().pictures.begin());
    textures().renderer = nullptr;
}

bool TextureStore::isOpen()
{
    return textures().renderer != nullptr;
}

void TextureStore::nextFrame()
{
    ++textures().frame;
    if (textures().used > textures().limit) makeRoom();
}

uint32_t TextureStore::frame()
{
    return textures().frame;
}
void TextureStore::setLimit(size_t bytes)
{
    textures().limit = bytes;
}
size_t TextureStore::used()
{
    return textures().used;
}

void TextureStore::keep(Picture& picture, Picture::Kept& kept, Pixels pixels)
{
    kept.width = pixels.width;
    kept.height = pixels.height;
    kept.opaque = pixels.opaque();
    kept.lastFrame = textures().frame;
    kept.texture = pixels.empty() ? nullptr
                                  : SDL_CreateTexture(textures().renderer, SDL_PIXELFORMAT_ARGB8888,
                                        SDL_TEXTUREACCESS_STATIC, pixels.width, pixels.height);
    if (!kept.texture) {
        if (!pixels.empty()) logError("No texture for the picture " + picture.name() + ": " + SDL_GetError());
        return;
    }
    if (textures().smooths) spreadColors(pixels);
    SDL_UpdateTexture(kept.texture, nullptr, pixels.data.data(), pixels.width * 4);
    textures().used += bytesOf(kept.width, kept.height);
    textures().pictures.insert(&picture);
}

void TextureStore::drop(Picture& picture, size_t index)
{
    const auto place = picture.kept.begin() + static_cast<ptrdiff_t>(index);
    if (place->texture) {
        SDL_DestroyTexture(place->texture);
        textures().used -= bytesOf(place->width, place->height);
    }
    picture.kept.erase(place);
    if (picture.kept.empty()) textures().pictures.erase(&picture);
}

void TextureStore::drop(Picture& picture)
{
    while (!picture.kept.empty()) drop(picture, picture.kept.size() - 1);
}

void TextureStore::makeRoom()
{
    std::vector<uint32_t> ages;
    for (const Picture* picture : textures().pictures)
        for (const auto& kept : picture->kept) ages.push_back(kept.lastFrame);
    std::ranges::sort(ages);
    // A quarter of the textures, but none that is on the screen.
    const uint32_t oldest = std::min(ages[ages.size() / 4], textures().frame - 2);
    const std::vector<Picture*> pictures(textures().pictures.begin(), textures().pictures.end());
    for (Picture* picture : pictures)
        for (size_t i = picture->kept.size(); i-- > 0;)
            if (picture->kept[i].lastFrame <= oldest) drop(*picture, i);
}

}
