#pragma once

#include "data/translations/translation.h"

namespace quarrytide {

// Tells the player in the game's window why it can't be played. Needs neither the game's folder nor a backend.
struct ClosingMessage {
    static constexpr auto SCENE = "ClosingMessage";

    // Takes the place of the game in a fresh run, and quits it when the player has read the message. {name} in the text
    // stands for a value.
    static void open(const std::string& text, const Translation::Values& values = {});
};

}
