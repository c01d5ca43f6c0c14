#pragma once

#include "engine/core/object.h"
#include "engine/gui/gui.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

using DropdownValueChanged = std::function<void(int index)>;
using DropdownStringValueChanged = std::function<void(const std::string& option)>;

// The controls of the developer console. Each call lays one out, and answers the input of this pass.
class IGUICreator : public virtual Object {
public:
    using Texts = std::vector<std::string>;

    virtual bool button(const std::string& label) = 0;
    virtual void header(const std::string& text) = 0;
    virtual void label(const std::string& label, const GuiStyle& style) = 0;
    virtual void largeLabel(const std::string& label) = 0;
    // A "/" in an option begins the next level of a tree. Once the tester has picked, that pick is the answer for good,
    // for this label and these options. The listener may be empty.
    virtual int dropdown(const std::string& label, int selectedIndex, const Texts& displayedOptions,
        DropdownValueChanged onValueChanged) = 0;
    virtual bool toggle(const std::string& label, bool value) = 0;
    virtual void onDrawEnd() = 0; // Draws the open dropdown window, above the console's own.
    // A dropdown of texts behind a first option that means none. In a multilist each "-" begins the next level.
    virtual void dropdownFormatted(const std::string& name, const std::optional<std::string>& currentValue,
        const Texts& items, DropdownStringValueChanged onValueChanged, bool multilist) = 0;
    virtual void helpBoxWarning(const std::string& msg) = 0;
    virtual void displayDialog(const std::string& title, const std::string& msg, const std::string& ok) = 0;
    // An entry that is no number leaves the old value.
    virtual int intField(const std::string& name, int oldValue) = 0;
    virtual float floatField(const std::string& name, float oldValue) = 0;
    virtual std::string textField(const std::string& name, const std::string& oldValue) = 0;
    virtual std::string textArea(const std::string& oldValue) = 0;
};

}
