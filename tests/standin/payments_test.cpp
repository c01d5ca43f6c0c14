/*
 * Buys products through the backend and checks that the reward reaches the player's record once
 * and in the right place. A payment is created with the game's own description of the benefit,
 * which is held back until the store or the buyer's game reports the purchase as complete. The
 * first test sends both reports for one transaction; the second relies on the game's confirmation
 * alone and follows each kind of reward into the record.
 */
#include "phone.h"

namespace quarrytide {

using Payments = StandInTest;

// The benefit is inserted as raw JSON and has to be a complete object. The product's name fills
// both id fields.
static std::string paymentRequest(const std::string& benefit, const std::string& product = "p5")
{
    return R"({"paymentRequest":{"gameProductId":")" + product + R"(","storeProductId":")" + product
        + R"(","variationId":"royal_bundle_a","benefit":)" + benefit + R"(,"processingVersion":2}})";
}

static std::string confirmation(const std::string& transaction)
{
    return parcel("economics.transactions.confirm-transaction", R"({"transactionId":")" + transaction + R"("})");
}

TEST_F(Payments, AreCreditedOnceWhoeverReportsThem)
{
    Phone game = phone(), other = phone("mb-22222222-2");
    game.logIn();
    other.logIn();
    // The game's own bundle counts, not the price list's.
    const auto created = game.post("/api/create-payment/", paymentRequest(R"({"crystals":123,"category":null})"));
    const JSONObject info = created.data().getObject("paymentInfo");
    // The request names neither price nor date; the backend adds both. The null category has to
    // survive unchanged.
    EXPECT_THAT(info,
        IsJson(R"({"transactionId":"<new>","storeProductId":"p5","gameProductId":"p5",)"
               R"("variationId":"royal_bundle_a","paymentDate":1700000000000,"dollarPrice":5,)"
               R"("sandbox":false,"benefit":{"crystals":123,"category":null}})"));
    EXPECT_EQ(game.update().player().getObject("coreData").getInt("crystals"), 50); // may still be cancelled

    const std::string id = *info.getString("transactionId");
    // Another player's confirmation of this transaction must not pay anybody.
    EXPECT_EQ(other.update(confirmation(id)).player().getObject("coreData").getInt("crystals"), 50);
    ASSERT_TRUE(standIn->backend().completePurchase(game.user, "p5", id));
    // A repeated report succeeds like the first but pays nothing more: 50 and 123 make 173, where
    // paying twice would give 296.
    ASSERT_TRUE(standIn->backend().completePurchase(game.user, "p5", id));
    EXPECT_EQ(game.update().player().getObject("coreData").getInt("crystals"), 173);
    // The game's confirmation comes after the store's reports, so it is noted in
    // confirmedTransactions without a second credit.
    const JSONObject core = game.update(confirmation(id)).player().getObject("coreData");
    EXPECT_EQ(core.getInt("crystals"), 173);
    EXPECT_THAT(core.getArray("confirmedTransactions"), IsJson("[\"" + id + "\"]"));
    EXPECT_THAT(core.getArray("transactions"),
        IsJson(R"([{"transactionId":"<new>","storeProductId":"p5","gameProductId":"p5","variationId":"royal_bundle_a",)"
               R"("paymentDate":1700000000000,"dollarPrice":5,"sandbox":false}])"));
    EXPECT_EQ(game.post("/api/create-payment/", paymentRequest("{}", "p9")).refusal(), "Unknown product p9");
}

TEST_F(Payments, PayEveryKindOfReward)
{
    Phone game = phone();
    game.logIn();
    const auto created = game.post("/api/create-payment/", paymentRequest(R"({
        "coins":2147483647, "balances":{"list":[{"currency":"piggyStep","amount":3}]}, "energy":5, "experience":5,
        "mergeItems":[{"m":"special-chest:1","a":2,"tableId":"main"},{"m":"tape-item:3","a":1,"tableId":"second"},
            {"m":"tape-item:3","a":1,"tableId":"main"}],
        "additionalBenefits":[{"entityType":0,"amount":250,"parentId":"main","extraInfo":null},
            {"entityType":1,"amount":600000,"parentId":"main","extraInfo":null},
            {"entityType":2,"amount":172800000,"parentId":"second","extraInfo":null},
            {"entityType":3,"amount":9,"parentId":"main","extraInfo":null},
            {"entityType":4,"amount":1,"parentId":"main","extraInfo":"Fog-PavingIsland"}]})"));
    const JSONObject player =
        game.update(confirmation(*created.data().getObject("paymentInfo").getString("transactionId"))).player();
    // The player already had coins, so adding the largest 32-bit value would overflow; the sum
    // stops at that value.
    EXPECT_EQ(player.getObject("coreData").getInt("coins"), 2147483647);
    EXPECT_THAT(player.getObject("coreData").getObject("balances"),
        IsJson(R"({"list":[{"currency":"piggyStep","amount":3}]})"));
    const JSONObject merge = player.getObject("mergeData");
    // Items are gathered by tableId, not by their order in the request: the last one listed joins
    // the main delivery, ahead of the one for the second table.
    EXPECT_THAT(merge.getArray("objectsDelivery"),
        IsJson(R"([{"tableId":"main","objectDeliveryInfo":[{"objectId":"<new>",)"
               R"("deliveryItems":["special-chest:1","special-chest:1","tape-item:3"],"waitingItems":[]}]},)"
               R"({"tableId":"second","objectDeliveryInfo":[{"objectId":"<new>","deliveryItems":["tape-item:3"],)"
               R"("waitingItems":[]}]}])"));
    const JSONObject energy = merge.getArray("energyInfos").getObject(0);
    EXPECT_EQ(energy.getInt("energy"), 80);
    // The entry with entityType 0 ends here, apart from the ordinary energy above; entityType 1
    // sets the time below.
    EXPECT_EQ(energy.getInt("boughtEnergy"), 250);
    EXPECT_EQ(energy.getLong("boughtEnergyTime"), 600000);
    // From entityType 2: its amount becomes the duration, 172800000 milliseconds or 48 hours,
    // counted from the moment of payment.
    EXPECT_THAT(merge.getArray("playerWorldWorkers").getObject(0).getArray("temporaryWorkers"),
        IsJson(R"([{"contentId":"00000000-0000-0000-0000-000000000000","workerId":"<new>",)"
               R"("workerAddedTime":1700000000000,"workerDuration":172800000,"workerType":1}])"));
    // Just the 9 from entityType 3; the benefit's own experience of 5 is not part of this figure.
    EXPECT_EQ(merge.getArray("experienceInfos").getObject(0).getInt("experience"), 9);
    // For entityType 4 the extraInfo names the lock, and parentId the group it is filed under.
    EXPECT_THAT(
        merge.getArray("experienceLocks"), IsJson(R"([{"groupId":"main","unlockedLocks":["Fog-PavingIsland"]}])"));
}

}
