/*
 * Puts its own function in the sprite's colorEffect while enabled, and the earlier one back when
 * disabled.
 */
#include "shell/widgets/color_multiply_effect.h"

#include "engine/ui/sprite.h"

namespace quarrytide {

const ColorMultiplyEffectAction ColorMultiplyEffect::ColorTo{};

void ColorMultiplyEffect::enabled()
{
    if (!targetSprite) targetSprite = object()->component<Sprite>();
    if (!targetSprite) return;
    // The earlier function is kept for disabled(), and isn't called in the meantime.
    originalEffect = std::exchange(targetSprite->colorEffect,
        [self = Ref(this)](const Color& color) { return self ? self->applyEffect(color) : color; });
}

void ColorMultiplyEffect::disabled()
{
    if (targetSprite) targetSprite->colorEffect = std::exchange(originalEffect, nullptr);
}

}
