#pragma once

#include "engine/core/ordered_map.h"
#include "engine/scene/template.h"

namespace quarrytide {

// The templates from which a world's tutorials and hints are made. The world's icon storage holds them.
struct TutorialPrefabs {
    static Own<TutorialPrefabs> layOut();

    Template tutorialPointerHandPrefab;
    Template isoTutorialPointerHandPrefab;
    Template overlayMaskUI;
    Template skipButtonOverlay;
    Template isoTutorialArrow;
    Template uiTutorialArrow;
    OrderedMap<std::string, Template> tutorialStorages; // Each tutorial's messages, by its id.

    Template getStorage(const std::string& tutorialID) const; // Logs and answers an empty template for an unknown id.

private:
    void addStorages();
};

}
