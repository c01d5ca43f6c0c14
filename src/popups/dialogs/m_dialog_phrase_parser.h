#pragma once

#include <map>
#include <string>
#include <vector>

namespace quarrytide {

class MDialogPhrase;
struct SerDialogPhrase;

// Reads the markup of a phrase, and prints any beginning of it for a label. Letters are counted in UTF-16 units.
//
//     {name}, {dog}    the names of the player and of the player's pet
//     *1* to *9*       a colour: 1 green, 2 blue, 3 red, 4 violet, the others black
//     **               the usual colour again
//     |                a pause before the next letter
class MDialogPhraseParser {
public:
    enum class Mode { LabelCodes = 0, RichText = 1 }; // RichText is for writers: it also shows the pauses.

    MDialogPhraseParser(const SerDialogPhrase& phrase, Mode mode);
    MDialogPhraseParser(const MDialogPhrase& phrase, Mode mode); // It doesn't translate.

    int getLength() const { return static_cast<int>(waitLetter.size()) - 1; }
    // Letters are numbered from 1.
    bool getWaitLetter(int letter) const; // False for white space.
    int getPause(int letter) const; // The number of pause marks before it.

    std::string getFormattedPhrase(int visibleLetters) const; // Its colour codes always come in pairs.
    std::string getFullPhrase() const { return getFormattedPhrase(getLength()); }

private:
    // Letters of one colour. The phrase has `min` letters before them, and `max` with them.
    struct PhrasePart {
        std::string prefix;
        std::u16string text;
        std::string suffix;
        int min = 0, max = 0;
    };

    void readPhrase(const std::string& source);
    void openPart(int color);
    void addPause(int color);
    void addLetter(char16_t letter);

    Mode mode;
    std::vector<PhrasePart> parts;
    std::vector<bool> waitLetter{false};
    std::map<int, int> pauses;
};

}
