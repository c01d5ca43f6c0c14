#pragma once

#include "shop/records/in_app_price.h"

namespace quarrytide {

// Writes a store price as buttons show it: $4.99, 49.00kr, ¥120, or "Free".
struct CurrencyFormat {
    struct CurrencyInfo {
        std::string symbol;
        bool pre = false; // The symbol stands before the amount.
        bool nodecimal = false;
    };

    static std::string format(const InAppPrice& price);
    static CurrencyInfo getInfo(const std::string& code); // An unknown currency shows its code after the amount.
};

}
