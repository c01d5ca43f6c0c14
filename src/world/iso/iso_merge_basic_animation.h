#pragma once

#include "board/view/i_basic_animation_api.h"
#include "board/view/i_rendering_api.h"
#include "world/board_view/table_rendering_info.h"

namespace quarrytide {

class Panel;
class RootSubjectContext;
class Tiles;

// The root of a world scene's board view. It keeps the registry of views and the four zones in which they are drawn,
// says how deep each of them lies, and times the idle hint. The scene takes it through its life:
//
//     view = IsoMergeBasicAnimation::addTo(object);
//     view->tiles = worldRoot->tiles;
//     view->setParentScene(scene);
//     runner->setAnimation(view); // The runner calls init() when its game starts.
//     view->destory();
class IsoMergeBasicAnimation : public Component, public IBasicAnimationApi, public IRenderingApi {
public:
    static constexpr int CELL_WIDTH = 200, CELL_HEIGHT = 250; // The frame of an item of one cell.
    static constexpr float HINT_INTERVAL = 30; // In seconds.
    static constexpr float POINTS_SHIFT_FOR_POINT_BASED_DEPTH = 100;

    static Ref<IsoMergeBasicAnimation> addTo(Ref<SceneObject> object); // With its assets, tween runner and context.

    Ref<Tiles> tiles;
    Ref<BasicAnimationAssets> basicAnimationAssets;
    Ref<UTweenManager> tweenManager;
    Ref<RootSubjectContext> context;

    void setParentScene(Ref<IMergeScene> scene) { _parentScene = scene; }
    void init(Ref<MergeGameRunner> newGameRunner) override;
    void destory() { gameRunner = nullptr; } // No hint is shown afterwards.
    std::vector<Ref<Panel>> getPanels() const { return {dragZone, flyZone, tilesZone, uiZone, underCloudZone}; }

    Ref<TableContentRenderer> contentRenderer() const override;
    const std::vector<Ref<CloudWidget>>& clouds() const override { return cloudWidgets; }
    AllMergeItemsRendering& itemsRendering() const override;
    const TableRenderingInfo& tableRenderingInfo() const override { return _tableRenderingInfo; }
    const BasicAnimationAssets& animationAssets() const override;
    Ref<ISubjectContext> subjectContext() const override;
    MergeRules& mergeRules() const override;
    Ref<IMergeScene> parentScene() const override { return _parentScene; }
    Ref<UTweenManager> tween() const override { return tweenManager; }
    Ref<CloudWidget> getCloudWidget(const std::string& cloudId) const override;

    void showMessage(const std::string& message, int depth) override;
    void showNotEnoughSpace(int depth) override;

    void onMoveStart() override { ++moveId; }
    void onMoveEnd() override { showHintAfter(HINT_INTERVAL, ++moveId); }
    void showHintImmediately() override { showHintAfter(0, ++moveId); }

    int getBaseDepth(ZDepth depth, Vector2 point) const override;
    Ref<SceneObject> getPanel(ZDepth depth) const override;

private:
    Ref<Panel> createZone(const std::string& name, int depth) const;
    void showHintAfter(float seconds, int hintMoveId);
    void showHint(int hintMoveId);

    Ref<MergeGameRunner> gameRunner;
    Ref<AllMergeItemsRendering> _itemsRendering;
    Own<TableContentRenderer> _contentRenderer;
    TableRenderingInfo _tableRenderingInfo;
    Ref<IMergeScene> _parentScene;
    Ref<Panel> dragZone, flyZone, tilesZone, uiZone, underCloudZone;
    std::vector<Ref<CloudWidget>> cloudWidgets;
    int moveId = 0; // Each move raises it, and a waiting hint of an older move lapses.
};

}
