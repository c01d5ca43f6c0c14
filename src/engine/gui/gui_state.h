#pragma once

#include "engine/gui/gui_element.h"
#include "engine/input/input.h"

#include <map>
#include <optional>

namespace quarrytide {

// What the parts of the immediate-mode interface share between its passes. Nobody else includes this.
struct GuiState {
    struct Press {
        int finger = 0;
        Vector2 start;
        size_t control = 0; // It is 0 where nothing can be pressed, and once the press has become a drag.
        bool isOnScrollBar = false;
    };

    std::vector<GuiElement> shown;
    std::optional<int> frameOfPass;
    bool takesAllInput = false;

    Vector2 mouse{-1, -1};
    std::optional<Press> press;
    Touch touch; // The finger of the press, if it is one.
    int frameOfTouch = 0;

    // What the user has done since the last pass.
    size_t clicked = 0;
    std::vector<std::string> typed;
    std::map<size_t, float> scrolledTo;

    size_t focused = 0;
    std::optional<std::string> entry; // What stands in the focused field once the user has typed.

    static GuiState& current();
    const GuiElement* find(size_t id, GuiKind kind) const;
    const GuiElement* controlAt(Vector2 point) const; // The topmost control there, else the window, else null.
};

}
