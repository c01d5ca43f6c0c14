/*
 * Types a phrase into a label with a chain of timers: each step shows the letters so far and
 * schedules the next, until finishTyping shows the whole phrase. showPhrase chooses the text by
 * is_typing and current_length, so these must be set before it is called. The callback waits for
 * the player's tap, which arrives through skip.
 */
#include "popups/dialogs/dialog_phrase_typer.h"

#include "engine/core/text.h"
#include "shell/tween/tween_manager.h"
#include "shell/widgets/candy_label.h"

namespace quarrytide {

void DialogPhraseTyper::created()
{
    largestFontSize = typeTo->uilabel()->style.size;
    clean();
}

// ---- Typing -------------------------------------------------------------------------------------------------------

void DialogPhraseTyper::typePhrase(const SerDialogPhrase& phrase, std::function<void()> callback)
{
    current_phrase.emplace(phrase, MDialogPhraseParser::Mode::LabelCodes);
    current_callback = std::move(callback);
    is_typing = true;
    current_length = 0;
    ++phraseNumber;
    adjustFontSize();
    typeNextLetter();
}

void DialogPhraseTyper::typeNextLetter()
{
    if (!is_typing) return;
    if (current_length < current_phrase->getLength())
        prepareForNextLetter();
    else
        finishTyping();
}

void DialogPhraseTyper::prepareForNextLetter()
{
    showPhrase();
    ++current_length;
    // A letter with a wait and two pauses takes 0.01 + 2 * 0.2 = 0.41 seconds.
    const float seconds = (current_phrase->getWaitLetter(current_length) ? _LETTER_TIME : 0)
        + _PAUSE_TIME * static_cast<float>(current_phrase->getPause(current_length));
    tween->delayTime(seconds, [self = Ref(this), number = phraseNumber] {
        if (self && self->phraseNumber == number) self->typeNextLetter();
    });
}

void DialogPhraseTyper::finishTyping()
{
    // showPhrase picks the full text only once this is false, and a timer still under way then
    // does nothing.
    is_typing = false;
    showPhrase();
    signalOnFinishedTyping.Invoke();
}

void DialogPhraseTyper::skip()
{
    // This is judged before finishTyping changes is_typing. In a phrase of 50 letters with 7 to
    // spare, a tap from letter 43 on both completes the text and calls back.
    const bool isRead = !is_typing || current_length + allowSkipSymbols >= current_phrase->getLength();
    if (is_typing) finishTyping();
    if (isRead) callCallback();
}

void DialogPhraseTyper::callCallback()
{
    if (!current_callback) return;
    current_phrase.reset();
    // The field is emptied before the call, so a callback that types the next phrase does not lose
    // the new callback.
    std::exchange(current_callback, {})();
}

void DialogPhraseTyper::clean()
{
    current_phrase.reset();
    current_callback = {};
    is_typing = false;
    showPhrase();
}

// ---- The label ----------------------------------------------------------------------------------------------------

void DialogPhraseTyper::showPhrase()
{
    if (!current_phrase)
        typeTo->setText("");
    else
        setText(is_typing ? current_phrase->getFormattedPhrase(current_length) : current_phrase->getFullPhrase());
}

void DialogPhraseTyper::setText(const std::string& text)
{
    typeTo->setText(wrapString(stripInvalidUnicodeCharacters(text)));
}

// The size at which the whole phrase fits stays while its letters appear.
void DialogPhraseTyper::adjustFontSize()
{
    const auto label = typeTo->uilabel();
    setText(current_phrase->getFullPhrase());
    label->style.size = largestFontSize;
    label->style.overflow = Overflow::Shrink;
    // While the label may shrink its text, it tells at what size the whole phrase fits, and that
    // size is then fixed.
    label->style.size = label->printedFontSize();
    label->style.overflow = Overflow::Clamp;
}

std::string DialogPhraseTyper::wrapString(std::string text) const
{
    const int missing = minTextLength - current_phrase->getLength();
    if (minTextLength == 0 || missing < 0) return text;
    text += "[00000000]"; // What follows is transparent.
    // Each pass adds two characters: 10 missing letters give five passes, and 9 give four.
    for (int i = 0; i < missing / 2; ++i) text += " _";
    return text;
}

// A cut between two letters may go through the middle of an emoji.
std::string DialogPhraseTyper::stripInvalidUnicodeCharacters(std::string_view text)
{
    std::u32string whole = characters(text);
    std::erase_if(whole, [](char32_t character) { return character >= 0xd800 && character <= 0xdfff; });
    return utf8(whole);
}

}
