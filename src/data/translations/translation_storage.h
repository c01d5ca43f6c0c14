#pragma once

#include "data/loading/loading_task_v2.h"

#include <map>
#include <string>
#include <vector>

namespace quarrytide {

// Phrases by key, one dictionary a language.
class TranslationStorage : public Object {
public:
    static constexpr auto KEYS_FILE = "keys";
    using Dictionary = std::map<std::string, std::string>;

    // Reads the lists that aren't known yet, and calls back.
    Own<ILoadingTaskV2> getLoadingTaskV2(const std::string& language, CallbackVoid callback);
    const Dictionary* getLanguage(const std::string& code) const; // none before it was loaded

private:
    void appendLanguage();

    std::vector<std::string> keys;
    std::vector<std::string> latestLanguage;
    std::string latestLanguageId;
    std::map<std::string, Dictionary> loadedLanguages;
};

}
