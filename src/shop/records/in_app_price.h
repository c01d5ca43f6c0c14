#pragma once

#include <string>

namespace quarrytide {

class JSONObject;

// A price in real money.
struct InAppPrice {
    std::string amount = "0"; // A decimal number that keeps its trailing zeros, such as 49.00.
    std::string currency = "USD"; // The ISO 4217 code.

    static InAppPrice centBelow(int dollars); // 5 dollars become 4.99.
    static InAppPrice fromJSON(const JSONObject& json);

    float amountAsFloat() const;
    bool hasSameAmount(const InAppPrice& other) const; // The currencies play no part.
    std::string fullText() const { return amount + currency; } // The text for analytics, such as 4.99USD.
    std::string ToString() const; // The text for the player, such as $4.99.
};

}
