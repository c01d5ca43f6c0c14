#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;
class CoinsFlyAnimation;
class Panel;
class Picture;
class Sprite;

enum class ChestCoins_Text {
    Default = 0,
    Chest = 1,
    Shipment = 2,
    NeighbourPresent = 3,
    NeighbourReward = 4,
    OfficialLetter = 5
};
enum class ChestCoins_Icon {
    Default = 0,
    Chest = 1,
    Shipment = 2,
    BicycleCup = 3,
    SellTractor = 4,
    NeighbourPresent = 5,
    NeighbourReward = 6,
    OfficialLetter = 7
};

// A letter with a sum of coins in it, which fly to a counter when the player claims them. It only shows them: whoever
// opens the letter credits the coins.
class ChestCoinsPopUp : public PopUp {
public:
    struct Params {
        int coins_quantity = 1000;
        ChestCoins_Text textType = ChestCoins_Text::Default;
        ChestCoins_Icon iconType = ChestCoins_Icon::Default;
    };

    static constexpr auto SCENE = "ChestCoinsPopUp";
    static void layOut(Ref<SceneObject> root);
    static void createPopUp(Ref<GameScene> parent, Params params, Fill<ChestCoinsPopUp> callback = {});

    // Set by the layout.
    Ref<CandyButton> claimButton;
    Ref<CandyLabel> coinsLabel, mainText, signitureText;
    Ref<Sprite> mainIcon;
    std::vector<Own<Picture>> iconsList; // In the order of ChestCoins_Icon.
    Ref<CoinsFlyAnimation> coinsFlyAnimation;
    Ref<Panel> animationZone;

    void init(const Params& params);
    void start() override;

private:
    void launchCoinsFlyAnimation();
    void onAddCoinsDuringAnimation(int amount);
    void onLastCoinAdded() { hideInitiated(); }

    int coinsInChest = 0; // The coins that have not flown yet.
};

}
