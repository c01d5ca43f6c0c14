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
    void setSupportedLanguages(std::vector<std::string> list) { _supported_languages = std::move(list); }
    void setLanguageSynonims(std::map<std::string, std::string> map) { _language_synonyms = std::move(map); }
    std::string defaultLanguage = "en";

    // Chooses and loads the language beside all other loading, which can wait for the requirement.
    static Own<ILoadingTaskV2> getLoadingTaskV2();
    static inline const LoadingRequirement loadingRequirement{"Veltro.Translations"};

    void init(); // Chooses the language.
    void markAsReady(); // Texts are translated from this call on.
    bool isInitDone() const { return _init_done; }
    const std::string& language() const { return _lang; }

    // Stores the player's choice. It takes effect at resetLanguage().
    static void saveLanguage(const std::string& code);
    void resetLanguage();
    void addPostProcessor(std::shared_ptr<ITranslationPostProcessor> processor);

private:
    static std::string getDeviceLanguage();
    std::string _internal(const std::string& key) const;
    std::string postProcess(std::string text) const;

    std::vector<std::string> _supported_languages;
    std::map<std::string, std::string> _language_synonyms;
    std::vector<std::shared_ptr<ITranslationPostProcessor>> postProcessors;
    std::string _lang;
    bool _init_done = false;
};

}
