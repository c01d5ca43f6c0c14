#pragma once

#include <string>

namespace quarrytide {

// What a price is paid in, or what a counter, an icon or a task counts.
enum class PaymentCurrency {
    Coins = 0,
    Crystals = 1,
    Energy = 2,
    Experience = 3,
    Orders = 4,
    TemporaryWorker = 5,
    UnlimitedEnergy = 6,
    Population = 7,
    Item = 8,
    Ingredient = 9,
    Ads = 10,
    Worker = 11,
    TravelItem = 12,
    Tournament = 12,
    RealMoney = 99,
};

// Where a purchase or a reward came from. Analytics report the names.
enum class RefererCategory {
    Unknown,
    MergeSellUndo,
    DisableAds,
    AdditionalMovesPopUp,
    LivesPopUp,
    LevelScene,
    StartLevelPopUp,
    RestoredPurchase,
    StarterPack,
    StarterPackPopUp,
    WeekendSalePopUp,
    VipSale,
    FinishTask,
    ChooseLevelScene,
    SecondLevelScene,
    Bubble,
    ExtraObject,
    BattlePass,
    PiggyEventPopUp,
    TurnOffAdsPopUp,
    DecorDailyBonusOffer,
    Offer,
    EnergyPopUp,
    NotEnoughEnergy,
    MergePickFromBoard,
    RefreshOrderRecipe,
    CreateItemOnBoard,
    RemoveItemOnBoard,
    SpeedUpItem,
    SpeedUpHero,
    IngredientsPopUp,
    UnlockCloud,
    RemovePhase,
    FortuneWheel,
    LevelUp,
    Market,
    ProgressiveRvTask,
    FreeChestTutorial,
    FreeEnergyTutorial,
    CurrencyTutorial,
    DiscoveriesTutorial,
    WorkersTutorial,
    PiggyBank,
    EnergyLottery,
    DailyObjectives,
    Migration,
    BuildingConstructed,
    CollectConsumables,
    RoyalBundle,
    FlyRVBonus,
    SubscriptionRenewal,
    WeekendTournament,
};

struct PurchaseReferer {
    RefererCategory referer = RefererCategory::Unknown;
    std::string refererId; // of the offer, sale or event that caused it

    static PurchaseReferer createForTable(const std::string& sceneId)
    {
        return {sceneId == "main" ? RefererCategory::ChooseLevelScene : RefererCategory::Unknown, {}};
    }
};

}
