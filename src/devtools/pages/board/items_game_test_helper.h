#pragma once

#include "board/model/item_ref.h"
#include "devtools/console/u_game_test_widget.h"
#include "engine/core/ordered_map.h"

#include <functional>

namespace quarrytide {

struct MergeItemGroup;
struct MergeItemQuantity;

// The base of pages on which the tester picks an item of the catalogue: a group, with a search, and then a level.
class ItemsGameTestHelper : public UGameTestWidget {
protected:
    // What the picker may offer.
    virtual bool groupCondition(const MergeItemGroup& group) const;
    virtual bool itemCondition(const MergeItem& item) const { return true; }

    // Each draws a whole picker.
    void updatedForCraftItemsGameTest();
    void updateForSaleGameTest();
    void updateForExtraObjectGameTest();
    void updateForBubbleGameTest();

    void initTableId(); // Takes the running table, and shows its id.
    ItemRef getItem() const; // None until a group and one of its levels are chosen.
    std::optional<std::vector<MergeItemQuantity>> getItemQuantity(int count) const;
    // False for a group whose factory stands on the board already.
    static bool inDemand(const MergeItemGroup& group, const MergeGameRunner& gameRunner);

    Choice tableId;

private:
    using Groups = OrderedMap<std::string, Texts>; // The levels that each group offers.
    enum class EmptyGroups { Listed, LeftOut };

    void baseTableDropDown();
    void baseFillItemsDictionary();
    void fillItemsDictionaryFlyBonusExtraObject();
    void fillItemsDictionaryBubble();
    void fill(const std::function<bool(const MergeItem&)>& accepts, EmptyGroups emptyGroups);
    void drawItemPicker();
    void baseSearchItemsDictionary();
    void baseGroupDropDown();
    void baseItemLevelDropDown();

    Choice groupId, itemLevel;
    Choice chosenTable, chosenOnTable; // A table that the tester has picked holds until the running one changes.
    Choice previousTable; // The table for which the groups were listed.
    Groups groupsLevelsPairs, groupsLevelsPairsSearch;
    Texts items; // The levels of the chosen group.
    std::string search;
    Choice previousSearch; // None until the search is applied to the listed groups.
};

}
