#include "engine/draw/texture_store.h"

#include "engine/core/log.h"

#include <SDL.h>

#include <algorithm>
#include <unordered_set>

namespace quarrytide {

namespace {
struct Textures {
    SDL_Renderer* renderer = nullptr;
    uint32_t frame = 1;
    size_t limit = size_t(256) << 20, used = 0;
    std::unordered_set<Picture*> pictures; // that have textures
};
Textures& textures()
{
    static auto& all = *new Textures;
    return all;
}

size_t bytesOf(int width, int height)
{
    return 4 * static_cast<size_t>(width) * static_cast<size_t>(height);
}
}

void TextureStore::open(SDL_Renderer* renderer)
{
    textures().renderer = renderer;
}

void TextureStore::close()
{
    while (!textures().pictures.empty()) drop(**textures().pictures.begin());
    textures().renderer = nullptr;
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

void TextureStore::keep(Picture& picture, Picture::Kept& kept, const Pixels& pixels)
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
