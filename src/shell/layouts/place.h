#pragma once

#include "engine/ui/progress_bar.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/stock_art.h"
#include "engine/ui/table.h"
#include "shell/layouts/layout_text.h"
#include "shell/widgets/candy_button.h"

#include <cmath>

namespace quarrytide {

class TextInput;

// How a text looks in a layout.
struct TextLook {
    float size = 36; // The largest font size. A text that doesn't fit shrinks.
    CandyLabel::LabelColor color = CandyLabel::LabelColor::PopUpLabelColor;
    TextAlign align = TextAlign::Center;
};

// How a button looks. Colors tell what it costs: green is free or coins, blue crystals, orange money, violet a video.
struct ButtonLook {
    unsigned color = Palette::green;
    std::string icon; // an emoji before the caption
    float size = 44; // The caption's largest font size.
};

// An amount beside its sign, on a dark plate.
struct CounterParts {
    Ref<Sprite> plate, icon;
    Ref<CandyLabel> amount;
};

// Rows or cards that the player scrolls through. What is added below the table's object gets its place from
// table->reposition(); then view->reset() shows the beginning.
struct ListParts {
    Ref<ScrollView> view;
    Ref<Table> table;
    void refresh() const;
};

// A rectangle on a scene object that a layout divides and fills. top(), bottom(), left() and right() cut a part off,
// and the place keeps the rest. The methods further down put something into all of it. Mark a text as _("Text") to
// have it translated. What is added later lies above.
//
//     const Place buttons = inside.bottom(120);
//     popUp->label = inside.label(_("Do you like the game?"))->uilabel();
//     popUp->yesButton = buttons.column(0, 2).button(_("Yes"));
//     popUp->noButton = buttons.column(1, 2).button(_("No"), {.color = Palette::red});
class Place {
public:
    Place(Ref<SceneObject> parent, const Rect& area)
        : parent(std::move(parent))
        , area(area)
    {
    }
    static Place within(const Ref<Widget>& widget) { return {widget->object(), widget->rect()}; }

    Ref<SceneObject> parent;
    Rect area; // in the parent's units

    // Dividing
    Place top(float height, float gap = 0);
    Place bottom(float height, float gap = 0);
    Place left(float width, float gap = 0);
    Place right(float width, float gap = 0);
    // One of `count` columns of equal width, counted from the left.
    Place column(int index, int count, float gap = 24) const;
    Place row(int index, int count, float gap = 16) const; // One of `count` rows of equal height, counted from the top.
    Place inset(float sides, float ends) const;
    Place inset(float margin) const { return inset(margin, margin); }
    Place middle(float width, float height) const; // A place of this size in the centre of this one.

    // Filling
    Ref<SceneObject> object(const std::string& name) const; // Creates an empty scene object in the centre.
    template <class T>
    Ref<T> widget(const std::string& name) const;
    // An icon keeps its proportions, and a frame stretches to fill the place.
    Ref<Sprite> picture(const Own<Picture>& picture) const;
    Ref<Sprite> emoji(const std::string& glyph) const { return picture(StockArt::emoji(glyph)); }
    // Adds the background of a card or a row, and returns the room on it.
    Place plate(unsigned color = Palette::sand) const;
    Ref<CandyLabel> label(const LayoutText& text, const TextLook& look = {}) const;

    // A button is named after its caption in English, and one for coins or crystals "Price". Tests find it by that.
    Ref<CandyButton> button(const LayoutText& caption, const ButtonLook& look = {}) const;
    Ref<CandyButton> coinsButton() const; // Shows the amount that setCoinsQuantity() sets.
    Ref<CandyButton> crystalsButton() const;
    Ref<CandyButton> moneyButton() const; // Shows the price that setButtonText() sets.
    Ref<CandyButton> videoButton(const LayoutText& caption) const;
    Ref<GGButton> roundButton(const Own<Picture>& sign, unsigned color = Palette::blue) const;

    Ref<ProgressBar> bar(unsigned color = Palette::green) const;
    Ref<TextInput> textField(const LayoutText& hint) const;
    CounterParts counter(const std::string& glyph) const;
    ListParts list() const; // A list that scrolls vertically.
    ListParts strip() const; // A list that scrolls horizontally.
    void shine(unsigned color = 0xfff0a0) const; // Adds rays that turn behind a prize.

private:
    ListParts scrolling(bool sideways) const;
    Ref<CandyButton> amountButton(const std::string& glyph, CandyButton::Style style, unsigned color) const;
};

template <class T>
Ref<T> Place::widget(const std::string& name) const
{
    const auto made = object(name)->addComponent<T>();
    made->setSize(static_cast<int>(std::lround(area.width)), static_cast<int>(std::lround(area.height)));
    return made;
}

}
