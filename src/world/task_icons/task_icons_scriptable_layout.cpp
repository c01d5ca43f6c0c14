/*
 * Fills the table that gives a kind of task its picture. Two constant lists supply the symbols and
 * the heroes' faces, while energy and the merge of five are added by hand, since one depends on
 * the world and the other has to be painted first. All entries go through one lambda, so each has
 * a sprite and a medallion behind it.
 */
#include "engine/ui/stock_art.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/task_icons/task_icons_scriptable.h"

namespace quarrytide {

namespace {
using Kind = TaskSpecialization;

// clang-format off
constexpr std::pair<Kind, Icon> taskSymbols[] = {
    {Kind::CompleteAllTask, Icon::Objectives},     {Kind::UseCrystal, Icon::Crystals},
    {Kind::UseBanknotes, Icon::Banknotes},         {Kind::PurchaseInMarket, Icon::Market},
    {Kind::OpenAnyChest, Icon::Chest},             {Kind::CollectIngredients, Icon::Ingredients},
    {Kind::GetExperience, Icon::Experience},       {Kind::CompleteOrders, Icon::Orders},
    {Kind::CollectFlyBonus, Icon::Balloon},        {Kind::ChopObstacle, Icon::Pickaxe},
    {Kind::StartBuilding, Icon::Hammer},           {Kind::Merge, Icon::Merge},
    {Kind::Fog, Icon::Fog},
};

constexpr std::pair<Kind, HeroType> taskHeroes[] = {
    {Kind::Mayor, HeroType::Mayor},           {Kind::Doctor, HeroType::Doctor},
    {Kind::Builder, HeroType::Builder},       {Kind::Farmer, HeroType::Farmer},
    {Kind::Police, HeroType::Police},         {Kind::TaxiDriver, HeroType::TaxiDriver},
    {Kind::Fireman, HeroType::Fireman},       {Kind::Designer, HeroType::Designer},
    {Kind::Hawaiian, HeroType::HawaiianGirl}, {Kind::Captain, HeroType::Captain},
    {Kind::Surfer, HeroType::Surfer},         {Kind::Tourist, HeroType::Tourist},
};
// clang-format on

Own<Picture> mergeFiveSymbol()
{
    constexpr auto name = "merge five";
    // Once the picture is registered, a later layout finds it here and adds no second one under
    // the same name.
    if (const auto known = Art::find(name)) return known;
    // The lambda holds the symbol itself, so it can still paint after this function has returned.
    Art::add(name, {200, 200}, [merge = Icons::of(Icon::Merge)](Painter& painter) {
        Pixels pixels = merge->pixels(256, 256);
        pixels.premultiply();
        painter.picture(pixels, {0, 20, 180, 180});
        // The text is painted after the symbol and so lies on top of it.
        painter.text("x5", {70, 4, 130, 110},
            {.size = 84, .color = Color::hex(0xffe36b), .outline = Color::hex(0x6a3a08), .outlineWidth = 9});
    });
    return Art::find(name);
}
}

Own<TaskIconsScriptable> TaskIconsScriptable::layOut(bool secondWorld)
{
    const auto icons = make<TaskIconsScriptable>();
    const auto add = [&icons](Kind kind, const Own<Picture>& picture, unsigned background) {
        icons->dailyObjectivesTaskIcons.set(
            kind, {SpritesParameters{.sprite = picture}, HudArt::medallion(background)});
    };
    for (const auto& [kind, symbol] : taskSymbols) add(kind, Icons::of(symbol), Palette::blue);
    // Energy has no row in taskSymbols because its icon also depends on secondWorld, which is
    // known only at run time.
    add(Kind::UseEnergy, Icons::of(PaymentCurrency::Energy, secondWorld), Palette::blue);
    add(Kind::ExtraMerge, mergeFiveSymbol(), Palette::blue);
    for (const auto& [kind, hero] : taskHeroes) add(kind, HeroPortraits::face(hero), Palette::violet);
    return icons;
}

}
