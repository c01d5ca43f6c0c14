/*
 * Merges the sprites of a widget list into one BakedSprite and then removes the originals. It
 * collects them, waits a frame, adds them in list order and destroys them last. An exception from
 * one sprite is logged and doesn't stop the others.
 */
#include "world/composition/merge_world_baker.h"

#include "engine/core/log.h"
#include "engine/core/waits.h"
#include "engine/ui/sprite.h"
#include "world/composition/baked_sprite.h"

namespace quarrytide {

Task<Ref<BakedSprite>> MergeWorldBaker::bakeChildren(
    Ref<SceneObject> parent, std::string name, std::vector<Ref<Widget>> widgetsToBake, BakerDestroyMode destroyMode)
{
    const auto baked = SceneObject::create("[baked] " + name, parent)->addComponent<BakedSprite>();
    std::vector<std::pair<Ref<Sprite>, std::string>> sprites; // with their names, which outlive them
    // A widget without a Sprite is passed over: it is neither baked nor destroyed.
    for (const auto& widget : widgetsToBake)
        if (const auto sprite = widget->object()->component<Sprite>())
            sprites.emplace_back(sprite, widget->object()->name());
    if (sprites.empty()) co_return baked;

    // The new widget takes the depth of the first sprite, which is the one furthest back when the
    // list comes sorted from MergeWorldRoot.
    baked->depth = sprites.front().first->depth;
    baked->object()->setWorldPosition({});
    co_await nextFrame(); // the sprites start, and so take their places

    for (const auto& [sprite, spriteName] : sprites) {
        try {
            baked->add(*sprite);
        } catch (const std::exception& error) {
            logException("MergeWorldBaker-bakeChildren-" + spriteName + ": " + error.what());
        }
    }
    // Only now: one sprite may stand below another.
    for (const auto& [sprite, spriteName] : sprites) {
        if (sprite && destroyMode == BakerDestroyMode::DestroyObject) sprite->object()->destroy();
        // The reference is tested again, since destroying the object may already have cleared it.
        if (sprite) sprite->destroy();
    }
    co_return baked;
}

}
