/*
 * Turns the hero ids of phrases into heroes with portraits and backgrounds. The first request for
 * an id searches the fixed cast and builds the hero; later ones get the same hero from the map, so
 * callers share it.
 */
#include "popups/dialogs/m_dialog_heros_holder.h"

#include "data/translations/lazy_translation.h"
#include "popups/dialogs/ser_dialog.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/story/stage_sets.h"

#include <algorithm>

namespace quarrytide {

namespace {
struct CastMember {
    std::string_view id;
    HeroType model;
    TranslationKey name;
};

// The ids are compared letter for letter with those in the phrases, so a renamed id here leaves
// its phrases without a hero.
constexpr CastMember storyCast[] = {
    {"mayor", HeroType::Mayor, _("Mayor")},
    {"doctor", HeroType::Doctor, _("Doctor")},
    {"builder", HeroType::Builder, _("Builder")},
    {"farmer", HeroType::Farmer, _("Farmer")},
    {"police", HeroType::Police, _("Police Officer")},
    {"taxi", HeroType::TaxiDriver, _("Taxi Driver")},
    {"fireman", HeroType::Fireman, _("Fireman")},
    {"designer", HeroType::Designer, _("Designer")},
    {"hawaiian", HeroType::HawaiianGirl, _("Hawaiian Girl")},
    {"captain", HeroType::Captain, _("Captain")},
    {"surfer", HeroType::Surfer, _("Surfer")},
    {"tourist", HeroType::Tourist, _("Tourist")},
};

// Every hero can stand before every set.
Own<MDialogHero> dress(const CastMember& member)
{
    const auto hero = make<MDialogHero>();
    hero->heroName = member.name;
    hero->defaultImage = HeroPortraits::figure(member.model);
    hero->emojiImages.set("happy", HeroPortraits::figure(member.model, Mood::Happy));
    hero->emojiImages.set("worried", HeroPortraits::figure(member.model, Mood::Worried));
    hero->emojiImages.set("surprised", HeroPortraits::figure(member.model, Mood::Surprised));
    // The type is set along with the picture, because a background without a type would count as a
    // half-screen one.
    for (const StageSet& set : StageSets::all()) {
        hero->backgroundImages.set(set.key, set.picture);
        hero->backgroundTypes.set(set.key, DialogBackgroundType::FullScreen);
    }
    return hero;
}
}

Own<MDialogHero> MDialogHerosHolder::getHero(const std::string& id)
{
    // This tests for an entry, not for a hero: a remembered miss is an entry that holds null, and
    // it is returned without another search.
    if (const auto* known = heroes.get(id)) return *known;
    const auto member = std::ranges::find(storyCast, id, &CastMember::id);
    return heroes.set(id, member == std::end(storyCast) ? nullptr : dress(*member));
}

Own<MDialogHero> MDialogHerosHolder::heroOf(const SerDialogPhrase& phrase)
{
    return phrase.hero ? Instance().getHero(*phrase.hero) : nullptr;
}

}
