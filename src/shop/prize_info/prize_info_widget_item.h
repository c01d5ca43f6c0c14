#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class MergeItemSpriteViewer;
class Picture;
class Sprite;
class UTweenManager;
struct SpritesParameters;

// One icon of a PrizeInfoWidget with its amount. It shows either a plain picture or an item.
class PrizeInfoWidgetItem : public Component {
public:
    static constexpr auto TEMPLATE = "PrizeInfoWidgetItem"; // It suits slots that are 140 wide.
    static constexpr auto LARGE_TEMPLATE = "LargePrizeInfoWidgetItem"; // It suits slots of 300, and can shine.
    static void layOut(Ref<SceneObject> root);
    static void layOutLarge(Ref<SceneObject> root);

    // Set by the layout.
    Ref<SceneObject> SpriteViewerContainer, SpriteContainer;
    Ref<MergeItemSpriteViewer> itemSpriteViewer;
    Ref<Sprite> ui2DSprite;
    Ref<CandyLabel> amountLabelSpriteViewer, amountLabelSprite;
    Ref<UTweenManager> tween;
    Ref<SceneObject> shineNode; // It may be missing.

    void initItemSprite(Own<Picture> sprite, int depth, int amount);
    void initItemSpriteViewer(const SpritesParameters* parameters, int depth, int amount);
    void showShineAnimation(bool state);
};

}
