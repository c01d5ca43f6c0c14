/*
 * Searches, compares and reshapes lists and maps, and disposes a list of things together with a
 * context. The helpers are stateless and take their predicate, key or order from the caller.
 * AddOrReplace changes the list it is given, while the others leave their source alone and return
 * something new. DisposableList registers its disposal in made(), and reads its elements only when
 * that action runs, so what is added in between is disposed too.
 */
#pragma once

#include "engine/core/object.h"
#include "runtime/subjects/subject_context.h"

#include <algorithm>
#include <functional>
#include <ranges>
#include <stdexcept>
#include <unordered_set>
#include <vector>

namespace quarrytide {

struct LinqExtensions {
    // Replaces the first element that matches, or appends.
    template <class List, class Item, class Search>
    static void AddOrReplace(List& list, Item&& item, const Search& search)
    {
        const auto found = std::ranges::find_if(list, search);
        if (found == list.end())
            list.push_back(std::forward<Item>(item));
        else
            *found = std::forward<Item>(item);
    }

    // The element with the largest key, the earliest of equal ones. Throws when there is none.
    template <class Source, class Selector, class Comparer = std::less<>>
    static auto MaxBy(const Source& source, const Selector& selector, const Comparer& comparer = {})
    {
        // Only a strictly larger key displaces the one found so far: keys 3, 7, 7 give the second
        // element.
        const auto found = std::ranges::max_element(source, comparer, selector);
        if (found == std::ranges::end(source)) throw std::logic_error("Sequence was empty");
        return *found;
    }

    // What the selector makes of each pair of neighbours.
    template <class T, class Selector>
    static auto SelectTwo(const std::vector<T>& source, const Selector& selector)
    {
        std::vector<std::invoke_result_t<Selector, const T&, const T&>> results;
        // Starting at 1 keeps i - 1 in range and leaves the result empty for fewer than two
        // elements. With a selector that subtracts the first from the second, 1, 4, 9 give 3, 5.
        for (size_t i = 1; i < source.size(); ++i) results.push_back(selector(source[i - 1], source[i]));
        return results;
    }

    // The first element of each key.
    template <class T, class KeySelector>
    static std::vector<T> UniqueBy(const std::vector<T>& source, const KeySelector& keySelector)
    {
        // Keys are stored by value, whatever reference the selector returns, and need a hash and
        // equality.
        std::unordered_set<std::remove_cvref_t<std::invoke_result_t<KeySelector, const T&>>> known;
        std::vector<T> unique;
        std::ranges::copy_if(source, std::back_inserter(unique),
            [&](const T& element) { return known.insert(std::invoke(keySelector, element)).second; });
        return unique;
    }
};

struct DictionaryExtension {
    // The same entries, in whatever order.
    template <class Map>
    static bool IsDictionaryEqualTo(const Map& a, const Map& b)
    {
        // The size check comes first: without it, a map that is merely contained in b would count
        // as equal.
        return a.size() == b.size() && std::ranges::all_of(a, [&b](const auto& entry) {
            const auto other = b.find(entry.first);
            return other != b.end() && other->second == entry.second;
        });
    }
};

// Things that are disposed together when a context ends.
template <class T>
class DisposableList : public Object {
public:
    explicit DisposableList(Ref<ISubjectContext> context)
        : context(context)
    {
    }
    void made() override
    {
        // The action shares ownership of the list, which therefore lives at least as long as the
        // action does.
        lifetime(context).registerSubscription([self = ownOf(*this)] { self->Dispose(); });
    }

    void Add(T element) { elements.push_back(std::move(element)); }
    void Dispose()
    {
        // Empty elements are skipped, and the list keeps its elements afterwards.
        for (const T& element : elements)
            if (element) element->Dispose();
    }

private:
    Ref<ISubjectContext> context;
    std::vector<T> elements;
};

}
