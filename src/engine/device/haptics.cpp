/*
 * Turns an effect into its name, then notes and logs it.
 */
#include "engine/device/haptics.h"

#include "engine/core/enum_name.h"
#include "engine/core/log.h"

namespace quarrytide {

void Haptics::play(HapticEffect effect)
{
    const std::string name(enumName(effect));
    note(name);
    logInfo("[Haptics] " + name);
}

}
