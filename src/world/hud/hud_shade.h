#pragma once

#include "engine/ui/widget.h"

#include <vector>

namespace quarrytide {

class Sprite;

// A soft shade on the island behind the HUD's top row and its columns, which sets them off from the items. It lies only
// where something stands, and fades with the HUD. It isn't part of the HUD, since HudSurface makes all of that solid.
class HudShade : public Widget {
public:
    static void addTo(const Ref<SceneObject>& root, const Ref<Widget>& hud);
    void layOut() override;

private:
    using Line = std::vector<Rect>; // The rooms of a row's counters or of a column's buttons, in their order.
    struct Shade {
        Rect room;
        Ref<Sprite> sprite;
        bool isNeeded = false;
    };
    static Line topRow();
    static Line column(bool isOnTheRight);
    void lookWhatStands();
    Shade& shadeIn(const Rect& room);

    Ref<Widget> hud;
    std::vector<Line> lines;
    std::vector<Shade> shades; // All that have been needed so far.
    int frame = 0;
};

}
