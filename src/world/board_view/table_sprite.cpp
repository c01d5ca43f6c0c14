/*
 * Shows a picture or a clip through one of two widgets on the same object. Setting a new sprite
 * name picks the widget, switches the other one off and then writes depth and size to the active
 * one. Changes of depth, row, width and height go the same way, through updateDimensions, and are
 * dropped when the value stays the same.
 */
#include "world/board_view/table_sprite.h"

#include "engine/ui/clip.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

namespace {
// Depth 7 in row 3 becomes 3007. Rows stay apart only while the depths in them run from 0 to 999:
// depth 1000 in row 2 gives 3000, the same as depth 0 in row 3.
constexpr int depthsInRow = 1000;
}

void TableSprite::layOut(Ref<SceneObject> root)
{
    const auto table = root->addComponent<TableSprite>();
    table->sprite = root->addComponent<Sprite>();
    table->skeletalRenderer = root->addComponent<ClipPlayer>();
    // The clip player stays off until activateSkeletal switches it on.
    table->skeletalRenderer->setEnabled(false);
    table->node = root->addComponent<UTweenable>();
}

void TableSprite::setSpriteName(std::optional<FeatureSprite> featureSprite)
{
    if (std::exchange(activeSpriteName, featureSprite) != featureSprite) updateSprite();
}

void TableSprite::updateSprite()
{
    if (!activeSpriteName) {
        if (sprite) sprite->picture = nullptr;
        if (skeletalRenderer) skeletalRenderer->setClip(nullptr);
    } else if (activeSpriteName->type == FeatureSprite::Type::Sprite) {
        activateSprite();
    } else {
        activateSkeletal();
    }
    updateDimensions();
}

void TableSprite::activateSprite()
{
    makeWidgetActive(sprite, skeletalRenderer);
    sprite->picture = activeSpriteName->sprite;
    if (sprite->picture) getTransform()->setName(sprite->picture->name());
}

void TableSprite::activateSkeletal()
{
    const auto& clip = activeSpriteName->skeletalAnimation;
    if (clip) object()->setName(clip->name);
    makeWidgetActive(skeletalRenderer, sprite);
    skeletalRenderer->setClip(clip);
}

void TableSprite::makeWidgetActive(Ref<Widget> enable, Ref<Widget> disable)
{
    // Being enabled isn't enough to stop here: the widget must also be the active one, because
    // updateDimensions writes to activeWidget.
    if (enable->isEnabled() && enable == activeWidget) return;
    enable->setEnabled(true);
    enable->depth = disable->depth;
    enable->setSize(disable->width, disable->height);
    disable->setEnabled(false);
    activeWidget = enable;
}

void TableSprite::setDepth(int value)
{
    activeDepth = value;
    updateDepthCache();
}

void TableSprite::setDepthRowId(int value)
{
    _depthRowId = value;
    updateDepthCache();
}

void TableSprite::updateDepthCache()
{
    const int sum = activeDepth + _depthRowId * depthsInRow;
    if (std::exchange(depthSum, sum) != sum) updateDimensions();
}

void TableSprite::setWidth(int value)
{
    if (std::exchange(mWidth, value) != value) updateDimensions();
}

void TableSprite::setHeight(int value)
{
    if (std::exchange(mHeight, value) != value) updateDimensions();
}

void TableSprite::updateDimensions()
{
    if (!activeWidget) activeWidget = object()->component<Widget>();
    if (!activeWidget) return;
    activeWidget->depth = depthSum;
    activeWidget->setSize(mWidth, mHeight);
}

void TableSprite::setOriginalRotation(int value)
{
    // Compares with the last value set here, not with the node. After something else has turned
    // the node, setting the same value again doesn't turn it back.
    if (std::exchange(mOriginalRotation, value) != value) node->setRotation(static_cast<float>(value));
}

void TableSprite::setFixedAspect(bool fixed)
{
    sprite->fixedAspect = fixed;
}

Ref<SceneObject> TableSprite::getTransform() const
{
    return node->object();
}

void TableSprite::removeFromTable()
{
    if (const auto own = object()) own->destroy();
}

}
