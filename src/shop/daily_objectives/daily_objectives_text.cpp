/*
 * Wraps text in colour codes of six hex digits and builds progress texts whose first number stops
 * at the target, so 18 of 15 reads 15/15.
 */
#include "shop/daily_objectives/daily_objectives_text.h"

#include <algorithm>
#include <fmt/format.h>

namespace quarrytide {

std::string DailyObjectivesText::colored(const std::string& text, unsigned rgb)
{
    return fmt::format("[c][{:06X}]{}[-][/c]", rgb, text);
}

std::string DailyObjectivesText::progress(int progress, int target)
{
    const unsigned color = progress < target ? nullActionCompleted : fullColor;
    return fmt::format("{}/{}", colored(std::to_string(std::min(progress, target)), color), target);
}

}
