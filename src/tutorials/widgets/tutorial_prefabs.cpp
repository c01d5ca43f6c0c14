/*
 * Finds the template of a tutorial's messages by its id, and logs two errors when the map has
 * none.
 */
#include "tutorials/widgets/tutorial_prefabs.h"

#include "engine/core/log.h"

namespace quarrytide {

Template TutorialPrefabs::getStorage(const std::string& tutorialID) const
{
    if (const Template* storage = tutorialStorages.get(tutorialID)) return *storage;
    logError("Key is missing " + tutorialID);
    logError("Storage for the " + tutorialID + " not found!");
    return {};
}

}
