#pragma once

#include "catalogue/kit/tables.h"

// Crops: three growing levels, a field that yields the product, and the product. Worked out, the field leaves a
// withered plant, which gives seedlings back.
namespace quarrytide {

struct CropGroup {
    const char* id;
    TranslationKey displayName;
    DiscoveriesTabs tab = DiscoveriesTabs::None;
    int order = 0;
    const char* withered; // group id
    const char* parent = "";
    TranslationKey levelNames[5];
};

MergeItemGroup buildCrop(const CropGroup& crop);
MergeItemGroup buildWitheredCrop(const char* id, TranslationKey displayName, const char* crop);

// The level that yields the product of `crop`, without its worth and rewards.
MergeItem cropField(TranslationKey displayName, int itemsInBatch, const char* crop, const char* withered);

}
