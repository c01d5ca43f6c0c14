/*
 * Gives the market's tests their common steps: entering the world as a given player, opening the
 * market, finding and buying rows, and reading what came of it. Purchases go through the real
 * buttons; balances are read from the player's record and goods from the board's deliveries. The
 * helpers wait long enough for each step to settle, so a test that looks into a flight has to tap
 * and wait by itself.
 */
#pragma once

#include "board/game/merge_game_runner.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "features/delivery/object_delivery_controller.h"
#include "popups/market/market_pop_up.h"
#include "popups/market/market_route.h"
#include "shell/widgets/candy_button.h"
#include "shop/purchase_test.h"

#include <gmock/gmock.h>

namespace quarrytide {

// The shops over the main world.
class MarketTest : public PurchaseTest {
public:
    using Texts = std::vector<std::string>;

    // Replaces the whole experience list with one entry for "main". Purchase history isn't
    // touched, so it carries over when a test enters again.
    void enterWith(int level, int coins, int crystals)
    {
        enterWorld([=](ApiPlayer& player) {
            player.coreData->coins = coins;
            player.coreData->crystals = crystals;
            player.mergeData->experienceInfos = {make<PlayerExperience>()};
            player.mergeData->experienceInfos[0]->tableId = "main";
            player.mergeData->experienceInfos[0]->level = level;
        });
        wait(1);
    }

    static int coins() { return player().coreData->coins; }
    static Ref<MarketPopUp> market() { return MarketPopUp::activePopUp(); }

    // What the route tells its caller is added to `answers`.
    void openMarket(ItemsTabs tab, bool autoClose = false)
    {
        MarketRoute::startRoute({}, tab, nullptr, note(), autoClose);
        wait(1);
    }
    void close(const std::string& popUp = "MarketPopUp")
    {
        // Looks inside the named pop-up, since another one below it may have a button of the same
        // name.
        tap(find(popUp)->find("CloseButton"));
        wait(1.5);
    }
    CallbackSuccess note()
    {
        // The callback writes into the fixture, so it must not be called after the test has ended.
        return [this](bool answer) { answers.push_back(answer); };
    }

    static Texts rowIds(const Ref<PurchasesPopUpBase>& shop = market())
    {
        Texts ids;
        for (const auto& row : shop->instantiatedOffers) ids.push_back(row->itemID);
        return ids;
    }
    // Scrolls the market's row into view.
    Ref<IPurchaseRowPiece> row(const std::string& id)
    {
        for (const auto piece : market()->instantiatedOffers) {
            if (piece->itemID != id) continue;
            market()->animateScroll(0.2f, piece->iconTransform());
            // Outlasts the scroll of 0.2 seconds, so a tap that follows meets a row at rest.
            wait(0.6);
            return piece;
        }
        // A missing row ends the test here instead of handing a null to the caller.
        throw std::runtime_error("The market has no row " + id);
    }
    std::string buttonOf(const std::string& id) { return row(id)->currentButton->label->text; }
    void buyRow(const std::string& id)
    {
        tap(row(id)->currentButton->object());
        // Long enough for the goods to land; until then the market refuses further purchases.
        wait(5);
    }

    // The items of each parcel that lies on the board.
    static std::vector<Texts> parcels()
    {
        std::vector<Texts> all;
        const auto& delivery = world()->manager->tableController->objectDeliveryController();
        // Parcels without items are left out, so an empty result means that nothing is waiting to
        // be unpacked.
        for (const auto& parcel : delivery->objectsDelivery()->objectDeliveryInfo)
            if (!parcel->deliveryItems.empty()) all.push_back(parcel->deliveryItems);
        return all;
    }

    std::vector<bool> answers;
};

}
