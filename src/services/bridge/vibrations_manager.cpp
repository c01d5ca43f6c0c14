/*
 * Plays haptic effects, unless the player has switched them off or the same effect was played too
 * recently. The stored flag means "off", hence the negation in both accessors.
 */
#include "services/bridge/vibrations_manager.h"

#include "data/storage/key_value_reader.h"
#include "data/time/time_utils.h"
#include "engine/core/enum_name.h"
#include "engine/device/haptics.h"
#include "engine/scene/scene_tree.h"

#include <map>

namespace quarrytide {

namespace {
struct Vibrations {
    KeyValueReaderBool vibrationsOff{"Veltro.vibrations"};
    std::map<VibrationType, int64_t> lastPlayed; // device time
};
PerRun<Vibrations> vibrations;

HapticEffect effectOf(VibrationType type)
{
    // The two enums are matched by the spelling of their members, so renaming one on one side only
    // turns that effect into None.
    return enumValue<HapticEffect>(enumName(type)).value_or(HapticEffect::None);
}
}

bool VibrationsManager::vibrationsEnabled()
{
    return !vibrations->vibrationsOff.value();
}

void VibrationsManager::setVibrationsEnabled(bool enabled)
{
    vibrations->vibrationsOff.setValue(!enabled);
}

void VibrationsManager::playVibration(VibrationType type, int minDelay)
{
    if (!vibrationsEnabled()) return;
    const int64_t now = TimeUtilsMS::DeviceNow();
    // An effect not played yet in this run starts from 0.
    int64_t& lastPlayed = vibrations->lastPlayed[type];
    // With a minDelay of 100 and a last play at 5000, 5060 is skipped and 5100 plays. So does
    // 4000, after the clock went back.
    if (now >= lastPlayed && now - lastPlayed < minDelay) return; // the clock may have been set back
    lastPlayed = now;
    guarded([type] { Haptics::current().play(effectOf(type)); });
}

}
