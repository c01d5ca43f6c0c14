/*
 * Ties each item group to a type that carries its id and its builder, so that code names a group
 * as GoldItem::ID and a misspelt name fails to compile. Both members are static, so no object of
 * these types is needed. The ids go into lookups such as ItemListBuilder::getItem(), and
 * energyItemOf() chooses between two of them by board. A new group needs a definition of its
 * itemGroup() besides its line here, since the declaration alone compiles but a call to it does
 * not link.
 */
#pragma once

#include "board/model/merge_item.h"
#include "board/model/merge_item_group.h"
#include "board/tables/table_ids.h"

// All item groups of the game, in the order of the registry. An ID is stored in every saved board and stays as it is,
// odd spellings included. itemGroup() builds a new group that shares nothing with an earlier one; the one that the game
// plays with is in ItemsList.
namespace quarrytide {

// clang-format off

// Retired: they live on in old boards only.
struct ChickenAFProduct             { static constexpr auto ID = "chicken-af-product";               static MergeItemGroup itemGroup(); };
// With auto an ID is a const char*, not an array or a std::string. Comparing two IDs with ==
// therefore compares addresses and not text. Put one side into a std::string first, as
// energyItemOf() has it through its parameter.
struct CowAFProduct                 { static constexpr auto ID = "cow-af-product";                   static MergeItemGroup itemGroup(); };
struct PigAFProduct                 { static constexpr auto ID = "pig-af-product";                   static MergeItemGroup itemGroup(); };
struct SheepAFProduct               { static constexpr auto ID = "sheep-af-product";                 static MergeItemGroup itemGroup(); };
struct BeeAFProduct                 { static constexpr auto ID = "bee-af-product";                   static MergeItemGroup itemGroup(); };
// The bee is retired as a whole: factory, chest, mine and source stand here beside its product.
// For the chicken, cow, pig and sheep only the product is retired, and their factories are still
// among the groups of the main world.
struct BeeAnimalFactory             { static constexpr auto ID = "bee-animal-factory";               static MergeItemGroup itemGroup(); };
struct BeehiveChest                 { static constexpr auto ID = "beehive-chest";                    static MergeItemGroup itemGroup(); };
struct MineBeehive                  { static constexpr auto ID = "mine-beehive";                     static MergeItemGroup itemGroup(); };
struct BeehiveSource                { static constexpr auto ID = "beehive-source";                   static MergeItemGroup itemGroup(); };
struct BakeryProduct                { static constexpr auto ID = "bakery-product";                   static MergeItemGroup itemGroup(); };
struct DairyPlantProduct            { static constexpr auto ID = "dairy-plant-product";              static MergeItemGroup itemGroup(); };
struct FastFoodProduct              { static constexpr auto ID = "fast-food-product";                static MergeItemGroup itemGroup(); };
struct WeavingProduct               { static constexpr auto ID = "weaving-product";                  static MergeItemGroup itemGroup(); };
struct ConfectioneryProduct         { static constexpr auto ID = "confectionery-product";            static MergeItemGroup itemGroup(); };
struct AnimalFactoryProductElector  { static constexpr auto ID = "animal-factory-product-elector";   static MergeItemGroup itemGroup(); };
// The id says "materials" where the type says Material. An id put together from the type's name
// would be "animal-factory-material-elector" and match nothing, so use the constant.
struct AnimalFactoryMaterialElector { static constexpr auto ID = "animal-factory-materials-elector"; static MergeItemGroup itemGroup(); };
// This group and the four after it have near namesakes in the main world. "bakery-factory" is the
// retired group and "bakery-animal-factory" the one in play, and they are two different groups.
// Check which of the two is meant before using either type.
struct BakeryFactory                { static constexpr auto ID = "bakery-factory";                   static MergeItemGroup itemGroup(); };
struct DairyPlantFactory            { static constexpr auto ID = "dairy-plant-factory";              static MergeItemGroup itemGroup(); };
struct FastFoodFactory              { static constexpr auto ID = "fast-food-factory";                static MergeItemGroup itemGroup(); };
struct WeavingFactory               { static constexpr auto ID = "weaving-factory";                  static MergeItemGroup itemGroup(); };
struct ConfectioneryFactory         { static constexpr auto ID = "confectionery-factory";            static MergeItemGroup itemGroup(); };

// On both boards, and what the game needs everywhere.
struct HeroElector                  { static constexpr auto ID = "hero-elector";                     static MergeItemGroup itemGroup(); };
struct CropsProductElector          { static constexpr auto ID = "crops-product-elector";            static MergeItemGroup itemGroup(); };
struct CropsIngredientElector       { static constexpr auto ID = "crops-ingredient-elector";         static MergeItemGroup itemGroup(); };
// Here the id has the plural "orders" and the type the singular, so one cannot be derived from the
// other.
struct HeroOrderElector             { static constexpr auto ID = "hero-orders-elector";              static MergeItemGroup itemGroup(); };
// The id ends in "-chest-item", while the four chests further down, from IngredientChest to
// FortuneChest, end in "-chest". A test for chests by the end of the id would pass over this one.
struct AdaptiveChest                { static constexpr auto ID = "adaptive-chest-item";              static MergeItemGroup itemGroup(); };
// Each crop has two groups, and the id of the second is that of the first with "-sub-items" added.
// The first id is thus a prefix of the second, and "wheat-crops" is also a prefix of
// "wheat-crops-tutorial". Compare whole ids: a test for the prefix "wheat-crops" would accept
// three groups.
struct WheatCrops                   { static constexpr auto ID = "wheat-crops";                      static MergeItemGroup itemGroup(); };
struct WheatCropsSubItems           { static constexpr auto ID = "wheat-crops-sub-items";            static MergeItemGroup itemGroup(); };
struct AppleCrops                   { static constexpr auto ID = "apple-crops";                      static MergeItemGroup itemGroup(); };
struct AppleCropsSubItems           { static constexpr auto ID = "apple-crops-sub-items";            static MergeItemGroup itemGroup(); };
struct CarrotCrops                  { static constexpr auto ID = "carrot-crops";                     static MergeItemGroup itemGroup(); };
struct CarrotCropsSubItems          { static constexpr auto ID = "carrot-crops-sub-items";           static MergeItemGroup itemGroup(); };
struct StrawberryCrops              { static constexpr auto ID = "strawberry-crops";                 static MergeItemGroup itemGroup(); };
struct StrawberryCropsSubItems      { static constexpr auto ID = "strawberry-crops-sub-items";       static MergeItemGroup itemGroup(); };
// The capital P belongs to the id, and the comparison of strings heeds case, so "pineapple-crops"
// is not found. In a container sorted by std::string this id and the next come before all others
// here, because capitals precede small letters in ASCII.
struct PineappleCrops               { static constexpr auto ID = "Pineapple-crops";                  static MergeItemGroup itemGroup(); };
struct PineappleCropsSubItems       { static constexpr auto ID = "Pineapple-crops-sub-items";        static MergeItemGroup itemGroup(); };
struct IngredientChest              { static constexpr auto ID = "ingredient-chest";                 static MergeItemGroup itemGroup(); };
struct SpecialChest                 { static constexpr auto ID = "special-chest";                    static MergeItemGroup itemGroup(); };
struct CurrencyChest                { static constexpr auto ID = "currency-chest";                   static MergeItemGroup itemGroup(); };
struct FortuneChest                 { static constexpr auto ID = "fortune-chest";                    static MergeItemGroup itemGroup(); };
// Gold, banknotes and tape are the fixed prizes among the video bonuses of both boards, which look
// them up by these constants and a level: 1 for gold and banknotes, 0 for tape. Anyone who changes
// the levels of these groups has to keep those in existence.
struct GoldItem                     { static constexpr auto ID = "gold-item";                        static MergeItemGroup itemGroup(); };
struct BanknotesItem                { static constexpr auto ID = "banknotes-item";                   static MergeItemGroup itemGroup(); };
struct TapeItem                     { static constexpr auto ID = "tape-item";                        static MergeItemGroup itemGroup(); };
struct XPItem                       { static constexpr auto ID = "xp-item";                          static MergeItemGroup itemGroup(); };
// Spelled "enegry", with g and r the other way round, as are the two energy bottles below. A
// search for "energy" in a saved board's text finds none of the three.
struct InfinityEnergyItem           { static constexpr auto ID = "infinity-enegry-item";             static MergeItemGroup itemGroup(); };
// The three tutorial groups have ids of their own, made from the ordinary id and "-tutorial". Code
// that asks for WoodChest::ID does not match "wood-chest-tutorial", so whatever should hold for
// both has to name both.
struct WoodChestTutorial            { static constexpr auto ID = "wood-chest-tutorial";              static MergeItemGroup itemGroup(); };
struct WheatCropsTutorial           { static constexpr auto ID = "wheat-crops-tutorial";             static MergeItemGroup itemGroup(); };
struct WoodSourceTutorial           { static constexpr auto ID = "wood-source-tutorial";             static MergeItemGroup itemGroup(); };
struct FortuneWheelItem             { static constexpr auto ID = "fortune-wheel-item";               static MergeItemGroup itemGroup(); };
// CellPointerType and MergeOverlayType each have a BonusWorker too. They are scoped enums, so
// their names do not clash with this type in the same namespace.
struct BonusWorker                  { static constexpr auto ID = "bonus-worker";                     static MergeItemGroup itemGroup(); };

// The main world.
struct MayorHero                    { static constexpr auto ID = "mayor-hero";                       static MergeItemGroup itemGroup(); };
struct DoctorHero                   { static constexpr auto ID = "doctor-hero";                      static MergeItemGroup itemGroup(); };
struct BuilderHero                  { static constexpr auto ID = "builder-hero";                     static MergeItemGroup itemGroup(); };
struct FarmerHero                   { static constexpr auto ID = "farmer-hero";                      static MergeItemGroup itemGroup(); };
struct PoliceHero                   { static constexpr auto ID = "police-hero";                      static MergeItemGroup itemGroup(); };
struct TaxiDriverHero               { static constexpr auto ID = "taxi-driver-hero";                 static MergeItemGroup itemGroup(); };
struct FiremanHero                  { static constexpr auto ID = "fireman-hero";                     static MergeItemGroup itemGroup(); };
struct DesignerHero                 { static constexpr auto ID = "designer-hero";                    static MergeItemGroup itemGroup(); };
// The factories write "animal-factory" in full, whereas the retired products have "af", as in
// "chicken-af-product". Exchanging the ending of one id does not give the other.
struct ChickenAnimalFactory         { static constexpr auto ID = "chicken-animal-factory";           static MergeItemGroup itemGroup(); };
struct CowAnimalFactory             { static constexpr auto ID = "cow-animal-factory";               static MergeItemGroup itemGroup(); };
struct PigAnimalFactory             { static constexpr auto ID = "pig-animal-factory";               static MergeItemGroup itemGroup(); };
struct SheepAnimalFactory           { static constexpr auto ID = "sheep-animal-factory";             static MergeItemGroup itemGroup(); };
// From here to ConfectioneryAnimalFactory the ids say "animal" although the names are those of
// plants. The word must stay: without it "bakery-animal-factory" turns into "bakery-factory",
// which is the id of a retired group.
struct BakeryAnimalFactory          { static constexpr auto ID = "bakery-animal-factory";            static MergeItemGroup itemGroup(); };
struct DairyPlantAnimalFactory      { static constexpr auto ID = "dairy-plant-animal-factory";       static MergeItemGroup itemGroup(); };
struct FastFoodAnimalFactory        { static constexpr auto ID = "fast-food-animal-factory";         static MergeItemGroup itemGroup(); };
struct WeavingAnimalFactory         { static constexpr auto ID = "weaving-animal-factory";           static MergeItemGroup itemGroup(); };
struct ConfectioneryAnimalFactory   { static constexpr auto ID = "confectionery-animal-factory";     static MergeItemGroup itemGroup(); };
// Nine materials follow, and each has three groups: a source, a chest and a mine. For wood these
// are "wood-source", "wood-chest" and "mine-wood". A new material of the same kind takes a line in
// each of the three runs.
struct WoodSource                   { static constexpr auto ID = "wood-source";                      static MergeItemGroup itemGroup(); };
struct BrickSource                  { static constexpr auto ID = "brick-source";                     static MergeItemGroup itemGroup(); };
struct BambooSource                 { static constexpr auto ID = "bamboo-source";                    static MergeItemGroup itemGroup(); };
struct GlassSource                  { static constexpr auto ID = "glass-source";                     static MergeItemGroup itemGroup(); };
struct MetalTileSource              { static constexpr auto ID = "metal-tile-source";                static MergeItemGroup itemGroup(); };
struct ConcreteSource               { static constexpr auto ID = "concrete-source";                  static MergeItemGroup itemGroup(); };
struct HaySource                    { static constexpr auto ID = "hay-source";                       static MergeItemGroup itemGroup(); };
struct IronSource                   { static constexpr auto ID = "iron-source";                      static MergeItemGroup itemGroup(); };
struct SandstoneSource              { static constexpr auto ID = "sandstone-source";                 static MergeItemGroup itemGroup(); };
// The chests stand in the same order as the sources above, from wood to sandstone. The type
// WoodChestTutorial is not part of this run, so walking these nine does not meet it.
struct WoodChest                    { static constexpr auto ID = "wood-chest";                       static MergeItemGroup itemGroup(); };
struct BrickChest                   { static constexpr auto ID = "brick-chest";                      static MergeItemGroup itemGroup(); };
struct BambooChest                  { static constexpr auto ID = "bamboo-chest";                     static MergeItemGroup itemGroup(); };
struct GlassChest                   { static constexpr auto ID = "glass-chest";                      static MergeItemGroup itemGroup(); };
struct MetalTileChest               { static constexpr auto ID = "metal-tile-chest";                 static MergeItemGroup itemGroup(); };
struct ConcreteChest                { static constexpr auto ID = "concrete-chest";                   static MergeItemGroup itemGroup(); };
struct HayChest                     { static constexpr auto ID = "hay-chest";                        static MergeItemGroup itemGroup(); };
struct IronChest                    { static constexpr auto ID = "iron-chest";                       static MergeItemGroup itemGroup(); };
struct SandstoneChest               { static constexpr auto ID = "sandstone-chest";                  static MergeItemGroup itemGroup(); };
struct PopulationBuildings          { static constexpr auto ID = "population-buildings";             static MergeItemGroup itemGroup(); };
struct CommunityBuildings           { static constexpr auto ID = "community-buildings";              static MergeItemGroup itemGroup(); };
// The mines put the material last, and their order is not that of the sources and chests: bamboo
// is second here and brick fifth, while brick is second there. Pairing the runs by position would
// join the brick source with the bamboo mine, so pair them by material.
struct MineWood                     { static constexpr auto ID = "mine-wood";                        static MergeItemGroup itemGroup(); };
struct MineBamboo                   { static constexpr auto ID = "mine-bamboo";                      static MergeItemGroup itemGroup(); };
struct MineMetalTile                { static constexpr auto ID = "mine-metal-tile";                  static MergeItemGroup itemGroup(); };
struct MineHay                      { static constexpr auto ID = "mine-hay";                         static MergeItemGroup itemGroup(); };
struct MineBrick                    { static constexpr auto ID = "mine-brick";                       static MergeItemGroup itemGroup(); };
struct MineGlass                    { static constexpr auto ID = "mine-glass";                       static MergeItemGroup itemGroup(); };
struct MineConcrete                 { static constexpr auto ID = "mine-concrete";                    static MergeItemGroup itemGroup(); };
struct MineIron                     { static constexpr auto ID = "mine-iron";                        static MergeItemGroup itemGroup(); };
struct MineSandstone                { static constexpr auto ID = "mine-sandstone";                   static MergeItemGroup itemGroup(); };
// The bottle of the main board, and what energyItemOf() gives for every id but the second board's.
// "infinity-enegry-item" ends in this very text, so a search for a part of an id would take the
// one for the other.
struct EnergyItem                   { static constexpr auto ID = "enegry-item";                      static MergeItemGroup itemGroup(); };
struct SeasonItems1                 { static constexpr auto ID = "season-items-1";                   static MergeItemGroup itemGroup(); };
struct SeasonChest1                 { static constexpr auto ID = "season-chest-1";                   static MergeItemGroup itemGroup(); };
// This id contains the whole of "season-chest-1". As with the crops, only a comparison of the full
// text keeps the two season chests apart. The number at the end is part of the id as well.
struct SpecialSeasonChest1          { static constexpr auto ID = "special-season-chest-1";           static MergeItemGroup itemGroup(); };

// The second world.
struct HawaiianHero                 { static constexpr auto ID = "hawaiian-hero";                    static MergeItemGroup itemGroup(); };
// The heroes of both worlds have ids that end in "-hero", so the ending does not tell the worlds
// apart. HeroElector and HeroOrderElector begin with "hero-" instead and are not caught by a test
// for that ending.
struct CaptainHero                  { static constexpr auto ID = "captain-hero";                     static MergeItemGroup itemGroup(); };
struct SurferHero                   { static constexpr auto ID = "surfer-hero";                      static MergeItemGroup itemGroup(); };
struct TouristHero                  { static constexpr auto ID = "tourist-hero";                     static MergeItemGroup itemGroup(); };
struct MonkeyAnimalFactory          { static constexpr auto ID = "monkey-animal-factory";            static MergeItemGroup itemGroup(); };
struct PandaAnimalFactory           { static constexpr auto ID = "panda-animal-factory";             static MergeItemGroup itemGroup(); };
struct CatAnimalFactory             { static constexpr auto ID = "cat-animal-factory";               static MergeItemGroup itemGroup(); };
// The parrot occurs twice over, as an animal factory here and as a material with a source, a chest
// and a mine below. The word "parrot" in an id is therefore not enough to know the kind of group;
// the rest of the id decides.
struct ParrotAnimalFactory          { static constexpr auto ID = "parrot-animal-factory";            static MergeItemGroup itemGroup(); };
// The four materials of this world have the same three kinds of group as those of the main world.
// Here sources, chests and mines do keep one order: banana, reed, milk, parrot.
struct BananaSource                 { static constexpr auto ID = "banana-source";                    static MergeItemGroup itemGroup(); };
struct ReedSource                   { static constexpr auto ID = "reed-source";                      static MergeItemGroup itemGroup(); };
struct MilkSource                   { static constexpr auto ID = "milk-source";                      static MergeItemGroup itemGroup(); };
struct ParrotSource                 { static constexpr auto ID = "parrot-source";                    static MergeItemGroup itemGroup(); };
struct BananaChest                  { static constexpr auto ID = "banana-chest";                     static MergeItemGroup itemGroup(); };
struct ReedChest                    { static constexpr auto ID = "reed-chest";                       static MergeItemGroup itemGroup(); };
struct MilkChest                    { static constexpr auto ID = "milk-chest";                       static MergeItemGroup itemGroup(); };
struct ParrotChest                  { static constexpr auto ID = "parrot-chest";                     static MergeItemGroup itemGroup(); };
// Only the first letter is Cyrillic; the c in the middle is Latin. An id typed as "cocktail" on a
// Latin keyboard looks the same but does not match. In UTF-8 the first letter takes two bytes, so
// the id has eight letters and nine bytes. The escape keeps the difference visible in the source.
struct Cocktail                     { static constexpr auto ID = "\u0441ocktail";                    static MergeItemGroup itemGroup(); }; // a Cyrillic es
struct MineBanana                   { static constexpr auto ID = "mine-banana";                      static MergeItemGroup itemGroup(); };
struct MineReed                     { static constexpr auto ID = "mine-reed";                        static MergeItemGroup itemGroup(); };
struct MineMilk                     { static constexpr auto ID = "mine-milk";                        static MergeItemGroup itemGroup(); };
struct MineParrot                   { static constexpr auto ID = "mine-parrot";                      static MergeItemGroup itemGroup(); };
// "second" stands in the middle of the id, so it is not "enegry-item" with something added.
// Neither bottle's id can be made from the other by appending text, which is why energyItemOf()
// names both.
struct EnergySecondItem             { static constexpr auto ID = "enegry-second-item";               static MergeItemGroup itemGroup(); };
// clang-format on

// Each board has an energy of its own. These are its bottles.
inline const char* energyItemOf(const std::string& tableId)
{
    // The std::string on the left makes this a comparison of text. "second" gives
    // "enegry-second-item" and "main" gives "enegry-item". An id that is neither also gets the
    // main board's bottle, without an error, so a third board with an energy of its own would need
    // a case here. The result points to a constant that lasts as long as the program; it is never
    // null and must not be freed.
    return tableId == SECOND_TABLE_ID ? EnergySecondItem::ID : EnergyItem::ID;
}

}
