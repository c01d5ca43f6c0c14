/*
 * Draws pictures and filled areas through a stack of clips, with SDL or, where a software
 * renderer's pixels can be reached, through a Blitter. A draw call first becomes a Variant, the
 * look wanted in pixels; texture() then finds a painting of it, makes one, or leaves that to a
 * worker and lends a similar one. Copies pass through throughClips, which sets the clip and alpha
 * that the copy relies on. Areas count y from the bottom and boxes from the top; boxOf turns one
 * into the other. While orders is set, nothing is drawn and missing pictures are merely listed.
 * present() ends the frame, on which budget and wishes depend.
 */
#include "engine/draw/canvas.h"

#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/draw/hurry.h"
#include "engine/draw/texture_store.h"

#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <thread>

namespace quarrytide {

namespace {
// The limit itself still counts as small: 120 by 100 pixels are painted at once if the frame has
// budget left.
constexpr int smallPicture = 12'000; // pixels: painted again at once, larger ones by the workers
// The budget may fall below zero. A picture of 300 by 250 pixels may start with 60,000 left and
// leaves -15,000, which holds back further repaints until present() fills it up.
constexpr int repaintedPerFrame = 60'000; // pixels: a few milliseconds
// This holds back repaints of settled looks and first paintings out of view. await and paintSoon
// place their orders regardless of it.
constexpr int mostOrders = 8; // at a time, so that other work doesn't have to wait for long
constexpr uint32_t tintSettlesAfter = 12; // frames: a slow pulse keeps each of its tints for several
constexpr float fadeStep = 2; // pixels that share an alpha at a soft edge

// Halves go away from zero: 2.5 becomes 3 and -2.5 becomes -3.
int rounded(float value)
{
    return static_cast<int>(std::lround(value));
}

// Without overlap the size is 0, not negative, so callers can test for width <= 0. The same comes
// out if one side has a negative size, as a core has when its two fades overlap.
Rect shared(const Rect& a, const Rect& b)
{
    const float left = std::max(a.x, b.x), bottom = std::max(a.y, b.y);
    return {left, bottom, std::max(0.0f, std::min(a.x + a.width, b.x + b.width) - left),
        std::max(0.0f, std::min(a.y + a.height, b.y + b.height) - bottom)};
}

// Edges may coincide, so a rectangle holds itself.
bool holds(const Rect& outer, const Rect& inner)
{
    return inner.x >= outer.x && inner.y >= outer.y && inner.x + inner.width <= outer.x + outer.width
        && inner.y + inner.height <= outer.y + outer.height;
}

Rect boundsOf(const std::array<Vector2, 4>& corners)
{
    Vector2 low = corners[0], high = low;
    for (const Vector2 corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// 256 stands for 1, so 0.5 becomes 128. Whole numbers let variants be compared exactly, and tints
// that differ by less than a step, such as 0.5 and 0.501, share one texture.
std::array<uint16_t, 4> fixedPoint(const Color& color)
{
    const auto part = [](float value) { return static_cast<uint16_t>(std::clamp(rounded(value * 256), 0, 65535)); };
    return {part(color.r), part(color.g), part(color.b), part(color.a)};
}

Color fromFixedPoint(const std::array<uint16_t, 4>& color)
{
    const auto part = [&color](size_t i) { return static_cast<float>(color[i]) / 256; };
    return {part(0), part(1), part(2), part(3)};
}

constexpr std::array<uint16_t, 4> plain{256, 256, 256, 256};

SDL_Rect forRenderer(const PixelBox& box)
{
    return {box.x, box.y, box.width, box.height};
}

// Where a part of one box lands when that box is stretched over another.
PixelBox stretchedPart(const PixelBox& part, const PixelBox& from, const PixelBox& to)
{
    // Edges are mapped, not sizes, so parts that adjoin in the source also adjoin in the target.
    // Adding half the divisor rounds to the nearest pixel: 3 of 10 stretched to 25 gives (75 + 5)
    // / 10 = 8. The source must not be empty, as its size is the divisor.
    const auto across = [&](int x) { return to.x + ((x - from.x) * to.width + from.width / 2) / from.width; };
    const auto down = [&](int y) { return to.y + ((y - from.y) * to.height + from.height / 2) / from.height; };
    const int left = across(part.x), top = down(part.y);
    return {left, top, across(part.x + part.width) - left, down(part.y + part.height) - top};
}

// The alpha rises from 0 at either end to 1 at a distance of softness. With begin 0, length 100
// and softness 10, position 4 gives 0.4, 50 gives 1 and 95 gives 0.5.
float fadeAt(float position, float begin, float length, float softness)
{
    // This also avoids dividing by zero. It gives 1 even outside the area, so callers have to cut
    // to the hard clip first.
    if (softness <= 0) return 1;
    return std::clamp(std::min(position - begin, begin + length - position) / softness, 0.0f, 1.0f);
}
}

Canvas::Canvas(SDL_Renderer* renderer, SDL_Surface* surface, int width, int height)
    : renderer(renderer)
    , surface(surface)
    , targetWidth(width)
    , targetHeight(height)
    , budget(repaintedPerFrame)
{
    TextureStore::open(renderer);
    // Drawing measures against hard and core even when no clip has been pushed, so they must cover
    // the canvas from the start.
    refreshClip();
}

Canvas::~Canvas()
{
    // Jobs may still be under way. Their finish() asks whether the store is open and drops the
    // result if it isn't.
    TextureStore::close();
}

// ---- Textures -----------------------------------------------------------------------------------------------------

Picture::Kept Canvas::painted(const Picture& picture, const Picture::Variant& variant)
{
    // This runs on worker threads as well, so it must keep away from the canvas and the texture
    // store's list of textures. The size is that of the picture before it is turned.
    Pixels pixels = picture.pixels(variant.width, variant.height, variant.place, variant.mode);
    if (variant.grey) pixels.makeGrey();
    if (variant.mirroredX || variant.mirroredY) pixels = pixels.mirrored(variant.mirroredX, variant.mirroredY);
    // The tint has to follow the grey, which would otherwise take its colour away again.
    if (variant.color != plain) pixels.multiply(fromFixedPoint(variant.color));
    // All zeros mean upright. A real turn can't look like that, since its first two numbers are a
    // direction of length 4096.
    if (variant.turn != decltype(variant.turn)()) {
        const auto part = [&variant](size_t i) { return static_cast<float>(variant.turn[i]) / 4096; };
        // With colours times alpha, pixels can be mixed across an edge without the hidden colour
        // of transparent ones showing. Straight alpha is restored afterwards, as the blitter
        // expects it.
        pixels.premultiply();
        pixels = pixels.transformed({{part(0), part(1)}, {part(2), part(3)}, {}});
        pixels.unpremultiply();
    }
    Picture::Kept kept = TextureStore::trimmed(std::move(pixels));
    // texture() finds paintings by comparing variants, so the look must be noted on the result.
    kept.variant = variant;
    return kept;
}

// None if that would take too long. A worker can only be handed a picture that is shared, so any other one takes its
// time.
std::optional<Picture::Kept> Canvas::paintedInHurry(const Picture& picture, const Picture::Variant& variant)
{
    if (picture.weak_from_this().expired()) return painted(picture, variant);
    // A worker is already busy with this picture, and what it brings will do for now.
    if (picture.isAwaited) return {};
    try {
        // It applies to the painting below, which gives up by throwing TooSlow. What was done
        // until then is lost, and the worker begins again without a limit.
        const Hurry hurry;
        return painted(picture, variant);
    } catch (const Hurry::TooSlow&) {
        return {};
    }
}

// None if a worker has to do it.
Picture::Kept* Canvas::paint(Picture& picture, const Picture::Variant& variant, bool passing)
{
    // A zoom can bring dozens of pictures into view at once.
    const bool isFrameFull = zoom == Zoom::Fast && budget <= 0 && !picture.weak_from_this().expired();
    std::optional<Picture::Kept> fresh = isFrameFull ? std::nullopt : paintedInHurry(picture, variant);
    if (!fresh) {
        // This is reached only with a shared picture, as a full frame, an awaited picture and
        // TooSlow all require one. shared_from_this in await relies on that.
        await(picture, variant);
        return nullptr;
    }
    // Counting down keeps the remaining indexes right while entries are dropped. One that was used
    // in this frame stays, because the same picture may be drawn at two sizes.
    if (passing) // the last one of its kind has served
        for (size_t i = picture.kept.size(); i-- > 0;)
            if (picture.kept[i].passing && picture.kept[i].lastFrame != TextureStore::frame())
                TextureStore::drop(picture, i);
    budget -= variant.width * variant.height;
    fresh->passing = passing;
    return &TextureStore::keep(picture, std::move(*fresh));
}

// Runs draw once just to list the pictures it lacks, then paints them on several threads and keeps
// the results. Nothing reaches the canvas, so the caller has to draw again for that.
void Canvas::paintAhead(const std::function<void()>& draw)
{
    std::vector<Order> all;
    orders = &all;
    draw();
    orders = nullptr;

    // Each thread takes the next index in one atomic step, so no order is painted twice and every
    // result is written by one thread without a lock.
    std::atomic<size_t> next = 0;
    const auto work = [&all, &next] {
        for (size_t i; (i = next++) < all.size();) try {
                all[i].result = paintedInHurry(*all[i].picture, all[i].variant);
            } catch (...) {
                logException(std::current_exception());
                // An empty painting is kept for the failed look, so that it draws nothing and
                // isn't tried again in the next frame.
                all[i].result = Picture::Kept{.variant = all[i].variant};
            }
    };
    {
        std::vector<std::jthread> helpers;
        // One helper for four orders: 3 orders get none, 10 orders on 8 cores get two. The calling
        // thread works too and is therefore taken off; max covers systems that report 0 cores.
        const size_t count = std::min<size_t>(all.size() / 4, std::max(1u, std::thread::hardware_concurrency()) - 1);
        while (helpers.size() < count) helpers.emplace_back(work);
        // The helpers are joined at the end of this block, so the results are complete when the
        // loop below reads them.
        work();
    }
    // Textures are kept on the calling thread, after the painting. An order without a result was
    // too slow or is already with a worker.
    for (auto& [picture, variant, result] : all)
        if (result)
            TextureStore::keep(*picture, std::move(*result));
        else
            await(*picture, variant);
}

namespace {
// Counted from the creation of a job to its destruction, so jobs still waiting for a thread are
// included and failed ones are taken off too.
int ordersOut = 0; // pictures that workers are painting now
int picturesAwaited = 0; // those of them that should be on the screen already
}

// Paints a picture anew on a worker thread. If it is still wanted then, the finished texture takes its place.
struct Canvas::RepaintJob final : Job {
    RepaintJob(std::shared_ptr<Picture> picture, const Picture::Variant& variant, bool isAwaited = false)
        : picture(std::move(picture))
        , variant(variant)
        , isAwaited(isAwaited)
    {
        ++ordersOut;
        // The member has to be named with this, since the parameter of the same name has been
        // moved from.
        if (isAwaited) this->picture->isAwaited = true, ++picturesAwaited;
    }
    ~RepaintJob() override
    {
        --ordersOut;
        // Clearing the flag is enough, because await lets no second awaited job start while it is
        // set.
        if (isAwaited) picture->isAwaited = false, --picturesAwaited;
    }
    void work() override
    {
        try {
            // No Hurry is set, so the painting may take as long as it needs. If it throws, result
            // stays the empty painting it was created as.
            result = painted(*picture, variant);
        } catch (...) {
            logException(std::current_exception());
        }
    }
    void finish() override
    {
        // settled() discards wishes that aren't renewed, so a missing wish tells that the look has
        // changed since the order. The wish is removed in the same step, as it is now fulfilled.
        const bool wished =
            std::erase_if(picture->wishes, [this](const auto& wish) { return wish.variant == variant; });
        // The same look may have been painted by another route in the meantime.
        const bool isKept = std::ranges::count(picture->kept, variant, &Picture::Kept::variant) > 0;
        // An outdated look is still better than none, so it is kept if the picture has no texture
        // yet.
        if (TextureStore::isOpen() && !isKept && (wished || isAwaited || picture->kept.empty()))
            TextureStore::keep(*picture, std::move(result));
    }

    // Sharing the ownership keeps the picture alive until the job is gone, even if everyone else
    // lets go of it.
    std::shared_ptr<Picture> picture;
    Picture::Variant variant;
    bool isAwaited;
    // This must be declared after variant, from which it is initialised.
    Picture::Kept result{.variant = variant};
};

void Canvas::await(Picture& picture, const Picture::Variant& variant)
{
    // One awaited job for a picture is enough. If another look is needed, a later draw asks for it
    // again.
    if (picture.isAwaited) return;
    picture.wasOrdered = true;
    Workers::startPainting(std::make_unique<RepaintJob>(picture.shared_from_this(), variant, true));
}

bool Canvas::isWaitingForPictures()
{
    return picturesAwaited > 0;
}

// The first painting is the costly one: a model has to be rendered. It waits while the workers paint what is in view.
void Canvas::orderFirst(Picture& picture, const Picture::Variant& variant)
{
    // Also nothing to do while paintAhead is listing: what is out of view isn't part of its work.
    if (picture.wasOrdered || !picture.paint || orders) return;
    // The picture isn't marked as ordered yet, so a later frame tries again.
    if (MainThread::underWay(WorkKind::Worker) >= mostOrders) return;
    const auto owned = picture.weak_from_this().lock();
    if (!owned) return;
    picture.wasOrdered = true;
    // Not awaited: the picture is out of view, so isWaitingForPictures() shouldn't report it.
    Workers::startPainting(std::make_unique<RepaintJob>(owned, variant));
}

// Orders a first painting once, at a size the caller expects to need. The picture must be owned by
// a shared_ptr, or shared_from_this throws.
void Canvas::paintSoon(Picture& picture, int width, int height)
{
    if (std::exchange(picture.wasOrdered, true)) return;
    Workers::startPainting(
        std::make_unique<RepaintJob>(picture.shared_from_this(), Picture::Variant{.width = width, .height = height}));
}

// The texture of a variant that has stood still for a frame; none as long as nobody has painted it.
Picture::Kept* Canvas::settled(Picture& picture, const Picture::Variant& variant)
{
    const uint32_t frame = TextureStore::frame();
    auto& wishes = picture.wishes;
    // A wish has to be renewed in every frame. One last seen in frame 10 survives frame 11 and is
    // dropped in frame 12.
    std::erase_if(wishes, [frame](const auto& wish) { return wish.lastFrame + 1 < frame; });
    const auto wish = std::ranges::find(wishes, variant, &Picture::Wish::variant);
    if (wish == wishes.end()) {
        wishes.push_back({variant, frame, frame});
        return nullptr;
    }
    wish->lastFrame = frame;
    // A texture that differs only in colour can be tinted while it is copied, so a painting of its
    // own is less urgent.
    const bool onlyTinted = std::ranges::any_of(picture.kept, [&variant](const Picture::Kept& kept) {
        Picture::Variant tinted = kept.variant;
        tinted.color = variant.color;
        return tinted == variant;
    });
    // A look first seen in frame 20 is painted from frame 21 on, or from frame 32 if just the tint
    // is new.
    if (frame < wish->firstFrame + (onlyTinted ? tintSettlesAfter : 1) || wish->ordered) return nullptr;
    const auto owned = picture.weak_from_this().lock();
    // A picture without a shared owner can't go to a worker and is painted at once whatever its
    // size.
    if (!owned || variant.width * variant.height <= smallPicture) {
        // The wish remains, so the next frame with budget left takes it up.
        if (budget <= 0) return nullptr;
        // If paint passes the work on, the job is an awaited one, and its result is kept without a
        // wish.
        wishes.erase(wish);
        return paint(picture, variant, false);
    }
    if (ordersOut >= mostOrders) return nullptr;
    // The wish stays in the list: the mark prevents a second order, and finish() looks there to
    // see whether the result is still wanted.
    wish->ordered = true;
    Workers::startPainting(std::make_unique<RepaintJob>(owned, variant));
    return nullptr;
}

// The texture that can best be adapted to a look.
Picture::Kept* Canvas::nearest(Picture& picture, const Picture::Variant& variant)
{
    Picture::Kept* best = nullptr;
    int difference = 0;
    for (auto& kept : picture.kept) {
        // Giving the copy the wanted size leaves a comparison of everything else: mode, grey,
        // mirroring, place, colour and turn must match.
        Picture::Variant sameSize = kept.variant;
        sameSize.width = variant.width, sameSize.height = variant.height;
        if (sameSize != variant) continue;
        // For a wanted 100 by 50, a texture of 90 by 45 is off by 15 and wins over one of 120 by
        // 50, which is off by 20.
        const int off = std::abs(kept.variant.width - variant.width) + std::abs(kept.variant.height - variant.height);
        if (!best || off < difference) best = &kept, difference = off;
    }
    return best;
}

// The texture of a variant, or the one that stands in for it while the variant keeps changing.
Canvas::Texture Canvas::texture(Picture& picture, const Picture::Variant& variant)
{
    // Reported as not exact, so that the caller applies the colour while copying.
    if (picture.isReady) return {&TextureStore::keepReady(picture), false};
    for (auto& kept : picture.kept)
        if (kept.variant == variant) {
            kept.lastFrame = TextureStore::frame();
            return {&kept, true};
        }
    // The same look without tint and turn, both of which can be added while copying. One such
    // texture serves many tints and angles.
    Picture::Variant base = variant;
    base.color = plain;
    base.turn = {};
    const Picture::Variant& first = variant.turn == base.turn ? variant : base; // What is turned mostly keeps turning.
    if (orders) {
        const auto ordered = [&](const Order& order) { return order.picture == &picture; };
        // One order per picture is enough, even if it appears in several looks: the others can
        // start from that texture.
        if (picture.kept.empty() && std::ranges::none_of(*orders, ordered)) orders->push_back({&picture, first, {}});
        return {};
    }
    if (picture.kept.empty()) return {paint(picture, first, false), first == variant};
    // While zooming fast the size changes all the time, so no look is given the chance to settle.
    if (Picture::Kept* kept = zoom == Zoom::Fast ? nullptr : settled(picture, variant)) return {kept, true};

    Picture::Kept* kept = nearest(picture, base);
    // Enlarged that much, it would look coarse.
    const bool tooSmall = kept && (2 * base.width > 3 * kept->width || 2 * base.height > 3 * kept->height);
    // A texture 100 pixels wide serves up to 150; at 151 the comparison is 302 > 300 and it is
    // replaced if the budget allows. Without a usable texture, paint is tried even when the budget
    // is spent.
    if (!kept || (tooSmall && budget > 0 && zoom == Zoom::None))
        if (Picture::Kept* fresh = paint(picture, base, picture.dependsOnPlace(base.mode))) kept = fresh;
    if (!kept) return {};
    // This marks the texture as used in this frame, which keeps paint from dropping it if it is a
    // passing one.
    kept->lastFrame = TextureStore::frame();
    // This is true when the wanted look is the base itself and has just been painted.
    return {kept, kept->variant == variant};
}

// ---- Drawing ------------------------------------------------------------------------------------------------------

Canvas::Box Canvas::boxOf(const Rect& area) const
{
    // On a canvas 600 high, an area with y 100 and height 50 gets top 450. Both edges are rounded
    // and the size is their difference, so areas that share an edge leave no gap.
    const int left = rounded(area.x), top = targetHeight - rounded(area.y + area.height);
    return {left, top, rounded(area.x + area.width) - left, targetHeight - rounded(area.y) - top};
}

void Canvas::clear(const Color& color)
{
    if (orders) return;
    const uint32_t pixel = packed(color);
    // The memory of a capture is filled directly, regardless of the clips, just as SDL_RenderClear
    // ignores them.
    if (captured) return std::fill(captured->data.begin(), captured->data.end(), pixel);
    SDL_SetRenderDrawColor(renderer, pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255, pixel >> 24);
    SDL_RenderClear(renderer);
}

void Canvas::fill(const Rect& area, const Color& color)
{
    if (orders) return;
    throughClips(area, [&](float alpha) {
        const uint32_t pixel = packed(color.withAlpha(color.a * alpha));
        // The blitter must be fetched anew for each stripe, because it takes over the clip that
        // throughClips has just set.
        if (const auto own = blitter()) return own->fill(boxOf(area), pixel);
        // An opaque colour replaces what is there, so nothing has to be mixed.
        SDL_SetRenderDrawBlendMode(renderer, pixel >> 24 == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
        SDL_SetRenderDrawColor(renderer, pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255, pixel >> 24);
        const SDL_Rect box = forRenderer(boxOf(area));
        SDL_RenderFillRect(renderer, &box);
    });
}

void Canvas::draw(Picture& picture, const Rect& place, const Transform2& toPixels, const Drawing& drawing)
{
    if (drawing.color.a <= 0 || place.width <= 0 || place.height <= 0) return;
    // A half turn has zeros here as well and goes on below, where two negative sizes become
    // mirroring in both directions.
    if (toPixels.right.y != 0 || toPixels.up.x != 0) return drawTurned(picture, place, toPixels, drawing);

    Drawing upright = drawing;
    Rect pixels{toPixels.origin.x + place.x * toPixels.right.x, toPixels.origin.y + place.y * toPixels.up.y,
        place.width * toPixels.right.x, place.height * toPixels.up.y};
    if (pixels.width < 0) {
        pixels.x += pixels.width, pixels.width = -pixels.width;
        upright.mirroredX = !upright.mirroredX;
        // The shown part counts within the mirrored picture, so it moves to the other side: x 0.1
        // with width 0.3 becomes x 0.6.
        upright.shown.x = 1 - upright.shown.x - upright.shown.width;
    }
    if (pixels.height < 0) {
        pixels.y += pixels.height, pixels.height = -pixels.height;
        upright.mirroredY = !upright.mirroredY;
        upright.shown.y = 1 - upright.shown.y - upright.shown.height;
    }
    drawUpright(picture, pixels, place, upright);
}

void Canvas::drawUpright(Picture& picture, const Rect& pixels, const Rect& place, const Drawing& drawing)
{
    // A picture keeps its size while it moves, and with that its texture.
    const Rect whole{std::round(pixels.x), std::round(pixels.y), std::round(pixels.width), std::round(pixels.height)};
    // Seamless pictures round their edges and meet their neighbours, but their size can change:
    // width 20.3 covers 21 pixels at x 10.4 and 20 at x 10.6. With position and size rounded
    // separately it stays 20.
    const auto [left, top, width, height] = boxOf(drawing.seamless ? pixels : whole);
    if (width <= 0 || height <= 0) return;
    // Taken back from the rounded box, so that the clips are compared with the pixels really
    // covered.
    const Rect bounds{static_cast<float>(left), static_cast<float>(targetHeight - top - height),
        static_cast<float>(width), static_cast<float>(height)};
    const Rect seen = shared(bounds, hard);
    const bool isInView = seen.width > 0 && seen.height > 0;
    // Out of view there is nothing left to do but order the first painting, and that has happened.
    if (!isInView && picture.wasOrdered) return;

    Picture::Variant variant{.width = width,
        .height = height,
        .mode = drawing.mode,
        .grey = drawing.grey,
        .mirroredX = drawing.mirroredX,
        .mirroredY = drawing.mirroredY,
        .color = fixedPoint(drawing.color)};
    // The place belongs to the look only where the painting depends on it. Otherwise it would
    // separate textures that are equal.
    if (picture.dependsOnPlace(drawing.mode)) variant.place = {place.width, place.height};
    if (!isInView) return orderFirst(picture, variant);
    const auto [kept, exact] = texture(picture, variant);
    // While orders are being collected, texture() may still return a kept one, so this has to stop
    // the copy.
    if (!kept || kept->content.empty() || orders) return;

    const auto part = [](float begin, float length, int whole) {
        const int first = rounded(begin * static_cast<float>(whole));
        return std::pair{first, rounded((begin + length) * static_cast<float>(whole)) - first};
    };
    // Shares count from the bottom and boxes from the top: y 0 with height 0.25 begins at 0.75.
    const float fromTop = 1 - drawing.shown.y - drawing.shown.height;
    // The source part is measured in the texture's own size and the target part in the wanted one.
    // If a texture 80 wide stands in for 100, its left half, 0 to 40, covers 0 to 50.
    const auto [fromX, fromWidth] = part(drawing.shown.x, drawing.shown.width, kept->width);
    const auto [fromY, fromHeight] = part(fromTop, drawing.shown.height, kept->height);
    const auto [toX, toWidth] = part(drawing.shown.x, drawing.shown.width, width);
    const auto [toY, toHeight] = part(fromTop, drawing.shown.height, height);
    if (toWidth <= 0 || toHeight <= 0 || fromWidth <= 0 || fromHeight <= 0) return;
    const Box from{fromX, fromY, fromWidth, fromHeight}, to{left + toX, top + toY, toWidth, toHeight};
    // An exact texture already contains the tint, which would otherwise be applied twice.
    const Color factors = exact ? Color() : drawing.color;
    throughClips(bounds, [&](float alpha) { copy(*kept, from, to, factors.withAlpha(factors.a * alpha)); });
}

void Canvas::drawTurned(Picture& picture, const Rect& place, const Transform2& toPixels, const Drawing& drawing)
{
    const auto corner = [&](float x, float y) {
        return toPixels.apply({place.x + place.width * x, place.y + place.height * y});
    };
    const Rect& s = drawing.shown;
    const std::array corners{corner(s.x, s.y + s.height), corner(s.x + s.width, s.y + s.height),
        corner(s.x + s.width, s.y), corner(s.x, s.y)};
    const Rect bounds = boundsOf(corners);
    if (const Rect seen = shared(bounds, hard); seen.width <= 0 || seen.height <= 0) return;

    // The lengths of the two axes are the scale, and what remains of them is the direction. A
    // length of zero couldn't be divided by below.
    const float scaleX = toPixels.right.length(), scaleY = toPixels.up.length();
    if (scaleX == 0 || scaleY == 0) return;
    // Directions are kept in steps of 1/4096, so tiny changes of angle share a texture. At 45
    // degrees 0.7071 becomes 2896.
    const auto share = [](float part, float whole) { return static_cast<int16_t>(rounded(part / whole * 4096)); };
    Picture::Variant variant{.width = std::max(1, rounded(place.width * scaleX)),
        .height = std::max(1, rounded(place.height * scaleY)),
        .mode = drawing.mode,
        .grey = drawing.grey,
        .mirroredX = drawing.mirroredX,
        .mirroredY = drawing.mirroredY,
        .color = fixedPoint(drawing.color),
        .turn = {share(toPixels.right.x, scaleX), share(toPixels.right.y, scaleX), share(toPixels.up.x, scaleY),
            share(toPixels.up.y, scaleY)}};
    if (picture.dependsOnPlace(drawing.mode)) variant.place = {place.width, place.height};
    const bool whole = s == Rect{0, 0, 1, 1};
    // Shares of the picture don't fit the box of a turned texture, so a part is cut from the
    // upright one and turned while copying.
    if (!whole) variant.turn = {}, variant.color = plain;
    const auto [kept, exact] = texture(picture, variant);
    if (!kept || kept->content.empty() || orders) return;
    if (whole && exact) {
        // A turned texture has other measurements than the picture, but the centre is the same for
        // both, so it is placed by that.
        const Vector2 centre = corner(0.5f, 0.5f);
        const Box from{0, 0, kept->width, kept->height};
        const Box to{rounded(centre.x - static_cast<float>(kept->width) / 2),
            targetHeight - rounded(centre.y + static_cast<float>(kept->height) / 2), kept->width, kept->height};
        throughClips(bounds, [&](float alpha) { copy(*kept, from, to, {1, 1, 1, alpha}); });
        return;
    }
    // Takes shares of the picture, 0 to 1 from its lower left corner, to the canvas.
    const Transform2 turned{corner(1, 0) - corner(0, 0), corner(0, 1) - corner(0, 0), corner(0, 0)};
    throughClips(
        bounds, [&](float alpha) { copyTurned(*kept, s, turned, drawing.color.withAlpha(drawing.color.a * alpha)); });
}

void Canvas::copy(const Picture::Kept& kept, const Box& from, const Box& to, const Color& factors)
{
    // Textures hold just the content left after trimming, while from counts in the whole picture.
    // If the content begins at x 10, a source from 0 to 50 becomes 10 to 50, which is 0 to 40 in
    // the texture.
    const Box held = from.sharedWith(kept.content);
    if (held.empty()) return;
    const Box inTexture{held.x - kept.content.x, held.y - kept.content.y, held.width, held.height};
    // Measured against the untrimmed boxes, so the trimmed margin keeps its room: stretched from
    // 50 to 100 pixels, content at 10 lands at 20.
    const Box onCanvas = stretchedPart(held, from, to);
    if (onCanvas.empty()) return;
    if (const auto own = blitter()) return own->copy(kept.source(), inTexture, onCanvas, factors);

    SDL_Texture* texture = TextureStore::textureOf(kept);
    const SDL_Rect source = forRenderer(inTexture), target = forRenderer(onCanvas);
    const auto byte = [](float value) { return static_cast<uint8_t>(std::clamp(rounded(value * 255), 0, 255)); };
    const uint8_t alpha = byte(factors.a);
    if (alpha == 0) return;
    SDL_SetTextureBlendMode(texture, kept.opaque && alpha == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_SetTextureAlphaMod(texture, alpha);
    SDL_SetTextureColorMod(texture, byte(factors.r), byte(factors.g), byte(factors.b));
    SDL_RenderCopy(renderer, texture, &source, &target);
    // SDL's factors end at 1, so the rest is added in a second pass. For 1.5 the first pass uses
    // 255 and the second 128.
    if (factors.r <= 1 && factors.g <= 1 && factors.b <= 1) return;
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_ADD); // what lies above 1 comes on top
    SDL_SetTextureColorMod(texture, byte(factors.r - 1), byte(factors.g - 1), byte(factors.b - 1));
    SDL_RenderCopy(renderer, texture, &source, &target);
}

// None where the renderer has to draw: on a graphics card, or on pixels of another format.
std::optional<Blitter> Canvas::blitter()
{
    const auto clipped = [this](const Box& all) { return used ? boxOf(*used).sharedWith(all) : all; };
    if (captured) return Blitter{captured->data.data(), targetWidth, clipped({0, 0, targetWidth, targetHeight})};
    if (!TextureStore::isSoftware()) return {};
    const SDL_Surface* target = surface ? surface : SDL_GetWindowSurface(SDL_RenderGetWindow(renderer));
    // The blitter writes 0xAARRGGBB, so red must lie in the third byte of four.
    if (!target || target->format->BytesPerPixel != 4 || target->format->Rmask != 0xff0000) return {};
    // SDL collects its commands. Without this, earlier ones could be carried out later and cover
    // what the blitter writes.
    SDL_RenderFlush(renderer);
    SDL_Rect view{}; // A resized window has bars around the canvas.
    SDL_RenderGetViewport(renderer, &view);
    // The view is cut to the surface, so that the blitter doesn't write beyond its last row or
    // column.
    const Box all{0, 0, std::min(view.w, target->w - view.x), std::min(view.h, target->h - view.y)};
    const int pitch = target->pitch / 4;
    // The pointer starts at the view's top left, so boxes can go on counting from the corner of
    // the canvas. SDL's pitch is in bytes, the blitter's stride in pixels.
    return Blitter{static_cast<uint32_t*>(target->pixels) + view.y * pitch + view.x, pitch, clipped(all)};
}

namespace {
// Where to cut a side so that no part is too long, as shares of its length: always between two texels, where it can't
// be seen.
std::vector<float> cutsOf(float pixels, float texels)
{
    constexpr float longest = 512; // in triangles of some 800 pixels the renderer's numbers overflow
    // The longer of the two measures decides. 100 texels drawn 1300 pixels long need three parts
    // and are cut at 0.33 and 0.67.
    const int parts = std::max(1, static_cast<int>(std::ceil(std::max(pixels, texels) / longest)));
    std::vector<float> cuts{0};
    for (int i = 1; i < parts; ++i)
        cuts.push_back(std::round(texels * static_cast<float>(i) / static_cast<float>(parts)) / texels);
    cuts.push_back(1);
    return cuts;
}
}

void Canvas::copyTurned(const Picture::Kept& kept, const Rect& shown, const Transform2& place, const Color& factors)
{
    const auto width = static_cast<float>(kept.width), height = static_cast<float>(kept.height);
    const auto [contentX, contentY, contentWidth, contentHeight] = kept.content;
    // The content as shares of the whole picture, counted from the bottom: rows 10 to 70 of 100
    // give y 0.3 and height 0.6.
    const Rect held{static_cast<float>(contentX) / width, 1 - static_cast<float>(contentY + contentHeight) / height,
        static_cast<float>(contentWidth) / width, static_cast<float>(contentHeight) / height};
    const Rect part = shared(shown, held);
    if (part.width <= 0 || part.height <= 0) return;
    if (const auto own = blitter()) {
        const Transform2 toShares{{1 / width, 0}, {0, -1 / height}, {held.x, held.y + held.height}};
        const Transform2 flipped{{1, 0}, {0, -1}, {0, static_cast<float>(targetHeight)}};
        // Rounding may go a pixel beyond the content, so the box is cut to it below.
        const Box from{rounded((part.x - held.x) * width),
            rounded((held.y + held.height - part.y - part.height) * height), rounded(part.width * width),
            rounded(part.height * height)};
        // Read from the right: a texture pixel becomes a share of the picture, then a point on the
        // canvas, then one counted from the top.
        return own->copyTurned(
            kept.source(), from.sharedWith({0, 0, contentWidth, contentHeight}), flipped * place * toShares, factors);
    }

    const uint32_t pixel = packed(factors);
    const SDL_Color color{static_cast<uint8_t>(pixel >> 16 & 255), static_cast<uint8_t>(pixel >> 8 & 255),
        static_cast<uint8_t>(pixel & 255), static_cast<uint8_t>(pixel >> 24)};
    const auto columns = cutsOf(place.right.length() * part.width, part.width * width);
    const auto rows = cutsOf(place.up.length() * part.height, part.height * height);

    // The renderer refuses a point that lies outside the texture by as little as a rounding error.
    const auto within = [](float at, float begin, float length) { return std::clamp((at - begin) / length, 0.f, 1.f); };
    std::vector<SDL_Vertex> vertices;
    std::vector<int> order;
    const int perRow = static_cast<int>(columns.size());
    for (const float y : rows)
        for (const float x : columns) {
            // Rows run down from the top and shares up from the bottom, hence 1 - y.
            const Vector2 share{part.x + part.width * x, part.y + part.height * (1 - y)}, at = place.apply(share);
            const int here = static_cast<int>(vertices.size());
            if (x > 0 && y > 0) {
                // Each point that has neighbours to the left and above closes a cell of two
                // triangles. With three columns, point 4 adds 0, 1, 4 and 0, 4, 3.
                const int left = here - 1, above = here - perRow;
                order.insert(order.end(), {above - 1, above, here, above - 1, here, left});
            }
            // Texture coordinates refer to the trimmed content, not to the whole picture, and
            // count from the top.
            vertices.push_back({{at.x, static_cast<float>(targetHeight) - at.y}, color,
                {within(share.x, held.x, held.width), 1 - within(share.y, held.y, held.height)}});
        }
    SDL_Texture* texture = TextureStore::textureOf(kept);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    // copy() leaves its factors on the texture. They are reset because the tint comes with the
    // points.
    SDL_SetTextureAlphaMod(texture, 255);
    SDL_SetTextureColorMod(texture, 255, 255, 255);
    SDL_RenderGeometry(renderer, texture, vertices.data(), static_cast<int>(vertices.size()), order.data(),
        static_cast<int>(order.size()));
}

// ---- Clips --------------------------------------------------------------------------------------------------------

void Canvas::pushClip(const ClipArea& clip)
{
    clips.push_back(clip);
    refreshClip();
}

void Canvas::popClip()
{
    // Every popClip needs a pushClip before it, since taking from an empty list is undefined.
    clips.pop_back();
    refreshClip();
}

void Canvas::refreshClip()
{
    // Nothing is visible outside hard, and nothing fades inside core. Both are in canvas
    // coordinates and shrink with each clip.
    hard = core = {0, 0, static_cast<float>(targetWidth), static_cast<float>(targetHeight)};
    for (const auto& [area, softness] : clips) {
        hard = shared(hard, area);
        // Fades lie inside the area: 0 to 100 with softness 10 has its core from 10 to 90.
        core = shared(core,
            {area.x + softness.x, area.y + softness.y, area.width - 2 * softness.x, area.height - 2 * softness.y});
    }
}

void Canvas::useClip(const std::optional<Rect>& area)
{
    if (used == area) return;
    // Noted for the blitter too, which does its own clipping and doesn't see SDL's.
    used = area;
    if (!area) {
        SDL_RenderSetClipRect(renderer, nullptr);
        return;
    }
    const SDL_Rect box = forRenderer(boxOf(*area));
    SDL_RenderSetClipRect(renderer, &box);
}

// Draws what the clips let through: at once where nothing fades, else in narrow stripes of one alpha each.
void Canvas::throughClips(const Rect& bounds, const std::function<void(float alpha)>& draw)
{
    if (clips.empty() || holds(core, bounds)) {
        // A clip from an earlier draw may still be set.
        useClip({});
        return draw(1);
    }
    const Rect seen = shared(bounds, hard);
    if (seen.width <= 0 || seen.height <= 0) return;
    if (holds(core, seen)) {
        // The common hard clip is used rather than the seen part, so that successive draws needn't
        // change it.
        useClip(hard);
        return draw(1);
    }
    // From 0 to 100 with a core from 10 to 90, the cuts are 0, 2, 4, 6, 8, 10, 90, 92 and so on to
    // 100: the core stays in one piece.
    const auto cuts = [](float begin, float length, float coreBegin, float coreLength) {
        std::vector<float> all{begin};
        const float end = begin + length;
        while (all.back() < end) {
            const float at = all.back();
            const bool inCore = at >= coreBegin && at < coreBegin + coreLength;
            const float next = inCore ? coreBegin + coreLength
                : at < coreBegin      ? std::min(at + fadeStep, coreBegin)
                                      : at + fadeStep;
            // Advancing by at least half a pixel ends the loop even where rounding would leave
            // next at the same place.
            all.push_back(std::min(end, std::max(next, at + 0.5f)));
        }
        return all;
    };
    const auto columns = cuts(seen.x, seen.width, core.x, core.width);
    const auto rows = cuts(seen.y, seen.height, core.y, core.height);
    for (size_t row = 0; row + 1 < rows.size(); ++row)
        for (size_t column = 0; column + 1 < columns.size(); ++column) {
            const Rect cell{
                columns[column], rows[row], columns[column + 1] - columns[column], rows[row + 1] - rows[row]};
            float alpha = 1;
            // The alpha is taken at the middle of the cell, and those of nested clips multiply.
            // With softness 10 the outermost stripe of two pixels gets 0.1.
            for (const auto& [area, softness] : clips)
                alpha *= fadeAt(cell.centre().x, area.x, area.width, softness.x)
                    * fadeAt(cell.centre().y, area.y, area.height, softness.y);
            if (alpha <= 0) continue;
            useClip(cell);
            // The whole shape is drawn for each cell, and the clip lets just this one through.
            draw(alpha);
        }
}

// ---- Frames -------------------------------------------------------------------------------------------------------

void Canvas::resize(int width, int height)
{
    targetWidth = width, targetHeight = height;
    refreshClip();
}

Pixels Canvas::read() const
{
    Pixels pixels(targetWidth, targetHeight);
    // This reads the current render target, so it must come before present() or while a capture's
    // texture is still set.
    SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, pixels.data.data(), targetWidth * 4);
    return pixels;
}

Pixels Canvas::capture(int width, int height, const std::function<void()>& draw)
{
    // The capture gets a canvas of its own size without the outer clips, and both are put back
    // afterwards.
    const int outerWidth = std::exchange(targetWidth, width), outerHeight = std::exchange(targetHeight, height);
    auto outerClips = std::exchange(clips, {});
    refreshClip();
    useClip({});
    Pixels pixels = TextureStore::isSoftware() ? drawnInMemory(draw) : drawnOnTexture(draw);
    // The size must be restored before refreshClip(), which measures by it.
    targetWidth = outerWidth, targetHeight = outerHeight;
    clips = std::move(outerClips);
    refreshClip();
    pixels.unpremultiply(); // mixing with nothing has left colours times alpha
    return pixels;
}

Pixels Canvas::drawnInMemory(const std::function<void()>& draw)
{
    Pixels pixels(targetWidth, targetHeight);
    // As long as this is set, clear() and blitter() turn to these pixels and the renderer is left
    // alone.
    captured = &pixels;
    draw();
    captured = nullptr;
    // A clip left by draw belongs to the capture's measurements and mustn't reach the outer
    // canvas.
    useClip({});
    return pixels;
}

Pixels Canvas::drawnOnTexture(const std::function<void()>& draw)
{
    SDL_Texture* target =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, targetWidth, targetHeight);
    if (!target) return {};
    SDL_SetRenderTarget(renderer, target);
    // A new target texture has undefined contents.
    clear({0, 0, 0, 0});
    draw();
    useClip({});
    // This has to happen before the target is changed back, or the window would be read instead.
    Pixels pixels = read();
    SDL_SetRenderTarget(renderer, nullptr);
    SDL_DestroyTexture(target);
    return pixels;
}

void Canvas::present()
{
    SDL_RenderPresent(renderer);
    // Wishes and passing textures are judged by this count, so it must advance once per frame.
    TextureStore::nextFrame();
    budget = repaintedPerFrame;
}

}
