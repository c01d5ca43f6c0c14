/*
 * Finds the functions that build an item's model from the item's group, and runs them on an empty
 * Model. One table, families(), holds a row for each group: a function that takes the level, and
 * for crops also one for the field before its harvest. The small factories before it, such as
 * crops and heroChain, bind a kind to a shared builder so that it fits the table. The ItemModels
 * functions look up the row and call it; onBoard also puts a finished hero on a base. A new group
 * gets its models by a new row.
 */
#include "world/art/items/item_models.h"

#include "board/model/items_list.h"
#include "catalogue/item_groups.h"
#include "world/art/animals/animals.h"
#include "world/art/families/families.h"
#include "world/art/heroes/heroes.h"
#include "world/art/kit/stuffs.h"
#include "world/art/resources/resources.h"

namespace quarrytide::toy {

namespace {
using Levels = std::function<void(Model&, int level)>;

// One row of the table. A row that is written without its last part leaves growing empty, and
// grows() relies on that to tell fields from other items.
struct Family {
    const char* groupId;
    Levels levels;
    std::function<void(Model&)> growing; // The look of the group's field before its harvest.
};

// The lambda outlives this call inside the table, so it captures the kind by value, as the
// factories below do.
Levels crops(Crop kind)
{
    return [=](Model& m, int level) { crop(m, kind, level); };
}

auto sown(Crop kind)
{
    return [=](Model& m) { growingField(m, kind); };
}

// A withered field looks the same at every level, so the level is dropped.
Levels withered(Crop kind)
{
    return [=](Model& m, int) { witheredField(m, kind); };
}

// The chest's look is firstLook + level. Special chests pass 1, so their level 0 already shows
// look 1, and look 0 isn't reached from their rows.
Levels chests(Chest kind, int firstLook = 0)
{
    return [=](Model& m, int level) { chest(m, kind, firstLook + level); };
}

// Levels below pieceCount show the pieces, and from pieceCount on the hero appears. With a count
// of 3, levels 0 to 2 are pieces and level 3 is the hero. The count has to equal the group's
// highest level, because isFinishedHero decides by that level who gets a base: with a larger count
// a mere piece would stand on it.
Levels heroChain(HeroType type, int pieceCount, Levels pieces)
{
    return [=](Model& m, int level) { level < pieceCount ? pieces(m, level) : hero(m, type); };
}

// Just the pointer is captured, not the text, so pass a string literal or something else that
// lives as long as the table.
Levels glyphs(const char* emoji, int count)
{
    return [=](Model& m, int level) { glyphItem(m, emoji, level, count); };
}

// Workers may still paint while the program ends, so the table is never freed.
const std::vector<Family>& families()
{
    // The first call builds the table, and C++ makes other threads wait until it is complete;
    // after that it is only read. The order of rows is also the order of groupIds(), and if two
    // rows shared an id, the first would win. Several rows may share a look, as the tutorial
    // groups do. The tutorial's wood source alternates between looks 6 and 7: level 0 gives 6,
    // level 1 gives 7 and level 2 gives 6 again.
    static const auto& all = *new std::vector<Family>{
        // Crops. The ids of carrots and blueberries are older than their looks.
        {WheatCrops::ID, crops(Crop::Wheat), sown(Crop::Wheat)},
        {WheatCropsTutorial::ID, crops(Crop::Wheat), sown(Crop::Wheat)},
        {StrawberryCrops::ID, crops(Crop::Strawberry), sown(Crop::Strawberry)},
        {CarrotCrops::ID, crops(Crop::Blueberry), sown(Crop::Blueberry)},
        {AppleCrops::ID, crops(Crop::Carrot), sown(Crop::Carrot)},
        {PineappleCrops::ID, crops(Crop::Pineapple), sown(Crop::Pineapple)},
        {WheatCropsSubItems::ID, withered(Crop::Wheat)},
        {StrawberryCropsSubItems::ID, withered(Crop::Strawberry)},
        {CarrotCropsSubItems::ID, withered(Crop::Blueberry)},
        {AppleCropsSubItems::ID, withered(Crop::Carrot)},
        {PineappleCropsSubItems::ID, withered(Crop::Pineapple)},

        // Currencies and consumables
        {BanknotesItem::ID, &banknotes},
        {GoldItem::ID, &crystals},
        {XPItem::ID, &experience},
        {EnergyItem::ID, &energy},
        {EnergySecondItem::ID, &tropicalEnergy},
        {InfinityEnergyItem::ID, &unlimitedEnergy},
        {TapeItem::ID, &crown},
        {BonusWorker::ID, &bonusWorker},
        {Cocktail::ID, &cocktail},

        // Chests
        {WoodChest::ID, chests(Chest::Wood)},
        {BrickChest::ID, chests(Chest::Brick)},
        {BambooChest::ID, chests(Chest::Bamboo)},
        {GlassChest::ID, chests(Chest::Glass)},
        {MetalTileChest::ID, chests(Chest::MetalTile)},
        {ConcreteChest::ID, chests(Chest::Concrete)},
        {HayChest::ID, chests(Chest::Hay)},
        {IronChest::ID, chests(Chest::Iron)},
        {SandstoneChest::ID, chests(Chest::Sandstone)},
        {BananaChest::ID, chests(Chest::Banana)},
        {ReedChest::ID, chests(Chest::Reed)},
        {MilkChest::ID, chests(Chest::Milk)},
        {ParrotChest::ID, chests(Chest::Magnolia)},
        {BeehiveChest::ID, chests(Chest::Beehive)},
        {WoodChestTutorial::ID, chests(Chest::Wood)},
        {IngredientChest::ID, chests(Chest::Ingredient)},
        {CurrencyChest::ID, chests(Chest::Currency)},
        {FortuneChest::ID, chests(Chest::Fortune)},
        {SeasonChest1::ID, chests(Chest::Beehive)},
        {AdaptiveChest::ID, chests(Chest::Unknown)},
        {SpecialChest::ID, chests(Chest::Special, 1)},
        {SpecialSeasonChest1::ID, chests(Chest::GrandBeehive, 1)},

        // The town
        {PopulationBuildings::ID, &vehicle},
        {CommunityBuildings::ID, &communityBuilding},
        {SeasonItems1::ID, &beehive},

        // Resources
        {ChickenAnimalFactory::ID, &furnitureChain},
        {WoodSource::ID, &woodSource},
        {MineWood::ID, &woodMine},
        {BakeryAnimalFactory::ID, &bakeryChain},
        {BrickSource::ID, &brickSource},
        {MineBrick::ID, &brickMine},
        {CowAnimalFactory::ID, &paperChain},
        {BambooSource::ID, &bambooSource},
        {MineBamboo::ID, &bambooMine},
        {DairyPlantAnimalFactory::ID, &dairyChain},
        {GlassSource::ID, &glassSource},
        {MineGlass::ID, &glassMine},
        {PigAnimalFactory::ID, &pigFarmChain},
        {MetalTileSource::ID, &metalTileSource},
        {MineMetalTile::ID, &metalTileMine},
        {FastFoodAnimalFactory::ID, &fastFoodChain},
        {ConcreteSource::ID, &concreteSource},
        {MineConcrete::ID, &concreteMine},
        {SheepAnimalFactory::ID, &sheepFarmChain},
        {HaySource::ID, &haySource},
        {MineHay::ID, &hayMine},
        {WeavingAnimalFactory::ID, &weavingChain},
        {IronSource::ID, &ironSource},
        {MineIron::ID, &ironMine},
        {ConfectioneryAnimalFactory::ID, &confectioneryChain},
        {SandstoneSource::ID, &sandstoneSource},
        {MineSandstone::ID, &sandstoneMine},
        {BananaSource::ID, &bananaSource},
        {MineBanana::ID, &bananaMine},
        {ReedSource::ID, &reedSource},
        {MineReed::ID, &reedMine},
        {MilkSource::ID, &milkSource},
        {MineMilk::ID, &milkMine},
        {ParrotSource::ID, &magnoliaSource},
        {MineParrot::ID, &magnoliaMine},
        {BeehiveSource::ID, &beehiveSource},
        {MineBeehive::ID, &beehiveMine},
        {WoodSourceTutorial::ID, [](Model& m, int level) { woodSource(m, 6 + level % 2); }},

        // Heroes
        {MayorHero::ID, heroChain(HeroType::Mayor, 1, &mayorPiece)},
        {DoctorHero::ID, heroChain(HeroType::Doctor, 3, &doctorPiece)},
        {BuilderHero::ID, heroChain(HeroType::Builder, 5, &builderPiece)},
        {FarmerHero::ID, heroChain(HeroType::Farmer, 7, &farmerPiece)},
        {PoliceHero::ID, heroChain(HeroType::Police, 8, &policePiece)},
        {TaxiDriverHero::ID, heroChain(HeroType::TaxiDriver, 8, &taxiDriverPiece)},
        {FiremanHero::ID, heroChain(HeroType::Fireman, 9, &firemanPiece)},
        {DesignerHero::ID, heroChain(HeroType::Designer, 9, &designerPiece)},
        {HawaiianHero::ID, heroChain(HeroType::HawaiianGirl, 3, &hawaiianPiece)},
        {CaptainHero::ID, heroChain(HeroType::Captain, 4, &captainPiece)},
        {SurferHero::ID, heroChain(HeroType::Surfer, 6, &surferPiece)},
        {TouristHero::ID, heroChain(HeroType::Tourist, 7, &touristPiece)},

        // The second island's animals
        {MonkeyAnimalFactory::ID, &monkeyChain},
        {PandaAnimalFactory::ID, &bearChain},
        {CatAnimalFactory::ID, &catChain},
        {ParrotAnimalFactory::ID, &birdChain},

        // Retired, and placeholders that are replaced before they reach the board
        {BeeAnimalFactory::ID,
            [](Model& m, int level) { m.placed({}, level == 9 ? 1.9f : 1, 0, [&] { beehive(m, level); }); }},
        {HeroElector::ID, glyphs("❓", 1)},
        {CropsIngredientElector::ID, glyphs("❓", 1)},
        {CropsProductElector::ID, glyphs("❓", 5)},
        {HeroOrderElector::ID, glyphs("❓", 1)},
        {FortuneWheelItem::ID, glyphs("🎡", 8)},
    };
    return all;
}

// Gives null for a group that has no row. The pointer stays valid for as long as the program runs,
// since the table neither changes nor goes away. The search walks the rows one by one.
const Family* familyOf(const MergeItem& item)
{
    const auto found = std::ranges::find(families(), item.groupId, &Family::groupId);
    return found == families().end() ? nullptr : &*found;
}

// The type is tested first, so the group is looked up for heroes alone. The highest level comes
// from the item list, not from the table here.
bool isFinishedHero(const MergeItem& item)
{
    return item.specialItemType == SpecialItemType::Hero
        && item.level == ItemListBuilder::getGroup(item.groupId)->getMaxLevel();
}
}

}

namespace quarrytide {

// Retired groups and placeholders are listed as well, since they have rows too.
std::vector<std::string> ItemModels::groupIds()
{
    std::vector<std::string> ids;
    for (const toy::Family& family : toy::families()) ids.emplace_back(family.groupId);
    return ids;
}

// The level goes to the builder as it is, without a check against the group's range.
Model ItemModels::bare(const MergeItem& item)
{
    Model m;
    if (const toy::Family* family = toy::familyOf(item)) family->levels(m, item.level);
    return m;
}

// Everything but a finished hero looks the same here as in bare(). The base is made of two drums:
// the plaster one is narrower, 31 against 36, so the gold one stays visible as a rim around it.
Model ItemModels::onBoard(const MergeItem& item)
{
    if (!toy::isFinishedHero(item)) return bare(item);
    Model m;
    m.drum({}, 36, 6, toy::gold);
    m.drum({0, 1, 0}, 31, 5.6f, toy::plaster);
    // The hero is lifted by 6, the height of the gold drum, so that it stands on the base and not
    // in it.
    m.placed({0, 6, 0}, 1, 0, [&] { toy::familyOf(item)->levels(m, item.level); });
    return m;
}

// The group's row must have a field and the item itself must be of the type Crops. Withered crops
// fail the first test, because their rows name no field.
bool ItemModels::grows(const MergeItem& item)
{
    const toy::Family* family = toy::familyOf(item);
    return family && family->growing && item.specialItemType == SpecialItemType::Crops;
}

// The model stays empty for an item that doesn't grow. Asking grows() first is what allows the
// call below: it proves that the row exists and that its function is set, and calling an empty
// std::function would throw.
Model ItemModels::growing(const MergeItem& item)
{
    Model m;
    if (grows(item)) toy::familyOf(item)->growing(m);
    return m;
}

}
