#pragma once

#include "board/controllers/i_controllers_feature.h"
#include "board/electors/i_elector.h"
#include "board/model/item_ref.h"

namespace quarrytide {

struct NewMergeItem;

// The electors of one board. For a type without an elector every answer is none, or an empty list.
class IElectorsController : public IControllersFeature {
public:
    using Items = IElector::Items;

    virtual void ensureInitialElectorsInTable() = 0;
    virtual Own<IElector> getElector(ElectorType type) const = 0;

    // The elector's free choice, and the choice that repeats for a content id and an offset.
    virtual ItemRef getAdaptiveItem(ElectorType type, const Items& except = {}) = 0;
    virtual ItemRef getAdaptiveItem(ElectorType type, const Guid& seed, int offset, const Items& except = {}) = 0;
    virtual Items getAllAdaptiveItems(ElectorType type, int overstepFromCurrent = 0) = 0;
    // A drawn placeholder becomes the choice that repeats, and loses its post-processor. Any other item stays.
    NewMergeItem resolve(const NewMergeItem& drawn, const Guid& seed, int offset);

    // What to show for an item. A placeholder shows as its first candidate of the same level, if there is one.
    virtual ItemRef replaceElector(const MergeItem* item) = 0;
    // All that an item can become, each once and in the order of lists for the player.
    virtual Items getElectorItemsWithoutDuplicates(const MergeItem* item) = 0;
};

}
