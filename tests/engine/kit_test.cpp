/*
 * Plays the test kit against a small scene and checks the answers that other tests build on: taps
 * and texts by name, the list of visible flaws, screenshots and the clocks. The fixture registers
 * and opens the scene in its constructor, so a test starts from "0 taps" with the text and both
 * buttons in one place. From there the tests change labels, sprites or the camera and let a step
 * pass before they ask for flaws.
 */
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/stock_art.h"
#include "kit/game_test.h"
#include "kit/screen_flaws.h"

#include <gtest/gtest-spi.h>

namespace quarrytide {
namespace {

// What the other tests rely on, played on a scene with two buttons and a text that counts.
struct Kit : GameTest {
    Kit()
    {
        Scenes::add("Counting", [](Ref<SceneObject> root) {
            root->addComponent<Camera>();
            const auto label = SceneObject::create("Count", root)->addComponent<Label>();
            label->text = "0 taps";
            for (const char* name : {"Plus", "Hidden"}) {
                const auto sprite = SceneObject::create(name, root)->addComponent<Sprite>();
                sprite->picture = StockArt::button(Palette::green);
                // Plus lies above Hidden at the same spot, so Hidden can't be reached by a tap.
                sprite->depth = *name == 'P' ? 1 : 0;
                const auto button = sprite->object()->addComponent<Button>();
                // The text is the counter: std::stoi reads the leading number and stops at the
                // space, so "2 taps" becomes "3 taps". A text that doesn't begin with a number
                // would throw.
                button->onClick.AddListener(
                    label, [label] { label->text = std::to_string(std::stoi(label->text) + 1) + " taps"; });
            }
        });
        openScene("Counting");
    }
};

TEST_F(Kit, PlaysLikeAPlayer)
{
    tap("Plus");
    doubleTap("Counting/Plus");
    EXPECT_EQ(textOf("Count"), "3 taps");
    EXPECT_TRUE(shows("3"));
    // A button that exists but is covered gives a nonfatal failure; a name that isn't in the scene
    // throws.
    EXPECT_NONFATAL_FAILURE(tap("Hidden"), "A press on Hidden");
    EXPECT_THROW(tap("Nowhere"), std::runtime_error);
}

TEST_F(Kit, FindsWhatNoPlayerShouldSee)
{
    // Steps first, so that changes made just before the call count. An empty list prints as "{}".
    const auto flaws = [this] {
        step();
        return testing::PrintToString(screenFlaws());
    };
    using testing::HasSubstr;
    EXPECT_THAT(flaws(), HasSubstr("Counting/Count runs onto a rim")); // The button behind it is as wide as the text.
    const auto label = find<Label>("Count");
    label->text = "0";
    label->setSize(70, 70);
    EXPECT_EQ(flaws(), "{}");

    label->text = "Far more taps than this little label has any room for";
    EXPECT_THAT(flaws(), HasSubstr("Counting/Count shrinks"));
    label->text = "1";
    // A text that keeps its font size can't shrink to fit, so the same words are now cut off
    // instead.
    label->keepsFontSize = true;
    step();
    label->text = "Far more taps than this little label has any room for";
    EXPECT_THAT(flaws(), HasSubstr("Counting/Count cuts off"));
    label->style.overflow = Overflow::Clamp;
    EXPECT_EQ(flaws(), "{}") << "This label is made to shorten";

    find("Plus")->move({950, 0});
    EXPECT_THAT(flaws(), HasSubstr("Counting/Plus is a button outside the screen"));
    only<Camera>()->orthographicSize = 300;
    EXPECT_EQ(flaws(), "{}") << "The camera looks at a world";
    only<Camera>()->orthographicSize = 540;
    // The button still stands at 950; a ScrollView on an object above it is enough to excuse that.
    find("Counting")->addComponent<Panel>();
    find("Counting")->addComponent<ScrollView>();
    EXPECT_EQ(flaws(), "{}") << "The player can scroll to it";

    expectError("There is no picture");
    find<Sprite>("Hidden")->setPicture("Never painted");
    EXPECT_NONFATAL_FAILURE(screenshot("placeholder"), "Hidden shows a placeholder for the picture Never painted");
}

TEST_F(Kit, MeasuresWhatATextReallyPaints)
{
    const auto plate = find<Sprite>("Hidden");
    const auto label = find<Label>("Count");
    label->object()->move({0, -24}); // The line stands right above the plate's lower rim.
    // The line stays in one place, so only the painted shapes differ: "g" and the emoji reach
    // lower than "on", and an outline of 6 widens the letters. The dark plate takes the same
    // outline without a flaw.
    const struct {
        const char* text;
        Own<Picture> plate;
        float outlineWidth;
        bool touches;
    } cases[] = {
        {"on", StockArt::plate(), 0, false},
        {"og", StockArt::plate(), 0, true},
        {"o🎁", StockArt::plate(), 0, true},
        {"on", StockArt::plate(), 6, true},
        {"on", StockArt::darkPlate(), 6, false},
    };
    for (const auto& [text, picture, outlineWidth, touches] : cases) {
        label->text = text;
        label->style.outline = Color::hex(Palette::night);
        label->style.outlineWidth = outlineWidth;
        plate->picture = picture;
        step();
        const auto flaws = screenFlaws();
        // The bool counts as a number here: true asks for exactly one flaw, false for none.
        EXPECT_EQ(flaws.size(), touches) << text << " on " << picture->name() << ": " << testing::PrintToString(flaws);
    }
}

TEST_F(Kit, OwnsTheClocks)
{
    setTimeZone("Europe/Helsinki");
    const int64_t before = Clock::utcMilliseconds();
    EXPECT_EQ(Clock::toLocal(before).hour, 15);
    // wait moves both clocks, later only the calendar: 2 + 3600 seconds make 3602'000
    // milliseconds, while the game has played 2 seconds.
    wait(2);
    later(3600);
    EXPECT_EQ(Clock::utcMilliseconds() - before, 3602'000);
    EXPECT_NEAR(Clock::gameSeconds(), 2, 0.1);
    // The hour is local. Read as UTC, 23 o'clock would already be 1 January in Helsinki, and the
    // day would be 1.
    setTime({.year = 2024, .month = 12, .day = 31, .hour = 23});
    EXPECT_EQ(Clock::toLocal(Clock::utcMilliseconds()).day, 31);
}

}
}
