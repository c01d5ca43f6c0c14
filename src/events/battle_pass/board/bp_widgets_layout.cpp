/*
 * Builds the attention pin and the experience token in code, under the root object that each is
 * given. The layouts also fill in the references that the widgets' other code relies on.
 */
#include "engine/input/collider.h"
#include "events/battle_pass/board/bp_attention_pin_widget.h"
#include "events/battle_pass/board/bp_experience_widget.h"
#include "shell/tween/tweenable.h"
#include "world/art/hud/icons.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

void BpAttentionPinWidget::layOut(Ref<SceneObject> root)
{
    const auto pin = HudPieces::at(root, {46, 56}, {60, 60}).picture(Icons::of(Icon::BattlePassPoint));
    pin->object()->setName("BattlePassPin");
    pin->object()->setActive(false);
    root->addComponent<BpAttentionPinWidget>()->attentionPin = pin;
}

void BpExperienceWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<BpExperienceWidget>();
    const auto touchArea = root->addComponent<BoxCollider>();
    touchArea->size = {130, 130};
    widget->collider = touchArea;

    // The rays are wider than the icon, 220 against 120, so they show around it. Only they get a
    // tweenable, which lets them spin while the icon stays still.
    const auto rays = HudPieces::at(root, {}, {220, 220}).picture(StockArt::rays());
    widget->imageNode = rays->object()->addComponent<UTweenable>();
    HudPieces::at(root, {}, {120, 120}).picture(Icons::of(Icon::BattlePassPoint));
}

}
