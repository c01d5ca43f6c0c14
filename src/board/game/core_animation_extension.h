#pragma once

#include "board/game/base_animation_extension.h"

namespace quarrytide {

// The look that every item has: its picture and its idle state. It also brings the pointers and overlays that several
// features share.
class CoreAnimationExtension final : public BaseAnimationExtension {
public:
    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer) override;
    void initOverlays(Ref<CellContentRenderer> contentRenderer, const Own<MergeCellContent>& content) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer) override;
};

}
