#include "kit/world_test.h"
#include "shell/settings/settings_pop_up.h"
#include "shell/startup/load_game.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {
namespace {

using ReloadingWorld = WorldTest;

TEST_F(ReloadingWorld, TakesNoTouchesAndOpensNoPopUpsWhileItStillShows)
{
    enterAt(3, 0);
    const Vector2 settings = Spot(world()->settingsButton->object()).point;
    int clicks = 0, fills = 0;
    world()->settingsButton->signalOnClick.AddListener(scene(), [&] { ++clicks; });
    PopUp::openPopUp<SettingsPopUp>(scene(), [&](Ref<SettingsPopUp>) { ++fills; });

    LoadGame::reloadGame();
    tap(settings);
    ASSERT_TRUE(waitForScene());
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(fills, 0);

    tap(settings);
    EXPECT_TRUE(waitUntil([] { return static_cast<bool>(only<SettingsPopUp>()); }));
}

}
}
