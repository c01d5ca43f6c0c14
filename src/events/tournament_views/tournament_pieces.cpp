#include "events/tournament_views/tournament_pieces.h"

#include "shell/layouts/glyphs.h"
#include "shell/widgets/backward_timer.h"

#include <algorithm>

namespace quarrytide {

Ref<BackwardTimer> TournamentPieces::addTimer(const Place& place)
{
    const CounterParts parts = place.counter(Glyphs::timer);
    parts.plate->object()->setName("Timer");
    const auto timer = parts.plate->object()->addComponent<BackwardTimer>();
    timer->timerLabel = parts.amount;
    return timer;
}

void TournamentPieces::addStage(const Place& place, const Own<Picture>& picture)
{
    const Place card = place.plate(0xc4a4f4);
    const float side = std::min(card.area.width, card.area.height);
    card.middle(side, side).shine();
    card.middle(side * 0.92f, side * 0.92f).picture(picture);
}

Place TournamentPieces::group(const Place& place, const std::string& name)
{
    return Place(place.object(name), {}).middle(place.area.width, place.area.height);
}

}
