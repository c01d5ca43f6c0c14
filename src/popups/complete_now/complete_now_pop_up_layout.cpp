/*
 * Builds the contents of the complete-now pop-up and stores the widgets in its component, where
 * the countdown code finds them. The buttons stand in a row at the bottom, the picture at the
 * left, and the name and countdown on a card. Each button is made once; the styles then say which
 * of them belong together and where they stand.
 */
#include "popups/complete_now/complete_now_pop_up.h"
#include "popups/pieces/countdown_plate.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/icons.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

namespace {

// Each style centres its buttons in the row.
void addSpeedUpButtons(CompleteNowPopUp& popUp, const Place& row)
{
    constexpr float width = 272, step = width + 20;
    // All four buttons are made at the same place in the middle of the row, and the styles below
    // move them apart.
    const Place place = Place(row.object("Buttons"), {}).middle(width, row.area.height);
    popUp.cancel = place.button(_("Stop"), {.color = Palette::red});
    popUp.adSpeedUp = place.videoButton("");
    popUp.crystalsSpeedUpButton = place.crystalsButton();
    popUp.freeSpeedUp = place.button(_("Free"));
    popUp.cancel->object()->setName("Stop");
    popUp.adSpeedUp->object()->setName("Video");
    popUp.crystalsSpeedUpButton->object()->setName("Crystals");
    popUp.freeSpeedUp->object()->setName("Free");

    popUp.layout = popUp.object()->addComponent<StateLayout>();
    const auto add = [&](CompleteNowStyles style, std::vector<StateLayoutNode> buttons) {
        // x starts one step left of the first button, because the loop adds a step before it
        // places one. With a step of 292, two buttons start from -438 and stand at -146 and 146;
        // three start from -584 and stand at -292, 0 and 292.
        float x = -step * static_cast<float>(buttons.size() + 1) / 2;
        for (StateLayoutNode& button : buttons) button = button.at({x += step, 0});
        popUp.layout->add(style, std::move(buttons));
    };
    using enum CompleteNowStyles;
    // The order in each list is the order from left to right.
    add(OnlyCrystalsButton, {popUp.crystalsSpeedUpButton});
    add(CrystalsAndAd, {popUp.adSpeedUp, popUp.crystalsSpeedUpButton});
    add(CrystalsAndStop, {popUp.cancel, popUp.crystalsSpeedUpButton});
    add(CrystalsStopAndAd, {popUp.cancel, popUp.adSpeedUp, popUp.crystalsSpeedUpButton});
    add(WithFreeButton, {popUp.freeSpeedUp});
}

}

void CompleteNowPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1040, 700}, _("Complete Now"));
    const auto popUp = root->addComponent<CompleteNowPopUp>();

    Place inside = frame.inside;
    addSpeedUpButtons(*popUp, inside.bottom(120, 24));
    popUp->itemPicture = ItemViewers::addTo(Showcase::meadow.addTo(inside.left(370, 12)).middle(290, 290));
    const Place card = inside.plate();
    Place words = card.middle(card.area.width - 24, 240);
    popUp->itemName = words.top(110, 10).label("", {.size = 44});
    const CountdownPlate countdown = CountdownPlate::addTo(words);
    popUp->timer = countdown.timer;
    popUp->timerLayout = countdown.layout;
}

}
