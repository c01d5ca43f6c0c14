#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace quarrytide {

// Turns what a label says in English into what it would say in another language.
class PhraseBook {
public:
    static const PhraseBook& of(const std::string& language);
    static std::vector<std::string> packagedList(const std::string& name); // "keys", or the code of a language.

    // Labels join phrases with numbers, codes and other phrases. So each phrase within the text is replaced, the
    // longest first, and all else stays.
    std::string translate(std::string_view english) const;

private:
    explicit PhraseBook(const std::string& language);
    void add(const std::string& english, const std::string& phrase);
    size_t longestPhraseAt(std::string_view text, size_t start) const; // Its length, or 0.

    // A phrase with a placeholder, such as "Keep merging to get {item}".
    struct Pattern {
        std::string before, placeholder, after, phrase;
    };
    std::map<std::string, std::string, std::less<>> phrases;
    std::vector<Pattern> patterns;
};

}
