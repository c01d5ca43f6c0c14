#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class ScrollView;
class Table;

// Lists the items of one daily video's prize.
class DailyVideoInfoPopUp final : public PopUp {
public:
    static constexpr auto SCENE = "DailyVideoInfoPopUp";
    static void layOut(Ref<SceneObject> root);

    struct Params {
        int currentPrizeIndex = 0;
        std::string popUpTile; // It is translated already.
        std::string tableId;
    };
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<DailyVideoInfoPopUp> callback = {});

    // Set by the layout.
    Ref<CandyLabel> popUpTile;
    Ref<Table> table;
    Ref<ScrollView> uiScrollView;
    Ref<Panel> uiScrollViewPanel;

    void init(const Params& params);
};

}
