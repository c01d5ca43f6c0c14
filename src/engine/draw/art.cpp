/*
 * Keeps the program's pictures in one table by name. The variants of add() end in the one that
 * takes a finished picture, where a later picture replaces an earlier one of the same name. get()
 * puts a placeholder into that table for a missing name, so the next lookup finds it like any
 * other picture.
 */
#include "engine/draw/art.h"

#include "engine/core/log.h"

#include <algorithm>
#include <mutex>
#include <unordered_map>

namespace quarrytide {

namespace {
struct Collection {
    std::mutex mutex; // painters look up pictures, too
    std::unordered_map<std::string, Own<Picture>> byName;
    // Holding them here keeps their addresses taken, so isPlaceholder() can't mistake a later
    // picture for one of them.
    std::vector<Own<Picture>> placeholders;
};
Collection& collection()
{
    // It is never deleted, so lookups still work while other statics are destroyed at exit.
    static auto& all = *new Collection;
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
    const std::scoped_lock lock(collection().mutex);
    collection().byName[picture->name()] = picture;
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
    const std::scoped_lock lock(collection().mutex);
    const auto place = collection().byName.find(name);
    return place == collection().byName.end() ? Own<Picture>() : place->second;
}

Own<Picture> Art::get(const std::string& name)
{
    if (const auto picture = find(name)) return picture;
    logError("There is no picture " + name);
    const auto placeholder = Picture::painted(name, {100, 100}, paintPlaceholder);
    // add() locks the mutex itself, so this call has to come before the lock below: one thread
    // can't lock a std::mutex twice.
    add(placeholder);
    const std::scoped_lock lock(collection().mutex);
    return collection().placeholders.emplace_back(placeholder);
}

bool Art::isPlaceholder(const Picture& picture)
{
    const std::scoped_lock lock(collection().mutex);
    return std::ranges::any_of(collection().placeholders, [&](const auto& known) { return known.get() == &picture; });
}

}
