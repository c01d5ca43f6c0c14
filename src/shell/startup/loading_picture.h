#pragma once

#include "engine/ui/widget.h"

namespace quarrytide {

// The island that the loading screen shows, on any screen from edge to edge. It ships as a file, and so does the game's
// name above it, because both take longer to render than the first frame may wait. tools/loading-picture renews them.
class LoadingPicture : public Widget {
public:
    static constexpr auto FILE = "pictures/loading", NAME_FILE = "pictures/name";
    static Own<Picture> gameName();
    static void readAhead(); // Workers read the files for the next loading screen that shows, so that no frame has to.

    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    Own<Picture> picture; // in the size of the screen
};

}
