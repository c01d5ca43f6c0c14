/*
 * Walks the price list and looks up what each product promises, so that a purchase can be
 * delivered. Payments and the extraBenefits inside them go through the same check and share one
 * set of ids.
 */
#include "board/model/items_list.h"
#include "phone.h"

#include <set>

namespace quarrytide {

// A bundle with a mistyped item or world would take the player's money and deliver nothing.
TEST(PriceList, HoldsWhatTheGameCanDeliver)
{
    const JSONObject list = StandInSettings::read().priceList;
    std::set<std::string> ids;
    const auto check = [&](const JSONObject& product) {
        const std::string id = product.getString("productId").value_or("");
        SCOPED_TRACE(id);
        // insert reports false for an id seen before, whether in a payment or in an extra benefit.
        EXPECT_TRUE(ids.insert(id).second);
        const JSONObject benefit = product.getObject("benefit");
        EXPECT_GT(benefit.Count(), 0);
        for (const auto& item : JsonExtensions::readArray<JSONObject>(benefit, "mergeItems")) {
            EXPECT_TRUE(ItemListBuilder::getItemBySerializationId(item.getString("m").value_or("")));
            EXPECT_GT(item.getInt("a"), 0);
            EXPECT_EQ(item.getString("tableId"), id.find("_second") == id.npos ? "main" : "second");
        }
        for (const auto& extra : JsonExtensions::readArray<JSONObject>(benefit, "additionalBenefits"))
            EXPECT_EQ(extra.getString("parentId"), id.find("_second") == id.npos ? "main" : "second");
    };
    for (const auto& payment : JsonExtensions::readArray<JSONObject>(list, "payments")) {
        check(payment);
        for (const auto& child : JsonExtensions::readArray<JSONObject>(payment, "extraBenefits")) check(child);
    }
    // An empty or shortened list would pass the loops, so the total of 134 ids is checked too.
    EXPECT_EQ(ids.size(), 7 + 18 + 109);
}

}
