#pragma once

#include "board/model/merge_item.h"
#include "catalogue/item_groups.h"
#include "data/translations/lazy_translation.h"

#include <initializer_list>
#include <utility>
#include <vector>

// The words in which the catalogue's tables are written.
namespace quarrytide {

// Weights of levels 0, 1, 2, ... of one group. A weight of 0 leaves the level out of the draw.
ProducedGroup levels(const char* groupId, std::initializer_list<int> weights);

// A table from which each drop is drawn by weight. Entries are {group, {{level, weight}, ...}}; level -1 draws nothing.
MergeProducedItems weighted(std::vector<ProducedGroup> groups);

// A table that gives these items, in this order. Entries are {group, level}.
MergeProducedItems fixed(std::vector<ProducedFixedItem> items);

// One set of a chest: its label, how many items it gives, and from what.
MergeProducedItems dropSet(TranslationKey alias, int min, int max, std::vector<ProducedGroup> groups);

// A chest that a tap opens. It pays its sets from the last one to the first.
MergeItem chest(MergeItem item, std::vector<MergeProducedItems> sets);

// The last phase of an obstacle, which leaves exactly these items.
PhaseData closingPhase(int64_t duration, int energy, int experience, std::vector<ProducedFixedItem> items);

}
