/*
 * Supplies the pictures that stand for icons, currencies and emoji. Requests for an icon or a
 * currency end in one function, which names the picture after the enumerator and leaves the shape
 * to toy::iconModel. A currency is first turned into an icon through its text glyph, using the
 * same table that later swaps emoji for pictures, so prices and texts agree on what they show.
 */
#include "world/art/hud/icons.h"

#include "board/model/items_list.h"
#include "catalogue/item_groups.h"
#include "engine/core/enum_name.h"
#include "engine/draw/own_emoji.h"
#include "shell/layouts/glyphs.h"
#include "world/art/hud/icon_models.h"
#include "world/art/items/item_pictures.h"
#include "world/art/items/model_pictures.h"

namespace quarrytide {

namespace {
// A new row affects two callers: iconOf searches the rows by glyph and takes the first match, and
// replaceEmoji registers a picture for each of them.
constexpr struct {
    const char* emoji;
    Icon icon;
} iconEmoji[] = {
    {Glyphs::coins, Icon::Banknotes},
    {Glyphs::crystals, Icon::Crystals},
    {Glyphs::energy, Icon::Energy},
    {Glyphs::secondEnergy, Icon::SecondEnergy},
    {Glyphs::unlimitedEnergy, Icon::UnlimitedEnergy},
    {Glyphs::experience, Icon::Experience},
    {Glyphs::population, Icon::Population},
    {Glyphs::workers, Icon::Worker},
    {Glyphs::temporaryWorker, Icon::TemporaryWorker},
    {Glyphs::ingredients, Icon::Ingredients},
    {Glyphs::money, Icon::RealMoney},
    {Glyphs::orders, Icon::Orders},
    {Glyphs::market, Icon::Market},
    {Glyphs::travel, Icon::Travel},
    {Glyphs::discoveries, Icon::Discoveries},
    {Glyphs::objectives, Icon::Objectives},
    {Glyphs::piggyBank, Icon::PiggyBank},
    {Glyphs::tournament, Icon::Tournament},
    {Glyphs::battlePass, Icon::BattlePass},
    {Glyphs::wheel, Icon::Wheel},
    {Glyphs::video, Icon::Video},
    {Glyphs::parcel, Icon::Gift},
    {Glyphs::flyingBonus, Icon::Balloon},
    {Glyphs::removeTool, Icon::RemoveTool},
    {Glyphs::settings, Icon::Settings},
    {Glyphs::locked, Icon::Locked},
    {Glyphs::timer, Icon::Timer},
};

// The items that the tutorials' texts show.
constexpr struct {
    const char* emoji;
    const char* groupId;
    int level;
} itemEmoji[] = {
    {"🎩", MayorHero::ID, 0},
    {"🌱", WheatCrops::ID, 0},
    {"🌿", WheatCrops::ID, 1},
    {"🌾", WheatCrops::ID, 2},
    {"🏞", WheatCrops::ID, 3},
    {"👑", TapeItem::ID, 2},
    {"🤴", TapeItem::ID, 3},
    {"🔹", GoldItem::ID, 0},
    {"🪓", ChickenAnimalFactory::ID, 0},
    {"🪵", ChickenAnimalFactory::ID, 1},
    {"🪚", ChickenAnimalFactory::ID, 3},
    {"🔧", BonusWorker::ID, 3},
    {"🧰", WoodChest::ID, 0},
    {"🛴", PopulationBuildings::ID, 0},
};
}

Own<Picture> Icons::of(Icon icon)
{
    return ModelPictures::icon("Icon " + std::string(enumName(icon)), [icon](Model& m) { toy::iconModel(m, icon); });
}

Own<Picture> Icons::of(PaymentCurrency currency, bool secondWorld)
{
    return of(iconOf(currency, secondWorld));
}

Icon Icons::iconOf(PaymentCurrency currency, bool secondWorld)
{
    // This has to come before the search: the glyph depends on the currency alone, so the second
    // world would otherwise get the first world's energy.
    if (secondWorld && currency == PaymentCurrency::Energy) return Icon::SecondEnergy;
    const std::string_view glyph = Glyphs::of(currency);
    // The glyph is a string_view, so this compares characters and not addresses.
    for (const auto& [emoji, icon] : iconEmoji)
        if (glyph == emoji) return icon;
    // A currency whose glyph has no row in the table is shown as a gift.
    return Icon::Gift;
}

void Icons::replaceEmoji()
{
    for (const auto& [emoji, icon] : iconEmoji) OwnEmoji::replace(emoji, of(icon));
    // The item is dereferenced at once, so each row above must name a group and level that getItem
    // can find.
    for (const auto& [emoji, groupId, level] : itemEmoji)
        OwnEmoji::replace(emoji, ItemPictures::icon(*ItemListBuilder::getItem(groupId, level)));
}

}
