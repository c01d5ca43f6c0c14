/*
 * Holds the longer helpers of the purchase tests.
 */
#include "shop/purchase_test.h"

#include "backend/client/api_v2.h"
#include "shop/payments/payments_manager.h"

namespace quarrytide {

void PurchaseTest::refresh()
{
    EXPECT_TRUE(finish(ApiV2::Instance().updatePlayerFromBackend(8)));
}

void PurchaseTest::payAndDie(const std::vector<std::string>& productIds)
{
    // A minute outlasts the short waits below, so the game dies before the store answers.
    store().answersAfter = 60;
    for (const std::string& id : productIds) {
        forget(PaymentsManager::Instance().buyProduct(ProductId::getInAppProduct(id), {}, nullptr));
        wait(0.5);
    }
    killGame();
}

}
