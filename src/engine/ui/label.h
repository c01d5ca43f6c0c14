#pragma once

#include "engine/draw/text.h"
#include "engine/ui/widget.h"

#include <functional>
#include <optional>

namespace quarrytide {

// Shows a text, wrapped and fitted into the widget's size. See TextCodes for the codes that it understands.
class Label : public Widget {
public:
    std::string text;
    TextStyle style; // its color is the widget's
    bool widthFollowsText = false; // one line, as wide as it comes out
    bool heightFollowsText = false; // wrapped to the width
    bool keepsFontSize = false; // the size found for the first text stays for later ones
    std::function<std::string(const std::string&)> rewrite; // what is shown in place of the text

    Vector2 printedSize(); // of the text as it stands now, wrapped and shrunk
    Rect printedRect(); // Where that text stands, in the object's own units.
    float printedFontSize();
    bool isCutOff(); // Some of its lines don't fit and are left out.

    void layOut() override;
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

protected:
    virtual TextStyle fullStyle() const; // the style in which it is printed

private:
    const class TextPicture& printed();

    Own<class TextPicture> shown;
    std::optional<std::string> rewrittenText; // what the last rewriting began with
    std::string rewritten;
    float frozenSize = 0;
};

// A laid-out text as a picture, shared by all labels that show the same.
class TextPicture {
public:
    static Own<TextPicture> of(const std::string& text, const TextStyle& style, Vector2 box);

    std::string text;
    TextStyle style;
    Vector2 box;
    TextLayout layout;
    Own<Picture> picture;
    float margin = 0; // around the block, for outlines and what hangs over

    bool isOf(const std::string& otherText, const TextStyle& otherStyle, Vector2 otherBox) const
    {
        return text == otherText && box == otherBox && style == otherStyle;
    }
};

}
