/*
 * Gives the board's overlays their common life. init() hands over the services and the cell's
 * content, renderSelf() attaches a widget made from the template, sizes it and gives it a picture,
 * and setDepth(), updateSize() and destroy() then work on that widget. init() has to come first,
 * since sizes and depths are read from the rendering API it sets. A template without the component
 * leaves itemWidget empty; the steps on the widget are then skipped, but the depth is still kept.
 */
#pragma once

#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/view/i_rendering_api.h"
#include "engine/ui/widget.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/i_merge_item_renderer.h"
#include "world/board_view/i_sprite_based_widget.h"
#include "world/board_view/table_rendering_info.h"

namespace quarrytide {

// Base of the overlays. It makes the overlay's widget from a template, sizes it by the item's footprint and keeps its
// depth. T is the template's component, an ISpriteBasedWidget. A subclass names the template and adds its animations:
//
//     WorkerOverlayRenderer() : SpriteBasedItemRenderer(MergeOverlayType::Worker, true) { }
//     Template prefab() const override { return renderingApi->animationAssets().workerOverlayPrefab; }
template <class T>
class SpriteBasedItemRenderer : public IMergeItemRenderer {
public:
    explicit SpriteBasedItemRenderer(MergeOverlayType overlayType, bool useUIDepth = false)
        : _overlayType(overlayType)
        , _useUIDepth(useUIDepth)
    {
    }

    Ref<T> itemWidget; // None before renderSelf(), and when the template has no such component.

    const Own<MergeCellContent>& mergeCellContent() const final { return _content; }
    Ref<MergeGameRunner> gameRunner() const final { return _gameRunner; }
    MergeOverlayType overlayType() const final { return _overlayType; }
    bool useUIDepth() const final { return _useUIDepth; }
    int savedDepth() const final { return _savedDepth; }
    // Gives an empty reference when there is no content, so callers need to test just the item.
    ItemRef mergeItem() const { return _content ? _content->item : ItemRef(); }
    const IdleBehaviourInfo* idleBehaviourInfo() const final
    {
        // It points into the content, so it must not be kept past an init() that replaces that.
        return _content ? &_content->idleBehaviourInfo : nullptr;
    }

    void init(Ref<IRenderingApi> api, Ref<MergeGameRunner> runner, Own<MergeCellContent> content) override
    {
        renderingApi = api;
        _gameRunner = runner;
        _content = std::move(content);
    }

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override
    {
        itemWidget = owner->attachPrefab<T>(parent, prefab());
        if (!itemWidget) return;
        applySize(mode);
        if (const auto picture = sprite()) itemWidget->setSprite(picture);
        // Worked out once for each T, since a static in a template's method exists per
        // instantiation.
        static const std::string typeName = readableName(typeid(T));
        const ItemRef item = mergeItem();
        // For a type named Badge, group wood and level 3 the name is Badge-wood-3; without an item
        // it is Badge--.
        itemWidget->object()->setName(
            typeName + (item ? '-' + item->groupId + '-' + std::to_string(item->level) : "--"));
    }

    void updateSize(RenderSelfMode mode) override
    {
        if (itemWidget) applySize(mode);
    }

    void setDepth(ZDepth depth, Vector2 point) final
    {
        // Replaced first, so an overlay with UI depth doesn't reach the collider sorting below,
        // which is for items at their normal depth.
        if (_useUIDepth) depth = ZDepth::UIDepth;
        _savedDepth = renderingApi->getBaseDepth(depth, point);
        if (depth == ZDepth::ItemsNormal) updateColliderSorting(_savedDepth);
        if (itemWidget) itemWidget->setDepth(_savedDepth);
    }

    void destroy() override
    {
        if (itemWidget) itemWidget->object()->destroy();
    }

    // Requests that an overlay may ignore. A subclass overrides those it answers to; the task
    // returned here has nothing to wait for.
    void updateContent(const Own<MergeCellContent>&) override { }
    void setTint(MergeItemTint) override { }
    void setShader(EffectType) override { }
    Task<> playAnimationAsync(float, MergeItemAnimationType) override { co_return; }
    void playIdleAnimations() override { }
    void stopAnimations() override { }
    void activateItemTrail(float) override { }
    void appendFullSizeCollider(const std::vector<Vector2>&) override { }
    void updateColliderSorting(int) override { }

protected:
    virtual Template prefab() const = 0;
    virtual Own<Picture> sprite() const { return {}; } // With none, the widget keeps its template's picture.

    Ref<IRenderingApi> renderingApi;

private:
    void applySize(RenderSelfMode mode)
    {
        // Read at each call, so updateSize() picks up a cell size that has changed. Without an
        // item the default footprint is used.
        const TableRenderingInfo& info = renderingApi->tableRenderingInfo();
        const MergeSize size = mergeItem() ? mergeItem()->size : MergeSize();
        itemWidget->setWidth(info.itemWidth, size, mode);
        itemWidget->setHeight(info.itemHeight, size, mode);
    }

    const MergeOverlayType _overlayType;
    const bool _useUIDepth;
    Own<MergeCellContent> _content;
    Ref<MergeGameRunner> _gameRunner;
    int _savedDepth = 0;
};

}
