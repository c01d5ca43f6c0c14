/*
 * Defines the enumerations that classify item types, their production, their consumption and their
 * place in the discoveries. They are numbered independently, so a value must not be cast from one
 * enumeration to another even where names agree: Crops is 1 as a special item type but 5 as a
 * discoveries tab.
 */
#pragma once

// The kinds that item types are made of. Their numbers are stored.
namespace quarrytide {

enum class SpecialItemType {
    // The kind of MergeItem::DullItem. It is negative, so a table indexed by this enumeration
    // needs an offset or a check.
    Dull = -1,
    None = 0,
    Crops = 1,
    Hero = 2,
    Factory = 3,
    Buildings = 4,
    CropsRemoving = 5,
    Source = 6,
    AnimalFactory = 7,
    Chest = 8,
    Tape = 9,
    SourceMine = 10,
    CommunityBuildings = 11,
    BonusWorker = 12,
};

enum class ElectorType {
    None = 0,
    HeroComponent = 1,
    CropsIngredient = 2,
    CropsProduct = 3,
    // The numbers jump from 3 to 8, so the count of names is no upper bound for the values.
    HeroOrdersElector = 8,
    AdaptiveChest = 9,
};

enum class ProductionMode {
    NoProduction = 0,
    EnergyProduction = 1,
    FreeProduction = 2,
    DowngradeProduction = 3,
    EmptySpaceProduction = 4,
    NeedWorker = 5,
    WorkerAndEnergy = 6,
};

enum class ProductionRenewals { NoConstrains = 0, TimeConstrained = 1, TimeConstrainedLockedChest = 2 };

enum class MergeAbility { Mergeable = 0, NonMergeable = 1 };

enum class FactoryType {
    None = 0,
    BakeryFactory = 1,
    DairyPlantFactory = 2,
    FastFoodFactory = 3,
    WeavingFactory = 4,
    ConfectioneryFactory = 5,
};

enum class HeroType {
    None = 0,
    Mayor = 1,
    Doctor = 2,
    Builder = 3,
    Farmer = 4,
    Police = 5,
    TaxiDriver = 6,
    Fireman = 7,
    Designer = 8,
    // This run starts at 100, so an array indexed by hero type would need 104 places, not 13.
    HawaiianGirl = 100,
    Captain = 101,
    Surfer = 102,
    Tourist = 103,
};

enum class SpecialShineItemType {
    WoodChest = 0,
    BrickChest = 1,
    BambooChest = 2,
    GlassChest = 3,
    MetalTileChest = 4,
    ConcreteChest = 5,
    HayChest = 6,
    IronChest = 7,
    SandstoneChest = 8,
    SpecialChest = 9,
    IngredientChest = 10,
    Tape = 11,
    Banknotes = 12,
    Gold = 13,
    // None isn't zero here: a zeroed value means WoodChest, which is why MergeItem names None as
    // its default. A new kind needs a number above 15.
    None = 14,
    BeehiveChest = 15,
};

enum class MergeConsumableType {
    None = 0,
    Experience = 1,
    Coins = 2,
    Energy = 3,
    Crystals = 4,
    Crops = 5,
    AnimalProduct = 6,
    FactoryProduct = 7,
    Population = 8,
};

enum class DiscoveriesTabs {
    None = 0,
    Hero = 1,
    Building = 2,
    AnimalFactory = 3,
    Factory = 4,
    Crops = 5,
    Sources = 6,
    Chest = 7,
    SpecialItem = 8,
};

// How a click or an empty space makes an item produce.
enum class MergeProducedByInteraction { None = 0, EmptySpace = 1, Click = 2 };

}
