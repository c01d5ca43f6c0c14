#pragma once

#include "tutorials/triggered/triggered_tutorial.h"

#include <functional>

namespace quarrytide {

class TravelPopUp;
class TravelRoute;

// What the two tutorials share that send a player without energy to the second world, which has energy of its own.
class TravelTutorial : public TriggeredTutorial {
protected:
    explicit TravelTutorial(Own<TutorialProgress> progress);

    // Arms the trigger. The handler hears each time that the energy has run out and the player hasn't bought any.
    static void listenForLackOfEnergy(TriggersHelper& trigger, std::function<void()> handler);

    Task<> waitForTravelButton(); // Points at it. The tap lifts the step's restrictions, and opens nothing.
    // Opens the travel pop-up, and points at the second world. Ends when the player travels or closes the pop-up.
    Task<> offerSecondWorld(bool canBeClosed);

private:
    void pointAtSecondWorld();
    Ref<TravelPopUp> popUp() const;

    Own<TravelRoute> travelRoute;
};

}
