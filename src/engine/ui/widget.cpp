/*
 * Places a widget's rectangle around its pivot and keeps derived sizes and the box collider in
 * step with it. rect() and fit() both go through shareOf(), so they agree on where the pivot lies.
 */
#include "engine/ui/widget.h"

#include "engine/core/numbers.h"
#include "engine/input/collider.h"

namespace quarrytide {

Vector2 shareOf(Pivot pivot)
{
    const int index = static_cast<int>(pivot);
    // The enum runs row by row from the top: Right is 5, so x is 2 / 2 = 1 and y is 1 - 1 / 2 =
    // 0.5.
    return {static_cast<float>(index % 3) / 2, 1 - static_cast<float>(index / 3) / 2};
}

Rect Widget::rect() const
{
    const auto w = static_cast<float>(width), h = static_cast<float>(height);
    const Vector2 share = shareOf(pivot);
    return {-w * share.x, -h * share.y, w, h};
}

void Widget::fit(const Rect& inParent)
{
    width = std::max(0, roundToInt(inParent.width));
    height = std::max(0, roundToInt(inParent.height));
    const Vector2 share = shareOf(pivot);
    object()->move({inParent.x + inParent.width * share.x, inParent.y + inParent.height * share.y});
}

DrawDepth Widget::drawDepth() const
{
    const auto in = panel();
    return {in ? in->depth : DrawDepth::noPanel, depth};
}

void Widget::layOut()
{
    if (aspect == Aspect::FollowsWidth) height = roundToInt(static_cast<float>(width) / aspectRatio);
    if (aspect == Aspect::FollowsHeight) width = roundToInt(static_cast<float>(height) * aspectRatio);
    if (sizesCollider && rect() != coveredByCollider) fitCollider();
}

void Widget::fitCollider()
{
    const auto collider = object()->component<BoxCollider>();
    // Without a box collider coveredByCollider stays as it was, so the next layOut() tries again.
    if (!collider) return;
    coveredByCollider = rect();
    collider->size = {coveredByCollider.width, coveredByCollider.height};
    collider->offset = coveredByCollider.centre();
}

void Widget::ensureCollider()
{
    if (object()->component<Collider>()) return;
    object()->addComponent<BoxCollider>();
    sizesCollider = true;
}

}
