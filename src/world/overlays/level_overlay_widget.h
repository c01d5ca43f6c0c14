#pragma once

#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

#include <functional>
#include <vector>

namespace quarrytide {

class IOrdersController;
class PointerButtonClickHandler;
class Sprite;
struct MergeCellContent;
struct MergeItem;

// The stars of a factory or a mine: a full one for each level reached, and a part of the next one.
class LevelOverlayWidget : public Component, public ISpriteBasedWidget {
public:
    struct Star {
        Ref<Sprite> front; // The filled star. The empty one is its child, and hides with it.
        Ref<Sprite> back;
    };

    static constexpr auto TEMPLATE = "LevelOverlay";
    static void layOut(Ref<SceneObject> root);

    std::vector<Star> stars;
    Ref<PointerButtonClickHandler> button; // It covers the stars, and is off until somebody follows their taps.

    void followTaps(std::function<void()> onTap);
    void initContent(const Own<MergeCellContent>& content);
    void updateContent(const Own<MergeCellContent>& content, const Own<IOrdersController>& controller);
    void updateLevel(IOrdersController& controller, const Own<MergeCellContent>& content);
    static int getLevel(IOrdersController& controller, const Own<MergeCellContent>& content);
    static float getFillAmount(IOrdersController& controller, const Own<MergeCellContent>& content);
    void updatePosition(const MergeItem& item);
    void setActive(bool active);
    void setDepth(int depth) override;
};

}
