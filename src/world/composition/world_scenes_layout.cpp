/*
 * Builds the object trees of the two world scenes, of the plain board scene and of the renderer
 * that shows a world's board. The shared parts are stacked: addBoardScene() gives a scene its
 * camera, panel, loading overlay and toasts, and addWorldScene() adds the HUD, dialogs and
 * snapshot panel. The order matters wherever a later part is handed an earlier one.
 */
#include "board/model/map_info.h"
#include "data/json/json_resource.h"
#include "engine/ui/panel.h"
#include "popups/dialogs/floating_dialog_viewer.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "shell/scenes/loading_overlay_layout.h"
#include "shell/scenes/one_camera.h"
#include "shell/tween/tween_manager.h"
#include "shop/wheel/daily_wheel_auto_update.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/iso_merge_level_scene.h"
#include "world/composition/map_scene.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/merge_world_root.h"
#include "world/composition/second_level_scene.h"
#include "world/composition/snapshot_handler.h"
#include "world/composition/snapshot_panel.h"
#include "world/feedback/local_toast_viewer.h"
#include "world/feedback/scene_fly_animation_viewer.h"
#include "world/feedback/toast_viewer.h"
#include "world/hud/hud_layout.h"
#include "world/iso/board_camera.h"
#include "world/iso/iso_input.h"
#include "world/iso/iso_merge_basic_animation.h"
#include "world/iso/iso_merge_user_input.h"

namespace quarrytide {

namespace {
template <class Scene>
Ref<Scene> addBoardScene(const Ref<SceneObject>& root)
{
    OneCamera::add(root);
    root->addComponent<Panel>();
    const auto scene = root->addComponent<Scene>();
    scene->loading = layOutLoadingOverlay(root);
    scene->toastViewer = ToastViewer::addTo(root);
    scene->localToastViewer = LocalToastViewer::addTo(root);
    return scene;
}

// The two worlds differ here only in the scene type and the music. What just one of them has is
// added by its own layOut() afterwards.
template <class Scene>
Ref<Scene> addWorldScene(const Ref<SceneObject>& root, const AudioClip& music)
{
    const auto scene = addBoardScene<Scene>(root);
    // Only names the template, whose objects come from MergeWorldRenderer::layOut(). The snapshot
    // panel below therefore has no SnapshotHandler yet, and takes no picture until the scene
    // supplies one.
    scene->worldRendererPrefab = Template(MergeWorldRenderer::TEMPLATE);
    scene->Sound_Background = music;
    // Must be set before the floating dialogs and the snapshot panel are added, as both take it as
    // an argument.
    scene->tween = root->template getOrAddComponent<UTweenManager>();
    scene->sceneFlyAnimationViewer = SceneFlyAnimationViewer::addTo(root);
    layOutHud(root, *scene);
    scene->dialogViewerWidget = MainDialogViewer::addTo(root);
    scene->floatingDialogViewer = FloatingDialogViewer::addTo(root, scene->tween);
    scene->snapshotPanel = SnapshotPanel::addTo(root, scene->tween);
    // The panel stops the floating dialogs through this link just before a picture is taken, so it
    // has to be set with the layout.
    scene->snapshotPanel->floatingDialogViewer = scene->floatingDialogViewer;
    return scene;
}
}

void ChooseLevelScene::layOut(Ref<SceneObject> root)
{
    const auto scene = addWorldScene<ChooseLevelScene>(root, "MusicMainWorld");
    // Hangs on the object of uiPanel1, so addWorldScene() must have run first.
    scene->dailyWheelAutoUpdate = DailyWheelAutoUpdate::addTo(scene->uiPanel1->object());
    scene->UIZone = SceneObject::create("UIZone", root)->addComponent<Panel>();
}

void SecondLevelScene::layOut(Ref<SceneObject> root)
{
    addWorldScene<SecondLevelScene>(root, "MusicSecondWorld");
}

void IsoMergeLevelScene::layOut(Ref<SceneObject> root)
{
    const auto scene = addBoardScene<IsoMergeLevelScene>(root);
    const auto map = SceneObject::create("Map", root);
    MapScene::layOut(map, JsonResource::readResourceFromFile<MapInfo>("maps/main"));

    // With no world scene to bring a renderer, the map's own one shows the board.
    const auto world = map->component<MergeWorldRoot>();
    MapScene::addDebugRenderer(*world);
    // The scene borrows the animation and the input from the debug renderer, so these lines have
    // to follow addDebugRenderer().
    scene->mergeAnimation = world->debugRenderer->mergeAnimation;
    scene->mergeAnimation->tiles = world->tiles;
    scene->userInput = world->debugRenderer->userInput;
}

void MergeWorldRenderer::layOut(Ref<SceneObject> root)
{
    root->setLayer(BoardCamera::boardLayer());
    const auto renderer = root->addComponent<MergeWorldRenderer>();
    renderer->isoInput = root->addComponent<IsoInput>();
    renderer->isoInput->_camera = BoardCamera::add(root);
    // Sits on the camera's own object and targets that same camera, so the pictures and the
    // blanking concern the board's camera alone.
    renderer->snapshotHandler = renderer->isoInput->_camera->object()->addComponent<SnapshotHandler>();
    renderer->snapshotHandler->targetCamera = renderer->isoInput->_camera;
    renderer->mergeAnimation = IsoMergeBasicAnimation::addTo(SceneObject::create("BoardView", root));
    renderer->userInput = IsoMergeUserInput::add(root, renderer->isoInput);
}

}
