#pragma once

#include "shell/tween/custom_action.h"

namespace quarrytide {

class ColorMultiplyEffectAction;

// While it is enabled, the colour of the sprite on its object is multiplied by a factor. Factors above 1 brighten.
//
//     tween->runAction(node, ColorMultiplyEffect::ColorTo.createAction(0.8f, {1.2f, 1.2f, 1.2f, 1}));
class ColorMultiplyEffect : public Component {
public:
    static const ColorMultiplyEffectAction ColorTo;

    Color colorMultiplier; // One factor for each channel; all are 1 at first.
    Color applyEffect(const Color& color) const { return color * colorMultiplier; }

    void enabled() override;
    void disabled() override;

private:
    Ref<Sprite> targetSprite;
    std::function<Color(const Color&)> originalEffect;
};

// Moves the factor of the effect on the node's object, and adds the effect where it is missing.
class ColorMultiplyEffectAction final
    : public UCustomActionComponent<ColorMultiplyEffectAction, Color, ColorMultiplyEffect> {
    bool addComponentIfMissing() const override { return true; }
    Color readValue() override { return component->colorMultiplier; }
    void writeValue(Color value) override { component->colorMultiplier = value; }
};

}
