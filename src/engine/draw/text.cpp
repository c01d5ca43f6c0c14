/*
 * Turns a string with optional codes into pieces of text that have a font, a color and a place,
 * and paints them. CodeReader makes letters that carry their look, WordBuilder joins them into
 * words that may not be divided, wrap() gathers words into lines, and Setter picks the size and
 * places the result. Until place() multiplies by the size, widths are shares of the font size, so
 * another size only changes the width of a line and no word is measured twice. Heights count
 * upwards from the bottom of the text.
 */
#include "engine/draw/text.h"

#include "engine/core/text.h"
#include "engine/draw/painter.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace quarrytide {

namespace {
constexpr float emojiWidth = 1.2f; // shares of the font size
constexpr float smallestShare = 0.2f; // a text never shrinks below this share of its size

// Two letters share a run only if their looks are equal in every field, so a field added here also
// divides runs.
struct Look {
    Color color;
    bool ownColor = false; // the tint leaves it alone
    bool underlined = false;
    float scale = 1;
    friend bool operator==(const Look&, const Look&) = default;
};

struct Letter {
    char32_t character;
    Look look;
};

// ---- Codes --------------------------------------------------------------------------------------------------------

std::optional<Color> hexColor(std::u32string_view digits)
{
    if (digits.size() != 6 && digits.size() != 8) return {};
    uint32_t value = 0;
    for (const char32_t digit : digits) {
        // Setting bit 32 turns a capital into its small letter, so both "FF" and "ff" are read.
        const bool letter = (digit | 32) >= 'a' && (digit | 32) <= 'f';
        if (!letter && (digit < '0' || digit > '9')) return {};
        value = value << 4 | (letter ? (digit | 32) - 'a' + 10 : digit - '0');
    }
    if (digits.size() == 6) return Color::hex(value);
    // The last two of eight digits are the opacity: "ff800080" gives the color ff8000 with an
    // alpha of 128 / 255, about one half.
    return Color::hex(value >> 8, static_cast<float>(value & 255) / 255);
}

// A code changes the look of all letters after it until another code changes it back. The look and
// the stack of colors outlast read(), so each text needs a reader of its own.
class CodeReader {
public:
    explicit CodeReader(TextCodes codes)
        : codes(codes)
    {
    }

    std::vector<Letter> read(const std::u32string& text)
    {
        std::vector<Letter> letters;
        for (size_t i = 0; i < text.size(); ++i) {
            if (const size_t end = codeAt(text, i)) {
                // The loop's own step then moves past the closing bracket.
                i = end;
                continue;
            }
            const char32_t c = text[i];
            // Variation selectors and zero width joiners have no picture of their own, so they are
            // dropped, and the parts of a joined emoji become separate letters. Without the
            // carriage return, "\r\n" counts as one line break.
            if (c == 0xfe0f || c == 0x200d || c == '\r') continue;
            letters.push_back({c, look});
        }
        return letters;
    }

private:
    // The last character of the code that begins here, or 0 when none does.
    size_t codeAt(const std::u32string& text, size_t begin)
    {
        const bool label = codes == TextCodes::Label && text[begin] == '[';
        const bool rich = codes == TextCodes::Rich && text[begin] == '<';
        // Zero can stand for "no code" because a code ends at least one character behind its
        // beginning.
        if (!label && !rich) return 0;
        const size_t end = text.find(label ? U']' : U'>', begin);
        if (end == std::u32string::npos) return 0;
        const auto code = std::u32string_view(text).substr(begin + 1, end - begin - 1);
        // An unknown code returns 0, so its brackets and its content are kept as ordinary letters.
        return (label ? applyLabel(code) : applyRich(code)) ? end : 0;
    }

    // Colors nest, while the other codes are plain switches. In "[ff0000]a[00ff00]b[-]c" the green
    // code puts red on the stack and "-" takes it back, so c is red. With an empty stack, "-"
    // leads to the default color.
    bool applyLabel(std::u32string_view code)
    {
        if (const auto color = hexColor(code)) {
            outerColors.push_back(look.color);
            look.color = *color;
        } else if (code == U"-") {
            look.color = outerColors.empty() ? Color() : outerColors.back();
            if (!outerColors.empty()) outerColors.pop_back();
        } else if (code == U"c" || code == U"/c") {
            look.ownColor = code == U"c";
        } else if (code == U"u" || code == U"/u") {
            look.underlined = code == U"u";
        } else {
            return false;
        }
        return true;
    }

    // Nothing nests here: a color or a size holds until the next code of its kind.
    bool applyRich(std::u32string_view code)
    {
        if (code.starts_with(U"#")) {
            const auto color = hexColor(code.substr(1));
            if (color) look.color = *color;
            return color.has_value();
        }
        // Nine characters leave room for three digits between "size=" and "%", so the number stays
        // below 1000 and cannot overflow.
        if (!code.starts_with(U"size=") || !code.ends_with(U"%") || code.size() > 9) return false;
        int percent = 0;
        for (const char32_t digit : code.substr(5, code.size() - 6)) {
            if (digit < '0' || digit > '9') return false;
            percent = percent * 10 + static_cast<int>(digit - '0');
        }
        look.scale = static_cast<float>(percent) / 100;
        return percent > 0;
    }

    TextCodes codes;
    Look look;
    std::vector<Color> outerColors;
};

// ---- Words --------------------------------------------------------------------------------------------------------

// Letters that look alike and share a font. Widths are shares of the font size.
struct Run {
    std::u32string text;
    const Font* font; // none: emoji
    Look look;
    float width;
};

// A word without runs stands for an empty line. The space belongs to the word behind it, so wrap()
// can leave it out when that word begins a line.
struct Word {
    std::vector<Run> runs;
    float width = 0;
    float space = 0; // before it, unless it begins a line
    bool newLine = false;
    float scale = 0; // of its largest letters
};

bool breaksAnywhere(char32_t c)
{
    // The first range stops at 0xac00, where the Hangul syllables begin, so Korean text is divided
    // at its blanks like Latin text.
    return (c >= 0x2e80 && c < 0xac00) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xffa0);
}

bool isLetter(char32_t c)
{
    return ((c | 32) >= 'a' && (c | 32) <= 'z') || (c >= 0xc0 && c < 0x530); // Latin, Greek and Cyrillic.
}

// Chinese and Japanese lines may end after any letter, but brackets, punctuation and small kana stay with their
// neighbours. Other words may be divided behind a hyphen.
bool mayBreakBetween(char32_t before, char32_t after)
{
    constexpr std::u32string_view neverFirst = U"、。，．・：；！？）］｝」』】》〉”’…‥—～〜％ー々ゝゞヽヾ"
                                               U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ,.:;!?)]%";
    constexpr std::u32string_view neverLast = U"（［｛「『【《〈“‘([";
    // A hyphen needs a letter behind it: "well-known" may be divided, but "10-20" and "-5" stay
    // whole.
    if (!breaksAnywhere(before) && !breaksAnywhere(after)) return before == '-' && isLetter(after);
    return neverFirst.find(after) == neverFirst.npos && neverLast.find(before) == neverLast.npos;
}

bool isHiragana(char32_t c)
{
    return c >= 0x3041 && c < 0x30a0;
}
bool isKatakana(char32_t c)
{
    return c >= 0x30a0 && c < 0x3100;
}

// Kana decide, since kanji alone could just as well be Chinese. A text without kana is therefore
// never kept in phrases.
bool isJapanese(const std::vector<Letter>& letters)
{
    return std::ranges::any_of(
        letters, [](const Letter& letter) { return isHiragana(letter.character) || isKatakana(letter.character); });
}

// A Japanese phrase begins with a word in kanji or katakana and ends with the small words in hiragana that belong to
// it, or with a punctuation mark. Lines that end there are the easiest to read.
bool endsPhrase(const std::vector<Letter>& letters, size_t last)
{
    // The caller makes sure that a letter follows the last one, as the letter at last + 1 is read
    // without a check.
    constexpr std::u32string_view marks = U"、。！？」』）…!?)", politePrefixes = U"おご";
    const auto isPrefix = [&](size_t i) {
        return i + 1 < letters.size() && politePrefixes.find(letters[i].character) != politePrefixes.npos
            && !isHiragana(letters[i + 1].character);
    };
    const char32_t before = letters[last].character, after = letters[last + 1].character;
    if (marks.find(before) != marks.npos || before == U'を') return true;
    // A phrase ends where hiragana gives way to another script or to a polite prefix, but not
    // behind such a prefix. So "私はお茶を飲む" is divided into "私は", "お茶を" and "飲む".
    return isHiragana(before) && !isPrefix(last) && (!isHiragana(after) || isPrefix(last + 1));
}

// The blanks in "1 250 000" are part of the number.
bool standsInNumber(const std::vector<Letter>& letters, size_t blank)
{
    const auto isDigit = [&](size_t i) { return letters[i].character >= '0' && letters[i].character <= '9'; };
    // The range is tested first, because a blank at either end of the text lacks a neighbour. Two
    // blanks in a row do not count, since each has a blank beside it.
    return blank > 0 && blank + 1 < letters.size() && isDigit(blank - 1) && isDigit(blank + 1);
}

float widthOf(const Run& run)
{
    const float width = run.font ? run.font->width(utf8(run.text)) : emojiWidth * static_cast<float>(run.text.size());
    return width * run.look.scale;
}

// Blanks and line breaks are not words. They are remembered in space and newLine and handed to the
// next word that ends. build() moves the words out, so a builder is used once.
class WordBuilder {
public:
    WordBuilder(const Font& font, bool keepsPhrases)
        : font(font)
        , keepsPhrases(keepsPhrases)
    {
    }

    std::vector<Word> build(const std::vector<Letter>& letters)
    {
        for (size_t i = 0; i < letters.size(); ++i) {
            const Letter& letter = letters[i];
            if (letter.character == '\n') {
                endWord();
                // The first break only sets the flag, and a second one before any letter adds an
                // empty word, so "a\n\nb" has three lines. The scale gives the empty line its
                // height. A single break at the end of the text adds no line.
                if (newLine) words.push_back({{}, 0, 0, true, letter.look.scale});
                newLine = true;
                // Blanks before a line break vanish, or they would move on to the first word of
                // the next line.
                space = 0;
            } else if ((letter.character == ' ' && !standsInNumber(letters, i)) || letter.character == '\t') {
                endWord();
                space += font.width(" ") * letter.look.scale;
            } else {
                // In text kept in phrases both rules must agree. The order also matters to
                // endsPhrase(), which looks at the letter behind the one it is given, here the
                // current one.
                if (i > 0 && mayBreakBetween(letters[i - 1].character, letter.character)
                    && (!keepsPhrases || endsPhrase(letters, i - 1)))
                    endWord();
                add(letter);
            }
        }
        endWord();
        return std::move(words);
    }

private:
    void add(const Letter& letter)
    {
        // A null font marks emoji. Other characters become emoji as well if the font found for
        // them lacks them and there is a picture. With neither, they stay with the font.
        const Font* own = Emoji::isEmoji(letter.character) ? nullptr : &font.fontFor(letter.character);
        if (own && !own->has(letter.character) && Emoji::glyph(letter.character)) own = nullptr;
        auto& runs = word.runs;
        if (runs.empty() || runs.back().font != own || runs.back().look != letter.look)
            runs.push_back({{}, own, letter.look, 0});
        runs.back().text.push_back(letter.character);
    }

    void endWord()
    {
        // Several blanks in a row come here without letters. The space and the newLine gathered so
        // far must then be kept for the next word.
        if (word.runs.empty()) return;
        for (Run& run : word.runs) {
            run.width = widthOf(run);
            word.width += run.width;
            word.scale = std::max(word.scale, run.look.scale);
        }
        word.space = std::exchange(space, 0.0f);
        word.newLine = std::exchange(newLine, false);
        words.push_back(std::exchange(word, {}));
    }

    const Font& font;
    bool keepsPhrases;
    std::vector<Word> words;
    Word word;
    float space = 0;
    bool newLine = false;
};

// Cuts a word that is wider than a line.
std::vector<Word> cut(const Word& word, float width)
{
    // The first part takes over the space and the line break of the whole word. Each later part is
    // marked as a new line, so wrap() cannot join it to the one before. All parts keep the scale
    // of the word.
    std::vector<Word> parts{{{}, 0, word.space, word.newLine, word.scale}};
    for (const Run& run : word.runs)
        for (const char32_t character : run.text) {
            Run letter{{character}, run.font, run.look, 0};
            letter.width = widthOf(letter);
            // The test for zero lets a part take its first letter even if that alone is wider than
            // the line. Without it an empty part would be left behind.
            if (parts.back().width > 0 && parts.back().width + letter.width > width)
                parts.push_back({{}, 0, 0, true, word.scale});
            Word& part = parts.back();
            part.width += letter.width;
            if (!part.runs.empty() && part.runs.back().font == run.font && part.runs.back().look == run.look) {
                part.runs.back().text.push_back(character);
                part.runs.back().width += letter.width;
            } else {
                part.runs.push_back(letter);
            }
        }
    return parts;
}

// ---- Lines --------------------------------------------------------------------------------------------------------

struct Line {
    size_t first = 0, count = 0;
    float width = 0, scale = 0;
};

// Puts as many words on each line as will fit. A word wider than the line gets a line to itself,
// so no word is lost at any width.
std::vector<Line> wrap(const std::vector<Word>& words, float width)
{
    std::vector<Line> lines;
    for (size_t i = 0; i < words.size(); ++i) {
        const Word& word = words[i];
        // The small allowance absorbs rounding, so a line that exactly fills the width is not
        // broken.
        const bool fits = !lines.empty() && lines.back().width + word.space + word.width <= width + 0.001f;
        // Beginning at minus the space cancels the space added below. With words 4, 3 and 5 wide,
        // blanks of 1 and a width of 8, the lines become 4 + 1 + 3 = 8 and -1 + 1 + 5 = 5.
        if (lines.empty() || word.newLine || !fits) lines.push_back({i, 0, -word.space, 0});
        Line& line = lines.back();
        ++line.count;
        line.width += word.space + word.width;
        line.scale = std::max(line.scale, word.scale);
    }
    return lines;
}

// As many lines as wrap() makes, but about equally long, so that no single word is left over for the last one.
std::vector<Line> wrapEvenly(const std::vector<Word>& words, float width)
{
    constexpr float closeEnough = 0.25f; // A share of the font size.
    std::vector<Line> lines = wrap(words, width);
    if (lines.size() < 2) return lines;
    // The widest line is a safe upper bound, because wrapping at its width gives the same lines
    // again. The search keeps enough at a width that makes this number of lines. Words 3, 3, 3 and
    // 2 wide with blanks of 1 fill lines of 11 and 2 at a width of 11, and end up as 7 and 6.
    float tooNarrow = 0, enough = std::ranges::max(lines, {}, &Line::width).width;
    while (enough - tooNarrow > closeEnough) {
        const float middle = (tooNarrow + enough) / 2;
        (wrap(words, middle).size() == lines.size() ? enough : tooNarrow) = middle;
    }
    return wrap(words, enough);
}

// Members are initialized in the order of their declaration, and words needs both font and
// letters, so that order must stay. The style is held by reference and has to outlive the setter.
class Setter {
public:
    Setter(const std::string& text, const TextStyle& style, Vector2 box)
        : style(style)
        , font(style.font ? *style.font : *Font::standard())
        , box(box)
        , letters(CodeReader(style.codes).read(characters(text)))
        , words(WordBuilder(font, isJapanese(letters)).build(letters))
    {
    }

    TextLayout set()
    {
        float size = sizeOfLetters();
        // Japanese text is first built from whole phrases. If that makes it too small or a phrase
        // too wide, the words are built again with more places to break, and the size is sought
        // anew because smaller words may allow larger letters.
        if (isJapanese(letters) && !suitsPhrases(size)) {
            words = WordBuilder(font, false).build(letters);
            size = sizeOfLetters();
        }
        const float width = widthAt(size);
        std::vector<Word> cutWords;
        for (const Word& word : words) {
            // Cutting has to wait for the final size, since the width of a line in shares depends
            // on it.
            if (word.width > width)
                std::ranges::move(cut(word, width), std::back_inserter(cutWords));
            else
                cutWords.push_back(word);
        }
        words = std::move(cutWords);
        return place(linesOf(width), size);
    }

private:
    std::vector<Line> linesOf(float width) const
    {
        // Clamped text may lose its last lines, so its lines are filled as far as possible to keep
        // more of it. fits() measures the same lines that set() places.
        const bool isEven = style.align == TextAlign::Center && style.overflow != Overflow::Clamp;
        return isEven ? wrapEvenly(words, width) : wrap(words, width);
    }

    float sizeOfLetters() const { return style.overflow == Overflow::Shrink ? largestFitting() : style.size; }

    // Long phrases in a narrow box are rather divided than made small.
    bool suitsPhrases(float size) const
    {
        const float width = widthAt(size);
        // With a size of 20, phrases are given up below 17. Unless the text shrinks, its size is
        // the one asked for and only the widths matter.
        return size >= 0.85f * style.size
            && std::ranges::all_of(words, [&](const Word& word) { return word.width <= width; });
    }

    // A box 200 wide holds 10 font sizes at size 20 and 20 at size 10. A width of zero or less
    // means no limit, as does Overflow::Line.
    float widthAt(float size) const { return style.overflow == Overflow::Line || box.x <= 0 ? 1e9f : box.x / size; }
    float lineHeight(const Line& line) const
    {
        return (font.ascent() + font.descent()) * style.lineHeight * line.scale;
    }

    bool fits(float size) const
    {
        const float width = widthAt(size);
        // A word too wide for the line counts as not fitting although it could be cut, so
        // shrinking comes before cutting.
        if (std::ranges::any_of(words, [width](const Word& word) { return word.width > width; })) return false;
        if (box.y <= 0) return true;
        float height = 0;
        for (const Line& line : linesOf(width)) height += lineHeight(line) * size;
        return height <= box.y * 1.05f; // the space above the letters may stick out a little
    }

    float largestFitting() const
    {
        if (fits(style.size)) return style.size;
        // Both bounds are whole numbers, or the search would never end.
        float low = std::max(1.0f, std::floor(style.size * smallestShare)), high = std::ceil(style.size);
        // low is returned without a test if nothing larger fits, and set() then cuts the words
        // that are still too wide. From 20 the bounds are 4 and 20; if 13 is the largest that
        // fits, the search tries 12, 16, 14 and 13 and stops with 13 and 14.
        while (high - low > 1) {
            const float middle = std::floor((low + high) / 2);
            (fits(middle) ? low : high) = middle;
        }
        return low;
    }

    TextLayout place(std::vector<Line> lines, float size) const
    {
        const size_t allLines = lines.size();
        if (style.overflow == Overflow::Clamp && box.y > 0) {
            float height = 0;
            size_t count = 0;
            while (count < lines.size() && (height += lineHeight(lines[count]) * size) <= box.y * 1.05f) ++count;
            // At least one line stays even if the box is too low for it. The inner minimum keeps
            // an empty text from gaining a line.
            lines.resize(std::max<size_t>(count, std::min<size_t>(1, lines.size())));
        }
        TextLayout layout;
        layout.fontSize = size;
        layout.isCutOff = lines.size() < allLines;
        layout.lines = static_cast<int>(lines.size());
        for (const Line& line : lines) {
            layout.size.x = std::max(layout.size.x, line.width * size);
            layout.size.y += lineHeight(line) * size;
        }
        float top = layout.size.y;
        for (const Line& line : lines) {
            const float slack = layout.size.x - line.width * size;
            // Lines are aligned with the widest line that is left, not with the box, so placing
            // the whole block is up to the caller.
            const float left = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Right ? slack : slack / 2;
            const float height = lineHeight(line) * size,
                        letters = (font.ascent() + font.descent()) * line.scale * size;
            // The extra line height is halved above and below the letters. With a height of 30,
            // letters 20 high, an ascent of 16 and top at 30, the baseline is at 30 - 5 - 16 = 9.
            placeLine(line, {left, top - (height - letters) / 2 - font.ascent() * line.scale * size}, size, layout);
            top -= height;
        }
        return layout;
    }

    void placeLine(const Line& line, Vector2 pen, float size, TextLayout& layout) const
    {
        for (size_t i = line.first; i < line.first + line.count; ++i) {
            if (i > line.first) pen.x += words[i].space * size;
            for (const Run& run : words[i].runs) {
                // Letters with a color of their own still take the opacity of the style, so they
                // fade together with the rest.
                const Color color = run.look.ownColor ? run.look.color.withAlpha(run.look.color.a * style.color.a)
                                                      : run.look.color * style.color;
                layout.pieces.push_back({utf8(run.text), run.font, size * run.look.scale, color, run.look.underlined,
                    pen.x, pen.y, run.width * size});
                // The width already contains the scale of the look, so only the size is applied
                // here.
                pen.x += run.width * size;
            }
        }
    }

    const TextStyle& style;
    const Font& font;
    Vector2 box;
    std::vector<Letter> letters;
    std::vector<Word> words;
};

// An underline also spans the blank between two underlined words.
float underlineLength(const std::vector<TextLayout::Piece>& pieces, size_t index)
{
    const TextLayout::Piece& piece = pieces[index];
    if (index + 1 == pieces.size()) return piece.width;
    const TextLayout::Piece& next = pieces[index + 1];
    // Pieces of one line get their baseline from the same pen, so comparing the floats exactly is
    // enough to tell lines apart.
    return next.underlined && next.baseline == piece.baseline ? next.x - piece.x : piece.width;
}
}

TextLayout TextLayout::of(const std::string& text, const TextStyle& style, Vector2 box)
{
    return Setter(text, style, box).set();
}

// Wants the style the layout was made with. Only the outline and the size are read from it, as the
// tint is already in the pieces.
void TextLayout::paint(Painter& painter, Vector2 origin, const TextStyle& style) const
{
    const float edge = style.outlineWidth * std::min(1.0f, fontSize / style.size); // it shrinks with the letters
    const auto each = [&](bool outline) {
        for (size_t i = 0; i < pieces.size(); ++i) {
            const Piece& piece = pieces[i];
            const Vector2 pen = origin + Vector2{piece.x, piece.baseline};
            if (!piece.font) {
                // Emoji have no outline and no underline, and take only the opacity from their
                // color.
                if (!outline) painter.emojiLine(characters(piece.text), pen, piece.size, piece.color.a);
                continue;
            }
            const Color color = outline ? style.outline.withAlpha(style.outline.a * piece.color.a) : piece.color;
            painter.letters(piece.text, *piece.font, piece.size, pen, color, outline ? edge : 0);
            if (!piece.underlined) continue;
            const float thickness = piece.size * 0.07f + (outline ? 2 * edge : 0);
            const float y = pen.y - piece.size * 0.12f - thickness / 2;
            painter.fill(Shape::box({pen.x, y, underlineLength(pieces, i), thickness}), color);
        }
    };
    // All outlines come before all letters, or the outline of one piece would cover the edge of
    // its neighbour.
    if (style.outlineWidth > 0 && style.outline.a > 0) each(true);
    each(false);
}

}
