/*
 * Reads and changes JSON trees through handles: a JSONObject or JSONArray passed by value or as
 * const still reaches the same tree. objectAt() and listAt() follow a dotted path and create what
 * is missing, while objectIn(), listIn() and textIn() throw a BadRequest instead. The functions
 * that look for an entry by one of its fields share placeOf() and isEqual(), so they agree on what
 * counts as a match.
 */
#include "standin/json_tree.h"

#include <algorithm>
#include <limits>

namespace quarrytide {

namespace {
bool isEqual(const JSONType* a, const JSONType& b)
{
    // A missing or null field equals nothing. Further down, a text in the list never matches a
    // number asked for, even if it has the same digits.
    if (!a || a->isNull()) return false;
    if (b.isString()) return a->getString() == b.getString();
    return !a->isString() && !a->isObject() && !a->isArray() && a->getLong() == b.getLong();
}

auto placeOf(const JSONArray& list, std::string_view key, const JSONType& value)
{
    // Entries that aren't objects are skipped. The iterator points into the list itself, so it
    // must be used before anything is added or erased.
    return std::find_if(list.root().begin(), list.root().end(),
        [&](const JSONType& entry) { return entry.isObject() && isEqual(entry.toObject().find(key), value); });
}

int64_t saturated(int64_t held, int64_t amount, int64_t most)
{
    // Compared by subtraction, as held + amount could overflow. With most 100, held 95 and amount
    // 10, 95 > 90 gives 100; held 5 and amount -8 give 0. This relies on held not being negative.
    if (amount > 0 && held > most - amount) return most;
    return std::max<int64_t>(0, held + std::max(amount, -most));
}
}

JSONObject objectAt(const JSONObject& tree, std::string_view path)
{
    const size_t dot = path.find('.');
    const std::string_view key = path.substr(0, dot);
    // Looking changes the tree too: a caller who only reads leaves empty objects behind where
    // there was nothing.
    if (!tree.getObject(key)) tree.root().set(key, JSONType::createEmptyObject());
    JSONObject next = tree.getObject(key);
    return dot == path.npos ? next : objectAt(next, path.substr(dot + 1));
}

JSONArray listAt(const JSONObject& tree, std::string_view path)
{
    // The last dot parts the owner from the list: "mergeData.energyInfos" is the list energyInfos
    // in the object mergeData.
    const size_t dot = path.rfind('.');
    JSONObject owner = dot == path.npos ? tree : objectAt(tree, path.substr(0, dot));
    const std::string_view key = dot == path.npos ? path : path.substr(dot + 1);
    if (!owner.getArray(key)) owner.root().set(key, JSONType(JSONArray()));
    return owner.getArray(key);
}

JSONObject objectIn(const JSONObject& request, std::string_view key)
{
    if (JSONObject found = request.getObject(key)) return found;
    throw BadRequest("no object \"" + std::string(key) + "\"");
}

JSONArray listIn(const JSONObject& request, std::string_view key)
{
    JSONArray found = request.getArray(key);
    if (!found) throw BadRequest("no list \"" + std::string(key) + "\"");
    // Checked here so that callers can use toObject() on each entry without asking.
    if (!std::all_of(found.begin(), found.end(), [](const JSONType& entry) { return entry.isObject(); }))
        throw BadRequest("a list \"" + std::string(key) + "\" of other things than objects");
    return found;
}

std::string textIn(const JSONObject& request, std::string_view key)
{
    if (auto found = request.getString(key)) return *found;
    throw BadRequest("no text \"" + std::string(key) + "\"");
}

std::string textOr(const JSONObject& request, std::string_view key, std::string_view otherwise)
{
    return request.getString(key).value_or(std::string(otherwise));
}

JSONObject findBy(const JSONArray& list, std::string_view key, const JSONType& value)
{
    const auto place = placeOf(list, key, value);
    return place == list.root().end() ? JSONObject(nullptr) : place->toObject();
}

JSONObject getOrAddBy(const JSONArray& list, std::string_view key, const JSONType& value)
{
    if (const JSONObject found = findBy(list, key, value)) return found;
    JSONObject entry;
    entry.set(key, value);
    list.root().push_back(entry);
    return entry;
}

void upsertBy(const JSONArray& list, std::string_view key, const JSONObject& entry)
{
    const JSONType* value = entry.find(key);
    // An entry without the key can't match, so it is appended each time. A match is replaced
    // whole, and fields that only the old entry had are lost.
    const auto place = value ? placeOf(list, key, *value) : list.root().end();
    if (place == list.root().end())
        list.root().push_back(entry);
    else
        *place = entry;
}

bool removeBy(const JSONArray& list, std::string_view key, const JSONType& value)
{
    const auto place = placeOf(list, key, value);
    if (place == list.root().end()) return false;
    list.root().erase(place);
    return true;
}

void removeAllBy(const JSONArray& list, std::string_view key, const JSONType& value)
{
    while (removeBy(list, key, value)) { }
}

bool contains(const JSONArray& list, const JSONType& value)
{
    return std::any_of(list.begin(), list.end(), [&](const JSONType& entry) { return isEqual(&entry, value); });
}

bool isSameJson(const JSONType& a, const JSONType& b)
{
    return a.ToString() == b.ToString();
}

JSONObject copyOf(const JSONObject& tree)
{
    // Writing and parsing again is what parts the copy from the tree; copying the JSONObject would
    // share it.
    return JSONObject(tree.ToString());
}

void addTo(JSONObject owner, std::string_view key, int64_t amount)
{
    // A negative amount in the record counts as 0, so -3 and 5 more give 5.
    const int64_t held = std::max(0, owner.getInt(key));
    owner.set(key, static_cast<int32_t>(saturated(held, amount, std::numeric_limits<int32_t>::max())));
}

void addToLong(JSONObject owner, std::string_view key, int64_t amount)
{
    const int64_t held = std::max<int64_t>(0, owner.getLong(key));
    owner.set(key, saturated(held, amount, std::numeric_limits<int64_t>::max()));
}

}
