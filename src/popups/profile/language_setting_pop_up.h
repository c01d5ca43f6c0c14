#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class StateLayout;

// Lists the languages of the build's region. Its buttons, each a OneLanguageButton, do the rest.
class LanguageSettingPopUp : public PopUp {
public:
    static constexpr auto SCENE = "LanguageSettingPopUp";
    static void layOut(Ref<SceneObject> root);

    static void createPopUp(Ref<GameScene> parent);

    Ref<StateLayout> buttonsLayout; // Its states are those of GameRegion.

    void init();
    void start() override;
};

}
