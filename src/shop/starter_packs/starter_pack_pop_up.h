/*
 * Declares the pop-up that sells a starter pack. layOut() builds the parts of all looks in
 * advance; on opening, init() asks look() which one fits the sale and fills that one alone. Type
 * and state are independent: the type follows from the sale's id, the state from whether its time
 * is over.
 */
#pragma once

#include "shop/sales/sale_pop_up.h"

#include <vector>

namespace quarrytide {

class BackwardTimer;
class CandyLabel;
class GGButton;
class MergeItemSpriteViewer;
class StateLayout;
struct TransactionBenefit;

// Offers a starter pack. Each of the three has a look of its own.
class StarterPackPopUp final : public SalePopUp {
public:
    static constexpr auto SCENE = "StarterPackPopUp";
    static void layOut(Ref<SceneObject> root);

    enum class StarterPackType { Simple = 0, Super = 1, UltimateValueDeal = 2 };
    enum class StarterPackState { Normal = 0, LastChance = 1 };

    // The parts of one look.
    struct ObjectsContainer {
        StarterPackType packType = StarterPackType::Simple;
        Ref<CandyLabel> coinsLabel, crystalsLabel, energyLabel, chestLabel;
        Ref<MergeItemSpriteViewer> chestSprite;
        Ref<GGButton> chestInfoButton;
        Ref<BackwardTimer> timer;
        Ref<CandyButton> buyButton;
    };

    // Set by the layout.
    unsigned starterPackColor = 0xfcfcfc, superStarterPackColor = 0xfcfcfc, ultimateValueDeal = 0xfcfcfc; // Titles.
    // One entry for each type, looked up by packType, so their order doesn't matter.
    std::vector<ObjectsContainer> packObjects;
    // The first is switched by StarterPackState, the second by StarterPackType.
    Ref<StateLayout> stateLayout, typeLayout;
    Ref<CandyLabel> bonusValue;

    bool doNotStartOnInvalidTime() const override { return true; }

private:
    // Worked out from the sale's id; the type in it also selects the container.
    struct Look {
        StarterPackType type;
        TranslationKey title;
        unsigned titleColor;
        const char* bonus;
    };

    void init() override;
    Look look() const;
    void initRewards(const ObjectsContainer& container);
    void initChest(const ObjectsContainer& container, const TransactionBenefit& benefit);
};

}
