/*
 * Reads a price list from JSON and checks which payments it keeps and how benefits are found by a
 * product id and an optional child id.
 */
#include "economy/records/full_price_list.h"

#include "kit/game_test.h"

namespace quarrytide {
namespace {

using PriceList = GameTest;

TEST_F(PriceList, KeepsTheFirstOfAnIdAndFindsChildrenOnlyByTheirOwnId)
{
    expectError("wrong purchase");
    FullPriceList list;
    // Five entries leave two products: the null, the entry without an id and the second P add
    // nothing, so P keeps its price of 2 instead of 9.
    list.fromJSON(JSONObject(R"({"payments": [
        {"productId": "P", "dollarPrice": 2, "extraBenefits": [{"productId": "C"}]},
        null, {"dollarPrice": 5}, {"productId": "P", "dollarPrice": 9}, {"productId": "Q"}]})"));
    ASSERT_EQ(list.idsToPaymentPurchases.size(), 2u);
    const Purchase& product = *list.getProductById("P");
    EXPECT_EQ(product.dollarPrice, 2);
    EXPECT_EQ(product.getChildProduct("C")->fullProductId(), "P.C");

    // Comparing addresses shows that the lookup hands out the stored benefit itself and no copy.
    EXPECT_EQ(list.getPurchaseBenefit("P", std::nullopt), &product.benefit);
    EXPECT_EQ(list.getPurchaseBenefit("P", "C"), &product.getChildProduct("C")->benefit);
    EXPECT_FALSE(list.getPurchaseBenefit("Q", "C"));
    EXPECT_FALSE(list.getPurchaseBenefit("P", "")) << "An empty id still names a child";
    EXPECT_EQ((PaymentProductId{"P", ""}).ToString(), "P");
    EXPECT_EQ((PaymentProductId{"P", "C"}).ToString(), "P:C");
}

}
}
