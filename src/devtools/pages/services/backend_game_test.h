#pragma once

#include "devtools/console/u_game_test_widget.h"
#include "devtools/records/profile_saves.h"

namespace quarrytide {

// Sends the queued actions, switches between test players, and holds the switches of backend and translations.
class BackendGameTest final : public UGameTestWidget {
public:
    static constexpr auto PROFILES_KEY = "gametest.profiles";

    std::string getName() const override { return "Backend"; }
    bool isActive() const override { return true; }
    void drawWidget() override;

private:
    void drawPendingActions() const;
    void drawProfileSwitcher();
    void drawCurrentProfile();
    void loadProfiles();
    Task<> loadSave(std::string userId);
    Task<> logOut();
    Task<bool> canPlayerLeave();
    static Task<bool> deliverAllActions();

    std::optional<ProfileSaves> saves;
    std::optional<ProfileSave> currentSave;
    std::string profileName;
    std::string refusal; // Why the player hasn't left.
};

}
