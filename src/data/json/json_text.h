/*
 * Holds a text in 16 bytes, the last of which says how to read the others. Up to 15 it is the
 * length of the characters in place; 0xFF means that a pointer to a counted block stands at the
 * front. Copies, moves and swaps carry all 16 bytes, so the two forms need no separate paths
 * there.
 */
#pragma once

#include <atomic>
#include <cstdint>
#include <cstring>
#include <new>
#include <string>
#include <string_view>
#include <utility>

namespace quarrytide {

// A text inside a JSON tree; it never changes. Up to 15 bytes stand in place, a longer one is shared by its copies.
class JsonText {
public:
    // Leaves the other bytes unset, so comparisons must go by the view and not by the bytes.
    JsonText() { setSize(0); }
    JsonText(std::string_view text)
    {
        if (text.size() <= inPlace) {
            std::memcpy(place, text.data(), text.size());
            setSize(text.size());
        } else {
            allocate(text);
        }
    }
    JsonText(const std::string& text)
        : JsonText(std::string_view(text))
    {
    }
    JsonText(const char* text)
        : JsonText(std::string_view(text))
    {
    }
    JsonText(const JsonText& other)
    {
        std::memcpy(place, other.place, sizeof place);
        // The source already keeps the block alive, so raising the count needs no ordering.
        if (isShared()) block()->owners.fetch_add(1, std::memory_order_relaxed);
    }
    JsonText(JsonText&& other) noexcept
    {
        std::memcpy(place, other.place, sizeof place);
        // Gives up the block, or both destructors would release it.
        other.setSize(0);
    }
    // The parameter is already a copy or a moved text; after the swap it takes the old content
    // with it, which also covers self-assignment.
    JsonText& operator=(JsonText other) noexcept
    {
        std::swap(place, other.place);
        return *this;
    }
    ~JsonText()
    {
        if (isShared()) release();
    }

    operator std::string_view() const
    {
        // The characters follow directly behind the block's header.
        if (isShared()) return {reinterpret_cast<const char*>(block() + 1), block()->size};
        return {place, static_cast<unsigned char>(place[inPlace])};
    }
    std::string_view view() const { return *this; }
    std::string string() const { return std::string(view()); }

    friend bool operator==(const JsonText& a, std::string_view b) { return a.view() == b; }
    friend bool operator==(const JsonText& a, const JsonText& b) { return a.view() == b.view(); }

private:
    struct Block {
        std::atomic<uint32_t> owners;
        uint32_t size;
    };
    static constexpr size_t inPlace = 15;
    static constexpr unsigned char shared = 0xFF;

    void setSize(size_t size) { place[inPlace] = static_cast<char>(size); }
    bool isShared() const { return static_cast<unsigned char>(place[inPlace]) == shared; }
    Block* block() const
    {
        Block* found;
        std::memcpy(&found, place, sizeof found);
        return found;
    }
    void allocate(std::string_view text);
    void release();

    alignas(Block*) char place[inPlace + 1];
};

}
