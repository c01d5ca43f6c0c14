/*
 * Builds two groups for the Building tab of the discoveries: transport that is consumed for
 * population, and community buildings that give a batch of fixed items again and again. Each group
 * has a constant table, and its itemGroup adds one record per row in table order. Values shared by
 * a whole group stand in the loop, and those that differ stand in the rows.
 */
#include "catalogue/kit/tables.h"

namespace quarrytide {

namespace {

// The fields with defaults stand last so that most rows can leave them out; only Jeep and Bus give
// a pointer offset, and only Bus a size.
struct TransportLevel {
    TranslationKey displayName;
    int population;
    int creationExperience;
    Vector2 itemCenterPoint;
    float itemPointerYOffset = 50;
    MergeSize size = {};
};

// Population triples from row to row, so three of one level are worth one of the next: 3 x 27 =
// 81.
constexpr TransportLevel TRANSPORT[] = {
    {_("Kick Scooter"), 1, 0, {0, -25}},
    {_("Bicycle"), 3, 5, {0, -20}},
    {_("Scooter"), 9, 7, {-10, -20}},
    {_("\u0421ar"), 27, 10, {-70, 30}}, // a Cyrillic Es
    {_("Jeep"), 81, 15, {0, 30}, 150},
    {_("Bus"), 243, 25, {0, 50}, 150, {0, 1}},
};

struct CommunityLevel {
    TranslationKey displayName;
    int64_t constructionDuration;
    float rarity;
    MergeSize size;
    float itemPointerYOffset;
    Vector2 itemCenterPoint;
    // Fill all five: a shorter list would leave pairs with a null group id, which the loop in
    // itemGroup would still add as drops.
    std::pair<const char*, int> drops[5];
};

// One auto covers all four names, so the IDs must deduce to the same type.
constexpr auto NOTES = BanknotesItem::ID, GOLD = GoldItem::ID, TAPE = TapeItem::ID, WORKER = BonusWorker::ID;

// clang-format off
constexpr CommunityLevel COMMUNITY[] = {
    {_("Town Hall"),        60000, 10, {1, 1}, 150, {  0, 30}, {{NOTES, 1}, {GOLD, 0},  {GOLD, 0},   {TAPE, 0},   {WORKER, 0}}},
    {_("Hospital"),        300000, 10, {1, 1}, 150, {  0, 30}, {{NOTES, 1}, {NOTES, 1}, {GOLD, 0},   {TAPE, 0},   {TAPE, 0}}},
    {_("Fire Station"),   3600000, 15, {0, 1},  50, {-50, 20}, {{NOTES, 1}, {GOLD, 0},  {GOLD, 0},   {TAPE, 0},   {TAPE, 0}}},
    {_("Bank"),           7200000, 20, {1, 1}, 110, {  0, 30}, {{NOTES, 1}, {GOLD, 0},  {GOLD, 0},   {TAPE, 0},   {WORKER, 0}}},
    {_("Police Office"), 21600000, 25, {0, 1},  50, {-50, 20}, {{NOTES, 1}, {GOLD, 0},  {GOLD, 0},   {WORKER, 0}, {WORKER, 0}}},
    {_("School"),        43200000, 30, {1, 1}, 110, {  0, 30}, {{NOTES, 1}, {GOLD, 0},  {TAPE, 0},   {TAPE, 0},   {WORKER, 0}}},
    {_("Library"),       86400000, 35, {0, 1},  50, {-50, 20}, {{NOTES, 1}, {NOTES, 0}, {GOLD, 0},   {WORKER, 0}, {WORKER, 0}}},
};
// clang-format on

}

MergeItemGroup PopulationBuildings::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Transport"), .itemDiscoveriesTab = DiscoveriesTabs::Building};
    for (const TransportLevel& row : TRANSPORT)
        group.add({.displayName = row.displayName,
            .size = row.size,
            .creationExperience = row.creationExperience,
            .itemPointerYOffset = row.itemPointerYOffset,
            .mergeConsumableType = MergeConsumableType::Population,
            .consumableAmount = row.population,
            .itemCenterPoint = row.itemCenterPoint});
    // Transport rows have no rarity column, so the first record, Kick Scooter, gets its rarity
    // here after the loop has added it.
    group.records.front()->rarity = 5;
    return group;
}

MergeItemGroup CommunityBuildings::itemGroup()
{
    MergeItemGroup group{.id = ID,
        .displayName = _("Community Buildings"),
        .itemDiscoveriesTab = DiscoveriesTabs::Building,
        .discoveriesGroupsOrder = 1};
    for (const CommunityLevel& row : COMMUNITY) {
        // A new vector for each row, because it is moved into the record's table below.
        std::vector<ProducedFixedItem> drops;
        for (const auto& [groupId, level] : row.drops) drops.push_back({groupId, level});
        // The batch of 5 matches the length of drops, and the fixed table keeps the row's order.
        // Designated fields must stay in the order in which MergeItem declares them.
        group.add({.displayName = row.displayName,
            .size = row.size,
            .mergeAbility = MergeAbility::NonMergeable,
            .productionMode = ProductionMode::FreeProduction,
            .productionRenewals = ProductionRenewals::TimeConstrained,
            .rarity = row.rarity,
            .productionItemsInBatch = 5,
            .productionBatchRespawn = MergeItem::hours(24),
            .constructionDuration = row.constructionDuration,
            .specialItemType = SpecialItemType::CommunityBuildings,
            .itemPointerYOffset = row.itemPointerYOffset,
            .producedItems = fixed(std::move(drops)),
            .itemCenterPoint = row.itemCenterPoint});
    }
    return group;
}

}
