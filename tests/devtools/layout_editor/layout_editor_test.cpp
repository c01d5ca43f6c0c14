#include "app/game_scenes.h"
#include "board/model/items_list.h"
#include "data/json/json_resource.h"
#include "devtools/spare/table_editor_root.h"
#include "devtools/spare/world_item_on_table_editor.h"
#include "devtools/spare/world_item_on_table_viewer.h"
#include "engine/ui/sprite.h"
#include "kit/game_test.h"
#include "kit/spare_scenes.h"
#include "world/board_view/cloud_item.h"
#include "world/composition/map_scene.h"

#include <gmock/gmock.h>

namespace quarrytide {

using testing::Contains;
using testing::Each;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {
class LayoutEditor : public GameTest {
public:
    using Blocking = BlockingLayerTypeTableInfo;

    Ref<TableEditorRoot> root;
    std::vector<Ref<WorldItemOnTableEditor>> cells;

    LayoutEditor()
    {
        addGameScenes();
        addSpareScenes();
        root = openScene(TableEditorRoot::SCENE)->component<TableEditorRoot>();
    }

    void load(const std::string& tableId)
    {
        root->worldScene = MapScene::nameOf(tableId);
        const auto reload = root->ReloadGeneralWorldTable();
        EXPECT_TRUE(root->ReloadGeneralWorldTable().done()); // One reload runs at a time.
        finish(reload);
        cells = SceneTree::componentsInScenes<WorldItemOnTableEditor>();
    }

    static const MergeItem& itemOfSize(MergeSize size)
    {
        for (const auto& [key, item] : ItemsList::Instance().items())
            if (item->size == size) return *item;
        throw std::runtime_error("The catalogue has no item of this size");
    }
};
}

TEST_F(LayoutEditor, GivesEachCellAnEmptyEditorAndCollectsThePicks)
{
    for (const std::string tableId : {"second", "main"}) {
        load(tableId);
        EXPECT_EQ(cells.size(), JsonResource::readResourceFromFile<MapInfo>("maps/" + tableId)->tileInfos.size());
        EXPECT_EQ(root->getItemsOnMapInfo().mapId, tableId);
        EXPECT_THAT(root->getItemsOnMapInfo().itemOnTableInfos, IsEmpty());
    }
    EXPECT_EQ(only<CloudItem>()->cloudSprite->color.a, 0.25f);

    cells[3]->init("main", "wheat-crops", 2, Blocking::BlockedVisible);
    cells[4]->init("main", "wheat-crops", 99, Blocking::None);
    step();
    screenshot("pick");
    EXPECT_TRUE(cells[3]->tableItemViewer->sprite->picture);
    EXPECT_FALSE(cells[4]->tableItemViewer->sprite->picture);

    expectError("with null item (GroupId: wheat-crops / ItemLevel: 99) Cell set to Empty");
    TableEditorRoot::validateAllCells();
    step();
    EXPECT_EQ(log.errors().size(), 1u);
    EXPECT_FALSE(cells[4]->tableItemViewer);
    const auto picks = root->getItemsOnMapInfo().itemOnTableInfos;
    ASSERT_EQ(picks.size(), 1u);
    EXPECT_EQ(picks[0].point, cells[3]->point);
    EXPECT_EQ(picks[0].groupId, "wheat-crops");
    EXPECT_EQ(picks[0].itemLevel, 2);
    EXPECT_EQ(picks[0].blockingLayerType, Blocking::BlockedVisible);
}

TEST_F(LayoutEditor, SearchesGroupsAndShowsPicksByTheirFootprint)
{
    load("main");
    WorldItemOnTableEditor& cell = *cells[0];
    const auto groupsFor = [&](const std::string& search) {
        cell.search = search;
        cell.UpdateVisualItemOnCell();
        return cell.GetGroupIds();
    };
    EXPECT_EQ(groupsFor("CR"), groupsFor(""));
    EXPECT_THAT(groupsFor("CROP"), AllOf(Contains("wheat-crops-tutorial"), Each(HasSubstr("crop"))));
    cell.tableId = "second";
    EXPECT_THAT(groupsFor("CROP"), AllOf(Not(Contains("wheat-crops-tutorial")), Each(HasSubstr("crop"))));

    struct Case {
        MergeSize size;
        int width, height;
        float x;
    };
    for (const auto& [size, width, height, x] :
        {Case{{1, 0}, 300, 300, 50}, {{1, 1}, 400, 500, 0}, {{0, 1}, 300, 300, -50}, {{0, 0}, 200, 250, 0}}) {
        const MergeItem& item = itemOfSize(size);
        cell.init("main", item.groupId, item.level, Blocking::LockedExtraIsland);
        cell.UpdateVisualItemOnCell();
        const Sprite& sprite = *cell.tableItemViewer->sprite;
        EXPECT_EQ(
            std::tuple(sprite.width, sprite.height, sprite.object()->localPosition().x), std::tuple(width, height, x));
        EXPECT_TRUE(sprite.grey);
        EXPECT_EQ(sprite.color, (Color{1, 0.75f, 1, 1}));
    }
}

}
