#pragma once

namespace quarrytide {

// The identity of a board feature. A world has at most one feature of each.
enum class FeatureId {
    None = 0,
    Core = 1,
    DailyObjectives = 2,
    PiggyEvent = 3,
    Crops = 4,
    Source = 5,
    Building = 6,
    SourceMine = 7,
    CommunityBuilding = 8,
    Bubble = 9,
    Orders = 10,
    AnimalFactory = 11,
    BonusWorker = 12,
    BattlePass = 13,
    StepWiseBuilding = 14,
    Remove = 15,
    BuildBundle = 16,
};

}
