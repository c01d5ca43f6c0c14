#pragma once

#include "data/time/backend_time.h"
#include "engine/core/task.h"
#include "engine/scene/component.h"
#include "shell/tools/time_format.h"

namespace quarrytide {

class BackwardTimer;
class Label;
class Place;
class Sprite;
class UTweenable;
class UTweenManager;

// A countdown whose text is centred once and then keeps its left edge, so that it doesn't jitter as the digits change.
// It is centred again when the hours drop out. Durations are in milliseconds.
class CenteredTimer : public Component {
public:
    enum class Icon { None, Hourglass };
    // A sunken plate that fills the place. 160 x 48 has room for hours; the hourglass overlaps the left end.
    static Ref<CenteredTimer> addTo(const Place& place, Icon icon = Icon::Hourglass);

    static constexpr int LABEL_RESIZE_WIDTH = 10;

    Ref<BackwardTimer> timer;
    Ref<Sprite> timeIcon, timerBackground; // Either may be missing.
    Ref<Label> timerLabel; // Its pivot is on the left, and its width follows the text.
    Ref<SceneObject> labelTransform;
    Ref<UTweenable> nodeTimer; // The node on the countdown's object.
    Ref<UTweenManager> tween;

    void initTimer(BackendTime time, TimeFormatType type); // The past counts as now.
    void showCenteredTime(int64_t time, TimeFormatType type); // Ends the countdown, and shows a fixed duration.
    // Lets the digits run down to a new end time within a second. Stop the countdown first.
    Task<> showTimerDecreasingAnimation(BackendTime endTime);
    void updatePosition(); // Centres the label again once no more than an hour is left.
    void setDepth(int basicDepth);

    void setSavedTime(BackendTime time) { savedTime = time; }
    bool isEqualSavedTime(BackendTime time) const { return savedTime == time; }
    static bool checkTimeDuration(int64_t duration) { return duration > 3600000; } // True above one hour.

    void start() override;

private:
    class DecreaseTimeAnimation;

    void centreNewText(int64_t duration);
    void centreLabel();

    BackendTime savedTime; // The end time that the owner showed last.
    bool isMoreHourTime = false;
};

}
