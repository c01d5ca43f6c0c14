/*
 * Builds a tree of elements from the calls of one pass and answers each call from the input
 * gathered since the pass before. A call appends its element to the open group, and compares its
 * id with the click, focus, typed keys and scroll positions in GuiState. When the contents are
 * done, the tree is laid out into the flat list that painting and input use until the next pass,
 * and the gathered input is cleared. Ids must therefore come out the same from pass to pass.
 */
#include "engine/gui/gui.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/text.h"
#include "engine/gui/gui_skin.h"
#include "engine/gui/gui_state.h"
#include "engine/ui/ui_frame.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>
#include <utility>

namespace quarrytide {

namespace {
struct GuiPass {
    GuiElement* group = nullptr; // New elements go into it. It is null outside a pass.
    int windowId = -1;
    // How often each mix of window, kind and caption has occurred in this pass.
    std::unordered_map<size_t, size_t> namesakes;
};
PerRun<GuiPass> guiPass;

// Makes a group the one that takes new elements, for as long as it lives.
class OpenGroup {
public:
    // The group lies in its parent's list of children. Its address holds while it is open, because
    // new elements go into its own list and not into the parent's.
    OpenGroup(GuiElement& group, int windowId)
        : outer(std::exchange(guiPass->group, &group))
        , outerWindowId(std::exchange(guiPass->windowId, windowId))
    {
    }
    ~OpenGroup()
    {
        guiPass->group = outer;
        guiPass->windowId = outerWindowId;
    }
    OpenGroup(const OpenGroup&) = delete;
    OpenGroup& operator=(const OpenGroup&) = delete;

private:
    GuiElement* const outer;
    const int outerWindowId;
};

// The reference holds only until the next element joins the same group, which may move the list.
GuiElement& addElement(GuiElement element)
{
    if (!guiPass->group) throw std::logic_error("A control of the immediate-mode interface stands outside its pass");
    return guiPass->group->children.emplace_back(std::move(element));
}

void addGroup(GuiElement group, const Gui::Contents& contents)
{
    const OpenGroup open(addElement(std::move(group)), guiPass->windowId);
    contents();
}

size_t nextControlId(GuiKind kind, const std::string& caption = {})
{
    const auto mixed = [](size_t hash, size_t part) { return hash * 1'000'003 + part; };
    const size_t name = mixed(
        mixed(std::hash<std::string>()(caption), static_cast<size_t>(kind)), static_cast<size_t>(guiPass->windowId));
    // Two "Delete" buttons in one window get the ranks 1 and 2. If the first vanishes, the second
    // takes over its id. Text fields and scroll views pass no caption, so their order within the
    // window alone tells them apart, and one more in front shifts the focus of those behind it.
    return mixed(name, ++guiPass->namesakes[name]);
}

bool addClickable(GuiElement element)
{
    element.id = nextControlId(element.kind, element.text);
    return addElement(std::move(element)).id == GuiState::current().clicked;
}

void applyKey(std::string& text, const std::string& key)
{
    if (key != "\b") {
        text += key;
        return;
    }
    // Whole characters are counted, not bytes, so that one backspace removes an "é" of two bytes
    // entirely.
    std::u32string letters = characters(text);
    if (!letters.empty()) letters.pop_back();
    text = utf8(letters);
}

// Where the user has scrolled to since the last pass, or else the given offset, within the range of the last layout.
float scrollOffset(size_t id, GuiKind kind, float offset)
{
    const GuiState& state = GuiState::current();
    if (const auto moved = state.scrolledTo.find(id); moved != state.scrolledTo.end()) offset = moved->second;
    const GuiElement* last = state.find(id, kind);
    // A drag to 500 with a range of 300 gives 300. When the content fitted last time, the range is
    // 0 and so is the offset.
    return last ? std::clamp(offset, 0.0f, last->range) : offset;
}
}

// ---- A pass -------------------------------------------------------------------------------------------------------

GuiState& GuiState::current()
{
    static PerRun<GuiState> state;
    return *state;
}

const std::vector<GuiElement>& GuiElement::shown()
{
    GuiState& state = GuiState::current();
    // A pass in frame 10 still counts in frame 11, where its successor may be yet to come. From
    // frame 12 on the list is empty.
    if (state.frameOfPass && *state.frameOfPass < Clock::frame() - 1) state.shown.clear();
    return state.shown;
}

void Gui::pass(const Contents& contents)
{
    GuiState& state = GuiState::current();
    // The frame is empty only before the first pass, so the painter is registered once.
    if (!std::exchange(state.frameOfPass, Clock::frame())) UiFrame::drawLast(&GuiSkin::paint);

    GuiElement screen;
    guiPass->namesakes.clear();
    try {
        const OpenGroup open(screen, -1);
        contents();
    } catch (...) {
        // What was described before the exception is still laid out below.
        logException(std::current_exception());
    }

    state.shown = GuiElement::layOut(std::move(screen.children));
    // The controls have read the input by now. If it stayed, one click would count again in the
    // next pass.
    state.clicked = 0;
    state.typed.clear();
    state.scrolledTo.clear();
    // A text field that is gone must lose the focus, or it would go on keeping keys from the game.
    if (std::ranges::find(state.shown, state.focused, &GuiElement::id) == state.shown.end()) state.focused = 0;
}

// ---- Groups -------------------------------------------------------------------------------------------------------

void Gui::window(int id, const Rect& place, const std::string& title, const Contents& contents)
{
    // The window's own id enters the ids of its controls, so equal captions in two windows don't
    // clash.
    const OpenGroup open(addElement({.kind = GuiKind::Window, .text = title, .isFixed = true, .place = place}), id);
    contents();
}

void Gui::vertical(const Contents& contents, Frame frame)
{
    addGroup({.kind = GuiKind::Vertical, .isOn = frame == Frame::Box}, contents);
}

void Gui::horizontal(const Contents& contents, Frame frame)
{
    addGroup({.kind = GuiKind::Horizontal, .isOn = frame == Frame::Box}, contents);
}

Vector2 Gui::scrollView(Vector2 position, const Contents& contents)
{
    const size_t id = nextControlId(GuiKind::ScrollView);
    // The new offset applies to this very pass, so the contents move without a frame of delay.
    position.y = scrollOffset(id, GuiKind::ScrollView, position.y);
    addGroup({.kind = GuiKind::ScrollView, .id = id, .offset = position.y}, contents);
    return position;
}

// ---- Controls -----------------------------------------------------------------------------------------------------

bool Gui::button(const Rect& place, const std::string& caption, const GuiStyle& style)
{
    return addClickable({.kind = GuiKind::Button, .text = caption, .style = style, .isFixed = true, .place = place});
}

bool Gui::button(const std::string& caption, const GuiStyle& style, float height)
{
    return addClickable({.kind = GuiKind::Button, .text = caption, .style = style, .place = {.height = height}});
}

bool Gui::toggle(bool value, const std::string& caption, const GuiStyle& style)
{
    // A click flips the value: true and clicked gives false. The element shows the old value until
    // the next pass.
    return value != addClickable({.kind = GuiKind::Toggle, .text = caption, .style = style, .isOn = value});
}

void Gui::label(const std::string& text, const GuiStyle& style)
{
    addElement({.kind = GuiKind::Label, .text = text, .style = style});
}

void Gui::space(float height)
{
    addElement({.kind = GuiKind::Space, .place = {.height = height}});
}

std::string Gui::textField(const std::string& text, const GuiStyle& style)
{
    GuiState& state = GuiState::current();
    GuiElement& field =
        addElement({.kind = GuiKind::TextField, .text = text, .style = style, .id = nextControlId(GuiKind::TextField)});
    if (state.focused != field.id) return text;

    for (const std::string& key : state.typed) {
        // Enter gives up the focus, and keys typed after it are dropped. The entry up to there is
        // still answered once.
        if (key == "\n") {
            state.focused = 0;
            break;
        }
        // The entry starts from the caller's text at the first key: "ab" with the keys "c",
        // backspace, "d" becomes "abd".
        if (!state.entry) state.entry = text;
        applyKey(*state.entry, key);
    }
    return field.text = state.entry.value_or(text);
}

std::string Gui::textArea(const std::string& text, const GuiStyle& style)
{
    const GuiState& state = GuiState::current();
    const size_t id = nextControlId(GuiKind::TextArea);
    const GuiElement* last = state.find(id, GuiKind::TextArea);
    // The caller doesn't hold the position, so it is carried over from the element of the last
    // pass.
    const float offset = scrollOffset(id, GuiKind::TextArea, last ? last->offset : 0);
    addElement({.kind = GuiKind::TextArea, .text = text, .style = style, .id = id, .offset = offset});

    // The element above keeps the old text. An edit shows only when the caller passes it back in
    // the next pass.
    std::string edited = text;
    if (state.focused == id)
        for (const std::string& key : state.typed) applyKey(edited, key);
    return edited;
}

}
