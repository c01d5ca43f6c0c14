#pragma once

#include "data/translations/translation_key.h"
#include "engine/core/object.h"
#include "events/battle_pass/battle_pass_types.h"

#include <span>

namespace quarrytide {

class Picture;

// How a kind of battle pass presents itself.
struct BattlePassTheme {
    BattlePassType type;
    const char* battlePassId;
    unsigned color;
    Own<Picture> (*emblem)(); // For its button.
    Own<Picture> (*poster)(); // For its pop-ups.
    TranslationKey howToEarn;

    static std::span<const BattlePassTheme> all();
};

}
