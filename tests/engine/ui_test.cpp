/*
 * Checks the interface widgets by what they put on a small headless canvas and by the state they
 * report. The base fixture opens the window and creates a root object with a camera, and the tests
 * hang panels, sprites and other widgets below that root. Many checks read one pixel through a
 * helper that first runs a frame, so a changed property is judged after it has been drawn.
 * Positions are in interface units from the middle of the screen with y pointing up, while presses
 * and drags at a given point use screen pixels.
 */
#include "engine/draw/window.h"
#include "engine/input/collider.h"
#include "engine/scene/camera.h"
#include "engine/spare/toggle.h"
#include "engine/ui/button.h"
#include "engine/ui/clip.h"
#include "engine/ui/dim_mask.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/grid.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/table.h"
#include "engine/ui/text_input.h"
#include "engine/ui/ui_frame.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

// A screen of 480 x 270 pixels: one is four interface units wide.
class UiTest : public GameTest {
protected:
    static constexpr unsigned black = 0x000000, red = 0xff0000, green = 0x00ff00, blue = 0x0000ff;

    // The camera on the root clears the canvas, so a spot that no widget covers reads as black and
    // not as what an earlier frame left there.
    UiTest()
    {
        Window::open({.width = 480, .height = 270, .headless = true});
        ui = SceneObject::create("UI");
        ui->addComponent<Camera>()->clears = true;
    }
    ~UiTest() override { Window::close(); }

    static Ref<Panel> panel(Ref<SceneObject> parent, int depth)
    {
        const auto panel = SceneObject::create("Panel", parent)->addComponent<Panel>();
        panel->depth = depth;
        return panel;
    }
    static Ref<Sprite> sprite(Ref<SceneObject> parent, unsigned rgb, int depth = 0, int width = 100, int height = 100)
    {
        const auto sprite = SceneObject::create("Sprite", parent)->addComponent<Sprite>();
        // The fill is white and reaches 2 beyond the picture's box, so no soft border is left and
        // the sprite shows exactly the colour it is tinted with. That lets tests compare pixels
        // for equality.
        sprite->picture =
            Picture::painted("plain", {10, 10}, [](Painter& p) { p.fill(Shape::box(p.box()).grown(2), Color{}); });
        sprite->color = Color::hex(rgb);
        sprite->depth = depth;
        sprite->setSize(width, height);
        return sprite;
    }
    // What the next frame shows at a point of the interface.
    unsigned seen(float x, float y)
    {
        // The step has to come before the read, or the canvas would still hold the frame from
        // before the test's last change. It also means that each call moves the game on by a
        // frame.
        step();
        // The rows of the picture count down from the top, so y is turned over. The point (100,
        // 92) becomes (265, 158) and is read at column 265, row 269 - 158 = 111.
        const Vector2 at{240 + x / 4, 135 + y / 4};
        return Window::canvas().read().at(static_cast<int>(at.x), 269 - static_cast<int>(at.y)) & 0xffffff;
    }
    // The shift binds tighter than the mask, so this takes the middle byte: 0x00ff00 gives 255,
    // and green at half strength about 128.
    int greenSeen(float x, float y) { return static_cast<int>(seen(x, y) >> 8 & 255); }
    static Vector2 position(Ref<Component> component) { return component->object()->localPosition(); }

    Ref<SceneObject> ui;
};

// Three rules decide what lies above: the depth of the panel, then the widget's depth within its
// panel, then age. Depth 5 on panel 1 therefore loses to depth -5 on panel 2, until the first
// panel is raised to 3.
TEST_F(UiTest, PanelsCountBeforeWidgetsAndWidgetsBeforeAge)
{
    const auto low = panel(ui, 1), high = panel(ui, 2);
    const auto first = sprite(low->object(), red, 5), second = sprite(high->object(), green, -5);
    EXPECT_EQ(seen(0, 0), green);
    low->depth = 3;
    EXPECT_EQ(seen(0, 0), red);
    second->object()->setParent(low->object());
    EXPECT_EQ(seen(0, 0), red);
    EXPECT_EQ(second->panel(), low);
    second->depth = 5; // equal: the younger one lies above
    EXPECT_EQ(seen(0, 0), green);
    sprite(ui, blue, 100); // outside any panel: below all
    EXPECT_EQ(seen(0, 0), green);
    second->object()->destroy();
    EXPECT_EQ(seen(0, 0), red);
    first->object()->setActive(false);
    EXPECT_EQ(seen(0, 0), blue);
}

TEST_F(UiTest, AlphaFadesWhatLiesBelowThroughNestedPanels)
{
    const auto outer = panel(ui, 1), inner = panel(outer->object(), 5);
    // This sprite has no area, so it shows nothing itself and only hands its alpha on to its
    // child.
    const auto group = sprite(inner->object(), black, 0, 0, 0);
    sprite(group->object(), green, 1);
    for (int frame = 0; frame < 3; ++frame) EXPECT_EQ(greenSeen(0, 0), 255);
    outer->alpha = 0.5f;
    // Several frames in a row catch an alpha that is multiplied in again with each frame, which
    // would give 128, 64, 32.
    for (int frame = 0; frame < 3; ++frame) EXPECT_NEAR(greenSeen(0, 0), 128, 2);
    group->alpha = 0.5f;
    EXPECT_NEAR(greenSeen(0, 0), 64, 2);
    inner->alpha = 0;
    EXPECT_EQ(greenSeen(0, 0), 0);
}

TEST_F(UiTest, PanelsClipWhatTheyHold)
{
    const auto outer = panel(ui, 1);
    outer->clips = true;
    outer->clipCentre = {100, 0};
    // The window covers x from 0 to 200 and y from -100 to 100. The probes below lie 8 units,
    // which is two pixels, to either side of its edges.
    outer->clipSize = {200, 200};
    const auto inner = panel(outer->object(), 5);
    sprite(inner->object(), green, 0, 800, 800);
    const std::pair<float, float> inside[] = {{8, 0}, {192, 0}, {100, 92}, {100, -92}};
    const std::pair<float, float> outside[] = {{-8, 0}, {208, 0}, {100, 108}, {100, -108}};
    for (const auto& [x, y] : inside) EXPECT_EQ(seen(x, y), green) << x << " " << y;
    for (const auto& [x, y] : outside) EXPECT_EQ(seen(x, y), black) << x << " " << y;

    outer->clipOffset = {-200, 0};
    EXPECT_EQ(seen(-100, 0), green);
    EXPECT_EQ(seen(100, 0), black);
    // The outer window now covers x from -200 to 0 and the inner one -50 to 50, which leaves -50
    // to 0 in common. So -40 shows, -60 falls outside the inner window and 40 outside the outer
    // one.
    inner->clips = true;
    inner->clipSize = {100, 1000}; // shows where both let it
    EXPECT_EQ(seen(-40, 0), green);
    EXPECT_EQ(seen(-60, 0), black);
    EXPECT_EQ(seen(40, 0), black);
    EXPECT_FALSE(outer->shows({100, 0})); // touches don't reach what is clipped away
}

TEST_F(UiTest, AnchorsHoldSidesToTheirTargets)
{
    const auto frame = sprite(ui, red, 0, 400, 200);
    frame->object()->move({50, 20});
    const auto inside = sprite(frame->object(), green);
    inside->anchors.fill(frame->object(), 10);
    inside->updateAnchors();
    EXPECT_EQ(inside->rect(), (Rect{-190, -90, 380, 180}));
    EXPECT_EQ(position(inside), Vector2());

    const auto corner = sprite(ui, green, 0, 40, 30); // the upper right corner, outside
    // The first number picks the place along the target, with 1 for its right or upper side, and
    // the second is a distance in units. The left side thus lies at 50 + 200 + 5 = 255, and half
    // the width of 40 puts the middle at 275.
    corner->anchors.left.set(frame->object(), 1, 5);
    corner->anchors.bottom.set(frame->object(), 1, 0);
    corner->anchors.update = Anchors::Update::EveryFrame;
    step();
    EXPECT_EQ(position(corner), (Vector2{50 + 200 + 5 + 20, 20 + 100 + 15}));
    frame->object()->move({0, 0});
    frame->width = 200;
    step();
    EXPECT_EQ(position(corner), (Vector2{100 + 5 + 20, 100 + 15}));
    EXPECT_EQ(inside->width, 380); // was anchored at its start only
    corner->moveBy({-30, 7}); // a slide moves the anchored rectangle, and no frame takes it back
    step();
    EXPECT_EQ(position(corner), (Vector2{95, 122}));

    const auto wide = sprite(ui, blue);
    wide->anchors.right.set(panel(ui, 1)->object(), 1, 0);
    wide->anchors.fill(panel(ui, 1)->object());
    wide->updateAnchors();
    EXPECT_EQ(wide->width, 1920);
    EXPECT_EQ(wide->height, 1080);
    // The height may now be at most half the width: 1920 x 0.5 = 960. Setting fullScreen lifts
    // that limit, and clear() has to leave the flag alone for the last check to give 1080.
    UiScreen::limitAspect(0.5f);
    wide->updateAnchors();
    EXPECT_EQ(wide->height, 960);
    wide->anchors.fullScreen = true;
    wide->anchors.clear();
    wide->updateAnchors();
    EXPECT_EQ(wide->height, 1080);
}

TEST_F(UiTest, LabelsTellTheirPrintedSizeAtOnce)
{
    const auto label = SceneObject::create("Label", ui)->addComponent<Label>();
    label->setSize(400, 100);
    label->style.size = 40;
    label->text = "Merge";
    // No frame runs between setting the text and asking for its size, so the label has to measure
    // when it is asked and not when it is drawn.
    const Vector2 small = label->printedSize();
    EXPECT_GT(small.x, 80);
    label->text = "Merge three";
    EXPECT_GT(label->printedSize().x, small.x * 1.5f);
    label->setSize(400, 20);
    EXPECT_LT(label->printedFontSize(), 40);
    label->widthFollowsText = true;
    step();
    EXPECT_EQ(label->width, std::ceil(label->printedSize().x));
    label->rewrite = [](const std::string& text) { return text + text; };
    const int once = label->width;
    step();
    EXPECT_GT(label->width, 1.8 * once);
}

TEST_F(UiTest, ButtonsClickOncePerClick)
{
    const auto button = sprite(ui, green, 0, 200, 100)->object()->addComponent<Button>();
    button->object()->setName("Button");
    int clicks = 0;
    button->onClick.AddUnownedListener([&] { ++clicks; });
    step(2);
    const auto collider = button->object()->component<BoxCollider>();
    ASSERT_TRUE(collider);
    EXPECT_EQ(collider->size, (Vector2{200, 100}));
    tap("Button");
    EXPECT_EQ(clicks, 1);

    // This point lies 2 units inside the corner of the 200 x 100 button. The button shrinks while
    // it is held, and below a scale of 0.98 its side passes the pointer, yet letting go still has
    // to count as a click.
    const Vector2 corner = button->object()->toWorld(Vector2{98, 48});
    press(Camera::drawing(button->object()->layer())->worldToScreen(corner));
    wait(0.3); // The button gives way.
    EXPECT_LT(button->object()->localScale().x, 0.99f);
    EXPECT_EQ(button->state(), Button::State::Pressed);
    letGo();
    wait(0.5);
    EXPECT_EQ(button->object()->localScale(), (Vector3{1, 1, 1}));
    EXPECT_EQ(clicks, 2);

    button->setEnabled(false);
    EXPECT_FALSE(collider->isEnabled());
    EXPECT_EQ(button->state(), Button::State::Disabled);
    EXPECT_LT(greenSeen(0, 0), 200); // looks it, too
    button->setEnabled(true);
    EXPECT_TRUE(collider->isEnabled());
    tap("Button");
    EXPECT_EQ(clicks, 3);
}

TEST_F(UiTest, TogglesBarsAndFieldsReportChangesOnly)
{
    int changes = 0;
    const auto count = [&changes] { ++changes; };
    const auto toggle = sprite(ui, green)->object()->addComponent<Toggle>();
    toggle->onChange.AddUnownedListener(count);
    toggle->setValue(true, false);
    EXPECT_EQ(changes, 0);
    step(2);
    tap(toggle->object());
    EXPECT_FALSE(toggle->value());
    EXPECT_EQ(std::exchange(changes, 0), 1);
    toggle->object()->destroy();

    const auto bar = sprite(ui, green, 0, 400, 40)->object()->addComponent<ProgressBar>();
    bar->onChange.AddUnownedListener(count);
    bar->setValue(0.5f);
    EXPECT_EQ(seen(-190, 0), green);
    EXPECT_EQ(seen(-10, 0), green);
    EXPECT_EQ(seen(10, 0), black);
    // Both 7 and 1.5 are cut to 1. The step from 0.5 to 1 is reported and the second call changes
    // nothing, so together with the first setValue() there are two reports.
    bar->setValue(7);
    bar->setValue(1.5f);
    EXPECT_EQ(bar->value(), 1);
    EXPECT_EQ(std::exchange(changes, 0), 2);
    bar->object()->destroy();

    const auto input = sprite(ui, green)->object()->addComponent<TextInput>();
    // The limit counts characters and not bytes: the emoji is one of the four, although it takes
    // four bytes in UTF-8. The c is refused, and the backspace then removes the b.
    input->maxLength = 4;
    input->onSubmit.AddUnownedListener(count);
    step(2);
    tap(input->object());
    EXPECT_TRUE(input->hasFocus());
    type("Añ🪵bc");
    type("\b");
    EXPECT_EQ(input->text(), "Añ🪵");
    type("\n");
    EXPECT_FALSE(input->hasFocus());
    EXPECT_EQ(changes, 1);
}

TEST_F(UiTest, GridsAndTablesCloseTheGapsOfDestroyedChildren)
{
    const auto grid = SceneObject::create("Grid", ui)->addComponent<Grid>();
    grid->cellWidth = 50;
    grid->cellHeight = 40;
    grid->columns = 2;
    for (const char* name : {"d", "b", "a", "c"}) SceneObject::create(name, grid->object());
    const auto at = [&](const char* name) -> Vector2 { return grid->object()->find(name)->localPosition(); };
    grid->reposition();
    EXPECT_EQ(at("b"), (Vector2{50, 0}));
    EXPECT_EQ(at("c"), (Vector2{50, -40}));
    grid->object()->find("b")->destroy();
    grid->order = ChildLayout::Order::ByName;
    grid->pivot = Pivot::Center;
    // This only asks for a new layout, which the next frame carries out, so c is still at its old
    // place before the step. By name the remaining order is a, c, d, and centring the 2 x 2 cells
    // puts the first one at (-25, 20).
    grid->mark();
    EXPECT_EQ(at("c"), (Vector2{50, -40}));
    step();
    EXPECT_EQ(at("a"), (Vector2{-25, 20}));
    EXPECT_EQ(at("d"), (Vector2{-25, -20}));

    const auto table = SceneObject::create("Table", ui)->addComponent<Table>();
    table->columns = 2;
    table->padding = {5, 5};
    std::vector<Ref<Sprite>> cells;
    // A column is as wide as its widest cell and a row as high as its tallest, plus 5 on both
    // sides. The first column takes 100 + 10 = 110 with its middle at 55, the second 60 + 10 = 70
    // with its middle at 110 + 35 = 145. The rows follow the same sum downwards.
    for (const int size : {100, 20, 40, 60}) cells.push_back(sprite(table->object(), red, 0, size, size));
    table->reposition();
    EXPECT_EQ(position(cells[0]), (Vector2{55, -55}));
    EXPECT_EQ(position(cells[1]), (Vector2{145, -55}));
    EXPECT_EQ(position(cells[2]), (Vector2{55, -145}));
    EXPECT_EQ(position(cells[3]), (Vector2{145, -145}));
}

// Puts ten rows of 100 into a window 300 high. The view sits on the object of the clipping panel
// itself, so scrolling moves that object together with the rows, while the clipped region has to
// stay where it is on the screen.
struct ScrollTest : UiTest {
    ScrollTest()
    {
        const auto window = panel(ui, 1);
        window->clips = true;
        window->clipSize = {200, 300};
        view = window->object()->addComponent<ScrollView>();
        rows = SceneObject::create("Rows", window->object())->addComponent<Table>();
        rows->columns = 1;
        rows->pivot = Pivot::Top;
        for (int i = 0; i < 10; ++i) {
            const auto row = sprite(rows->object(), i == 0 ? green : red, 0, 180, 100);
            row->object()->addComponent<BoxCollider>()->size = {180, 100};
        }
        // The table places its rows during this frame. Resetting the view before that would start
        // it from places the rows do not keep.
        step();
        view->reset();
        view->dragColliders(rows->object());
    }
    // How far the content has moved up from its start.
    float scrolled() { return view->dragAmount().y * 700; }

    Ref<ScrollView> view;
    Ref<Table> rows;
};

TEST_F(ScrollTest, ContentMovesInsideAWindowThatStays)
{
    EXPECT_TRUE(view->shouldMove());
    EXPECT_EQ(seen(0, 145), green);
    EXPECT_EQ(seen(0, 155), black);
    view->setDragAmount({0, 1});
    // The rows are 10 x 100 = 1000 high and the window shows 300, which leaves 700 to scroll. That
    // is the factor by which scrolled() turns a share from 0 to 1 into units.
    EXPECT_NEAR(scrolled(), 700, 1);
    EXPECT_EQ(seen(0, -145), red);
    EXPECT_EQ(seen(0, -155), black);
    view->setDragAmount({0, 0.5f});
    EXPECT_NEAR(scrolled(), 350, 1);

    drag(Vector2{240, 120}, Vector2{240, 145}, 10); // 25 pixels up are 100 units
    EXPECT_GT(scrolled(), 440);
    view->moveRelative({0, 2000});
    wait(1.5);
    EXPECT_NEAR(scrolled(), 700, 1); // pulled back
    scroll(Vector2{240, 135}, 1);
    wait(1);
    EXPECT_NEAR(scrolled(), 580, 2);

    while (rows->object()->childCount() > 2) rows->object()->child(2)->destroy();
    // Two rows of 100 fit into 300, so nothing is left to scroll and the content has to return to
    // the top by itself. The loop above ends because destroy() lowers childCount() at once.
    rows->reposition();
    EXPECT_FALSE(view->shouldMove());
    wait(1.5);
    EXPECT_EQ(seen(0, 145), green);
}

TEST_F(ScrollTest, SpringsReportHowTheyEnd)
{
    const Vector2 start = position(view);
    const auto arrives = view->springTo(start + Vector2{0, 200});
    step(3);
    EXPECT_FALSE(arrives.done());
    wait(1);
    EXPECT_TRUE(arrives.result());
    EXPECT_EQ(position(view), (start + Vector2{0, 200}));
    // The second spring replaces the first, which must then end with false, or code that awaits it
    // would wait forever. Hiding the object ends the second in the same way, and a spring asked of
    // a hidden view ends at once.
    const auto replaced = view->springTo(start), hidden = view->springTo(start);
    EXPECT_FALSE(replaced.result());
    view->object()->setActive(false);
    EXPECT_FALSE(hidden.result());
    EXPECT_FALSE(view->springTo(start).result());
}

TEST_F(UiTest, AwaitedClipsAlwaysEnd)
{
    const auto player = SceneObject::create("Clip", ui)->addComponent<ClipPlayer>();
    const auto picture =
        Picture::painted("dot", {10, 10}, [](Painter& p) { p.fill(Shape::box(p.box()).grown(1), Color{}); });
    const auto clip = make<Clip>("Dot", 0.5f,
        std::vector<Clip::Layer>{
            {picture, {{.time = 0, .scale = 1}, {.time = 0.25f, .scale = 1}, {.time = 0.5f, .scale = 0.1f}}}});
    EXPECT_FALSE(player->play().result()); // nothing to play
    player->setClip(clip);
    // Half speed stretches the clip from 0.5 seconds to 1. After 0.8 seconds it stands at 0.4,
    // between its last two keys, where the picture has shrunk too far to reach x = 40.
    player->timeScale = 0.5f;
    const auto played = player->play();
    EXPECT_EQ(seen(40, 0), 0xffffff);
    wait(0.8);
    EXPECT_EQ(seen(40, 0), black);
    EXPECT_FALSE(played.done());
    wait(0.2);
    EXPECT_TRUE(played.result());
    EXPECT_EQ(seen(0, 0), black);

    const auto twice = player->play(2);
    wait(1.5);
    EXPECT_FALSE(twice.done());
    wait(0.6);
    EXPECT_TRUE(twice.result());

    int calls = 0;
    player->play([&] { ++calls; });
    // Even an equal copy counts as a new clip and ends what was playing, and the callback has to
    // run then instead of being dropped.
    player->setClip(make<Clip>(*clip));
    EXPECT_EQ(calls, 1);
    const auto hidden = player->play();
    player->object()->setActive(false);
    EXPECT_FALSE(hidden.result());
    EXPECT_FALSE(player->play().result());
    player->object()->setActive(true);
    const auto destroyed = player->play();
    player->object()->destroy();
    step();
    EXPECT_FALSE(destroyed.result());
}

TEST_F(UiTest, MasksDimAllButTheirWindow)
{
    sprite(ui, green, 0, 1920, 1080);
    const auto mask = SceneObject::create("Mask", ui)->addComponent<DimMask>();
    mask->depth = 1;
    mask->setSize(1920, 1080);
    mask->color.a = 0.5f;
    mask->window = SceneObject::create("Window", ui)->addComponent<Widget>();
    mask->window->setSize(300, 200);
    // The window covers x from 50 to 350 and y from 0 to 200. The bright points lie at least 20
    // units inside it and the dimmed ones at least 40 outside; the strip between them is not
    // checked.
    mask->window->object()->move({200, 100});
    for (const auto& [x, y] : {std::pair{200, 100}, {70, 100}, {330, 100}, {200, 180}})
        EXPECT_EQ(greenSeen(static_cast<float>(x), static_cast<float>(y)), 255) << x << " " << y;
    for (const auto& [x, y] : {std::pair{10, 100}, {390, 100}, {200, 240}, {200, -40}, {-900, 500}, {900, -500}})
        EXPECT_NEAR(greenSeen(static_cast<float>(x), static_cast<float>(y)), 128, 3) << x << " " << y;
    mask->mode = DimMask::Mode::Solid;
    EXPECT_NEAR(greenSeen(200, 100), 128, 2);
    mask->mode = DimMask::Mode::Off;
    EXPECT_EQ(greenSeen(-900, 0), 255);
}

TEST_F(UiTest, TheInterfaceFillsAWindowOfAnOddSize)
{
    // At four units a pixel, 1920 x 1080 units cover 480 x 270 pixels. The extra column and row
    // have to be filled as well, which is why two opposite corners are read.
    Window::open({.width = 481, .height = 271, .headless = true});
    const auto mask = SceneObject::create("Mask", ui)->addComponent<DimMask>();
    mask->setSize(1920, 1080);
    mask->color = Color::hex(red);
    step();
    const Pixels picture = Window::canvas().read();
    EXPECT_EQ(picture.at(0, 0) & 0xffffff, red);
    EXPECT_EQ(picture.at(480, 270) & 0xffffff, red);
}

TEST_F(UiTest, DraggedItemsComeBack)
{
    struct Tool : DragItem {
        std::string droppedOn;
        // The surface is null when the item is let go over nothing. The override only notes the
        // name and passes the drop on, so the base class still handles it.
        void onDrop(Ref<SceneObject> surface) override
        {
            droppedOn = surface ? surface->name() : "nothing";
            DragItem::onDrop(surface);
        }
    };
    const auto tool = sprite(ui, red, 5)->object()->addComponent<Tool>();
    tool->object()->addComponent<BoxCollider>()->size = {100, 100};
    const auto shelf = sprite(ui, blue, 0, 200, 200)->object();
    shelf->setName("Shelf");
    shelf->move({400, 0});
    shelf->addComponent<Button>();
    step(2);
    press(tool->object());
    // Pixel 340 is (340 - 240) x 4 = 400 units, the middle of the shelf.
    moveTo(Vector2{340, 135}, 5);
    EXPECT_NEAR(position(tool).x, 400, 45);
    letGo();
    EXPECT_EQ(tool->droppedOn, "Shelf");
    EXPECT_EQ(position(tool), Vector2());
}

}
}
