/*
 * Reads the list of keys and a language's list of phrases, which belong together by position, and
 * joins them into a dictionary. The two lists may arrive in either order; only when both are there
 * does appendLanguage() build the dictionary, and the caller's callback comes last. The key list
 * is kept and shared by all languages.
 */
#include "data/translations/translation_storage.h"

#include "data/json/json_resource.h"
#include "data/json/json_support.h"
#include "data/loading/loading_tasks_extensions.h"
#include "engine/core/log.h"

#include <fmt/format.h>

#include <stdexcept>

namespace quarrytide {

namespace {
struct SingleLanguage : JSONSupport {
    std::vector<std::string> values;
    void fields(Fields& f) override { f("values", values); }
};

using Texts = std::vector<std::string>;

// The parameters are taken by value, because a coroutine outlives the call that started it:
// references could dangle after the first co_await.
Task<> readList(std::string name, Own<ILoadingTaskContext> context, std::function<void(Texts)> take)
{
    logInfo("[TranslationStorage] load language:" + name);
    const auto list = co_await JsonResource::readResourceFromFileMultiThreaded<SingleLanguage>(
        "translations/" + name, LoadingTasksExtensions::getPercentsCallback(context));
    // Without a result an empty list is passed on, so that the loading goes on and
    // buildDictionarySafe() deals with the difference in length.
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
    if (keys.size() != values.size()) throw std::out_of_range("The language's list and the key list differ in length");
    TranslationStorage::Dictionary dictionary;
    // A phrase without a translation is left out, so that the lookup falls back to the key instead
    // of showing a blank. Keys {"", "Buy", "Sell"} with values {"", "Kaufen", ""} give one entry,
    // "Buy".
    for (size_t i = 1; i < keys.size(); ++i)
        if (!keys[i].empty() && !values[i].empty()) dictionary[keys[i]] = values[i];
    return dictionary;
}

// A language whose lists don't fit together stays empty, so that every text shows its key.
TranslationStorage::Dictionary buildDictionarySafe(const Texts& keys, const Texts& values)
{
    try {
        return buildDictionary(keys, values);
    } catch (const std::exception& error) {
        logException(error);
        // The empty dictionary is stored like any other, so getLanguage() finds it and the
        // language's list isn't read again.
        return {};
    }
}
}

Own<ILoadingTaskV2> TranslationStorage::getLoadingTaskV2(const std::string& language, CallbackVoid callback)
{
    // The steps run after this method has returned, so each holds the storage itself and not just
    // a pointer to it.
    const auto self = ownOf(*this);
    const auto readKeys = [self](Texts list) { self->keys = std::move(list); };
    const auto readPhrases = [self, language](Texts list) {
        self->latestLanguage = std::move(list);
        self->latestLanguageId = language;
    };
    // A list that is already in memory is replaced by an empty task. The callback must follow
    // appendLanguage(), as getLanguage() doesn't find a new language earlier.
    return LoadingTaskV2::create("JsonLanguageLoading",
        {LoadingTaskV2::makeParallel({keys.empty() ? listTask(KEYS_FILE, readKeys) : LoadingTaskV2::empty(),
             getLanguage(language) ? LoadingTaskV2::empty() : listTask(language, readPhrases)}),
            LoadingTaskV2::create("appendLanguage", [self] { self->appendLanguage(); }),
            LoadingTaskV2::create("finalCallback", std::move(callback))});
}

void TranslationStorage::appendLanguage()
{
    // If the language was known already, this builds the last one read once more from the lists in
    // memory. The assignment keeps the entry's address, so pointers from getLanguage() still lead
    // to it.
    loadedLanguages[latestLanguageId] = buildDictionarySafe(keys, latestLanguage);
}

const TranslationStorage::Dictionary* TranslationStorage::getLanguage(const std::string& code) const
{
    const auto found = loadedLanguages.find(code);
    return found == loadedLanguages.end() ? nullptr : &found->second;
}

}
