/*
 * Replaces letters by plain ASCII, character by character, with the help of a table. The rows
 * below group the letters that share a replacement; byLetter() spreads them out into a map with
 * one entry a letter, which transliterate() builds once and then only reads. "Ёж" becomes "Yozh"
 * and "Straße" becomes "Strasse".
 */
#include "data/translations/transliterate.h"

#include "engine/core/text.h"

#include <unordered_map>

namespace quarrytide {

namespace {
// Each single character of letters gives the whole replacement: both "Ш" and "Щ" become "Sh".
struct Row {
    std::string_view letters, replacement;
};

// Five capitals give small letters, and Θ and Ξ the digits that they look like. Names were always matched that way.
constexpr Row rows[] = {
    {"ÀÁÂÃÄÅĄĀΑΆА", "A"},
    {"àáâãäåąāαάа", "a"},
    {"Æ", "AE"},
    {"æ", "ae"},
    {"ΒБ", "B"},
    {"βб", "b"},
    {"ÇĆČЦ", "C"},
    {"çćčц", "c"},
    {"©", "(c)"},
    {"Ч", "Ch"},
    {"ч", "ch"},
    {"ÐĎΔД", "D"},
    {"ðďδд", "d"},
    {"ÈÉÊËĚĒΕΈЕЭ", "E"},
    {"Ęèéêëěęēεέеэ", "e"},
    {"ΦФ", "F"},
    {"φф", "f"},
    {"ĞĢΓГҐ", "G"},
    {"ğģγгґ", "g"},
    {"ΗΉХ", "H"},
    {"ηήх", "h"},
    {"ÌÍÎÏİΙΊΪИІ", "I"},
    {"Īìíîïıīιίϊΐиі", "i"},
    {"Й", "J"},
    {"й", "j"},
    {"ΚК", "K"},
    {"Ķķκк", "k"},
    {"ŁĻΛЛ", "L"},
    {"łļλл", "l"},
    {"ΜМ", "M"},
    {"μм", "m"},
    {"ÑŇŃŅΝН", "N"},
    {"ñňńņνн", "n"},
    {"ÒÔÕŐØÖΟΌО", "O"},
    {"Óòóôõőøöοόо", "o"},
    {"ΠП", "P"},
    {"πп", "p"},
    {"Ψ", "PS"},
    {"ψ", "ps"},
    {"ŘΡР", "R"},
    {"řρр", "r"},
    {"ŞŚŠΣС", "S"},
    {"şśšσςс", "s"},
    {"ß", "ss"},
    {"ШЩ", "Sh"},
    {"шщ", "sh"},
    {"ŤΤТ", "T"},
    {"ťτт", "t"},
    {"Þ", "TH"},
    {"þ", "th"},
    {"ÙÚÛŰÜŮУ", "U"},
    {"Ūùúûűüůūу", "u"},
    {"В", "V"},
    {"в", "v"},
    {"ΩΏ", "W"},
    {"ωώ", "w"},
    {"Χ", "X"},
    {"χ", "x"},
    {"ÝΥΎΫЫ", "Y"},
    {"ýÿυύϋΰы", "y"},
    {"Я", "Ya"},
    {"я", "ya"},
    {"Є", "Ye"},
    {"є", "ye"},
    {"Ї", "Yi"},
    {"ї", "yi"},
    {"Ё", "Yo"},
    {"ё", "yo"},
    {"Ю", "Yu"},
    {"ю", "yu"},
    {"ŹŻŽΖЗ", "Z"},
    {"źżžζз", "z"},
    {"Ж", "Zh"},
    {"ж", "zh"},
    {"Ξξ", "3"},
    {"Θθ", "8"},
    {"ЪЬъь", ""},
};

std::unordered_map<char32_t, std::string_view> byLetter()
{
    std::unordered_map<char32_t, std::string_view> table;
    // The row is copied, since nextCharacter() shortens the view that it reads from. emplace()
    // keeps an existing entry, so a letter that is put into two rows follows the upper one.
    for (auto [letters, replacement] : rows)
        while (!letters.empty()) table.emplace(nextCharacter(letters), replacement);
    return table;
}
}

std::string Transliterate::transliterate(std::string_view s)
{
    // Built at the first call and kept. Its views point to string literals, which last as long as
    // the program.
    static const auto table = byLetter();
    std::string result;
    while (!s.empty()) {
        // Remembers where the character starts, so that an unknown one can be copied with all its
        // bytes.
        const std::string_view before = s;
        const auto known = table.find(nextCharacter(s));
        // An empty replacement differs from an unknown letter: it drops the character, so "объект"
        // becomes "obekt", while a digit or a space isn't in the table and stays.
        result += known == table.end() ? before.substr(0, before.size() - s.size()) : known->second;
    }
    return result;
}

}
