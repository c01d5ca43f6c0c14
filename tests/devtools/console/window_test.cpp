#include "devtools/console/u_game_test_core.h"
#include "devtools/console/u_game_test_widget.h"
#include "devtools/console_test.h"
#include "devtools/controls/i_app_manager.h"
#include "engine/device/device_info.h"
#include "engine/input/input.h"
#include "engine/scene/frame_loop.h"
#include "shell/startup/load_game.h"
#include "shell/widgets/gg_button.h"
#include "world/composition/merge_world_scene_base.h"

#include <gmock/gmock.h>

namespace quarrytide {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {
// A page whose controls the test writes itself.
class ScratchPage final : public UGameTestWidget {
public:
    std::function<void(IGUICreator&)> draw;
    bool active = true;

    std::string getName() const override { return "Scratch"; }
    bool isActive() const override { return active; }
    void drawWidget() override { draw(parent->gui()); }
};

class Console : public ConsoleTest {
public:
    Own<ScratchPage> openScratchPage(std::function<void(IGUICreator&)> draw)
    {
        logIn();
        return addScratchPage(std::move(draw));
    }

    Own<ScratchPage> addScratchPage(std::function<void(IGUICreator&)> draw)
    {
        const auto page = make<ScratchPage>();
        page->draw = std::move(draw);
        page->parent = console();
        console()->core().widgets.push_back(page);
        openPage("Scratch");
        return page;
    }
};
}

TEST_F(Console, AReleaseBuildShowsNothingAndMakesNoPage)
{
    DeviceInfo::current().debugBuild = false;
    logIn();
    FrameLoop::pause(true);
    FrameLoop::pause(false);
    step(2);

    EXPECT_THAT(GuiElement::shown(), IsEmpty());
    EXPECT_THAT(SceneTree::componentsInScenes<UGameTestDeviceUi>(true).at(0)->core().widgets, IsEmpty());
}

TEST_F(Console, ListsItsPagesByPriorityAndKeepsInputFromTheGame)
{
    play({"aaa"});
    screenshot("button");
    click("Test");
    EXPECT_THAT(buttons(), ElementsAre("x", "Hide me", "--Not Selected--"));

    const auto travelButton = as<MergeWorldSceneBase>(scene())->travelButton()->object();
    tap(travelButton);
    wait(1);
    EXPECT_FALSE(scene()->isPopUpOpen.value());

    openDropdown("Active Widget");
    EXPECT_THAT(buttons(),
        ElementsAre("X", "Time Debug", "AppLovin MAX", "Remote AB tests", "Subscriptions", "Push notifications",
            "Vibrations Test", "Merge Level", "Backend", "Piggy Event", "Daily Objectives", "Bubble", "Local Player",
            "Monetization", "Snapshots Save-Load", "Craft Item", "Energy Controller", "Experience Controller",
            "Orders Controller", "Chain Tasks", "Workers", "FlyBonus", "Rich Labels", "Tournaments", "Battle Pass"));
    screenshot("pages");
    click("Local Player");
    screenshot("player");
    openPage("Craft Item");
    write("crop");
    screenshot("craft");

    click("x");
    tap(travelButton);
    wait(1);
    EXPECT_TRUE(scene()->isPopUpOpen.value());
}

TEST_F(Console, HidesUntilTheWindowRegainsFocus)
{
    logIn();
    click("Test");
    click("Hide me");
    EXPECT_THAT(buttons(), IsEmpty());

    FrameLoop::happened(WindowEvent::FocusLost);
    FrameLoop::happened(WindowEvent::FocusGained);
    step();
    EXPECT_THAT(buttons(), ElementsAre("Test"));
}

TEST_F(Console, SurvivesAPageThatThrowsAndDropsOneThatEnds)
{
    expectError("broken page");
    const auto page = openScratchPage([](IGUICreator& gui) {
        Gui::horizontal([&] {
            gui.label("before", {});
            throw std::runtime_error("broken page");
        });
    });
    EXPECT_THAT(labels(), Contains("before"));
    EXPECT_TRUE(log.has("broken page"));

    page->active = false;
    step(2);
    EXPECT_THAT(buttons(), ElementsAre("x", "Hide me", "--Not Selected--"));
}

// A log-in drops the player and the managers, and the tester may have any page open meanwhile.
TEST_F(Console, EveryPageMayStayOpenWhileTheGameReloads)
{
    expectError("Failed use as extraObject: ");
    play({"aa"});
    addScratchPage([](IGUICreator&) {
        for (const auto& page : console()->core().widgets)
            if (page->getName() != "Scratch" && page->isActive()) page->drawWidget();
    });
    const auto before = buttons();
    ASSERT_THAT(before, Contains("Spawn bubble"));

    LoadGame::reloadGame();
    waitForReload();
    EXPECT_EQ(buttons(), before);
}

TEST_F(Console, ADropdownIsATreeAndKeepsItsPick)
{
    Texts options{"a", "a/b", "x/y", "x/z/w"};
    int answer = 0;
    std::vector<int> heard;
    openScratchPage(
        [&](IGUICreator& gui) { answer = gui.dropdown("Tree", 7, options, [&](int n) { heard.push_back(n); }); });
    EXPECT_EQ(answer, 7);

    choose("Tree", {"x", "z"});
    EXPECT_THAT(buttons(), ElementsAre("X", "a", "x", "y", "z", "w"));
    click("x");
    EXPECT_THAT(buttons(), ElementsAre("X", "a", "x", "y", "z"));
    click("y");
    EXPECT_EQ(answer, 2);

    choose("Tree", {"X"});
    EXPECT_EQ(answer, 2);
    choose("Tree", {"a"});
    EXPECT_THAT(heard, ElementsAre(2, 0));

    options.clear();
    openDropdown("Tree");
    EXPECT_EQ(answer, 7);
    EXPECT_THAT(buttons(), ElementsAre("X"));
}

TEST_F(Console, AMultilistAnswersTheTextWithItsDashes)
{
    Texts heard;
    openScratchPage([&](IGUICreator& gui) {
        gui.dropdownFormatted("List", "gone", {"x-y"}, [&](const std::string& text) { heard.push_back(text); }, true);
    });
    EXPECT_EQ(buttons().back(), "===");
    choose("List", {"==="});
    choose("List", {"x", "y"});
    EXPECT_THAT(heard, ElementsAre("x-y"));
}

TEST_F(Console, NumberFieldsKeepTheirValueWhileTheEntryIsNoNumber)
{
    int whole = 3;
    float fraction = 0.5f;
    openScratchPage([&](IGUICreator& gui) {
        whole = gui.intField("Whole", whole);
        fraction = gui.floatField("Fraction", fraction);
    });
    for (const auto& [entry, expected] : {std::pair{"12a", 3}, {"-7", -7}, {"99999999999", -7}, {"-", -7}}) {
        write(entry);
        EXPECT_EQ(whole, expected) << entry;
    }
    type("4"); // The lone minus has stayed in the field.
    EXPECT_EQ(whole, -4);
    write("2.25", 1);
    EXPECT_EQ(fraction, 2.25f);
}

TEST_F(Console, AFingerScrollsAPageWithoutClicking)
{
    int clicks = 0;
    openScratchPage([&](IGUICreator& gui) {
        for (int i = 0; i < 60; ++i) clicks += gui.button("Row");
    });
    const auto firstRow = [] { return std::ranges::find(GuiElement::shown(), "Row", &GuiElement::text)->place.y; };
    const float before = firstRow();
    const Vector2 start{1400, 400}, end{1400, 520};
    for (const InputEvent& event : std::vector<InputEvent>{{InputEvent::Kind::FingerDown, start, 1},
             {InputEvent::Kind::FingerMoved, end, 1}, {InputEvent::Kind::FingerUp, end, 1}}) {
        Input::happened(event);
        step();
    }
    EXPECT_FLOAT_EQ(firstRow(), before - 120);
    EXPECT_EQ(clicks, 0);
}

}
