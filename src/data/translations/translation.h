#pragma once

#include "data/loading/loading_task_v2.h"
#include "data/translations/lazy_translation.h"
#include "runtime/app/manager.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

// Rewrites each text that is shown.
class ITranslationPostProcessor {
public:
    virtual ~ITranslationPostProcessor() = default;
    virtual std::string postProcess(const std::string& text) = 0;
};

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

// The texts of the game in the player's language. A key is its English text; it shows as it stands until the language
// is ready, and where the language has no phrase for it.
//
//     label->setText(Translation::_("Buy {amount}", {{"amount", "5"}}));
class Translation : public Singleton<Translation> {
public:
    using Values = std::vector<std::pair<std::string, std::string>>;
    static std::string _(const std::string& key);
    static std::string _(const std::string& key, const Values& values); // {name} stands for a value
    static std::string _(TranslationKey key) { return _(key.untranslated()); }
    static std::string _(TranslationKey key, const Values& values) { return _(key.untranslated(), values); }

    // Before init()
    void setSupportedLanguages(std::vector<std::string> list) { supportedLanguages = std::move(list); }
    void setLanguageSynonims(std::map<std::string, std::string> map) { languageSynonyms = std::move(map); }
    std::string defaultLanguage = "en";

    // Chooses and loads the language beside all other loading, which can wait for the requirement.
    static Own<ILoadingTaskV2> getLoadingTaskV2();
    static inline const LoadingRequirement loadingRequirement{"Veltro.Translations"};

    void init(); // Chooses the language.
    void markAsReady(); // Texts are translated from this call on.
    bool isInitDone() const { return initDone; }
    const std::string& language() const { return lang; }

    // Stores the player's choice. It takes effect at resetLanguage().
    static void saveLanguage(const std::string& code);
    void resetLanguage();
    void addPostProcessor(std::shared_ptr<ITranslationPostProcessor> processor);

private:
    static std::string getDeviceLanguage();
    Own<ILoadingTaskV2> getLanguageTask();
    std::string find(const std::string& key) const;
    std::string postProcess(std::string text) const;

    std::vector<std::string> supportedLanguages;
    std::map<std::string, std::string> languageSynonyms;
    std::vector<std::shared_ptr<ITranslationPostProcessor>> postProcessors;
    std::string lang;
    bool initDone = false;
    Own<TranslationStorage> storage = make<TranslationStorage>();
    const TranslationStorage::Dictionary* active = nullptr;
};

}
