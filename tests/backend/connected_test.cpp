/*
 * Names folders by process and a running number, so tests running side by side don't share one.
 */
#include "backend/connected_test.h"

#include <filesystem>

namespace quarrytide {

std::string ConnectedTest::freshFolder()
{
    static int number = 0;
    const std::string folder =
        testing::TempDir() + "backend-" + std::to_string(getpid()) + '-' + std::to_string(++number);
    std::filesystem::remove_all(folder);
    return folder;
}

}
