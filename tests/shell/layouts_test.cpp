#include "engine/draw/window.h"
#include "kit/game_test.h"
#include "shell/layouts/pop_up_frame.h"

namespace quarrytide {
namespace {

class Layouts : public GameTest {
protected:
    Ref<SceneObject> openLayout(Layout layout)
    {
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

TEST_F(Layouts, FrameWithButtons)
{
    openLayout([](Ref<SceneObject> root) {
        const PopUpFrame frame(root, {858, 1010}, _("Settings"));
        Place inside = frame.inside;
        Place buttons = inside.bottom(250, 20);
        const Place upper = buttons.top(115, 20), lower = buttons;
        upper.column(0, 2).button(_("Free"));
        upper.column(1, 2).crystalsButton()->setCoinsQuantity(1250);
        lower.column(0, 2).moneyButton()->setButtonText("$ 4.99");
        lower.column(1, 2).videoButton(_("Free"));
        inside.top(140, 16).label("Merge [c][d8622a]five equal pieces[-][/c] and get one more.");
        for (int i = 0; i < 3; ++i) {
            Place row = inside.row(i, 3).plate();
            row.left(100, 20).emoji("🪙");
            row.right(220).coinsButton()->setCoinsQuantity(i * 100);
            row.label("Coins", {.align = TextAlign::Left});
        }
    });
    step(3);
    screenshot("frame");
}

}
}
