/*
 * Reads and writes the dialogs with their phrases, and gives a phrase's text in the player's
 * language.
 */
#include "popups/dialogs/ser_dialog.h"

#include "data/translations/translation.h"

#include <algorithm>

namespace quarrytide {

std::string SerDialogPhrase::getTranslatedText() const
{
    return isTranslated ? text : Translation::_(text);
}

std::string SerDialogPhrase::removeLines(std::string text)
{
    // A line break becomes a space, so that the words around it stay apart; carriage returns and
    // tabs vanish without one.
    std::ranges::replace(text, '\n', ' ');
    std::erase_if(text, [](char c) { return c == '\r' || c == '\t'; });
    return text;
}

void SerDialogPhrase::fields(Fields& f)
{
    if (f.isReading())
        f("t", text);
    else
        f.write("t", removeLines(text));
    f("ti", taskId, ifNotZero);
    f("h", hero, ifSet);
    // The hero has to be handled before this line, since it decides whether the rest is present.
    if (!hero) return;
    f("he", heroEmoji, ifSet);
    f("hb", heroBackground, ifSet);
    f("hp", heroPosition);
}

void SerDialog::fields(Fields& f)
{
    f("i", id);
    f("p", phrases);
}

}
