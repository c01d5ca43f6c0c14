/*
 * Holds the text that a player writes and shows it in a label. Having the focus means being the
 * text target of Pointer. typed() turns input into a new text and passes it to setText(), which
 * applies the limit and reports changes, while everyFrame() refreshes the label.
 */
#include "engine/ui/text_input.h"

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/input/pointer.h"

#include <cmath>

namespace quarrytide {

void TextInput::created()
{
    if (const auto widget = object()->component<Widget>()) widget->ensureCollider();
    if (!label) label = object()->componentInChildren<Label>(true);
    if (label) label->style.codes = TextCodes::None; // players' brackets are only brackets
}

void TextInput::setText(const std::string& text)
{
    std::u32string letters = characters(text);
    // The limit counts characters rather than bytes, so the cut cannot split a UTF-8 sequence.
    if (maxLength > 0 && letters.size() > maxLength) letters.resize(maxLength);
    std::string shortened = utf8(letters);
    // Typing beyond the limit ends here, without an onChange.
    if (shortened == written) return;
    written = std::move(shortened);
    onChange.Invoke();
}

bool TextInput::hasFocus() const
{
    return Pointer::textTarget() == object();
}

// Giving up the focus does nothing unless this object has it, so another field keeps its own.
void TextInput::setFocus(bool focus)
{
    if (focus)
        Pointer::sendTextTo(object());
    else if (hasFocus())
        Pointer::sendTextTo({});
}

void TextInput::typed(const std::string& input)
{
    if (input == "\n") {
        setFocus(false);
        return onSubmit.Invoke();
    }
    if (input != "\b") return setText(written + input);
    std::u32string letters = characters(written);
    if (!letters.empty()) letters.pop_back();
    setText(utf8(letters));
}

void TextInput::everyFrame()
{
    if (!label) return;
    // The caret shows during the first half of each second.
    const bool caret = hasFocus() && std::fmod(Clock::realSeconds(), 1.0) < 0.5;
    label->text = written.empty() && !hasFocus() ? hint : written + (caret ? "|" : " ");
    label->alpha = written.empty() && !hasFocus() ? 0.5f : 1;
}

}
