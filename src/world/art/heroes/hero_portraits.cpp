#include "world/art/heroes/hero_portraits.h"

#include "world/art/heroes/heroes.h"
#include "world/art/items/model_pictures.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
std::string portraitName(const char* kind, HeroType hero, Mood mood)
{
    return fmt::format("Hero {} {} {}", kind, static_cast<int>(hero), static_cast<int>(mood));
}
}

Own<Picture> HeroPortraits::face(HeroType hero, Mood mood)
{
    return ModelPictures::detail(
        portraitName("face", hero, mood), [=](Model& m) { toy::hero(m, hero, mood); }, {-55, 38, 110, 110});
}

Own<Picture> HeroPortraits::figure(HeroType hero, Mood mood)
{
    return ModelPictures::icon(portraitName("figure", hero, mood), [=](Model& m) { toy::hero(m, hero, mood); }, 640);
}

}
