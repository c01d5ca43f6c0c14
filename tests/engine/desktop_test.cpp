/*
 * Tests that a desktop without a program for web pages reports the address afterwards, through
 * addressNotOpened.
 */
#include "engine/device/desktop.h"

#include "engine/device/system_services.h"
#include "kit/game_test.h"

#include <cstdlib>

namespace quarrytide {

using Desktop = GameTest;

TEST_F(Desktop, SaysWhenThereIsNoBrowserToOpenAPage)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    useDesktop("Quarrytide", {});
    std::string lost;
    SystemServices::current().addressNotOpened.AddListener(
        &SystemServices::current(), [&lost](const std::string& address) { lost = address; });

    // Copied, because setenv may invalidate getenv's pointer. openAddress still answers true; only
    // the event tells of the failure.
    const std::string programs = getenv("PATH");
    setenv("PATH", "/nowhere", 1);
    EXPECT_TRUE(SystemServices::current().openAddress("http://127.0.0.1/help/en"));
    setenv("PATH", programs.c_str(), 1);
    EXPECT_TRUE(waitUntil([&lost] { return lost == "http://127.0.0.1/help/en"; }));
}

}
