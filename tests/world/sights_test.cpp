/*
 * Looks at the islands and the HUD in whole scenes, for two screen widths and for saved games. The
 * helpers gather the zones' signs, the roofs in the fog and the HUD's sprites, and return the
 * names of what is cut or covered, so a test expects an empty list. They measure the scene as it
 * stands at that moment, which is why the tests wait after entering, moving the camera or
 * travelling. Other tests ask which object takes a press, or take screenshots.
 */
#include "board/game/merge_game_runner.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/translations/translation.h"
#include "engine/input/pointer.h"
#include "engine/ui/sprite.h"
#include "kit/board_test.h"
#include "kit/saved_game.h"
#include "kit/scripted_player/scripted_player.h"
#include "world/art/island/backdrop.h"
#include "world/art/island/sunken_item.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/second_level_scene.h"
#include "world/iso/iso_input.h"
#include "world/iso/iso_transform.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

// The islands and the HUD as players meet them. The screenshots are checked for flaws, and are there to be looked at.
class Sights : public BoardTest {
public:
    // Looked up on each call, because restarting and travelling replace the scene that the input
    // belongs to.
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
        // A sign is named once for each of its sprites that is cut, so a name can repeat.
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
        // Only the left and right sides count: the sprite has to be in view by its height and have
        // a side strictly within its width. With a view from -10 to 10, a sprite from 8 to 12 is
        // cut, while one from 10 to 14 is merely outside.
        return high.y > seen.y && low.y < seen.y + seen.height && (spans(seen.x) || spans(seen.x + seen.width));
    }

    // Places on the screen, in the interface's units.
    static Rect placeOnBoard(const Rect& world)
    {
        const Rect seen = view().getCameraSize();
        // The origin moves to the middle of the view, and both directions scale by the height.
        // With a view 10 high on an interface 1080 high the factor is 108, so a place 2 to the
        // right of the middle lands at 216.
        const float zoom = UiScreen::height / seen.height;
        return {(world.x - seen.centre().x) * zoom, (world.y - seen.centre().y) * zoom, world.width * zoom,
            world.height * zoom};
    }
    static Rect areaOf(const Widget& widget)
    {
        const auto corners = widget.worldCorners();
        return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
    }
    static std::vector<Rect> piecesOfHud()
    {
        std::vector<Rect> pieces;
        // Sprites without a picture or wholly transparent hide nothing from the player, so they
        // don't count as pieces.
        for (const auto& sprite : find("HUD")->componentsInChildren<Sprite>())
            if (sprite->picture && sprite->finalAlpha() * sprite->color.a > 0) pieces.push_back(areaOf(*sprite));
        return pieces;
    }
    static bool isBehind(const Rect& area, const std::vector<Rect>& pieces)
    {
        constexpr float shadow = 18; // So far the pictures reach beyond what they show, and discs leave corners free.
        return std::ranges::any_of(pieces, [&area](const Rect& piece) {
            // Touching isn't enough; the areas have to reach past each other's edges by more than
            // the margin. With a piece from 0 to 100, an area that starts at 80 is behind it (98 <
            // 100), and one that starts at 85 isn't (103 > 100).
            return piece.x + shadow < area.x + area.width && area.x + shadow < piece.x + piece.width
                && piece.y + shadow < area.y + area.height && area.y + shadow < piece.y + piece.height;
        });
    }
    // The zones whose signs, and the items whose tops in the fog, lie behind a piece of the HUD.
    static std::vector<std::string> halfHidden()
    {
        const auto hud = piecesOfHud();
        std::vector<std::string> names;
        for (const auto& sign : SceneTree::componentsInScenes<CloudInfoWidget>())
            for (const auto& sprite : sign->object()->componentsInChildren<Sprite>())
                if (isBehind(placeOnBoard(areaOf(*sprite)), hud)) names.push_back(sign->object()->name());
        const auto backdrop = only<Backdrop>();
        for (const SunkenItem& item : SunkenItem::allOn(runner().tableController->mapInfo())) {
            // The top is the middle 60% of the width and the upper 40% of the height. A picture
            // 200 wide and 100 high gives 40 to 160 across and 60 to 100 up.
            const Rect whole = placeOnBoard(item.inFog.place);
            const Rect top{
                whole.x + whole.width * 0.2f, whole.y + whole.height * 0.6f, whole.width * 0.6f, whole.height * 0.4f};
            if (item.inFog.picture && backdrop->isFogResting(item.zoneId) && isBehind(top, hud))
                names.push_back("A roof in " + item.zoneId);
        }
        return names;
    }
};

TEST_F(Sights, TheOpeningViewCutsNoSign)
{
    // At a height of 1080 these widths are 4:3 and 16:9. The size is set before entering, so that
    // the scene opens with it.
    for (const int width : {1440, 1920}) {
        restart();
        Screen::setSize(width, 1080);
        enterWorld();
        wait(1);
        EXPECT_THAT(cutSigns(), testing::IsEmpty()) << width;
    }
}

TEST_F(Sights, NothingLiesHalfBehindTheHudWhereTheIslandsAndTheirFirstFogAreSeen)
{
    const Vector3 mainIslandsFirstFog{16, 0, 4}, besideTheSign{-2, -3, 0}; // Where the first lessons take the camera.
    for (const int width : {1440, 1920}) {
        const std::string screen = fmt::format("{}", width);
        restart();
        Screen::setSize(width, 1080);
        enterWorld();
        wait(1);
        EXPECT_THAT(halfHidden(), testing::IsEmpty()) << screen;
        screenshot("main island " + screen);
        runner().userInput->setCameraPosition(Isometric::IsoToScreen(mainIslandsFirstFog), false);
        wait(0.5);
        EXPECT_THAT(halfHidden(), testing::IsEmpty()) << screen;
        screenshot("first fog " + screen);

        const Ref<GameScene> from = scene();
        SecondLevelScene::openSceneCustom(make<SecondLevelScene::Params>());
        // The Ref turns null once the old scene is gone. Without this wait, the next one could be
        // content with the scene that is being left.
        ASSERT_TRUE(waitUntil([&] { return !from; }));
        ASSERT_TRUE(waitForScene());
        wait(1);
        EXPECT_THAT(halfHidden(), testing::IsEmpty()) << screen;
        screenshot("second island " + screen);
        const auto sign = find<CloudInfoWidget>("CloudInfo_Tropical-Fog-Zone-1")->isoTransform;
        runner().userInput->setCameraPosition(Isometric::IsoToScreen(sign->Position() + besideTheSign), false);
        wait(0.5);
        EXPECT_THAT(halfHidden(), testing::IsEmpty()) << screen;
        screenshot("second island's first fog " + screen);
    }
}

TEST_F(Sights, TheHudHasRoomForLargeAmountsAndAToast)
{
    // 30 days are 2,592,000,000 ms, more than a signed 32-bit number holds, so the product starts
    // as int64_t.
    const int64_t inAMonth = Clock::utcMilliseconds() + int64_t{30} * 24 * 3'600'000;
    level = 20;
    population = 9999;
    // fmt turns the doubled braces into the JSON's single ones and puts the time into the lone
    // pair.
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

TEST_F(Sights, APressReachesWhatThePlayerSeesThere)
{
    struct Press {
        const char* what;
        Vector2 point;
        std::string taker; // The button's widget.
    };
    const std::string island = "Island";
    // The points are meant for a screen of 1920 by 1080, and for the saved game they're listed
    // under.
    const std::pair<const char*, std::vector<Press>> games[] = {
        {"middle",
            {{"the piggy bank's time", {76, 306}, "PiggyEvent"},
                {"the objectives' count", {76, 180}, "DailyObjectives"},
                {"a task's count", {76, 824}, "task.main-create-object.102.3"}}},
        {"late",
            {{"the level's star", {50, 1010}, "Experience"}, {"the tournament's time", {1848, 180}, "Tournament"},
                {"the item behind an offer that is scrolled away", {1836, 500}, island},
                {"the item behind the rays of the objectives", {90, 370}, island},
                {"the item below the battle pass's plate", {1700, 317}, island}}},
    };
    for (const auto& [game, presses] : games) {
        restart();
        Screen::setSize(1920, 1080);
        enterSavedGame(game);
        for (const Press& press : presses) {
            const auto taker = Pointer::under(press.point);
            // The board takes its presses with one object, which goes by the name "Island" here.
            // In the HUD the object hit is a child of the button's widget, so the parent's name is
            // compared.
            const bool isIsland = taker == runner().userInput->object();
            EXPECT_EQ(isIsland ? island : taker->parent()->name(), press.taker) << press.what;
        }
    }
}

class SavedSights : public Sights, public testing::WithParamInterface<const char*> { };

TEST_P(SavedSights, BothIslandsShowNoFlaw)
{
    enterSavedGame(GetParam());
    screenshot("main");
    view().setZoomLevel(1, false);
    wait(0.5);
    screenshot("main from afar");

    // Measured after zooming out, since the shift is a share of the view: for one 20 wide and 10
    // high, 2.4 to the right and 3.2 down.
    const Rect seen = view().getCameraSize();
    view().setCameraPosition(view().getCameraPosition() + Vector3{0.12f * seen.width, -0.32f * seen.height, 0}, false);
    wait(0.5);
    screenshot("coast");

    ASSERT_TRUE(ScriptedPlayer(*this).travel());
    wait(1);
    screenshot("second");
}

// The saved game's name becomes the end of the test's name, so the names must be unique and, for
// GoogleTest, made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(
    , SavedSights, testing::ValuesIn(SavedGame::names), [](const auto& info) { return info.param; });

}
}
