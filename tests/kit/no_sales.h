#pragma once

#include <string>
#include <vector>

namespace quarrytide {

// Keeps sales out of tests that are about something else.
struct NoSales {
    // The device remembers a start of each sale that ends centuries from now, so none is due again. Call it once the
    // preferences have their prefix.
    static void putOff(const std::vector<std::string>& exceptIds = {});
};

}
