#pragma once

#include "shell/layouts/place.h"
#include "world/hud/hud_places.h"

namespace quarrytide {

// What the widgets of the HUD are made of. Points and sizes count from the centre of the widget.
struct HudPieces {
    // The rounded plate of a currency with its icon at the left end.
    struct Counter {
        Ref<Sprite> plate, icon;
        Ref<CandyLabel> amount;
        Ref<GGButton> button;
    };
    enum class Tap { OnPlate, OnPlus }; // What the counter's button is.

    static constexpr float COUNTER_Y = 12; // Counters stand above the centre of their place, over a caption.

    // An empty object in the centre of a place, scaled for the screen. It is named after the place.
    static Ref<SceneObject> addWidget(const Ref<SceneObject>& hud, HudPlace place);
    static Place at(const Ref<SceneObject>& widget, Vector2 centre, Vector2 size);

    static Counter addCounter(const Ref<SceneObject>& widget, const Own<Picture>& icon, Tap tap);
    static Ref<CandyLabel> addAmount(const Place& place); // Brown digits for a counter's plate.
    static Ref<GGButton> makeButton(const Ref<Sprite>& sprite, Ref<SceneObject> widget = {});
    // All pictures that are below the sprite by now, or below the whole widget, belong to the button: a tap on a
    // caption presses it, too. Prizes that fly there later don't belong to it. makeButton() calls this.
    static void takePressesOnPictures(const Ref<Sprite>& button, Ref<SceneObject> widget = {});
    // Whether a press at this point is one on the picture. Rays take none: they shine far over their neighbours.
    static bool covers(const Sprite& picture, Vector2 worldPoint);

    // White text on a small dark plate. The plate is the parent of the label's object.
    static Ref<CandyLabel> addCaption(const Place& place, const LayoutText& text);
    static Ref<CandyLabel> addEdgedText(const Place& place, const LayoutText& text, float size);
};

}
