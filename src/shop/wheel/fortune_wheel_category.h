#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class MergeItemSpriteViewer;
class UTweenable;
struct SpritesParameters;
struct TransactionBenefit;

// The picture of a prize of the fortune wheel, on its sector or after it was won.
class FortuneWheelCategory : public Component {
public:
    // Set by the layout.
    Ref<UTweenable> tweenable;
    Ref<SceneObject> crystalSprite, coinsSprite;
    Ref<MergeItemSpriteViewer> itemSprite;
    Ref<CandyLabel> amountLabel;

    void showReward(const TransactionBenefit& reward); // Its item if it has one, or else its currency.
    void innitAmount(int amount); // Without an amount the label is empty.
    void innitSprite(const SpritesParameters& parameters);
    void setCurrencySprite(const TransactionBenefit& reward);
};

}
