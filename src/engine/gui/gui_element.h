#pragma once

#include "engine/gui/gui.h"

#include <vector>

namespace quarrytide {

enum class GuiKind {
    Window,
    Button,
    Toggle,
    Label,
    TextField,
    TextArea,
    TextRow, // One line of a text area.
    Space,
    Vertical,
    Horizontal,
    Box, // The ground of a framed group.
    ScrollView,
    ScrollBar,
};

// One thing of the immediate-mode interface. A pass builds a tree of them, and the layout turns it into a flat list.
struct GuiElement {
    GuiKind kind = GuiKind::Vertical;
    std::string text;
    GuiStyle style;
    size_t id = 0; // A scroll bar has the id of what it scrolls.
    bool isOn = false; // A toggle is set, or a group is framed.
    bool isFixed = false; // The caller has chosen the place.
    Rect place; // Before the layout, only the height of a control that isn't fixed counts.
    Rect clip; // The element shows and takes input only here.
    float offset = 0, range = 0; // How far the content has scrolled, and how far it can.
    std::vector<GuiElement> children;

    bool isAt(Vector2 point) const { return place.contains(point) && clip.contains(point); }
    bool takesText() const { return kind == GuiKind::TextField || kind == GuiKind::TextArea; }
    Rect thumb() const; // The handle of a scroll bar.

    static std::vector<GuiElement> layOut(std::vector<GuiElement> roots); // The result is in drawing order.
    static const std::vector<GuiElement>& shown(); // What the last pass has laid out.
};

}
