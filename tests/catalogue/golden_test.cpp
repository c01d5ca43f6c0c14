#include "board/model/items_list.h"
#include "catalogue/dump.h"
#include "engine/core/build_info.h"

#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

namespace quarrytide {
namespace {

std::string textOf(const std::filesystem::path& file)
{
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

std::string withoutWeights(const std::string& text)
{
    std::string out;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) out += line.substr(0, line.find('{')) + '\n';
    return out;
}

// Groups as they were written down by somebody who hadn't seen their tables, in the form of dump(). Who changes a table
// changes its text by hand: a text that is copied from the dump finds no slip. A text without weights is of a group
// that shares them with its family's other groups.
TEST(Catalogue, SaysWhatWasWrittenDown)
{
    const auto folder = std::filesystem::path(assetsFolder()).parent_path() / "tests/catalogue/golden";
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        const std::string expected = textOf(file.path());
        const MergeItemGroup* group = ItemListBuilder::getGroup(expected.substr(0, expected.find(' ')));
        ASSERT_TRUE(group) << file.path().filename();
        const bool hasWeights = expected.find('{') != std::string::npos;
        EXPECT_EQ(hasWeights ? dump(*group) : withoutWeights(dump(*group)), expected);
    }
}

}
}
