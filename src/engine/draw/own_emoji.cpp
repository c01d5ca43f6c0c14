/*
 * Keeps a shared table from characters to replacement pictures and paints each picture at most
 * once, when its glyph is first asked for. The mutex guards only the table; painting happens
 * outside it, so a slow picture doesn't hold up lookups of others.
 */
#include "engine/draw/own_emoji.h"

#include "engine/core/text.h"
#include "engine/draw/hurry.h"
#include "engine/draw/picture.h"

#include <mutex>
#include <unordered_map>

namespace quarrytide {

namespace {
constexpr int ownEmojiPixels = 256;

struct EmojiReplacement {
    Own<Picture> picture;
    SlowOnce painted;
    Pixels pixels;
};

struct EmojiReplacements {
    std::mutex mutex;
    std::unordered_map<char32_t, std::shared_ptr<EmojiReplacement>> byCharacter;
};

EmojiReplacements& emojiReplacements()
{
    // Not deleted at exit, so threads that still ask then find it alive.
    static auto& all = *new EmojiReplacements;
    return all;
}

std::shared_ptr<EmojiReplacement> replacementOf(char32_t character)
{
    auto& [mutex, byCharacter] = emojiReplacements();
    const std::scoped_lock lock(mutex);
    const auto found = byCharacter.find(character);
    return found == byCharacter.end() ? nullptr : found->second;
}
}

void OwnEmoji::replace(std::string_view emoji, Own<Picture> picture)
{
    auto& [mutex, byCharacter] = emojiReplacements();
    const std::scoped_lock lock(mutex);
    auto& replacement = byCharacter[characters(emoji).front()];
    // The same picture again keeps its painted pixels. Another one gets a fresh entry, while
    // holders of the old glyph keep theirs.
    if (!replacement || replacement->picture != picture) {
        replacement = std::make_shared<EmojiReplacement>();
        replacement->picture = std::move(picture);
    }
}

std::shared_ptr<const Pixels> OwnEmoji::glyph(char32_t character)
{
    const auto replacement = replacementOf(character);
    if (!replacement) return Emoji::glyph(character);
    replacement->painted.ensure([&] {
        const Picture& picture = *replacement->picture;
        // An aspect of 2 gives 256 by 128 pixels.
        replacement->pixels = picture.pixels(ownEmojiPixels, static_cast<int>(ownEmojiPixels / picture.aspect()));
        replacement->pixels.premultiply();
    });
    // Points at the pixels but shares ownership of the whole entry.
    return {replacement, &replacement->pixels};
}

}
