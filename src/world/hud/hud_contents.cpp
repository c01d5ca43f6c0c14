/*
 * Lists the middles of the sprites below this object that have a picture and lie where their panel
 * shows them, so that standsIn() can answer from the list without a search.
 */
#include "world/hud/hud_contents.h"

#include "engine/core/per_run.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"

#include <algorithm>

namespace quarrytide {

namespace {
PerRun<std::vector<Vector2>> shownPictures; // The middle of each.
}

bool HudContents::standsIn(const Rect& area)
{
    return std::ranges::any_of(*shownPictures, [&](Vector2 middle) { return area.contains(middle); });
}

void HudContents::everyFrame()
{
    constexpr int framesBetweenLooks = 15;
    // The old count is tested, so the first call looks at once, then the 16th and the 31st.
    if (frame++ % framesBetweenLooks != 0) return;
    shownPictures->clear();
    for (const auto& sprite : object()->componentsInChildren<Sprite>()) {
        const Vector2 middle = sprite->object()->worldPosition();
        if (sprite->picture && sprite->panel()->shows(middle)) shownPictures->push_back(middle);
    }
}

}
