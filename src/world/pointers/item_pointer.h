#pragma once

#include "board/view/i_cell_pointer.h"
#include "engine/scene/component.h"
#include "runtime/subjects/subject.h"
#include "world/pointers/item_pointer_info.h"

#include <vector>

namespace quarrytide {

class PointerButtonClickHandler;
class Sprite;
class Widget;

// Base of the bubbles above items. It places itself above its item, keeps its depth above the board, and reports a tap
// on its button with the item's point. PointerLayout builds the templates.
class ItemPointer : public Component, public ICellPointer {
public:
    Ref<Sprite> background; // Its height places the pointer.
    Ref<Sprite> backgroundTail; // It may be missing.
    Ref<Sprite> energyIcon; // Stands beside a price and shows this world's energy. It may be missing.
    int extraYOffset = 0;
    Ref<PointerButtonClickHandler> buttonClickHandler; // A pointer without one never reports a tap.
    Ref<SceneObject> buttonCap; // Where a tutorial's arrow points. It may be missing.

    ISubject<MergePoint> onPointerClick() const final { return _onPointerClick; }
    Ref<ISubjectContext> context() const final { return _context; }
    Ref<CellContentRenderer> parent() const final { return _parent; }
    Ref<MergeGameRunner> gameRunner() const final { return _gameRunner; }
    MergePoint cellCoordinates() const final { return _cellCoordinates; }
    void setCellCoordinates(MergePoint point) final { _cellCoordinates = point; }
    CellPointerType pointerType() const final { return _pointerType; }
    void setPointerType(CellPointerType type) final { _pointerType = type; }
    CellPointerSize pointerSize() const final { return _pointerSize; }
    Vector3 initialPos() const final { return _initialPos; }
    void setInitialPos(Vector3 position) final { _initialPos = position; }
    Ref<SceneObject> popUpTransform() const { return object(); }
    const MergeItem& currentItem() const;

    void init(Ref<ISubjectContext> context, Ref<CellContentRenderer> parent, const ItemPointerInfo& info) override;
    void hide() override;
    void show() override;
    void destroy() override;
    // The frame lies at basicDepth + 1 and the widgets of the direct children at basicDepth + 2.
    virtual void setDepth(int basicDepth);
    void initContent(const Own<MergeCellContent>& content) override; // None never replaces a bound content.
    void playAnimation(MergeItemAnimationType type, float delay, BackendTime endTime) override { }
    Task<> playAnimationAsync(MergeItemAnimationType type, float delay, BackendTime endTime) override;

    // Where it may stand instead of sliding down over its item, seen from its usual place. Most have no such place.
    virtual std::vector<Vector2> placesBeside() const { return {}; }
    virtual void pointFrom(Vector2 place) { } // Turns its tip towards the item.

    void updateCoordinates(MergePoint point) final;
    void updatePosition(float parentHeight, Vector3 popUpOffsets, float pointerOffset);
    float getCorrectPopUpHeight(float parentHeight, float yOffsetFromSize) const;
    void updateDepth();
    void triggerClick();

    void destroyed() override;

protected:
    void setPointerSize(CellPointerSize size) { _pointerSize = size; }
    void showWorldEnergy(const Ref<Sprite>& icon) const; // Gives the sprite, if any, this world's picture of energy.

    Own<MergeCellContent> currentContent;
    int savedDepth = 0;

private:
    void initWidgets();

    Subject<MergePoint> _onPointerClick;
    Own<ISubjectContext> _context;
    Ref<CellContentRenderer> _parent;
    Ref<MergeGameRunner> _gameRunner;
    MergePoint _cellCoordinates;
    CellPointerType _pointerType = CellPointerType::None;
    CellPointerSize _pointerSize = CellPointerSize::Big;
    Vector3 _initialPos;
    std::vector<Ref<Widget>> allWidgets;
};

}
