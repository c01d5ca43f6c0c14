/*
 * Builds placeholder groups whose entries hold nothing but a replacement group and level, one
 * entry per old level in the order of the list.
 */
#include "catalogue/kit/tables.h"

namespace quarrytide {

namespace {

// Placeholders of old boards, with the items that they have become.
MergeItemGroup retiredElector(const char* id, std::initializer_list<MergeItemId> replacements)
{
    MergeItemGroup group{.id = id};
    for (const MergeItemId& replacement : replacements)
        group.add({.replaceWithGroupId = replacement.groupId, .replaceWithLevel = replacement.level});
    return group;
}

}

MergeItemGroup AnimalFactoryMaterialElector::itemGroup()
{
    constexpr auto CHICKEN = ChickenAnimalFactory::ID;
    return retiredElector(ID, {{CHICKEN, 0}, {CHICKEN, 1}, {CHICKEN, 2}, {CHICKEN, 3}});
}

MergeItemGroup AnimalFactoryProductElector::itemGroup()
{
    constexpr auto BANKNOTES = BanknotesItem::ID;
    // Old levels 2 and 3 start again at banknote levels 0 and 1, like the level % 2 of the retired
    // products.
    return retiredElector(ID, {{BANKNOTES, 0}, {BANKNOTES, 1}, {BANKNOTES, 0}, {BANKNOTES, 1}});
}

}
