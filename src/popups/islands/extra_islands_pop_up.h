/*
 * Holds the widgets and the style keys of the pop-up for an island on sale, which the layout
 * creates and the route sets.
 */
#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;
class StateLayout;

// Shows an island that is for sale, with its price. Its route fills it.
class ExtraIslandsPopUp : public PopUp {
public:
    // The route picks Crystals when the island has a price in crystals, and RealMoney otherwise.
    enum class ButtonStyle { RealMoney = 0, Crystals = 1 };
    // The layout registers one picture state under the style of each island for sale.
    enum class IslandStyle {
        BetonIsland = 0,
        PavingIsland = 1,
        AsphaltIsland = 2,
        ForgottenIsland = 3,
        ElDoradoIslandAlias = 4,
        CenterIslandAlias = 5,
        WildBeachIslandAlias = 6,
        SapphireIslandAlias = 7,
    };

    static constexpr auto SCENE = "ExtraIslandsPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Fill<ExtraIslandsPopUp> callback)
    {
        return show<ExtraIslandsPopUp>(parent, std::move(callback));
    }

    // Set by the layout.
    Ref<CandyLabel> islandTitle;
    Ref<StateLayout> buttonStyles, islandStyles;
    Ref<CandyButton> realMoneyButton, crystalsButton;
};

}
