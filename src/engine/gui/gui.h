#pragma once

#include "engine/core/vector.h"

#include <functional>
#include <optional>
#include <string>

namespace quarrytide {

struct InputEvent;
struct Touch;

// How the text of a control looks. A default style is the skin's own.
struct GuiStyle {
    int fontSize = 0; // In pixels. The skin's size is used while it is 0.
    bool bold = false;
    Color textColor;
};

// An immediate-mode interface for developers' tools, drawn above the whole game. Its owner describes all controls anew
// in one pass a frame, and each call answers what the user has done to that control since the last pass:
//
//     Gui::pass([&] {
//         Gui::window(id, place, "Tools", [&] {
//             if (Gui::button("Add energy")) addEnergy();
//         });
//     });
//
// Places are screen pixels, counted from the top left, y down. A control is recognised from pass to pass by its window,
// its caption and its rank among its namesakes. Input that lands on the interface never reaches the game. After a frame
// without a pass nothing shows. Every call that takes contents closes its group also when they throw.
class Gui {
public:
    using Contents = std::function<void()>;
    enum class Frame { None, Box };

    static void pass(const Contents& contents); // All calls of the next two sections belong inside it.

    // ---- Controls at fixed places. A later one lies on top. ----

    static void window(int id, const Rect& place, const std::string& title, const Contents& contents);
    static bool button(const Rect& place, const std::string& caption, const GuiStyle& style); // Relative to its window.

    // ---- Controls that a window lays out, one below the other ----

    static bool button(const std::string& caption, const GuiStyle& style = {}, float height = 0); // 0 fits the text.
    static bool toggle(bool value, const std::string& caption, const GuiStyle& style = {});
    static void label(const std::string& text, const GuiStyle& style = {});
    // While the user types, the field keeps the entry, even if the caller doesn't pass it back.
    static std::string textField(const std::string& text, const GuiStyle& style = {});
    static std::string textArea(const std::string& text, const GuiStyle& style = {}); // A long text scrolls inside it.
    static void space(float height);
    static void vertical(const Contents& contents, Frame frame = Frame::None);
    // Side by side. Controls are as wide as their texts, and groups share the remaining width.
    static void horizontal(const Contents& contents, Frame frame = Frame::None);
    // Fills the rest of the window, and answers the new position. It scrolls up and down only.
    static Vector2 scrollView(Vector2 position, const Contents& contents);

    // ---- Input ----

    static void takeAllInput(bool take); // While this is set, nothing reaches the game, wherever it lands.
    static std::optional<Touch> touch(); // The finger that is down on the interface.
    static bool takes(const InputEvent& event); // Input offers each event here before the game sees it.
};

}
