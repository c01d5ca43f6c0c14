#pragma once

#include "board/game/board_fwd.h"
#include "popups/orders/orders_pop_up.h"
#include "shell/routes/pop_up_route.h"

#include <functional>

namespace quarrytide {

class MergeOrdersLogic;
struct InGameEventInfo;
enum class OrderRefreshResult;

// Opens the orders pop-up and carries out what the player asks for there: starting an order, finishing it early,
// collecting it, or drawing another recipe.
class OrdersRoute : public PopUpRoute<OrdersPopUp> {
public:
    using Hero = Own<MergeCellContent>;

    static constexpr auto HERO_REFRESH_RECIPE_ID = "refresh_{0}"; // The purchase history counts under this id.

    // Without a hero the first one is shown. The task ends when the pop-up closes, after the callback, which may be
    // empty. Outside a running world it ends at once.
    static Task<> startRouteAsync(
        Hero content, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo, std::function<void()> callback = {});
    static void startRoute(
        Hero content, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo, std::function<void()> callback = {});

    // The crystals that a new recipe costs. They rise with each one bought, until the market is refreshed.
    static int getRefreshPriceForHero(const Hero& content);

    OrdersRoute(Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner, Own<InGameEventInfo> eventInfo);

private:
    Task<std::monostate> showOrdersPopUp(Hero content);
    void initButtons() override;
    bool isBoardOpen() const;
    bool isOffered() const override { return isOpen() && isBoardOpen(); }
    MergeOrdersLogic& mergeOrdersLogic() const;

    Task<> onButtonClick(Hero content);
    Task<> execute(Hero content);
    void collect(const Hero& content);
    Task<> produceRewards(Hero content, Own<OrdersRecipe> recipe, bool movesCamera);
    Task<> onSpeedUpFreeClick(Hero content);
    Task<> speedUp(Hero content);
    Task<> refreshRecipe(Hero content);
    void processRefreshResult(OrderRefreshResult result, const Hero& content) const;
    Task<> showHowToGetItem(const MergeItem* item);

    const Ref<GameScene> scene;
    const Ref<MergeGameRunner> gameRunner;
    const Own<InGameEventInfo> eventInfo;
};

}
