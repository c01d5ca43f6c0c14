/*
 * Changes the game's time for tests in two ways: during play the buttons add to debugAdjustTime,
 * and outside play a field sets testTimeAdjustment in whole minutes. The debug switches below are
 * drawn in both cases.
 */
#include "devtools/pages/time_game_test_widget.h"

#include "data/storage/developer_switches.h"
#include "data/time/backend_time.h"
#include "data/time/backend_time_manager.h"
#include "data/time/time_utils.h"
#include "devtools/pages/page_texts.h"
#include "engine/core/enum_name.h"
#include "events/tournament/event_time_settings.h"
#include "shell/tools/time_format.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdint>
#include <utility>

namespace quarrytide {

namespace {
constexpr std::pair<const char*, int64_t> timeShifts[] = {
    {"Add 1m", TimeUtilsMS::minutes(1)},
    {"Add 5m", TimeUtilsMS::minutes(5)},
    {"Add 1h", TimeUtilsMS::hours(1)},
    {"Add 5h", TimeUtilsMS::hours(5)},
    {"Add 10h", TimeUtilsMS::hours(10)},
    {"Add 24h", TimeUtilsMS::hours(24)},
};
}

void TimeGameTestWidget::drawWidget()
{
    if (isPlaying())
        drawTimeShift();
    else
        drawDeviceTime();

    Switch("[Debug] Use Game Focus", DeveloperSwitches::debugViaGameFocus());
    Switch("[Debug] Immediate backend reload", DeveloperSwitches::debugImmediateReload());
    // Repeated at each draw while the switch is on.
    if (DeveloperSwitches::debugImmediateReload().value()) BackendTimeManager::setMinimumPauseTimeTillBackendUpdate(0);
}

void TimeGameTestWidget::drawTimeShift() const
{
    const LocalTime now = BackendTime::Now().toDeviceDate();
    Label("Time in the future: " + TimeFormatMS::formatTime(*TimeUtilsMS::debugAdjustTime));
    Label(fmt::format("Now is: {} / {}", PageTexts::of(now), enumName(static_cast<DayOfWeek>(now.weekday))));
    // The shifts add up: 1h twice and 5m once make 2h 5m. The labels above show a press from the
    // next draw on.
    for (const auto& [caption, shift] : timeShifts)
        if (Button(caption)) *TimeUtilsMS::debugAdjustTime += shift;
}

void TimeGameTestWidget::drawDeviceTime() const
{
    // Keeps the product within an int: with a minute of 60000 ms, 35791 is the most, and 35791 *
    // 60000 = 2147460000 still fits.
    constexpr int minute = TimeUtilsMS::minutes(1), mostMinutes = INT32_MAX / minute;
    auto& adjustment = TimeUtilsMS::testTimeAdjustment();
    Label("Change device time");
    Label("Device time + <adjustment>");
    // Runs at each draw, and whole minutes are kept: 90000 ms shows as 1 and is stored back as
    // 60000.
    adjustment.setValue(
        std::clamp(IntField("Minutes", adjustment.value() / minute), -mostMinutes, mostMinutes) * minute);
    Label("Virtual device time");
    Label(PageTexts::of(TimeUtilsMS::getLocalTime(TimeUtilsMS::DeviceNow())));
}

}
