#pragma once

#include <string>

namespace quarrytide {

// The coloured texts of the objectives, in the codes that labels understand.
struct DailyObjectivesText {
    static constexpr unsigned nullActionCompleted = 0xfc5e2d, fullColor = 0x6fa40f;
    static constexpr unsigned StandarColor = 0x8d5222, GreenColor = 0x2e771e;

    static std::string colored(const std::string& text, unsigned rgb);
    static std::string progress(int progress, int target); // As in 3/15. The first number turns green at the target.
};

}
