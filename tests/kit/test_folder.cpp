#include "kit/test_folder.h"

#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <stdexcept>

namespace quarrytide {

TestFolder::TestFolder()
    : path(std::filesystem::exists("/dev/shm") ? "/dev/shm/" : testing::TempDir())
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
