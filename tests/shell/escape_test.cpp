/*
 * Presses Escape over two stacked pop-ups and looks at which of them are left. Each test logs in,
 * opens both through openBoth() and then compares the pair from open(). Escape must take the upper
 * one first, and must do nothing while something lies above the pop-ups that would also stop a
 * click.
 */
#include "engine/device/ads.h"
#include "kit/play_test.h"
#include "runtime/subjects/subject_context.h"
#include "shell/messages/info_pop_up.h"
#include "shell/scenes/game_scene.h"
#include "shell/spare/in_work_pop_up.h"
#include "tutorials/widgets/block_gui.h"

namespace quarrytide {
namespace {

struct Escape : PlayTest {
    void openBoth()
    {
        PopUp::openPopUp<InfoPopUp>(scene());
        wait(1.5);
        forget(InWorkPopUp::create(scene()));
        wait(1.5);
    }
    void escape()
    {
        pressKey("Escape");
        wait(0.5);
    }
    // The first flag is the lower pop-up, the second the upper one, so one Escape turns {true,
    // true} into {true, false}.
    static std::pair<bool, bool> open() { return {bool(find("InfoPopUp")), bool(find("InWorkPopUp"))}; }
};

TEST_F(Escape, ClosesOnePopUpAfterTheOther)
{
    logIn();
    escape();
    openBoth();
    escape();
    EXPECT_EQ(open(), std::pair(true, false));
    escape();
    EXPECT_EQ(open(), std::pair(false, false));
}

TEST_F(Escape, PressedTwiceInAHurryClosesTwoPopUps)
{
    logIn();
    openBoth();
    pressKey("Escape");
    // Only two frames pass here, not the half second of escape(), so the second press must already
    // count for the lower pop-up.
    step(2);
    escape();
    wait(0.5);
    EXPECT_EQ(open(), std::pair(false, false));
}

TEST_F(Escape, ClosesNothingThatAClickCouldNotClose)
{
    withDesk = true;
    logIn();
    openBoth();
    forget(Ads::current().show(AdKind::RewardedVideo, {}));
    wait(1);
    escape();
    EXPECT_EQ(open(), std::pair(true, true)) << "A film lies above them";
    // The film has to be over after this, or the last Escape below could close nothing.
    wait(7);

    const auto lesson = make<ManualSubjectContext>();
    make<BlockGUI>(lesson, find("InWorkPopUp"));
    escape();
    EXPECT_EQ(open(), std::pair(true, true));
    // Ends the block that was tied to this context, and Escape works again.
    lesson->unsubscribeAll();
    escape();
    EXPECT_EQ(open(), std::pair(true, false));
}

}
}
