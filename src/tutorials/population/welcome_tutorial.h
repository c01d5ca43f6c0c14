#pragma once

#include "tutorials/population/guided_collection.h"

#include <string>

namespace quarrytide {

class CloudInfoWidget;

// Base of the lessons that greet the player on an island. Each tells a story, has the first inhabitants collected, and
// lifts the first fog with them.
class WelcomeTutorial : public GuidedCollection {
protected:
    using GuidedCollection::GuidedCollection;

    Task<> showDialog(std::string dialogID); // A whole step.
    // The zone's sign returns with pointAtSign(), or with the end if the lesson never gets there.
    void hideSign(const std::string& zoneId);
    // Shows the sign and points at its button until some fog has been lifted.
    Task<> pointAtSign(Ref<CloudInfoWidget> sign, Vector3 cameraPoint);
};

}
