#pragma once

#include "engine/core/task.h"
#include "engine/core/vector.h"
#include "engine/scene/component.h"

#include <functional>

namespace quarrytide {

class CellContentRenderer;
class Iso2dTile;
class IsoTransform;
class RootSubjectContext;
class Sprite;
class UTweenable;
class UTweenManager;
class Widget;

// A bobbing arrow that follows an item across the board, and hides when the item is gone.
class IsoTutorialArrow : public Component {
public:
    static constexpr auto TEMPLATE = "IsoTutorialArrow";
    static void layOut(Ref<SceneObject> root);

    static constexpr int ARROW_DEPTH = 15000;

    Ref<UTweenable> node, spriteNode;
    Ref<UTweenManager> tween;
    Ref<Sprite> icon;
    Ref<Widget> root;
    Ref<IsoTransform> isoTransform;
    Ref<Iso2dTile> tile;
    Ref<RootSubjectContext> rootContext;

    // The centre is an offset on the ground, from the item's iso position.
    void initiateArrowForContent(Ref<CellContentRenderer> contentRenderer, Vector2 cellCenter);
    // Glides to another item. The offset counts again from that item's next move on.
    Task<> changeCellContent(Ref<CellContentRenderer> contentRenderer);
    void updatePosition(Vector3 newIsoPos);

    void setHideCondition(std::function<bool()> condition); // It is asked in every frame.
    void checkConditions();
    void hide();
    void show(); // Only while the item is there.
    void moveUpNDown();

    void start() override;
    void everyFrame() override;

private:
    bool hasItem() const;
    void followItem();

    Ref<CellContentRenderer> lastContentRenderer;
    std::function<bool()> shouldHideArrow;
    Vector2 cellCenterOffset;
    bool arrowAssigned = false;
};

}
