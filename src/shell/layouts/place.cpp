/*
 * Divides a rectangle on a scene object and fills the parts with widgets. The four cutting methods
 * return a strip and shrink the place they are called on, so the order of the cuts decides the
 * layout; column(), row(), inset() and middle() leave it as it is. Filling goes through object(),
 * which creates a child in the centre of the area; picture() builds on that, and the buttons build
 * on picture(). To lay something out on a new widget, within() changes to that widget's own units.
 */
#include "shell/layouts/place.h"

#include "shell/layouts/glyphs.h"
#include "shell/layouts/price_sign.h"

namespace quarrytide {

// ---- Dividing -------------------------------------------------------------------------------------------------------

Place Place::top(float height, float gap)
{
    // The y axis points up, so the top strip starts at the upper edge minus its height. The place
    // itself keeps its y and just gets lower.
    const Place cut(parent, {area.x, area.y + area.height - height, area.width, height});
    area.height -= height + gap;
    return cut;
}

Place Place::bottom(float height, float gap)
{
    const Place cut(parent, {area.x, area.y, area.width, height});
    // The lower edge moves up as well as the height shrinking. After bottom(120, 16) on a place at
    // y 0 with height 500, the rest starts at 136 and is 364 high.
    area.y += height + gap;
    area.height -= height + gap;
    return cut;
}

Place Place::left(float width, float gap)
{
    const Place cut(parent, {area.x, area.y, width, area.height});
    area.x += width + gap;
    area.width -= width + gap;
    return cut;
}

Place Place::right(float width, float gap)
{
    const Place cut(parent, {area.x + area.width - width, area.y, width, area.height});
    area.width -= width + gap;
    return cut;
}

Place Place::column(int index, int count, float gap) const
{
    // The gaps lie between the columns and not outside them. A width of 424 with two columns and a
    // gap of 24 gives 200 each, and the second starts 224 to the right. The count must not be
    // zero.
    const float width = (area.width - gap * static_cast<float>(count - 1)) / static_cast<float>(count);
    return {parent, {area.x + static_cast<float>(index) * (width + gap), area.y, width, area.height}};
}

Place Place::row(int index, int count, float gap) const
{
    const float height = (area.height - gap * static_cast<float>(count - 1)) / static_cast<float>(count);
    // The index is turned round because y points up: row 0 of two is one row and one gap above the
    // lower edge.
    return {parent, {area.x, area.y + static_cast<float>(count - 1 - index) * (height + gap), area.width, height}};
}

Place Place::inset(float sides, float ends) const
{
    return {parent, {area.x + sides, area.y + ends, area.width - 2 * sides, area.height - 2 * ends}};
}

Place Place::middle(float width, float height) const
{
    const Vector2 centre = area.centre();
    return {parent, {centre.x - width / 2, centre.y - height / 2, width, height}};
}

// ---- Filling --------------------------------------------------------------------------------------------------------

Ref<SceneObject> Place::object(const std::string& name) const
{
    const auto made = SceneObject::create(name, parent);
    made->setLayer(parent->layer());
    // The object's origin lies in the middle of the area, so its children count their positions
    // from there.
    made->move(area.centre());
    return made;
}

Ref<Sprite> Place::picture(const Own<Picture>& picture) const
{
    const auto sprite = widget<Sprite>("Picture");
    sprite->picture = picture;
    // Frames that fit any size may stretch; other pictures keep their proportions.
    sprite->fixedAspect = !picture->fitsAnySize();
    return sprite;
}

Place Place::plate(unsigned color) const
{
    const auto plate = picture(StockArt::plate(color));
    plate->object()->setName("Plate");
    return within(plate).inset(14);
}

namespace {
// Lets an object sleep while its parts are put together, for layouts that build in a living scene.
class Asleep {
public:
    explicit Asleep(Ref<SceneObject> object)
        : object(std::move(object))
    {
        // Needs this->, since the parameter of the same name has already been moved from.
        this->object->setActive(false);
    }
    // Wakes the object when the scope ends, after the return value is made, so the guard has to be
    // a named local and not a temporary.
    ~Asleep() { object->setActive(true); }

private:
    Ref<SceneObject> object;
};
}

Ref<CandyLabel> Place::label(const LayoutText& text, const TextLook& look) const
{
    const auto shown = widget<Label>("Label");
    // The component below is added before its text and its key flag are set. The object sleeps
    // until both are there.
    const Asleep sleep(shown->object());
    shown->style.size = look.size;
    shown->style.align = look.align;
    const auto label = shown->object()->addComponent<CandyLabel>();
    label->labelText = text.text;
    // Just a text made from a key is looked up; a plain string is shown unchanged.
    label->translateLabel = text.isKey;
    label->wear(look.color);
    return label;
}

// ---- Buttons --------------------------------------------------------------------------------------------------------

namespace {
// The part of a button above its foot, where everything stands.
Place faceOf(const Ref<Sprite>& body)
{
    Place face = Place::within(body);
    // The strips that these two calls return are dropped on purpose. They are called to shrink the
    // face.
    face.bottom(17);
    face.top(3);
    return face;
}

template <class T>
Ref<T> clickable(const Ref<Sprite>& body, const std::string& name)
{
    const auto object = body->object();
    object->setName(name);
    object->addComponent<Button>();
    const auto button = object->addComponent<T>();
    button->onClickSound = "SoundButtonClick";
    return button;
}

// It already stands where its anchors want it: they do nothing while a parent has yet to grow.
Ref<Label> addCaption(const Ref<Widget>& face)
{
    constexpr float margin = 24;
    const auto label = Place::within(face).inset(margin, 0).widget<Label>("Caption");
    // Filling the face and then moving the sides in by the margin matches the inset above, so the
    // caption keeps its place when the button changes size.
    label->anchors.fill(face->object());
    label->anchors.left.offset = margin;
    label->anchors.right.offset = -margin;
    return label;
}
}

Ref<CandyButton> Place::button(const LayoutText& caption, const ButtonLook& look) const
{
    const auto body = picture(StockArt::button(look.color));
    const Asleep sleep(body->object());
    // The object is named after the untranslated key, so the name is the same in any language.
    const auto button = clickable<CandyButton>(body, caption.text.empty() ? "Button" : caption.text);
    const auto label = addCaption(faceOf(body).widget<Widget>("Face"));
    label->style.size = look.size;
    label->style.outline = Color::hex(Palette::night);
    // The outline grows with the font: 4 units at the standard size of 44.
    label->style.outlineWidth = look.size / 11;
    if (!look.icon.empty()) // The icon stays beside the first word.
        label->rewrite = [icon = look.icon](const std::string& text) { return icon + "\u00a0" + text; };
    button->background = body;
    button->label = label;
    button->labelText = caption.text;
    button->translateLabel = caption.isKey;
    return button;
}

Ref<CandyButton> Place::amountButton(const std::string& glyph, CandyButton::Style style, unsigned color) const
{
    // The empty caption leaves the text to be set later. button() names the object "Button" for
    // it, which is changed below.
    const auto button = this->button("", {.color = color});
    // A button 100 high gets a sign of 60, and one 120 high would get 72 but is held to 70.
    const float size = std::min(70.0f, area.height * 0.6f);
    // The caption's parent is the face, so the sign is centred on the part above the foot and
    // becomes a sibling of the caption.
    const Place face(button->label->object()->parent(), {-size / 2, -size / 2, size, size});
    button->object()->setName("Price");
    button->leftIconPlace = face.picture(priceSign(glyph));
    button->buttonStyle = style;
    return button;
}

Ref<CandyButton> Place::coinsButton() const
{
    return amountButton(Glyphs::coins, CandyButton::Style::CoinsOnly, Palette::green);
}

Ref<CandyButton> Place::crystalsButton() const
{
    return amountButton("💎", CandyButton::Style::CrystalsOnly, Palette::blue);
}

Ref<CandyButton> Place::moneyButton() const
{
    return button("", {.color = Palette::orange});
}

Ref<CandyButton> Place::videoButton(const LayoutText& caption) const
{
    return button(caption, {.color = Palette::violet, .icon = "🎬"});
}

Ref<GGButton> Place::roundButton(const Own<Picture>& sign, unsigned color) const
{
    const auto body = picture(StockArt::roundButton(color));
    const float size = std::min(area.width, area.height) * 0.58f;
    // The sign is a child of the body and moves with it. Its size follows the shorter side, so it
    // fits a place that isn't square.
    const auto icon = within(body).middle(size, size).picture(sign);
    icon->object()->move({0, area.height * 0.035f}); // the face lies above the foot
    return clickable<GGButton>(body, "RoundButton");
}

}
