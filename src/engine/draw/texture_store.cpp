/*
 * Turns the pixels of pictures into SDL textures and decides how long each stays. Painted pixels
 * go through trimmed() to keep(), ready pictures through keepReady(), and textureOf() hands out
 * the texture to draw. All of them work on one shared record of renderer, frame counter, bytes in
 * use and pictures with textures. nextFrame() moves the counter on and lets textures go by the
 * frame of their last use. close() has to come before the renderer is destroyed, as SDL's textures
 * belong to it.
 */
#include "engine/draw/texture_store.h"

#include "engine/core/log.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>
#include <unordered_set>

namespace quarrytide {

namespace {
constexpr size_t leastLimit = size_t(64) << 20, screensKept = 8;
constexpr uint32_t leftBehindAfter = 120; // frames

struct Textures {
    SDL_Renderer* renderer = nullptr;
    bool smooths = false; // mixes neighbouring pixels when it scales
    uint32_t frame = 1;
    // used leaves out ready pictures, and in software it also counts texels whose texture isn't
    // made yet.
    size_t limit = leastLimit, used = 0;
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
    // Only pixels that are 0 take a color, and the mask strips its alpha, so they stay
    // transparent: 0, ff336699, 0 becomes 0, ff336699, 00336699 on the way right, and the way back
    // fills the first one.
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

// The part of a picture that shows something, with one transparent pixel around it for smooth scaling.
PixelBox contentOf(const Pixels& pixels)
{
    int left = pixels.width, right = 0, top = pixels.height, low = 0;
    for (int y = 0; y < pixels.height; ++y) {
        int first = 0, end = pixels.width;
        while (first < end && pixels.at(first, y) >> 24 == 0) ++first;
        while (first < end && pixels.at(end - 1, y) >> 24 == 0) --end;
        if (first == end) continue;
        left = std::min(left, first), right = std::max(right, end);
        top = std::min(top, y), low = y + 1;
    }
    // No row had a visible pixel. Otherwise visible columns 3 to 6 give left 3 and right 7, so the
    // box starts at 2 and is 6 wide, before it is cut to the picture's bounds.
    if (low == 0) return {};
    return PixelBox{left - 1, top - 1, right - left + 2, low - top + 2}.sharedWith({0, 0, pixels.width, pixels.height});
}

// Fresh memory is slow to come by, so a picture that loses only a thin rim stays in the memory that it has.
Pixels cutTo(Pixels pixels, const PixelBox& box)
{
    const auto count = static_cast<size_t>(box.width) * static_cast<size_t>(box.height);
    if (count == pixels.data.size()) return pixels;
    // Of 10000 pixels, a box of 8999 is copied out and one of 9000 is moved together in place.
    if (count * 10 < pixels.data.size() * 9) return pixels.part(box.x, box.y, box.width, box.height);
    // Rows move toward the front, top first, so none is overwritten before it has been read;
    // source and target may overlap, hence memmove. The width changes last, since at() needs the
    // old one to find its rows.
    uint32_t* to = pixels.data.data();
    for (int y = box.y; y < box.y + box.height; ++y, to += box.width)
        std::memmove(to, &pixels.at(box.x, y), sizeof(uint32_t) * static_cast<size_t>(box.width));
    pixels.data.resize(count);
    pixels.width = box.width, pixels.height = box.height;
    return pixels;
}

SDL_Texture* upload(const Pixels& pixels)
{
    SDL_Texture* texture = SDL_CreateTexture(
        textures().renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, pixels.width, pixels.height);
    if (texture)
        SDL_UpdateTexture(texture, nullptr, pixels.data.data(), pixels.width * 4);
    else
        logError(std::string("No texture for a picture: ") + SDL_GetError());
    return texture;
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
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer, &width, &height);
    // 1920 x 1080 needs 8 x 8294400 bytes, just under 64 MiB, so the least limit holds; 2560 x
    // 1440 raises it to 117964800.
    textures().limit = std::max(leastLimit, screensKept * bytesOf(width, height));
}

void TextureStore::close()
{
    while (!textures().pictures.empty()) {
        Picture& picture = **textures().pictures.begin();
        // In software keepReady() moved the pixels out of fixed; they go back so that the picture
        // can be kept again after the next open().
        if (picture.isReady && isSoftware()) picture.fixed = std::move(picture.kept.front().texels);
        drop(picture);
    }
    textures().renderer = nullptr;
}

bool TextureStore::isOpen()
{
    return textures().renderer != nullptr;
}

void TextureStore::nextFrame()
{
    // Runs every 30th frame, so a texture left behind goes 121 to 150 frames after its last use.
    if (++textures().frame % (leftBehindAfter / 4) == 0) dropLeftBehind();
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

bool TextureStore::isSoftware()
{
    return !textures().smooths;
}

Picture::Kept TextureStore::trimmed(Pixels pixels)
{
    Picture::Kept kept{.width = pixels.width, .height = pixels.height, .content = contentOf(pixels)};
    kept.texels = cutTo(std::move(pixels), kept.content);
    kept.opaque = kept.texels.opaque();
    return kept;
}

Picture::Kept& TextureStore::keep(Picture& picture, Picture::Kept kept)
{
    kept.lastFrame = textures().frame;
    if (!isSoftware() && !kept.texels.empty()) {
        if (!kept.opaque) spreadColors(kept.texels);
        // On a graphics card the pixels are freed once uploaded; in software they stay, and
        // textureOf() uploads them at the first use.
        kept.texture = upload(std::exchange(kept.texels, {}));
    }
    if (!picture.isReady) textures().used += bytesOf(kept.content.width, kept.content.height);
    textures().pictures.insert(&picture);
    picture.wasOrdered = true;
    return picture.kept.emplace_back(std::move(kept));
}

SDL_Texture* TextureStore::textureOf(const Picture::Kept& kept)
{
    if (!kept.texture && !kept.texels.empty()) kept.texture = upload(kept.texels);
    return kept.texture;
}

// A graphics card can't hand pixels back, so there the picture keeps them.
Picture::Kept& TextureStore::keepReady(Picture& picture)
{
    if (!picture.kept.empty()) return picture.kept.front();
    const int width = picture.fixed.width, height = picture.fixed.height;
    Picture::Kept kept{.width = width, .height = height, .content = {0, 0, width, height}};
    kept.opaque = picture.fixed.opaque();
    kept.texels = isSoftware() ? std::exchange(picture.fixed, {}) : picture.fixed;
    return keep(picture, std::move(kept));
}

void TextureStore::drop(Picture& picture, size_t index)
{
    const auto place = picture.kept.begin() + static_cast<ptrdiff_t>(index);
    if (place->texture) SDL_DestroyTexture(place->texture);
    if (!picture.isReady) textures().used -= bytesOf(place->content.width, place->content.height);
    picture.kept.erase(place);
    if (picture.kept.empty()) textures().pictures.erase(&picture);
}

void TextureStore::drop(Picture& picture)
{
    while (!picture.kept.empty()) drop(picture, picture.kept.size() - 1);
}

void TextureStore::dropLeftBehind()
{
    for (Picture* picture : textures().pictures) { // each keeps its newest texture, so none leaves the set
        const uint32_t newest = std::ranges::max_element(picture->kept, {}, &Picture::Kept::lastFrame)->lastFrame;
        // Backwards, so that erasing one entry doesn't shift those still to be checked.
        for (size_t i = picture->kept.size(); i-- > 0;)
            if (const uint32_t last = picture->kept[i].lastFrame; last < newest && last + leftBehindAfter < frame())
                drop(*picture, i);
    }
}

void TextureStore::makeRoom()
{
    // nextFrame() calls this only with used above the limit, so there is a counted texture and
    // ages isn't empty.
    std::vector<uint32_t> ages;
    // A copy, because drop() takes a picture out of the set with its last texture.
    std::vector<Picture*> pictures;
    std::ranges::copy_if(textures().pictures, std::back_inserter(pictures), [](auto* one) { return !one->isReady; });
    for (const Picture* picture : pictures)
        for (const auto& kept : picture->kept) ages.push_back(kept.lastFrame);
    std::ranges::sort(ages);
    // A few at a time, or a pop-up that opens again after a second would have to be painted anew. None that is on the
    // screen goes.
    const uint32_t oldest = std::min(ages[ages.size() / 16], textures().frame - 2);
    // With 160 textures the bound is the age at index 10, so at least 11 go, unless the cap at two
    // frames back spares them. If that isn't enough, the next frame goes on.
    for (Picture* picture : pictures)
        for (size_t i = picture->kept.size(); i-- > 0;)
            if (picture->kept[i].lastFrame <= oldest) drop(*picture, i);
}

}
