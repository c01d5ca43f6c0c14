/*
 * One class serves three settings: the mode picks a pair of functions from a table, and a click
 * writes the opposite of the value just read.
 */
#include "shell/settings/settings_button.h"

#include "services/bridge/vibrations_manager.h"
#include "shell/tools/sound_manager.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

namespace {
// By mode.
constexpr struct {
    bool (*read)();
    void (*write)(bool);
} settingSwitches[] = {
    {&SoundManager::isMusicOn, &SoundManager::setMusicOn},
    {&SoundManager::isSoundOn, &SoundManager::setSoundOn},
    {&VibrationsManager::vibrationsEnabled, &VibrationsManager::setVibrationsEnabled},
};
}

void SettingsButton::start()
{
    refreshIcon();
    button->signalOnClick.AddListener(this, &SettingsButton::toggle);
}

bool SettingsButton::settingValue() const
{
    // The mode's number is the row, so the table has to keep the order of Mode: Vibration is 2 and
    // reads the third row.
    return settingSwitches[static_cast<size_t>(mode)].read();
}

void SettingsButton::setSettingValue(bool on) const
{
    settingSwitches[static_cast<size_t>(mode)].write(on);
}

void SettingsButton::toggle()
{
    setSettingValue(!settingValue());
    // The icon follows the value read back from the setting, not the one that was asked for.
    refreshIcon();
}

void SettingsButton::refreshIcon() const
{
    icon->picture = settingValue() ? spriteOn : spriteOff;
}

}
