/*
 * Shows an item's picture together with a site picture behind it, an outline for taps and two
 * timed trails. The sprite leads: changes of its size and depth pass through alignSite(), which
 * copies them to the site. The site, the outline and the trails are made on demand, so the methods
 * first check whether they exist. The outline takes its offset from the sprite at the moment it is
 * appended, so the size has to be set before that.
 */
#include "world/board_view/simple_item_widget.h"

#include "engine/core/numbers.h"
#include "engine/draw/window.h"
#include "engine/input/collider.h"
#include "engine/ui/clip.h"
#include "engine/ui/sprite.h"
#include "shell/tween/tween_tasks.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/board_view/item_sprite_size.h"
#include "world/board_view/item_trail.h"
#include "world/iso/board_camera.h"

namespace quarrytide {

void SimpleItemWidget::init()
{
    // The parent is read once, so the object must already hang in its place.
    animationContainer = object()->parent();
}

// ---- The picture --------------------------------------------------------------------------------------------------

void SimpleItemWidget::setWidth(int width, MergeSize size, RenderSelfMode mode)
{
    footprint = size;
    ItemSpriteSize::setWidth(*sprite, width, size, mode);
    // Sizing an oblong item also moves the sprite, so the site needs the new place as well as the
    // new size.
    alignSite();
}

void SimpleItemWidget::setHeight(int height, MergeSize size, RenderSelfMode mode)
{
    footprint = size;
    ItemSpriteSize::setHeight(*sprite, height, size, mode);
    alignSite();
}

void SimpleItemWidget::setDepth(int depth)
{
    sprite->depth = depth;
    alignSite();
    for (const auto& trail : {currentTrail, currentTrailLine})
        if (trail) trail->depth = depth - 1;
    // The number behind depthType is the animation's distance from the picture's depth, so running
    // loops keep their order when the item moves.
    for (const auto& [kind, info] : activeInfinityAnimation)
        info.animation->depth = depth + static_cast<int>(info.depthType);
}

void SimpleItemWidget::setShader(const SpriteShader& shader)
{
    sprite->grey = shader.grey;
}

bool SimpleItemWidget::setSprite(const Own<Picture>& picture)
{
    // exchange() stores the new picture and returns the former one, so setting the same picture
    // twice gives false.
    return std::exchange(sprite->picture, picture) != picture;
}

void SimpleItemWidget::setItemColor(Color color)
{
    sprite->color = color;
}

void SimpleItemWidget::setAlpha(float alpha)
{
    constexpr float fadeDuration = 0.2f;
    const auto spriteNode = UTweenTaskExtensions::getTweenNode(*sprite);
    // Only a fade still under way is stopped. Otherwise two fades would pull at one alpha, and
    // stopping everything would end the node's other motions.
    tween->stopAllActionsByField(spriteNode, UTweenAction::Field::AlphaWidget);
    tween->runAction(spriteNode, UTweenAction::FadeToWidget(fadeDuration, alpha));
}

bool SimpleItemWidget::showSite(const Own<Picture>& picture)
{
    // A null picture makes no site. If there is one already, it loses its picture but stays for
    // the next call.
    if (!site && !picture) return false;
    if (!site) site = SceneObject::create("Site", object())->addComponent<Sprite>();
    const bool changes = std::exchange(site->picture, picture) != picture;
    alignSite();
    return changes;
}

void SimpleItemWidget::alignSite() const
{
    // The site is not a child of the sprite and does not follow it, so each property is copied by
    // hand.
    if (!site) return;
    site->pivot = sprite->pivot;
    site->setSize(sprite->width, sprite->height);
    site->depth = sprite->depth - 1;
    site->object()->move(sprite->object()->localPosition());
}

// The first painting renders the item's model, which takes longer than a frame.
void SimpleItemWidget::paintSoon() const
{
    const auto camera = BoardCamera::current();
    if (!sprite->picture || !camera || !Window::isOpen()) return;
    Canvas& canvas = Window::canvas();
    // The orthographic size is half the view's height. With a canvas 1000 pixels high and a size
    // of 5, a unit takes 0.01415 * 1000 / 10 = 1.415 pixels, so a side of 200 asks for 283.
    const float pixelsPerUnit =
        Iso2dTile::baseScale * static_cast<float>(canvas.height()) / (2 * camera->orthographicSize);
    const Rect frame = sprite->rect();
    canvas.paintSoon(
        *sprite->picture, roundToInt(frame.width * pixelsPerUnit), roundToInt(frame.height * pixelsPerUnit));
}

// ---- The outline for taps -----------------------------------------------------------------------------------------

void SimpleItemWidget::appendFullSizeCollider(const std::vector<Vector2>& path)
{
    constexpr float unitsPerPathUnit = 100;
    // A path of three points or fewer changes nothing, and an earlier outline stays in use.
    if (path.size() <= 3) return;
    std::vector<Vector2> outline = path;
    for (Vector2& point : outline) point = point * unitsPerPathUnit;

    // The outline has its own object because it needs a layer and a z place apart from the item's.
    // Later calls reuse it.
    if (!fullSizeColliderObject) {
        fullSizeColliderObject = SceneObject::create("FullSizeCollider", object());
        fullSizeColliderObject->setLayer(BoardCamera::fullSizeColliders());
    }
    const auto collider = fullSizeColliderObject->getOrAddComponent<PolygonCollider>();
    collider->setPath(std::move(outline));
    const Vector2 bottom = sprite->object()->localPosition();
    // The sprite's place is its bottom edge, so half the height leads to its middle: from y -40
    // with a height of 200, the offset is 60.
    collider->offset = {bottom.x, bottom.y + static_cast<float>(sprite->height) / 2};
}

void SimpleItemWidget::refreshColliderSorting(int order)
{
    // An order given before the outline exists is not kept, so it has to be given again
    // afterwards.
    if (fullSizeColliderObject) fullSizeColliderObject->setLocalPosition({0, 0, BoardCamera::distanceOfOutline(order)});
}

// ---- Trails -------------------------------------------------------------------------------------------------------

void SimpleItemWidget::activateTrail(float duration)
{
    addTrail(currentTrail, itemTrailWidget, duration);
    addTrail(currentTrailLine, itemTrailLineWidget, duration);
}

void SimpleItemWidget::addTrail(Ref<ItemTrail>& current, const Template& prefab, float duration)
{
    // A trail that is still running is cut short, so there is at most one of each kind.
    if (current) current->object()->destroy();
    current = prefab.instantiate<ItemTrail>(object());
    current->object()->move({0, 25});
    current->depth = sprite->depth - 1;
    // The timer captures its own trail, not the field. When an earlier timer fires after a
    // restart, it finds its trail gone and leaves the new one alone.
    tween->delayTime(duration, [trail = current] {
        if (trail) trail->object()->destroy();
    });
}

}
