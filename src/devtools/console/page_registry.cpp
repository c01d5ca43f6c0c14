/*
 * Holds the fixed table of console pages, one row per page type, and lends it out as a span. A row
 * stores a marker and a function that makes the page, so no page exists until
 * UGameTestCore::getWidgetsList() filters the rows by marker, sorts them by priority and calls the
 * functions. A new page needs its header and a row here.
 */
#include "devtools/console/page_registry.h"

#include "devtools/pages/board/bubble_game_test.h"
#include "devtools/pages/board/chain_tasks_game_test.h"
#include "devtools/pages/board/craft_item_game_test.h"
#include "devtools/pages/board/fly_bonus_game_test.h"
#include "devtools/pages/board/workers_game_test.h"
#include "devtools/pages/economy/energy_controller_game_test.h"
#include "devtools/pages/economy/experience_controller_game_test.h"
#include "devtools/pages/economy/local_player_game_test.h"
#include "devtools/pages/economy/orders_controller_game_test.h"
#include "devtools/pages/events/battle_pass_game_test.h"
#include "devtools/pages/events/daily_objectives_game_test.h"
#include "devtools/pages/events/piggy_event_game_test.h"
#include "devtools/pages/events/tournaments_game_test.h"
#include "devtools/pages/merge_game_test.h"
#include "devtools/pages/merge_snapshots_game_test.h"
#include "devtools/pages/services/app_lovin_game_test.h"
#include "devtools/pages/services/backend_game_test.h"
#include "devtools/pages/services/push_notifications_game_test.h"
#include "devtools/pages/services/remote_ab_tests_game_test.h"
#include "devtools/pages/services/rich_labels_game_test.h"
#include "devtools/pages/services/vibrations_game_test.h"
#include "devtools/pages/shop/monetization_game_test.h"
#include "devtools/pages/shop/sales_game_test.h"
#include "devtools/pages/shop/subscriptions_game_test.h"
#include "devtools/pages/time_game_test_widget.h"

namespace quarrytide {

namespace {
// Without a second argument a page goes to the console inside the game. The lambda captures
// nothing, so it converts to the plain function pointer in RegisteredPage and the row can be a
// constant expression.
template <class Page, class Marker = UGameTestDeviceWidgetClass>
constexpr RegisteredPage page(int priority)
{
    return {Marker{{priority}}, []() -> Own<UGameTestWidget> { return make<Page>(); }};
}

// Rows of equal priority keep their order here, since the core sorts stably: the three pages at 21
// appear as piggy event, daily objectives, bubble.
constexpr RegisteredPage registeredPages[] = {
    page<TimeGameTestWidget>(-3),
    page<AppLovinGameTest>(0),
    page<RemoteAbTestsGameTest>(1),
    page<SubscriptionsGameTest>(10),
    page<PushNotificationsGameTest>(10),
    page<VibrationsGameTest>(10),
    page<MergeGameTest>(20),
    page<BackendGameTest>(20),
    page<PiggyEventGameTest>(21),
    page<DailyObjectivesGameTest>(21),
    page<BubbleGameTest>(21),
    page<LocalPlayerGameTest>(40),
    page<MonetizationGameTest>(41),
    page<MergeSnapshotsGameTest>(42),
    page<CraftItemGameTest>(80),
    page<EnergyControllerGameTest>(80),
    page<ExperienceControllerGameTest>(80),
    page<OrdersControllerGameTest>(80),
    page<ChainTasksGameTest>(81),
    page<WorkersGameTest>(90),
    page<FlyBonusGameTest>(90),
    page<RichLabelsGameTest>(100),
    page<TournamentsGameTest>(101),
    page<BattlePassGameTest>(101),
    page<SalesGameTest, UGameTestWidgetClass>(18),
};
}

// The array has static storage, so the span stays valid for the whole run.
std::span<const RegisteredPage> pageRegistry()
{
    return registeredPages;
}

}
