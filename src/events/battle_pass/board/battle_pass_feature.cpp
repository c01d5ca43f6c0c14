/*
 * Builds the rules and the look of the pass for a board around one manager, and lends them out
 * while keeping ownership.
 */
#include "events/battle_pass/board/battle_pass_feature.h"

#include "board/tables/i_merge_table_controller.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/board/battle_pass_animation_extension.h"
#include "events/battle_pass/board/battle_pass_logic_extension.h"

namespace quarrytide {

BattlePassFeature::BattlePassFeature(Ref<BattlePassManager> manager, Ref<IMergeTableController> tableController)
    : tableController(tableController)
    , manager(manager)
    , rules(make<BattlePassLogicExtension>(manager))
    , look(make<BattlePassAnimationExtension>(manager))
{
}

Ref<IAnimationExtension> BattlePassFeature::animationExtension() const
{
    return look;
}

Ref<IMergeLogicExtension> BattlePassFeature::mergeLogicExtension() const
{
    return rules;
}

void BattlePassFeature::initFeature(Ref<MergeGameRunner>)
{
    // Constructing the feature only stores the manager and the controller. The manager learns of
    // the controller with this call.
    manager->initFeature(tableController);
}

}
