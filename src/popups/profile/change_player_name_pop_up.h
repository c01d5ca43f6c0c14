#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class TextInput;

// Lets the player type a new name.
class ChangePlayerNamePopUp : public PopUp {
public:
    static constexpr auto SCENE = "ChangePlayerNamePopUp";
    static void layOut(Ref<SceneObject> root);

    // It calls back when the player closes the pop-up, with OK or without. A new name is in the record by then.
    static Task<bool> createPopUp(Ref<GameScene> parent, CallbackVoid onCloseCallback = {});

    // Set by the layout.
    Ref<GGButton> okButton;
    Ref<TextInput> searchInput;
    Ref<CandyLabel> helpTitle;

    void init();
    void onButtonClick();
};

}
