#pragma once

#include "engine/core/guid.h"
#include "world/pointers/item_pointer.h"

namespace quarrytide {

class CandyLabel;
class CenteredTimer;
class Label;
class ProgressBar;

// The card above an item that is cleared away for energy: its name, what is left of it, the time and the price.
class ToRemoveItemPointer : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "ToRemoveItemPointer";
    static void layOut(Ref<SceneObject> root);

    Ref<Sprite> iconSprite;
    Ref<CandyLabel> popUpTitle, priceLabel;
    Ref<Label> buttonText;
    Ref<ProgressBar> progressBar;
    Ref<CenteredTimer> centeredTimer;

    void setDepth(int basicDepth) override;
    void initContent(const Own<MergeCellContent>& content) override;

private:
    bool showsCurrentState() const;
    void showPriceAndTime();
    float remainingShare() const;

    Guid savedContentGuid;
    int savedRemainingCount = 0;
};

}
