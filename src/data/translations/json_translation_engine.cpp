/*
 * Holds one storage of phrases for the run and a pointer to the active language's dictionary, in
 * which each key is looked up. The loading task fills the storage first and then calls
 * setLanguage(), which moves the pointer.
 */
#include "data/translations/json_translation_engine.h"

#include "data/translations/translation_storage.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"

namespace quarrytide {

namespace {
struct LoadedPhrases {
    Own<TranslationStorage> storage = make<TranslationStorage>();
    std::string activeLanguage;
    // Points into the storage's std::map, whose elements keep their address when other languages
    // are added. Null until a loaded language is set.
    const TranslationStorage::Dictionary* loadedEngine = nullptr; // The active language's dictionary.
};
PerRun<LoadedPhrases> loadedPhrases;
}

Own<ILoadingTaskV2> JsonTranslationEngine::getLoadingTask(const std::string& language)
{
    // The language is captured by value, because the callback runs after this call has returned.
    return loadedPhrases->storage->getLoadingTaskV2(language, [language] { setLanguage(language); });
}

void JsonTranslationEngine::setLanguage(const std::string& language)
{
    if (language == loadedPhrases->activeLanguage) return;
    loadedPhrases->activeLanguage = language;
    loadedPhrases->loadedEngine = loadedPhrases->storage->getLanguage(language);
}

std::string JsonTranslationEngine::getTranslation(const std::string& key)
{
    const auto* dictionary = loadedPhrases->loadedEngine;
    if (!dictionary) {
        logWarning("Translation is not loaded. Perform getLoadingTask first");
        return key;
    }
    const auto phrase = dictionary->find(key);
    return phrase == dictionary->end() ? key : phrase->second;
}

}
