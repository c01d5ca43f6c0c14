#pragma once

#include "engine/device/store.h"
#include "kit/world_test.h"
#include "shell/scenes/game_scene.h"
#include "shop/payments/payment_route.h"
#include "shop/payments/product_id.h"

namespace quarrytide {

// A new player has 50 crystals. "crystals_5" brings 270 more and "crystals_1" brings 50.
class PurchaseTest : public WorldTest {
public:
    static constexpr auto createPayment = "/api/create-payment/", updateMe = "/api/update-me/";

    static Store& store() { return Store::current(); }
    static int crystals() { return player().coreData->crystals; }

    static Task<bool> buy(const PaymentProductId& id, bool showsSuccess = true)
    {
        PaymentRoute::Params params(id, {RefererCategory::Market, ""}, nullptr);
        params.showSuccessConfirmation = showsSuccess;
        return scene()->paymentRoute().buy(params);
    }

    void waitForText(const std::string& text)
    {
        ASSERT_TRUE(waitUntil([&] { return shows(text); }, 30)) << text;
        wait(1);
    }

    void refresh(); // Fetches the record from the backend.

    // The store sells each product, and the game is killed before it hears of any.
    void payAndDie(const std::vector<std::string>& productIds);
};

}
