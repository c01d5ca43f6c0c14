#pragma once

#include <string>
#include <string_view>

namespace quarrytide {

// A text for the player that has not been translated yet: its English wording, marked in the source as _("Text").
// It is no string, so it can't reach a label by mistake. Translation::_() turns it into one.
//
//     constexpr TranslationKey greeting = _("Welcome ashore!");
//     label->setText(Translation::_(greeting));
class TranslationKey {
public:
    constexpr TranslationKey() = default; // no text

    constexpr bool empty() const { return english.empty(); }
    // The English wording, for logs, analytics and saved data. Never show it to the player.
    std::string untranslated() const { return std::string(english); }

    friend constexpr bool operator==(TranslationKey, TranslationKey) = default;
    friend constexpr bool operator==(TranslationKey key, std::string_view text) { return key.english == text; }

private:
    friend struct LazyTranslation;
    constexpr explicit TranslationKey(std::string_view literal)
        : english(literal)
    {
    }

    std::string_view english;
};

}
