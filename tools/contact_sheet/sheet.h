#pragma once

#include "engine/draw/picture.h"

namespace quarrytide {

// Chains of pictures with their names, side by side on grass.
class Sheet {
public:
    struct Entry {
        std::string name;
        Own<Picture> picture;
        std::vector<Vector2> ground; // The corners of its footprint, from the picture's bottom left. May be empty.
    };

    void addChain(std::string title, std::vector<Entry> entries);
    Pixels paint(float scale) const; // At a scale of 1, a cell is 200 pixels wide.

private:
    struct Chain {
        std::string title;
        std::vector<Entry> entries;
    };
    std::vector<Chain> chains;
};

}
