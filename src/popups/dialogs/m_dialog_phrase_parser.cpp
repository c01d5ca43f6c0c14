/*
 * Turns a phrase into coloured parts once, in the constructor, and later prints any beginning of
 * it. Names go in first, then one pass over the text fills the parts, the pauses and the list of
 * letters to wait for. All three count visible letters alone, so the marks don't shift the
 * numbers.
 */
#include "popups/dialogs/m_dialog_phrase_parser.h"

#include "backend/player/api.h"
#include "data/translations/translation.h"
#include "engine/core/text.h"
#include "popups/dialogs/m_dialog.h"
#include "popups/dialogs/ser_dialog.h"

namespace quarrytide {

namespace {
// The digit of a colour mark is the index, so there must be ten entries; the first is the usual
// colour.
constexpr const char* phraseColors[] = {
    "884a05", "098200", "003d82", "820600", "590082", "000000", "000000", "000000", "000000", "000000"};

std::string withNames(std::string text)
{
    const auto& player = Api::Instance().currentPlayer();
    const auto nameOr = [](const std::string& name, TranslationKey key) {
        return name.empty() ? Translation::_(key) : name;
    };
    // Without a player a fixed placeholder appears, while a player with an empty name gets a
    // translated word.
    replaceAll(text, "{name}", player ? nameOr(player->profile.nickname, _("Friend")) : "PLAYER_NAME");
    replaceAll(text, "{dog}", player ? nameOr(player->profile.petName, _("Dog")) : "DOG_NAME");
    return text;
}

// Players choose their names, which must not format our label. Behind an invisible joiner, a "[" starts no code.
std::string withoutLabelCodes(std::string letters)
{
    replaceAll(letters, "[", "[\u200d");
    return letters;
}

int colorNumberOf(char16_t digit)
{
    // The result is used as an index into phraseColors, so whatever isn't a digit has to become 0.
    return digit >= u'0' && digit <= u'9' ? digit - u'0' : 0;
}

bool isWhiteSpace(char16_t letter)
{
    return (letter >= u'\t' && letter <= u'\r') || (letter >= 0x2000 && letter <= 0x200a)
        || std::u16string_view(u" \u0085\u00a0\u1680\u2028\u2029\u202f\u205f\u3000").find(letter)
        != std::u16string::npos;
}
}

MDialogPhraseParser::MDialogPhraseParser(const SerDialogPhrase& phrase, Mode mode)
    : mode(mode)
{
    readPhrase(phrase.getTranslatedText());
}

MDialogPhraseParser::MDialogPhraseParser(const MDialogPhrase& phrase, Mode mode)
    : mode(mode)
{
    readPhrase(phrase.text);
}

// ---- Reading ------------------------------------------------------------------------------------------------------

void MDialogPhraseParser::readPhrase(const std::string& source)
{
    const std::u16string text = toUtf16(withNames(source));
    const auto isStarAt = [&text](size_t place) { return place < text.size() && text[place] == u'*'; };
    int color = 0;
    openPart(color);
    for (size_t i = 0; i < text.size(); ++i) {
        // Two adjacent stars are tested first. Otherwise "***" would be taken for a colour mark
        // with a star as its digit.
        if (isStarAt(i) && isStarAt(i + 1)) {
            openPart(color = 0);
            i += 1;
        } else if (isStarAt(i) && isStarAt(i + 2)) {
            openPart(color = colorNumberOf(text[i + 1]));
            i += 2;
        } else if (text[i] == u'|') {
            addPause(color);
        } else {
            addLetter(text[i]);
        }
    }
    // Marks can leave parts without letters: "*1*Hi" opens one in the usual colour and at once
    // another in green.
    std::erase_if(parts, [](const PhrasePart& part) { return part.text.empty(); });
}

void MDialogPhraseParser::openPart(int color)
{
    const std::string hex = phraseColors[color];
    if (mode == Mode::LabelCodes)
        parts.push_back({'[' + hex + ']', {}, "[-]", getLength(), getLength()});
    else
        parts.push_back({"<color=#" + hex + '>', {}, "</color>", getLength(), getLength()});
}

void MDialogPhraseParser::addPause(int color)
{
    // In "ab|c" the length is 2 at the mark, so the pause is stored for letter 3. A second mark
    // there raises the count to 2.
    ++pauses[getLength() + 1];
    if (mode != Mode::RichText) return;
    // The word has equal min and max, because it isn't part of the phrase's length. It therefore
    // appears whole once the letters before it are visible.
    parts.push_back({"<color=grey>", u"(pause)", "</color>", getLength(), getLength()});
    openPart(color);
}

void MDialogPhraseParser::addLetter(char16_t letter)
{
    waitLetter.push_back(!isWhiteSpace(letter));
    parts.back().text += letter;
    parts.back().max = getLength();
}

// ---- Answers ------------------------------------------------------------------------------------------------------

bool MDialogPhraseParser::getWaitLetter(int letter) const
{
    return letter >= 0 && letter <= getLength() && waitLetter[static_cast<size_t>(letter)];
}

int MDialogPhraseParser::getPause(int letter) const
{
    const auto found = pauses.find(letter);
    return found == pauses.end() ? 0 : found->second;
}

std::string MDialogPhraseParser::getFormattedPhrase(int visibleLetters) const
{
    std::string formatted;
    for (const PhrasePart& part : parts) {
        const bool isCut = part.max > visibleLetters;
        // In "ab*3*cd" the red part has min 2 and max 4. With 3 visible letters it is cut after 3
        // - 2 = 1 letter, which gives "ab" and a red "c".
        const size_t count = isCut ? static_cast<size_t>(visibleLetters - part.min) : part.text.size();
        const std::string letters = fromUtf16(part.text.substr(0, count));
        // The joiners are added after the cut, so they don't count as letters. The suffix follows
        // a cut part too, which keeps the codes in pairs.
        formatted += part.prefix + (mode == Mode::LabelCodes ? withoutLabelCodes(letters) : letters) + part.suffix;
        if (isCut) break;
    }
    return formatted;
}

}
