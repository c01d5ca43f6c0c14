#include "data/translations/translation.h"
#include "engine/ui/sprite.h"
#include "kit/board_test.h"
#include "kit/saved_game.h"
#include "kit/scripted_player/scripted_player.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/iso_input.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

// The islands and the HUD as players meet them. The screenshots are checked for flaws, and are there to be looked at.
class Sights : public BoardTest {
public:
    static IsoInput& view() { return *as<MergeWorldSceneBase>(scene())->worldRenderer->isoInput; }

    void enterSavedGame(const std::string& name)
    {
        SavedGame::enter(*this, name);
        ScriptedPlayer(*this).clearTheView();
        wait(1);
    }

    // The zones' signs through which a side of the screen runs.
    static std::vector<std::string> cutSigns()
    {
        std::vector<std::string> names;
        for (const auto& sign : SceneTree::componentsInScenes<CloudInfoWidget>())
            for (const auto& sprite : sign->object()->componentsInChildren<Sprite>())
                if (isCut(*sprite)) names.push_back(sign->object()->name());
        return names;
    }

    static bool isCut(const Sprite& sprite)
    {
        const Rect own = sprite.rect(), seen = view().getCameraSize();
        const Vector2 low = sprite.object()->toWorld(Vector2{own.x, own.y});
        const Vector2 high = sprite.object()->toWorld(Vector2{own.x + own.width, own.y + own.height});
        const auto spans = [&](float x) { return low.x < x && x < high.x; };
        return high.y > seen.y && low.y < seen.y + seen.height && (spans(seen.x) || spans(seen.x + seen.width));
    }
};

TEST_F(Sights, TheOpeningViewCutsNoSign)
{
    for (const int width : {1440, 1920}) {
        restart();
        Screen::setSize(width, 1080);
        enterWorld();
        wait(1);
        EXPECT_THAT(cutSigns(), testing::IsEmpty()) << width;
    }
}

TEST_F(Sights, TheHudHasRoomForLargeAmountsAndAToast)
{
    const int64_t inAMonth = Clock::utcMilliseconds() + int64_t{30} * 24 * 3'600'000;
    level = 20;
    population = 9999;
    play({},
        fmt::format(R"({{"coreData": {{"coins": 98765432, "crystals": 123456,
        "subscriptions": [{{"subscriptionId": "vip", "validUntil": {}}}]}}}})",
            inAMonth));
    ScriptedPlayer(*this).clearTheView();
    scene()->showToast(Translation::_(_("Keep playing to unlock!")));
    wait(0.5);
    EXPECT_EQ(textOf("Coins/Amount"), "98 765 432");
    EXPECT_TRUE(find("Experience/Crown"));
    screenshot("hud");
}

class SavedSights : public Sights, public testing::WithParamInterface<const char*> { };

TEST_P(SavedSights, BothIslandsShowNoFlaw)
{
    enterSavedGame(GetParam());
    screenshot("main");
    view().setZoomLevel(1, false);
    wait(0.5);
    screenshot("main from afar");

    const Rect seen = view().getCameraSize();
    view().setCameraPosition(view().getCameraPosition() + Vector3{0.12f * seen.width, -0.32f * seen.height, 0}, false);
    wait(0.5);
    screenshot("coast");

    ASSERT_TRUE(ScriptedPlayer(*this).travel());
    wait(1);
    screenshot("second");
}

INSTANTIATE_TEST_SUITE_P(
    , SavedSights, testing::ValuesIn(SavedGame::names), [](const auto& info) { return info.param; });

}
}
