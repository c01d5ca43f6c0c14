#pragma once

#include "board/model/item_ref.h"
#include "engine/scene/component.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class MergeGameRunner;
class MergeItemSpriteViewer;
class Widget;

// One prize of the daily deal: a picture with its amount.
class PrizeSpot final : public Component {
public:
    static constexpr auto TEMPLATE = "PrizeSpot";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<Widget> background;
    Ref<MergeItemSpriteViewer> spriteViewer;
    Ref<CandyLabel> quantity;
    Ref<GGButton> chestInfoButton;

    // The item may be none. A chest gets a button that tells what it holds.
    void setupItem(
        const SpritesParameters* picture, ItemRef item, const Ref<MergeGameRunner>& runner, const std::string& caption);
    Vector2 dimension() const;
    void adjustSize(Vector2 size);

private:
    SpritesParameters parameters;
};

}
