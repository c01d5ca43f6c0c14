#pragma once

#include "engine/scene/component.h"
#include "shop/market/i_purchase_row_piece.h"

namespace quarrytide {

class CandyLabel;
class MergeGameRunner;
class Sprite;
class StateLayout;
class Template;

// The market's row of the daily videos. It shows the next prize, and how many videos were watched today.
class DailyVideoOneRow final : public Component, public IPurchaseRowPiece {
public:
    static constexpr auto TEMPLATE = "DailyVideoOneRow";
    static constexpr auto ITEM_ID = "DailyVideoRow";
    static void layOut(Ref<SceneObject> root);

    // There is no row while the player isn't offered the videos.
    static Ref<IPurchaseRowPiece> instantiate(
        const Template& piece, const Ref<SceneObject>& parent, const Ref<MergeGameRunner>& gameRunner);

    // Set by the layout.
    Ref<CandyLabel> itemAmount;
    Ref<GGButton> infoButton;
    Ref<CandyButton> videoButton;
    Ref<Sprite> itemSprite;
    Ref<StateLayout> buttonLayout; // Its states are Available and Completed of DailyVideoItem::StatusLayout.

    Ref<SceneObject> iconTransform() const override;
    void setupSprite() override;
    void reAssignParams() override;

private:
    void createRow();

    Ref<MergeGameRunner> gameRunner;
    int currentVideoId = 0;
};

}
