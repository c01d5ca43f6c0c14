#pragma once

#include "devtools/console/u_game_test_widget.h"
#include "engine/core/task.h"

namespace quarrytide {

class Font;

// Tells which fonts the machine has, and which characters the game's fonts lack.
class RichLabelsGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Rich Labels"; }
    bool isActive() const override { return isPlaying(); }
    void drawWidget() override;

private:
    Task<> showSystemFonts();
    Task<> showMissing(Own<Font> font);

    std::optional<Own<Font>> currentFont;
    std::string testGlyphs, output;
};

}
