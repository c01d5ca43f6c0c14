#include "board/tables/table_ids.h"
#include "engine/draw/picture.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/icons.h"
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
}

Own<WorldIconStorage> WorldIconStorage::layOut(const std::string& tableId)
{
    const auto storage = make<WorldIconStorage>();
    storage->tableId = tableId;
    for (const PaymentCurrency currency : enumValues<PaymentCurrency>()) {
        const Icon icon = Icons::iconOf(currency, tableId == SECOND_TABLE_ID);
        const Own<Picture> picture = Icons::of(icon);
        storage->worldUiElementStorages.push_back({currency, picture, FlyingPrizes::of(icon), {picture, picture}});
        storage->currencyIcons.set(currency, {picture, picture});
    }
    for (const auto& [groupId, hero] : heroGroups) storage->heroesAvatarStorage.set(groupId, HeroPortraits::face(hero));
    storage->taskIcons = TaskIconsScriptable::layOut(tableId == SECOND_TABLE_ID);
    storage->tutorialPrefabs = TutorialPrefabs::layOut();
    return storage;
}

}
