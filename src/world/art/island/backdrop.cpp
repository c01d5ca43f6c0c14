/*
 * Draws the island behind the board from painted tile sheets, and goes on showing something while
 * better tiles are on the way. survey() works out the terrain and the sea life on a worker; until
 * then draw() fills the view with the sea's colour. After that, a sheet moves from coming to shown
 * once it covers the view, and perhaps to fading, while a coarse sheet fills gaps. Changes of fog
 * drop the cached bank, which currentFog() rebuilds when next asked, and so make the sheets
 * outdated.
 */
#include "world/art/island/backdrop.h"

#include "board/model/map_info.h"
#include "engine/core/clock.h"
#include "engine/core/main_thread.h"
#include "engine/core/waits.h"
#include "engine/draw/window.h"
#include "world/art/island/fog_bank.h"
#include "world/art/island/ground_math.h"
#include "world/art/island/sea_life.h"
#include "world/art/island/terrain.h"
#include "world/art/island/terrain_painter.h"
#include "world/art/island/tile_sheet.h"

namespace quarrytide {

namespace {
constexpr float coarseScale = 18; // pixels for a world unit; the camera shows 55 to 110
constexpr int tilesAhead = 2; // around the view
constexpr double fogFadeSeconds = 0.5;
constexpr double fogChangeIsNewFor = 1.5; // seconds; what is painted later than that doesn't fade in
constexpr int mostFramesUntilSharp = 240;
}

Backdrop::Backdrop(Own<const MapInfo> map)
    : map(std::move(map))
{
}

void Backdrop::start()
{
    Widget::start();
    if (Window::isOpen()) forget(survey());
}

Task<> Backdrop::survey()
{
    // Both start() and draw() call this, the latter in every frame until the terrain is there, so
    // all calls but the first end here.
    if (std::exchange(surveyBegan, true)) co_return;
    // The worker gets its own copy of the map's pointer and touches no members. Terrain and sea
    // life are stored together, which is why draw() tests the terrain alone before it uses both.
    std::tie(terrain, seaLife) = co_await onWorker([layout = map] {
        auto land = std::make_shared<const Terrain>(*layout);
        return std::pair{land, std::make_shared<const SeaLife>(*land)};
    });
    fog.reset(); // Now it is known what looks out of it.
}

Task<> Backdrop::whenSharp()
{
    // The wait is bounded: after 240 frames, about 4 seconds at 60 a second, it ends even if the
    // picture isn't sharp.
    for (int frame = 0; frame < mostFramesUntilSharp && Window::isOpen() && exists(); ++frame) {
        if (sharp && !Canvas::isWaitingForPictures()) break;
        co_await nextFrame();
    }
}

// ---- Fog ----------------------------------------------------------------------------------------------------------

void Backdrop::setFogResting(const std::string& zoneId, bool rests)
{
    setMember(restingZones, zoneId, rests);
}

void Backdrop::setVeiled(const std::string& zoneId, bool veiled)
{
    setMember(veiledZones, zoneId, veiled);
}

void Backdrop::setMember(std::set<std::string>& zones, const std::string& zoneId, bool isMember)
{
    // Adding a zone that is already in the set, or removing one that isn't, ends here, so a
    // repeated call causes no repainting and no new fade.
    if (isMember ? !zones.insert(zoneId).second : zones.erase(zoneId) == 0) return;
    fog.reset();
    fogChangedAt = Clock::gameSeconds();
    // Cleared at once, not just in the next draw(), so that a whenSharp() called right after the
    // change doesn't take the old picture for the finished one.
    sharp = false;
}

bool Backdrop::isUnderRestingFog(MergePoint cell) const
{
    return std::ranges::any_of(map->cloudInfos,
        [&](const TableCloudInfo& zone) { return isFogResting(zone.cloudId) && zone.containsPoint(cell); });
}

Backdrop::Puff Backdrop::heavyPuffOn(MergePoint cell)
{
    const Prop puff = currentFog()->puffOn(cell);
    return {puff.picture, puff.tint};
}

const std::shared_ptr<const FogBank>& Backdrop::currentFog()
{
    if (fog) return fog;
    // Before the survey there are no sunken items to show. A bank built that early is replaced, as
    // survey() resets the fog.
    const auto sunkenItems = terrain ? std::span(terrain->sunkenItems) : std::span<const SunkenItem>();
    fog = std::make_shared<const FogBank>(*map, restingZones, sunkenItems, veiledZones);
    return fog;
}

// ---- Tiles --------------------------------------------------------------------------------------------------------

void Backdrop::draw(Canvas& canvas, const Transform2& toPixels, const Color&)
{
    if (!terrain) {
        forget(survey());
        return canvas.fill(canvas.visible(), Color::hex(Sea::ofMap(map->mapId).deep));
    }
    const Rect& pixels = canvas.visible();
    const Vector2 low = toPixels.undo({pixels.x, pixels.y});
    // Dividing by one component for each axis needs a transform without rotation. 1100 pixels at
    // 110 pixels for a unit give a view 10 units wide.
    const Rect view{low.x, low.y, pixels.width / toPixels.right.x, pixels.height / toPixels.up.y};

    // The order matters: paintAhead() settles which sheet is shown and whether it is sharp,
    // paintCoarseSheet() reads both, and drawSheets() needs the coarse sheet to exist.
    paintAhead(view, toPixels.right.x);
    paintCoarseSheet(view);
    drawSheets(canvas, toPixels, view);
    seaLife->draw(canvas, toPixels, view, Clock::gameSeconds());
}

Backdrop::Sheet Backdrop::sheetAt(float scale)
{
    // At an unchanged scale the new sheet is derived from the shown one with other fog; another
    // scale needs a new painter.
    if (shown && shown->scale() == scale) return shown->withFog(currentFog());
    return std::make_shared<TileSheet>(std::make_shared<const TerrainPainter>(terrain, scale), currentFog());
}

bool Backdrop::isUpToDate(const Sheet& sheet)
{
    return sheet && sheet->scale() == lastScale && sheet->showsFog(currentFog());
}

// A new zoom or new fog takes a new sheet. It is painted once the zoom rests, and shows when it covers the view.
void Backdrop::paintAhead(const Rect& view, float scale)
{
    // The scale is stored in any case, as the exchange comes first. Without a shown sheet nothing
    // counts as zooming, so the first sheet is begun at once.
    const bool isZooming = std::exchange(lastScale, scale) != scale && shown;
    // A coming sheet is dropped when its scale or fog is outdated, and also when the shown one
    // fits again, for example after zooming back.
    if (!isUpToDate(coming) || isUpToDate(shown)) coming.reset();
    if (!isUpToDate(shown) && !isZooming) paintComing(view);
    if (coming && coming->isComplete(view)) showComing();
    sharp = isUpToDate(shown) && shown->isComplete(view);
    if (shown && !coming) extendShown(view);
}

void Backdrop::paintComing(const Rect& view)
{
    if (!coming) coming = sheetAt(lastScale);
    if (shown)
        coming->order(view);
    else
        coming->orderAll(view); // The loading screen waits for the first sheet.
}

void Backdrop::showComing()
{
    // Only new fog at the same scale fades, and only within 1.5 seconds of the change. After a
    // zoom, the old sheet is dropped without a fade.
    const bool fades = shown && shown->scale() == lastScale && Clock::gameSeconds() < fogChangedAt + fogChangeIsNewFor;
    fading = fades ? shown : nullptr;
    fadeBeganAt = Clock::gameSeconds();
    shown = std::exchange(coming, {});
}

void Backdrop::extendShown(const Rect& view)
{
    // A zoom out is filled with tiles of the old scale, as long as there aren't too many of them.
    if (lastScale * 2.1f > shown->scale()) shown->order(view);
    // The ring of two tiles around the view is ordered only when the view itself is complete, so
    // it doesn't compete with visible tiles.
    if (sharp) shown->order(view, tilesAhead);
    shown->forgetFarFrom(view);
}

// The coarse sheet is painted while the workers have nothing better to do.
void Backdrop::paintCoarseSheet(const Rect& view)
{
    if (!coarse) coarse = sheetAt(coarseScale);
    if (!coarse->showsFog(currentFog())) coarse = coarse->withFog(currentFog());
    if (!shown || !shown->covers(view)) coarse->order(view);
    // sharp implies that there is a shown sheet, so testing it first also guards the call on
    // shown. The whole world is ordered only when both sheets are idle.
    if (!sharp || shown->isBusy() || coarse->isBusy()) return;
    coarse->order(terrain->chart.worldArea());
}

void Backdrop::drawSheets(Canvas& canvas, const Transform2& toPixels, const Rect& view)
{
    // From the bottom up: the sea's colour if even the coarse sheet has gaps, then the coarse
    // sheet, then the shown one.
    if (!shown || !shown->covers(view)) {
        if (!coarse->covers(view)) canvas.fill(canvas.visible(), Color::hex(terrain->chart.sea().deep));
        coarse->draw(canvas, toPixels, view, {.hiddenBy = shown.get()});
    }
    if (shown) shown->draw(canvas, toPixels, view, {});

    // The old sheet lies over the new one and loses its alpha: 0.25 seconds after the change it is
    // at 0.5, and after 0.5 seconds it is released.
    const auto faded = static_cast<float>((Clock::gameSeconds() - fadeBeganAt) / fogFadeSeconds);
    if (faded >= 1) fading.reset();
    if (fading) fading->draw(canvas, toPixels, view, {.sameAs = shown.get(), .alpha = ramp(1, 0, faded)});
}

}
