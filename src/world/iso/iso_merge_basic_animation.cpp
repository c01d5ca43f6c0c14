/*
 * Sets up the drawing zones and the table renderer of a world board, works out draw depths and
 * repeats the idle hint. addTo() attaches the component with its helpers, but tiles must be
 * assigned before init(), and mergeRules() and itemsRendering() need init() to have run. Moves and
 * hints share moveId: a waiting hint carries the number it started with and gives up once that
 * number has changed.
 */
#include "world/iso/iso_merge_basic_animation.h"

#include "board/game/merge_game_runner.h"
#include "board/tables/merge_tables_manager.h"
#include "data/translations/translation.h"
#include "engine/core/numbers.h"
#include "engine/scene/scene_tree.h"
#include "engine/ui/panel.h"
#include "runtime/subjects/scene_context.h"
#include "shell/scenes/game_scene.h"
#include "shell/scenes/toasts.h"
#include "shell/tween/tween_manager.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cloud_widget.h"
#include "world/board_view/table_content_renderer.h"
#include "world/board_view/tiles.h"
#include "world/feedback/merge_hint_logic.h"
#include "world/feedback/merge_vibrations.h"
#include "world/iso/z_depth.h"
#include "world/pointers/card_slide.h"

namespace quarrytide {

Ref<IsoMergeBasicAnimation> IsoMergeBasicAnimation::addTo(Ref<SceneObject> object)
{
    const auto view = object->addComponent<IsoMergeBasicAnimation>();
    view->basicAnimationAssets = BasicAnimationAssets::addTo(object);
    view->tweenManager = object->getOrAddComponent<UTweenManager>();
    view->context = object->getOrAddComponent<RootSubjectContext>();
    return view;
}

void IsoMergeBasicAnimation::init(Ref<MergeGameRunner> newGameRunner)
{
    gameRunner = newGameRunner;
    _itemsRendering = MergeTablesManager::Instance().mergeItemsRendering();
    // The list is taken once, so a cloud that joins the scenes later is missing from it.
    cloudWidgets = SceneTree::componentsInScenes<CloudWidget>();
    _contentRenderer = make<TableContentRenderer>(Ref<IRenderingApi>(this), gameRunner, tiles);
    _tableRenderingInfo = {.cellSize = CELL_WIDTH, .itemWidth = CELL_WIDTH, .itemHeight = CELL_HEIGHT};

    // Zones are children of the tiles' object. Dragged items lie one step above OPENED_PANEL_DEPTH
    // and the UI zone one step higher still.
    uiZone = createZone("UIZone", CardSlide::OPENED_PANEL_DEPTH + 2);
    dragZone = createZone("DragZone", CardSlide::OPENED_PANEL_DEPTH + 1);
    flyZone = createZone("FlyZone", 3);
    tilesZone = createZone("TilesZone", 2);
    underCloudZone = createZone("UnderCloudZone", 1);
}

// The zone begins to clip when the camera's input gives it a region.
Ref<Panel> IsoMergeBasicAnimation::createZone(const std::string& name, int depth) const
{
    const auto panel = SceneObject::create("Panel_" + name, tiles->object())->addComponent<Panel>();
    panel->depth = depth;
    return panel;
}

Ref<TableContentRenderer> IsoMergeBasicAnimation::contentRenderer() const
{
    return _contentRenderer;
}

AllMergeItemsRendering& IsoMergeBasicAnimation::itemsRendering() const
{
    return *_itemsRendering;
}

const BasicAnimationAssets& IsoMergeBasicAnimation::animationAssets() const
{
    return *basicAnimationAssets;
}

Ref<ISubjectContext> IsoMergeBasicAnimation::subjectContext() const
{
    return context;
}

MergeRules& IsoMergeBasicAnimation::mergeRules() const
{
    return gameRunner->mergeRules();
}

Ref<CloudWidget> IsoMergeBasicAnimation::getCloudWidget(const std::string& cloudId) const
{
    // A widget may be gone since init() listed it, so it is tested before its id is read. If two
    // share an id, the first wins.
    for (const auto& widget : cloudWidgets)
        if (widget && widget->cloudWidgetId == cloudId) return widget;
    return {};
}

// ---- Toasts -------------------------------------------------------------------------------------------------------

void IsoMergeBasicAnimation::showMessage(const std::string& message, int depth)
{
    GameScene::activeScene()->showToast({.text = message, .displayMode = DisplayMode::OneAtTime, .depth = depth});
}

void IsoMergeBasicAnimation::showNotEnoughSpace(int depth)
{
    showMessage(Translation::_("Not enough space!"), depth);
    MergeVibrations::playVibration(MergeVibrationType::NotEnoughSpace);
}

// ---- The idle hint ------------------------------------------------------------------------------------------------

void IsoMergeBasicAnimation::showHintAfter(float seconds, int hintMoveId)
{
    tweenManager->delayTime(seconds, [view = Ref(this), hintMoveId] {
        if (view) view->showHint(hintMoveId);
    });
}

void IsoMergeBasicAnimation::showHint(int hintMoveId)
{
    // Say a move ends with moveId 7 and starts a wait for 7. A new move makes it 8, so this call
    // returns without starting another wait. A closed board or a cleared runner ends the chain as
    // well. Otherwise the hint repeats every 30 seconds under the same number.
    if (hintMoveId != moveId || !tweenManager || !gameRunner || !gameRunner->isOpen()) return;
    gameRunner->mergeHint->showHint();
    showHintAfter(HINT_INTERVAL, hintMoveId);
}

// ---- Depth --------------------------------------------------------------------------------------------------------

namespace {
std::optional<int> baseDepthOf(ZDepth depth)
{
    switch (depth) {
    case ZDepth::ItemsNormal:
        return 300;
    case ZDepth::FlyingDepth:
        return 500;
    case ZDepth::DraggingDepth:
        return 1000;
    case ZDepth::PreDestroy:
        return 10;
    case ZDepth::BelowNormal:
        return 100;
    case ZDepth::UIDepth:
        return 30000;
    case ZDepth::UIDepthPointers:
        return 40000;
    case ZDepth::UnderClouds:
        return 150;
    }
    return {};
}
}

// What stands higher up on the screen is drawn behind, and of two things side by side the right one.
int IsoMergeBasicAnimation::getBaseDepth(ZDepth depth, Vector2 point) const
{
    const auto base = baseDepthOf(depth);
    if (!base) return 0;
    // ItemsNormal at (0, 0) gives 300 - (100² + 100²) = -19700, and at (0, 2) 300 - (100² + 102²)
    // = -20104. One cell thus outweighs the 200 between BelowNormal and ItemsNormal. The shift
    // keeps both sums from going negative while x and x + y are at least -100; below that, the
    // squares would grow again and reverse the order.
    const float column = point.x + POINTS_SHIFT_FOR_POINT_BASED_DEPTH;
    const float row = point.x + point.y + POINTS_SHIFT_FOR_POINT_BASED_DEPTH;
    return *base - roundToInt(column * column + row * row);
}

Ref<SceneObject> IsoMergeBasicAnimation::getPanel(ZDepth depth) const
{
    switch (depth) {
    case ZDepth::FlyingDepth:
        return flyZone->object();
    case ZDepth::DraggingDepth:
        return dragZone->object();
    case ZDepth::UIDepth:
    case ZDepth::UIDepthPointers:
        return uiZone->object();
    case ZDepth::UnderClouds:
        return underCloudZone->object();
    // ItemsNormal, BelowNormal and PreDestroy share this zone, so only their depth numbers set
    // them apart.
    default:
        return tilesZone->object();
    }
}

}
