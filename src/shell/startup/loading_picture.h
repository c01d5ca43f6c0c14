#pragma once

#include "engine/ui/widget.h"

namespace quarrytide {

// The island that the loading screen shows, on any screen from edge to edge. It ships as a file, because its models
// take longer to render than the first frame may wait. tools/loading-picture renews the file.
class LoadingPicture : public Widget {
public:
    static constexpr auto FILE = "pictures/loading";
    static void readAhead(); // A worker reads the file for the next loading screen that shows, so that no frame has to.

    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    Own<Picture> picture; // in the size of the screen
};

}
