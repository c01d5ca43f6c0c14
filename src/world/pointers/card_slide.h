#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

namespace quarrytide {

class CellContentRenderer;
class ItemPointer;
class Panel;

// Keeps the card that an item shows in sight. A card stands above its item, where the HUD may hide it. Then all that
// hangs below this object slides just far enough to lie between the HUD's rows and columns. A hero's bubble keeps to
// his head. It goes beside it before it would hide his face, stays there when the head itself is behind the top row,
// and makes way for the columns only where something stands in them.
//
// Parcels and balloons may hang there as well, so a card has a panel in front of theirs. The card that the player has
// opened, with its arrow, also stands in front of all others.
class CardSlide : public Component {
public:
    // Above what flies, and below what the player drags.
    static constexpr int PANEL_DEPTH = 4, OPENED_PANEL_DEPTH = 5;

    // The slide below this part of an item's view. It is made at the first call.
    static Ref<SceneObject> below(const Ref<SceneObject>& part, Ref<CellContentRenderer> view);

    void late() override;

private:
    Vector2 wayIntoSight(ItemPointer& card);

    Ref<Panel> panel;
    Ref<CellContentRenderer> view;
    Vector2 slid; // So far has the card come out from behind the HUD, in world units.
};

}
