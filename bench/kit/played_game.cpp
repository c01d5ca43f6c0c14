#include "kit/played_game.h"

#include "app/desk_services.h"
#include "app/start_game.h"
#include "backend/client/api_user_id.h"
#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "board/model/player_merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/tables/table_ids.h"
#include "data/storage/key_value.h"
#include "economy/rewards/balances_manager.h"
#include "engine/core/build_info.h"
#include "engine/core/clock.h"
#include "engine/core/main_thread.h"
#include "engine/draw/window.h"
#include "engine/files/files.h"
#include "engine/scene/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene_tree.h"
#include "kit/hand.h"
#include "popups/discoveries/discoveries_manager.h"
#include "popups/terms/ensure_terms_of_service_route.h"
#include "services/analytics/analytics_log.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_scene.h"
#include "standin/stand_in.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/art/items/item_models.h"
#include "world/board_view/table_content_renderer.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <random>
#include <sstream>
#include <thread>
#include <unistd.h>

namespace quarrytide {

namespace {
constexpr int framesPerSecond = 60;
constexpr int quietAfterLaunch = 2 * framesPerSecond; // The pop-ups of a launch come with pauses between them.
// Cells lie two apart, so the patch of 28 cells spans 13 by 7 in coordinates.
constexpr int clearingColumns = 7, clearingRows = 4;

JSONObject lateSavedGame()
{
    std::stringstream text;
    text << std::ifstream(assetsFolder() + "/../tests/saved_games/late.json").rdbuf();
    return JSONObject(text.str());
}

// The clock starts at the given time and runs on at normal speed. Nanoseconds are divided by a
// million to get milliseconds: 2.5 seconds later it has moved on by 2,500.
void letTheClockRunFrom(int64_t utcMilliseconds)
{
    const int64_t began = Clock::monotonicNanoseconds();
    Clock::use({[=] { return utcMilliseconds + (Clock::monotonicNanoseconds() - began) / 1'000'000; }});
}

// A runner alone isn't enough, as it may exist while a loading scene still covers it.
bool isIslandVisible()
{
    return MergeWorldSceneBase::getGameRunnerFromActiveScene() && !LoadingScene::IsInteractiveLoadingActive()
        && SceneTree::componentsInScenes<LoadingScene>().empty();
}

// Heroes are left out, because their pieces change once the hero stands.
std::vector<const MergeItem*> knownSmallItems()
{
    std::vector<const MergeItem*> items;
    for (const std::string& groupId : ItemModels::groupIds())
        for (const MergeItem* item : ItemListBuilder::getGroup(groupId)->items)
            if (!item->multiCell() && item->heroType == HeroType::None && !groupId.ends_with("-hero")
                && item->mergeAbility == MergeAbility::Mergeable && item->constructionDuration == 0
                && DiscoveriesManager::Instance().isKnownItem(item->serializeId()))
                items.push_back(item);
    return items;
}

// The saved game has never met the lessons that wait behind a button of the HUD.
void finishTutorials()
{
    TutorialManager& tutorials = TutorialManager::Instance();
    for (const auto& tutorial : tutorials.allTutorials()) tutorials.markAsFinished(tutorial->tutorialId);
    tutorials.markAsFinished(tutorials.TutorialFreeEnergy->tutorialId); // It is played twice.
}

// Lists the cells column by column. A corner at (10, 20) gives x from 10 to 22 and y from 20 to
// 26.
std::vector<MergePoint> clearingAt(MergePoint corner)
{
    std::vector<MergePoint> points;
    for (int column = 0; column < clearingColumns; ++column)
        for (int row = 0; row < clearingRows; ++row) points.emplace_back(corner.x + 2 * column, corner.y + 2 * row);
    return points;
}

// Answers the corner of the patch in the cleared fog zones that holds the fewest items.
MergePoint findClearing()
{
    const MergeTable& table = *PlayedGame::runner().table;
    const MergeRules& rules = *PlayedGame::runner().tableController->mergeRules();
    const auto obstacles = [&](MergePoint corner) {
        int count = 0;
        // One ignored cell weighs 28, as much as a whole patch full of items, so patches that
        // reach over such cells lose to those with fewer than 28 items. The rule is asked before
        // the cell's content is read.
        for (const MergePoint point : clearingAt(corner))
            if (const auto cell = table.getCell(point); rules.isIgnoredCell(cell))
                count += clearingColumns * clearingRows;
            else if (cell->content())
                ++count;
        return count;
    };
    std::vector<MergePoint> corners;
    for (const TableCloudInfo& zone : PlayedGame::runner().tableController->clouds())
        corners.insert(corners.end(), zone.blockedPoints.begin(), zone.blockedPoints.end());
    // Needs at least one blocked point among the zones. Of equally good corners the first one
    // wins.
    return std::ranges::min(corners, {}, obstacles);
}

// With a null item the cell is only emptied. The old content has to go first, and the new one is
// drawn at once.
void replaceItem(MergePoint point, const MergeItem* item)
{
    MergeGameRunner& runner = PlayedGame::runner();
    const auto cell = runner.table->getCell(point);
    if (cell->content()) runner.mergeMechanics->destroyItem(cell);
    if (!item) return;
    runner.mergeMechanics->putContent(cell, MergeRules::createCellContent(item));
    runner.tableRenderer()->initialRenderCell(cell);
}
}

// ---- Runs ---------------------------------------------------------------------------------------------------------

PlayedGame::PlayedGame(Player player)
    : dataFolder(std::filesystem::temp_directory_path() / ("quarrytide-bench-" + std::to_string(getpid())))
{
    logToTerminal(false);
    open();
    // The record must be in the backend before the game starts, because the launch logs in with
    // it. The clearing is looked up while the board is loaded, and before the island is crowded,
    // because crowdTheIsland keeps it free.
    if (player != Player::New) storeSavedGame();
    startGame();
    playUntil(&isIslandVisible);
    clearing = findClearing();
    if (player == Player::Crowded) crowdTheIsland();
    quit();
}

PlayedGame::~PlayedGame()
{
    // The run ends while the backend is still there to answer it. The folder goes last, as the
    // backend keeps its data inside it.
    FrameLoop::endRun();
    backend.reset();
    Window::close();
    Clock::use({});
    std::filesystem::remove_all(dataFolder);
}

// Does what the game's program does before it starts the game.
void PlayedGame::open()
{
    // The folder is chosen first, so that what is stored later lands in it. The key prefix
    // likewise has to be set before the accepted terms are written, or the game would look for
    // them under another name.
    Files::usePersistentFolder(dataFolder);
    AnalyticsLog::start();
    useDeskServices();
    backend = std::make_unique<StandIn>(StandIn::Options{.dataFolder = dataFolder + "/backend"});
    GameConfig::useBackend(backend->url());
    KeyValue::setPrefix(GameConfig::GameId);
    KeyValue::writeString(EnsureTermsOfServiceRoute::TERMS_KEY, "accepted");
}

void PlayedGame::start()
{
    // The constructor's quit() dropped its backend, so a new one is opened here on the same
    // folder, with the prepared record.
    open();
    startGame();
    playUntil(&isIslandVisible);
    Hand::clearTheView(quietAfterLaunch);
}

void PlayedGame::logInAgain()
{
    LoadGame::reloadGame();
    // playUntil plays a frame before it first asks, so the reload gets a chance to begin before
    // the old island could pass for the new one.
    playUntil(&isIslandVisible);
    Hand::clearTheView();
}

void PlayedGame::quit()
{
    FrameLoop::quit();
    // One more frame lets the game take notice of the quit before the run is ended.
    FrameLoop::step(0);
    FrameLoop::endRun();
    backend.reset();
}

void PlayedGame::storeSavedGame()
{
    const JSONObject saved = lateSavedGame();
    // The clock is put back to the moment of the save before the player is added, so that times in
    // the record are as old as they were then.
    letTheClockRunFrom(saved.getLong("time"));
    const std::string device = ApiUserId::getUserDeviceId();
    backend->backend().addPlayer(device);
    JSONObject record = backend->backend().player(device);
    // The saved parts are laid over a fresh record: what the save lacks keeps the value of a new
    // player.
    for (const auto& [part, value] : saved.getObject("player").root()) record.set(part, value);
    backend->backend().setPlayer(device, record);
}

void PlayedGame::crowdTheIsland()
{
    const TableCloudInfo& last = lastZone();
    Hand::clearTheView(quietAfterLaunch);
    finishTutorials();
    BalancesManager::Instance().addToBalance("population.main", last.populationCount);
    // The game's waiting actions have to reach the backend before its record is read, or the
    // changes below would be made to an outdated one.
    const auto delivery = ApiPendingActions::deliverPendingActions(Api::SHORT_TIMEOUT);
    playUntil([&] { return delivery.done(); });

    const std::string device = ApiUserId::getUserDeviceId();
    auto player = backend->backend().player(device).read<ApiPlayer>();
    MergePlayer& merge = *player.mergeData;
    const auto kinds = knownSmallItems();
    const auto keptFree = clearingAt(clearing);
    // A fixed seed, so that the island is crowded with the same items in each run.
    std::mt19937 dice(1);
    // Fills the cells that are empty in the running game, except those of the clearing. The items
    // go into the backend's record and not onto the live board, so they show only after the next
    // launch.
    for (const auto& [point, cell] : MergeEntitiesExtensions::getTable(merge, MAIN_TABLE_ID)->table->cells)
        if (!runner().table->getCell(point)->content() && std::ranges::count(keptFree, point) == 0)
            cell->setContent(MergeRules::createCellContent(kinds[dice() % kinds.size()]));

    for (const auto& experience : merge.experienceInfos) experience->level = std::max(experience->level, last.level);
    auto& openZones = MergeEntitiesExtensions::getOrCreateExperienceLock(merge, MAIN_TABLE_ID)->unlockedLocks;
    openZones.clear();
    // All zones but the last are opened, which leaves one with fog to lift. The comparison is by
    // address, so lastZone() has to refer into this same list.
    for (const TableCloudInfo& zone : runner().tableController->clouds())
        if (&zone != &last) openZones.push_back(zone.cloudId);
    backend->backend().setPlayer(device, player.toJSON());
}

// ---- Frames -------------------------------------------------------------------------------------------------------

void PlayedGame::openWindow()
{
    Window::open({.width = Screen::width(), .height = Screen::height(), .headless = true});
}

Times PlayedGame::play(int frames, const std::function<void(float share)>& change)
{
    Times times;
    for (int frame = 1; frame <= frames; ++frame) {
        // The frame's slot of 16,666 microseconds begins before the change, so that both fit into
        // it. Only the step is timed. After a late frame the sleep returns at once, and the lost
        // time isn't made up.
        const auto next = std::chrono::steady_clock::now() + std::chrono::microseconds(1'000'000 / framesPerSecond);
        // The share runs from 1 / frames up to exactly 1: with 20 frames it starts at 0.05.
        if (change) change(static_cast<float>(frame) / static_cast<float>(frames));
        times.take([] { FrameLoop::step(1.0 / framesPerSecond); });
        std::this_thread::sleep_until(next);
    }
    return times;
}

Times PlayedGame::playUntil(const std::function<bool()>& condition)
{
    Times times;
    do {
        // Gives up after 3,600 frames, at least a minute at the pace of play, so that a stuck game
        // ends the benchmark with an error.
        if (times.all.size() > 60 * framesPerSecond) throw std::runtime_error("The game doesn't get on");
        times += play(1);
    } while (!condition());
    return times;
}

Times PlayedGame::rest()
{
    // Behind a pop-up the board is a still picture and takes no input, so all figures would look splendid.
    if (!Hand::isViewFree()) throw std::runtime_error("Something hides the island");
    // Goes on playing until no worker has anything left to do, so that background work doesn't
    // spill into the next measurement.
    return playUntil([] { return MainThread::underWay(WorkKind::Worker) == 0; });
}

// ---- The board ----------------------------------------------------------------------------------------------------

MergeGameRunner& PlayedGame::runner()
{
    return *MergeWorldSceneBase::getGameRunnerFromActiveScene();
}

int PlayedGame::itemCount()
{
    const auto hasItem = [](const auto& entry) { return entry.second->_content != nullptr; };
    return static_cast<int>(std::ranges::count_if(runner().table->cells, hasItem));
}

const TableCloudInfo& PlayedGame::lastZone()
{
    return *std::ranges::max_element(runner().tableController->clouds(), {}, &TableCloudInfo::level);
}

Vector3 PlayedGame::worldPointOf(Vector2 cell)
{
    return Isometric::IsoToScreen({cell.x, 0, cell.y});
}

// The rows in front are cleared too, so that no item hides the five.
void PlayedGame::holdFifthItem(const std::string& itemKey) const
{
    // The five stand in columns 1 to 5 of the patch's seven and in row 2 of its four, so there is
    // free ground on both sides. With a corner at (10, 20) they are at x 12 to 20 and y 24.
    const auto inRow = [this](int place) { return MergePoint(clearing.x + 2 * (place + 1), clearing.y + 4); };
    Hand::clearTheView();
    for (const MergePoint point : clearingAt(clearing)) replaceItem(point, nullptr);
    for (int place = 0; place < 5; ++place)
        replaceItem(inRow(place), ItemListBuilder::getItemBySerializationId(itemKey));
    runner().mergeMechanics->updateActiveTable();
    MergeUserInput& input = *runner().userInput;
    // The camera jumps to the middle item without gliding, because the places on the screen worked
    // out below hold only while it stands still.
    input.setCameraPosition(worldPointOf(inRow(2)), false);
    Hand::clearTheView();
    rest();

    Hand::press(input.cam()->worldToScreen(worldPointOf(inRow(0))));
    // Drags the first item onto the third and keeps the button down. The merge waits for the
    // caller to let go, so it can be timed on its own.
    Hand::moveTo(input.cam()->worldToScreen(worldPointOf(inRow(2))), 20);
}

}
