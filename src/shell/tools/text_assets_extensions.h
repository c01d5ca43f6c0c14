#pragma once

#include "data/json/json_resource.h"

namespace quarrytide {

// Records from packaged texts that are read already.
struct TextAssetsExtensions {
    template <class T>
    static Own<T> readJson(const std::string& text)
    {
        return JsonResource::decodeJson<T>(JSONObject(text));
    }
    template <class T>
    static Task<Own<T>> readJsonAsync(std::string text) // parsed by a worker
    {
        return JsonResource::readJsonNewThreadAsync<T>(std::move(text));
    }
};

}
