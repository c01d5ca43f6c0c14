#pragma once

#include "board/model/item_ref.h"
#include "engine/scene/template.h"
#include "popups/contents/drop_chances.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class MergeGameRunner;
class MergeItemSpriteViewer;
class ScrollView;
class Table;

// Lists what a chest or a bundle can drop, set by set, with the chance of each item. It only informs, and may open over
// other pop-ups.
class InfoContentOverviewPopUp : public PopUp {
public:
    static constexpr auto SCENE = "InfoContentOverviewPopUp";
    static void layOut(Ref<SceneObject> root);

    static void createPopUp(Ref<GameScene> parent, Ref<MergeGameRunner> gameRunner, ItemRef targetChest,
        Fill<InfoContentOverviewPopUp> callback = {});

    // Set by the layout.
    Ref<MergeItemSpriteViewer> chestSprite;
    Ref<CandyLabel> popUpTitleLabel;
    Ref<Panel> tabsPanel;
    Ref<Table> contentTable;
    Ref<ScrollView> scrollView;
    Template groupTabPrefab, itemTabPrefab;

private:
    void init(MergeGameRunner& gameRunner, const MergeItem& targetChest);
    void createTabs(const std::vector<DropChances::Group>& producedGroupsInfos);
};

}
