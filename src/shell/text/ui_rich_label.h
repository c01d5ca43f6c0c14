#pragma once

#include "engine/ui/label.h"
#include "shell/text/rich_labels_manager.h"

#include <cmath>

namespace quarrytide {

// A font with a tint that labels take on.
struct RichLabelFont {
    Own<Font> font;
    Color color;
};

// Shows texts with colours, sizes and emoji: "<#ffc4f2><size=115%>Merge :crown: <size=100%><#ffffff> to get :prince:".
class UIRichLabel : public Label {
public:
    std::optional<RichLabelFont> font;
    bool ignoreFontColor = false;

    UIRichLabel()
    {
        style.codes = TextCodes::Rich;
        style.size = 32;
        rewrite = [](const std::string& text) {
            return RichLabelsManager::Instance().emojiDatabase()->replaceEmoji(text);
        };
    }
    int fontSize() const { return static_cast<int>(std::lround(style.size)); } // at most
    void setFontSize(int size) { style.size = static_cast<float>(size); }

protected:
    TextStyle fullStyle() const override
    {
        TextStyle full = Label::fullStyle();
        if (!font) return full;
        if (font->font) full.font = font->font;
        if (!ignoreFontColor) full.color = full.color * font->color;
        return full;
    }
};

}
