/*
 * Builds the countdown from a plate, an hourglass and a timer label under one new object, which
 * also carries the timer and the layout. The two states differ in the plate's width and the
 * hourglass's place.
 */
#include "popups/pieces/countdown_plate.h"

#include "shell/layouts/place.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

CountdownPlate CountdownPlate::addTo(const Place& place)
{
    constexpr int wide = 380, narrow = 300, height = 100;
    const Place clock(place.object("Countdown"), {});
    const StateLayoutNode plate = clock.middle(wide, height).picture(StockArt::inset(0xffedc8));
    const StateLayoutNode hourglass = clock.middle(124, 124).picture(Icons::of(Icon::Timer));
    const auto timer = clock.parent->addComponent<BackwardTimer>();
    timer->timerLabel = clock.middle(290, 84).label("", {.size = 60});
    timer->timerLabel->object()->move({20, 0});

    const auto layout = clock.parent->addComponent<StateLayout>();
    // The hourglass is centred on the plate's left edge, at x = -190 on the wide plate and -150 on
    // the narrow one.
    layout->add(CompleteNowTimerStyles::MoreThanAnHour, {plate.sized(wide, height), hourglass.at({wide / -2.0f, 0})});
    layout->add(
        CompleteNowTimerStyles::MoreThanAnMinute, {plate.sized(narrow, height), hourglass.at({narrow / -2.0f, 0})});
    layout->setState(CompleteNowTimerStyles::MoreThanAnMinute);
    return {timer, layout};
}

}
