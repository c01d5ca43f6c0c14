#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class Sprite;
class UTweenable;
class UTweenManager;

// The pulsing frame on the ground under a selected item: white, or red where the item can't go.
class SelectedTileWidget : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "SelectedTile";
    static void layOut(Ref<SceneObject> root);

    static constexpr int SELECTED_TILE_SIZE = 143; // The side of a cell, seen from above.
    static constexpr Color colorNormalMin{1, 1, 1, 120 / 255.0f}, colorNormalMax{1, 1, 1, 1};
    static constexpr Color colorErrorMin{1, 19 / 255.0f, 0, 120 / 255.0f}, colorErrorMax{1, 19 / 255.0f, 0, 1};
    static constexpr Color transparent{1 / 255.0f, 1 / 255.0f, 1 / 255.0f, 0};

    Ref<Sprite> sprite; // Its width runs along the board's x and its height along the board's y.
    Ref<UTweenable> node;
    Ref<UTweenManager> tween;

    void init();
    void showSelectedTile(bool isError);
    void showColorAnimation(const Color& min, const Color& max);
    void hideWidget();

    void setWidth(int width, MergeSize size, RenderSelfMode mode) override;
    void setHeight(int height, MergeSize size, RenderSelfMode mode) override;
    void setDepth(int depth) override;
};

}
