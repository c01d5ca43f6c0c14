#pragma once

#include "devtools/console/i_ugui_parent.h"
#include "devtools/controls/i_gui_creator.h"
#include "engine/core/enum_name.h"

#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

class MergeGameRunner;

// A page of the developer console. While it is chosen, drawWidget() lays its controls out in every frame and acts on
// what the tester has done to them:
//
//     if (Button("Refill Energy")) energy->makeEnergyFull(…);
//
// A page outlives log-ins and scenes, so it keeps only the tester's choices, and looks the game's objects up anew in
// each pass. It needs a row in page_registry.cpp.
class UGameTestWidget : public Object {
public:
    using Texts = IGUICreator::Texts;
    using Choice = std::optional<std::string>;

    Ref<IUGUIParent> parent; // The core sets it before onInit().

    virtual std::string getName() const = 0;
    virtual bool isActive() const = 0; // Only active pages are listed and drawn.
    virtual void drawWidget() = 0;
    virtual void onGameStart() { }
    virtual void onGameStop() { }
    virtual void onInit() { }

protected:
    // ---- Controls. IGUICreator explains them. ----

    static constexpr GuiStyle StyleBoldLabel{.bold = true};

    bool Button(const std::string& label) const { return gui().button(label); }
    void Label(const std::string& label, const GuiStyle& style = {}) const { gui().label(label, style); }
    void Header(const std::string& title) const;
    bool Toggle(const std::string& label, bool value) const { return gui().toggle(label, value); }
    int IntField(const std::string& name, int oldValue) const { return gui().intField(name, oldValue); }
    float FloatField(const std::string& name, float oldValue) const { return gui().floatField(name, oldValue); }
    std::string TextField(const std::string& name, const std::string& old) const { return gui().textField(name, old); }
    std::string TextArea(const std::string& oldValue) const { return gui().textArea(oldValue); }
    void HelpBoxWarning(const std::string& msg) const { gui().helpBoxWarning(msg); }
    void DisplayDialog(const std::string& title, const std::string& msg, const std::string& ok) const;

    template <class Reader>
    void Switch(const std::string& label, Reader&& stored) const // A toggle for a stored switch.
    {
        stored.setValue(Toggle(label, stored.value()));
    }

    void Dropdown(const std::string& label, int selectedIndex, const Texts& displayedOptions,
        DropdownValueChanged onValueChanged) const;
    void DropdownFormatted(const std::string& name, const Choice& currentValue, const Texts& items,
        DropdownStringValueChanged onValueChanged, bool multilist = false) const;
    void DropdownFormatted(
        const std::string& name, Choice& choice, const Texts& items) const; // A pick sets the choice.
    int DropdownIndex(const std::string& name, int currentValue, const Texts& items) const;

    // Answers the chosen item, or none. Items are told apart by the texts that `textOf` gives them.
    template <class T, class TextOf>
    std::optional<T> Dropdown(
        const std::string& name, const std::optional<T>& currentValue, const std::vector<T>& items, TextOf textOf) const
    {
        Texts options;
        for (const T& item : items) options.push_back(std::invoke(textOf, item));
        const auto index = chooseAmong(name, currentValue ? std::invoke(textOf, *currentValue) : "", options);
        return index ? std::optional(items[*index]) : std::nullopt;
    }
    Choice Dropdown(const std::string& name, const Choice& currentValue, const Texts& items) const;

    template <class E>
        requires std::is_enum_v<E>
    E Dropdown(const std::string& name, E currentValue) const // It offers all members of the enumeration.
    {
        return Dropdown(name, std::optional(currentValue), enumValues<E>(), &enumName<E>).value_or(E{});
    }

    // ---- Values that outlive the run ----

    void SetString(const std::string& key, const std::string& value) const;
    std::string GetString(const std::string& key) const;
    void SetInt(const std::string& key, int value) const;
    int GetInt(const std::string& key) const;

    // ---- The game ----

    void startRoutine(Routine routine) const { parent->startRoutine(std::move(routine)); }
    bool isPlaying() const { return parent->isPlaying(); }
    // These three are false or none while the game loads, since a log-in replaces the player and all managers.
    bool hasPlayer() const;
    bool isGameReady() const;
    static Ref<MergeGameRunner> runningGame();
    bool warnsOfInvalidTime() const; // Shows a warning and answers true while the backend's time is unknown.

private:
    IGUICreator& gui() const { return parent->gui(); }
    std::optional<size_t> chooseAmong(const std::string& name, const std::string& current, const Texts& options) const;
};

}
