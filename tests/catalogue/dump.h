#pragma once

#include "board/model/merge_item.h"
#include "board/model/merge_item_group.h"

#include <string>

namespace quarrytide {

// A group as text, for people who compare it with its tables: the group's line, then a line for each level with the
// fields that differ from a new item's, then one for each of its phases, sets and drop tables.
//
//   wood-source "Wood Source" itemDiscoveriesTab=Sources discoveriesGroupsOrder=1
//   1 "Small Wood Source" mergeAbility=NonMergeable rarity=4 productionLimit=2 creationExperience=1 ...
//     p0 0ms e5 x5 2-4 chicken-animal-factory{0:60,1:19,2:5} wood-source{0:1} banknotes-item{0:3} ...
//     p1 15000ms e7 x7 2 = wood-source:2, wood-chest:0
//
// pN is a removal phase with its time, energy, experience and amount, sN a set of a chest, d a drop table, r what a
// step-wise building asks for. Weights stand in braces, a fixed list behind "=".
// The group of a family shows what the tables say; one from ItemsList also what the catalogue made of it.
std::string dump(const MergeItemGroup& group);

}
