#include "data/translations/transliterate.h"

#include <gtest/gtest.h>

using quarrytide::Transliterate;

TEST(Transliterate, SpellsNamesInAscii)
{
    const std::pair<const char*, const char*> names[] = {{"", ""}, {"Щука", "Shuka"}, {"Объём", "Obyom"},
        {"Θεός", "8eos"}, {"ÓÒ", "oO"}, {"Łódź ß", "Lodz ss"}, {"abc 12 中文 🏝", "abc 12 中文 🏝"}};
    for (const auto& [name, ascii] : names) EXPECT_EQ(Transliterate::transliterate(name), ascii);
}
