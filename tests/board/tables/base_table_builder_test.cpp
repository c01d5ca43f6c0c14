#include "board/model/map_info.h"
#include "board/model/merge_table.h"
#include "board/tables/main_table_builder.h"
#include "engine/core/build_info.h"
#include "engine/files/packaged_text.h"
#include "kit/game_test.h"

#include <filesystem>
#include <fstream>

namespace quarrytide {
namespace {

struct TableBuilder : GameTest {
    TableBuilder()
    {
        std::filesystem::create_directory(assets.path + "/maps");
        PackagedText::useFolder(assets.path);
        write("main", R"({"mapId": "main", "tileInfos": [{"coordinates": {"x": 0}}, {"coordinates": {"x": 2}}]})");
    }
    ~TableBuilder() override { PackagedText::useFolder(assetsFolder()); }

    void write(const std::string& name, const char* text)
    {
        std::ofstream(assets.path + "/maps/" + name + ".json") << text;
    }

    const TestFolder assets;
    const Own<MainTableBuilder> builder = make<MainTableBuilder>();
};

TEST_F(TableBuilder, SkipsEntriesThatDontFitAndPlacesTheRest)
{
    write("mainTableItemsInfo", R"({"mapId": "main", "itemOnTableInfos": [
        {"pointX": 0, "groupId": "gold-item", "itemLevel": 99},
        {"pointX": 8, "groupId": "gold-item"},
        {"pointX": 2, "groupId": "gold-item", "blockingLayerType": 2}]})");
    expectError("ITEM NOT FOUND : gold-item + 99");
    expectError("Table cell is missing at (8 0).");
    finish(builder->loadMap());

    const auto table = builder->createTable(builder->mapInfo());
    EXPECT_EQ(table->cellsCount(), 2);
    EXPECT_FALSE(table->getCell(0, 0)->content());
    EXPECT_EQ(table->getCell(2, 0)->content()->blockingLayers, BlockingLayerType::LockedExtraIsland);
}

TEST_F(TableBuilder, NamesTheResourceThatIsMissingOrUnreadable)
{
    const auto failsNaming = [](const char* name) {
        return testing::ThrowsMessage<std::runtime_error>(testing::EndsWith(name));
    };
    expectError("Can't load Resource maps/mainTableItemsInfo");
    EXPECT_THAT([&] { finish(builder->loadMap()); }, failsNaming("maps/mainTableItemsInfo"));

    expectError("Unfinished text");
    write("main", R"({"mapId": "main", "tileInfos": [{"coor)");
    EXPECT_THAT([&] { finish(builder->loadMap()); }, failsNaming("maps/main"));
}

}
}
