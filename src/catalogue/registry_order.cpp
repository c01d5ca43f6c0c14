/*
 * Lists every item family of the catalogue in one fixed table and hands it out as a span. An entry
 * pairs the function that builds a group with a flag that tells retired families from live ones.
 * The table stores the functions without calling them, so no group is built by reading the list.
 * Its order is the order of the walk: retired families, shared ones, the main world, then the
 * second world.
 */
#include "board/model/items_list.h"
#include "catalogue/item_groups.h"

namespace quarrytide {

namespace {

// Takes the address of the group's builder. One entry type holds them all, so each group needs an
// itemGroup with the same signature, and a class without one fails to compile here.
template <class Group>
constexpr ItemFamily live{&Group::itemGroup, false};
// Differs from live in the flag alone. Retiring a family therefore means changing its wrapper,
// while the family stays in the list and its builder must still exist.
template <class Group>
constexpr ItemFamily retired{&Group::itemGroup, true};

// The order in which everything walks the catalogue.
constexpr ItemFamily FAMILIES[] = {
    // clang-format off
    // Retired.
    retired<ChickenAFProduct>,
    retired<CowAFProduct>,
    retired<PigAFProduct>,
    retired<SheepAFProduct>,
    retired<BeeAFProduct>,
    retired<BeeAnimalFactory>,
    retired<BeehiveChest>,
    retired<MineBeehive>,
    retired<BeehiveSource>,
    retired<BakeryProduct>,
    retired<DairyPlantProduct>,
    retired<FastFoodProduct>,
    retired<WeavingProduct>,
    retired<ConfectioneryProduct>,
    retired<AnimalFactoryProductElector>,
    retired<AnimalFactoryMaterialElector>,
    retired<BakeryFactory>,
    retired<DairyPlantFactory>,
    retired<FastFoodFactory>,
    retired<WeavingFactory>,
    retired<ConfectioneryFactory>,
    // Shared.
    live<HeroElector>,
    live<CropsProductElector>,
    live<CropsIngredientElector>,
    live<HeroOrderElector>,
    live<AdaptiveChest>,
    live<WheatCrops>,
    live<WheatCropsSubItems>,
    live<AppleCrops>,
    live<AppleCropsSubItems>,
    live<CarrotCrops>,
    live<CarrotCropsSubItems>,
    live<StrawberryCrops>,
    live<StrawberryCropsSubItems>,
    live<PineappleCrops>,
    live<PineappleCropsSubItems>,
    live<IngredientChest>,
    live<SpecialChest>,
    live<CurrencyChest>,
    live<FortuneChest>,
    live<GoldItem>,
    live<BanknotesItem>,
    live<TapeItem>,
    live<XPItem>,
    live<InfinityEnergyItem>,
    live<WoodChestTutorial>,
    live<WheatCropsTutorial>,
    live<WoodSourceTutorial>,
    live<FortuneWheelItem>,
    live<BonusWorker>,
    // The main world.
    live<MayorHero>,
    live<DoctorHero>,
    live<BuilderHero>,
    live<FarmerHero>,
    live<PoliceHero>,
    live<TaxiDriverHero>,
    live<FiremanHero>,
    live<DesignerHero>,
    live<ChickenAnimalFactory>,
    live<CowAnimalFactory>,
    live<PigAnimalFactory>,
    live<SheepAnimalFactory>,
    live<BakeryAnimalFactory>,
    live<DairyPlantAnimalFactory>,
    live<FastFoodAnimalFactory>,
    live<WeavingAnimalFactory>,
    live<ConfectioneryAnimalFactory>,
    live<WoodSource>,
    live<BrickSource>,
    live<BambooSource>,
    live<GlassSource>,
    live<MetalTileSource>,
    live<ConcreteSource>,
    live<HaySource>,
    live<IronSource>,
    live<SandstoneSource>,
    live<WoodChest>,
    live<BrickChest>,
    live<BambooChest>,
    live<GlassChest>,
    live<MetalTileChest>,
    live<ConcreteChest>,
    live<HayChest>,
    live<IronChest>,
    live<SandstoneChest>,
    live<PopulationBuildings>,
    live<CommunityBuildings>,
    live<MineWood>,
    live<MineBamboo>,
    live<MineMetalTile>,
    live<MineHay>,
    live<MineBrick>,
    live<MineGlass>,
    live<MineConcrete>,
    live<MineIron>,
    live<MineSandstone>,
    live<EnergyItem>,
    live<SeasonItems1>,
    live<SeasonChest1>,
    live<SpecialSeasonChest1>,
    // The second world.
    live<HawaiianHero>,
    live<CaptainHero>,
    live<SurferHero>,
    live<TouristHero>,
    live<MonkeyAnimalFactory>,
    live<PandaAnimalFactory>,
    live<CatAnimalFactory>,
    live<ParrotAnimalFactory>,
    live<BananaSource>,
    live<ReedSource>,
    live<MilkSource>,
    live<ParrotSource>,
    live<BananaChest>,
    live<ReedChest>,
    live<MilkChest>,
    live<ParrotChest>,
    live<Cocktail>,
    live<MineBanana>,
    live<MineReed>,
    live<MineMilk>,
    live<MineParrot>,
    live<EnergySecondItem>,
    // clang-format on
};

}

// The span refers to a constant array with static storage, so it stays valid for the whole run and
// callers may keep it. A group that has a class and a builder but no entry in the table doesn't
// appear here. Nothing checks for duplicates: a family entered twice would be walked twice. Groups
// name each other by ID, so an entry may refer to one that comes later, as BeeAnimalFactory does
// with PopulationBuildings.
std::span<const ItemFamily> ItemsList::allFamilies()
{
    return FAMILIES;
}

}
