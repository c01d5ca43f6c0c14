#pragma once

#include "board/controllers/order_status.h"
#include "board/model/merge_size.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;
class CurrencyPrizesViewer;
class GGButton;
class ScrollView;
class Table;
class TileItemViewer;
class WorldIconStorage;
struct MergeItem;
struct TransactionBenefit;

// Shows a chest or a community building with the items that it may give. A ContentOverviewRoute fills it and acts on
// its buttons.
class ContentOverviewPopUp : public PopUp {
public:
    static constexpr auto SCENE = "ContentOverviewPopUp";
    static void layOut(Ref<SceneObject> root);

    struct Params {
        std::string buttonText, questionText, contentText, titleText; // The texts are translated already.
        MergeSize itemSize;
        Own<WorldIconStorage> worldIconStorage;
    };
    static bool isActive(); // One is shown or on its way. No other opens then.
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<ContentOverviewPopUp> callback);

    // Set by the layout.
    Ref<CandyButton> openButton;
    Ref<GGButton> chestInfo; // It is hidden until a route gives it an action.
    Ref<Table> table;
    Ref<ScrollView> uiScrollView;
    Ref<CandyLabel> questionLabel, contentLabel, titleLabel;
    Ref<CurrencyPrizesViewer> prizesViewer;
    Ref<TileItemViewer> tileItemViewer;

    bool canBeClosed = true; // A tutorial clears it, so that only the main button leads on.

    void init(Params params);
    // With Clear each item gets a row. With ItemQuantity equal items share one, with their count.
    void initInnerPart(const std::vector<const MergeItem*>& items, OrderStatus orderStatus);
    void setSprite(const Own<Picture>& sprite);
    Task<> launchFlyAnimation(const TransactionBenefit& benefit); // The benefit is credited already.
    bool tryToClose() override { return canBeClosed; }

private:
    Params currentParams;
};

}
