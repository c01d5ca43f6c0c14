/*
 * Recounts the heroes on the table at each request, then offers the pieces of the hero at that
 * position, repeated by weight. The subclasses differ only in their hero lists.
 */
#include "board/electors/heroes_elector.h"

#include "board/tables/i_merge_table_controller.h"

namespace quarrytide {

MainHeroesElector::MainHeroesElector()
    : HeroesElector({
          {"mayor-hero", {1}},
          {"doctor-hero", {2, 1}},
          {"builder-hero", {5, 4, 1}},
          {"farmer-hero", {5, 4, 1}},
          {"police-hero", {5, 4, 1}},
          {"taxi-driver-hero", {5, 4, 1}},
          {"fireman-hero", {5, 4, 1}},
      })
{
}

SecondHeroesElector::SecondHeroesElector()
    : HeroesElector({
          {"hawaiian-hero", {9, 1}},
          {"captain-hero", {2, 1}},
          {"surfer-hero", {5, 4, 1}},
          {"tourist-hero", {5, 4, 1}},
      })
{
}

HeroesElector::HeroesElector(std::vector<Hero> heroes)
    : heroes(std::move(heroes))
{
}

IElector::Items HeroesElector::getAdaptiveItems(int overstepFromCurrent)
{
    updateHeroesQuantity();
    const int position = getCurrentState() + overstepFromCurrent;
    // Once all seven main heroes stand, the count is 7 and position 7 is past the end, so there
    // are no candidates.
    if (position < 0 || position >= std::ssize(heroes)) return {};

    const Hero& hero = heroes[position];
    Items pieces;
    // With weights {5, 4, 1} the list gets ten entries, so an even draw gives level 0 five times
    // in ten.
    for (int level = 0; level < std::ssize(hero.weights); ++level)
        pieces.insert(pieces.end(), hero.weights[level], getItem(hero.groupId, level));
    return pieces;
}

void HeroesElector::updateHeroesQuantity()
{
    const auto isMissing = [&](const Hero& hero) {
        return tableController()->getItemLocations(getTopItem(hero.groupId)).empty();
    };
    // Counting stops at the first gap: if the first and third hero stand but not the second, the
    // state is 1.
    updateContent(static_cast<int>(std::ranges::find_if(heroes, isMissing) - heroes.begin()));
}

}
