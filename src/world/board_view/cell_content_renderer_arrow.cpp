/*
 * Places a hint arrow at an item and adapts it while pointers come and go. createHintArrow makes
 * the arrow with a context of its own, then subscribes an update to the shown pointer, the item's
 * animation flag and the block on arrows. Each update derives a pose from the arrow's type and the
 * shown pointer, then moves, turns and shows or hides the arrow. An update may also destroy the
 * arrow, so code that runs after one must check that it still exists.
 */
#include "world/board_view/cell_content_renderer.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/view/i_rendering_api.h"
#include "engine/input/collider.h"
#include "runtime/subjects/subject_extensions.h"
#include "tutorials/framework/i_tutorial.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/board_view/arrow_type.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/composition/world_icon_storage.h"
#include "world/pointers/card_slide.h"
#include "world/pointers/item_pointer.h"
#include "world/pointers/timer_item_pointer.h"

#include <algorithm>

namespace quarrytide {

// How an arrow follows its item.
struct CellContentRenderer::ArrowRule {
    ArrowType type;
    Ref<TutorialArrow> arrow;
    Vector2 origin;
    std::function<bool()> condition;
    Ref<ITutorial> parent;
};

namespace {
constexpr int hintArrowSize = 100;
constexpr float gapAbovePicture = 5;
constexpr int aboveOwnPointer = 8; // A wide pointer would hide the arrow beside it.

struct ArrowPose {
    // The pose while no pointer is shown: upright, 85 above the origin. An origin of (0, 10) puts
    // the tip at (0, 95).
    Vector2 position{0, 85};
    float angle = 0;
    bool isWanted = true;
};

ArrowPose poseNear(const Ref<ICellPointer>& pointer)
{
    if (pointer->pointerType() == CellPointerType::Timer) {
        const auto timer = as<TimerItemPointer>(pointer);
        return {.isWanted = timer && timer->canShowArrow()};
    }
    // Beside a pointer the arrow moves right and up and tilts. With a small one, an origin of (0,
    // 10) gives the tip (50, 120) at -35.
    if (pointer->pointerSize() == CellPointerSize::Small) return {{50, 110}, -35};
    if (pointer->pointerSize() == CellPointerSize::Big) return {{90, 110}, -45};
    return {};
}

ArrowPose arrowPoseFor(ArrowType type, const Ref<ICellPointer>& shownPointer)
{
    if (!shownPointer) return {};
    // Only ItemAndNearPointer stays visible next to a shown pointer. The other types are hidden
    // until it goes.
    return type == ArrowType::ItemAndNearPointer ? poseNear(shownPointer) : ArrowPose{.isWanted = false};
}

// The offsets suit tall items. High above a low one, the arrow would seem to mean the item behind it.
Vector2 loweredOntoPicture(Vector2 tip, const SceneObject& overlays)
{
    // Inactive overlays are searched too, so a picture that is hidden for now still sets the
    // height.
    const auto outline = overlays.componentInChildren<PolygonCollider>(/* alsoInactive */ true);
    if (!outline) return tip;
    // With an offset of 10 and a highest path point of 40, top is 55. A tip at height 85 drops to
    // 55 and moves to the outline's middle; one at 50 stays put. The path needs at least one
    // point.
    const float top = outline->offset.y + std::ranges::max(outline->path(), {}, &Vector2::y).y + gapAbovePicture;
    return tip.y > top ? Vector2{outline->middle().x, top} : tip;
}

void pointAtButton(const Ref<ItemPointer>& pointer, ITutorial& tutorial, const Ref<ISubjectContext>& context)
{
    if (!pointer) return;
    const auto target = pointer->buttonCap ? pointer->buttonCap : pointer->object();
    tutorial.common().appendUIArrowToTarget(context, target, {-50, 0, 0}, 90, 145);
}
}

Ref<TutorialArrow> CellContentRenderer::createHintArrow(
    ArrowType type, Vector2 offset, std::function<bool()> condition, Ref<ITutorial> parent, bool usePointerOffset)
{
    if (arrowObject) return arrowObject->component<TutorialArrow>();

    // The view must be bound to a cell by now, as the content is read without a check.
    const MergeItem& item = *currentContent->item;
    const Vector2 origin = item.itemCenterPoint + offset + Vector2{0, usePointerOffset ? item.itemPointerYOffset : 0};
    const auto arrow = placeHintArrow(origin);
    // An arrow of type None gets no updates and stays where it was placed.
    if (type != ArrowType::None) followWithHintArrow({type, arrow, origin, std::move(condition), parent});
    // Comes after the subscriptions, so the new arrow's own update hears it too.
    onActivePointerChange.emit();
    return arrow;
}

Ref<TutorialArrow> CellContentRenderer::placeHintArrow(Vector2 position)
{
    arrowContext = SubjectExtensions::createChildContext(context);
    // When the view's subscriptions end, the arrow goes with them, since its context is a child of
    // the view's.
    arrowContext->registerSubscription([view = Ref(this)] {
        if (view) view->destroyHintArrow();
    });

    const auto place = CardSlide::below(object(), this);
    const auto arrow = gameRunner->worldIconStorage->tutorialPrefabs->uiTutorialArrow.instantiate<TutorialArrow>(place);
    arrowObject = arrow->object();
    gameRunner->mergeMechanics->addcellsWithActiveArrow(arrowContext, arrow);
    arrow->lastContentRenderer = this;
    arrowObject->move(position);
    arrow->setSize(hintArrowSize);
    arrow->setDepth(renderingApi()->getBaseDepth(ZDepth::UIDepthPointers, cellCoordinates) + aboveOwnPointer);
    arrow->setAngle(0);
    return arrow;
}

void CellContentRenderer::followWithHintArrow(const ArrowRule& rule)
{
    // The rule is copied into the listener, with Refs to the view and the arrow, so a late event
    // finds them gone and does nothing.
    const auto update = [view = Ref(this), rule] {
        if (view && rule.arrow) view->updateHintArrow(rule);
    };
    // The two flags run the rule at once, and the rule may take the arrow away.
    for (const ISubject<>& trigger : std::initializer_list<ISubject<>>{
             onActivePointerChange, currentContent->isOnAnimation, gameRunner->mergeMechanics->isArrowsBlocked})
        if (rule.arrow) trigger.subscribe(arrowContext, update);
}

void CellContentRenderer::updateHintArrow(const ArrowRule& rule)
{
    // Without a condition the arrow stays. The return is needed because arrowObject is none after
    // the destruction.
    if (rule.type == ArrowType::ItemAndPointer && !_activePointer && rule.condition && rule.condition())
        return destroyHintArrow();
    if (rule.type == ArrowType::ItemAndPointer && rule.parent)
        pointAtButton(as<ItemPointer>(_activePointer), *rule.parent, arrowContext);

    const ArrowPose pose = arrowPoseFor(rule.type, _activePointer);
    const bool isHeldBack =
        currentContent->isOnAnimation.value() || gameRunner->mergeMechanics->isArrowsBlocked.value();
    const Vector2 tip = rule.origin + pose.position;
    // Only the pose without a pointer is lowered; the others are meant to clear the pointer.
    arrowObject->move(_activePointer ? tip : loweredOntoPicture(tip, *widgetRoot->object()));
    rule.arrow->setAngle(pose.angle);
    // Hiding keeps the subscriptions, so a later event can bring the arrow back.
    arrowObject->setActive(pose.isWanted && !isHeldBack);
}

void CellContentRenderer::destroyHintArrow()
{
    if (!arrowObject) return;
    // arrowObject is cleared before the context ends, because ending it calls this method again.
    // That second call then stops at the check above.
    std::exchange(arrowObject, nullptr)->destroy();
    arrowContext->unsubscribeAll();
}

}
