#include "kit/saved_game.h"

#include "engine/core/build_info.h"
#include "engine/core/random.h"
#include "kit/play_test.h"

#include <fstream>
#include <sstream>

namespace quarrytide {

void SavedGame::save(PlayTest& game, const std::string& file)
{
    game.deliverActions();
    const JSONObject record = game.backend.player();
    JSONObject player, saved;
    for (const char* part : {"profile", "coreData", "mergeData", "ongoingEvents"})
        player.set(part, record.getObject(part));
    saved.set("time", Clock::utcMilliseconds());
    saved.set("player", player);
    std::ofstream(file) << saved.ToString() << '\n';
}

void SavedGame::enter(PlayTest& game, const std::string& name)
{
    std::stringstream text;
    text << std::ifstream(assetsFolder() + "/../tests/saved_games/" + name + ".json").rdbuf();
    const JSONObject saved(text.str());
    useFixedIds(2); // The saved game holds the ids that tests usually begin with.
    game.setTime(Clock::toLocal(saved.getLong("time")));
    PlayerDescription player(saved.getObject("player").ToString());
    player.everythingOn = game.withTasks = game.withDesk = true;
    game.enterWorld(player);
}

}
