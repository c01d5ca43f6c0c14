/*
 * Launches the game on a crowded day and checks that pop-ups come singly and that the parts of the
 * HUD keep clear of each other. prepareBusyLaunch() plays a first session to set up tasks and
 * sales, then restarts and lets three hours pass. The test sets the screen width, launches again
 * and collects the names of the pop-ups while answering them. Then it measures the HUD: drawnAt()
 * gathers the rectangles at a place, converted by onScreen(), and overlap() compares two such
 * lists.
 */
#include "catalogue/task_lists/main_create_object_tasks_list.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"
#include "kit/scripted_player/careful_hand.h"
#include "kit/scripted_player/pop_up_manners.h"
#include "shell/scenes/pop_up.h"
#include "shop/daily/daily_feature_test.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/sales/base_sale_info.h"
#include "shop/sales/sale_manager.h"
#include "shop/vip/vip_manager.h"
#include "world/hud/hud_places.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {
namespace {

// The game as players get it on its busiest day: the battle pass, the tournament, the piggy bank, new objectives and
// every timed sale. The parameter is the width of a screen that is 1080 high.
class EverythingAtOnce : public DailyFeatureTest, public testing::WithParamInterface<int> {
public:
    // Everything starts late on a Saturday. The next launch comes after midnight.
    void prepareBusyLaunch()
    {
        level = 12;
        withTasks = true;
        openZones = {"Fog-Zone-7"}; // It brings the remove tool.
        setTime({2024, 5, 18, 22});
        PlayerDescription description = [](ApiPlayer& player) {
            player.profile.nickname = "Robin";
            startTaskChains(player);
        };
        description.everythingOn = true;
        play({}, description);
        answerPopUps();
        // The first session has to be past its pop-ups here. The tasks and sales are started while
        // it still runs and delivered before the restart, so that the launch under test finds
        // them.
        DailyObjectivesManager::Instance().tryActiveFirstTasks();
        startTimedSales();
        deliverActions();
        restart();
        later(3 * 3600);
    }

    static void startTaskChains(ApiPlayer& player)
    {
        const ITaskPackage& package = MainCreateObjectTasksList::getPackage();
        const auto record = PlayerChainTasksExtensions::getOrCreateChainTasks(*player.mergeData, package.tasksId);
        for (size_t index = 0; index < 6; ++index)
            record->getChainState(package.chainsList.at(index)->chainId, true)->unlockedTasks = 1;
    }

    static void startTimedSales()
    {
        SaleManager& sales = SaleManager::Instance();
        for (const auto& [id, entry] : saleRegistry()) {
            const Own<BaseSaleInfo> info = entry.factory();
            info->currentTableId = "main";
            // Sales without a duration are left out, and so is a sale that is running already. The
            // moment passed is ten hours ahead in milliseconds, well beyond the three hours that
            // go by before the launch.
            if (info->getDuration() > 0 && !sales.isSaleActiveById(id))
                sales.startNewSale(info, BackendTime::Now() + 10 * 3'600'000);
        }
    }

    // Answers each pop-up after it has stood for a while, until nothing comes any more. Returns their names.
    std::vector<std::string> answerPopUps()
    {
        CarefulHand hand(*this);
        PopUpManners manners(hand);
        std::vector<std::string> seen;
        // One quiet round may be just the gap between two pop-ups, so it takes two in a row to
        // stop. The limit of 100 rounds ends the loop if pop-ups keep coming. A pop-up that stands
        // for several rounds is listed several times.
        for (int round = 0, quietRounds = 0; round < 100 && quietRounds < 2; ++round) {
            hand.pause(1.5);
            std::vector<std::string> open;
            for (const auto& popUp : SceneTree::componentsInScenes<PopUp>()) open.push_back(popUp->object()->name());
            EXPECT_LE(open.size(), 1u) << testing::PrintToString(open);
            seen.insert(seen.end(), open.begin(), open.end());
            quietRounds = manners.answer() ? 0 : quietRounds + 1;
        }
        EXPECT_FALSE(only<PopUp>());
        return seen;
    }

    static Rect onScreen(const Ref<SceneObject>& object, const Rect& area)
    {
        const Vector2 centre = object->toWorld(area.centre());
        const Vector2 corner = object->toWorld(Vector2{area.x, area.y});
        // Absolute values keep the size positive where an object is mirrored. With the centre at
        // (100, 50) and the corner at (80, 60) the halves are 20 and 10, which gives x 80, y 40,
        // width 40 and height 20.
        const Vector2 half{std::abs(centre.x - corner.x), std::abs(centre.y - corner.y)};
        return {centre.x - half.x, centre.y - half.y, 2 * half.x, 2 * half.y};
    }

    // The pictures and texts that show at a place of the HUD, without the faint rays behind a button. A list that
    // scrolls counts as filling its place.
    static std::vector<Rect> drawnAt(HudPlace place)
    {
        std::vector<Rect> areas;
        const auto root = find("HUD/" + enumName(place));
        if (!root) return areas;
        const auto add = [&](const Widget& widget, const Rect& area) {
            if (!widget.activeAndEnabled() || widget.finalAlpha() < 0.01f) return;
            areas.push_back(widget.object()->componentInParents<ScrollView>()
                    ? HudPlaces::area(place, UiScreen::width())
                    : onScreen(widget.object(), area));
        };
        for (const auto& sprite : root->componentsInChildren<Sprite>())
            if (sprite->picture && sprite->object()->name() != "Shine") add(*sprite, sprite->rect());
        for (const auto& label : root->componentsInChildren<Label>())
            if (!label->text.empty()) add(*label, label->printedRect());
        return areas;
    }

    static bool overlap(const std::vector<Rect>& these, const std::vector<Rect>& those)
    {
        // Two rectangles overlap when their centres are closer than half the sum of their sizes in
        // both directions. Widths of 120 and 80 with centres 100 apart merely touch, and the
        // strict comparison lets that pass.
        for (const Rect& a : these)
            for (const Rect& b : those)
                if (std::abs(a.centre().x - b.centre().x) < (a.width + b.width) / 2
                    && std::abs(a.centre().y - b.centre().y) < (a.height + b.height) / 2)
                    return true;
        return false;
    }
};

TEST_P(EverythingAtOnce, PopUpsComeOneAtATimeAndNothingOnTheHudOverlaps)
{
    prepareBusyLaunch();
    Screen::setSize(GetParam(), 1080);
    playOn();
    const auto popUps = answerPopUps();
    EXPECT_THAT(popUps,
        testing::IsSupersetOf({"DailyObjectivesPopUp", "PiggyEventPopUp", "MainBattlePassPopUp", "StarterPackPopUp",
            "CrownSalePopUp", "VipOfferPopUp", "WeekendTournamentOfferPopUp"}));

    VipManager::Instance().addTrialVip();
    answerPopUps();
    screenshot("hud");
    for (const HudPlace place : enumValues<HudPlace>()) {
        // Nothing is drawn where the parcels fly to.
        EXPECT_EQ(drawnAt(place).empty(), place == HudPlace::ObjectDelivery) << enumName(place);
        // The comparison place < other takes a pair once and keeps a place from being compared
        // with itself.
        for (const HudPlace other : enumValues<HudPlace>())
            EXPECT_FALSE(place < other && overlap(drawnAt(place), drawnAt(other)))
                << enumName(place) << " overlaps " << enumName(other);
    }
}

// At a height of 1080 these widths are screens of 4:3, 16:9 and 21:9.
INSTANTIATE_TEST_SUITE_P(, EverythingAtOnce, testing::Values(1440, 1920, 2520));

}
}
