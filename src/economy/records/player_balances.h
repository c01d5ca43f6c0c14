#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// Amounts of any currency, by its id; an amount that isn't there is 0. Written are those above 0, or nothing at all.
struct PlayerBalances : JSONSupport {
    struct Pair : JSONSupport {
        std::string currency;
        int amount = 0;

        void fields(Fields& f) override
        {
            f("currency", currency);
            f("amount", amount);
        }
    };

    OrderedMap<std::string, int> balances;

    std::vector<std::string> currencies() const;
    int getBalance(const std::string& id) const;
    void setBalance(const std::string& id, int value); // an empty id is ignored
    void addToBalance(const std::string& id, int amount); // a negative amount changes nothing
    void subtractFromBalance(const std::string& id, int amount); // The balance stops at 0.

    JSONObject toJSON() const override;
    void fromJSON(const JSONObject& json) override;
};

}
