/*
 * Supplies the translated words that LimitedOffer::getUnlockTitle puts before the level.
 */
#pragma once

#include "data/translations/translation.h"

namespace quarrytide {

struct PurchaseKeywords {
    static std::string UNLOCK_AT_TITLE() { return Translation::_("Unlocks at level"); }
};

}
