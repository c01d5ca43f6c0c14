/*
 * Builds a HUD, a pop-up, a scrolling list and a layer of effects from small helpers for sprites,
 * labels and buttons, and plays them in a headless window. The constructor opens the window and
 * makes the root with camera and panel, and the tests add the parts they need under it. Panel
 * depths stack the parts: HUD 5, pop-up 10, list 11, effects 50. After building, look plays some
 * frames and may save a picture.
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
#include "engine/ui/particles.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/stock_art.h"
#include "engine/ui/table.h"
#include "engine/ui/text_input.h"
#include "kit/game_test.h"

#include <cstdlib>

namespace quarrytide {
namespace {

// One scene with every kind of widget. With QUARRYTIDE_SCREENSHOTS=FOLDER it leaves pictures to look at.
class UiGallery : public GameTest {
protected:
    UiGallery()
    {
        // Places in the scene count from the middle of these 1920 by 1080, but a drag counts from
        // a corner: x 600 in the scene is 960 + 600 = 1560 for the drag.
        Window::open({.width = 1920, .height = 1080, .headless = true});
        ui = SceneObject::create("UI");
        const auto camera = ui->addComponent<Camera>();
        camera->clears = true;
        camera->clearColor = Color::hex(0x4fa3c7);
        ui->addComponent<Panel>();
    }
    ~UiGallery() override { Window::close(); }

    // The x and y of the place are the position under the parent, its width and height the size,
    // cut to whole units. The depth orders sprites and labels within their panel.
    static Ref<Sprite> sprite(Ref<SceneObject> parent, const Own<Picture>& picture, const Rect& place, int depth,
        const std::string& name = "Sprite")
    {
        const auto object = SceneObject::create(name, parent);
        const auto sprite = object->addComponent<Sprite>();
        sprite->picture = picture;
        sprite->depth = depth;
        sprite->setSize(static_cast<int>(place.width), static_cast<int>(place.height));
        object->move({place.x, place.y});
        return sprite;
    }
    static Ref<Label> label(
        Ref<SceneObject> parent, const std::string& text, const Rect& place, int depth, float size, bool dark = false)
    {
        const auto object = SceneObject::create("Label", parent);
        const auto label = object->addComponent<Label>();
        label->text = text;
        label->depth = depth;
        label->style.size = size;
        if (dark) {
            label->color = Color::hex(Palette::brown);
        } else {
            label->style.outline = Color::hex(Palette::night);
            // The outline grows with the text: a size of 36 gets 3, a size of 42 gets 3.5. Dark
            // labels go without.
            label->style.outlineWidth = size / 12;
        }
        label->setSize(static_cast<int>(place.width), static_cast<int>(place.height));
        object->move({place.x, place.y});
        return label;
    }
    static Ref<Button> button(
        Ref<SceneObject> parent, const std::string& text, unsigned rgb, Vector2 at, int width = 250)
    {
        // The object takes the caption as its name. The caption is 50 narrower than the body, 200
        // on the usual 250, and lies one depth above it.
        const auto body = sprite(parent, StockArt::button(rgb), {at.x, at.y, static_cast<float>(width), 106}, 10, text);
        label(body->object(), text, {0, 4, static_cast<float>(width) - 50, 70}, 11, 42);
        return body->object()->addComponent<Button>();
    }

    void look(const std::string& name)
    {
        // Gives new widgets a few frames before the picture. They are played without the variable
        // too, so the scene runs the same either way.
        step(3);
        if (const char* folder = std::getenv("QUARRYTIDE_SCREENSHOTS"))
            Window::saveScreenshot(std::string(folder) + "/" + name + ".png");
        step();
    }

    void buildPopUp(Ref<SceneObject> parent)
    {
        const auto popUp = SceneObject::create("PopUp", parent);
        popUp->addComponent<Panel>()->depth = 10;
        popUp->move({-330, 20});
        sprite(popUp, StockArt::frame(), {0, 0, 1100, 860}, 0);
        sprite(popUp, StockArt::titleBar(Palette::blue), {0, 400, 640, 124}, 2);
        label(popUp, "Workshop", {0, 412, 420, 80}, 3, 56);
        sprite(popUp, StockArt::roundButton(Palette::red), {500, 380, 96, 96}, 4);
        sprite(popUp, StockArt::cross(), {500, 383, 56, 56}, 5);
        const char* glyphs[] = {"🪓", "🪵", "🚪", "🪑", "🛋"};
        for (int i = 0; i < 5; ++i) {
            // The tiles stand 190 apart, from -380 to 380 around the middle, and are 176 wide,
            // which leaves gaps of 14. The last one is locked: grey, with a lock in place of its
            // count.
            const float x = -380 + 190 * static_cast<float>(i);
            sprite(popUp, StockArt::plate(), {x, 220, 176, 200}, 1)->grey = i == 4;
            sprite(popUp, StockArt::emoji(glyphs[i]), {x, 236, 124, 124}, 2)->grey = i == 4;
            label(popUp, i == 4 ? "🔒" : std::to_string(i + 1) + " / 5", {x, 148, 150, 36}, 3, 28, true);
        }
        label(popUp,
            "Merge [c][d8622a]five equal pieces[-][/c] and get one more :) [u]Every[/u] level brings the town forward.",
            {0, 40, 900, 100}, 3, 34, true);

        const auto back = sprite(popUp, StockArt::inset(), {-120, -60, 640, 50}, 1);
        // The fill is made as large as its back, and the ProgressBar sets how much of it shows;
        // 0.65 agrees with the 13 / 20 written on it.
        const auto bar = sprite(back->object(), StockArt::barFill(), {0, 0, 640, 50}, 2, "Bar");
        bar->object()->addComponent<ProgressBar>()->setValue(0.65f);
        label(back->object(), "13 / 20", {0, 1, 300, 40}, 3, 30);

        const auto box = sprite(popUp, StockArt::inset(0xffffff), {300, -60, 60, 60}, 1, "Toggle");
        const auto toggle = box->object()->addComponent<Toggle>();
        // The mark is set before the value, so setValue already has something to show. It is
        // larger than the box on purpose: 76 against 60.
        toggle->mark = sprite(box->object(), StockArt::check(), {4, 6, 76, 76}, 2);
        toggle->setValue(true);
        label(popUp, "Sound", {410, -60, 130, 40}, 3, 32, true);

        button(popUp, "Free", Palette::green, {-390, -190});
        button(popUp, "💎 250", Palette::blue, {-130, -190});
        button(popUp, "$ 4.99", Palette::orange, {130, -190});
        button(popUp, "🎬 Watch", Palette::violet, {390, -190});
        // The only disabled button, to show that look beside the others.
        button(popUp, "Later", Palette::green, {-390, -310})->setEnabled(false);

        const auto field = sprite(popUp, StockArt::inset(0xfffaf0), {130, -305, 700, 70}, 1, "Name");
        // The label must be there as a child of the field to hold what is typed; it starts empty,
        // so the hint has its place.
        label(field->object(), "", {0, 0, 640, 50}, 2, 34, true)->style.align = TextAlign::Left;
        field->object()->addComponent<TextInput>()->hint = "Your name";
    }

    void buildList(Ref<SceneObject> parent)
    {
        const auto frame = sprite(parent, StockArt::frame(Palette::sand), {600, 60, 600, 820}, 0);
        const auto window = SceneObject::create("List", frame->object());
        const auto panel = window->addComponent<Panel>();
        panel->depth = 11;
        panel->clips = true;
        // Smaller than the frame of 600 by 820, so the rows are cut 35 inside its sides and 40
        // inside its top and bottom.
        panel->clipSize = {530, 740};
        panel->clipSoftness = {0, 30};
        list = window->addComponent<ScrollView>();
        const auto rows = SceneObject::create("Rows", window);
        const auto table = rows->addComponent<Table>();
        table->columns = 1;
        table->pivot = Pivot::Top;
        table->padding = {0, 5};
        // 14 rows of 110 make at least 1540, more than twice the 740 that show, so there is
        // something to scroll.
        for (int i = 0; i < 14; ++i) {
            const auto row = sprite(rows, StockArt::plate(0xffe9c4), {0, 0, 510, 110}, 1, "Row");
            sprite(row->object(), StockArt::emoji(i % 2 ? "💎" : "🪙"), {-200, 2, 80, 80}, 2);
            label(row->object(), "Offer " + std::to_string(i + 1), {-30, 4, 220, 50}, 2, 36, true);
            // A drag needs a collider to begin on, and the sprite keeps this one at the row's
            // size.
            row->object()->addComponent<BoxCollider>();
            row->sizesCollider = true;
        }
        // The rows are all created at one place, so a step must pass for the table to lay them out
        // before reset puts the list at its start.
        step();
        list->reset();
        // Has to come after the loop, when the rows and their colliders exist.
        list->dragColliders(rows);
    }

    void buildHud(Ref<SceneObject> parent)
    {
        const auto hud = SceneObject::create("Hud", parent);
        hud->addComponent<Panel>()->depth = 5;
        const char* counters[][2] = {{"🪙", "12 480"}, {"💎", "315"}, {"🔋", "42/50"}, {"👷", "2/3"}};
        for (int i = 0; i < 4; ++i) {
            const auto plate = sprite(hud, StockArt::darkPlate(), {0, 0, 230, 64}, 0);
            // The anchors decide the place, not the zeros above: 16 below the parent's top, and
            // 60, 350, 640 and 930 from its left. With a width of 230 that leaves gaps of 60.
            plate->anchors.top.set(parent, 1, -16);
            plate->anchors.left.set(parent, 0, 60 + 290 * static_cast<float>(i));
            sprite(plate->object(), StockArt::emoji(counters[i][0]), {-105, 2, 84, 84}, 2);
            label(plate->object(), counters[i][1], {20, 2, 150, 50}, 2, 36);
        }
    }

    Ref<SceneObject> ui;
    Ref<ScrollView> list;
};

TEST_F(UiGallery, ShowsEveryWidget)
{
    buildHud(ui);
    buildPopUp(ui);
    buildList(ui);
    look("gallery");
    // Runs along the middle of the list for 300 units, and both ends lie within the clipped
    // window.
    drag(Vector2{1560, 500}, Vector2{1560, 800});
    // Gives the list a moment to move on after the drag before the second picture.
    wait(0.2);
    look("gallery-scrolled");
}

TEST_F(UiGallery, ShowsEffects)
{
    buildHud(ui);
    buildPopUp(ui);
    const auto top = SceneObject::create("Top", ui);
    top->addComponent<Panel>()->depth = 50;
    // Has no picture and only marks the area that the mask leaves open. It lies around the
    // pop-up's five tiles: their row is at 20 + 220 = 240 and 936 wide, within the 980 here.
    const auto light = sprite(top, {}, {-330, 240, 980, 260}, 0);
    const auto mask = SceneObject::create("Mask", top)->addComponent<DimMask>();
    // As large as the window, so everything outside the opening is dimmed.
    mask->setSize(1920, 1080);
    mask->window = light;

    // From here on the depths rise from 2 to 7, which puts the rays behind the glow, the gift
    // before both, and the title, sparks and clip on top.
    const auto rays = sprite(top, StockArt::rays(), {620, 180, 520, 520}, 2);
    rays->object()->setLocalRotation({0, 0, 10});
    sprite(top, StockArt::glow(0xfff2b0), {620, 180, 420, 420}, 3);
    sprite(top, StockArt::emoji("🎁"), {620, 180, 220, 220}, 4);
    label(top, "New: [ffd23c]Toolbox[-]!", {620, 10, 500, 90}, 5, 64);

    const auto sparks = SceneObject::create("Sparks", top)->addComponent<Particles>();
    sparks->picture = StockArt::emoji("⭐");
    sparks->depth = 6;
    sparks->setSize(200, 60);
    sparks->gravity = 260;
    sparks->speed = 420;
    sparks->spread = 120;
    sparks->size = 44;
    sparks->object()->move({620, 200});

    // Each layer has its own keys, and each key begins with its time. Both layers end at 0.8, the
    // length of the clip.
    const auto clip = make<Clip>("Pop", 0.8f,
        std::vector<Clip::Layer>{{StockArt::emoji("💨"), {{0, {}, 0.2f, 1, 0}, {0.8f, {0.5f, 0.6f}, 1.4f, 0, 60}}},
            {StockArt::emoji("🪵"), {{0, {}, 0, 1, -40}, {0.4f, {}, 1.2f, 1, 10}, {0.8f, {}, 1, 1, 0}}}});
    const auto player = SceneObject::create("Clip", top)->addComponent<ClipPlayer>();
    player->depth = 7;
    player->setSize(160, 160);
    player->object()->move({620, -300});
    player->setClip(clip);
    player->loop();
    // With the three steps in look, the picture is taken after 31, when the sparks and the clip
    // are well under way.
    step(28);
    look("gallery-effects");
}

}
}
