#pragma once

#include "engine/core/vector.h"
#include "tutorials/framework/i_tutorial_module.h"

#include <functional>

namespace quarrytide {

class BlockGUI;
class ISubjectContext;
class MaskOverlay;
class MergeGameRunner;
class Panel;
class SceneObject;
class Template;
class TutorialArrow;
class TutorialMessagesStorage;
template <class T>
class TutorialObjectHolder;
class Widget;
struct TutorialPrefabs;

// What a tutorial puts over the HUD and over pop-ups: masks, arrows and messages. Each lasts until the context that is
// given for it ends. The templates are those of the world in which the tutorial runs.
class TutorialCommon final : public ITutorialModule {
public:
    using Context = Ref<ISubjectContext>;

    void init(Ref<ITutorial> newParent) override;

    // ---- The overlay ----

    // A panel above everything that was open at the first call. It goes with that call's context.
    Ref<Panel> getOverlayRoot(Context context);
    void appendToOverlay(Context context, Ref<Widget> widget); // Moves the widget there, above the earlier ones.

    // Fills the slot at its first use. The holder's header defines this.
    template <class T>
    TutorialObjectHolder<T>& lazyInit(Own<TutorialObjectHolder<T>>& holder, const Template& prefab);

    void appendMessagesRoot(Context context, const std::string& tutorialID);
    Ref<TutorialMessagesStorage> messagesStorage() const { return _messagesStorage; } // None until it is appended.

    // ---- Masks. A new one dims the whole screen and has no window. ----

    Ref<MaskOverlay> appendUIMask(Context context);
    // A mask inside something else, such as a pop-up. Without its collider it lets all taps through.
    Ref<MaskOverlay> appendUIMask(Context context, Ref<SceneObject> maskParent, bool disabelCollider);
    Ref<MaskOverlay> getUIMask(Context context); // The mask that was added last, or a new one.
    void activateClickEaterForUI(Context context); // The mask takes the taps inside its window too.
    // Makes all of the mask a skip button. Does nothing without a mask.
    void appendSkipLogic(Context context, std::function<void()> skipMethod);

    // ---- Pointing at widgets ----

    // The tip lies at the offset from the target. At rotation 0 the arrow points down, at 90 to the right. A target
    // that has an arrow keeps it as it is.
    Ref<TutorialArrow> appendUIArrowToTarget(
        Context context, Ref<SceneObject> target, Vector3 offset, float rotation, int size);
    void moveWidgetToTop(Context context, Ref<SceneObject> widget); // A lifted widget takes no taps.
    std::vector<Ref<SceneObject>> targets() const; // What the arrows point at, and the message's "Continue".

    // ---- Taking the interface away ----

    Ref<BlockGUI> blockUI(Context context, Ref<SceneObject> obj);
    Ref<BlockGUI> blockScene(Context context);
    void disableMainUI(Context context); // Fades the HUD out.
    static void enableMainUI();

private:
    static constexpr int DEPTH_STEP = 10;

    const TutorialPrefabs& tutorialPrefabs() const;

    Ref<ITutorial> parent;
    Ref<MergeGameRunner> gameRunner;
    Ref<TutorialMessagesStorage> _messagesStorage;
    Ref<Panel> overlaysRoot;
    Ref<MaskOverlay> maskOverlay;
    std::vector<Ref<TutorialArrow>> arrows; // Those that have gone read as none.
    int nextDepth = DEPTH_STEP;
};

}
