#pragma once

#include "data/json/json.h"

#include <string>
#include <string_view>

namespace quarrytide {

// A player's record is kept as the JSON tree that the game reads. These find a place in it, such as
// "mergeData.energyInfos", and make what is missing on the way.
JSONObject objectAt(const JSONObject& tree, std::string_view path);
JSONArray listAt(const JSONObject& tree, std::string_view path);

// What a request must hold. Anything else makes it unreadable, before anything has changed.
struct BadRequest : std::runtime_error {
    using std::runtime_error::runtime_error;
};
JSONObject objectIn(const JSONObject& request, std::string_view key);
JSONArray listIn(const JSONObject& request, std::string_view key); // of objects
std::string textIn(const JSONObject& request, std::string_view key);
std::string textOr(const JSONObject& request, std::string_view key, std::string_view otherwise);

// Lists of objects that one text or number tells apart.
JSONObject findBy(const JSONArray& list, std::string_view key, const JSONType& value); // the first one, or none
JSONObject getOrAddBy(const JSONArray& list, std::string_view key, const JSONType& value);
void upsertBy(const JSONArray& list, std::string_view key, const JSONObject& entry); // in its place, or at the end
bool removeBy(const JSONArray& list, std::string_view key, const JSONType& value); // the first one
void removeAllBy(const JSONArray& list, std::string_view key, const JSONType& value);
bool contains(const JSONArray& list, const JSONType& value);

bool isSameJson(const JSONType& a, const JSONType& b);
JSONObject copyOf(const JSONObject& tree);

// Amounts stay whole 32-bit numbers that aren't negative: they stop at the ends and never wrap.
void addTo(JSONObject owner, std::string_view key, int64_t amount);
void addToLong(JSONObject owner, std::string_view key, int64_t amount);

}
