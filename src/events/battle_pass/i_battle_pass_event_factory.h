#pragma once

#include "engine/core/object.h"

#include <cstdint>
#include <string>

namespace quarrytide {

class BattlePassManager;
class IBattlePassEvent;
class IMergeTableController;

// Says whether a kind of battle pass may run, and makes its event.
class IBattlePassEventFactory : public virtual Object {
public:
    virtual std::string battlePassId() const = 0;
    virtual Own<IBattlePassEvent> getBattlePassEvent(
        Ref<BattlePassManager> manager, Ref<IMergeTableController> tableController) const = 0;
    virtual int64_t duration() const = 0; // Both are in milliseconds.
    virtual int64_t chargeTime() const = 0;
    virtual bool isFeatureEnabled() const = 0; // The backend can switch each kind off.
    virtual bool canStart() const = 0;
};

}
