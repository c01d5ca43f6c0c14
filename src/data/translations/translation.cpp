#include "data/translations/translation.h"

#include "data/json/json_resource.h"
#include "data/loading/loading_tasks_extensions.h"
#include "data/storage/developer_switches.h"
#include "data/storage/key_value_reader.h"
#include "engine/core/text.h"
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

using Texts = std::vector<std::string>;

Task<> readList(std::string name, Own<ILoadingTaskContext> context, std::function<void(Texts)> take)
{
    logInfo("[TranslationStorage] load language:" + name);
    const auto list = co_await JsonResource::readResourceFromFileMultiThreaded<SingleLanguage>(
        "translations/" + name, LoadingTasksExtensions::getPercentsCallback(context));
    take(list ? list->values : Texts());
}

Own<ILoadingTaskV2> listTask(const std::string& name, std::function<void(Texts)> take)
{
    return LoadingTaskV2::create("loadLanguage." + name,
        [name, take = std::move(take)](Own<ILoadingTaskContext> context) { return readList(name, context, take); });
}

// Entry 0 of both lists is never used. Lists of unequal length belong to different versions of the game.
TranslationStorage::Dictionary buildDictionary(const Texts& keys, const Texts& values)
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
    std::string postProcess(const std::string& text) override
    {
        std::string reversed;
        for (std::string_view rest = text; !rest.empty();) {
            const std::string_view before = rest;
            nextCharacter(rest);
            reversed.insert(0, before.substr(0, before.size() - rest.size()));
        }
        return reversed;
    }
};
}

// ---- Phrases ------------------------------------------------------------------------------------------------------

Own<ILoadingTaskV2> TranslationStorage::getLoadingTaskV2(const std::string& language, CallbackVoid callback)
{
    const auto self = ownOf(*this);
    const auto readKeys = [self](Texts list) { self->keys = std::move(list); };
    const auto readPhrases = [self, language](Texts list) {
        self->latestLanguage = std::move(list);
        self->latestLanguageId = language;
    };
    return LoadingTaskV2::create("JsonLanguageLoading",
        {LoadingTaskV2::makeParallel({keys.empty() ? listTask(KEYS_FILE, readKeys) : LoadingTaskV2::empty(),
             getLanguage(language) ? LoadingTaskV2::empty() : listTask(language, readPhrases)}),
            LoadingTaskV2::create("appendLanguage", [self] { self->appendLanguage(); }),
            LoadingTaskV2::create("finalCallback", std::move(callback))});
}

void TranslationStorage::appendLanguage()
{
    loadedLanguages[latestLanguageId] = buildDictionary(keys, latestLanguage);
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
    if (DeveloperSwitches::debugMode().value()) addPostProcessor(std::make_shared<TranslationDebugPostProcessor>());
}

Own<ILoadingTaskV2> Translation::getLoadingTaskV2()
{
    const auto list = make<LoadingTaskListV2>(loadingRequirement.name);
    list->addTask(LoadingTaskV2::create("init", [] { Instance().init(); }), 10);
    list->addTask(LoadingTaskV2::createDelayed([] { return Instance().getLanguageTask(); }), 89);
    list->addTask(LoadingTaskV2::create("markAsReady", [] { Instance().markAsReady(); }), 1);
    list->addTask(LoadingTaskV2::finish(loadingRequirement), 1);
    return LoadingTaskV2::forkTask(list);
}

Own<ILoadingTaskV2> Translation::getLanguageTask()
{
    return storage->getLoadingTaskV2(
        lang, [self = ownOf(*this)] { self->active = self->storage->getLanguage(self->lang); });
}

void Translation::markAsReady()
{
    initDone = true;
}
void Translation::saveLanguage(const std::string& code)
{
    GameTestSwitch::writeString(languageKey, code);
}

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
