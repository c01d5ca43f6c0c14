#pragma once

#include "board/game/all_feature_assets.h"
#include "events/battle_pass/board/bp_experience_widget.h"
#include "world/board_view/floating_renderer.h"

namespace quarrytide {

class BattlePassAnimationExtension;
struct BpExperiencePiece;

// The view of one piece of battle pass points.
class BpExperienceRenderer final : public FloatingRenderer<BpExperienceWidget> {
public:
    struct Params {
        BattlePassFeatureAsset featureAsset;
        Own<BpExperiencePiece> experiencePiece;
        Ref<BattlePassAnimationExtension> animationExtension;
    };

    BpExperienceRenderer(Ref<IRenderingApi> api, Params params);
    void made() override { itemWidget->associatedRenderer = this; }

    const Params inputParams;

    const Own<BpExperiencePiece>& piece() const { return inputParams.experiencePiece; }

    // Also stops the glide of the appearance. The pass may end while a finger holds the piece: then it does nothing.
    void setPosition(Vector3 position);
    void playAppearAnimation(); // The piece grows and glides one cell towards the player.
    void playRemoveAnimation(); // The piece shrinks away.

private:
    void startTokenLoop();
};

}
