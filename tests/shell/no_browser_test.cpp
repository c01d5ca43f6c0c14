/*
 * When the system could not open a page, the player must be able to read its address in the game.
 */
#include "engine/device/system_services.h"
#include "kit/play_test.h"

namespace quarrytide {

using NoBrowser = PlayTest;

TEST_F(NoBrowser, LeavesThePlayerThePagesAddress)
{
    logIn();
    SystemServices::current().addressNotOpened.Invoke("http://127.0.0.1:45678/privacy/en");
    wait(1.5);
    EXPECT_TRUE(shows("http://127.0.0.1:45678/privacy/en"));
    screenshot("address");
}

}
