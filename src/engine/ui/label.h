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
    TextStyle style; // The style's colour is ignored: the widget's colour is used.
    bool widthFollowsText = false; // The text stays on one line, and the widget becomes as wide as it.
    bool heightFollowsText = false; // The text wraps to the widget's width, and the widget becomes as high as it.
    bool keepsFontSize = false; // The font size that fitted the first text is kept for later ones.
    std::function<std::string(const std::string&)> rewrite; // When set, it turns `text` into the text that is shown.

    Vector2 printedSize(); // The size of the text after wrapping and shrinking, in the object's units.
    Rect printedRect(); // Where that text stands, in the object's own units.
    float printedFontSize();
    bool isCutOff(); // Some of its lines don't fit and are left out.
    const class TextPicture& printed(); // That text as it is painted.

    void layOut() override;
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

protected:
    virtual TextStyle fullStyle() const; // the style in which it is printed

private:
    Own<class TextPicture> shown;
    std::optional<std::string> rewrittenText; // The input from which `rewritten` was made.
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
    float margin = 0; // The room around the text for outlines and overhanging glyphs.

    bool isOf(const std::string& otherText, const TextStyle& otherStyle, Vector2 otherBox) const
    {
        return text == otherText && box == otherBox && style == otherStyle;
    }
};

}
