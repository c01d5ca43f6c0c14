#pragma once

#include "engine/core/waits.h"
#include "engine/scene/component.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

class MergeItemSpriteViewer;

// Shows the pictures of several items in turn, round and round, until it is stopped or destroyed.
class MergeItemSpriteViewerAnimation : public Component {
public:
    // Set by the layout.
    Ref<MergeItemSpriteViewer> spriteViewer;
    float delayBetweenFrames = 1; // In seconds.
    bool launchOnStart = false;

    void setSprites(std::vector<SpritesParameters> frames) { spritesParametersList = std::move(frames); }
    void launch();
    void stop() { cycle.cancel(); }

    void start() override;
    void destroyed() override { stop(); }

private:
    Task<> ChangeSprites(CancellationToken stopped);

    std::vector<SpritesParameters> spritesParametersList;
    CancellationSource cycle;
    size_t index_ = 0; // Counts the frames that were shown.
};

}
