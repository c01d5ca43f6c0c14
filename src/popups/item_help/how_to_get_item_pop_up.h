#pragma once

#include "board/model/item_ref.h"
#include "popups/item_help/item_finder.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class MergeGameRunner;
class Sprite;

// Names the item that produces a missing ingredient. Its button shows the best place on the board to get it.
class HowToGetItemPopUp : public PopUp {
public:
    static constexpr auto SCENE = "HowToGetItemPopUp";
    static constexpr double HIDE_AFTER_SECONDS = 3; // The lifetime of the arrow.
    static void layOut(Ref<SceneObject> root);

    // The callback runs when the player closes the pop-up, but not after the find button.
    static void createPopUp(
        Ref<MergeGameRunner> gameRunner, Ref<GameScene> parent, ItemRef itemToShowInfo, CallbackVoid callback);
    static void showArrow(Ref<MergeGameRunner> runner, const Own<MergeCellContent>& content); // It may be none.

    // Set by the layout.
    Ref<CandyLabel> infoLabel;
    Ref<Sprite> itemParentIcon, itemIcon;
    Ref<GGButton> findButton;

private:
    void init(Ref<MergeGameRunner> runner, ItemRef itemToShowInfo);
    void initUIElementsData();
    void onFindButtonPressed();
    Task<> showHowToGetItem(ItemFinder::ResultInfoData result);
    std::string createResultMessage(FindResultMessage message) const;

    ItemRef currentItem;
    const MergeItem* currentItemParent = nullptr;
    const MergeItemGroup* currentItemGroup = nullptr;
    Ref<MergeGameRunner> gameRunner;
};

}
