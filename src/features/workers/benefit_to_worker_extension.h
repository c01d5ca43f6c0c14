#pragma once

#include "engine/core/object.h"

namespace quarrytide {

struct AdditionalBenefit;
struct TemporaryWorkerInfo;

struct BenefitToWorkerExtension {
    // A new, free worker whose time begins now. An entry of another type gives none.
    static Own<TemporaryWorkerInfo> getAddedWorker(const AdditionalBenefit& benefit);
};

}
