#pragma once

#include "data/time/backend_time.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

struct AdsInformationStorage;

// Remembers when each reward that has a cooldown was last taken for a video.
class AdsInfoManager final : public Manager<AdsInfoManager> {
public:
    void init() override;

    // Holds the time of the last viewing, or BackendTime::Unknown. It doesn't follow later viewings, so ask again.
    IBehaviorSubjectReadonly<BackendTime> getInfo(const std::string& adProductId) const;
    void setLastViewedTime(const std::string& adProductId, BackendTime time);

private:
    Own<AdsInformationStorage> currentStorage;
};

}
