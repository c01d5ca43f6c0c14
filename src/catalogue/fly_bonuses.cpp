/*
 * Builds the lists of flying bonuses, each on its first use, and then hands out the same list by
 * reference. An entry names either an elector or a fixed item of the catalogue.
 */
#include "catalogue/fly_bonuses.h"

#include "board/model/items_list.h"
#include "catalogue/item_groups.h"

namespace quarrytide {

namespace {

FlyRvBonusItem chosenByElector(int amount, ElectorType elector, int level)
{
    // There is no item yet, hence the null; the elector and the level stand in for it.
    return {{ItemDropQuantities::minAmount(amount), 7, elector}, nullptr, true, true, level};
}

FlyRvBonusItem fixedItem(const char* groupId, int level)
{
    return {{ItemDropQuantities::minAmount(1), 7}, ItemListBuilder::getItem(groupId, level)};
}

// Both boards offer the same.
std::vector<FlyRvBonusItem> videoBonuses()
{
    return {
        chosenByElector(2, ElectorType::HeroComponent, 1),
        fixedItem(BanknotesItem::ID, 1),
        fixedItem(GoldItem::ID, 1),
        fixedItem(TapeItem::ID, 0),
        chosenByElector(1, ElectorType::AdaptiveChest, 0),
    };
}

}

const std::vector<FlyBonusItem>& FlyBonusesMainTableConfig::mainTableFlyBonuses()
{
    static const std::vector<FlyBonusItem> bonuses = {
        {{ItemDropQuantities::minAmount(3).maxAmount(6), 4, ElectorType::CropsIngredient},
            FlyBonusItem::FlyBonusesIcons::Crops},
    };
    return bonuses;
}

const std::vector<FlyRvBonusItem>& FlyRvBonusesMainTableConfig::mainTableFlyRvBonuses()
{
    // A local static is filled by the first call and not at program start, because getItem() needs
    // the catalogue.
    static const std::vector<FlyRvBonusItem> bonuses = videoBonuses();
    return bonuses;
}

const std::vector<FlyRvBonusItem>& FlyRvBonusesSecondTableConfig::secondTableFlyRvBonuses()
{
    // This list is separate from the main board's but has equal entries, so an edit in
    // videoBonuses() reaches both boards.
    static const std::vector<FlyRvBonusItem> bonuses = videoBonuses();
    return bonuses;
}

}
