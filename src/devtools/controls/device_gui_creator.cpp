/*
 * Draws the pages' controls with sizes relative to the screen height. Plain controls return their
 * new value in the same pass, but a dropdown needs several: a click opens a window, onDrawEnd()
 * draws it after the rest of the pass, and the pick is stored in a DropDownState that dropdown()
 * reads in the next pass. The creator must therefore live on between passes, and onDrawEnd() has
 * to follow the controls in each.
 */
#include "devtools/controls/device_gui_creator.h"

#include "devtools/controls/device_dropdown_window.h"
#include "devtools/controls/gui_window_id_provider.h"
#include "engine/core/numbers.h"
#include "engine/scene/camera.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <utility>

namespace quarrytide {

namespace {
constexpr float textShareOfScreen = 0.02f;

// Takes the entry only if all of it is a number that fits the type: with an old value of 7, " +12
// " gives 12, while "12a", an empty field or an overflow gives 7.
template <class Number>
Number parsedOr(std::string_view entry, Number oldValue)
{
    while (entry.starts_with(' ')) entry.remove_prefix(1);
    while (entry.ends_with(' ')) entry.remove_suffix(1);
    // std::from_chars does not accept a leading plus.
    if (entry.starts_with('+')) entry.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(entry.data(), entry.data() + entry.size(), number);
    return error == std::errc() && end == entry.data() + entry.size() ? number : oldValue;
}
}

// Swapping one character for another keeps count and order, so an index into the result also fits
// the original list. The dropdown window splits the texts at the slashes.
std::vector<std::string> TestUtils::makeMultiList(std::vector<std::string> list)
{
    for (std::string& text : list) std::ranges::replace(text, '-', '/');
    return list;
}

// On a screen 1080 pixels high, 21.6 rounds to 22, and height() gives 43.2.
int DeviceGuiCreator::textSize()
{
    return roundToInt(static_cast<float>(Screen::height()) * textShareOfScreen);
}

float DeviceGuiCreator::height()
{
    return static_cast<float>(Screen::height()) * textShareOfScreen * 2;
}

// ---- Buttons, labels and fields -----------------------------------------------------------------------------------

bool DeviceGuiCreator::button(const std::string& label)
{
    return Gui::button(label, buttonStyle, height());
}

bool DeviceGuiCreator::toggle(const std::string& label, bool value)
{
    return Gui::toggle(value, label + (value ? " (Activated)" : " (Deactivated)"), buttonStyle);
}

void DeviceGuiCreator::label(const std::string& label, const GuiStyle& style)
{
    Gui::label(label, {.fontSize = textSize(), .bold = style.bold});
}

void DeviceGuiCreator::largeLabel(const std::string& label)
{
    Gui::label(label, {.fontSize = 2 * textSize()});
}

int DeviceGuiCreator::intField(const std::string& name, int oldValue)
{
    return parsedOr(textField(name, std::to_string(oldValue)), oldValue);
}

float DeviceGuiCreator::floatField(const std::string& name, float oldValue)
{
    return parsedOr(textField(name, fmt::format("{}", oldValue)), oldValue);
}

std::string DeviceGuiCreator::textField(const std::string& name, const std::string& oldValue)
{
    if (!name.empty()) label(name + ":", {});
    return Gui::textField(oldValue, inputStyle);
}

// ---- Dropdowns ----------------------------------------------------------------------------------------------------

std::string DeviceGuiCreator::getDropDownId(const std::string& label, const Texts& displayedOptions)
{
    // The options are part of the id, so dropdowns with the same label but different options keep
    // separate states, and a changed list starts with a fresh one.
    std::string id = label;
    for (const std::string& option : displayedOptions) id.append("//").append(option);
    return id;
}

// The window's callbacks hold a reference to the state, so entries must keep their place while
// others are added.
DropDownState& DeviceGuiCreator::getDropdownState(const std::string& label, const Texts& displayedOptions)
{
    return dropdownIndexes[getDropDownId(label, displayedOptions)];
}

int DeviceGuiCreator::dropdown(
    const std::string& label, int selectedIndex, const Texts& displayedOptions, DropdownValueChanged onValueChanged)
{
    DropDownState& state = getDropdownState(label, displayedOptions);
    const int windowId = GuiWindowIdProvider::getUniqueId();
    const bool isSelected = selectedIndex >= 0 && selectedIndex < std::ssize(displayedOptions);
    const std::string caption = isSelected ? displayedOptions[static_cast<size_t>(selectedIndex)] : "--Not Selected--";

    bool isClicked = false;
    Gui::horizontal([&] {
        this->label(label, {});
        Gui::vertical([&] { isClicked = button(caption); });
    });
    if (isClicked)
        openWindow(make<DeviceDropdownWindow>(Ref<IGUICreator>(this), displayedOptions, label, windowId), state,
            selectedIndex, std::move(onValueChanged));

    // While its list is open, the control answers the caller's own index, so nothing changes
    // before a pick.
    if (state.isWindowOpened) return selectedIndex;
    if (!state.isNewValue) state.selectedIndex = selectedIndex;
    return state.selectedIndex;
}

void DeviceGuiCreator::openWindow(
    Own<DeviceDropdownWindow> window, DropDownState& state, int selectedIndex, DropdownValueChanged onValueChanged)
{
    const auto close = [this, &state] {
        onDrawEndAction = nullptr;
        state.isWindowOpened = false;
    };
    window->onClose.AddListener(this, close);
    window->onOptionSelected.AddListener(this, [=, &state](int index) {
        close();
        state.isNewValue = true;
        state.selectedIndex = index;
        // Picking the selected option again closes the list without a callback.
        if (index != selectedIndex && onValueChanged) onValueChanged(index);
    });
    // The stored action shares ownership of the window, so clearing it in close lets the window
    // go.
    onDrawEndAction = [window] { window->draw(); };
    state.isWindowOpened = true;
}

void DeviceGuiCreator::onDrawEnd()
{
    if (const auto draw = onDrawEndAction) draw(); // The copy keeps the window alive while it closes itself.
}

void DeviceGuiCreator::dropdownFormatted(const std::string& name, const std::optional<std::string>& currentValue,
    const Texts& items, DropdownStringValueChanged onValueChanged, bool multilist)
{
    // Index 0 is a placeholder for no choice, so items shift by one: for items A-1 and A-2 with
    // A-2 current, 2 is selected.
    Texts options{"==="};
    options.insert(options.end(), items.begin(), items.end());
    const auto found = currentValue ? std::ranges::find(options, *currentValue) : options.end();
    const int selected = found == options.end() ? 0 : static_cast<int>(found - options.begin());
    dropdown(name, selected, multilist ? TestUtils::makeMultiList(options) : options,
        [options, onValueChanged = std::move(onValueChanged)](int index) {
            // The index is looked up in the unsplit texts, so with multilist a pick of A/1 still
            // reports A-1. Picking the placeholder reports nothing.
            if (index != 0) onValueChanged(options[static_cast<size_t>(index)]);
        });
}

}
