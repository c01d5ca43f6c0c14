#pragma once

#include "engine/core/object.h"
#include "runtime/util/collections.h"

#include <algorithm>
#include <functional>
#include <utility>
#include <vector>

// Lists of records that are told apart by one of their fields: findRecord(player.energyInfos,
// &PlayerEnergyInfo::tableId, "main"). Of several with the same key the first one counts.
namespace quarrytide {

template <class T>
const T& recordIn(const T& element)
{
    return element;
}
template <class T>
const T& recordIn(const Own<T>& element)
{
    return *element;
}

template <class List, class Field, class Key>
auto positionOf(List& list, Field field, const Key& key)
{
    return std::ranges::find_if(
        list, [&](const auto& element) { return std::invoke(field, recordIn(element)) == key; });
}

// The record with this key, or none.
template <class T, class Field, class Key>
Own<T> findRecord(const std::vector<Own<T>>& list, Field field, const Key& key)
{
    const auto found = positionOf(list, field, key);
    return found == list.end() ? Own<T>() : *found;
}

// The new record takes the place of the one with this key, or else comes last.
template <class T, class Field, class Key>
void replaceOrAppend(std::vector<T>& list, T record, Field field, const Key& key)
{
    LinqExtensions::AddOrReplace(
        list, std::move(record), [&](const T& element) { return std::invoke(field, recordIn(element)) == key; });
}
template <class T, class Field>
void replaceOrAppend(std::vector<T>& list, const T& record, Field field) // Takes the key from the record itself.
{
    replaceOrAppend(list, record, field, std::invoke(field, recordIn(record)));
}

template <class T, class Field, class Key>
bool removeFirst(std::vector<T>& list, Field field, const Key& key)
{
    const auto found = positionOf(list, field, key);
    if (found == list.end()) return false;
    list.erase(found);
    return true;
}

// Compares by identity: an equal record in another object is still appended.
template <class T>
void appendUnlessThere(std::vector<Own<T>>& list, const Own<T>& record)
{
    if (std::ranges::find(list, record) == list.end()) list.push_back(record);
}

}
