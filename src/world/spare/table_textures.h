#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

namespace quarrytide {

class Picture;

// The two atlases from which MergeTableRenderer builds a flat board, and where their pieces lie. An atlas has five by
// five cells, counted from the bottom left. It shows a board of three by three cells with a hole in the middle.
class TableTextures : public Component {
public:
    static constexpr float TextureSize = 500, Cell = 100, Angle = 44;

    struct TablePiece {
        Rect cellRect; // its place inside a cell
        Rect textureRect; // its place in the atlas
    };
    struct Single {
        TablePiece N, E, W, S;
    };
    struct Corner {
        TablePiece NE, WN, ES, SW;
    };
    struct CornerDouble {
        TablePiece NE, EN, WN, NW, ES, SE, SW, WS;
    };

    static const TablePiece ActiveOdd, ActiveEven, TutorialFill;
    static const Single topBorder; // the middle of an edge
    static const Corner outerAngle, innerBorder;
    static const CornerDouble aBorder, sBorder; // the end of an edge: where the edge turns away, and where it goes on

    Own<Picture> tableSprite, tutorialSprite; // the ground and the mask

    void created() override; // paints the atlases that the layout has not set
};

}
