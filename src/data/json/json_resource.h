#pragma once

#include "data/json/json_support.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/files/packaged_text.h"

#include <functional>

namespace quarrytide {

// Records from the data files that ship with the game: translations, dialogs, maps. Nothing is kept: each call reads
// its file again. A missing file is logged and gives none; a malformed one gives a fresh record.
struct JsonResource {
    using CallbackPercents = std::function<void(int)>; // Receives 10 and then 100.

    // Large files are parsed by a worker, so that the loading screen keeps moving.
    template <class T>
    static Task<Own<T>> readResourceFromFileMultiThreaded(std::string name, CallbackPercents percents = {})
    {
        return readResourceFromFileAsync<T>(std::move(name), std::move(percents), true);
    }

    template <class T>
    static Task<Own<T>> readResourceFromFileAsync(
        std::string name, CallbackPercents percents = {}, bool parceInSeparateThread = false)
    {
        const auto text = co_await PackagedText::load(name);
        if (!text) {
            logException("Can't load Resource " + name);
            co_return nullptr;
        }
        if (percents) percents(10);
        Own<T> record =
            parceInSeparateThread ? co_await readJsonNewThreadAsync<T>(*text) : decodeJson<T>(JSONObject(*text));
        if (percents) percents(100);
        co_return record;
    }

    template <class T>
    static Task<Own<T>> readJsonNewThreadAsync(std::string text)
    {
        return onWorker([text = std::move(text)] { return decodeJson<T>(JSONObject(text)); });
    }

    template <class T>
    static Own<T> decodeJson(const JSONObject& json, Own<T> existing = {})
    {
        if (!existing) existing = make<T>();
        existing->fromJSON(json);
        return existing;
    }

    // At once; the file must be there.
    template <class T>
    static Own<T> readResourceFromFile(const std::string& name, Own<T> existing = {})
    {
        const auto text = PackagedText::read(name);
        if (!text) throw std::runtime_error("Can't load Resource " + name);
        return decodeJson<T>(JSONObject(*text), std::move(existing));
    }
};

}
