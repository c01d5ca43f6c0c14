/*
 * Chooses the player's language, has its phrases loaded, and turns keys into the texts that are
 * shown. The loading task runs init(), then loads the language that init() chose, then calls
 * markAsReady(); until that last call a text is its own key. Each text passes through the lookup,
 * the filling in of values and the post-processors, in this order.
 */
#include "data/translations/translation.h"

#include "data/storage/developer_switches.h"
#include "data/storage/key_value_reader.h"
#include "data/translations/json_translation_engine.h"
#include "engine/core/text.h"
#include "engine/device/device_info.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr auto languageKey = "vt_lang"; // without the game's prefix

class TranslationDebugPostProcessor : public ITranslationPostProcessor {
public:
    std::string postProcess(const std::string& text) override
    {
        std::string reversed;
        for (std::string_view rest = text; !rest.empty();) {
            // nextCharacter() takes one character off the front of rest, so the difference in size
            // is that character's length in bytes. Moving whole characters keeps those of several
            // bytes intact: "añb" becomes "bña".
            const std::string_view before = rest;
            nextCharacter(rest);
            reversed.insert(0, before.substr(0, before.size() - rest.size()));
        }
        return reversed;
    }
};
}

// ---- The language -------------------------------------------------------------------------------------------------

std::string Translation::getDeviceLanguage()
{
    const std::string saved = GameTestSwitch::readString(languageKey);
    // A stored text of one character or none can't be a language code, so the device's language
    // counts then.
    return saved.size() > 1 ? saved : DeviceInfo::current().language;
}

void Translation::init()
{
    if (_init_done) return;
    const auto isSupported = [this](const std::string& code) {
        return std::ranges::find(_supported_languages, code) != _supported_languages.end();
    };
    _lang = getDeviceLanguage();
    // The two-letter code is tried first: "de-AT" becomes "de" if "de" is supported. Otherwise the
    // code stays whole, so that a longer one such as "zh-TW" can still match the list or a
    // synonym.
    if (isSupported(_lang.substr(0, 2))) _lang.resize(2);
    if (!isSupported(_lang)) {
        const auto synonym = _language_synonyms.find(_lang);
        _lang = synonym == _language_synonyms.end() ? defaultLanguage : synonym->second;
    }
    if (DeveloperSwitches::debugMode().value()) addPostProcessor(std::make_shared<TranslationDebugPostProcessor>());
}

Own<ILoadingTaskV2> Translation::getLoadingTaskV2()
{
    const auto list = make<LoadingTaskListV2>(loadingRequirement.name);
    list->addTask(LoadingTaskV2::create("init", [] { Instance().init(); }), 10);
    // The inner task is made in a callback, because language() has its value only after the init
    // step. Made right here, it would load whatever was set before.
    list->addTask(
        LoadingTaskV2::createDelayed([] { return JsonTranslationEngine::getLoadingTask(Instance().language()); }), 89);
    list->addTask(LoadingTaskV2::create("markAsReady", [] { Instance().markAsReady(); }), 1);
    list->addTask(LoadingTaskV2::finish(loadingRequirement), 1);
    return LoadingTaskV2::forkTask(list);
}

void Translation::markAsReady()
{
    _init_done = true;
}
void Translation::saveLanguage(const std::string& code)
{
    GameTestSwitch::writeString(languageKey, code);
}

void Translation::resetLanguage()
{
    // Without this init() would return at once. Texts show their keys again until markAsReady(),
    // which the loading task calls once the new phrases are in memory.
    _init_done = false;
    init();
}

void Translation::addPostProcessor(std::shared_ptr<ITranslationPostProcessor> processor)
{
    postProcessors.push_back(std::move(processor));
}

// ---- Texts --------------------------------------------------------------------------------------------------------

std::string Translation::_(const std::string& key)
{
    const Translation& translation = Instance();
    return translation.postProcess(translation._internal(key));
}

std::string Translation::_(const std::string& key, const Values& values)
{
    const Translation& translation = Instance();
    std::string text = translation._internal(key);
    // Filled in after the lookup, since the key contains the placeholders, and before the
    // post-processors, which may change them: reversed, {amount} would no longer be found.
    for (const auto& [name, value] : values) replaceAll(text, '{' + name + '}', value);
    return translation.postProcess(text);
}

std::string Translation::_internal(const std::string& key) const
{
    // The engine isn't asked before the language is ready, which spares a warning for each early
    // text.
    return _init_done ? JsonTranslationEngine::getTranslation(key) : key;
}

std::string Translation::postProcess(std::string text) const
{
    // Each processor gets the result of the one before, in the order in which they were added.
    for (const auto& processor : postProcessors) text = processor->postProcess(text);
    return text;
}

}
