#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class MergeItemSpriteViewer;
class Picture;
class Sprite;
struct MergeItem;

// The picture of one reward, an item or a currency. It shows a count only once it has been given one.
class RewardItem : public Component {
public:
    static constexpr auto TEMPLATE = "RewardItem";
    static constexpr Vector2 SIZE{132, 144};
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<MergeItemSpriteViewer> spriteViewer;
    Ref<Sprite> sprite;
    Ref<CandyLabel> quantityLabel;

    void init(const MergeItem& item);
    void init(Own<Picture> newSprite);
    void setQuantity(int64_t count);
};

}
