// What a merge of five costs the main thread, from the drop until the board is saved and published. Nothing is drawn.
//
// It may cost twice what copying and printing that board costs, and on a map with four times the cells it may cost five
// times as much.
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/map_info.h"
#include "board/model/merge_table.h"
#include "data/json/json_resource.h"
#include "engine/core/build_info.h"
#include "kit/hand.h"
#include "kit/played_game.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <filesystem>
#include <fstream>

using namespace quarrytide;

namespace {
constexpr int rounds = 15;

// The frames from the drop until the workers are done, less what as many frames cost while the item was only held.
double timeMerge(const PlayedGame& game)
{
    game.holdFifthItem("wheat-crops:0");
    const double idle = PlayedGame::play(9).median();
    Hand::letGo();
    const Times frames = PlayedGame::rest();
    if (PlayedGame::runner().mergeMechanics->lastMove.value().moveType != MoveType::CellMerge)
        throw std::runtime_error("The five items didn't merge");
    return frames.sum() - idle * static_cast<double>(frames.all.size());
}

double measure(PlayedGame::Player player)
{
    PlayedGame game(player);
    game.start();
    const MergeTable& table = *PlayedGame::runner().table;
    Times merges, copies;
    for (int i = 0; i < rounds; ++i) {
        merges.all.push_back(timeMerge(game));
        PlayedGame::play(1);
        copies.take([&] { benchmark::DoNotOptimize(table.clone()->toJSON().ToString()); });
    }
    fmt::print("{} items on {} cells: {:.2f} ms, {:.2f} times the {:.2f} ms of copying and printing\n",
        PlayedGame::itemCount(), table.cells.size(), merges.median(), merges.median() / copies.median(),
        copies.median());
    return merges.median();
}

// Makes a copy of the game's assets in which the main map has three more copies of its cells beside it.
void writeLargeMap(const std::filesystem::path& folder)
{
    constexpr int mapWidth = 100;
    const auto map = JsonResource::readResourceFromFile<MapInfo>("maps/main");
    for (MapTileInfo tile : std::vector(map->tileInfos))
        for (int copy = 0; copy < 3; ++copy) {
            tile.coordinates.x += mapWidth;
            map->tileInfos.push_back(tile);
        }
    std::filesystem::copy(assetsFolder(), folder, std::filesystem::copy_options::recursive);
    std::ofstream(folder / "maps/main.json") << map->toJSON().ToString();
}
}

int main()
{
    measure(PlayedGame::Player::Late);
    const double onIsland = measure(PlayedGame::Player::Crowded);

    const auto assets = std::filesystem::temp_directory_path() / fmt::format("quarrytide-assets-{}", getpid());
    writeLargeMap(assets);
    PackagedText::useFolder(assets);
    fmt::print("Four times the cells: {:.2f} times as much\n", measure(PlayedGame::Player::Crowded) / onIsland);
    std::filesystem::remove_all(assets);
}
