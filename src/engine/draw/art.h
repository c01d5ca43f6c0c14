#pragma once

#include "engine/draw/picture.h"

namespace quarrytide {

// The game's pictures by name. All are drawn from code, on first use.
class Art {
public:
    static void add(const std::string& name, Vector2 size, Picture::Paint paint);
    static void addResizing(const std::string& name, Vector2 size, Picture::Paint paint); // see Picture::resizing
    static void add(const Own<Picture>& picture); // Registers the picture under its own name.

    static Own<Picture> find(const std::string& name); // none when nobody has added it
    // For pictures that have to be there: a missing one stands in the log, once, and is replaced by a loud placeholder.
    static Own<Picture> get(const std::string& name);
    static bool isPlaceholder(const Picture& picture);
};

}
