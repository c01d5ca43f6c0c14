#include "board/model/items_list.h"
#include "world/art/items/item_frame.h"
#include "world/art/items/item_models.h"

#include <gtest/gtest.h>
#include <map>

namespace quarrytide {

// Sources and mines derive their looks from the level. The groups stand for the three ways in which a source group
// ends (with its huge obstacle at level 9, or with a second medium or big one before it) and for the mines.
TEST(ResourceArt, EveryLevelOfASourceOrMineHasALookOfItsOwn)
{
    for (const char* groupId : {"brick-source", "wood-source", "bamboo-source", "mine-wood"}) {
        std::map<std::vector<uint32_t>, int> levelOfLook;
        for (const MergeItem* item : ItemListBuilder::getGroup(groupId)->items) {
            const Pixels look = ItemModels::bare(*item).render(ItemFrame::of(item->size).aroundOrigin(), 0.2f).body;
            EXPECT_EQ(levelOfLook.emplace(look.data, item->level).first->second, item->level) << groupId;
        }
    }
}

}
