#pragma once

#include "engine/scene/template.h"

namespace quarrytide {

// The templates from which a world's tutorials and hints are made. The world's icon storage holds them.
struct TutorialPrefabs {
    static Own<TutorialPrefabs> layOut();

    Template tutorialPointerHandPrefab;
    Template isoTutorialPointerHandPrefab;
    Template overlayMaskUI;
    Template isoTutorialArrow;
    Template uiTutorialArrow;
};

}
