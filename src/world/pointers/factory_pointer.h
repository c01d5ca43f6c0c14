#pragma once

#include "world/pointers/item_pointer.h"

namespace quarrytide {

class CandyLabel;
class MergeItemSpriteViewerManual;
struct MergeItemRequirement;

// Shows which item a building still needs, and how many it has got.
class FactoryPointer : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "FactoryPointer";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> popUpTitle, quantity;
    Ref<MergeItemSpriteViewerManual> productIcon;
    Ref<Sprite> smallPointerTail; // It may be missing.

    static const MergeItemRequirement* getCurrentItem(const MergeCellContent& content); // The first incomplete one.
    void setProducedIcon(const MergeItemRequirement* requirement);
    void setQuantity(const MergeItemRequirement* requirement);

    void setDepth(int basicDepth) override;
    void initContent(const Own<MergeCellContent>& content) override;
};

}
