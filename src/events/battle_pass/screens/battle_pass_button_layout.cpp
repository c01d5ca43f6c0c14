/*
 * Registers a button template for each battle pass theme and builds the button's widgets in code.
 * addTemplates gives every template a builder that calls layOut with its theme, and returns the
 * templates under their pass ids. layOut places the pieces around the root's origin and hands
 * those that the button drives to its fields. The theme itself shows only in the medallion.
 */
#include "events/battle_pass/screens/battle_pass_button.h"
#include "events/battle_pass/screens/battle_pass_theme.h"
#include "runtime/subjects/scene_context.h"
#include "shell/layouts/motion.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/icon_storages.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/feedback/animated_icon.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

PrefabStorage BattlePassButton::addTemplates()
{
    PrefabStorage templates;
    for (const BattlePassTheme& theme : BattlePassTheme::all()) {
        const std::string name = std::string("BattlePassButton ") + theme.battlePassId;
        // The builder keeps a reference to the theme and runs after this loop has moved on. That
        // holds because BattlePassTheme::all gives a view of a static array; a local copy of the
        // theme would be gone by then.
        Template::add(name, [&theme](Ref<SceneObject> root) { layOut(root, theme); });
        templates.prefabs.push_back({theme.battlePassId, Template(name)});
    }
    return templates;
}

// The origin, where points land, is the medallion. The plate with the two bars sticks out to its left.
void BattlePassButton::layOut(Ref<SceneObject> root, const BattlePassTheme& theme)
{
    const auto at = &HudPieces::at;
    const auto counter = root->addComponent<BattlePassButton>();
    counter->context = root->addComponent<RootSubjectContext>();
    counter->tween = root->addComponent<UTweenManager>();

    const auto body = at(root, {-76, 4}, {272, 116}).widget<Sprite>("Body");
    // The shift undoes the offset of the body, -76 + 76 and 4 - 4, so that everything under Parts
    // is placed from the root's origin and not from the middle of the plate.
    const auto parts = SceneObject::create("Parts", body->object());
    parts->move({76, -4});

    at(parts, {-112, 2}, {208, 84}).picture(HudArt::counter());
    counter->pointsProgress = at(parts, {-124, 16}, {146, 34}).bar(Palette::green);
    counter->stagesProgressBar = at(parts, {-124, -10}, {146, 17}).bar(Palette::violet);
    counter->stageProgressLabel = HudPieces::addEdgedText(at(parts, {-124, 17}, {134, 30}), "", 22);
    counter->stageProgressLabel->object()->setName("Amount");

    const auto face = at(parts, {0, 8}, {112, 112}).widget<Sprite>("Face");
    counter->tweenNode = face->object()->addComponent<UTweenable>();
    counter->battlePassBackwardTimer = root->addComponent<BackwardTimer>();
    counter->battlePassBackwardTimer->timerLabel = HudPieces::addCaption(at(parts, {0, -42}, {124, 38}), "");
    counter->animatedIcon = AnimatedIcon::addTo(parts, 40, 44);
    counter->button = HudPieces::makeButton(body);

    const auto sign = at(root, {-256, 6}, {76, 76}).picture(StockArt::arrow());
    sign->color = Color::hex(0xffc62a);
    counter->arrow = sign->object();
    counter->arrow->setName("Arrow");
    counter->arrow->addComponent<Beckoning>()->every = 1;
    counter->arrow->setActive(false);

    // Both states name the same two nodes, so that a switch replaces the medallion and the fill of
    // the points bar together. The stages bar is in neither state and stays violet.
    const StateLayoutNode medallion = face, fill = counter->pointsProgress;
    counter->stateLayout = root->addComponent<StateLayout>();
    counter->stateLayout->add(BattlePassButtonState::Default,
        {medallion.with(HudArt::medallion(theme.color, theme.emblem())), fill.with(StockArt::barFill())});
    counter->stateLayout->add(BattlePassButtonState::Gray,
        {medallion.with(HudArt::medallion(Palette::grey, theme.emblem())),
            fill.with(StockArt::barFill(Palette::grey))});
}

}
