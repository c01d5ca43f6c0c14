#include "data/json/json.h"
#include "data/json/plain_text.h"
#include "engine/core/log.h"
#include "engine/core/text.h"

#include <charconv>
#include <cmath>

#include <fmt/format.h>

namespace quarrytide {

// Writes a tree as compact ASCII text. Stored and sent data depend on every byte. The place to write at wanders through
// all functions as a value: kept in a member, it would cost more than the writing.
class JsonWriter {
public:
    std::string write(const JSONType& value)
    {
        const char* last = put(buffer.data(), value);
        std::string text(buffer, 0, static_cast<size_t>(last - buffer.data()));
        if (buffer.size() > largestKept) std::string().swap(buffer);
        return text;
    }

private:
    // Makes sure that so many characters can follow.
    char* room(char* at, size_t count) { return static_cast<size_t>(end - at) < count ? grow(at, count) : at; }
    [[gnu::noinline]] char* grow(const char* at, size_t count)
    {
        const auto used = static_cast<size_t>(at - buffer.data());
        buffer.resize(std::max(buffer.size() * 2, used + count + 256));
        end = buffer.data() + buffer.size();
        return buffer.data() + used;
    }
    char* add(char* at, std::string_view piece)
    {
        at = room(at, piece.size());
        std::memcpy(at, piece.data(), piece.size());
        return at + piece.size();
    }
    char* add(char* at, char character)
    {
        at = room(at, 1);
        *at = character;
        return at + 1;
    }

    char* put(char* at, const JSONType& value)
    {
        return value.visit([this, at](const auto& known) { return put(at, known); });
    }
    char* put(char* at, std::nullptr_t) { return add(at, "null"); }
    char* put(char* at, bool value) { return add(at, value ? "true" : "false"); }
    template <std::integral T>
    char* put(char* at, T value)
    {
        at = room(at, 20);
        return std::to_chars(at, at + 20, value).ptr;
    }

    // The fewest digits that read back to the same number, with an exponent for the very large and the very small. A
    // large one whose digits reach the point needs none.
    template <std::floating_point T>
    char* put(char* at, T value)
    {
        if (!std::isfinite(value)) fail(std::to_string(value), "The number has no digits");
        constexpr T large = sizeof(T) == 4 ? T(1e7) : T(1e15), small = T(1e-4);
        const T size = std::abs(value);
        const bool plain = value == 0 || (size >= small && size < large);
        at = room(at, 32);
        if (plain) return std::to_chars(at, at + 32, value, std::chars_format::fixed).ptr;
        char* last = std::to_chars(at, at + 32, value, std::chars_format::scientific).ptr;
        char* mark = std::find(at, last, 'e');
        const auto digits = mark - at - (value < 0) - 1;
        int exponent = 0;
        std::from_chars(mark + 2, last, exponent);
        if (size >= large && exponent < digits) return std::to_chars(at, at + 32, value, std::chars_format::fixed).ptr;
        *mark = 'E';
        return last;
    }

    char* put(char* at, std::string_view text)
    {
        at = room(at, text.size() + 2);
        *at++ = '"';
        while (true) {
            const size_t plain = plainLength(text, at);
            at += plain;
            text.remove_prefix(plain);
            if (text.empty()) return add(at, '"');
            at = escape(at, nextCharacter(text));
            at = room(at, text.size());
        }
    }
    char* escape(char* at, char32_t character)
    {
        constexpr std::string_view known = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt";
        const size_t found = character < 0x7F ? known.find(static_cast<char>(character)) : known.npos;
        if (found != known.npos) return add(add(at, '\\'), letters[found]);
        if (character <= 0xFFFF) return unit(at, character);
        return unit(unit(at, 0xD800 | (character - 0x10000) >> 10), 0xDC00 | (character & 0x3FF));
    }
    char* unit(char* at, char32_t unit)
    {
        at = add(at, "\\u");
        for (int shift = 12; shift >= 0; shift -= 4) at = add(at, "0123456789abcdef"[unit >> shift & 15]);
        return at;
    }

    // A hint that the data of a value will be needed soon: the keys before it are written while they arrive.
    static void fetch(const JSONType& value) { __builtin_prefetch(value.load<const void*>()); }

    // A comma follows each entry; the closing bracket takes the place of the last one.
    char* put(char* at, const JsonMap& map)
    {
        Level level(*this);
        at = add(at, '{');
        for (const auto& entry : map) {
            level.entry = &entry;
            fetch(entry.second);
            at = put(at, std::string_view(entry.first));
            at = put(add(at, ':'), entry.second);
            at = add(at, ',');
        }
        return close(at, '}', map.empty());
    }
    char* put(char* at, const JsonList& list)
    {
        Level level(*this);
        at = add(at, '[');
        for (const JSONType& element : list) {
            level.index = &element - list.data();
            if (&element != &list.back()) fetch((&element)[1]);
            at = add(put(at, element), ',');
        }
        return close(at, ']', list.empty());
    }
    char* close(char* at, char bracket, bool empty)
    {
        if (empty) return add(at, bracket);
        at[-1] = bracket;
        return at;
    }

    // Where the writer is, for the case that a value has no text.
    struct Level {
        explicit Level(JsonWriter& writer)
            : writer(writer)
            , outer(writer.innermost)
        {
            if (writer.depth == JSONType::maxDepth) writer.fail("...", "The tree has too many levels");
            ++writer.depth;
            writer.innermost = this;
        }
        ~Level()
        {
            --writer.depth;
            writer.innermost = outer;
        }
        std::string path() const
        {
            const std::string before = outer ? outer->path() : "";
            return entry ? fmt::format("{}.{}", before, std::string_view(entry->first))
                         : fmt::format("{}[{}]", before, index);
        }
        JsonWriter& writer;
        const Level* outer;
        const JsonMap::value_type* entry = nullptr;
        ptrdiff_t index = 0;
    };

    [[noreturn]] void fail(const std::string& value, const char* reason) const
    {
        const std::string message =
            fmt::format("[Json] Can't serialize value at path {}-{}", innermost ? innermost->path() : "", value);
        logError(message);
        logException(reason);
        throw JsonSerializationError(message);
    }

    // Each thread keeps its buffer, since fresh memory costs more than the writing itself.
    static constexpr size_t largestKept = 4 << 20;
    static inline thread_local std::string buffer;
    const char* end = buffer.data() + buffer.size();
    const Level* innermost = nullptr;
    int depth = 0;
};

std::string JSONType::ToString() const
{
    return JsonWriter().write(*this);
}

}
