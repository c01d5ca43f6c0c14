#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// Sent with every bundle, so that the backend credits it as this client would.
struct BenefitProcessorVersions {
    static constexpr int Current = 2;
    static void appendGiftVersion(Fields& f) { f("giftVersion", int{Current}); }
};

}
