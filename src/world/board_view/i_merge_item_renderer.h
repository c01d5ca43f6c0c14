#pragma once

#include "board/game/board_fwd.h"
#include "board/view/merge_overlay_type.h"
#include "engine/core/task.h"
#include "engine/core/vector.h"
#include "world/board_view/item_looks.h"
#include "world/board_view/merge_item_animation_type.h"
#include "world/iso/z_depth.h"

#include <vector>

namespace quarrytide {

class IRenderingApi;
class Widget;
struct IdleBehaviourInfo;

// Draws one overlay of an item's view. Derive from SpriteBasedItemRenderer. The view owns its overlays and may drop one
// before its own context ends, so a listener on that context captures a Ref to the overlay, never `this`.
class IMergeItemRenderer : public virtual Object {
public:
    virtual const Own<MergeCellContent>& mergeCellContent() const = 0;
    virtual Ref<MergeGameRunner> gameRunner() const = 0;
    virtual MergeOverlayType overlayType() const = 0;
    virtual bool useUIDepth() const = 0; // The overlay lies above all items, whatever the depth class of its own.
    virtual int savedDepth() const = 0; // The depth number that was applied last.
    virtual const IdleBehaviourInfo* idleBehaviourInfo() const = 0; // None without a content.

    virtual void init(Ref<IRenderingApi> api, Ref<MergeGameRunner> runner, Own<MergeCellContent> content) = 0;
    virtual void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) = 0;
    virtual void updateContent(const Own<MergeCellContent>& content) = 0; // Called at every refresh of the view.
    virtual void destroy() = 0; // Destroys the overlay's scene object.

    virtual void updateSize(RenderSelfMode mode) = 0;
    virtual void setDepth(ZDepth depth, Vector2 point) = 0;
    virtual void setTint(MergeItemTint tint) = 0;
    virtual void setShader(EffectType effect) = 0;

    // Times are in seconds. The task ends with the animation, or at once for one that nobody needs to wait for.
    virtual Task<> playAnimationAsync(float delay, MergeItemAnimationType type) = 0;
    void playAnimationLater(float delay, MergeItemAnimationType type) { forget(playAnimationAsync(delay, type)); }
    virtual void playIdleAnimations() = 0; // Called at every refresh, so a loop must not start twice.
    virtual void stopAnimations() = 0;
    virtual void activateItemTrail(float duration) = 0;

    // The outline through which a tap finds the item.
    virtual void appendFullSizeCollider(const std::vector<Vector2>& path) = 0;
    virtual void updateColliderSorting(int sortingOrder) = 0;
};

}
