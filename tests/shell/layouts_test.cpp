/*
 * Lays out a sample shop from the shared building blocks, takes pictures of it at two screen
 * widths and tries its list and its check box. openLayout() wraps a layout function in a small
 * scene with a camera and a panel, and layOutShop() fills it. The icons must exist before the shop
 * is laid out, because it asks their storage for an avatar.
 */
#include "engine/draw/window.h"
#include "kit/game_test.h"
#include "shell/layouts/global_icons.h"
#include "shell/layouts/glyphs.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/spare/check_box.h"
#include "shell/widgets/icon_storages.h"

namespace quarrytide {
namespace {

class Layouts : public GameTest {
protected:
    Ref<SceneObject> openLayout(Layout layout)
    {
        // The builder keeps its own copy of the layout function, as it is stored under the scene's
        // name and may run after this call. Adding the name again for the next screen size puts
        // the new builder to use.
        Scenes::add("Layout", [layout](Ref<SceneObject> root) {
            const auto camera = root->addComponent<Camera>();
            camera->clears = true;
            camera->clearColor = Color::hex(0x4fa3c7);
            root->addComponent<Panel>();
            layout(root);
        });
        return openScene("Layout");
    }
};

// A pop-up with one of everything.
void layOutShop(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1434, 894}, "Energy market");
    Place inside = frame.inside;

    Place side = inside.left(400, 30).plate(0xffe3ea);
    side.top(90).label("Today only", {.size = 44, .color = CandyLabel::LabelColor::PopUpHighlightColor});
    side.bottom(118, 18).videoButton("Watch")->object()->addComponent<Beckoning>();
    side.bottom(50, 16).bar()->setValue(0.6f);
    side.shine();
    side.middle(220, 220).emoji(Glyphs::energy)->object()->addComponent<Floating>();

    Place head = inside.top(70, 16);
    head.right(300).counter(Glyphs::crystals).amount->setText("1 250");
    CheckBox::addTo(head, "Only what I can afford");
    Place name = inside.bottom(84, 14);
    name.left(84, 14).picture(GlobalIconStorage::Instance()->getDefaultAvatar(2));
    name.textField("Your name");
    const ListParts list = inside.list();
    // Seven rows of 130 make 910 units, more than the 894 of the whole frame, so the list has
    // something to scroll. The remainder by 3 picks the kind of price: rows 0, 3 and 6 cost 0, 300
    // and 600 coins, rows 1 and 4 cost 1000 and 4000 crystals, rows 2 and 5 cost money.
    for (int i = 0; i < 7; ++i) {
        Place row = Place(list.table->object(), {0, 0, inside.area.width, 130}).plate();
        row.left(110, 20).emoji(i % 2 ? Glyphs::energy : Glyphs::unlimitedEnergy);
        const Place price = row.right(250);
        if (i % 3 == 0) price.coinsButton()->setCoinsQuantity(i * 100);
        if (i % 3 == 1) price.crystalsButton()->setCoinsQuantity(i * 1000);
        if (i % 3 == 2) price.moneyButton()->setButtonText("$ 4.99");
        row.label("Energy", {.align = TextAlign::Left});
    }
    // Comes after the loop, so that the list takes in all the rows.
    list.refresh();
}

TEST_F(Layouts, AShop)
{
    Template::add("Icons", layOutGlobalIcons);
    Template("Icons").instantiate({});
    for (const Vector2 size : {Vector2{1920, 1080}, Vector2{2400, 1080}}) {
        Screen::setSize(static_cast<int>(size.x), static_cast<int>(size.y));
        const auto scene = openLayout(layOutShop);
        wait(2);
        screenshot(std::to_string(Screen::width()));
        drag(Vector2{1100, 300}, Vector2{1100, 560});
        tap("CheckBox");
        wait(0.5);
        EXPECT_GT(only<ScrollView>()->dragAmount().y, 0.5f);
        EXPECT_TRUE(only<CheckBox>()->isChecked());
        screenshot(std::to_string(Screen::width()) + "-scrolled");
        // The old scene has to go before the next size, since only() expects a single list and a
        // single check box.
        scene->destroy();
        step();
    }
}

}
}
