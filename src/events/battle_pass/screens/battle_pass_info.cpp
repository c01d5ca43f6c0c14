/*
 * Opens the explanation of a battle pass, switches it to the kind asked for if the layout has such
 * states, and lets the accept button close it.
 */
#include "events/battle_pass/screens/battle_pass_info.h"

#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"

#include <utility>

namespace quarrytide {

void BattlePassInfo::createPopUp(Ref<GameScene> parent, std::string sceneName, BattlePassType type)
{
    openPopUp<BattlePassInfo>(parent, std::move(sceneName), [type](Ref<BattlePassInfo> popUp) {
        if (popUp->bpType) popUp->bpType->setState(type);
        popUp->accept->signalOnClick.AddListener(popUp, [popUp] { popUp->hideInitiated(); });
    });
}

}
