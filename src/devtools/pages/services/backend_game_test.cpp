/*
 * Draws the queued actions and the profile switcher while the game is playing, and the backend and
 * translation switches at any time. Loading a profile or logging out runs as a task that first
 * delivers the current player's unconfirmed actions and only then changes the user id. If delivery
 * fails, the player stays and refusal holds the reason for later draws. The saved profiles are
 * read once and written back whenever one is added.
 */
#include "devtools/pages/services/backend_game_test.h"

#include "backend/client/api_user_id.h"
#include "backend/player/api_pending_actions.h"
#include "data/storage/developer_switches.h"
#include "economy/records/currency_actions.h"
#include "engine/core/waits.h"
#include "shell/startup/load_game.h"

#include <algorithm>

namespace quarrytide {

namespace {
// Serves both as the limit of the whole wait and as the argument of each delivery.
constexpr double secondsToDeliver = 30;
}

void BackendGameTest::drawWidget()
{
    if (isPlaying()) {
        drawPendingActions();
        Header("Profile Switcher");
        // Read on the first draw that gets here; afterwards the copy in memory is used.
        if (!saves) loadProfiles();
        drawProfileSwitcher();
    }
    Header("Backend picker");
    Switch("Use Test World", DeveloperSwitches::useTestWorld());
    Switch("[Device] Use Local Backend", DeveloperSwitches::useLocalBackend());
    Switch("[Editor] Use Remote Backend", DeveloperSwitches::editorUseRemoteBackend());
    Header("Translations");
    Switch("Translation Test Mode", DeveloperSwitches::debugMode());
}

void BackendGameTest::drawPendingActions() const
{
    if (Button("Flush pending actions")) ApiPendingActions::flush();
    if (Button("Test pending actions") && hasPlayer()) {
        ApiPendingActions::addAction(make<UseCoinsAction>(1));
        ApiPendingActions::flush();
    }
}

void BackendGameTest::loadProfiles()
{
    const std::string stored = GetString(PROFILES_KEY);
    // Nothing stored yet means an empty set of profiles, as there is no JSON to parse.
    saves = stored.empty() ? ProfileSaves() : JSONObject(stored).read<ProfileSaves>();
}

void BackendGameTest::drawProfileSwitcher()
{
    if (!ApiUserId::hasDeviceId()) return Label("Logged out");

    currentSave = Dropdown("Save", currentSave, saves->saves, &ProfileSave::ToString);
    if (currentSave && Button("Load Save")) forget(loadSave(currentSave->userId));
    if (!refusal.empty()) HelpBoxWarning(refusal);
    drawCurrentProfile();
    if (Button("Log Out")) forget(logOut());
}

// userId is taken by value because the task goes on after the draw that started it, when a
// reference might no longer hold.
Task<> BackendGameTest::loadSave(std::string userId)
{
    if (!co_await canPlayerLeave()) co_return;
    // The id is changed before the reload, so that the game loads as the new player.
    ApiUserId::setUserDeviceId(userId);
    LoadGame::reloadGame();
}

Task<> BackendGameTest::logOut()
{
    if (co_await canPlayerLeave()) ApiUserId::removeUserDeviceId();
}

// What still waits belongs to the player who leaves.
Task<bool> BackendGameTest::canPlayerLeave()
{
    // Drops the message of an earlier attempt, so that it isn't shown while this one waits.
    refusal.clear();
    if (co_await deliverAllActions()) co_return true;
    refusal = "The current player stays: the backend didn't take all changes";
    co_return false;
}

// Another request may already carry some of them, and may fail.
Task<bool> BackendGameTest::deliverAllActions()
{
    // Started at 100 game seconds, the wait gives up after 130. The limit is checked only between
    // deliveries, so one begun at 129 may still end later.
    const double giveUpAt = Clock::gameSeconds() + secondsToDeliver;
    while (!ApiPendingActions::unconfirmedActions().empty()) {
        if (Clock::gameSeconds() > giveUpAt || !co_await ApiPendingActions::deliverPendingActions(secondsToDeliver))
            co_return false;
        // Lets a frame pass between attempts; otherwise deliveries that answer at once could
        // repeat without the game moving on.
        co_await nextFrame();
    }
    co_return true;
}

void BackendGameTest::drawCurrentProfile()
{
    const std::string userId = ApiUserId::getUserDeviceId();
    // Matched by user id, not by name, so two profiles may share a name.
    const auto current = std::ranges::find(saves->saves, userId, &ProfileSave::userId);
    Header("Current profile");
    if (current != saves->saves.end()) return Label("Current Profile: " + current->ToString());

    Label("Current profile not saved");
    profileName = TextField("Name", profileName);
    // While the name is empty the button isn't drawn at all.
    if (profileName.empty() || !Button("Save Profile")) return;
    // Adding an element may move the others, so the iterator found above must not be used from
    // here on.
    ProfileSave& save = saves->saves.emplace_back();
    save.userId = userId;
    save.name = profileName;
    // Writes the whole set under the key that loadProfiles reads.
    SetString(PROFILES_KEY, saves->toJSON().ToString());
}

}
