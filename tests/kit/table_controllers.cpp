/*
 * Fetches controllers from the managers' singletons and builds a bare runner upon them. They rest
 * on each other: the orders controller takes the electors, and these take the table and the
 * experience, so asking for one also fetches those below it. The runner sees them through a world
 * that has little more than a bundle and the main table.
 */
#include "kit/table_controllers.h"

#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/electors/electors_manager.h"
#include "board/game/i_merge_world_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/tables/merge_tables_manager.h"
#include "economy/experience/experience_manager.h"
#include "economy/orders/orders_manager.h"

namespace quarrytide {

namespace {
class BareWorld final : public IMergeWorldController {
public:
    Own<ILoadingTaskV2> getSceneOpenLoadingTask(Own<ISceneParams>, SceneCallback) override { return {}; }
    bool requestSceneRoute(const std::string&, Ref<ISubjectContext>, std::function<Task<>()>) override { return false; }
    // A finished task lets whoever awaits it go on at once.
    Task<> showPendingRoutes() override { return finishedTask(); }
    bool hasFeature(FeatureId) const override { return false; }
    Own<IMergeTableController> tableController() const override { return tableOf("main"); }
    Own<WorldIconStorage> worldIconStorage() const override { return {}; }
    Own<ITaskController> tasksController() const override { return {}; }
    Own<WorldBundle> worldBundle() const override { return bundle; }
    const std::vector<Own<IExtraMergeFeatureFactory>>& featureFactoriesList() const override { return noFeatures; }
    void init(Ref<ISubjectContext>, Own<IMergeTableController>) override { }

private:
    Own<WorldBundle> bundle = make<WorldBundle>();
    // The list is returned by reference, so it must live as long as the world does.
    std::vector<Own<IExtraMergeFeatureFactory>> noFeatures;
};
}

Own<IMergeTableController> tableOf(const std::string& tableId)
{
    return MergeTablesManager::Instance().getOrCreateTableController(tableId);
}

Own<IElectorsController> electorsOf(const std::string& tableId)
{
    // The experience is that of "main" whichever table is asked for; only the table itself follows
    // tableId.
    return ElectorsManager::Instance().getOrCreateElectorsController(
        tableId, tableOf(tableId), ExperienceManager::Instance().getOrCreateExperienceController("main"));
}

Own<MergeGameRunner> makeBareRunner()
{
    // Both controllers go into the world's bundle before the runner is made, so they are in place
    // when its constructor receives the world.
    const auto world = make<BareWorld>();
    world->worldBundle()->addController<IMergeTableController>(tableOf("main"));
    world->worldBundle()->addController<IOrdersController>(
        OrdersManager::Instance().getOrCreateOrdersController("main", electorsOf("main")));
    return make<MergeGameRunner>(world);
}

}
