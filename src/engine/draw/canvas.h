#pragma once

#include "engine/draw/picture.h"

#include <functional>
#include <optional>
#include <vector>

struct SDL_Renderer;
struct SDL_Surface;

namespace quarrytide {

// How a picture is drawn, apart from where.
struct Drawing {
    Color color; // Multiplies the picture's colours. Factors above 1 brighten it.
    bool grey = false;
    bool mirroredX = false, mirroredY = false;
    PictureMode mode = PictureMode::Stretched;
    Rect shown{0, 0, 1, 1}; // The part of the rectangle that is drawn, as fractions of its size.
    // Its edges are rounded to pixels, not its size, so that no gap opens between neighbours that share an edge.
    bool seamless = false;
};

// An upright area, in pixels, outside of which nothing shows. Towards its edges things fade out over the softness.
struct ClipArea {
    Rect area;
    Vector2 softness;
};

// The surface of the window. Points are drawable pixels, counted from the bottom left, y up. A plain copy of a texture
// costs a fraction of a scaled, tinted or half-transparent one, so each picture is painted for the size, tint and alpha
// in which it stands still; while these change, the nearest texture is adapted. A picture that is drawn outside the
// view is painted by a worker meanwhile, so that it is there when it comes into view. So is one that would take too
// long (see Hurry); it shows a few frames later. Main thread only.
class Canvas {
public:
    // The surface is the one in memory on which the renderer draws, if it has no window.
    Canvas(SDL_Renderer* renderer, SDL_Surface* surface, int width, int height);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    int width() const { return targetWidth; }
    int height() const { return targetHeight; }
    void resize(int width, int height); // Between frames.

    void clear(const Color& color);
    void fill(const Rect& area, const Color& color);
    // The place counts in units of its own; toPixels puts it on the canvas.
    void draw(Picture& picture, const Rect& place, const Transform2& toPixels, const Drawing& drawing = {});
    void draw(Picture& picture, const Rect& pixels, const Drawing& drawing = {}) { draw(picture, pixels, {}, drawing); }

    // Clips hold together: a thing shows where all of them let it.
    void pushClip(const ClipArea& clip);
    void popClip();
    void unclip() { useClip({}); } // For whoever draws with the renderer itself afterwards.
    const Rect& visible() const { return hard; } // the area that all clips share

    // Paints the pictures that this drawing needs for the first time, on all processors. It draws nothing.
    void paintAhead(const std::function<void()>& draw);
    // Has a worker paint a picture that will soon be shown for the first time, at about this size in pixels.
    void paintSoon(Picture& picture, int width, int height);
    static bool isWaitingFor(const Picture& picture) { return picture.isAwaited && picture.kept.empty(); }
    static bool isWaitingForPictures(); // Some that were drawn don't show yet.
    // While a camera zooms fast, all sizes are passing ones: what it draws is only adapted, and nothing is painted
    // anew. While the zoom eases out, a picture is painted for a size that it keeps for some frames.
    enum class Zoom { None, Slow, Fast };
    void setZoom(Zoom speed) { zoom = speed; }

    Pixels read() const; // what was drawn since the last present()
    // Draws on a surface of its own and reads it back.
    Pixels capture(int width, int height, const std::function<void()>& draw);
    void present();

private:
    using Box = PixelBox;
    struct Texture {
        Picture::Kept* kept = nullptr;
        bool exact = false;
    };
    struct RepaintJob;

    Texture texture(Picture& picture, const Picture::Variant& variant);
    static Picture::Kept painted(const Picture& picture, const Picture::Variant& variant); // on any thread
    static std::optional<Picture::Kept> paintedInHurry(const Picture& picture, const Picture::Variant& variant);
    static void await(Picture& picture, const Picture::Variant& variant);
    Picture::Kept* paint(Picture& picture, const Picture::Variant& variant, bool passing);
    void orderFirst(Picture& picture, const Picture::Variant& variant);
    Picture::Kept* settled(Picture& picture, const Picture::Variant& variant);
    static Picture::Kept* nearest(Picture& picture, const Picture::Variant& variant);
    void drawUpright(Picture& picture, const Rect& pixels, const Rect& place, const Drawing& drawing);
    void drawTurned(Picture& picture, const Rect& place, const Transform2& toPixels, const Drawing& drawing);
    void copy(const Picture::Kept& kept, const Box& from, const Box& to, const Color& factors);
    std::optional<Blitter> blitter();
    Box boxOf(const Rect& area) const;
    // The place is that of the whole picture: the unit square, put on the canvas.
    void copyTurned(const Picture::Kept& kept, const Rect& shown, const Transform2& place, const Color& factors);
    void throughClips(const Rect& bounds, const std::function<void(float alpha)>& draw);
    void useClip(const std::optional<Rect>& area);
    void refreshClip();
    Pixels drawnInMemory(const std::function<void()>& draw);
    Pixels drawnOnTexture(const std::function<void()>& draw);

    SDL_Renderer* renderer;
    SDL_Surface* surface;
    Zoom zoom = Zoom::None;
    int targetWidth, targetHeight;
    std::vector<ClipArea> clips;
    Rect hard, core; // where something shows, and where nothing fades
    std::optional<Rect> used; // the renderer's clip now
    int budget = 0; // pixels that may still be repainted in this frame, by this thread
    struct Order {
        Picture* picture;
        Picture::Variant variant;
        std::optional<Picture::Kept> result;
    };
    std::vector<Order>* orders = nullptr; // set while pictures are painted ahead
    Pixels* captured = nullptr; // The target of a capture in software.
};

}
