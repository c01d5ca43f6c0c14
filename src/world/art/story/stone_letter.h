#pragma once

#include "engine/draw/painter.h"

namespace quarrytide {

// A letter of the game's name: a block of sandstone as the masons leave it.
class StoneLetter {
public:
    static std::vector<StoneLetter> gameName(); // They stand on a slight arch.
    static Vector2 arch(float x); // The foot of a letter that stands there.

    void paintShadow(Painter& painter) const; // on what lies behind
    void paintContour(Painter& painter) const;
    void paint(Painter& painter) const;

private:
    using Outline = std::vector<Vector2>;
    struct Cut;
    struct Notch {
        Vector2 at, outwards;
    };
    struct Surface {
        Vector2 slope;
        float ridge = 0; // 1 where the face meets its bevel on the sunny side
    };
    static const Cut cuts[];

    StoneLetter(const Cut& cut, int number, const Transform2& place);
    Outline placed(Outline points) const;
    Surface surfaceAt(Vector2 point) const;
    Color stoneAt(Vector2 inCut) const;
    Color colorAt(Vector2 point) const;

    const Cut& cut;
    int number;
    Transform2 place; // of the cut
    Shape face, contour;
    std::vector<Notch> notches;
};

}
