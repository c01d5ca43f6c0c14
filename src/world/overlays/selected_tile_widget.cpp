/*
 * Pulses the frame's colour between two shades and keeps its size in whole cells. Hiding the frame
 * resets the colour, so the next show fades in from transparent.
 */
#include "world/overlays/selected_tile_widget.h"

#include "shell/tween/widget_tween.h"

namespace quarrytide {

void SelectedTileWidget::init()
{
    UCustomActionExtensions::setValue(node, WidgetTween::ColorTo, transparent);
}

void SelectedTileWidget::showSelectedTile(bool isError)
{
    sprite->object()->setActive(true);
    if (isError)
        showColorAnimation(colorErrorMin, colorErrorMax);
    else
        showColorAnimation(colorNormalMin, colorNormalMax);
}

void SelectedTileWidget::showColorAnimation(const Color& min, const Color& max)
{
    const auto& colorTo = WidgetTween::ColorTo;
    UCustomActionExtensions::stopAllActionsByField(tween, node, colorTo);
    const auto pulse =
        UTweenAction::RepeatForever(colorTo.createAction(0.6f, min)->then(colorTo.createAction(0.6f, max)));
    // It takes 0.1 seconds to reach max, then 0.6 down to min and 0.6 back, for ever. The pulse
    // starts from max, so nothing jumps.
    tween->runAction(node, colorTo.createAction(0.1f, max)->then(pulse));
}

void SelectedTileWidget::hideWidget()
{
    // The actions stop first, since a running one would overwrite the colour that init sets.
    tween->stopAllActions(node);
    init();
    sprite->object()->setActive(false);
}

void SelectedTileWidget::setWidth(int, MergeSize size, RenderSelfMode)
{
    // The width passed in is ignored: a size of 0 gives 143, and 1 or more gives 286.
    sprite->width = SELECTED_TILE_SIZE * (size.width < 1 ? 1 : 2);
}

void SelectedTileWidget::setHeight(int, MergeSize size, RenderSelfMode)
{
    sprite->height = SELECTED_TILE_SIZE * (size.height < 1 ? 1 : 2);
}

void SelectedTileWidget::setDepth(int depth)
{
    sprite->depth = depth - 1;
}

}
