/*
 * Tests what ends up on the screen, and how text is laid out. The drawing tests open a headless
 * window of 400 by 300, draw pictures on its canvas and read single pixels back. Behind a draw
 * call, a picture's texture may be painted at once, adapted from another one or left to a worker,
 * so several tests draw over many frames or wait with MainThread::settle before they look again.
 * The text tests need no window: they compare lines, sizes and pieces of a TextLayout, or the rows
 * of a font's mask.
 */
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/text.h"
#include "engine/draw/art.h"
#include "engine/draw/hurry.h"
#include "engine/draw/model.h"
#include "engine/draw/texture_store.h"
#include "engine/draw/window.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <cmath>
#include <future>

namespace quarrytide {
namespace {

// The fill reaches 2 units beyond the box, so that the soft edge of the shape lies outside and the
// picture has its full color up to the rim.
Own<Picture> plainPicture(unsigned rgb, Vector2 size = {10, 10})
{
    return Picture::painted(
        "plain", size, [rgb](Painter& p) { p.fill(Shape::box(p.box()).grown(2), Color::hex(rgb)); });
}

class DrawTest : public testing::Test {
protected:
    // Packed as alpha, red, green, blue, from the highest byte down.
    static constexpr unsigned red = 0xffff0000, green = 0xff00ff00, blue = 0xff0000ff, black = 0xff000000;

    void SetUp() override
    {
        Window::open({.width = 400, .height = 300, .headless = true});
        // Opaque black is what a pixel shows wherever nothing was drawn.
        canvas().clear({0, 0, 0, 1});
    }
    void TearDown() override { Window::close(); }
    Canvas& canvas() { return Window::canvas(); }
    // Counted like everything on the screen: from the bottom left.
    static unsigned pixel(int x, int y) { return Window::canvas().read().at(x, 299 - y); }
    // The green channel alone, bits 8 to 15: 255 for the green above, 0 for black.
    static int light(int x, int y) { return static_cast<int>(pixel(x, y) >> 8 & 255); }
};

// Its distances are worked out from a single edge.
TEST(Shapes, AStarIsThePolygonOfItsCorners)
{
    const Vector2 centre{20, 30};
    for (const int points : {4, 5, 12}) {
        std::vector<Vector2> corners;
        for (int i = 0; i < 2 * points; ++i) {
            // Corners alternate between tip and notch, beginning straight up. Five points make ten
            // corners, 36 degrees apart.
            const float angle = radians(180 * static_cast<float>(i) / static_cast<float>(points));
            // The rounding of 2 is added around the corners, so they lie that much further in than
            // the star's radii: 40 - 2 = 38 and 15 - 2 = 13.
            corners.push_back(centre + Vector2{std::sin(angle), std::cos(angle)} * (i % 2 ? 13.0f : 38.0f));
        }
        const Shape star = Shape::star(centre, 40, 15, points, 2), polygon = Shape::polygon(corners, 2);
        EXPECT_NEAR(star.bounds().x, polygon.bounds().x, 0.001);
        EXPECT_NEAR(star.bounds().height, polygon.bounds().height, 0.001);
        // Reaches 50 to each side of the centre, so points inside and well outside the star are
        // compared.
        for (float x = -30; x < 70; x += 3.3f)
            for (float y = -20; y < 80; y += 3.7f)
                ASSERT_NEAR(star.distance({x, y}), polygon.distance({x, y}), 0.001) << points << ' ' << x << ' ' << y;
    }
}

TEST_F(DrawTest, PicturesStandWhereTheyArePut)
{
    const auto halves = Picture::painted("halves", {10, 10}, [](Painter& p) {
        p.fill(Shape::box({0, 0, 10, 5}), Color::hex(0x00ff00));
        p.fill(Shape::box({0, 5, 5, 5}), Color::hex(0xff0000));
        p.fill(Shape::box({5, 5, 5, 5}), Color::hex(0x0000ff));
    });
    // Scaled by 4 across and 2 up: green fills y from 50 to 60, and above it red ends and blue
    // begins at x = 120.
    canvas().draw(*halves, {100, 50, 40, 20});
    EXPECT_EQ(pixel(105, 53), green);
    EXPECT_EQ(pixel(105, 65), red);
    EXPECT_EQ(pixel(135, 65), blue);
    for (const auto& [x, y] : {std::pair{98, 60}, {141, 60}, {120, 48}, {120, 71}}) EXPECT_EQ(pixel(x, y), black);

    canvas().draw(*halves, {200, 50, 40, 20}, {.mirroredX = true});
    EXPECT_EQ(pixel(205, 65), blue);
    // The three pairs are where one unit to the right goes, where one unit up goes, and where the
    // origin lies. Here x = 340 - 4 * 8.75 = 305, which is in the blue half.
    canvas().draw(*halves, Rect{0, 0, 10, 10}, {{-4, 0}, {0, 2}, {340, 50}}); // mirrored by its place
    EXPECT_EQ(pixel(305, 65), blue);
    canvas().draw(*halves, {200, 100, 40, 20}, {.shown = {0, 0, 0.5f, 1}});
    // Only the left half is shown, in its usual place and not stretched: it ends at x = 220.
    EXPECT_EQ(pixel(215, 115), red);
    EXPECT_EQ(pixel(225, 115), black);
    canvas().draw(*halves, Rect{-5, -5, 10, 10}, {{0, 4}, {-4, 0}, {100, 200}}); // a quarter turn to the left
    // From the centre (100, 200) this pixel is 10 left and 10 down. With right as (0, 4) and up as
    // (-4, 0) that is the picture's point (-2.5, 2.5), the upper left, so red.
    EXPECT_EQ(pixel(90, 190), red);
    EXPECT_EQ(pixel(90, 210), blue);
    EXPECT_EQ(pixel(110, 200), green);
}

// While a look changes, a texture is adapted; once it stands still, the picture is painted for it. Nobody may see it.
// A picture that keeps turning is never painted anew: its texture is turned, however big it is.
TEST_F(DrawTest, BigPicturesTurn)
{
    constexpr int size = 1400;
    const auto halves = Picture::painted("halves", {10, 10}, [](Painter& p) {
        p.fill(Shape::box({0, 0, 10, 5}), Color::hex(0x00ff00));
        p.fill(Shape::box({0, 5, 10, 5}), Color::hex(0xff0000));
    });
    int wrong = 0;
    for (const float angle : {0.3f, 0.9f, 2.4f}) {
        const Vector2 right{std::cos(angle), std::sin(angle)}, up{-right.y, right.x};
        // Captured, since the turned square with sides of 1000 pixels is far bigger than the
        // window.
        const Pixels seen = canvas().capture(size, size,
            [&] { canvas().draw(*halves, Rect{-5, -5, 10, 10}, {right * 100, up * 100, {size / 2, size / 2}}); });
        for (int y = 5; y < size; y += 10)
            for (int x = 5; x < size; x += 10) {
                // Rows of the captured pixels count from the top, while up points upwards, so y is
                // turned round here.
                const Vector2 off{static_cast<float>(x - size / 2), static_cast<float>(size - 1 - y - size / 2)};
                // Projecting the pixel on the picture's own axes undoes the turn, so the expected
                // color follows from two signs and a distance.
                const float along = off.x * right.x + off.y * right.y, above = off.x * up.x + off.y * up.y;
                const float edge = std::max(std::abs(along), std::abs(above)) - 500;
                // Within 4 pixels of the rim or of the seam between the halves a blend is allowed.
                // The seam counts only inside the square; outside there is nothing to blend.
                if (std::abs(edge) < 4 || (std::abs(above) < 4 && edge < 0)) continue; // between two colors
                wrong += seen.at(x, y) != (edge > 0 ? 0 : above > 0 ? red : green);
            }
    }
    EXPECT_EQ(wrong, 0);
}

TEST_F(DrawTest, ChangingAndSettledPicturesLookAlike)
{
    const auto picture = plainPicture(0x808080);
    const struct {
        Drawing drawing;
        // What the look gives for 0x80 over black: half the tint or half the opacity makes 0x40, a
        // tint of 2 stops at 0xff. Grey is taken before the tint, or the last one could not have a
        // green of 0.
        unsigned seen;
    } cases[] = {
        {{.color = {1, 0.5f, 0, 1}}, 0xff804000},
        {{.color = {2, 1, 1, 1}}, 0xffff8080},
        {{.color = {1, 1, 1, 0.5f}}, 0xff404040},
        {{.color = {1, 0, 1, 1}, .grey = true}, 0xff800080},
    };
    // Four frames with the same look cover both ways of showing it, the adapted texture and the
    // one painted for it. No frame may differ by more than 2 in a channel.
    for (const auto& [drawing, seen] : cases)
        for (int frame = 0; frame < 4; ++frame) {
            canvas().clear({0, 0, 0, 1});
            // The plain look is drawn first, so there is a texture that the tinted one can be
            // adapted from.
            canvas().draw(*picture, {10, 10, 30, 30});
            canvas().draw(*picture, {50, 10, 30, 30}, drawing);
            for (int shift = 0; shift <= 16; shift += 8)
                EXPECT_NEAR(pixel(60, 20) >> shift & 255, seen >> shift & 255, 2) << "frame " << frame;
            canvas().present();
        }
}

// Whatever unfolds has a new size in each frame, so that no texture fits it.
TEST_F(DrawTest, WhatUnfoldsInOneDirectionShowsItsDetails)
{
    // A new picture on each call, so that the wide and the high one do not share their textures.
    const auto halves = [] {
        return Picture::painted("halves", {10, 10}, [](Painter& p) {
            p.fill(Shape::box({0, 0, 5, 10}), Color::hex(0xff0000));
            p.fill(Shape::box({5, 0, 5, 10}), Color::hex(0x0000ff));
            p.fill(Shape::box({0, 4, 10, 2}), Color::hex(0x00ff00));
        });
    };
    const auto wide = halves(), high = halves();
    // Lengths run 1, 4, 7 up to 100. The 99 drawn afterwards is not among them, so it too is a
    // size seen for the first time.
    for (int length = 1; length <= 100; length += 3) {
        canvas().draw(*wide, {10, 10, static_cast<float>(length), 100});
        canvas().draw(*high, {150, 10, 100, static_cast<float>(length)});
        canvas().present();
    }
    canvas().draw(*wide, {10, 10, 99, 100});
    canvas().draw(*high, {150, 10, 100, 99});
    EXPECT_EQ(pixel(30, 30), red);
    EXPECT_EQ(pixel(90, 30), blue);
    EXPECT_EQ(pixel(170, 30), red);
    // 50 of 99 pixels up is about 5 of the picture's 10 units, inside the green stripe from 4 to
    // 6. A texture kept from a very low size would have lost it.
    EXPECT_EQ(pixel(170, 60), green);
    EXPECT_EQ(pixel(230, 30), blue);
}

TEST_F(DrawTest, ClipsHideWhatLiesOutside)
{
    const auto picture = plainPicture(0x00ff00);
    // First the clip's rectangle, then the width of its soft border: none across, 20 pixels up and
    // down.
    canvas().pushClip({{100, 100, 100, 100}, {0, 20}});
    canvas().draw(*picture, {50, 50, 300, 200});
    for (const auto& [x, y] : {std::pair{98, 150}, {201, 150}, {150, 98}, {150, 201}}) EXPECT_EQ(light(x, y), 0);
    EXPECT_EQ(light(101, 150), 255); // hard to the sides, soft above and below
    EXPECT_EQ(light(198, 150), 255);
    // 10 pixels into a border of 20 gives half the light, and 5 pixels from the upper edge a
    // quarter.
    EXPECT_NEAR(light(150, 110), 128, 20);
    EXPECT_NEAR(light(150, 195), 64, 20);

    canvas().pushClip({{0, 0, 150, 300}, {}}); // both clips hold
    // Clearing is not bound by the clips: x = 160 is outside the second one and was green before,
    // yet it must be black below.
    canvas().clear({0, 0, 0, 1});
    canvas().draw(*picture, {50, 50, 300, 200});
    EXPECT_EQ(light(140, 150), 255);
    EXPECT_EQ(light(160, 150), 0);
    EXPECT_EQ(light(90, 150), 0);
    canvas().popClip();
    canvas().popClip();
    canvas().draw(*picture, {50, 50, 300, 200});
    EXPECT_EQ(light(60, 60), 255);
}

TEST_F(DrawTest, CornersKeepTheirSizeAndTilesRepeat)
{
    Pixels pixels(6, 6, green);
    // A green tile of 6 by 6 with a red rim one pixel wide, the width also given as the border
    // when the picture is made.
    for (int i = 0; i < 6; ++i) pixels.at(i, 0) = pixels.at(i, 5) = pixels.at(0, i) = pixels.at(5, i) = red;
    const auto frame = Picture::of("frame", pixels, {1, 1, 1, 1});
    // The rim keeps its one pixel while the middle stretches. Scaled as a whole it would be 10
    // pixels wide, and x = 12 would be red.
    canvas().draw(*frame, {10, 10, 60, 40}, {.mode = PictureMode::Sliced});
    EXPECT_EQ(pixel(10, 30), red);
    EXPECT_EQ(pixel(69, 30), red);
    EXPECT_EQ(pixel(12, 12), green);
    EXPECT_EQ(pixel(67, 47), green);

    canvas().draw(*frame, {100, 10, 18, 12}, {.mode = PictureMode::Tiled});
    // 18 by 12 holds three tiles across and two up, so red columns meet where one tile ends and
    // the next begins: 105 and 106, 111 and 112.
    for (const int x : {100, 105, 106, 111, 112, 117}) EXPECT_EQ(pixel(x, 13), red);
    EXPECT_EQ(pixel(108, 13), green);
}

TEST_F(DrawTest, TexturesStayWithinTheirLimit)
{
    TextureStore::setLimit(1 << 20);
    std::vector<Own<Picture>> pictures;
    for (int i = 0; i < 60; ++i) {
        pictures.push_back(plainPicture(0x00ff00));
        canvas().draw(*pictures.back(), {0, 0, 100, 100}); // 40 kB each
        canvas().present();
    }
    // 60 textures of 40,000 bytes would be 2.4 million, so old ones must have gone. The limit may
    // be passed by less than two textures.
    EXPECT_LT(TextureStore::used(), (1 << 20) + 80'000);
    canvas().clear({0, 0, 0, 1});
    canvas().draw(*pictures.front(), {0, 0, 100, 100}); // painted again
    EXPECT_EQ(pixel(50, 50), green);
    // Textures go with their pictures, so nothing may be left in the account.
    pictures.clear();
    EXPECT_EQ(TextureStore::used(), 0);
}

TEST_F(DrawTest, APictureThatLosesOnlyAThinRimKeepsEachPixelInItsPlace)
{
    Pixels pixels(200, 200);
    // Each pixel holds its own row and column, so a shift by a single pixel would show in the
    // comparison.
    for (int y = 3; y < 198; ++y)
        for (int x = 2; x < 196; ++x) pixels.at(x, y) = 0xff000000 | static_cast<uint32_t>(y << 8 | x);
    const Pixels left = TextureStore::trimmed(pixels).texels;
    // 194 by 195 pixels are filled. One clear pixel is kept on each side, which makes 196 by 197,
    // starting at column 1 and row 2.
    EXPECT_EQ(std::pair(left.width, left.height), std::pair(196, 197));
    EXPECT_TRUE(left.data == pixels.part(1, 2, 196, 197).data);
}

TEST_F(DrawTest, TransparentMarginsAndSizesLeftBehindTakeNoMemory)
{
    const auto dot = Picture::painted(
        "dot", {100, 100}, [](Painter& p) { p.fill(Shape::box({70, 10, 10, 20}), Color::hex(0x00ff00)); });
    canvas().draw(*dot, {0, 0, 100, 100});
    // Four bytes a pixel, for the 10 by 20 box with one clear pixel around it; the other margins
    // are not stored.
    EXPECT_EQ(TextureStore::used(), 4 * 12 * 22);

    // The part that is left stays in its place, also in a passing size and while the picture turns.
    canvas().draw(*dot, {100, 0, 140, 140});
    canvas().draw(*dot, Rect{0, 0, 100, 100}, {{0, 1}, {-1, 0}, {100, 150}});
    // At 1.4 times its size from x = 100, the box covers x from 198 to 212 and y from 14 to 42.
    // Turned, it covers x from 70 to 90 and y from 220 to 230. The points here lie inside, those
    // of the next line just outside.
    for (const auto& [x, y] : {std::pair{75, 20}, {200, 16}, {210, 40}, {80, 225}}) EXPECT_EQ(pixel(x, y), green) << x;
    for (const auto& [x, y] : {std::pair{68, 20}, {195, 16}, {210, 45}, {80, 235}}) EXPECT_EQ(pixel(x, y), black);

    // Long enough for the textures of the earlier sizes to be dropped. At half size the box is 5
    // by 10, which with its margin makes 7 by 12.
    for (int frame = 0; frame < 200; ++frame) {
        canvas().draw(*dot, {0, 0, 50, 50});
        canvas().present();
    }
    EXPECT_EQ(TextureStore::used(), 4 * 7 * 12);
}

TEST_F(DrawTest, AWorkerPaintsWhatIsNotInViewYet)
{
    std::vector<bool> onMainThread;
    const auto picture = Picture::painted("far", {10, 10}, [&](Painter& p) {
        onMainThread.push_back(MainThread::isCurrent());
        p.fill(p.box(), [](Vector2 point) { return Color::hex(point.x < 5 ? 0xff0000 : 0x00ff00); });
    });
    // x = 1000 is beyond the window's 400, so there is no hurry and the painting can go to a
    // worker.
    canvas().draw(*picture, {1000, 0, 40, 40});
    // The painter writes to a local vector from another thread, so it may only be read once the
    // workers have settled.
    ASSERT_TRUE(MainThread::settle(WorkKind::Worker, 60'000));
    canvas().draw(*picture, {0, 0, 40, 40});
    // One entry, and not from the main thread: drawing it in view used the finished texture and
    // did not paint again.
    EXPECT_THAT(onMainThread, testing::ElementsAre(false));
    EXPECT_EQ(pixel(19, 20), red);
    EXPECT_EQ(pixel(20, 20), green);
    Workers::stop();
}

TEST_F(DrawTest, AFastZoomLeavesWhatAFrameHasNoTimeForToTheWorkers)
{
    std::vector<Own<Picture>> pictures;
    for (int i = 0; i < 12; ++i) pictures.push_back(plainPicture(0x00ff00));
    const auto drawAll = [&] {
        // Four columns and three rows fill the window. i / 4 is a whole number before it is
        // multiplied, so picture 11 stands at (300, 200).
        for (int i = 0; i < 12; ++i) canvas().draw(*pictures[i], {i % 4 * 100.0f, i / 4 * 100.0f, 100, 100});
    };
    canvas().setZoom(Canvas::Zoom::Fast);
    drawAll();
    EXPECT_EQ(pixel(50, 50), green);
    // In a fast zoom the first picture is still painted within the frame, but the last has to wait
    // and leaves its place empty.
    EXPECT_EQ(pixel(350, 250), black);

    ASSERT_TRUE(MainThread::settle(WorkKind::Worker, 60'000));
    drawAll();
    EXPECT_EQ(pixel(350, 250), green);
    Workers::stop();
}

TEST_F(DrawTest, AModelIsNeverRenderedOnTheMainThread)
{
    std::vector<bool> onMainThread;
    const auto render = [&] {
        Model().render({0, 0, 4, 4}, 1);
        onMainThread.push_back(MainThread::isCurrent());
    };
    // Runs render once and keeps the result for later paintings. The painter below refers to it,
    // so it has to live as long as that picture.
    SlowOnce master;
    const auto ofMaster = Picture::painted("master", {10, 10}, [&](Painter& p) {
        master.ensure(render);
        p.fill(Shape::box(p.box()), Color::hex(0x00ff00));
    });
    // Without a master, each painting of this picture renders the model again.
    const auto bare = Picture::painted("bare", {10, 10}, [&](Painter& p) {
        render();
        p.fill(Shape::box(p.box()), Color::hex(0xff0000));
    });

    for (const auto& [picture, color] : {std::pair{ofMaster, green}, {bare, red}}) {
        const auto draw = [&] { canvas().draw(*picture, {0, 0, 40, 40}); };
        canvas().clear({0, 0, 0, 1});
        if (picture == bare) canvas().paintAhead(draw);
        draw();
        draw();
        // Drawn twice and still empty: the canvas waits for the worker rather than render here,
        // and isWaitingForPictures says so.
        EXPECT_EQ(pixel(20, 20), black);
        EXPECT_TRUE(Canvas::isWaitingForPictures());
        ASSERT_TRUE(MainThread::settle(WorkKind::Worker, 60'000));
        draw();
        EXPECT_EQ(pixel(20, 20), color);
        EXPECT_FALSE(Canvas::isWaitingForPictures());
    }

    // The master serves other looks at once. Without one, the picture that there is stands in.
    canvas().draw(*ofMaster, {100, 0, 40, 40}, {.mirroredX = true});
    canvas().draw(*bare, {200, 0, 100, 100});
    // Mirroring needs a new painting but no new rendering, so it is there in the same frame. The
    // bare picture would have to render again for its new size, so the smaller texture is
    // stretched meanwhile.
    EXPECT_EQ(pixel(120, 20), green);
    EXPECT_EQ(pixel(280, 80), red);
    ASSERT_TRUE(MainThread::settle(WorkKind::Worker, 60'000));
    // Three renderings: one for the master, and two for the bare picture in its sizes of 40 and
    // 100.
    EXPECT_THAT(onMainThread, testing::ElementsAre(false, false, false));
    Workers::stop();
}

TEST(Workers, PaintingsHoldUpNoOtherJob)
{
    // A painting that does not end until the future is set, and so blocks whichever thread takes
    // it.
    struct EndlessPainting : Job {
        std::shared_future<void> end;
        void work() override { end.wait(); }
        void finish() override { }
    };
    std::promise<void> end;
    const auto ended = end.get_future().share();
    for (int i = 0; i < 30; ++i) {
        auto painting = std::make_unique<EndlessPainting>();
        painting->end = ended;
        Workers::startPainting(std::move(painting));
    }
    // This job is what releases the paintings. If they could occupy all the workers it would never
    // start, and settle would run out of time and return false.
    const Task<> save = onWorker([&end] { end.set_value(); });
    EXPECT_TRUE(MainThread::settle(WorkKind::Worker, 60'000));
    EXPECT_TRUE(save.done());
    Workers::stop();
}

TEST_F(DrawTest, ReadyTilesLeaveNoGapAndOutliveTheWindow)
{
    const auto tile = Picture::ready("tile", Pixels(8, 8, green));
    for (int window = 0; window < 2; ++window) {
        // 20 tiles of 10.4 make 208 pixels, and most of their edges fall between two pixels, at
        // 10.4 or 20.8 for instance. A blended edge there would let the black through.
        for (int i = 0; i < 20; ++i)
            canvas().draw(*tile, {10.4f * static_cast<float>(i), 0, 10.4f, 10}, {.seamless = true});
        // Read directly, so counted from the top: row 295 is 4 pixels above the bottom, inside the
        // tiles.
        const Pixels row = canvas().read().part(0, 295, 208, 1);
        EXPECT_THAT(row.data, testing::Each(green));
        // Opens the window anew while the tile lives on, so the second round has to draw it
        // without the first window's texture.
        SetUp();
    }
}

TEST_F(DrawTest, CapturesKeepTheirTransparency)
{
    const Pixels taken = canvas().capture(100, 80, [&] {
        canvas().draw(*plainPicture(0x00ff00), {10, 10, 40, 40});
        canvas().draw(*plainPicture(0x00ff00), {60, 10, 30, 40}, {.color = {1, 1, 1, 0.5f}});
    });
    EXPECT_EQ(taken.at(5, 40), 0);
    EXPECT_EQ(taken.at(20, 60), green);
    EXPECT_NEAR(taken.at(70, 60) >> 24, 128, 2);
    // The color is not darkened by the opacity: half transparent green still has a green of 255,
    // and only the alpha is 128.
    EXPECT_NEAR(taken.at(70, 60) >> 8 & 255, 255, 4);
    // Drawing into a capture leaves the window itself untouched.
    EXPECT_EQ(pixel(20, 20), black);
}

TEST_F(DrawTest, MissingPicturesAreNamedOnceAndSeen)
{
    std::vector<std::string> lines;
    const int sink = addLogSink([&](LogLevel, const std::string& line) { lines.push_back(line); });
    EXPECT_FALSE(Art::find("no such picture"));
    const auto placeholder = Art::get("no such picture");
    EXPECT_EQ(Art::get("no such picture"), placeholder);
    // The sink writes to a local vector, so it must be gone before the test ends.
    removeLogSink(sink);
    // One line for a find and two gets of the same name.
    EXPECT_THAT(lines, testing::ElementsAre(testing::HasSubstr("no such picture")));
    canvas().draw(*placeholder, {0, 0, 50, 50});
    EXPECT_NE(pixel(25, 10), black);
}

// ---- Text ---------------------------------------------------------------------------------------------------------

TEST(TextTest, WrapsAndShrinksIntoItsBox)
{
    const std::string text = "Three equal things become something better";
    const auto wide = TextLayout::of(text, {.size = 30}, {2000, 100});
    EXPECT_EQ(wide.lines, 1);
    EXPECT_EQ(wide.fontSize, 30);
    // Half the width with plenty of height: the text wraps and keeps its size.
    const auto narrow = TextLayout::of(text, {.size = 30}, {wide.size.x / 2, 400});
    EXPECT_GE(narrow.lines, 2);
    EXPECT_EQ(narrow.fontSize, 30);
    EXPECT_LE(narrow.size.x, wide.size.x / 2);
    // Half the width and the height of one line: wrapping alone cannot fit, so the font shrinks.
    const auto small = TextLayout::of(text, {.size = 30}, {wide.size.x / 2, wide.size.y});
    EXPECT_LT(small.fontSize, 30);
    EXPECT_LE(small.size.y, wide.size.y * 1.05f);
    EXPECT_EQ(TextLayout::of(text, {.size = 30.9f}, {wide.size.x + 1, wide.size.y}).fontSize, 30);
    const auto clamped =
        TextLayout::of(text, {.size = 30, .overflow = Overflow::Clamp}, {wide.size.x / 3, 2 * wide.size.y});
    // A third of the width would need at least three lines at this size; clamping keeps the two
    // that fit.
    EXPECT_EQ(clamped.lines, 2);
    const auto free = TextLayout::of("Unbreakable", {.size = 30, .overflow = Overflow::Free}, {60, 0});
    EXPECT_GE(free.lines, 2); // a long word is cut
    EXPECT_LE(free.size.x, 60);
    EXPECT_EQ(TextLayout::of("a\n\nb", {}, {}).lines, 3);
    // The groups of a number stay together, even in a box far too narrow for them at size 30.
    EXPECT_EQ(TextLayout::of("12 500 000", {.size = 30}, {60, 200}).lines, 1);
    EXPECT_EQ(TextLayout::of("", {}, {}).size, Vector2());
}

TEST(TextTest, CentredLinesAreAboutEquallyLong)
{
    const auto widthOf = [](const std::string& text, TextAlign align, float room) {
        return TextLayout::of(text, {.size = 30, .align = align}, {room, 400}).size.x;
    };
    // Six words where five fit: set to the left they break 5 and 1, centred they break 3 and 3.
    // The widest line is therefore that of five words or of three.
    const float half = widthOf("one one one", TextAlign::Left, 2000);
    const float allButOne = widthOf("one one one one one", TextAlign::Left, 2000);
    EXPECT_FLOAT_EQ(widthOf("one one one one one one", TextAlign::Center, allButOne + 1), half);
    EXPECT_FLOAT_EQ(widthOf("one one one one one one", TextAlign::Left, allButOne + 1), allButOne);
}

TEST(TextTest, JapaneseLinesEndWithAPhrase)
{
    const auto linesOf = [](const std::string& text, float room) {
        std::vector<std::string> lines;
        float baseline = 0;
        for (const auto& piece : TextLayout::of(text, {.size = 30, .align = TextAlign::Left}, {room, 400}).pieces) {
            // Pieces carry no line number; a new baseline marks a new line.
            if (lines.empty() || piece.baseline != baseline) lines.emplace_back();
            lines.back() += piece.text;
            baseline = piece.baseline;
        }
        return lines;
    };
    using testing::ElementsAre;
    // 310 has room for ten letters of 30. Filled up, the first line would take one letter of the
    // next word; it stops after nine, at the end of the phrase.
    EXPECT_THAT(linesOf("住民のお金を集めてボーナスを受け取ろう", 310),
        ElementsAre("住民のお金を集めて", "ボーナスを受け取ろう"));
    EXPECT_THAT(linesOf("エネルギー", 100), ElementsAre("エネル", "ギー")); // Too long for a line of its own.
}

TEST(TextTest, CodesColorTheText)
{
    // Writes each piece as text, color with the alpha first, an underscore if underlined, and the
    // size.
    const auto pieces = [](const std::string& text, TextStyle style) {
        std::string all;
        for (const auto& piece : TextLayout::of(text, style, {}).pieces)
            all += fmt::format(
                "{}={:08x}{}@{} ", piece.text, packed(piece.color), piece.underlined ? "_" : "", piece.size);
        return all;
    };
    const Color tint{0.5f, 0.5f, 0.5f, 1};
    // Colors are stacked: the first [-] returns from green to red, the second to the style's own
    // white. The last two digits of [00ff0080] are the opacity, which comes first in the packed
    // color.
    EXPECT_EQ(pieces("a[ff0000]b[00ff0080]c[-]d[-]e", {.size = 10}),
        "a=ffffffff@10 b=ffff0000@10 c=8000ff00@10 d=ffff0000@10 e=ffffffff@10 ");
    // Between [c] and [/c] the tint is left out, so b is white. Brackets that are no code stay in
    // the text.
    EXPECT_EQ(pieces("a[c]b[/c][u]c[/u] [x] [12]", {.size = 10, .color = tint}),
        "a=ff808080@10 b=ffffffff@10 c=ff808080_@10 [x]=ff808080@10 [12]=ff808080@10 ");
    // 150% of 10 is 15, and a tag that is not known stays as text.
    EXPECT_EQ(pieces("<#ffc4f2><size=150%>a <size=100%><#ffffff>b <b>", {.size = 10, .codes = TextCodes::Rich}),
        "a=ffffc4f2@15 b=ffffffff@10 <b>=ffffffff@10 ");
}

TEST(TextTest, LinesBreakWithoutSpacesButKeepTheirPunctuation)
{
    const auto linesOf = [](const std::string& text, float letters) {
        const TextStyle style{.size = 10, .align = TextAlign::Left, .overflow = Overflow::Free};
        // Room for the given number of square letters and half of another, so that rounding does
        // not decide the break.
        const auto layout = TextLayout::of(text, style, {letters * 10 + 5, 0});
        std::string lines;
        // A piece at x = 0 begins a line, which is marked by a bar.
        for (const auto& piece : layout.pieces) lines += (piece.x == 0 && !lines.empty() ? "|" : "") + piece.text;
        return lines;
    };
    EXPECT_EQ(linesOf("合成三个物品", 3), "合成三|个物品");
    // A closing mark may not begin a line, so the letter before it moves down as well. In the next
    // case the opening bracket may not end one either, which leaves a line of two letters.
    EXPECT_EQ(linesOf("你好吗？很好", 3), "你好|吗？很|好");
    EXPECT_EQ(linesOf("あの「島」へ", 3), "あの|「島」|へ");
    EXPECT_EQ(linesOf("今すぐチェック", 4), "今すぐ|チェック");
    EXPECT_EQ(linesOf("Wochenend-Turnier", 7), "Wochenend-|Turnier");
}

TEST(TextTest, ATallLetterLeavesItsWordOnTheLine)
{
    const Font& font = Font::standard()->fontFor(U'Ґ');
    const auto lowestRow = [&font](const std::string& word, int outline) {
        const TextMask mask = font.mask(word, 100, outline);
        // Searched from the end, the first well covered pixel is in the lowest row. Its index
        // divided by the mask's width is that row, and taking off the baseline leaves the distance
        // below it.
        const auto last =
            std::find_if(mask.coverage.rbegin(), mask.coverage.rend(), [](int part) { return part > 128; });
        return (mask.coverage.rend() - last - 1) / mask.width - mask.baseline;
    };
    // The marks on top of the first word make its mask taller, but may not push its letters down
    // from the baseline.
    for (const int outline : {0, 4}) EXPECT_EQ(lowestRow("ҐЙн", outline), lowestRow("Гн", outline));
}

TEST(TextTest, FontsFillEachOthersGaps)
{
    const auto font = Font::standard();
    EXPECT_TRUE(font->has('a'));
    EXPECT_FALSE(font->has(U'Ж'));
    EXPECT_EQ(&font->fontFor('a'), font.get());
    EXPECT_NE(&font->fontFor(U'Ж'), font.get());
    for (const char32_t character : {U'森', U'あ', U'한', U'→'}) EXPECT_TRUE(font->fontFor(character).has(character));
    const auto layout = TextLayout::of("aЖ🪵", {}, {});
    // One piece for each font that is needed. The emoji has none, yet it stays a piece of its own,
    // with an empty font.
    ASSERT_EQ(layout.pieces.size(), 3);
    EXPECT_FALSE(layout.pieces[2].font);
    EXPECT_FALSE(Font::load("/no/such/font.ttf"));
    EXPECT_FALSE(Font::systemFiles().empty());
    // A byte that is no valid UTF-8 becomes the replacement character, and the rest survives the
    // way there and back.
    EXPECT_EQ(utf8(characters("aЖ森🪵\xff")), "aЖ森🪵\uFFFD");
}

}
}
