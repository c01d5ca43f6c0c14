#include "popups/complete_now/complete_now_pop_up.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/icons.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

namespace {

// The plate is wider while the countdown has hours.
void addCountdown(CompleteNowPopUp& popUp, const Place& place)
{
    constexpr int wide = 380, narrow = 300, height = 100;
    const Place clock(place.object("Countdown"), {});
    const StateLayoutNode plate = clock.middle(wide, height).picture(StockArt::inset(0xffedc8));
    const StateLayoutNode hourglass = clock.middle(124, 124).picture(Icons::of(Icon::Timer));
    popUp.timer = popUp.object()->addComponent<BackwardTimer>();
    popUp.timer->timerLabel = clock.middle(290, 84).label("", {.size = 60});
    popUp.timer->timerLabel->object()->move({20, 0});

    popUp.timerLayout = clock.parent->addComponent<StateLayout>();
    popUp.timerLayout->add(
        CompleteNowTimerStyles::MoreThanAnHour, {plate.sized(wide, height), hourglass.at({wide / -2.0f, 0})});
    popUp.timerLayout->add(
        CompleteNowTimerStyles::MoreThanAnMinute, {plate.sized(narrow, height), hourglass.at({narrow / -2.0f, 0})});
    popUp.timerLayout->setState(CompleteNowTimerStyles::MoreThanAnMinute);
}

// Each style centres its buttons in the row.
void addSpeedUpButtons(CompleteNowPopUp& popUp, const Place& row)
{
    constexpr float width = 272, step = width + 20;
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
        float x = -step * static_cast<float>(buttons.size() + 1) / 2;
        for (StateLayoutNode& button : buttons) button = button.at({x += step, 0});
        popUp.layout->add(style, std::move(buttons));
    };
    using enum CompleteNowStyles;
    add(OnlyCrystalsButton, {popUp.crystalsSpeedUpButton});
    add(CrystalsAndAd, {popUp.adSpeedUp, popUp.crystalsSpeedUpButton});
    add(CrystalsAndStop, {popUp.cancel, popUp.crystalsSpeedUpButton});
    add(CrystalsStopAndAd, {popUp.cancel, popUp.adSpeedUp, popUp.crystalsSpeedUpButton});
    add(WithFreeButton, {popUp.freeSpeedUp});
}

}

void CompleteNowPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {980, 660}, _("Complete Now"));
    const auto popUp = root->addComponent<CompleteNowPopUp>();

    Place inside = frame.inside;
    addSpeedUpButtons(*popUp, inside.bottom(120, 24));
    Place card = inside.plate();
    popUp->itemPicture = ItemViewers::addTo(card.left(340).middle(290, 290));
    Place words = card.middle(card.area.width, 230);
    popUp->itemName = words.top(100, 10).label("", {.size = 44});
    addCountdown(*popUp, words);
}

}
