#pragma once

#include "engine/ui/widget.h"

#include <vector>

namespace quarrytide {

enum class HudPlace;

// A soft shade on the island behind the HUD's top row and its columns, which sets them off from the items. It lies only
// where something stands, and fades with the HUD. It isn't part of the HUD, since HudSurface makes all of that solid.
class HudShade : public Widget {
public:
    static void addTo(const Ref<SceneObject>& root, const Ref<Widget>& hud);
    void layOut() override;

private:
    struct Piece {
        Rect area;
        Ref<Widget> shade;
        bool isNeeded = false; // Something stands in the area.
    };
    void addTopRow();
    void addColumn(std::initializer_list<HudPlace> places);
    void lookWhatStands();

    Ref<Widget> hud;
    std::vector<Piece> pieces;
    int frame = 0;
};

}
