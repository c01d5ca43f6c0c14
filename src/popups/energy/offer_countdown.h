#pragma once

#include "runtime/subjects/subject_context.h"
#include "shell/widgets/backward_timer.h"
#include "world/pointers/centered_timer.h"

#include <algorithm>

namespace quarrytide {

// Counts down on a row of the energy market, and calls back when the time is up and the context hasn't ended. An end
// that has passed is reported at the timer's next second, so a row can ask again and again until something has changed.
inline void startOfferCountdown(
    CenteredTimer& countdown, BackendTime end, const Ref<ISubjectContext>& context, std::function<void()> onTimeUp)
{
    countdown.timer->stopTimer();
    countdown.initTimer(std::max(end, BackendTime::Now() + 500), TimeFormatType::FullDigits);
    countdown.timer->signalOnTimeUp.subscribe(context, std::move(onTimeUp));
}

}
