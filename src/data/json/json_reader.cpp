/*
 * Turns JSON text into a JSONType tree in one forward pass. value() looks at the next character
 * and hands over to the method for that kind; object() and array() call it again for what they
 * hold. They share one cursor, at: the method for a kind finds it on the first character of its
 * part and leaves it just behind the last. The first error throws with the cursor's byte offset,
 * which ends the parse.
 */
#include "data/json/json.h"
#include "data/json/plain_text.h"
#include "engine/core/text.h"

#include <charconv>

namespace quarrytide {

// Reads the first complete value of a text.
class JsonReader {
public:
    // Keeps pointers into the text, which must outlive the reader.
    explicit JsonReader(std::string_view text)
        : start(text.data())
        , at(text.data())
        , end(text.data() + text.size())
    {
    }

    JSONType value()
    {
        switch (next()) {
        case '{':
            return object();
        case '[':
            return array();
        case '"':
            return text();
        case 't':
            return word("true", true);
        case 'f':
            return word("false", false);
        case 'n':
            return word("null", nullptr);
        // Also takes the end of the text and stray characters such as ]; number() finds no digits
        // there and throws.
        default:
            return number();
        }
    }

private:
    [[noreturn]] void malformed(const char* what) const
    {
        throw std::runtime_error("[Json] " + std::string(what) + " at byte " + std::to_string(at - start));
    }

    // The next character that isn't blank; 0 at the end.
    char next()
    {
        while (at < end && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) ++at;
        return at < end ? *at : '\0';
    }
    bool take(char expected)
    {
        if (next() != expected) return false;
        ++at;
        return true;
    }

    struct Level {
        // Steps over the opening bracket and counts the level, so the 513th nested one throws
        // before the recursion goes deeper. The destructor counts down again, so neighbours don't
        // add up: [[],[]] is two levels deep.
        explicit Level(JsonReader& reader)
            : reader(reader)
        {
            ++reader.at;
            if (++reader.depth > JSONType::maxDepth) reader.malformed("Too many levels");
        }
        ~Level() { --reader.depth; }
        JsonReader& reader;
    };

    // The parts of all unfinished objects and lists wait on two stacks, so that each gets a block of the right size.
    JSONType object()
    {
        const Level level(*this);
        // An index, since nested values may make the vector reallocate. In {"a":1,"b":{"c":2}} the
        // inner object starts at 1, takes c off again and leaves a; only then is b added.
        const size_t first = entries.size();
        if (!take('}')) {
            do {
                // A comma must be followed by another key, so {"a":1,} is malformed.
                if (next() != '"') malformed("Expected a key");
                JsonKey key(text());
                if (!take(':')) malformed("Expected a colon");
                entries.emplace_back(std::move(key), value());
            } while (take(','));
            if (!take('}')) malformed("Expected a comma or the end of the object");
        }
        JsonMap map;
        map.reserve(entries.size() - first);
        for (size_t i = first; i < entries.size(); ++i)
            map.set(std::move(entries[i].first), std::move(entries[i].second));
        entries.erase(entries.begin() + static_cast<ptrdiff_t>(first), entries.end());
        return JSONType(std::move(map));
    }

    JSONType array()
    {
        const Level level(*this);
        const size_t first = elements.size();
        if (!take(']')) {
            do elements.push_back(value());
            while (take(','));
            if (!take(']')) malformed("Expected a comma or the end of the array");
        }
        // Taken only now, because parsing the elements may have moved the vector's memory.
        const auto start = elements.begin() + static_cast<ptrdiff_t>(first);
        JsonList list(std::move_iterator(start), std::move_iterator(elements.end()));
        elements.erase(start, elements.end());
        return JSONType(std::move(list));
    }

    JSONType word(std::string_view expected, JSONType value)
    {
        if (!std::string_view(at, end).starts_with(expected)) malformed("Unknown word");
        at += expected.size();
        return value;
    }

    // A point or an exponent makes a double, everything else is a 64-bit integer. Beyond the range both are 0.
    JSONType number()
    {
        const char* last = at;
        bool fraction = false;
        for (; last < end; ++last) {
            const bool mark = *last == '.' || *last == 'e' || *last == 'E';
            if (!mark && !(*last >= '0' && *last <= '9') && *last != '-' && *last != '+') break;
            fraction |= mark;
        }
        return fraction ? number<double>(last) : number<int64_t>(last);
    }
    template <class Number>
    JSONType number(const char* last)
    {
        Number number{};
        const auto [read, error] = std::from_chars(at, last, number);
        // from_chars must use up the whole run: in 1-2 it stops at the minus, and +5 it refuses at
        // once. An empty run also has read equal to last, hence the second test.
        if (read != last || at == last) malformed("Expected a value");
        at = last;
        return error == std::errc() ? number : Number{};
    }

    JSONType text()
    {
        const char* first = ++at;
        skipToMark();
        // Without a backslash the text is taken straight from the input. The view ends before the
        // quotation mark, and at++ steps past it.
        if (at < end && *at == '"') return std::string_view(first, at++);
        std::string unescaped(first, at);
        while (at < end && *at == '\\') {
            escape(unescaped);
            first = at;
            skipToMark();
            unescaped.append(first, at);
        }
        if (at == end) malformed("Unfinished text");
        ++at;
        return unescaped;
    }
    // To the next quotation mark or backslash.
    void skipToMark()
    {
        while ((at += plainLength({at, end})) < end && *at != '"' && *at != '\\') ++at;
    }

    void escape(std::string& into)
    {
        // A backslash at the very end gives 0, which falls to the default; there the cursor goes
        // back so that the error names the backslash.
        const char kind = at + 1 < end ? at[1] : '\0';
        at += 2;
        switch (kind) {
        case '"':
        case '\\':
        case '/':
            into += kind;
            return;
        case 'b':
            into += '\b';
            return;
        case 'f':
            into += '\f';
            return;
        case 'n':
            into += '\n';
            return;
        case 'r':
            into += '\r';
            return;
        case 't':
            into += '\t';
            return;
        case 'u':
            appendCharacter(into, unit());
            return;
        default:
            at -= 2;
            malformed("Unknown escape");
        }
    }
    // Two escapes that are the halves of one character give that character; a lone half is kept.
    char32_t unit()
    {
        const char32_t first = fourDigits();
        // The length is tested before at[0] and at[1] are read. For D83D and DE00 the sum below is
        // 0x10000 + 0xF400 + 0x200 = 0x1F600.
        if ((first & 0xFC00) != 0xD800 || end - at < 6 || at[0] != '\\' || at[1] != 'u') return first;
        const char* after = at;
        at += 2;
        const char32_t second = fourDigits();
        if ((second & 0xFC00) == 0xDC00) return 0x10000 + ((first & 0x3FF) << 10) + (second & 0x3FF);
        // Not a second half: go back, so that this escape is read again on its own.
        at = after;
        return first;
    }
    char32_t fourDigits()
    {
        unsigned digits = 0;
        // from_chars stops at the first character that is no hex digit, so 12G4 ends after two and
        // is refused.
        if (end - at < 4 || std::from_chars(at, at + 4, digits, 16).ptr != at + 4) malformed("Expected four digits");
        at += 4;
        return digits;
    }

    const char* start;
    const char* at;
    const char* end;
    int depth = 0;
    std::vector<std::pair<JsonKey, JSONType>> entries;
    JsonList elements;
};

JSONType JSONType::parse(std::string_view text)
{
    // Text behind the value isn't looked at, so 1 2 gives 1.
    return JsonReader(text).value();
}

}
