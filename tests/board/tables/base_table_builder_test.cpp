/*
 * Loads a map from JSON files in a test folder and checks how the builder treats entries that
 * don't fit and files that are missing or cut short. The fixture redirects PackagedText and writes
 * a map of two tiles; each test then adds or replaces a file, announces the errors it expects and
 * loads.
 */
#include "board/model/map_info.h"
#include "board/model/merge_table.h"
#include "board/tables/main_table_builder.h"
#include "engine/core/build_info.h"
#include "engine/files/packaged_text.h"
#include "engine/program/fatal_error.h"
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
    // The folder is static state, so without this later tests would go on reading from the test
    // folder.
    ~TableBuilder() override { PackagedText::useFolder(assetsFolder()); }

    void write(const std::string& name, const char* text)
    {
        // The temporary stream closes at the end of the statement, so the text is written out
        // before the builder reads it.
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

    // Both tiles exist, but only {2, 0} is filled. The entry with level 99 is dropped whole
    // instead of falling back to a lower level.
    const auto table = builder->createTable(builder->mapInfo());
    EXPECT_EQ(table->cellsCount(), 2);
    EXPECT_FALSE(table->getCell(0, 0)->content());
    EXPECT_EQ(table->getCell(2, 0)->content()->blockingLayers, BlockingLayerType::LockedExtraIsland);
}

TEST_F(TableBuilder, EndsTheGameWhenAResourceIsMissing)
{
    expectError("maps/mainTableItemsInfo");
    EXPECT_THROW(finish(builder->loadMap()), std::runtime_error);
    EXPECT_EQ(FatalError::message(), "The game's file maps/mainTableItemsInfo is missing or damaged.");
}

TEST_F(TableBuilder, EndsTheGameWhenAResourceIsUnreadable)
{
    write("main", R"({"mapId": "main", "tileInfos": [{"coor)");
    expectError("Unfinished text");
    expectError("maps/main");
    EXPECT_THROW(finish(builder->loadMap()), std::runtime_error);
    EXPECT_EQ(FatalError::message(), "The game's file maps/main is missing or damaged.");
}

}
}
