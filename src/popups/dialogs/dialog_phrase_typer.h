#pragma once

#include "engine/scene/component.h"
#include "popups/dialogs/m_dialog_phrase_parser.h"
#include "runtime/app/signal.h"

#include <optional>

namespace quarrytide {

class CandyLabel;
class UTweenManager;

// Shows a phrase letter by letter, and tells when the player has read it. The first tap completes the text and the
// second one moves on. When the text is nearly complete, one tap does both.
class DialogPhraseTyper : public Component {
public:
    // Set by the layout.
    Ref<UTweenManager> tween;
    Ref<CandyLabel> typeTo;
    int minTextLength = 0; // Shorter phrases get the font size of one that is this long.
    int allowSkipSymbols = 7;

    SignalVoid signalOnFinishedTyping; // The whole phrase shows now, by itself or after a tap.

    void typePhrase(const SerDialogPhrase& phrase, std::function<void()> callback); // It is called at most once.
    void skip(); // The player's tap.
    void finishTyping(); // Shows the whole phrase, which then waits for a tap.
    void clean(); // Forgets the phrase and its callback.
    bool isTyping() const { return is_typing; }

    static std::string stripInvalidUnicodeCharacters(std::string_view text);

    void created() override;

private:
    static constexpr float _LETTER_TIME = 0.01f, _PAUSE_TIME = 0.2f; // In seconds.

    void typeNextLetter();
    void prepareForNextLetter();
    void callCallback();
    void showPhrase();
    void setText(const std::string& text);
    void adjustFontSize();
    std::string wrapString(std::string text) const;

    std::optional<MDialogPhraseParser> current_phrase;
    std::function<void()> current_callback;
    bool is_typing = false;
    int current_length = 0; // While a letter is awaited, this is its number.
    int phraseNumber = 0; // The timer of an earlier phrase must not type this one.
    float largestFontSize = 0;
};

}
