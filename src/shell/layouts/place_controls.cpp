/*
 * Builds the composite controls of a Place: progress bar, text field, counter, rays and scrolling
 * lists. Most follow one pattern: a picture or widget fills the place, parts are laid out on it
 * with within(), and a component is added that is told about them. list() and strip() share
 * scrolling(), which differs by direction alone. Rows are added to the returned table afterwards,
 * and refresh() then brings the view up to date.
 */
#include "data/translations/translation.h"
#include "engine/input/collider.h"
#include "engine/ui/text_input.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/place.h"

namespace quarrytide {

Ref<ProgressBar> Place::bar(unsigned color) const
{
    const auto back = picture(StockArt::inset());
    const auto fill = within(back).picture(StockArt::barFill(color));
    fill->object()->setName("Bar");
    // The component sits on the fill, so the returned object is a child of the inset background.
    // To hide or move the whole bar, use its parent.
    return fill->object()->addComponent<ProgressBar>();
}

Ref<TextInput> Place::textField(const LayoutText& hint) const
{
    const auto field = picture(StockArt::inset(0xfff6e6));
    field->object()->setName("TextField");
    const auto text = within(field).inset(26, 8).label("", {.size = 38, .align = TextAlign::Left});
    const auto input = field->object()->addComponent<TextInput>();
    input->label = text->uilabel();
    // A key is translated here, once, when the field is built.
    input->hint = hint.isKey ? Translation::_(hint.text) : hint.text;
    return input;
}

CounterParts Place::counter(const std::string& glyph) const
{
    CounterParts parts;
    parts.plate = picture(StockArt::darkPlate());
    parts.plate->object()->setName("Counter");
    Place inside = within(parts.plate);
    const float size = area.height * 1.3f;
    // The icon is larger than its square and sticks out of the plate: at a height of 60 it is 78,
    // so 9 units on each side.
    parts.icon = inside.left(area.height).middle(size, size).emoji(glyph);
    parts.amount =
        inside.inset(12, 6).label("0", {.size = area.height * 0.6f, .color = CandyLabel::LabelColor::SceneLabelColor});
    return parts;
}

void Place::shine(unsigned color) const
{
    const float size = std::max(area.width, area.height);
    // The glow is added first so that it lies below the rays.
    middle(size * 0.8f, size * 0.8f).picture(StockArt::glow(color));
    // Turning sits on the rays alone. The square place lets them turn without a change in
    // proportions.
    middle(size, size).picture(StockArt::rays(color))->object()->addComponent<Turning>();
}

// ---- Lists ----------------------------------------------------------------------------------------------------------

ListParts Place::scrolling(bool sideways) const
{
    const auto ground = widget<Widget>("List"); // takes the drags that miss the rows
    const auto window = SceneObject::create("Window", ground->object());
    // The window sleeps while its panel, view and table are put together, and wakes at the end
    // with the fields set.
    window->setActive(false);
    const auto panel = window->addComponent<Panel>();
    panel->clips = true;
    panel->clipSize = {area.width, area.height};
    // No wider than the padding, or the first row would fade as well.
    panel->clipSoftness = sideways ? Vector2{8, 0} : Vector2{0, 8};
    window->addComponent<PanelInFront>();

    ListParts list;
    list.view = window->addComponent<ScrollView>();
    list.view->movesX = sideways;
    list.view->movesY = !sideways;
    list.view->contentPivot = sideways ? Pivot::Left : Pivot::Top;
    ground->object()->addComponent<BoxCollider>()->size = {area.width, area.height};
    // The ground's collider fills the whole place and passes drags to the view, so a short list
    // can be dragged by its empty part too.
    ground->object()->addComponent<DragScroll>()->view = list.view;

    list.table = SceneObject::create("Rows", window)->addComponent<Table>();
    list.table->columns = sideways ? 0 : 1;
    list.table->pivot = sideways ? Pivot::Left : Pivot::Top;
    list.table->padding = sideways ? Vector2{8, 0} : Vector2{0, 6};
    // Window and Rows were created directly, without the layer that Place::object() gives, so this
    // has to follow their creation.
    ground->object()->setLayer(parent->layer(), true);
    window->setActive(true);
    return list;
}

ListParts Place::list() const
{
    return scrolling(false);
}

ListParts Place::strip() const
{
    return scrolling(true);
}

void ListParts::refresh() const
{
    // The order matters: rows need their places before the view deals with their colliders and
    // goes back to the beginning.
    table->reposition();
    view->dragColliders(table->object());
    view->reset();
}

}
