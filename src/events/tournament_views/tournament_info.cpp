#include "events/tournament_views/tournament_info.h"

#include "shell/widgets/candy_button.h"

namespace quarrytide {

void TournamentInfo::start()
{
    accept->signalOnClick.AddListener(this, &TournamentInfo::hideInitiated);
}

}
