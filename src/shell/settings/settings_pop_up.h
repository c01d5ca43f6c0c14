/*
 * Declares the settings pop-up: the static functions that build and open it, the references that
 * the layout fills in, and the handlers behind its buttons. The layout has to run before init(),
 * which uses these references without testing them.
 */
#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class StateLayout;

// The player's profile, the three switches, and the ways to everything else that isn't play.
class SettingsPopUp : public PopUp {
public:
    static constexpr auto SCENE = "SettingsPopUp";
    static void layOut(Ref<SceneObject> root);

    // The callback receives the pop-up, which is the moment to attach listeners to its signals, as
    // SettingsRoute does.
    static void createPopUp(Ref<GameScene> parent, Fill<SettingsPopUp> callback = {});

    // Set by the layout.
    Ref<GGButton> editProfileButton, supportButton, resetProgressButton, languageButton, rateUsButton,
        socialLogInButton, socialLogOutButton, infoButton, restorePurchaseButton, changeNameButton;
    Ref<CandyLabel> nameLabel;
    Ref<SceneObject> facebookIcon;
    Ref<StateLayout> facebookMode; // Its states are those of FacebookLayout.

    // The pop-up opens nothing itself when the info button is clicked. Whoever listens here
    // decides what follows.
    SignalVoid signalInfoButtonClick;

    void init();
    void refreshSocialButton();

    void onSupportButtonClicked();
    void onResetProgressButtonClicked();
    void onLanguageButtonClicked();
    void onRateUsButtonClicked();
    // A click handler can't wait for a task, so this one and the next start theirs and return.
    void onSocialLogInButtonClicked() { forget(fbLogIn()); }
    void onSocialLogOutButtonClicked() { forget(fbLogOut()); }
    void onRestorePurchasesClick();
    void onChangeNameClick();
    void onEditButtonClicked();

    Task<> fbLogOut();

private:
    Task<> fbLogIn();
    void onInfoButtonClicked();
    void refreshName();
    CallbackVoid nameRefresher();
};

}
