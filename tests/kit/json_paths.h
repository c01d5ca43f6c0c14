#pragma once

#include "data/json/json.h"

#include <map>
#include <string>
#include <vector>

namespace quarrytide {

inline void flatten(const JSONType& value, const std::string& path, std::map<std::string, std::string>& flat)
{
    if (value.isObject()) {
        for (const auto& [key, inner] : value.toObject().root()) flatten(inner, path + '.' + key.string(), flat);
    } else if (value.isArray()) {
        int i = 0;
        for (const JSONType& inner : value.toArray()) flatten(inner, path + '[' + std::to_string(i++) + ']', flat);
    } else {
        flat[path] = value.ToString();
    }
}

// Every value of a tree by its path, such as .items[3].id. Two trees that differ only in the order of keys are equal.
inline std::map<std::string, std::string> flattened(const JSONObject& json)
{
    std::map<std::string, std::string> flat;
    flatten(json, "", flat);
    return flat;
}

// One line for each path whose values differ.
inline std::vector<std::string> differences(
    const std::map<std::string, std::string>& a, const std::map<std::string, std::string>& b)
{
    std::vector<std::string> lines;
    const auto in = [](const auto& flat, const std::string& path) {
        const auto found = flat.find(path);
        return found == flat.end() ? "nothing" : found->second;
    };
    auto all = a;
    all.insert(b.begin(), b.end());
    for (const auto& [path, value] : all)
        if (in(a, path) != in(b, path)) lines.push_back(path + ": " + in(a, path) + " / " + in(b, path));
    return lines;
}

}
