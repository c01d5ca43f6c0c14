/*
 * Writes a player's record and the current time as one JSON text, and starts a game from such a
 * text at that time.
 */
#include "kit/saved_game.h"

#include "engine/core/build_info.h"
#include "engine/core/random.h"
#include "kit/play_test.h"

#include <fstream>
#include <sstream>

namespace quarrytide {

std::string SavedGame::record(PlayTest& game)
{
    // Without this, the backend's record would lack what the game has queued but not sent.
    game.deliverActions();
    const JSONObject record = game.backend.player();
    JSONObject player, saved;
    for (const char* part : {"profile", "coreData", "mergeData", "ongoingEvents"})
        player.set(part, record.getObject(part));
    saved.set("time", Clock::utcMilliseconds());
    saved.set("player", player);
    return saved.ToString();
}

void SavedGame::save(PlayTest& game, const std::string& file)
{
    std::ofstream(file) << record(game) << '\n';
}

void SavedGame::enter(PlayTest& game, const std::string& name)
{
    enterFile(game, assetsFolder() + "/../tests/saved_games/" + name + ".json");
}

void SavedGame::enterFile(PlayTest& game, const std::string& file)
{
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    const JSONObject saved(text.str());
    useFixedIds(2); // The saved game holds the ids that tests usually begin with.
    // The time is set before the game starts, so the log-in already happens at the saved moment.
    game.setTime(Clock::toLocal(saved.getLong("time")));
    PlayerDescription player(saved.getObject("player").ToString());
    // In startAs(), everythingOn covers neither tasks nor the desk. Without withTasks, the saved
    // tasks would be completed.
    player.everythingOn = game.withTasks = game.withDesk = true;
    game.enterWorld(player);
}

}
