#pragma once

#include "world/pointers/item_pointer.h"

namespace quarrytide {

class MergeItemSpriteViewer;
class StateLayout;
class UTweenable;
class UTweenManager;

enum class ProducedItemPointerState { Default = 0, Red = 1 };

// A bobbing bubble with the item that a producer gives next. It turns red when the batch won't fit on the board.
class ProducedItemPointer : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "ProducedItemPointer";
    static void layOut(Ref<SceneObject> root);

    static constexpr float DURATION = 1; // The seconds of one swing.
    static constexpr float OFFSET = 5;

    Ref<MergeItemSpriteViewer> spriteViewer;
    Ref<UTweenManager> manager;
    Ref<UTweenable> node;
    Ref<Sprite> energyRequired; // The mark that the next batch costs energy.
    Ref<StateLayout> pointerState;
    Ref<Sprite> redPointer;

    void setProducedIcon();
    void setState();

    void init(Ref<ISubjectContext> context, Ref<CellContentRenderer> parent, const ItemPointerInfo& info) override;
    void show() override;
    void setDepth(int basicDepth) override;
    void initContent(const Own<MergeCellContent>& content) override;

protected:
    void layOutBubble(); // Fills the fields, for the templates of subclasses too.
    void showItem(const MergeItem& item);

private:
    bool lacksRoom() const;
    void moveUpAndDown();
};

}
