#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;
class MergeItemSpriteViewer;
struct MergeItemQuantity;

// The card of one reward in the pop-up of a video balloon.
class FlyRvBonusPiece final : public Component {
public:
    static constexpr auto TEMPLATE = "FlyRvBonusPiece";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<MergeItemSpriteViewer> itemSprite;
    Ref<CandyButton> adButton;
    Ref<CandyLabel> nameLabel, countLabel;

    void init(const MergeItemQuantity& reward);
};

}
