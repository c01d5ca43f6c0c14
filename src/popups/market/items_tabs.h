#pragma once

#include <string>

namespace quarrytide {

// None stands for the tab that an open market shows already.
enum class ItemsTabs { Banknotes = 0, Ingredients = 1, Chest = 2, Special = 3, Bundles = 4, None = 5 };

struct ItemTabsTranslation {
    static std::string getTranslation(ItemsTabs tab);
};

}
