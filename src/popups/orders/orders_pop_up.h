#pragma once

#include "board/controllers/order_status.h"
#include "board/game/board_fwd.h"
#include "data/translations/lazy_translation.h"
#include "engine/scene/template.h"
#include "popups/pieces/orders_tabs.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class BackwardTimer;
class CandyButton;
class CandyLabel;
class GGButton;
class Grid;
class IOrdersController;
class ScrollView;
class Sprite;
class StateLayout;
class Table;
struct OrdersRecipe;

// Shows the order of one hero beside the strip of all heroes, and on a second tab the ingredients that the player
// holds. It only draws what the board holds; what its buttons do is the business of OrdersRoute.
class OrdersPopUp : public PopUp {
public:
    using Hero = Own<MergeCellContent>;

    struct Params {
        Ref<MergeGameRunner> runner;
        std::vector<Hero> heroes;
        Hero currentObject; // The hero to show first. None stands for the first of the list.
    };

    static constexpr auto SCENE = "OrdersPopUp";
    static constexpr float IncreaseScale = 1.2f; // The scale of the selected hero's button.
    static constexpr auto FogZone4ID = "Fog-Zone-5"; // Recipes can be refreshed once this zone is open.
    static constexpr size_t MIN_HERO_SLOTS = 6;
    static constexpr TranslationKey execute_button_name = _("Make"), collect_button_name = _("Collect"),
                                    free_button_name = _("Free");

    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<OrdersPopUp> callback);

    // Set by the layout.
    Ref<RootSubjectContext> context;
    Template ingredientItem, rewardItem, requiredItem;
    Ref<Grid> rewardContainer, requiredProductContainer;
    Ref<Panel> heroesPanel;
    Ref<Table> heroesTable, ingredientTable;
    Ref<ScrollView> heroesScrollView, ingredientScrollView;
    Ref<SceneObject> emptyStockNote;
    Ref<GGButton> orderButton, ingredientButton;
    Ref<CandyButton> executeButton; // It starts an order, and later collects it.
    Ref<CandyButton> speedUpButton, speedUpFreeButton, refreshRecipeVideoButton;
    Ref<BackwardTimer> timer;
    Ref<StateLayout> tabsLayout; // Its states are those of OrdersTabs. None is the look of a board without heroes.
    Ref<StateLayout> buttonLayout, heroesStatus; // Their states are those of OrderStatus.
    Ref<Sprite> mainHero;
    Ref<CandyLabel> heroName;
    float minBoundFraction = 1.03f; // Leaves a margin after the last row of ingredients.

    Signal<const MergeItem*> onHowToGetItemSignal;
    Signal<Hero> signalOnRefreshRecipeButtonClick, signalOnExecuteButtonClick, signalOnSpeedUpButtonClick,
        signalOnSpeedUpFreeButtonClick;

    // For the tutorial.
    bool waitForFinish = false; // The player can't close the pop-up before the order is collected.
    bool skipCameraFocus = false; // The camera stays where it is when the order is collected.

    void init(Params args);
    Hero getCurrentContent() const { return currentObject; }
    Own<OrdersRecipe> getCurrentRecipe() const { return currentRecipe; }
    OrderStatus getProductStatus(const Own<OrdersRecipe>& recipe) const;

    void updateCurrentObject(Hero content); // Shows this hero, as the board holds it now.
    void updateRequiredProducts();
    // Points at the item when it lies on the board. Otherwise it tells where the item comes from, and calls back when
    // the player closes that explanation.
    Task<> showHowToGetItem(const MergeItem* item, std::function<void()> callback);

    bool tryToClose() override { return !waitForFinish; }
    void start() override;

private:
    void connectButtons();
    bool isBoardOpen() const;
    bool showsHeroTab() const;
    void clearContainers();

    void onOrdersClick();
    void updateHeroTab();
    void setTab(OrdersTabs tab);
    void setOrdersLayout();
    void updateButtons();
    void updateSpeedUpPrice();
    void updateHeroesRows();
    void updateRewards();
    void showHowToGetInfo(const MergeItem* item) { onHowToGetItemSignal.Invoke(item); }
    void updateTimer();
    void onTimerUpdate();
    void onTimerUp();

    void onIngredientsClick();
    void updateIngredientsRows();

    Ref<MergeGameRunner> gameRunner;
    Ref<IOrdersController> ordersController;
    std::vector<Hero> heroes;
    Hero currentObject;
    Own<OrdersRecipe> currentRecipe; // A copy of the pop-up's own.
    Ref<SceneObject> currentHeroButton;
    OrdersTabs currentState = OrdersTabs::None;
};

}
