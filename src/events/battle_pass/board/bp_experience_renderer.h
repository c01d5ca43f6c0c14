#pragma once

#include "board/game/all_feature_assets.h"
#include "events/battle_pass/board/bp_experience_widget.h"
#include "world/board_view/sprite_based_item_renderer.h"

namespace quarrytide {

class BattlePassAnimationExtension;
class CellContentWidget;
class UTweenManager;
struct BpExperiencePiece;

// The view of one piece of battle pass points. It floats above the board and belongs to no cell.
class BpExperienceRenderer final : public SpriteBasedItemRenderer<BpExperienceWidget> {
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
    Vector3 currentPosition() const;

    // The pass may end while a finger holds the piece, so these two do nothing once it is gone.
    void setPosition(Vector3 position); // It stops the glide of the appearance.
    void startIdleBob();

    void playAppearAnimation(); // The piece grows and glides one cell towards the player.
    void playRemoveAnimation(); // The piece shrinks away.

    void renderSelf(Ref<CellContentRenderer>, Ref<Widget>, RenderSelfMode) override { }

private:
    Template prefab() const override;
    void startTokenLoop();

    const Ref<UTweenManager> tween;
    Ref<CellContentWidget> isoTransformWidget; // It carries the token over the board.
};

}
