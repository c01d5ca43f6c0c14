/*
 * Counts down to _endTime by recomputing the remaining time at each tick, so missed ticks do no
 * harm. enabled() joins the shared ticker, updateTimer() writes the text and emits one of the two
 * signals, and isTimeUpCalled keeps the end from being reported twice.
 */
#include "shell/widgets/backward_timer.h"

#include "runtime/app/each_second.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/candy_label.h"

#include <algorithm>

namespace quarrytide {

void BackwardTimer::startTimer(BackendTime end, TimeFormatType timeFormat)
{
    if (end == _endTime) return;
    savedTimeFormatting = timeFormat;
    _endTime = end;
    isTimeUpCalled = false;
    updateTimer(timeFormat);
}

void BackwardTimer::stopTimer()
{
    // Forgetting the end lets startTimer() accept the same end again.
    _endTime = BackendTime::Unknown;
    isTimeUpCalled = true;
}

void BackwardTimer::showTime(int64_t duration, TimeFormatType timeFormat)
{
    // A running countdown goes on in this format too.
    savedTimeFormatting = timeFormat;
    setTimerText(timeFormat, duration);
}

void BackwardTimer::updateTimer(TimeFormatType timeFormat)
{
    if (!timerLabel && !connectedButton) return;
    if (!isSet() || !BackendTime::isTimeValid() || isTimeUpCalled) return;

    // Clamped, so an end that passed 3 seconds ago shows as 0 and not as a negative time.
    const int64_t remaining = std::max<int64_t>(_endTime.timeSince(BackendTime::Now()), 0);
    _currentTime = _endTime;
    setTimerText(timeFormat, remaining);
    if (remaining > 0) return signalOnTimerUpdate.emit();
    // Set before the signal: a listener may call startTimer() with a new end, which clears the
    // flag, and setting it afterwards would silence that countdown.
    isTimeUpCalled = true;
    signalOnTimeUp.emit();
}

void BackwardTimer::setTimerText(TimeFormatType timeFormat, int64_t milliseconds)
{
    const std::string text = TimeFormatMS::format(milliseconds, timeFormat);
    if (timerLabel)
        timerLabel->setText(text);
    else if (connectedButton)
        connectedButton->setButtonText(text);
}

void BackwardTimer::enabled()
{
    followedTick = EachSecond::Instance().signalEachSecond;
    followedTick.AddListener(this, [this] { updateTimer(savedTimeFormatting); });
    // Updates at once instead of showing an old text until the next tick. An end that passed while
    // the timer was disabled is reported here.
    updateTimer(savedTimeFormatting);
}

void BackwardTimer::disabled()
{
    followedTick.RemoveListener(this);
}

}
