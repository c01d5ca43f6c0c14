#pragma once

#include "shell/widgets/icon_storages.h"

namespace quarrytide {

struct TaskIconsScriptable;
class MarketSpriteContainer;
struct TutorialPrefabs;

// How one currency looks in one world.
struct WorldUiElementStorage {
    PaymentCurrency paymentCurrencyType = PaymentCurrency::Coins;
    Own<Picture> sprite;
    Template flyingPrefab; // One of the pieces in which the currency flies to its counter.
    CurrencyTexture currencyTexture;
};

// The icons and templates of one world. GlobalIconStorage holds one for each table.
class WorldIconStorage {
public:
    static Own<WorldIconStorage> layOut(const std::string& tableId);

    std::string tableId;
    std::vector<WorldUiElementStorage> worldUiElementStorages;
    IconStorage heroesAvatarStorage; // The keys are the ids of the heroes' item groups.
    IconStorage bonusIconStorage, shopBundleStorage; // For the daily video's bonuses and the shop's bundles.
    PrefabStorage saleButtons, battlePassButtons; // The HUD's buttons, by the id of the sale or the pass.
    GlobalIconStorageExtensions::CurrencyIcons currencyIcons;
    Own<TaskIconsScriptable> taskIcons;
    Own<TutorialPrefabs> tutorialPrefabs;
    Own<MarketSpriteContainer> marketSprites;

    const WorldUiElementStorage* getUiElementStorage(PaymentCurrency type) const; // Null for a currency without one.
};

}
