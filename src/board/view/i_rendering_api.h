#pragma once

#include "board/game/board_fwd.h"
#include "engine/scene/scenes.h"

namespace quarrytide {

class AllMergeItemsRendering;
class BasicAnimationAssets;
class CloudWidget;
class IMergeScene;
class UTweenManager;
struct TableRenderingInfo;
enum class ZDepth;

// What the world scene offers to everything that draws on its board.
class IRenderingApi : public virtual Object {
public:
    virtual AllMergeItemsRendering& itemsRendering() const = 0;
    virtual const TableRenderingInfo& tableRenderingInfo() const = 0;
    virtual const BasicAnimationAssets& animationAssets() const = 0;
    virtual Ref<ISubjectContext> subjectContext() const = 0;
    virtual MergeRules& mergeRules() const = 0;
    virtual Ref<IMergeScene> parentScene() const = 0;
    virtual Ref<UTweenManager> tween() const = 0;
    virtual Ref<CloudWidget> getCloudWidget(const std::string& cloudId) const = 0;

    // Toasts, one at a time. The message is translated already.
    virtual void showMessage(const std::string& message, int depth) = 0;
    virtual void showNotEnoughSpace(int depth) = 0;

    // The end of a move starts the wait for the idle hint, and the start of the next one cancels it.
    virtual void onMoveStart() = 0;
    virtual void onMoveEnd() = 0;
    virtual void showHintImmediately() = 0;

    virtual int getBaseDepth(ZDepth depth, Vector2 point) const = 0;
    virtual Ref<SceneObject> getPanel(ZDepth depth) const = 0;

    template <class T>
    Ref<T> placePrefab(Ref<SceneObject> parent, const Template& prefab) const
    {
        return prefab.instantiate<T>(parent);
    }
    template <class T>
    Ref<T> placePrefab(const Template& prefab, ZDepth zone) const
    {
        return placePrefab<T>(getPanel(zone), prefab);
    }
};

}
