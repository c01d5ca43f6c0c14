/*
 * Connects the reader templates to the store: switches go straight to Preferences, while times
 * travel through KeyValue as 64-bit numbers.
 */
#include "data/storage/key_value_reader.h"

#include "engine/files/preferences.h"

namespace quarrytide {

int32_t GameTestSwitch::readInt(const std::string& key)
{
    return Preferences::integer(key);
}
void GameTestSwitch::writeInt(const std::string& key, int32_t value)
{
    Preferences::set(key, value);
}
std::string GameTestSwitch::readString(const std::string& key)
{
    return Preferences::text(key);
}
void GameTestSwitch::writeString(const std::string& key, const std::string& value)
{
    Preferences::set(key, value);
}

// A missing value reads as 0 and so becomes an unset time.
BackendTime KeyValueForms::readTime(const std::string& key)
{
    return BackendTime::createFromBackendTime(KeyValue::readLong(key));
}

// A device time is converted with the present offset, so it comes back as a time of the backend's
// clock.
void KeyValueForms::writeTime(const std::string& key, BackendTime time)
{
    KeyValue::writeLong(key, time.asBackendTime());
}

}
