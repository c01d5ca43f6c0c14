/*
 * Pays bundles of rewards and checks what reaches the player, the backend and the economy events.
 * A bundle is built from the factory functions of TransactionBenefit, merged by sumOf when it has
 * several parts, and then either paid directly through the processor or attached to a product
 * bought for coins. The two ways differ: a purchase is queued as a pending action, and some of its
 * parts are not credited on the client. The last tests cover reporting and confirmations, which
 * pay nothing.
 */
#include "economy/economy_test.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "economy/spare/buy_inner_product_action.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Bundle = TransactionBenefit;

struct Rewards : EconomyTest {
    static Bundle sumOf(const std::vector<Bundle>& parts) { return BonusGiftExtensions::mergeBenefits(parts); }
    // Builds an energy bundle and changes the type of its first additional benefit, which keeps
    // the amount and the board "main".
    static Bundle experienceBundle(int amount)
    {
        Bundle bundle = Bundle::energyBenefit(amount, "main");
        bundle.additionalBenefits.front().entityType = EntityType::Experience;
        return bundle;
    }
    static void pay(const Bundle& bundle)
    {
        TransactionBenefitProcessor::Instance().applyBenefitOnClient(GameEconomyAnalyticsType::Standalone, bundle,
            RefererCategory::FinishTask, nullptr, "", GameEconomyType::Earned);
    }
    static void buyForCoins(int price, const Bundle& bundle)
    {
        InnerProduct product;
        product.productId = "crystals2coins_1";
        product.coinsPrice = price;
        product.benefit = bundle;
        ApiPendingActions::addAction(make<BuyInnerProductAction>(product));
    }
    // Returns one inner list for each parcel, so a test can tell one parcel of three items from
    // three parcels of one. A board without parcels gives an empty list.
    static std::vector<std::vector<std::string>> parcelsOn(const std::string& tableId)
    {
        std::vector<std::vector<std::string>> parcels;
        for (const auto& table : player().mergeData->objectsDelivery)
            if (table->tableId == tableId)
                for (const auto& parcel : table->objectDeliveryInfo) parcels.push_back(parcel->deliveryItems);
        return parcels;
    }
};

TEST_F(Rewards, ArePaidInOneOrderWhateverTheBundleSays)
{
    logIn(R"({"coreData": {"coins": 0, "crystals": 0}})");
    energy();
    // Drops the changes made so far, so that the check below sees the payment alone.
    takeChanges();
    // Has to be called before the payment and held by reference, because the list fills up as
    // events are sent. A copy taken here would stay empty.
    const auto& events = followEconomyEvents();

    // The parts are given as experience, energy, coins, crystals, while the changes and events
    // below come as crystals, coins, experience, energy.
    pay(sumOf(
        {experienceBundle(4), Bundle::energyBenefit(30, "main"), Bundle::coinsBenefit(7), Bundle::crystalsBenefit(5)}));

    EXPECT_THAT(takeChanges(),
        ElementsAre(R"(economics.crystals.add-crystals {"crystals": 5})", R"(economics.coins.add-coins {"coins": 7})",
            "merge.experience.save", "merge.energy.save"));
    EXPECT_THAT(events, ElementsAre("earned 5 crystals", "earned 7 coins", "earned 4 experience", "earned 30 energy"));
    EXPECT_EQ(energy().energyAmount().value(), 82 + 30);
}

TEST_F(Rewards, ThatNobodyCanTakeAreSkipped)
{
    logIn();
    // Each part fails for its own reason: the coins are negative, and the other three name the
    // board "third".
    Bundle bundle = sumOf({Bundle::coinsBenefit(-3), Bundle::energyBenefit(5, "third"),
        Bundle::extraIslandBenefit("Island", "third"), Bundle::mergeItemBenefit("wheat-crops", 0, 1, "third")});
    // The plain energy and experience fields are not paid; both are credited through additional
    // benefits.
    bundle.energy = bundle.experience = 9;
    bundle.additionalBenefits.emplace_back().entityType = static_cast<EntityType>(77);
    pay(bundle);
    EXPECT_THAT(takeActions(), IsEmpty());
}

TEST_F(Rewards, ItemsArriveInOneParcelForEachBoard)
{
    logIn();
    Bundle bundle = Bundle::mergeItemBenefit("wheat-crops", 0, 2, "main");
    bundle.mergeItems.emplace_back("banknotes-item:0", 1, "second");
    bundle.mergeItems.emplace_back("wheat-crops:1", 1, "main");
    pay(bundle);
    // The amount of 2 is written out as two entries. The banknotes listed between the two kinds of
    // wheat don't split the parcel for "main", and the order within it is that of the bundle.
    EXPECT_THAT(parcelsOn("main"), ElementsAre(ElementsAre("wheat-crops:0", "wheat-crops:0", "wheat-crops:1")));
    EXPECT_THAT(parcelsOn("second"), ElementsAre(ElementsAre("banknotes-item:0")));
}

TEST_F(Rewards, OfAPurchaseShowAtOnceExceptWhatOnlyTheBackendCredits)
{
    logIn(R"({"coreData": {"coins": 100, "crystals": 0}})");
    // Announced before the purchase, whose experience part raises this error and leaves the
    // experience at 0. The price and the crystals show at once: 100 - 40 = 60 coins.
    expectError("ExperienceBenefitProcessor must use applyBenefitOnClient or backend processing");
    buyForCoins(40, sumOf({experienceBundle(4), Bundle::crystalsBenefit(5)}));
    EXPECT_EQ(coins(), 60);
    EXPECT_EQ(crystals(), 5);
    EXPECT_EQ(experience().experience().value(), 0);
}

TEST_F(Rewards, EnergyBoughtDuringARequestIsBookedOnce)
{
    logIn();
    energy().useEnergy(2, nullptr);
    // The purchase is made while a request is under way. The player starts with 82 and has used 2,
    // so booking the energy twice would show 180 instead of 130.
    whileARequestIsUnderWay([] { buyForCoins(1, Bundle::energyBenefit(50, "main")); });
    EXPECT_EQ(energy().getCurrentEnergyAmount(), 80 + 50);
}

TEST_F(Rewards, ThatTheBackendCreditsAreReportedByTheirParts)
{
    logIn();
    const auto& events = followEconomyEvents();
    AnalyticsManager::Instance().logProductPurchase(GameEconomyType::Purchased,
        sumOf({Bundle::coinsBenefit(7), Bundle::energyBenefit(30, "second")}), "p2", RefererCategory::Offer, nullptr);
    // The coins of the bundle cause no event here. Energy for a board other than "main" carries
    // the name of the board in front.
    EXPECT_THAT(events, ElementsAre("purchased 30 second.energy"));
}

TEST_F(Rewards, AreConfirmedWhenThereIsSomethingToShow)
{
    auto& processor = TransactionBenefitProcessor::Instance();
    for (const Bundle& bundle : {Bundle::coinsBenefit(1), Bundle::crystalsBenefit(1), experienceBundle(1),
             Bundle::energyBenefit(1, "main"), Bundle::unlimitedEnergyBenefit(1, "main"),
             Bundle::extraIslandBenefit("Island", "main"), Bundle::mergeItemBenefit("wheat-crops", 0, 1, "main")}) {
        const auto confirmation = processor.getConfirmation(bundle);
        ASSERT_TRUE(confirmation) << bundle.toJSON().ToString();
        // Compared as JSON text, so a part dropped or added on the way to the confirmation would
        // be noticed.
        EXPECT_EQ(confirmation->transactionBenefit.value().toJSON().ToString(), bundle.toJSON().ToString());
    }
    // The two plain fields alone don't count as something to show.
    Bundle plain;
    plain.energy = plain.experience = 5;
    EXPECT_FALSE(processor.getConfirmation(plain));
}

}
}
