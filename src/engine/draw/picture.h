#pragma once

#include "engine/core/object.h"
#include "engine/draw/blitter.h"
#include "engine/draw/painter.h"

#include <array>
#include <functional>
#include <string>

struct SDL_Texture;

namespace quarrytide {

// How a picture fills a place of another size than its own.
enum class PictureMode {
    Stretched,
    Sliced, // the corners keep their size, the rest stretches
    Tiled // repeated from the bottom left
};

// Widths of the parts that keep their size, in the picture's own pixels.
struct Slices {
    float left = 0, right = 0, bottom = 0, top = 0;
};

// Something to draw, known by who it is. It is painted at the size in which the screen shows it, once, and kept as a
// texture from then on.
class Picture : public std::enable_shared_from_this<Picture> {
public:
    // May run on any thread, and more than once: it touches nothing but values of its own, Art and the painter.
    using Paint = std::function<void(Painter&)>;

    // Painted for its own size and stretched from there.
    static Own<Picture> painted(std::string name, Vector2 size, Paint paint);
    // Painted anew for each size of the place, so that corners and rims never stretch: frames, buttons, bars.
    static Own<Picture> resizing(std::string name, Vector2 size, Paint paint);
    static Own<Picture> of(std::string name, Pixels pixels, Slices slices = {});
    // Takes the pixels as they are, and is never painted anew: in another size or tint it is only adapted. It can't be
    // grey or mirrored, and pixels() has nothing to give. For large pictures whose owner knows best when to paint them.
    static Own<Picture> ready(std::string name, Pixels pixels);

    Picture(std::string name, Vector2 size, Paint paint, bool resizes);
    ~Picture();
    Picture(const Picture&) = delete;
    Picture& operator=(const Picture&) = delete;

    const std::string& name() const { return ownName; }
    Vector2 size() const { return ownSize; }
    float aspect() const { return ownSize.x / ownSize.y; }
    bool fitsAnySize() const { return resizes; }
    // With straight alpha. The place is the size that the picture fills, in its own units.
    Pixels pixels(int width, int height, Vector2 place = {}, PictureMode mode = PictureMode::Stretched) const;

private:
    friend class Canvas;
    friend class TextureStore;

    // What a texture was painted for.
    struct Variant {
        int width = 0, height = 0;
        Vector2 place; // of pictures that depend on it
        PictureMode mode = PictureMode::Stretched;
        bool grey = false, mirroredX = false, mirroredY = false;
        std::array<uint16_t, 4> color{256, 256, 256, 256}; // factors times 256: red, green, blue, alpha
        std::array<int16_t, 4> turn{}; // the directions of its axes times 4096; zeros: upright
        friend bool operator==(const Variant&, const Variant&) = default;
    };
    struct Kept {
        Variant variant;
        Pixels texels; // In software we draw from these, and make a texture only when the renderer has to draw.
        mutable SDL_Texture* texture = nullptr;
        int width = 0, height = 0; // of the whole picture
        PixelBox content; // the part that the texture holds: transparent margins are cut off
        bool opaque = false;
        bool passing = false; // painted for a size that changes all the time
        uint32_t lastFrame = 0;

        Blitter::Source source() const { return {texels.data.data(), texels.width, opaque}; }
    };
    struct Wish {
        Variant variant;
        uint32_t firstFrame, lastFrame;
        bool ordered = false; // a worker paints it
    };

    Pixels sliced(int width, int height, Vector2 place) const;
    Pixels tiled(int width, int height, Vector2 place) const;
    bool dependsOnPlace(PictureMode mode) const { return resizes || mode != PictureMode::Stretched; }

    std::string ownName;
    Vector2 ownSize;
    Paint paint;
    bool resizes;
    bool isReady = false;
    bool wasOrdered = false; // it was painted once, or a worker was told to
    bool isAwaited = false; // It was too slow to paint within a frame, and a worker paints it now.
    Pixels fixed; // of pictures that are not painted; premultiplied unless the picture is a ready one
    Slices slices;
    std::vector<Kept> kept;
    std::vector<Wish> wishes; // variants asked for lately that nobody has painted yet
};

}
