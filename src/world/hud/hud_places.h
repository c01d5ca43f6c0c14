#pragma once

#include "engine/core/vector.h"

#include <vector>

namespace quarrytide {

class SceneObject;

// clang-format off
enum class HudPlace {
    Experience, Energy, Coins, Crystals, Workers, Population, Settings, // Along the top, from the left.
    Tasks, PiggyEvent, DailyObjectives, // Down the left side.
    Sales, BattlePass, Tournament, // Down the right side.
    Travel, Discoveries, DailyWheel, ObjectDelivery, RemoveItem, Orders, Market, // Along the bottom, from the left.
};
// clang-format on

// Where everything on the HUD stands. The places keep to the screen's edges and never overlap, so the middle stays free
// for the island. On a screen that is narrower than 16:9 they shrink together.
struct HudPlaces {
    static float scale(float screenWidth);
    static Vector2 size(HudPlace place); // The room for a widget and its captions, before scaling.
    static Rect area(HudPlace place, float screenWidth); // In the interface's units, from the screen's centre.
    static std::vector<Rect> columns(
        float screenWidth); // The rooms for the buttons, down the left side, then the right.
    // The shortest way on which something gets out from behind the HUD, to lie between its rows and its columns.
    static Vector2 wayOut(const Rect& hidden, float screenWidth)
    {
        return wayOut(hidden, screenWidth, columns(screenWidth));
    }
    static Vector2 wayOut(const Rect& hidden, float screenWidth, const std::vector<Rect>& columns);
    // The same for what belongs to an object on the island, in world units. The area is given in the units of a part.
    // An object that leaves the screen takes what belongs to it along.
    static Vector2 wayOutOnBoard(
        const SceneObject& part, const Rect& hidden, const SceneObject& owner, const std::vector<Rect>& columns);
};

}
