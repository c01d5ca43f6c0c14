/*
 * Reads the local backend's settings from packaged files. The file "settings" fills the members
 * that fields() names, while the price list, the remote configuration and the invented players
 * stay plain JSON.
 */
#include "standin/settings.h"

#include "engine/files/packaged_text.h"

#include <stdexcept>

namespace quarrytide {

void NewPlayerSettings::fields(Fields& f)
{
    f("coins", coins);
    f("crystals", crystals);
    f("finishedTutorials", finishedTutorials);
}

// The names in quotes are the keys in the file. The three JSON members are absent here because
// read() fills them from files of their own.
void StandInSettings::fields(Fields& f)
{
    f("protocol", protocol);
    f("oldestVersion", oldestVersion);
    f("newPlayer", newPlayer);
    f("mostFriends", mostFriends);
    f("largestRequestInKilobytes", largestRequestInKilobytes);
    f("deepestRequest", deepestRequest);
}

static JSONType readFile(const std::string& name)
{
    const auto text = PackagedText::read("backend/" + name);
    if (!text) throw std::runtime_error("The local backend lacks its file " + name);
    return JSONType::parse(*text);
}

StandInSettings StandInSettings::read()
{
    StandInSettings settings;
    settings.fromJSON(readFile("settings").toObject());
    settings.priceList = readFile("price-list").toObject();
    settings.remoteConfig = readFile("remote-config").toObject();
    settings.players = readFile("players").toArray();
    // JSON of the wrong kind, such as a list in place of an object, leaves a null value. It stops
    // the start here instead of showing up in some later request.
    if (!settings.priceList || !settings.remoteConfig || !settings.players)
        throw std::runtime_error("A file of the local backend holds something else than it should");
    return settings;
}

}
