#include "data/translations/translation.h"

#include "data/json/json_resource.h"
#include "data/storage/key_value_reader.h"
#include "engine/device/device_info.h"

#include <fmt/format.h>

#include <algorithm>

namespace quarrytide {

namespace {
constexpr auto languageKey = "vt_lang"; // without the game's prefix

struct SingleLanguage : JSONSupport {
    std::vector<std::string> values;
    void fields(Fields& f) override { f("values", values); }
};

Task<std::vector<std::string>> readList(std::string name, TranslationStorage::Percents percents)
{
    logInfo("[TranslationStorage] load language:" + name);
    const auto list = co_await JsonResource::readResourceFromFileMultiThreaded<SingleLanguage>(
        "translations/" + name, std::move(percents));
    co_return list ? list->values : std::vector<std::string>();
}

// Entry 0 of both lists is never used. Lists of unequal length belong to different versions of the game.
TranslationStorage::Dictionary buildDictionary(
    const std::vector<std::string>& keys, const std::vector<std::string>& values)
{
    logInfo(fmt::format("Building translation dictionary. Key={} Values={}", keys.size(), values.size()));
    if (keys.size() != values.size()) {
        logException("The language's list and the key list differ in length");
        return {};
    }
    TranslationStorage::Dictionary dictionary;
    for (size_t i = 1; i < keys.size(); ++i)
        if (!keys[i].empty() && !values[i].empty()) dictionary[keys[i]] = values[i];
    return dictionary;
}

class TranslationDebugPostProcessor : public ITranslationPostProcessor {
public:
    std::string postProcess(const std::string& text) override { return {text.rbegin(), text.rend()}; }
};

void replaceAll(std::string& text, const std::string& old, const std::string& fresh)
{
    for (size_t at = text.find(old); at != std::string::npos; at = text.find(old, at + fresh.size()))
        text.replace(at, old.size(), fresh);
}
}

// ---- Phrases ------------------------------------------------------------------------------------------------------

Task<> TranslationStorage::load(std::string language, Percents percents)
{
    if (loadedLanguages.contains(language)) co_return;
    const auto phrases = readList(language, std::move(percents)); // beside the keys
    if (keys.empty()) keys = co_await readList(KEYS_FILE, {});
    loadedLanguages[language] = buildDictionary(keys, co_await phrases);
}

const TranslationStorage::Dictionary* TranslationStorage::getLanguage(const std::string& code) const
{
    const auto found = loadedLanguages.find(code);
    return found == loadedLanguages.end() ? nullptr : &found->second;
}

// ---- The language -------------------------------------------------------------------------------------------------

std::string Translation::getDeviceLanguage()
{
    const std::string saved = GameTestSwitch::readString(languageKey);
    return saved.size() > 1 ? saved : DeviceInfo::current().language;
}

void Translation::init()
{
    if (initDone) return;
    const auto isSupported = [this](const std::string& code) {
        return std::ranges::find(supportedLanguages, code) != supportedLanguages.end();
    };
    lang = getDeviceLanguage();
    if (isSupported(lang.substr(0, 2))) lang.resize(2);
    if (!isSupported(lang)) {
        const auto synonym = languageSynonyms.find(lang);
        lang = synonym == languageSynonyms.end() ? defaultLanguage : synonym->second;
    }
    if (GameTestReaderBool("translationsDebug").value())
        addPostProcessor(std::make_shared<TranslationDebugPostProcessor>());
}

Task<> Translation::loadLanguage(TranslationStorage::Percents percents)
{
    co_await storage->load(lang, std::move(percents));
    active = storage->getLanguage(lang);
}

void Translation::markAsReady() { initDone = true; }
void Translation::saveLanguage(const std::string& code) { GameTestSwitch::writeString(languageKey, code); }

void Translation::resetLanguage()
{
    initDone = false;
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
    return translation.postProcess(translation.find(key));
}

std::string Translation::_(const std::string& key, const Values& values)
{
    const Translation& translation = Instance();
    std::string text = translation.find(key);
    for (const auto& [name, value] : values) replaceAll(text, '{' + name + '}', value);
    return translation.postProcess(text);
}

std::string Translation::find(const std::string& key) const
{
    if (!initDone) return key;
    if (!active) {
        logWarning("Translation is not loaded. Perform getLoadingTask first");
        return key;
    }
    const auto phrase = active->find(key);
    return phrase == active->end() ? key : phrase->second;
}

std::string Translation::postProcess(std::string text) const
{
    for (const auto& processor : postProcessors) text = processor->postProcess(text);
    return text;
}

}
