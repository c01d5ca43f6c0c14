#pragma once

#include "backend/protocol/protocol_settings.h"
#include "data/json/json_support.h"

#include <string>
#include <vector>

namespace quarrytide {

// What a new player starts with. Finished tutorials don't run.
struct NewPlayerSettings : JSONSupport {
    int coins = 0;
    int crystals = 0;
    std::vector<std::string> finishedTutorials; // A tutorial counts as finished once for each time that it is listed.
    void fields(Fields& f) override;
};

// How the local backend is set: the readable files in assets/backend.
struct StandInSettings : JSONSupport {
    ProtocolSettings protocol;
    std::string oldestVersion; // older games are told to update; empty lets every one in
    NewPlayerSettings newPlayer;
    int mostFriends = 0;
    int largestRequestInKilobytes = 0; // as it travels, and again unpacked
    int deepestRequest = 0; // levels of objects and lists
    void fields(Fields& f) override;

    JSONObject priceList;
    JSONObject remoteConfig;
    JSONArray players; // invented ones: opponents and strangers

    static StandInSettings read(); // throws when a file is missing or unreadable
};

}
