#pragma once

#include "board/model/merge_size.h"
#include "engine/core/object.h"
#include "world/board_view/item_looks.h"

namespace quarrytide {

class Picture;
struct SpriteShader;

// The scene component of an overlay. Most overlays keep the size and the look of their template, and only place their
// parts by the depth.
class ISpriteBasedWidget : public virtual Object {
public:
    virtual void setWidth(int width, MergeSize size, RenderSelfMode mode) { }
    virtual void setHeight(int height, MergeSize size, RenderSelfMode mode) { }
    virtual void setDepth(int depth) = 0;
    virtual void setShader(const SpriteShader& shader) { }
    virtual bool setSprite(const Own<Picture>& picture) { return false; } // True when the picture has changed.
};

}
