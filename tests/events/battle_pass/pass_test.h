/*
 * Prepares a player with a stored battle pass and offers the steps by which tests go through its
 * windows. A test first sets the stored status, often with running, and the crystals; enter then
 * writes them into the player before the game is played, so later changes to these fields don't
 * reach the running game. The window helpers wait for a pop-up to open or to go, and throw when it
 * takes too long, which ends the test at that point.
 */
#pragma once

#include "backend/player/merge_api.h"
#include "board/rules/table_event_manager.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/ui/label.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "events/battle_pass/screens/main_battle_pass_pop_up.h"
#include "events/battle_pass/screens/singular_bp_item.h"
#include "events/battle_pass/screens/singular_bp_stage.h"
#include "events/battle_pass/screens/stage_additional_prize_pop_up.h"
#include "features/records/objects_delivery.h"
#include "kit/board_test.h"
#include "shell/widgets/gg_button.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/second_level_scene.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>

namespace quarrytide {

// A player of level 6, on Wednesday at 13:00. A pass that starts today has just been charged.
class PassTest : public BoardTest {
public:
    static constexpr auto workers = "battle-pass-workers", orders = "battle-pass-orders", chest = "battle-pass-chest",
                          merge = "battle-pass-merge";
    static constexpr double hour = 3600;

    PassTest()
    {
        level = 6;
        later(hour);
    }

    // Set these before playing.
    BattlePassStatus stored = [] {
        BattlePassStatus over;
        over.eventId = "none-yet";
        return over;
    }();
    int crystalsAtStart = 0;

    // The stored pass is one that began today at 10:00 in UTC. It has paid the additional rewards up to a stage.
    void running(const char* id, int progress = 0, int lastAdditionalReward = -1)
    {
        stored.eventId = id;
        stored.isActive = true;
        // Milliseconds since 1970. It has to fit the clock that the constructor sets: the pass is
        // then three hours old.
        stored.startTime = BackendTime::createFromBackendTime(1'715'767'200'000);
        stored.currentProgress = progress;
        // Stages count from 0, so -1 means that no additional reward has been paid.
        stored.lastAdditionalReward = lastAdditionalReward;
    }

    void enter(const Grid& grid = {"."})
    {
        play(grid, [this](ApiPlayer& player) {
            // The player gets an object of its own, made from the stored status.
            player.ongoingEvents->battlePassEvent->activeBattlePass = make<BattlePassStatus>(stored);
            player.coreData->crystals = crystalsAtStart;
        });
    }

    // For tests that begin behind the main pop-up. It must open by itself here, or closeMain
    // throws.
    void enterAndClose(const Grid& grid = {"."})
    {
        enter(grid);
        closeMain();
    }

    static BattlePassManager& passes() { return BattlePassManager::Instance(); }
    static BattlePassStatus& status() { return *passes().activeStatus(); }
    static int crystals() { return player().coreData->crystals; }
    static Ref<MainBattlePassPopUp> mainPopUp() { return only<MainBattlePassPopUp>(); }
    static std::string onButton() { return find("BattlePass")->find("Amount")->component<Label>()->text; }

    template <class T>
    Ref<T> waitFor()
    {
        if (!waitUntil([] { return only<T>() && !only<T>()->hideStarted(); }, 30))
            throw std::runtime_error(std::string(T::SCENE) + " doesn't open");
        wait(1.1);
        return only<T>();
    }

    template <class T>
    void waitUntilGone()
    {
        // Keeps hold of this one pop-up and waits until the reference becomes empty. If none is
        // open, it returns at once.
        const auto popUp = only<T>();
        if (!waitUntil([&] { return !popUp; }, 90)) throw std::runtime_error(std::string(T::SCENE) + " stays");
    }

    template <class T>
    void close()
    {
        // The button is searched inside the pop-up, so the one of another window isn't tapped.
        tap(waitFor<T>()->object()->find("CloseButton"));
        waitUntilGone<T>();
    }

    void closeMain()
    {
        close<MainBattlePassPopUp>();
        wait(0.5);
    }

    void takeStagePrize()
    {
        waitFor<StageAdditionalPrizePopUp>();
        // A tap on a point of the screen closes this pop-up; no button is looked for.
        tap(Vector2{900, 500});
        waitUntilGone<StageAdditionalPrizePopUp>();
    }

    void answerLastChance(const char* button)
    {
        ASSERT_TRUE(waitUntil([&] { return find(button) != nullptr; }));
        wait(1.1);
        tap(button);
        wait(0.6);
    }

    // Needs the open main pop-up. Stages count from 0, and at throws for one that doesn't exist.
    static Ref<SingularBPItem> cell(int stage, bool isRoyal = false)
    {
        const auto column = mainPopUp()->instantiatedStages.at(stage);
        return isRoyal ? column->royalBPRewardItem : column->freeBPRewardItem;
    }

    template <class Scene>
    void travelTo()
    {
        const auto left = scene();
        Scene::openSceneCustom(make<typename Scene::Params>());
        // The old scene must be gone before the wait for a scene begins, or it could be taken for
        // the new one.
        ASSERT_TRUE(waitUntil([&] { return !left; }, 30) && waitForScene());
    }

    // The items in the parcels of both islands, sorted.
    static std::vector<std::string> parcelItems()
    {
        std::vector<std::string> items;
        for (const auto& table : MergeApi::Instance().currentPlayer()->objectsDelivery)
            for (const auto& parcel : table->objectDeliveryInfo)
                std::ranges::copy(parcel->deliveryItems, std::back_inserter(items));
        // Sorted, so that a comparison doesn't depend on the order of tables and parcels.
        std::ranges::sort(items);
        return items;
    }
};

}
