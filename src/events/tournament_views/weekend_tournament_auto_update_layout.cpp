/*
 * Builds the HUD button's widgets and hands them to the component, which later changes only the
 * state and the timer. The medallion is there twice, bright and grey, and each state of the
 * StateLayout names one of the two.
 */
#include "events/tournament_views/weekend_tournament_auto_update.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/feedback/flying_prizes.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

Ref<WeekendTournamentAutoUpdate> WeekendTournamentAutoUpdate::addTo(const Ref<SceneObject>& widget)
{
    const auto counter = widget->addComponent<WeekendTournamentAutoUpdate>();
    const auto face = HudPieces::at(widget, {0, 8}, {112, 112}).widget<Sprite>("Button");
    const auto medallion = HudArt::medallion(Palette::violet, Icons::of(Icon::Tournament));
    const auto bright = Place::within(face).picture(medallion);
    const auto grey = Place::within(face).picture(medallion);
    // Both pictures come from the same medallion. The grey one is coloured once here, so a change
    // of state needs no recolouring.
    grey->grey = true;
    counter->prizePrefab = FlyingPrizes::of(Icon::Tournament);

    counter->timer = widget->addComponent<BackwardTimer>();
    // The caption starts empty. WeekendTournamentAutoUpdate writes "Finished" into this same label
    // when the time is up.
    counter->timer->timerLabel = HudPieces::addCaption(HudPieces::at(widget, {0, -43}, {124, 38}), "");
    counter->button = HudPieces::makeButton(face, widget);

    counter->stateLayout = widget->addComponent<StateLayout>();
    counter->stateLayout->add(WeekendTournamentButtonState::Default, {bright});
    counter->stateLayout->add(WeekendTournamentButtonState::Gray, {grey});
    return counter;
}

}
