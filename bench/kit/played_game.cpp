#include "kit/played_game.h"

#include "app/start_game.h"
#include "backend/client/api_user_id.h"
#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/map_info.h"
#include "board/model/player_merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/tables/table_ids.h"
#include "catalogue/items_list.h"
#include "data/storage/key_value.h"
#include "data/storage/key_value_reader.h"
#include "economy/rewards/balances_manager.h"
#include "engine/core/main_thread.h"
#include "engine/draw/window.h"
#include "engine/files/files.h"
#include "engine/input/input.h"
#include "engine/scene/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene_tree.h"
#include "kit/finished_tasks.h"
#include "kit/no_battle_pass.h"
#include "kit/no_bonuses.h"
#include "kit/no_piggy_bank.h"
#include "kit/no_sales.h"
#include "kit/no_tournament.h"
#include "popups/terms/ensure_terms_of_service_route.h"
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
#include <random>
#include <thread>

namespace quarrytide {

namespace {
constexpr int framesPerSecond = 60;
constexpr size_t kindsOfItems = 150, freeCells = 10;
constexpr MergePoint firstOfRow{12, -6};

bool isIslandVisible()
{
    return MergeWorldSceneBase::getGameRunnerFromActiveScene() && !LoadingScene::IsInteractiveLoadingActive()
        && SceneTree::componentsInScenes<LoadingScene>().empty();
}

// Heroes are left out, because their pieces change once the hero stands.
std::vector<const MergeItem*> smallItems()
{
    std::vector<const MergeItem*> items;
    for (const std::string& groupId : ItemModels::groupIds())
        for (const MergeItem* item : ItemListBuilder::getGroup(groupId)->items)
            if (!item->multiCell() && item->heroType == HeroType::None && !groupId.ends_with("-hero")
                && item->mergeAbility == MergeAbility::Mergeable && item->constructionDuration == 0)
                items.push_back(item);
    return items;
}

void fillBoard(const MergeTable& table)
{
    std::mt19937 dice(1);
    std::vector<const MergeItem*> kinds;
    std::ranges::sample(smallItems(), std::back_inserter(kinds), kindsOfItems, dice);
    size_t left = table.cells.size();
    for (const auto& [point, cell] : table.cells)
        cell->setContent(left-- > freeCells ? MergeRules::createCellContent(kinds[dice() % kinds.size()]) : nullptr);
}

void finishTutorials()
{
    TutorialManager& tutorials = TutorialManager::Instance();
    for (const auto& tutorial : tutorials.allTutorials()) tutorials.markAsFinished(tutorial->tutorialId);
    tutorials.markAsFinished(tutorials.TutorialFreeEnergy->tutorialId); // It is played twice.
}

// Behind a pop-up the board is a still picture and takes no input, so all figures would look splendid.
void requireFreeView()
{
    const auto scenes = SceneTree::componentsInScenes<MergeWorldSceneBase>();
    if (!scenes.empty() && scenes.front()->isPopUpOpen.value()) throw std::runtime_error("A pop-up hides the island");
}

MergePoint inRow(int place)
{
    return {firstOfRow.x + 2 * place, firstOfRow.y};
}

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
    start();
    if (player == Player::Late) storeLatePlayer();
    quit();
}

PlayedGame::~PlayedGame()
{
    FrameLoop::endRun();
    backend.reset();
    Window::close();
    std::filesystem::remove_all(dataFolder);
}

void PlayedGame::start()
{
    Files::usePersistentFolder(dataFolder);
    backend = std::make_unique<StandIn>(StandIn::Options{.dataFolder = dataFolder + "/backend"});
    GameConfig::useBackend(backend->url());
    KeyValue::setPrefix(GameConfig::GameId);
    KeyValue::writeString(EnsureTermsOfServiceRoute::TERMS_KEY, "accepted");
    KeyValue::writeInt("rate.shown", 1'000'000); // A late player would be asked for a rating.
    NoBonuses::putOffBalloons();
    TutorialManager::disableTutorials().setValue(true); // The late player is made from a new one.
    NoSales::putOff();
    startGame();
    playUntil(&isIslandVisible);
}

void PlayedGame::quit()
{
    FrameLoop::quit();
    FrameLoop::step(0);
    FrameLoop::endRun();
    backend.reset();
}

void PlayedGame::logInAgain()
{
    LoadGame::reloadGame();
    playUntil(&isIslandVisible);
}

void PlayedGame::storeLatePlayer()
{
    const TableCloudInfo& last = lastZone();
    finishTutorials();
    BalancesManager::Instance().addToBalance("population.main", last.populationCount);
    const auto delivery = ApiPendingActions::deliverPendingActions(Api::SHORT_TIMEOUT);
    playUntil([&] { return delivery.done(); });

    const auto board = make<PlayerMergeTable>();
    board->tableId = MAIN_TABLE_ID;
    board->revisionId = newGuid();
    board->table = runner().tableController->lastTable().value()->clone();
    fillBoard(*board->table);
    NoBonuses::putOffBubbles(*board->table);

    const std::string device = ApiUserId::getUserDeviceId();
    auto player = backend->backend().player(device).read<ApiPlayer>();
    FinishedTasks::completeAll(player);
    NoPiggyBank::putOff(player);
    NoTournament::putOff(player);
    NoBattlePass::keepAway(player);
    MergePlayer& merge = *player.mergeData;
    merge.mergeTables = {board};
    merge.experienceInfos = {make<PlayerExperience>()};
    merge.experienceInfos.front()->tableId = MAIN_TABLE_ID;
    merge.experienceInfos.front()->level = last.level;
    auto& openZones = MergeEntitiesExtensions::getOrCreateExperienceLock(merge, MAIN_TABLE_ID)->unlockedLocks;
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
        const auto next = std::chrono::steady_clock::now() + std::chrono::microseconds(1'000'000 / framesPerSecond);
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
        if (times.all.size() > 60 * framesPerSecond) throw std::runtime_error("The game doesn't get on");
        times += play(1);
    } while (!condition());
    return times;
}

Times PlayedGame::rest()
{
    requireFreeView();
    return playUntil([] { return MainThread::underWay(WorkKind::Worker) == 0; });
}

// ---- The board ----------------------------------------------------------------------------------------------------

MergeGameRunner& PlayedGame::runner()
{
    return *MergeWorldSceneBase::getGameRunnerFromActiveScene();
}

const TableCloudInfo& PlayedGame::lastZone()
{
    return *std::ranges::max_element(runner().tableController->clouds(), {}, &TableCloudInfo::level);
}

Vector3 PlayedGame::worldPointOf(Vector2 cell)
{
    return Isometric::IsoToScreen({cell.x, 0, cell.y});
}

// The row in front is cleared, so that no item hides the five.
void PlayedGame::holdFifthItem(const std::string& itemKey)
{
    for (int place = -1; place <= 5; ++place)
        for (const int row : {-4, -2, 0, 2}) replaceItem({inRow(place).x, firstOfRow.y + row}, nullptr);
    for (int place = 0; place < 5; ++place)
        replaceItem(inRow(place), ItemListBuilder::getItemBySerializationId(itemKey));
    runner().mergeMechanics->updateActiveTable();
    MergeUserInput& input = *runner().userInput;
    input.setCameraPosition(worldPointOf(inRow(2)), false);
    play(framesPerSecond / 2);
    rest();

    const Vector2 from = input.cam()->worldToScreen(worldPointOf(inRow(0)));
    const Vector2 to = input.cam()->worldToScreen(worldPointOf(inRow(2)));
    Input::happened({InputEvent::Kind::MouseMoved, from});
    Input::happened({InputEvent::Kind::MouseDown, from});
    play(1);
    play(20, [&](float share) { Input::happened({InputEvent::Kind::MouseMoved, from + (to - from) * share}); });
}

void PlayedGame::letGo()
{
    Input::happened({InputEvent::Kind::MouseUp, Input::mousePosition()});
}

}
