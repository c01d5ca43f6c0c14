#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class MergeItemSpriteViewer;

// One part of a bundle's contents, with the plus sign that leads to the next.
class BundlePopUpPiece final : public Component {
public:
    static constexpr auto TEMPLATE = "BundlePopUpPiece";
    static void layOut(Ref<SceneObject> root);

    Ref<MergeItemSpriteViewer> spriteViewer;
    Ref<SceneObject> plusSprite;
    Ref<CandyLabel> quantity;
    Ref<GGButton> chestInfoButton;
};

}
