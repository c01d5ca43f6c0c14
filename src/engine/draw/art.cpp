#include "engine/draw/art.h"

#include "engine/core/log.h"

#include <unordered_map>

namespace quarrytide {

namespace {
std::unordered_map<std::string, Own<Picture>>& artByName()
{
    static auto& all = *new std::unordered_map<std::string, Own<Picture>>;
    return all;
}

void paintPlaceholder(Painter& painter)
{
    const Rect box = painter.box();
    painter.fill(Shape::box(box), Color::hex(0xff00ff));
    painter.stroke(Shape::box(box), Color::hex(0x202020), box.width * 0.06f);
    painter.fill(Shape::line({0, 0}, {box.width, box.height}, box.width * 0.06f), Color::hex(0x202020));
}
}

void Art::add(const Own<Picture>& picture)
{
    artByName()[picture->name()] = picture;
}

void Art::add(const std::string& name, Vector2 size, Picture::Paint paint)
{
    add(Picture::painted(name, size, std::move(paint)));
}

void Art::addResizing(const std::string& name, Vector2 size, Picture::Paint paint)
{
    add(Picture::resizing(name, size, std::move(paint)));
}

Own<Picture> Art::find(const std::string& name)
{
    const auto place = artByName().find(name);
    return place == artByName().end() ? Own<Picture>() : place->second;
}

Own<Picture> Art::get(const std::string& name)
{
    if (const auto picture = find(name)) return picture;
    logError("There is no picture " + name);
    add(name, {100, 100}, paintPlaceholder);
    return find(name);
}

}
