#pragma once

namespace quarrytide {

// What a task counts or whom it concerns. Its icon follows from it; None leaves that to the task's item.
enum class TaskSpecialization {
    None = -1,
    CompleteAllTask = 0,
    UseCrystal = 1,
    UseBanknotes = 2,
    UseEnergy = 3,
    PurchaseInMarket = 4,
    OpenAnyChest = 5,
    CollectIngredients = 6,
    GetExperience = 7,
    CompleteOrders = 8,
    CollectFlyBonus = 9,
    ChopObstacle = 10,
    StartBuilding = 11,
    Merge = 12,
    ExtraMerge = 13,
    Fog = 14,
    Doctor = 100,
    Builder = 101,
    Farmer = 102,
    Police = 103,
    TaxiDriver = 104,
    Fireman = 105,
    Designer = 106,
    Mayor = 107,
    Hawaiian = 108,
    Captain = 109,
    Surfer = 110,
    Tourist = 111,
};

}
