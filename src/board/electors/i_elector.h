#pragma once

#include "board/model/merge_item_types.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace quarrytide {

class IExperienceController;
class IMergeTableController;
struct MergeItem;

// Turns the placeholders of one kind into the item that suits the player now, such as a piece of the next hero. When no
// candidate is left, a choice falls on the elector's exclusion item.
class IElector : public virtual Object {
public:
    using Items = std::vector<const MergeItem*>;

    virtual Ref<IMergeTableController> tableController() const = 0;
    virtual Ref<IExperienceController> experienceController() const = 0;
    virtual void init(
        const Ref<IMergeTableController>& tableController, const Ref<IExperienceController>& experienceController) = 0;

    // How far the player has come, as this elector counts it. It is -1 until the first count.
    virtual int getCurrentState() const = 0;
    // The candidates that many steps beyond the player's state. An item that is listed twice is twice as likely.
    virtual Items getAdaptiveItems(int overstepFromCurrent) = 0;

    // Chooses freely for a placeholder. Any other item is logged and comes back as it is.
    virtual const MergeItem* adaptItem(const MergeItem* item) = 0;
    // Chooses freely among the candidates that aren't in `except`. It answers false for the exclusion item.
    virtual bool getAdaptiveItem(ElectorType type, const MergeItem*& item, const Items& except = {}) = 0;
    // Chooses the same item for the same content id and offset, as long as the candidates stay the same.
    virtual const MergeItem* getAdaptiveItem(
        ElectorType type, const Guid& seed, int offset, const Items& except = {}) = 0;
};

}
