#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// One speech of a story dialog.
struct SerDialogPhrase : JSONSupport {
    std::optional<std::string> hero; // Without a hero, the next three fields are neither read nor written.
    std::optional<std::string> heroEmoji; // The mood of the portrait.
    std::optional<std::string> heroBackground;
    int heroPosition = 0; // 0 is the left side and 1 the right one.
    std::string text; // A translation key. MDialogPhraseParser explains its markup.
    bool isTranslated = false;
    int taskId = 0; // Any other value than 0 announces a new task with a sound.

    std::string getTranslatedText() const;
    static std::string removeLines(std::string text);
    void fields(Fields& f) override;
};

// A conversation between heroes.
struct SerDialog : JSONSupport {
    std::string id;
    std::vector<SerDialogPhrase> phrases;

    void fields(Fields& f) override;
};

}
