#pragma once

#include "engine/core/object.h"

namespace quarrytide {

enum class PendingActionMode;
struct PlayerEnergyInfo;

// Saves the record of an energy controller.
class IEnergyManagerApi : public virtual Object {
public:
    virtual void updateEnergyInPlayer(const Own<PlayerEnergyInfo>& info, PendingActionMode saveMode) = 0;
};

}
