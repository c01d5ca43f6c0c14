#include "data/json/json.h"
#include "engine/core/log.h"
#include "engine/core/text.h"

#include <charconv>
#include <cmath>

#include <fmt/format.h>

namespace quarrytide {

// Writes a tree as compact ASCII text. Stored and sent data depend on every byte.
class JsonWriter {
public:
    explicit JsonWriter(std::string& out)
        : out(out)
    {
    }

    void write(const JSONType& value)
    {
        std::visit([this](const auto& known) { put(known); }, value.value);
    }

private:
    void put(std::monostate) { out += "null"; }
    void put(bool value) { out += value ? "true" : "false"; }
    template <std::integral T>
    void put(T value)
    {
        char digits[24];
        out.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
    }

    // The fewest digits that read back to the same number. Beyond the digits that a width holds for sure, and below
    // one ten-thousandth, an exponent follows.
    template <std::floating_point T>
    void put(T value)
    {
        if (!std::isfinite(value)) fail(std::to_string(value), "The number has no digits");
        constexpr int plainDigits = std::numeric_limits<T>::digits10 + (sizeof(T) == 4);
        char text[32];
        const char* end = std::to_chars(text, std::end(text), value, std::chars_format::scientific).ptr;
        const std::string_view all(text, end);
        const size_t mark = all.find('e');
        int exponent = 0;
        std::from_chars(text + mark + (all[mark + 1] == '+' ? 2 : 1), end, exponent);
        if (exponent >= -4 && exponent < plainDigits)
            out.append(text, std::to_chars(text, std::end(text), value, std::chars_format::fixed).ptr);
        else
            out.append(text, mark).append("E").append(all.substr(mark + 1));
    }

    void put(const JsonText& text)
    {
        out += '"';
        std::string_view rest = text;
        while (!rest.empty()) {
            size_t plain = 0;
            while (plain < rest.size() && rest[plain] >= ' ' && rest[plain] < 0x7F && rest[plain] != '"'
                && rest[plain] != '\\')
                ++plain;
            out.append(rest, 0, plain);
            rest.remove_prefix(plain);
            if (!rest.empty()) escape(nextCharacter(rest));
        }
        out += '"';
    }
    void escape(char32_t character)
    {
        constexpr std::string_view known = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt";
        const size_t found = character < 0x7F ? known.find(static_cast<char>(character)) : known.npos;
        if (found != known.npos) {
            (out += '\\') += letters[found];
        } else if (character > 0xFFFF) {
            unit(0xD800 | (character - 0x10000) >> 10);
            unit(0xDC00 | (character & 0x3FF));
        } else {
            unit(character);
        }
    }
    void unit(char32_t unit)
    {
        out += "\\u";
        for (int shift = 12; shift >= 0; shift -= 4) out += "0123456789abcdef"[unit >> shift & 15];
    }

    void put(const std::shared_ptr<JsonMap>& map)
    {
        const Level level(*this);
        char before = '{';
        for (const auto& [key, value] : *map) {
            out += std::exchange(before, ',');
            level.place.key = key;
            put(key);
            out += ':';
            write(value);
        }
        if (before == '{') out += '{';
        out += '}';
    }
    void put(const std::shared_ptr<JsonList>& list)
    {
        const Level level(*this);
        char before = '[';
        for (const JSONType& value : *list) {
            out += std::exchange(before, ',');
            write(value);
            ++level.place.index;
        }
        if (before == '[') out += '[';
        out += ']';
    }

    struct Place {
        Place* outer;
        std::string_view key;
        int index = 0;
    };
    struct Level {
        explicit Level(JsonWriter& writer)
            : writer(writer)
            , place{writer.innermost}
        {
            if (writer.depth == JSONType::maxDepth) writer.fail("...", "The tree has too many levels");
            ++writer.depth;
            writer.innermost = &place;
        }
        ~Level()
        {
            --writer.depth;
            writer.innermost = place.outer;
        }
        JsonWriter& writer;
        mutable Place place;
    };

    static std::string path(const Place* place)
    {
        if (!place) return {};
        const std::string outer = path(place->outer);
        return place->key.data() ? fmt::format("{}.{}", outer, place->key) : fmt::format("{}[{}]", outer, place->index);
    }
    [[noreturn]] void fail(const std::string& value, const char* reason) const
    {
        const std::string message = fmt::format("[Json] Can't serialize value at path {}-{}", path(innermost), value);
        logError(message);
        logException(reason);
        throw JsonSerializationError(message);
    }

    std::string& out;
    Place* innermost = nullptr;
    int depth = 0;
};

void JSONType::appendTo(std::string& text) const
{
    JsonWriter(text).write(*this);
}

std::string JSONType::ToString() const
{
    std::string text;
    appendTo(text);
    return text;
}

}
