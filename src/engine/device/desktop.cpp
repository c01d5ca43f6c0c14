#include "engine/device/desktop.h"

#include "engine/audio/audio.h"
#include "engine/core/log.h"
#include "engine/device/device_info.h"
#include "engine/device/system_services.h"

#include <SDL.h>
#include <memory>

namespace quarrytide {

namespace {
struct DesktopServices final : SystemServices {
    std::string clipboard() override
    {
        const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        return text ? text.get() : "";
    }
    void setClipboard(const std::string& text) override { SDL_SetClipboardText(text.c_str()); }

    // A desktop has no share sheet: the player pastes the text wherever it shall go.
    void share(const std::string& text, const std::string&, const std::string&) override
    {
        setClipboard(text);
        logInfo("Copied to the clipboard: " + text);
    }
    void open(const std::string& address) override
    {
        // The address is one argument of the system's opener; no shell reads it.
        if (SDL_OpenURL(address.c_str()) != 0) logWarning("Can't open " + address);
    }
    void moveToBackground() override
    {
        if (SDL_Window* window = SDL_GetKeyboardFocus()) SDL_MinimizeWindow(window);
    }
};

// The country matters only for Chinese, which is written in two ways.
std::string playersLanguage()
{
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    if (!locales || !locales->language) return "en";
    const std::string language = locales->language;
    if (language != "zh" || !locales->country) return language;
    const std::string country = locales->country;
    return country == "CN" || country == "SG" ? "zh_CN" : "zh_TW";
}
}

void useDesktop()
{
    DeviceInfo::current().language = playersLanguage();
    SystemServices::replaceWith(make<DesktopServices>());
    Audio::openDevice();
}

}
