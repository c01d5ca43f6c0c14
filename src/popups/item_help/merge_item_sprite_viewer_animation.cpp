/*
 * Cycles through the pictures in a coroutine, which ends when it is cancelled or when the viewer
 * or the list is gone.
 */
#include "popups/item_help/merge_item_sprite_viewer_animation.h"

#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

void MergeItemSpriteViewerAnimation::start()
{
    if (launchOnStart) launch();
}

void MergeItemSpriteViewerAnimation::launch()
{
    // The old cycle is cancelled and a fresh source takes its place first, or the new cycle would
    // start with a cancelled token.
    std::exchange(cycle, {}).cancel();
    forget(ChangeSprites(cycle.token()));
}

Task<> MergeItemSpriteViewerAnimation::ChangeSprites(CancellationToken stopped)
{
    while (spriteViewer && !spritesParametersList.empty()) {
        // The count goes on across launches. With three frames, a count of 4 shows frame 1.
        spriteViewer->setupSpriteWithParameters(&spritesParametersList[index_++ % spritesParametersList.size()]);
        if (!co_await delay(delayBetweenFrames * 1000, stopped)) co_return;
    }
}

}
