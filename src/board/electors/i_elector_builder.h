/*
 * Gives boards with different electors one common way to have them built and bundled into a
 * controller.
 */
#pragma once

#include "board/electors/i_electors_controller.h"

namespace quarrytide {

// Puts together the electors of one board.
class IElectorBuilder {
public:
    virtual ~IElectorBuilder() = default;
    virtual Own<IElectorsController> createElectorTableController(
        const Ref<IMergeTableController>& tableController, const Ref<IExperienceController>& experienceController) = 0;
};

}
