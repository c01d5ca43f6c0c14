/*
 * Draws two buttons that load the main or the second world once the game is ready.
 */
#include "devtools/pages/merge_game_test.h"

#include "world/composition/merge_worlds_manager.h"

namespace quarrytide {

void MergeGameTest::drawWidget()
{
    // Button is tested first so that it is drawn even while the game isn't ready; the click then
    // does nothing.
    if (Button("Open Scene Main") && isGameReady()) MergeWorldsManager::Instance().mainWorldLoad();
    if (Button("Open Scene Second") && isGameReady()) MergeWorldsManager::Instance().secondWorldLoad();
}

}
