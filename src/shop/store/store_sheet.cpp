/*
 * Animates the sheet's rise and ends it with the player's answer.
 */
#include "shop/store/store_sheet.h"

#include "engine/core/clock.h"
#include "engine/ui/widget.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr float risingSeconds = 0.3f, risingHeight = 900, dimmingAlpha = 0.45f;
}

void StoreSheet::everyFrame()
{
    seconds += Clock::frameSeconds();
    rise();
}

void StoreSheet::rise()
{
    // What is left shrinks to 0, and its cube slows the card towards the end. After 0.15 s it is
    // 0.5: the card is 900 * 0.125 = 112.5 below its place, and the shade has half its strength.
    const float left = 1 - std::min(seconds / risingSeconds, 1.f);
    card->object()->move({0, -risingHeight * left * left * left});
    dimming->alpha = dimmingAlpha * (1 - left);
}

void StoreSheet::close(bool wantsToBuy)
{
    // The copy keeps the result reachable once the sheet is destroyed.
    const Completion<bool> result = buys;
    object()->destroy();
    result.set(wantsToBuy);
}

}
