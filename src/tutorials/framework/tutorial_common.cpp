/*
 * Supplies a tutorial with overlays, masks, arrows and messages on the HUD, and with ways to block
 * the interface. Overlay widgets hang below one shared root that is made on demand, and the newest
 * mask is remembered for later calls. What is put on screen or switched off is tied to a context,
 * whose end destroys or restores it. The arrows and the continue button are also reported by
 * targets(), from which DeadEndWatch judges whether the player can go on.
 */
#include "tutorials/framework/tutorial_common.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "engine/input/collider.h"
#include "engine/ui/dim_mask.h"
#include "engine/ui/panel.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/messages/tutorial_messages_storage.h"
#include "tutorials/widgets/block_gui.h"
#include "tutorials/widgets/mask_overlay.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/world_icon_storage.h"
#include "world/hud/top_panel.h"

namespace quarrytide {

namespace {
constexpr int OVERLAY_ABOVE_SCENE = 100;
constexpr int UI_ARROW_DEPTH = 99999;

void destroyAtEnd(const Ref<ISubjectContext>& context, Ref<SceneObject> object)
{
    // The object may be gone before the context ends, so the Ref is tested first.
    lifetime(context).registerSubscription([object] {
        if (object) object->destroy();
    });
}

void followEdges(UiRect& rect, const Ref<SceneObject>& target)
{
    rect.anchors.fill(target);
    // The edges are followed every frame, so the rectangle keeps fitting when the target changes
    // its size.
    rect.anchors.update = Anchors::Update::EveryFrame;
}
}

void TutorialCommon::init(Ref<ITutorial> newParent)
{
    parent = newParent;
    // This is null outside a world. The prefabs are read through it, so masks, arrows and messages
    // need an open board.
    gameRunner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
}

const TutorialPrefabs& TutorialCommon::tutorialPrefabs() const
{
    return *gameRunner->worldIconStorage->tutorialPrefabs;
}

// ---- The overlay ----------------------------------------------------------------------------------------------------

Ref<Panel> TutorialCommon::getOverlayRoot(Context context)
{
    // The first caller's context decides how long the root lives, and later contexts are ignored
    // here. If a step's context came first, messages added later would vanish with that step.
    if (overlaysRoot) return overlaysRoot;

    const auto scene = GameScene::activeScene()->object();
    overlaysRoot = SceneObject::create("TutorialOverlaysRoot", scene)->addComponent<Panel>();
    overlaysRoot->depth = GameScene::NextDepth() + OVERLAY_ABOVE_SCENE;
    followEdges(*overlaysRoot, scene);
    destroyAtEnd(context, overlaysRoot->object());
    return overlaysRoot;
}

void TutorialCommon::appendToOverlay(Context context, Ref<Widget> widget)
{
    const auto object = widget->object();
    object->setParent(getOverlayRoot(context)->object());
    // Position and scale are local, so they are set after the widget has its new parent.
    object->setLocalPosition({});
    object->setLocalScale({1, 1, 1});
    widget->depth = std::exchange(nextDepth, nextDepth + DEPTH_STEP);
}

void TutorialCommon::appendMessagesRoot(Context context, const std::string& tutorialID)
{
    const Template storage = tutorialPrefabs().getStorage(tutorialID);
    // A tutorial without a storage of its own simply runs without messages; showNextMessage() then
    // does nothing.
    if (!storage) return;
    const auto root = getOverlayRoot(context)->object();
    _messagesStorage = storage.instantiate<TutorialMessagesStorage>(root);
    followEdges(*_messagesStorage->getWidget(), root);
}

// ---- Masks ----------------------------------------------------------------------------------------------------------

Ref<MaskOverlay> TutorialCommon::appendUIMask(Context context)
{
    const auto mask = appendUIMask(context, getOverlayRoot(context)->object(), false);
    mask->setDepth(-1); // The messages lie above it, also those that were laid out earlier.
    // Callers such as dimScreen() hand this signal out. When the context ends, their listeners are
    // dropped with the mask.
    lifetime(context).registerSubscription([signal = mask->signalOnClick] { signal.RemoveAllListeners(); });
    return mask;
}

Ref<MaskOverlay> TutorialCommon::appendUIMask(Context context, Ref<SceneObject> maskParent, bool disabelCollider)
{
    // The newest mask replaces the remembered one, so getUIMask() and appendSkipLogic() work on
    // whichever was made last.
    maskOverlay = tutorialPrefabs().overlayMaskUI.instantiate<MaskOverlay>(maskParent);
    if (disabelCollider) maskOverlay->object()->component<BoxCollider>()->setEnabled(false);
    destroyAtEnd(context, maskOverlay->object());
    return maskOverlay;
}

Ref<MaskOverlay> TutorialCommon::getUIMask(Context context)
{
    // An existing mask is reused and keeps the lifetime it was made with; the context counts only
    // for a new one.
    return maskOverlay ? maskOverlay : appendUIMask(context);
}

void TutorialCommon::activateClickEaterForUI(Context context)
{
    getUIMask(context)->activateClickEater(context);
}

void TutorialCommon::appendSkipLogic(Context context, std::function<void()> skipMethod)
{
    if (!maskOverlay) return;
    const auto button = tutorialPrefabs().skipButtonOverlay.instantiate<GGButton>(getOverlayRoot(context)->object());
    const Rect masked = maskOverlay->maskRenderer->rect();
    // The button's collider gets the size of the masked area, so a tap on the dimmed screen is
    // enough to skip. The size is read once, when the button is made.
    button->object()->component<BoxCollider>()->size = {masked.width, masked.height};
    button->signalOnClick.AddListener(button, std::move(skipMethod));
}

// ---- Pointing at widgets --------------------------------------------------------------------------------------------

Ref<TutorialArrow> TutorialCommon::appendUIArrowToTarget(
    Context context, Ref<SceneObject> target, Vector3 offset, float rotation, int size)
{
    // An arrow already on the target is reused, even a hidden one. It keeps its own offset, angle,
    // size and lifetime, and the arguments passed here have no effect on it.
    if (const auto present = target->componentInChildren<TutorialArrow>(/* alsoInactive */ true))
        return arrows.emplace_back(present);

    const auto arrow = tutorialPrefabs().uiTutorialArrow.instantiate<TutorialArrow>(target);
    arrow->object()->setLocalPosition(offset);
    gameRunner->mergeMechanics->addOtherActiveArrow(context, arrow);
    arrow->setAngle(rotation);
    arrow->setSize(size);
    arrow->setDepth(UI_ARROW_DEPTH);
    destroyAtEnd(context, arrow->object());
    return arrows.emplace_back(arrow);
}

std::vector<Ref<SceneObject>> TutorialCommon::targets() const
{
    std::vector<Ref<SceneObject>> targets;
    // Destroyed arrows stay in the list as empty Refs and are passed over. An arrow is made as a
    // child of what it points at, so its parent is the target.
    for (const auto& arrow : arrows)
        if (arrow) targets.push_back(arrow->object()->parent());
    // A message with a continue button gives the player something to press even when no arrow is
    // shown.
    if (const auto button = _messagesStorage ? _messagesStorage->continueButton() : nullptr) targets.push_back(button);
    return targets;
}

void TutorialCommon::moveWidgetToTop(Context context, Ref<SceneObject> widget)
{
    const auto scene = as<MergeWorldSceneBase>(GameScene::activeScene());
    if (!scene) return;
    scene->topPanel->requestOnTop(widget);
    lifetime(context).registerSubscription([topPanel = scene->topPanel, runner = gameRunner] {
        // The widgets are put back only while the board is open. The call names no widget, so it
        // isn't limited to the one raised here.
        if (topPanel && runner && runner->isOpen()) topPanel->restoreAllWidgets();
    });
}

// ---- Taking the interface away --------------------------------------------------------------------------------------

Ref<BlockGUI> TutorialCommon::blockUI(Context context, Ref<SceneObject> obj)
{
    return make<BlockGUI>(context, obj);
}

Ref<BlockGUI> TutorialCommon::blockScene(Context context)
{
    return blockUI(context, GameScene::activeScene()->object());
}

void TutorialCommon::disableMainUI(Context context)
{
    // The flag is shared and not counted. When two contexts hide the HUD, the first one to end
    // shows it again.
    TutorialManager::Instance().hideMainUI.setValue(true);
    // enableMainUI() needs no instance, so it can still run when this module is gone.
    lifetime(context).registerSubscription(&enableMainUI);
}

void TutorialCommon::enableMainUI()
{
    TutorialManager::Instance().hideMainUI.setValue(false);
}

}
