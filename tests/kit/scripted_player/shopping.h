#pragma once

#include <set>
#include <string>

namespace quarrytide {

class CarefulHand;

// The scripted player's trip to the market, for the crops that the heroes' orders lack. It pays with coins only.
class Shopping {
public:
    explicit Shopping(CarefulHand& hand)
        : hand(hand)
    {
    }

    // Buys one lot of each missing crop, and leaves the market open. Answers whether anything was bought.
    bool buyMissingCrops();

private:
    static std::set<std::string> missingCrops();
    bool buy(const std::string& offerId);

    CarefulHand& hand;
};

}
