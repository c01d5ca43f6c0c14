#pragma once

#include <string>

namespace quarrytide {

// A new, empty folder that goes with its owner. No other test has it, in whichever process it runs. It lies in memory
// where the machine has room for that: there a busy disk holds nobody up.
class TestFolder {
public:
    TestFolder();
    ~TestFolder();
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

    std::string path;
};

}
