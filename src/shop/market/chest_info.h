#pragma once

#include "board/model/item_ref.h"
#include "engine/core/object.h"

namespace quarrytide {

class GGButton;
class MergeGameRunner;

struct ChestInfo {
    // For a chest the button shows, and each tap opens the overview of its contents. For anything else it hides.
    static void trySetInfoButton(const Ref<GGButton>& button, ItemRef item, const Ref<MergeGameRunner>& runner);
};

}
