/*
 * Gives the sales tests a common way to enter the game, let time pass, pay, and read which sales
 * run and which icons stand on the screen. The readers ask the manager, the store and the player
 * anew at each call and keep nothing themselves. The helpers that act end with a wait, so a test
 * can check pop-ups right after them.
 */
#pragma once

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "data/time/time_utils.h"
#include "engine/device/store.h"
#include "features/work/work_test.h"
#include "kit/reported_events.h"
#include "shop/sale_icons/sale_icon.h"
#include "shop/sales/sale_manager.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/second_level_scene.h"

#include <gmock/gmock.h>

namespace quarrytide {

// Sales over the islands. Only those named in `withSales` start.
class SalesTest : public WorkTest {
public:
    using Texts = std::vector<std::string>;
    static constexpr int hour = 3600, day = 24 * hour; // In seconds.

    static SaleManager& sales() { return SaleManager::Instance(); }
    static Store& store() { return Store::current(); }
    static SaleHistory& history() { return *player().ongoingEvents->salesHistory; }

    static Texts running(const std::string& tableId = "main")
    {
        Texts ids;
        for (const auto& sale : sales().getActiveSales(tableId)) ids.push_back(sale->info->getSaleId());
        return ids;
    }

    static Texts icons()
    {
        Texts ids;
        // These are names of objects, which can differ from the sale's id: HappyWeekend has the
        // icon HappyWeekendOffer.
        for (const auto& icon : SceneTree::componentsInScenes<SaleIcon>()) ids.push_back(icon->object()->name());
        return ids;
    }

    void enterAtLevel(int playerLevel, const PlayerDescription& description = {})
    {
        level = playerLevel;
        play({}, description);
        wait(2);
    }

    // Quits the game, and starts it again after so many seconds.
    void comeBackAfter(double seconds)
    {
        restart();
        later(seconds);
        playOn();
        wait(2);
    }

    void choose(const std::string& button)
    {
        tap(button);
        wait(1.5);
    }

    void pay(const std::string& button = "BuyButton")
    {
        doubleTap(button);
        // The button is awaited after a refused payment, too. If it stays away, the ASSERT leaves
        // only this helper, and the calling test runs on.
        ASSERT_TRUE(waitUntil([] { return static_cast<bool>(find("ContinueButton")); }, 30));
        wait(1);
        tap("ContinueButton");
        wait(6);
    }
};

}
