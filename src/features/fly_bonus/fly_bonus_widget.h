#pragma once

#include "board/game/fly_bonus_type.h"
#include "board/game/i_draggable_widget.h"
#include "engine/draw/shape.h"
#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

#include <map>
#include <string>

namespace quarrytide {

class FlyBonusRenderer;
class IRenderingApi;
class ShapeCollider;
class Sprite;
class StateLayout;
class UTweenable;
struct ExtraObjectInfo;

// The picture of a flying object. The template holds the balloons of all kinds, and init() chooses one.
class FlyBonusWidget final : public Component, public ISpriteBasedWidget, public IDraggableWidget {
public:
    static constexpr auto TEMPLATE = "FlyBonus";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<UTweenable> tweenNode;
    Ref<ShapeCollider> collider;
    std::map<FlyBonusType, Shape> shapes; // What shows of each kind, from the middle of its picture.
    Ref<StateLayout> flyBonusState, flySaleState;
    Ref<Sprite> flyBonusSprite, flyBonusShine;
    Ref<Sprite> itemSprite, balloonSprite, balloonTop; // Of an extra object: its item, its globe and what lifts it.
    Ref<SceneObject> itemSpriteHolder;
    Ref<Sprite> rvBonusitemSprite;
    Ref<Sprite> mainTableEnergyFly, secondTableEnergyFly;

    Ref<FlyBonusRenderer> associatedRenderer;

    void init(FlyBonusType type, const IRenderingApi& api);
    void init(FlyBonusType type, const IRenderingApi& api, const ExtraObjectInfo& info);
    void init(FlyBonusType type, FlySaleType saleType, const std::string& tableId, const IRenderingApi& api);
    void setItemSpriteOffset(float y);

    void setDepth(int depth) override;
    bool setSprite(const Own<Picture>& picture) override;
    void setWidth(int width, MergeSize size, RenderSelfMode mode) override;
    void setHeight(int height, MergeSize size, RenderSelfMode mode) override;
    Own<IDraggableNode> createDraggableNode(Ref<MergeGameRunner> gameRunner) override;

private:
    FlyBonusType flyBonusType = FlyBonusType::FlyBonus;
};

}
