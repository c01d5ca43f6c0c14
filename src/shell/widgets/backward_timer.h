#pragma once

#include "data/time/backend_time.h"
#include "engine/scene/component.h"
#include "runtime/app/signal.h"
#include "runtime/subjects/subject.h"
#include "shell/tools/time_format.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;

// A countdown to an end time, written into a label or a button once a second. It stands still while it is disabled and
// while the backend's time is unknown. With neither a label nor a button it reports nothing.
class BackwardTimer : public Component {
public:
    Ref<CandyLabel> timerLabel;
    Ref<CandyButton> connectedButton; // It gets the text only when there is no label.

    Subject<> signalOnTimerUpdate; // Emitted at each update while time remains.
    Subject<> signalOnTimeUp; // Emitted once for each end time.

    BackendTime endTime() const { return _endTime; }
    BackendTime currentTime() const { return _currentTime; } // The end that the last update counted to.
    bool isSet() const { return _endTime.isTimeSet(); }

    // The end time that is set already changes nothing, not even the format.
    void startTimer(BackendTime end, TimeFormatType timeFormat = TimeFormatType::ShortTwoComponents);
    void stopTimer(); // The text stays.
    // Shows a fixed number of milliseconds. A running countdown overwrites it at its next update.
    void showTime(int64_t duration, TimeFormatType timeFormat = TimeFormatType::ShortTwoComponents);

    void updateTimer(TimeFormatType timeFormat);
    void setTimerText(TimeFormatType timeFormat, int64_t milliseconds);

    void enabled() override;
    void disabled() override;

private:
    BackendTime _endTime, _currentTime;
    bool isTimeUpCalled = false;
    TimeFormatType savedTimeFormatting = TimeFormatType::ShortTwoComponents;
    SignalVoid followedTick; // The ticker's signal, kept so that leaving it never makes a new ticker.
};

}
