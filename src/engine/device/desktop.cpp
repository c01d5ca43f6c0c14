#include "engine/device/desktop.h"

#include "engine/audio/audio.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/waits.h"
#include "engine/device/desktop_notes.h"
#include "engine/device/device_info.h"
#include "engine/device/system_services.h"

#include <SDL.h>
#include <memory>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace quarrytide {

namespace {
// The system's opener ends soon when it finds no browser. Otherwise it may live as long as the browser does.
Task<> openWithBrowser(std::string address)
{
    constexpr double secondsToFail = 10;
    // The address is one argument of its own; no shell reads it.
    std::string opener = "xdg-open";
    char* const arguments[] = {opener.data(), address.data(), nullptr};
    const double start = Clock::realSeconds();
    pid_t process = 0;
    int status = posix_spawnp(&process, opener.c_str(), nullptr, nullptr, arguments, environ);
    while (status == 0 && waitpid(process, &status, WNOHANG) == 0) co_await realDelay(200);
    if (status == 0 || Clock::realSeconds() - start > secondsToFail) co_return;
    logWarning("No browser opens " + address);
    SystemServices::current().addressNotOpened.Invoke(address);
}

struct DesktopServices final : SystemServices {
    DesktopServices(const std::string& gameName, const Pixels& icon)
        : notes(gameName, icon)
    {
    }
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
    void open(const std::string& address) override { forget(openWithBrowser(address)); }
    void moveToBackground() override
    {
        if (SDL_Window* window = SDL_GetKeyboardFocus()) SDL_MinimizeWindow(window);
    }
    void showNote(const std::string& title, const std::string& text) override { notes.show(title, text); }

    DesktopNotes notes;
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

void useDesktop(const std::string& gameName, const Pixels& icon)
{
    DeviceInfo::current().language = playersLanguage();
    SystemServices::replaceWith(make<DesktopServices>(gameName, icon));
    Audio::openDevice();
}

}
