#pragma once

#include "board/model/item_ref.h"
#include "shop/market/basic_in_game_offer.h"

#include <optional>

namespace quarrytide {

class IElectorsController;
enum class ElectorType;

// An offer of the market's catalogue. One whose id holds {0} is a template, which stands for an offer for each of
// several items.
class MarketOffer final : public BasicInGameOffer<MarketOffer> {
public:
    using List = std::vector<Own<MarketOffer>>;
    using Group = std::optional<std::string>; // Without a group there are no offers.

    static List createOffersForElector(IElectorsController& electors, const std::string& tableId,
        const MarketOffer& offerTemplate, ElectorType elector);
    static List createOffersForGroup(const MarketOffer& offerTemplate, const std::string& tableId,
        const Group& itemGroup, const std::vector<int>& excludeLevels);
    static List createOfferForItemFromGroup(
        const MarketOffer& offerTemplate, const std::string& tableId, const Group& itemGroup, int itemLevel);
    static Group extractGroupFromElector(IElectorsController& electors, ElectorType type);

    // This template's offer for one item. It has that item's price, and a stock of its own.
    Own<MarketOffer> createNestedForItemOffer(const MergeItem* item, const std::string& tableId) const;

    std::string getAdProductId(const std::string& baseId) const override { return "MarketOffer:" + baseId; }
    bool isMarketOffer() const override { return true; }
    void postTransaction() override;
};

struct MarketOfferExtensions {
    static MarketOffer::List adjustPrice(MarketOffer::List offers, float scaler); // The prices keep steps of 5.
};

}
