/*
 * Paints a perspective view of the board's ground, with sky, scenery and fog, into a Painter.
 * Landscape::paint builds a LandscapePainter, whose constructor charts the lands once and from
 * that fixes sea level and horizon. Then sky, ground and figures are painted, so that later things
 * cover what lies behind them. onPicture leads from a place to the picture and groundAt from the
 * picture back to the ground, so both must keep to the same perspective. Renderings of models and
 * fog are kept for reuse without haze or light, which depend on where each one stands.
 */
#include "world/art/island/landscape.h"

#include "engine/draw/hurry.h"
#include "engine/draw/model_renderer.h"
#include "engine/draw/painter.h"
#include "engine/draw/picture.h"
#include "world/art/island/fog_art.h"
#include "world/art/island/ground_colors.h"
#include "world/art/island/ground_math.h"
#include "world/art/island/island_chart.h"

#include <map>
#include <tuple>

namespace quarrytide {

namespace {
// A cell is 100 model units wide and so takes 100 * 0.02 = 2 flat points on the chart.
constexpr float flatPerModelUnit = 0.02f;
constexpr float heightPerFlatShift = 0.707107f; // A cliff's height is given by how far it shifts the sea on the board.
constexpr float pictureUnitsPerModelUnit = ModelRenderer::pictureUnitsPerModelUnit;
constexpr float chartedAway = 70; // in flat points; there is only open sea beyond

// The chart's features point into plans, so the caller must keep that vector alive and unchanged
// as long as the chart is in use.
IslandChart chartOf(const Landscape& land, std::vector<CoastFeature>& plans)
{
    IslandChart::Island island{land.climate, {}, {}};
    // Room for all plans comes first: if push_back had to move them, the features made before
    // would point to freed memory.
    plans.reserve(land.lands.size());
    for (const auto& [kind, middle, radius] : land.lands) {
        const Vector2 flat = middle * flatPerModelUnit, board = boardOfFlat(flat);
        plans.push_back({.kind = kind, .radius = radius * flatPerModelUnit});
        island.features.push_back({&plans.back(), flat});
        if (kind == CoastFeature::Kind::Headland) island.blocks.push_back({board.x, board.y, 0, 0});
    }
    // With the eye 1000 away, near is 14 and aside 44. The chart then reaches from 44 left to 44
    // right, and from 14 before the middle to 70 beyond it.
    const float near = 0.7f * land.eye.distance * flatPerModelUnit, aside = 30 + near;
    return {*land.sea, std::move(island), {-aside, -near, 2 * aside, near + chartedAway}};
}

class LandscapePainter {
public:
    LandscapePainter(const Landscape& land, Painter& painter)
        : land(land)
        , painter(painter)
        , chart(chartOf(land, plans))
        , seaLevel(-chart.sea().cliffHeight * heightPerFlatShift / flatPerModelUnit)
        , size(painter.size())
        , horizon(land.eye.foot + land.eye.zoom * land.eye.height)
        , pixelsPerUnit(1 / painter.pixelSize())
    {
        // The paths are smoothed once, because withPaths runs through their points for every pixel
        // it colours.
        for (const auto& [points, width] : land.paths) paths.push_back({smoothed(points), width});
    }

    void paint()
    {
        // The sky must come first: the ground then covers its overlap at the horizon and whatever
        // of a cloud hangs below that.
        paintSky();
        painter.fill(Rect{0, 0, size.x, horizon}, [this](Vector2 point) { return groundAt(point); });
        paintFigures();
    }

private:
    struct Rendering { // of a figure, at the largest scale in which the landscape needs it
        Rect area; // in the model's picture units
        float scale = 0; // pixels for such a unit
        Pixels shadow, body; // premultiplied
    };

    // Size shrinks with the distance from the eye: with a zoom of 1.9 and the eye 1000 away, a
    // thing 1000 beyond the middle gets 0.95. A place must lie before the eye, so away has to stay
    // above -distance.
    float zoomAt(float away) const { return land.eye.zoom * land.eye.distance / (land.eye.distance + away); }
    Vector2 onPicture(Vector2 place, float height) const
    {
        // In the middle, at height 0, this gives horizon - zoom * height, which is just the eye's
        // foot.
        const float zoom = zoomAt(place.y);
        return {size.x / 2 + zoom * place.x, horizon - zoom * (land.eye.height - height)};
    }

    // How much of a thing's own colour the air has taken.
    float hazeAt(float away) const { return away <= 0 ? 0 : 1 - std::exp2(-away / land.weather.sight); }

    // ---- Sky and ground ----

    // The air is brightest under the sun, which stands on the left.
    Color airAt(float x) const
    {
        return Color::hex(land.weather.horizon)
            .mixedWith(Color::hex(0xfffbe4), land.weather.sunshine * ramp(1100, 0, std::abs(x - 460)));
    }

    void paintSky()
    {
        const Color high = Color::hex(land.weather.zenith);
        const float height = size.y - horizon;
        // The sky starts 2 units below the horizon, so that no gap shows where the ground ends.
        painter.fill(Rect{0, horizon - 2, size.x, height + 2}, [&](Vector2 point) {
            return airAt(point.x).mixedWith(high, ramp(-0.1f, 1.5f, (point.y - horizon) / height));
        });
        if (land.weather.sunshine > 0)
            for (int i = 0; i < size.x / 210; ++i) {
                // Each cloud has a strip 210 units wide to itself and is shifted within it by the
                // dice. Adding land.weather.clouds to the dice and the variant changes the whole
                // set.
                const auto dice = [&](int which) { return scatter(i, land.weather.clouds, which); };
                const float width = 90 + 150 * dice(3);
                paintCloud(i + land.weather.clouds,
                    {210 * (i + 0.7f * dice(1)), horizon + width * (0.26f + 0.3f * dice(2))}, width);
            }
    }

    void paintCloud(int variant, Vector2 at, float width)
    {
        const Vector2 frame = Vector2{FogArt::width, FogArt::height} * (width / 300);
        Pixels pixels = FogArt::cloud(variant)->pixels(below(frame.x * pixelsPerUnit), below(frame.y * pixelsPerUnit));
        pixels.premultiply();
        painter.picture(
            pixels, {at.x - frame.x / 2, at.y - frame.y / 2, frame.x, frame.y}, {.color = {1, 1, 1, 0.85f}});
    }

    // Follows the line of sight through a point of the picture down to the ground. This undoes
    // onPicture.
    Color groundAt(Vector2 point) const
    {
        const Landscape::Eye& eye = land.eye;
        const float focus = eye.zoom * eye.distance;
        // For example, 1.9 * 1000 * 225 / 427.5 = 1000 at the height of the eye's foot. The lower
        // limit of 0.2 prevents a division by zero at the horizon.
        const float distance = focus * eye.height / std::max(horizon - point.y, 0.2f);
        const Vector2 way{(point.x - size.x / 2) / focus * distance, distance};
        // A share of 1 is where the line of sight meets the high ground. It reaches the sea
        // further on: with a sea level of -45 and the eye at 225, at a share of 1.2.
        const auto placeAt = [&](float share) { return way * share - Vector2{0, eye.distance}; };
        // A pixel covers more ground from front to back than from side to side.
        const float stretched = std::min(std::sqrt(distance / eye.height), 4.0f);
        // The stretch lies between the pixel's width and its much greater depth. At a distance of
        // 1000 and a height of 225 it is about 2.1, and from 16 times the height on it stays at 4.
        const float pixelSize = distance / focus / pixelsPerUnit * stretched;

        const Vector2 high = placeAt(1), low = placeAt(1 - seaLevel / eye.height);
        Color color =
            GroundColors(chart, pixelSize * flatPerModelUnit).between(high * flatPerModelUnit, low * flatPerModelUnit);
        // A negative rim means high ground. Paths run only there, so they break off at a cliff
        // instead of running on over beach and sea.
        if (!paths.empty() && chart.rimAt(high * flatPerModelUnit) < 0) color = withPaths(color, high, pixelSize);
        // Light comes before haze, since the air's colour is not to be tinted by it. The alpha is
        // set back to 1 so that the ground stays opaque.
        return (color * land.weather.light).withAlpha(1).mixedWith(airAt(point.x), hazeAt(distance - eye.distance));
    }

    // Trodden earth with a ragged edge.
    Color withPaths(const Color& ground, Vector2 place, float pixelSize) const
    {
        float outside = 1e6f;
        for (const auto& [points, width] : paths)
            for (size_t i = 1; i < points.size(); ++i) {
                const Vector2 along = points[i] - points[i - 1], from = place - points[i - 1];
                // The clamp keeps the nearest point on the segment, which gives a path round ends
                // and closes its bends.
                const float share = std::clamp(
                    (from.x * along.x + from.y * along.y) / (along.x * along.x + along.y * along.y), 0.0f, 1.0f);
                // Negative inside the path: 20 from the centre line of a path 60 wide gives -10.
                outside = std::min(outside, quickLength(from - along * share) - width / 2);
            }
        // Where both waves are at 0.5 they add 7 + 2 - 9 = 0, so the edge wanders to either side
        // of the given width.
        outside += 14 * hills(place * 0.022f) + 4 * hills(place * 0.09f) - 9;
        const auto inside = [&](float distance) { return ramp(pixelSize, -pixelSize, distance); };
        if (outside > 8) return ground;
        const Color earth = Color::hex(0xf0d4a0).mixedWith(Color::hex(0xe0b880), ramp(-14, -3, outside));
        const Color pebbly = earth.mixedWith(Color::hex(0xd4a874), 0.7f * inside(9 * pebbles(place * 0.045f) - 1.2f));
        // The darkened strip reaches 5 units further out than the earth, which is laid over it.
        return ground.mixedWith(ground * Color{0.84f, 0.86f, 0.9f}, inside(outside - 5))
            .mixedWith(pebbly, inside(outside));
    }

    // ---- What stands on the ground ----

    void paintFigures()
    {
        struct Layer {
            float away;
            std::function<void()> paint;
        };
        std::vector<Layer> layers;
        for (const auto& figure : land.figures) layers.push_back({figure.place.y, [&] { paintFigure(figure); }});
        for (const auto& puff : land.fog) layers.push_back({puff.place.y, [&] { paintPuff(puff); }});
        // The farthest go first. At equal distance the order of insertion holds, so fog covers a
        // figure that stands level with it.
        std::ranges::stable_sort(layers, std::greater(), &Layer::away);
        for (const Layer& layer : layers) layer.paint();
    }

    float heightOfGroundAt(Vector2 place) const { return chart.rimAt(place * flatPerModelUnit) < 0 ? 0 : seaLevel; }

    void paintFigure(const Landscape::Figure& figure)
    {
        const float ground = heightOfGroundAt(figure.place);
        const Vector2 foot = onPicture(figure.place, ground);
        const float scale = zoomAt(figure.place.y) * figure.scale / pictureUnitsPerModelUnit;
        const Rendering& rendering = renderingOf(figure, scale * pixelsPerUnit, ground);
        const Rect& area = rendering.area;
        const Rect place{foot.x + area.x * scale, foot.y + area.y * scale, area.width * scale, area.height * scale};
        // The shadow fades by getting more transparent, while the body is mixed with the colour of
        // the air.
        painter.picture(rendering.shadow, place, {.color = {1, 1, 1, 1 - hazeAt(figure.place.y)}});
        painter.picture(hazy(rendering.body, place, figure.place.y), place);
    }

    // The result refers to an entry of the map, which a later call may render anew at a larger
    // scale. Use it before asking for the next one.
    const Rendering& renderingOf(const Landscape::Figure& figure, float scale, float ground)
    {
        const auto& look = figure.look;
        Rendering& known =
            renderings[{reinterpret_cast<uintptr_t>(look.build), look.rgb, figure.seed, figure.degrees, figure.isToy}];
        // A kept rendering may be enlarged by up to a quarter: one of scale 1 serves for 1.25 but
        // not for 1.3. A new entry has scale 0 and so gets rendered. Pitch is not part of the key,
        // so a reused one keeps the pitch it was made with.
        if (known.scale >= 0.8f * scale) return known;
        Model model;
        model.placed({}, 1, figure.degrees, [&] { look.build(model, look.rgb, figure.seed); });
        // The slope at which the eye looks down on the foot: 225 / 1000 gives a pitch of about
        // 12.7 degrees.
        const float below = (land.eye.height - ground) / (land.eye.distance + figure.place.y);
        const float pitch = std::atan(below) / radians(1);
        known.scale = scale;
        known.area = model.bounds(true, pitch);
        auto [shadow, body] = model.render(known.area, scale, pitch);
        known.shadow = std::move(shadow);
        // Near things get no thicker a contour than the heroes who stand before them.
        const float widest = 3 * pixelsPerUnit;
        known.body = figure.isToy ? withContour(body, Color::hex(0x3a2418, 0.92f), std::min(1.7f * scale, widest))
                                  : withContour(body, Color::hex(0x1d3a40, 0.32f), std::min(1.1f * scale, widest / 2));
        return known;
    }

    static Pixels withContour(const Pixels& body, const Color& color, float width)
    {
        // One unit of this painter is one pixel of the body, so the width of the contour counts in
        // pixels.
        Painter painter(Vector2(body.width, body.height), body.width, body.height);
        painter.picture(body, painter.box(), {.edge = color, .edgeWidth = width});
        Pixels result = painter.finish();
        result.premultiply();
        return result;
    }

    Pixels hazy(const Pixels& body, const Rect& place, float away) const
    {
        const auto pixels = [this](float units) {
            return std::max(1, static_cast<int>(std::lround(units * pixelsPerUnit)));
        };
        // Scaling comes first, so haze is worked out only for pixels that get painted. The kept
        // original stays unchanged.
        Pixels result = body.scaled(pixels(place.width), pixels(place.height));
        const float haze = hazeAt(away);
        const Color air = airAt(place.centre().x);
        for (int y = 0; y < result.height; ++y)
            for (int x = 0; x < result.width; ++x)
                if (uint32_t& pixel = result.at(x, y)) {
                    const Color own = result.color(x, y), lit = own * land.weather.light;
                    // The colours are premultiplied, so the air has to be weighted with the
                    // pixel's alpha too.
                    const Color seen = lit.mixedWith(air * own.a, haze);
                    // Light above 1 could lift a channel over its alpha, which premultiplied
                    // pixels must not have.
                    pixel = packed({std::min(seen.r, own.a), std::min(seen.g, own.a), std::min(seen.b, own.a), own.a});
                }
        return result;
    }

    void paintPuff(const Landscape::Puff& puff)
    {
        const Vector2 foot = onPicture(puff.place, heightOfGroundAt(puff.place));
        const Vector2 frame =
            Vector2{FogArt::width, FogArt::height} * (zoomAt(puff.place.y) * puff.scale / pictureUnitsPerModelUnit);
        // The place picks the picture, so puffs within the same square of 40 units share one.
        const MergePoint cell(below(puff.place.x / 40), below(puff.place.y / 40));
        const auto picture = FogArt::heavy(cell, FogArt::Height::Middle);
        Pixels& pixels = puffs[picture.get()];
        if (pixels.empty()) {
            pixels =
                picture->pixels(below(picture->size().x * pixelsPerUnit), below(picture->size().y * pixelsPerUnit));
            pixels.premultiply();
        }
        // A puff is centred on its place, also in height, whereas a figure rests on its foot.
        const Rect place{foot.x - frame.x / 2, foot.y - frame.y / 2, frame.x, frame.y};
        painter.picture(hazy(pixels, place, puff.place.y), place);
    }

    const Landscape& land;
    Painter& painter;
    // It must be declared before chart, whose initialisation fills it and whose features point
    // into it.
    std::vector<CoastFeature> plans;
    std::vector<Landscape::Path> paths;
    const IslandChart chart;
    const float seaLevel; // below the cells, so it is negative
    const Vector2 size;
    const float horizon; // from the lower edge of the picture
    const float pixelsPerUnit;
    std::map<std::tuple<uintptr_t, unsigned, int, float, bool>, Rendering> renderings;
    std::map<const Picture*, Pixels> puffs;
};
}

void Landscape::paint(Painter& painter) const
{
    // This has to come before the painter is made, because its constructor already does the
    // charting.
    Hurry::refuseSlowWork();
    LandscapePainter(*this, painter).paint();
}

}
