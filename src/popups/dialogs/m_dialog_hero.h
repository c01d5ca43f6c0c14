#pragma once

#include "data/translations/translation_key.h"
#include "engine/core/object.h"
#include "engine/core/ordered_map.h"

#include <optional>
#include <string>

namespace quarrytide {

class Picture;
struct SerDialogPhrase;

enum class DialogBackgroundType { HalfOfTheScreen = 1, FullScreen = 2 };

// How a hero looks in the story's dialogs.
struct MDialogHero {
    TranslationKey heroName;
    Own<Picture> defaultImage;
    OrderedMap<std::string, Own<Picture>> emojiImages; // The portraits, by mood.
    OrderedMap<std::string, Own<Picture>> backgroundImages;
    OrderedMap<std::string, DialogBackgroundType> backgroundTypes; // A background that is missing here is a half one.

    Own<Picture> getSpriteForPhrase(const SerDialogPhrase& phrase) const;
    Own<Picture> getSpriteForPhraseByString(const std::optional<std::string>& heroEmoji) const;
    Own<Picture> getBackgroundSpriteForPhrase(const SerDialogPhrase& phrase) const; // It may be none.
    DialogBackgroundType typeOfBackgroundSprite(const SerDialogPhrase& phrase) const;
};

}
