/*
 * Checks that a closing message opens without a game, shows its text with the folder put in for
 * {folder}, and ends the frame loop on OK.
 */
#include "app/closing_message.h"

#include "kit/game_test.h"

namespace quarrytide {
namespace {

using ClosingMessages = GameTest;

TEST_F(ClosingMessages, AreReadWithoutAGameAndEndIt)
{
    ClosingMessage::open("Another game is running with the same folder, {folder}. Close it first.",
        {{"folder", "/home/alexandra/.local/share/quarrytide"}});
    ASSERT_TRUE(waitUntil([] { return shows("alexandra"); }));
    wait(1);
    screenshot("folder");
    tap("ClosingMessage/Holder/OK");
    EXPECT_TRUE(waitUntil(&FrameLoop::hasEnded));
}

}
}
