/*
 * Lays out the console's controls through Gui and keeps what the dropdowns must remember between
 * passes. Headers and warnings both end in label and differ in style alone. A dropdown has a
 * DropDownState, looked up by its label and options, while the open window waits in
 * onDrawEndAction. onDrawEnd has to come after the other controls, or the window would not lie
 * above them.
 */
#pragma once

#include "devtools/controls/i_gui_creator.h"

#include <unordered_map>

namespace quarrytide {

class DeviceDropdownWindow;

struct DropDownState {
    // Options count from 0, so -1 points at none of them.
    int selectedIndex = -1;
    bool isNewValue = false; // The tester has picked an option.
    bool isWindowOpened = false;
};

struct TestUtils {
    // For example, "ore-iron" becomes "ore/iron", which a dropdown shows as "iron" one level below
    // "ore".
    static std::vector<std::string> makeMultiList(std::vector<std::string> list); // Each "-" becomes a "/".
};

// The console's controls on the immediate-mode interface. Their sizes follow the height of the screen.
class DeviceGuiCreator final : public IGUICreator {
public:
    static int textSize();
    static GuiStyle getButtonStyle() { return {.fontSize = textSize()}; }

    bool button(const std::string& label) override;
    void header(const std::string& text) override { label(text, {.bold = true}); }
    void label(const std::string& label, const GuiStyle& style) override;
    void largeLabel(const std::string& label) override;
    int dropdown(const std::string& label, int selectedIndex, const Texts& displayedOptions,
        DropdownValueChanged onValueChanged) override;
    bool toggle(const std::string& label, bool value) override;
    void onDrawEnd() override;
    void dropdownFormatted(const std::string& name, const std::optional<std::string>& currentValue, const Texts& items,
        DropdownStringValueChanged onValueChanged, bool multilist) override;
    void helpBoxWarning(const std::string& msg) override { label(msg, {}); }
    void displayDialog(const std::string&, const std::string&, const std::string&) override { } // A device has none.
    int intField(const std::string& name, int oldValue) override;
    float floatField(const std::string& name, float oldValue) override;
    std::string textField(const std::string& name, const std::string& oldValue) override;
    std::string textArea(const std::string& oldValue) override { return Gui::textArea(oldValue); }

private:
    static float height();
    static std::string getDropDownId(const std::string& label, const Texts& displayedOptions);
    DropDownState& getDropdownState(const std::string& label, const Texts& displayedOptions);
    void openWindow(
        Own<DeviceDropdownWindow> window, DropDownState& state, int selectedIndex, DropdownValueChanged onValueChanged);

    // Worked out once, when the creator is built, whereas getButtonStyle() works it out on each
    // call.
    const GuiStyle buttonStyle = getButtonStyle();
    const GuiStyle inputStyle{.fontSize = textSize()};
    std::function<void()> onDrawEndAction; // It owns and draws the open dropdown window.
    // An unordered_map keeps references to its values valid when it grows, so a state in use
    // survives the arrival of other dropdowns.
    std::unordered_map<std::string, DropDownState> dropdownIndexes; // Entries are never removed.
};

}
