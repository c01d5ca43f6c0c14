/*
 * Builds each world in the same steps: get the controllers of one table, gather them in a
 * WorldBundle, add the flying bonuses, wrap the bundle in a MergeWorldController with its feature
 * factories, then give it icons and tasks and call init(). The two public builders differ in the
 * table, the task lists and the scene. Where MAIN_TABLE_ID is used instead of the given table, as
 * for the experience, both worlds draw on the same thing.
 */
#include "world/composition/world_builder.h"

#include "backend/player/merge_api.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/electors/electors_manager.h"
#include "board/game/core_feature.h"
#include "board/tables/merge_tables_manager.h"
#include "catalogue/task_lists/main_create_object_tasks_list.h"
#include "catalogue/task_lists/main_merge_move_tasks_list.h"
#include "catalogue/task_lists/second_create_object_tasks_list.h"
#include "catalogue/task_lists/second_merge_move_tasks_list.h"
#include "catalogue/tasks/create_object_task_provider.h"
#include "catalogue/tasks/merge_move_task_provider.h"
#include "catalogue/tasks/task_controller.h"
#include "economy/energy/energy_manager.h"
#include "economy/experience/experience_lock_manager.h"
#include "economy/experience/experience_manager.h"
#include "economy/orders/orders_manager.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/board/battle_pass_feature_factory.h"
#include "features/animal_factory/animal_factory_feature.h"
#include "features/bonus_worker/bonus_worker_feature.h"
#include "features/bubbles/bubble_feature.h"
#include "features/building/building_feature.h"
#include "features/community/community_building_feature.h"
#include "features/crops/crops_feature.h"
#include "features/extra_object/merge_fly_extra_object_logic.h"
#include "features/fly_bonus/fly_bonus_logic.h"
#include "features/fly_bonus/fly_bonus_manager.h"
#include "features/mines/mine_feature.h"
#include "features/orders/orders_feature.h"
#include "features/population/population_manager.h"
#include "features/sources/source_feature.h"
#include "features/step_wise/step_wise_building_feature.h"
#include "features/video_bonus/merge_fly_rv_bonus_logic.h"
#include "features/workers/workers_manager.h"
#include "shell/widgets/icon_storages.h"
#include "shop/daily_objectives/daily_objectives_feature_factory.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/piggy_bank/piggy_event_feature_factory.h"
#include "shop/piggy_bank/piggy_event_manager.h"
#include "shop/sales/fly_sale_logic.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/merge_world_controller.h"
#include "world/composition/second_level_scene.h"

namespace quarrytide {

namespace {

// Each controller stands below all that it uses. The player has one level, which lives on the main table.
Own<WorldBundle> createControllers(const std::string& tableId)
{
    // Comes first because the electors, the population and the locks are built on it.
    const auto table = MergeTablesManager::Instance().getOrCreateTableController(tableId);
    // Not tableId: the electors, locks and energy of the second world are thus built on the main
    // table's experience as well.
    const auto experience = ExperienceManager::Instance().getOrCreateExperienceController(MAIN_TABLE_ID);
    const auto workers = WorkersManager::Instance().getOrCreateWorkerController(tableId);
    const auto electors = ElectorsManager::Instance().getOrCreateElectorsController(tableId, table, experience);
    const auto orders = OrdersManager::Instance().getOrCreateOrdersController(tableId, electors);
    const auto population = PopulationManager::Instance().getOrCreatePopulationController(tableId, table);
    // Needs four of the controllers above, so it can't move up past the population, the last of
    // them.
    const auto locks = ExperienceLockManager::Instance().getOrCreateExperienceLockController(
        tableId, table, experience, orders, population);
    const auto energy = EnergyManager::Instance().getOrCreateEnergyController(tableId, experience);

    const auto bundle = make<WorldBundle>();
    bundle->addController<IMergeTableController>(table);
    bundle->addController<IExperienceController>(experience);
    bundle->addController<IWorkersController>(workers);
    bundle->addController<IElectorsController>(electors);
    bundle->addController<IOrdersController>(orders);
    bundle->addController<IPopulationController>(population);
    bundle->addController<IExperienceLockController>(locks);
    bundle->addController<IEnergyController>(energy);
    return bundle;
}

// A merge is offered to the controllers in this order. The free balloons bring the same on both islands.
void addFlyBonusControllers(WorldBundle& bundle, const std::string& tableId)
{
    // Has the manager turn one logic into a controller and adds that to the bundle. Without a
    // second argument the item list is empty, as for the extra objects and the sales.
    const auto add = [&](Own<IFlyBonusController> controller, FlyBonusManager::Items items = {}) {
        bundle.addFlyBonusController(
            FlyBonusManager::Instance().createFlyBonusController(controller, std::move(items)));
    };
    add(make<FlyBonusLogic>(), FlyBonusManager::getFlyBonusesForTable(MAIN_TABLE_ID));
    // Unlike the call before, this one asks for the table of the world being built, so the two
    // islands can offer different items.
    add(make<MergeFlyRvBonusLogic>(), FlyBonusManager::getFlyRvBonusesForTable(tableId));
    add(make<MergeFlyExtraObjectLogic>());
    add(make<FlySaleLogic>());
}

// The order of this list is the order of every feature hook on the board.
MergeWorldController::FeatureFactories createFeatureFactories(const std::string& tableId)
{
    MergeWorldController::FeatureFactories factories;
    factories.push_back(make<CoreFeatureFactory>());
    factories.push_back(make<OrdersFeatureFactory>());
    factories.push_back(make<BuildingFeatureFactory>());
    factories.push_back(make<CropsFeatureFactory>());
    factories.push_back(make<SourceFeatureFactory>());
    factories.push_back(make<MineFeatureFactory>());
    factories.push_back(make<BubbleFeatureFactory>());
    factories.push_back(make<BonusWorkerFeatureFactory>());
    factories.push_back(make<AnimalFactoryFeatureFactory>());
    // The only factory whose presence depends on the table. The main world gets 14 factories and
    // the second 13, where the daily objectives follow straight after the animal factory.
    if (tableId == MAIN_TABLE_ID) factories.push_back(make<CommunityBuildingFeatureFactory>());
    factories.push_back(make<DailyObjectivesFeatureFactory>(&DailyObjectivesManager::Instance(), MAIN_TABLE_ID));
    factories.push_back(make<PiggyEventFeatureFactory>(&PiggyEventManager::Instance()));
    // createControllers() has already run for this table, so the manager hands back the controller
    // that the bundle holds and doesn't make another.
    factories.push_back(make<BattlePassFeatureFactory>(
        &BattlePassManager::Instance(), MergeTablesManager::Instance().getOrCreateTableController(tableId)));
    factories.push_back(make<StepWiseBuildingFeatureFactory>());
    return factories;
}

// The two lists are types with a static getPackage(), so they are chosen at compile time. The
// table id is passed separately and must belong to the same world as the lists. The result keeps
// its concrete type because the builders still call setScene() on it.
template <class CreateObjectTasks, class MergeMoveTasks>
Own<MergeWorldController> createWorldOfTable(const std::string& tableId)
{
    const auto bundle = createControllers(tableId);
    addFlyBonusControllers(*bundle, tableId);
    // The bundle already holds the table's controllers and the flying bonuses here, so the
    // constructor gets it filled.
    const auto world = make<MergeWorldController>(bundle, createFeatureFactories(tableId));
    world->setWorldIconStorage(GlobalIconStorage::Instance()->getWorldStorage(tableId));
    const std::vector<Own<ITasksProvider>> providers{make<CreateObjectTaskProvider>(CreateObjectTasks::getPackage()),
        make<MergeMoveTaskProvider>(MergeMoveTasks::getPackage())};
    // The task controller takes the world itself, so it can only be made after the world and is
    // handed in by a setter.
    world->setTasksController(make<TaskController>(tableId, providers, world));
    // Comes after the icons and tasks are set, so that init() can find them in place. The table is
    // the one that createControllers() put into the bundle.
    world->init(&MergeApi::ManagersContext(), bundle->getController<IMergeTableController>());
    return world;
}

}

// The scene is set only after init() has run inside createWorldOfTable(), so init() can't rely on
// it.
Own<IMergeWorldController> MainWorldBuilder::createWorld()
{
    const auto world = createWorldOfTable<MainCreateObjectTasksList, MainMergeMoveTasksList>(MAIN_TABLE_ID);
    world->setScene<ChooseLevelScene>(ChooseLevelScene::SCENE);
    return world;
}

// MergeWorldsManager::init() builds this world after the main one, so the experience controller
// that both share exists by then.
Own<IMergeWorldController> SecondWorldBuilder::createWorld()
{
    const auto world = createWorldOfTable<SecondCreateObjectTasksList, SecondMergeMoveTasksList>(SECOND_TABLE_ID);
    world->setScene<SecondLevelScene>(SecondLevelScene::SCENE);
    return world;
}

}
