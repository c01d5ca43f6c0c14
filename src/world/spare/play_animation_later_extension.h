#pragma once

#include "world/board_view/i_merge_item_renderer.h"

namespace quarrytide {

struct PlayAnimationLaterExtension {
    // Starts an overlay's animation and doesn't wait for it.
    static void playAnimationLater(IMergeItemRenderer& renderer, float delay, MergeItemAnimationType type)
    {
        renderer.playAnimationLater(delay, type);
    }
};

}
