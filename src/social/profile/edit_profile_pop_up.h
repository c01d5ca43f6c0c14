#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class GGButton;

// Shows the player's avatar and name. A tap on either changes it.
class EditProfilePopUp : public PopUp {
public:
    static constexpr auto SCENE = "EditProfilePopUp";
    static void layOut(Ref<SceneObject> root);

    static void createPopUp(Ref<GameScene> parent, CallbackVoid onClose = {});

    // Set by the layout.
    Ref<GGButton> playerNameButton, avatarButton;
    Ref<CandyLabel> playerName;

    void init();
    void updatePlayer();
    void openChangePlayerNamePopUp();
};

}
