/*
 * Fills one icon with a picture or an item, and turns the rays behind it if the layout has any.
 * Each way of filling hides the container of the other and never shows it again, so an icon should
 * be filled in one way only.
 */
#include "shop/prize_info/prize_info_widget_item.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/sprite.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/candy_label.h"
#include "world/board_view/merge_item_sprite_viewer.h"

#include <string>

namespace quarrytide {

namespace {
constexpr float secondsPerShineTurn = 15;

void showPrizeAmount(CandyLabel& label, int iconDepth, int amount)
{
    label.setText("x" + std::to_string(amount));
    // The label overlaps the picture, so it gets a higher depth.
    label.uilabel()->depth = iconDepth + 3;
}
}

void PrizeInfoWidgetItem::initItemSprite(Own<Picture> sprite, int depth, int amount)
{
    SpriteViewerContainer->setActive(false);
    ui2DSprite->picture = std::move(sprite);
    ui2DSprite->depth = depth;
    showPrizeAmount(*amountLabelSprite, depth, amount);
}

void PrizeInfoWidgetItem::initItemSpriteViewer(const SpritesParameters* parameters, int depth, int amount)
{
    SpriteContainer->setActive(false);
    itemSpriteViewer->setupSpriteWithParameters(parameters);
    itemSpriteViewer->setDepth(depth);
    showPrizeAmount(*amountLabelSpriteViewer, depth, amount);
}

void PrizeInfoWidgetItem::showShineAnimation(bool state)
{
    // The small layout sets neither the shine node nor the tween manager, so this must return
    // before either is used.
    if (!shineNode) return;
    const auto rays = shineNode->component<UTweenable>();
    shineNode->setActive(state);
    // Stopping first keeps a repeated call from adding a second rotation on top of the running
    // one.
    tween->stopAllActions(rays);
    if (state) tween->runAction(rays, UTweenAction::RepeatForever(UTweenAction::RotateBy(secondsPerShineTurn, 360)));
}

}
