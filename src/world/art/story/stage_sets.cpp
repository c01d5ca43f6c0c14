/*
 * Offers the backgrounds of the dialogs, each as a key with its picture. StageSets::all() walks
 * the table in order, and setPicture() registers a picture in Art unless it is there already. The
 * landscape is laid out only inside the paint function, so building the list lays out none.
 */
#include "world/art/story/stage_sets.h"

#include "engine/draw/art.h"
#include "world/art/island/landscape.h"
#include "world/art/story/stages.h"

namespace quarrytide {

namespace {
struct SetPlan {
    const char* key;
    Landscape (*place)();
};

// Each key also makes the picture's name in Art, so keys must differ: a second row with the same
// key would get the first one's picture.
constexpr SetPlan setPlans[] = {
    {"town-in-fog", TownStages::townInFog},
    {"meadow", TownStages::meadow},
    {"town", TownStages::town},
    {"town-hall", TownStages::townHall},
    {"hospital", TownStages::hospital},
    {"fire-station", TownStages::fireStation},
    {"police-office", TownStages::policeOffice},
    {"library", TownStages::library},
    {"workshop", TownStages::workshop},
    {"bakery", TownStages::bakery},
    {"dairy", TownStages::dairy},
    {"field", TownStages::field},
    {"road", TownStages::road},
    {"lagoon", TropicalStages::lagoon},
    {"beach", TropicalStages::beach},
    {"bananas", TropicalStages::bananas},
    {"gorilla", TropicalStages::gorilla},
    {"flamingo", TropicalStages::flamingo},
    {"peacock", TropicalStages::peacock},
};

Own<Picture> setPicture(const SetPlan& plan)
{
    const std::string name = std::string("Stage set ") + plan.key;
    if (!Art::find(name))
        Art::add(name, {1920, 1080}, [place = plan.place](Painter& painter) { place().paint(painter); });
    return Art::find(name);
}
}

std::vector<StageSet> StageSets::all()
{
    std::vector<StageSet> sets;
    for (const SetPlan& plan : setPlans) sets.push_back({plan.key, setPicture(plan)});
    return sets;
}

}
