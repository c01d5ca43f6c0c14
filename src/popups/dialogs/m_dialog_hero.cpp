/*
 * Picks a hero's pictures for a phrase. The lookups share one helper with a fallback, so a phrase
 * without a key and a key without an entry end alike.
 */
#include "popups/dialogs/m_dialog_hero.h"

#include "popups/dialogs/ser_dialog.h"

namespace quarrytide {

namespace {
template <class Value>
Value entryOr(const OrderedMap<std::string, Value>& map, const std::optional<std::string>& key, const Value& otherwise)
{
    // A missing key skips the search. The result is returned by value, so a fallback made just for
    // the call may be a temporary.
    const Value* found = key ? map.get(*key) : nullptr;
    return found ? *found : otherwise;
}
}

Own<Picture> MDialogHero::getSpriteForPhrase(const SerDialogPhrase& phrase) const
{
    return getSpriteForPhraseByString(phrase.heroEmoji);
}

Own<Picture> MDialogHero::getSpriteForPhraseByString(const std::optional<std::string>& heroEmoji) const
{
    return entryOr(emojiImages, heroEmoji, defaultImage);
}

Own<Picture> MDialogHero::getBackgroundSpriteForPhrase(const SerDialogPhrase& phrase) const
{
    return entryOr(backgroundImages, phrase.heroBackground, Own<Picture>());
}

DialogBackgroundType MDialogHero::typeOfBackgroundSprite(const SerDialogPhrase& phrase) const
{
    return entryOr(backgroundTypes, phrase.heroBackground, DialogBackgroundType::HalfOfTheScreen);
}

}
