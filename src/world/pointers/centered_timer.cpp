/*
 * Feeds a countdown's text and decides when that text is centred. A new end time or a fixed
 * duration first sets the digits and only then centres the label, because the centring measures
 * the finished text. Later ticks reach updatePosition, which centres once more when a long
 * duration has dropped to an hour.
 */
#include "world/pointers/centered_timer.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "shell/tween/custom_action.h"
#include "shell/tween/tween_tasks.h"
#include "shell/widgets/backward_timer.h"
#include "world/pointers/part_depth.h"

#include <algorithm>

namespace quarrytide {

// Moves the milliseconds that a stopped countdown shows.
class CenteredTimer::DecreaseTimeAnimation final
    : public UCustomActionComponent<DecreaseTimeAnimation, int64_t, BackwardTimer> {
    int64_t readValue() override
    {
        return std::max<int64_t>(component->currentTime().timeSince(BackendTime::Now()), 0);
    }
    void writeValue(int64_t value) override { component->showTime(value, TimeFormatType::FullDigits); }
};

// It listens for as long as it lives: its owner may hide it and show the same countdown again.
void CenteredTimer::start()
{
    // The global context can outlast this object, so the callback checks its reference before use.
    timer->signalOnTimerUpdate.subscribe(GlobalSubjectContext::Instance(), [self = Ref(this)] {
        if (self) self->updatePosition();
    });
}

void CenteredTimer::initTimer(BackendTime time, TimeFormatType type)
{
    const BackendTime now = BackendTime::Now();
    // An end time in the past is raised to now, while centreNewText takes the raw difference: a
    // negative duration merely counts as no more than an hour.
    timer->startTimer(std::max(time, now), type);
    centreNewText(time.timeSince(now));
}

void CenteredTimer::showCenteredTime(int64_t time, TimeFormatType type)
{
    timer->stopTimer();
    timer->showTime(std::max<int64_t>(time, 0), type);
    centreNewText(time);
}

Task<> CenteredTimer::showTimerDecreasingAnimation(BackendTime endTime)
{
    const int64_t remaining = std::max<int64_t>(endTime.timeSince(BackendTime::BackendNow()), 0);
    return UTweenTaskExtensions::runActionAndWait(tween, nodeTimer, DecreaseTimeAnimation().createAction(1, remaining));
}

void CenteredTimer::centreNewText(int64_t duration)
{
    isMoreHourTime = checkTimeDuration(duration);
    centreLabel();
}

void CenteredTimer::updatePosition()
{
    // The flag falls at the first tick with 3600000 ms or less left; 3600001 still counts as long.
    // Without it each later tick would centre again, and the digits would jitter.
    if (!isMoreHourTime || checkTimeDuration(timer->currentTime().timeSince(BackendTime::Now()))) return;
    isMoreHourTime = false;
    centreLabel();
}

void CenteredTimer::centreLabel()
{
    timerLabel->layOut(); // The label takes the width of its new text.
    // The pivot is on the left, so a text 90 wide gets x = (10 - 90) / 2 = -40 and reaches from
    // -40 to 50, with its middle at 5.
    labelTransform->setLocalPosition({static_cast<float>(LABEL_RESIZE_WIDTH - timerLabel->width) / 2, 0, 0});
}

void CenteredTimer::setDepth(int basicDepth)
{
    setPartDepth(timerBackground, basicDepth + 1);
    setPartDepth(timerLabel, basicDepth + 2);
    setPartDepth(timeIcon, basicDepth + 1);
}

}
