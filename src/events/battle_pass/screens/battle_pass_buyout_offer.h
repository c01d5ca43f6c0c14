#pragma once

#include "shell/scenes/answering_pop_up.h"

namespace quarrytide {

class BattlePassManager;
class CandyButton;
class CurrencyPrizesViewer;
class MergeGameRunner;
class Sprite;
struct TransactionBenefit;

// Sells the next stage of a pass whose time is up. Its answer is the price that the player has agreed to.
class BattlePassBuyoutOffer : public AnsweringPopUp<int> {
public:
    static constexpr int SIZE_OFFSET = 100; // The room on the tray beside the rewards.

    static constexpr auto SCENE = "BuyoutOffer";
    static void layOut(Ref<SceneObject> root);

    // Makes the offer until the player takes it or confirms leaving, and ends once the purchase has answered.
    static Task<> createPopUp(Ref<GameScene> scene, Ref<BattlePassManager> manager, Ref<MergeGameRunner> gameRunner);
    static int priceOf(const TransactionBenefit& rewards); // In crystals. Only items count.

    // Set by the layout.
    Ref<Sprite> contentBackground;
    Ref<CurrencyPrizesViewer> prizesViewer;
    Ref<CandyButton> buyButton;

private:
    void init(const BattlePassManager& manager, const MergeGameRunner& gameRunner);
};

}
