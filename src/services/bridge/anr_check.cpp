/*
 * Remembers the current mark in full and sends a shortened one to the Java side.
 */
#include "services/bridge/anr_check.h"

#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "services/bridge/u_java_method_storage.h"

#include <algorithm>

namespace quarrytide {

namespace {
struct Mark {
    std::string message;
    bool showDebug = false;
};
PerRun<Mark> mark;
}

void AnrCheck::setShowDebug(bool show)
{
    mark->showDebug = show;
}

void AnrCheck::setMessage(const std::string& text)
{
    // The full texts are compared, so marks that differ only after the eleventh character are
    // still sent again.
    if (text.empty() || text == mark->message) return;
    mark->message = text;
    refreshMessage();
}

void AnrCheck::refreshMessage()
{
    try {
        UJavaMethodStorage::getMethod(
            "com/pemberlo/anrcheck/AnrCheck", "setMessage", UJavaMethodSignature::Type::VoidString)
            .callVoid(mark->message.substr(0, MAX_LENGTH));
    } catch (...) {
        // A failed Java call is only logged, so that setting a mark can't interrupt the game.
        logException(std::current_exception());
    }
    if (mark->showDebug) logInfo("[AnrCheck] Message: " + mark->message);
}

std::string AnrCheck::shortenName(const std::string& name)
{
    std::string capitals;
    // "RewardedVideo" becomes "RV", while "settings" has no capitals and becomes "sett".
    std::ranges::copy_if(name, std::back_inserter(capitals), [](char c) { return c >= 'A' && c <= 'Z'; });
    return capitals.empty() ? name.substr(0, 4) : capitals;
}

}
