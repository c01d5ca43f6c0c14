/*
 * Computes where the HUD's widgets stand, and how far something on the island has to move to get
 * out from behind them. A table gives each place an anchor, an offset and a size for the full
 * width, area() fits them to the actual screen, and columns() cuts the side places into rooms.
 * wayOut() moves a rectangle between the upper and lower rows first and between the columns
 * second. wayOutOnBoard() wraps it for world units.
 */
#include "world/hud/hud_places.h"

#include "engine/ui/ui_screen.h"
#include "world/iso/board_camera.h"

#include <algorithm>

namespace quarrytide {

namespace {
// From this width on the HUD keeps its full size. A width of 1440 gives a scale of 0.75.
constexpr float fullHudWidth = 1920;

// Offsets and sizes are unscaled, and a positive y leads up.
struct HudRow {
    HudPlace place;
    Vector2 anchor; // A point of the screen, from -1 to 1 on both axes.
    Vector2 offset; // From there to the centre of the place.
    Vector2 size;
};

constexpr Vector2 topLeft{-1, 1}, topMiddle{0, 1}, topRight{1, 1};
constexpr Vector2 bottomLeft{-1, -1}, bottomMiddle{0, -1}, bottomRight{1, -1};

// clang-format off
constexpr HudRow hudRows[] = {
    {HudPlace::Experience,      topLeft,      { 184,  -68}, {344, 128}},
    {HudPlace::Energy,          topMiddle,    {-440,  -68}, {272, 128}},
    {HudPlace::Coins,           topMiddle,    {-156,  -68}, {272, 128}},
    {HudPlace::Crystals,        topMiddle,    { 128,  -68}, {272, 128}},
    {HudPlace::Workers,         topMiddle,    { 412,  -68}, {272, 128}},
    {HudPlace::Population,      topMiddle,    { 696,  -68}, {272, 128}},
    {HudPlace::Settings,        topRight,     { -66,  -58}, { 96,  96}},

    // Tasks and sales are lists that scroll. The piggy bank comes and goes, and leaves no gap above the corner.
    {HudPlace::Tasks,           topLeft,      {  76, -396}, {128, 512}},
    {HudPlace::PiggyEvent,      bottomLeft,   {  76,  362}, {128, 124}},
    {HudPlace::DailyObjectives, bottomLeft,   {  76,  236}, {128, 124}},
    {HudPlace::Sales,           topRight,     { -72, -396}, {128, 512}},
    {HudPlace::BattlePass,      bottomRight,  {-148,  362}, {280, 124}},
    {HudPlace::Tournament,      bottomRight,  { -72,  236}, {128, 124}},

    {HudPlace::Travel,          bottomLeft,   {  92,   90}, {156, 164}},
    {HudPlace::Discoveries,     bottomLeft,   { 240,   78}, {128, 128}},
    {HudPlace::DailyWheel,      bottomLeft,   { 374,   78}, {128, 128}},
    {HudPlace::ObjectDelivery,  bottomMiddle, {   0,   78}, {128, 128}},
    {HudPlace::RemoveItem,      bottomRight,  {-392,   70}, {110, 110}},
    {HudPlace::Orders,          bottomRight,  {-252,   90}, {156, 164}},
    {HudPlace::Market,          bottomRight,  { -92,   90}, {156, 164}},
};
// clang-format on

const HudRow& hudRowOf(HudPlace place)
{
    // The search relies on every HudPlace having a row in the table, so a new place needs one too.
    return *std::ranges::find(hudRows, place, &HudRow::place);
}

// The heights of the rooms that a place has, from its upper end.
std::vector<float> roomsWithin(HudPlace place)
{
    // The heights of each list add up to 512, the height of its place, so the rooms fill it
    // without a rest.
    if (place == HudPlace::Tasks) return {128, 128, 128, 128};
    if (place == HudPlace::Sales) return {44, 152, 152, 44, 120}; // Two sales between their arrows, and a rest.
    return {hudRowOf(place).size.y};
}

// How far a stretch has to move to lie between two limits. Where both are too near, it keeps to the lower one.
float wayBetween(float least, float greatest, float start, float length)
{
    // With limits of -100 and 100, a stretch from 80 to 130 moves by -30, one that starts at -120
    // moves by 20, and one that lies inside stays.
    return std::max(least - start, std::min(greatest - (start + length), 0.0f));
}

Vector2 wayBackToScreen(Vector2 place)
{
    // The result is zero for a point on the screen. With a half width of 960, a point at x = 1000
    // gets -40.
    const Vector2 half{UiScreen::width() / 2, UiScreen::height / 2};
    return Vector2{std::clamp(place.x, -half.x, half.x), std::clamp(place.y, -half.y, half.y)} - place;
}
}

float HudPlaces::scale(float screenWidth)
{
    return std::min(1.0f, screenWidth / fullHudWidth);
}

Vector2 HudPlaces::size(HudPlace place)
{
    return hudRowOf(place).size;
}

Rect HudPlaces::area(HudPlace place, float screenWidth)
{
    // At a width of 1920, Experience has its centre at x = -960 + 184 = -776 and its left edge at
    // -948, 12 units from the screen's edge. At 1440 that margin shrinks to 9.
    const HudRow& row = hudRowOf(place);
    const Vector2 anchor{row.anchor.x * screenWidth / 2, row.anchor.y * UiScreen::height / 2};
    const Vector2 size = row.size * scale(screenWidth);
    const Vector2 corner = anchor + row.offset * scale(screenWidth) - size * 0.5f;
    return {corner.x, corner.y, size.x, size.y};
}

std::vector<Rect> HudPlaces::columns(float screenWidth)
{
    using enum HudPlace;
    std::vector<Rect> rooms;
    for (const HudPlace place : {Tasks, PiggyEvent, DailyObjectives, Sales, BattlePass, Tournament}) {
        Rect room = area(place, screenWidth);
        // A rectangle's y is its lower edge. It starts at the upper end of the place here, and
        // each room then steps down by its own height.
        room.y += room.height;
        for (const float height : roomsWithin(place)) {
            room.height = height * scale(screenWidth);
            room.y -= room.height;
            rooms.push_back(room);
        }
    }
    return rooms;
}

Vector2 HudPlaces::wayOut(const Rect& hidden, float screenWidth, const std::vector<Rect>& columns)
{
    using enum HudPlace;
    // Travel reaches as high as anything in the bottom row, and Experience as low as anything in
    // the top row, so these two stand for their rows.
    const float floor = area(Travel, screenWidth).y + area(Travel, screenWidth).height;
    Vector2 way{0, wayBetween(floor, area(Experience, screenWidth).y, hidden.y, hidden.height)};

    // Only columns at the height where the rectangle ends up can hide it, so the vertical way has
    // to be known first. A column that merely touches that stretch doesn't count.
    const float bottom = hidden.y + way.y, top = bottom + hidden.height;
    float left = screenWidth / -2, right = screenWidth / 2;
    for (const Rect& column : columns) {
        if (column.y >= top || column.y + column.height <= bottom) continue;
        if (column.x < 0)
            left = std::max(left, column.x + column.width);
        else
            right = std::min(right, column.x);
    }
    way.x = wayBetween(left, right, hidden.x, hidden.width);
    return way;
}

Vector2 HudPlaces::wayOutOnBoard(
    const SceneObject& part, const Rect& hidden, const SceneObject& owner, const std::vector<Rect>& columns)
{
    const Transform2 toScreen = BoardCamera::toScreen();
    const Rect seen = BoardCamera::onScreen(part, hidden);
    // An owner beyond the edge is treated as if it stood on the nearest point of the edge. The way
    // then only avoids the HUD, and doesn't pull the part back to the screen without its owner.
    const Vector2 back = wayBackToScreen(toScreen.apply(owner.worldPosition()));
    // One factor turns screen units into world units on both axes, which requires a camera that
    // scales evenly and doesn't turn.
    return wayOut({seen.x + back.x, seen.y + back.y, seen.width, seen.height}, UiScreen::width(), columns)
        / toScreen.right.x;
}

}
