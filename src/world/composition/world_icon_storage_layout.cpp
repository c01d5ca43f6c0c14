/*
 * Fills the icon storage of one world with its currencies, heroes, task icons, tutorial templates,
 * HUD buttons and shop pictures. layOut() notes the table id first, because addShopPictures()
 * reads it back from the storage. The art is chosen by whether the id is SECOND_TABLE_ID, so any
 * other id gets the main island's look.
 */
#include "board/tables/table_ids.h"
#include "engine/draw/picture.h"
#include "events/battle_pass/screens/battle_pass_button.h"
#include "shop/bundles/shop_bundle_definitions.h"
#include "shop/sale_icons/sale_icon.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/shop_art.h"
#include "world/board_view/market_sprite_container.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/flying_prizes.h"
#include "world/task_icons/task_icons_scriptable.h"

namespace quarrytide {

namespace {
// clang-format off
constexpr std::pair<const char*, HeroType> heroGroups[] = {
    {"mayor-hero", HeroType::Mayor},           {"doctor-hero", HeroType::Doctor},
    {"builder-hero", HeroType::Builder},       {"farmer-hero", HeroType::Farmer},
    {"police-hero", HeroType::Police},         {"taxi-driver-hero", HeroType::TaxiDriver},
    {"fireman-hero", HeroType::Fireman},       {"designer-hero", HeroType::Designer},
    {"hawaiian-hero", HeroType::HawaiianGirl}, {"captain-hero", HeroType::Captain},
    {"surfer-hero", HeroType::Surfer},         {"tourist-hero", HeroType::Tourist},
};
// clang-format on

void addShopPictures(WorldIconStorage& storage)
{
    const bool isSecond = storage.tableId == SECOND_TABLE_ID;
    // The storage owns the container, and the reference only serves the loops below. Banknotes and
    // crystals don't depend on the world; energy, video prizes and bundles do.
    MarketSpriteContainer& offers = *(storage.marketSprites = make<MarketSpriteContainer>());
    for (int i = 0; i < ShopArt::BANKNOTES_OFFERS; ++i)
        offers.banknotesSprites.push_back({.sprite = ShopArt::banknotes(i)});
    for (int i = 0; i < ShopArt::CRYSTALS_OFFERS; ++i) offers.goldSprites.push_back({.sprite = ShopArt::crystals(i)});
    for (int i = 0; i < ShopArt::ENERGY_OFFERS; ++i)
        offers.energySprites.push_back({.sprite = ShopArt::energy(i, isSecond)});
    // The keys are the indices as text, "0", "1" and so on, so a lookup must use the prize's index
    // in that form.
    for (int i = 0; i < ShopArt::VIDEO_PRIZES; ++i)
        storage.bonusIconStorage.set(std::to_string(i), ShopArt::videoPrize(i, isSecond));
    // i counts along with the product ids: the first id gets bundle picture 0, the second picture
    // 1. Reordering the ids therefore moves the pictures to other bundles.
    for (int i = 0; const std::string& id : ShopBundleDefinitions::productIds(storage.tableId))
        storage.shopBundleStorage.set(id, ShopArt::bundle(i++, isSecond));
}
}

Own<WorldIconStorage> WorldIconStorage::layOut(const std::string& tableId)
{
    const auto storage = make<WorldIconStorage>();
    storage->tableId = tableId;
    for (const PaymentCurrency currency : enumValues<PaymentCurrency>()) {
        const Icon icon = Icons::iconOf(currency, tableId == SECOND_TABLE_ID);
        // This one picture serves as the sprite, in both places of the currency texture and in the
        // currency icons, so they can't drift apart.
        const Own<Picture> picture = Icons::of(icon);
        storage->worldUiElementStorages.push_back({currency, picture, FlyingPrizes::of(icon), {picture, picture}});
        storage->currencyIcons.set(currency, {picture, picture});
    }
    for (const auto& [groupId, hero] : heroGroups) storage->heroesAvatarStorage.set(groupId, HeroPortraits::face(hero));
    storage->taskIcons = TaskIconsScriptable::layOut(tableId == SECOND_TABLE_ID);
    storage->tutorialPrefabs = TutorialPrefabs::layOut();
    storage->saleButtons = SaleIcon::templates();
    storage->battlePassButtons = BattlePassButton::addTemplates();
    addShopPictures(*storage);
    return storage;
}

}
