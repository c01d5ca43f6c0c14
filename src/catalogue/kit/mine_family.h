#pragma once

#include "catalogue/kit/tables.h"

#include <span>

// Mines: blocks of 2 x 2 cells that climb through four working levels, each followed by a timed reload. The last
// working level and its reload follow each other for ever; the tutorial's reload brings back a missing mine.
namespace quarrytide {

struct MineGroup {
    const char* id;
    TranslationKey displayName;
    const char* tableId = "main";
    bool showGroupAtGameTest = true;
    const char* source;
    const char* animalFactory;
    int64_t tutorialReload = 180000;
    int reloadBanknotes = 0;
    std::span<const TranslationKey> names; // by level
};

MergeItemGroup buildMine(const MineGroup& mine);

}
