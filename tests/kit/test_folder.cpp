#include "kit/test_folder.h"

#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <stdexcept>

namespace quarrytide {

// A container often has 64 MB there, for all programs together. The backend makes no copy on a disk that is nearly
// full.
static bool hasRoomInMemory()
{
    std::error_code missing;
    const auto space = std::filesystem::space("/dev/shm", missing);
    return !missing && space.available > 1'000'000'000;
}

TestFolder::TestFolder()
    : path(hasRoomInMemory() ? "/dev/shm/" : testing::TempDir())
{
    path += "quarrytide-test-XXXXXX";
    if (!mkdtemp(path.data())) throw std::runtime_error("No folder for the test's files");
}

TestFolder::~TestFolder()
{
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

}
