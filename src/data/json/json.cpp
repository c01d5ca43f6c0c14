/*
 * Stores JSON values and reads them back with conversion. A JSONType is a tagged value; its maps,
 * lists and long texts live in counted blocks that copies share and release gives back. JSONObject
 * and JSONArray are views that hold a JSONType and reach its map or list through root, so a change
 * made through one view shows in its copies. Their getters find an element and leave the
 * conversion to JSONType, while toObject and toArray lead back from a value to a view.
 */
#include "data/json/json.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/object.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace quarrytide {

// ---- Storage ------------------------------------------------------------------------------------------------------

void JSONType::storeLong(std::string_view text)
{
    // The block keeps the length in 32 bits, and the cast below would cut a longer one.
    if (text.size() > std::numeric_limits<uint32_t>::max()) throw std::length_error("A JSON text is too long");
    auto* block =
        new (::operator new(sizeof(SharedText) + text.size())) SharedText{{}, static_cast<uint32_t>(text.size())};
    // The characters follow the header directly, at block + 1, with no closing zero, so readers
    // depend on the stored length.
    std::memcpy(static_cast<void*>(block + 1), text.data(), text.size());
    store<Shared*>(Tag::longText, block);
}
JSONType::JSONType(JsonMap map)
{
    store<Shared*>(Tag::object, new SharedData<JsonMap>{{}, std::move(map)});
}
JSONType::JSONType(JsonList list)
{
    store<Shared*>(Tag::array, new SharedData<JsonList>{{}, std::move(list)});
}

void JSONType::release()
{
    // The last owner needs no locked subtraction, and nearly everything has only one.
    Shared* last = shared();
    // With two owners fetch_sub returns 2 and this one just leaves. If the other owner left
    // between the load and the subtraction, fetch_sub returns 1 and the block is destroyed here
    // after all.
    if (last->owners.load(std::memory_order_acquire) > 1 && last->owners.fetch_sub(1, std::memory_order_acq_rel) > 1)
        return;
    // The tag names the real type of the block, which must be deleted as such for its map or list
    // to be destroyed. Call release for a value with a shared block only: the default branch takes
    // whatever remains for a long text.
    switch (tag()) {
    case Tag::object:
        delete static_cast<SharedData<JsonMap>*>(last);
        break;
    case Tag::array:
        delete static_cast<SharedData<JsonList>*>(last);
        break;
    // A long text was allocated as raw bytes with ::operator new, so it goes back the same way and
    // not through delete.
    default:
        ::operator delete(last);
    }
}

// ---- Conversions --------------------------------------------------------------------------------------------------

namespace {
// Being noreturn, it can end a branch of a value-returning function without a return statement.
[[noreturn]] void cantConvert(std::string_view what, std::string_view to)
{
    throw JsonConversionError("Can't convert " + std::string(what) + " to " + std::string(to));
}

std::string_view trimmed(std::string_view text)
{
    constexpr std::string_view blanks = " \t\n\v\f\r";
    const size_t first = text.find_first_not_of(blanks);
    // The result is a part of the given text and must not outlive it. For " 12 " first is 1 and
    // the last non-blank is 2, which gives a length of 2.
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

// The whole text as a number with one sign at the most.
template <class Number>
std::optional<Number> parsed(std::string_view text)
{
    text = trimmed(text);
    // from_chars alone would read "inf" and "nan" as real numbers, and "+-5" would pass once its
    // plus is removed. Asking for a digit or a point right after one sign keeps them out.
    const size_t digit = text.starts_with('-') || text.starts_with('+') ? 1 : 0;
    if (digit >= text.size() || !(std::isdigit(static_cast<unsigned char>(text[digit])) || text[digit] == '.'))
        return std::nullopt;
    // from_chars accepts a minus sign but no plus.
    if (text.front() == '+') text.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Stopping early counts as failure, so "12a" gives nothing, and neither does "1.5" when an
    // integer is wanted.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

template <class Real>
int64_t rounded(Real value)
{
    const double whole = roundHalfEven(static_cast<double>(value));
    // The upper bound, 2^63, is itself one too many for int64_t. The negated test also catches
    // NaN, for which both comparisons are false. It must come before the cast, which is undefined
    // outside the range.
    if (!(whole >= -9223372036854775808.0 && whole < 9223372036854775808.0)) cantConvert("a number", "an integer");
    return static_cast<int64_t>(whole);
}

// Folds A to Z in the first text only, so the second must be given in lower case.
bool equalIgnoringCase(std::string_view text, std::string_view lower)
{
    return std::ranges::equal(
        text, lower, [](char a, char b) { return (a >= 'A' && a <= 'Z' ? static_cast<char>(a + 32) : a) == b; });
}
}

int64_t JSONType::getLong() const
{
    return visit([]<class T>(const T& value) -> int64_t {
        if constexpr (std::same_as<T, std::nullptr_t>) {
            return 0;
        } else if constexpr (std::same_as<T, uint64_t>) {
            // This branch comes before the general one for integers, where a value such as 2^63
            // would turn negative.
            if (value > static_cast<uint64_t>(std::numeric_limits<int64_t>::max()))
                cantConvert("a number", "an integer");
            return static_cast<int64_t>(value);
        } else if constexpr (std::integral<T>) {
            return value;
        } else if constexpr (std::floating_point<T>) {
            return rounded(value);
        } else if constexpr (std::same_as<T, std::string_view>) {
            // The number 1.5 is rounded above, but the text "1.5" isn't a whole integer text and
            // throws.
            if (const auto number = parsed<int64_t>(value)) return *number;
            cantConvert("a text", "an integer");
        } else {
            cantConvert("a structure", "an integer");
        }
    });
}

int32_t JSONType::getInt() const
{
    if (tag() == Tag::int32) return load<int32_t>();
    try {
        const int64_t number = getLong();
        // A number that doesn't survive the narrowing reads as 0: 4294967297 would become 1, which
        // differs from it.
        return number == static_cast<int32_t>(number) ? static_cast<int32_t>(number) : 0;
    } catch (const JsonConversionError&) {
        return 0;
    }
}

double JSONType::getDouble() const
{
    return visit([]<class T>(const T& value) -> double {
        if constexpr (std::same_as<T, std::nullptr_t>) {
            return 0;
        } else if constexpr (std::integral<T> || std::floating_point<T>) {
            // A double holds integers exactly up to 2^53; larger ones may lose their last digits.
            return static_cast<double>(value);
        } else if constexpr (std::same_as<T, std::string_view>) {
            if (const auto number = parsed<double>(value)) return *number;
            cantConvert("a text", "a number");
        } else {
            cantConvert("a structure", "a number");
        }
    });
}

float JSONType::getFloat() const
{
    // Straight to single precision: a detour through double would round twice.
    if (tag() == Tag::int64) return static_cast<float>(load<int64_t>());
    // A text that can't be parsed here goes on to getDouble, which throws if it isn't a number
    // there either.
    if (isString())
        if (const auto number = parsed<float>(text())) return *number;
    return static_cast<float>(getDouble());
}

bool JSONType::getBool() const
{
    return visit([]<class T>(const T& value) -> bool {
        if constexpr (std::same_as<T, std::nullptr_t>) {
            return false;
        } else if constexpr (std::integral<T> || std::floating_point<T>) {
            // A number is true unless it is 0, yet the text "1" matches neither word below and
            // throws.
            return value != 0;
        } else if constexpr (std::same_as<T, std::string_view>) {
            const std::string_view word = trimmed(value);
            if (equalIgnoringCase(word, "true")) return true;
            if (equalIgnoringCase(word, "false")) return false;
            cantConvert("a text", "a truth value");
        } else {
            cantConvert("a structure", "a truth value");
        }
    });
}

std::optional<std::string> JSONType::getString() const
{
    return isString() ? std::optional<std::string>(text()) : std::nullopt;
}

// ---- JSONType -----------------------------------------------------------------------------------------------------

JSONType::JSONType(const JSONObject& object)
{
    // A view that is none throws here instead of turning into a JSON null unnoticed, for instance
    // when it is put into a list.
    if (!object) throw NothingThere(typeid(JSONObject));
    *this = object.value;
}
JSONType::JSONType(const JSONArray& array)
{
    if (!array) throw NothingThere(typeid(JSONArray));
    *this = array.value;
}

JSONType JSONType::createEmptyObject()
{
    return JSONObject();
}

JSONObject JSONType::toObject() const
{
    // Starting from none matters: a default view would be a new empty object and would hide that
    // the value is of another kind.
    JSONObject view(nullptr);
    if (isObject()) view.value = *this;
    return view;
}
JSONArray JSONType::toArray() const
{
    JSONArray view(nullptr);
    if (isArray()) view.value = *this;
    return view;
}
JSONObject JSONType::toObject(const JSONType& value)
{
    return value.toObject();
}
JSONArray JSONType::toArray(const JSONType& value)
{
    return value.toArray();
}

// ---- JSONObject ---------------------------------------------------------------------------------------------------

JSONObject::JSONObject()
    : value(JsonMap())
{
}

JSONObject::JSONObject(std::string_view text)
{
    try {
        if (!text.empty()) *this = JSONType::parse(text).toObject();
    } catch (const std::exception& error) {
        logException(error);
    }
    // The view is still none after an empty text, after a failed parse, and after valid JSON of
    // another kind such as "[1]". All three end as an empty object that can be filled.
    if (!*this) *this = JSONObject();
}

// A const view still gives a changeable map, because const covers the view and not the data it
// shares.
JsonMap& JSONObject::root() const
{
    if (!*this) throw NothingThere(typeid(JSONObject));
    return value.map();
}

// The pointer leads into the shared map, so use it before the object is changed.
const JSONType* JSONObject::find(std::string_view key) const
{
    return root().get(JsonKey(key));
}

std::vector<std::string> JSONObject::Keys() const
{
    std::vector<std::string> keys;
    // These are copies, so a caller can remove keys from the object while walking the result.
    for (const auto& [key, value] : root()) keys.push_back(key.string());
    return keys;
}

std::optional<JSONType> JSONObject::get(std::string_view key) const
{
    // A key whose value is JSON null gives a filled optional, which tells it from a missing key.
    const JSONType* value = find(key);
    return value ? std::optional(*value) : std::nullopt;
}
std::optional<std::string> JSONObject::getString(std::string_view key) const
{
    const JSONType* value = find(key);
    return value ? value->getString() : std::nullopt;
}
int32_t JSONObject::getInt(std::string_view key) const
{
    const JSONType* value = find(key);
    return value ? value->getInt() : 0;
}
int64_t JSONObject::getLong(std::string_view key) const
{
    const JSONType* value = find(key);
    return value ? value->getLong() : 0;
}
float JSONObject::getFloat(std::string_view key) const
{
    const JSONType* value = find(key);
    return value ? value->getFloat() : 0;
}
bool JSONObject::getBool(std::string_view key) const
{
    const JSONType* value = find(key);
    return value && value->getBool();
}
JSONObject JSONObject::getObject(std::string_view key) const
{
    const JSONType* value = find(key);
    // None stands for a missing key as well as for a value that is no object, so test the result
    // before using it.
    return value ? value->toObject() : nullptr;
}
JSONArray JSONObject::getArray(std::string_view key) const
{
    const JSONType* value = find(key);
    return value ? value->toArray() : nullptr;
}

// ---- JSONArray ----------------------------------------------------------------------------------------------------

JSONArray::JSONArray()
    : value(JsonList())
{
}

JSONArray::JSONArray(std::string_view text)
{
    try {
        if (!text.empty()) *this = JSONType::parse(text).toArray();
    } catch (const std::exception& error) {
        logException(error);
    }
    // As with objects, an empty, broken or otherwise shaped text such as "{}" ends as an empty
    // array.
    if (!*this) *this = JSONArray();
}

JsonList& JSONArray::root() const
{
    if (!*this) throw NothingThere(typeid(JSONArray));
    return value.list();
}

const JSONType* JSONArray::at(int index) const
{
    if (index < 0) throw std::out_of_range("A JSON array has no negative index");
    // The pointer leads into the list, and adding an element may make it invalid.
    return index < Count() ? &root()[static_cast<size_t>(index)] : nullptr;
}

int32_t JSONArray::getInt(int index) const
{
    // A negative index is caught before it reaches at, which would throw for it.
    const JSONType* value = index < 0 ? nullptr : at(index);
    return value ? value->getInt() : 0;
}
int64_t JSONArray::getLong(int index) const
{
    const JSONType* value = at(index);
    return value ? value->getLong() : 0;
}
float JSONArray::getFloat(int index) const
{
    const JSONType* value = at(index);
    return value ? value->getFloat() : 0;
}
std::optional<std::string> JSONArray::getString(int index) const
{
    const JSONType* value = at(index);
    // Past the end the result is "", but an element that exists and is no string gives nullopt.
    return value ? value->getString() : "";
}
JSONObject JSONArray::getObject(int index) const
{
    const JSONType* value = at(index);
    return value ? value->toObject() : nullptr;
}
JSONArray JSONArray::getArray(int index) const
{
    const JSONType* value = at(index);
    return value ? value->toArray() : nullptr;
}

std::vector<int32_t> JSONArray::readInt(const JSONArray& array)
{
    return readAny(array, [](const JSONArray& from, int i) { return from.getInt(i); });
}
std::vector<int64_t> JSONArray::readLong(const JSONArray& array)
{
    // One element that can't be converted makes getLong throw and loses the whole list, whereas
    // readInt puts 0 in its place.
    return readAny(array, [](const JSONArray& from, int i) { return from.getLong(i); });
}
std::vector<std::string> JSONArray::readString(const JSONArray& array)
{
    return readAny(array, [](const JSONArray& from, int i) { return from.getString(i).value_or(""); });
}

JSONArray JSONArray::pair(JSONType key, JSONType value)
{
    JSONArray both;
    // The order counts: the dictionary readers take entry 0 as the key and entry 1 as the value.
    both.Add(std::move(key));
    both.Add(std::move(value));
    return both;
}

template <class Read>
static void eachPair(const JSONArray& array, const Read& read)
{
    // The array is tested before Count, which throws for none. In [[1,2],[3],7] just [1,2] reaches
    // read: [3] is too short, and 7 is no array and comes back as none.
    for (int i = 0; array && i < array.Count(); ++i)
        if (const JSONArray pair = array.getArray(i); pair && pair.Count() >= 2) read(pair);
}

OrderedMap<int32_t, int32_t> JSONArray::readDictionaryFromInts(const JSONArray& array)
{
    OrderedMap<int32_t, int32_t> map;
    eachPair(array, [&](const JSONArray& pair) { map.set(pair.getInt(0), pair.getInt(1)); });
    return map;
}
OrderedMap<std::string, std::string> JSONArray::readDictionaryFromStrings(const JSONArray& array)
{
    OrderedMap<std::string, std::string> map;
    // A key that is no string reads as "", so several such pairs meet under that one key.
    eachPair(
        array, [&](const JSONArray& pair) { map.set(pair.getString(0).value_or(""), pair.getString(1).value_or("")); });
    return map;
}
OrderedMap<std::string, int32_t> JSONArray::readDictionaryFromStringsInts(const JSONArray& array)
{
    OrderedMap<std::string, int32_t> map;
    eachPair(array, [&](const JSONArray& pair) { map.set(pair.getString(0).value_or(""), pair.getInt(1)); });
    return map;
}
OrderedMap<std::string, float> JSONArray::readDictionaryFromStringsFloats(const JSONArray& array)
{
    OrderedMap<std::string, float> map;
    eachPair(array, [&](const JSONArray& pair) { map.set(pair.getString(0).value_or(""), pair.getFloat(1)); });
    return map;
}

JSONArray JSONArray::toIntPairArrayDictionary(const OrderedMap<int32_t, std::vector<int32_t>>& map)
{
    JSONArray array;
    // A map of 5 to the values 1 and 2 becomes [[5,1],[5,2]]. A key with an empty list writes no
    // pair and is gone after reading back.
    for (const auto& [key, values] : map)
        for (const int32_t value : values) array.Add(pair(key, value));
    return array;
}
OrderedMap<int32_t, std::vector<int32_t>> JSONArray::readDictionaryFromIntPairList(const JSONArray& array)
{
    OrderedMap<int32_t, std::vector<int32_t>> map;
    eachPair(array, [&](const JSONArray& pair) {
        // Longer entries are skipped here, while the other dictionary readers use their first two
        // values. The [] creates the list at a key's first pair, and later pairs with that key add
        // to it.
        if (pair.Count() == 2) map[pair.getInt(0)].push_back(pair.getInt(1));
    });
    return map;
}

JsonEnumerable<int32_t> JSONArray::getIntEnumerator() const
{
    // The enumerable holds its own view of the shared list, so it may outlive this one.
    return {*this, &JSONArray::getInt};
}
JsonEnumerable<JSONObject> JSONArray::getObjectEnumerator() const
{
    // An element that is no object comes out as none and isn't left out, so test each one while
    // walking.
    return {*this, &JSONArray::getObject};
}
JsonEnumerable<JSONArray> JSONArray::getArrayEnumerator() const
{
    return {*this, &JSONArray::getArray};
}

}
