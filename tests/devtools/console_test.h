#pragma once

#include "devtools/console/u_game_test_device_ui.h"
#include "engine/gui/gui_element.h"
#include "kit/board_test.h"

#include <set>

namespace quarrytide {

// A debug build, and a hand for its console. The hand works through the real input, on the window in front, and
// scrolls to what it needs.
class ConsoleTest : public BoardTest {
public:
    using Texts = std::vector<std::string>;

    ConsoleTest();
    void play(const Grid& grid, const PlayerDescription& description = {});

    static Ref<UGameTestDeviceUi> console() { return only<UGameTestDeviceUi>(); }
    static std::vector<GuiElement> front(); // What the window in front holds, or else what stands on the screen.
    static Texts texts(GuiKind kind); // All of this kind, in their order.
    static Texts buttons() { return texts(GuiKind::Button); }
    static Texts labels() { return texts(GuiKind::Label); }
    static std::string valueOf(const std::string& labelStart); // The rest of the first label that begins so.

    void openPage(const std::string& name); // It opens the console, too.
    void click(const std::string& caption); // A button, or a toggle without its state.
    void openDropdown(const std::string& label);
    void choose(const std::string& label, const Texts& path);
    std::string chooseAt(const std::string& label, size_t index); // Answers the option.
    void write(const std::string& text, size_t field = 0); // Replaces what a field holds. Areas count as fields.
    void waitForReload();

    Texts neverClicked() const; // The buttons and toggles that the opened pages have shown.

private:
    void clickOn(const std::function<GuiElement()>& find);
    void noteControls();

    std::string page;
    std::set<std::string> seen, clicked;
};

}
