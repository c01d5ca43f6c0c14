/*
 * Replaces a drawn placeholder through the elector of its type, and passes ordinary items through
 * unchanged.
 */
#include "board/electors/i_electors_controller.h"

#include "board/model/merge_item.h"

namespace quarrytide {

NewMergeItem IElectorsController::resolve(const NewMergeItem& drawn, const Guid& seed, int offset)
{
    if (drawn.item->electorType == ElectorType::None) return drawn;
    return {getAdaptiveItem(drawn.item->electorType, seed, offset)};
}

}
