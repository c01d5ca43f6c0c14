/*
 * Supplies the pieces that the tournament's layouts have in common, each placed in the room it is
 * given.
 */
#include "events/tournament_views/tournament_pieces.h"

#include "shell/layouts/glyphs.h"
#include "shell/layouts/showcase.h"
#include "shell/widgets/backward_timer.h"

#include <algorithm>

namespace quarrytide {

Ref<BackwardTimer> TournamentPieces::addTimer(const Place& place)
{
    const CounterParts parts = place.counter(Glyphs::timer);
    parts.plate->object()->setName("Timer");
    const auto timer = parts.plate->object()->addComponent<BackwardTimer>();
    // The counter's amount label becomes the timer's text, so a pop-up can also write a word such
    // as Finished there.
    timer->timerLabel = parts.amount;
    return timer;
}

void TournamentPieces::addStage(const Place& place, const Own<Picture>& picture)
{
    const Place card = Showcase::violet.addTo(place);
    // The shorter side decides: a card of 300 by 200 holds a picture of 192.
    const float side = std::min(card.area.width, card.area.height);
    card.middle(side * 0.96f, side * 0.96f).picture(picture);
}

Place TournamentPieces::group(const Place& place, const std::string& name)
{
    return Place(place.object(name), {}).middle(place.area.width, place.area.height);
}

}
