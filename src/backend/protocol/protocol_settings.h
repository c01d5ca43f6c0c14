#pragma once

#include "data/json/json_support.h"

#include <string>

namespace quarrytide {

// The two secrets that the game and its backend share. They stand in assets/backend/settings.json, where anybody can
// read them: a game that brings its own backend along draws another encryption key for each run.
struct ProtocolSettings : JSONSupport {
    std::string encryptionKey; // 24 letters and digits: the constant half of each message's password
    std::string deviceSalt; // 20 letters and digits: a log-in's token is Crypto::hash64(user id + deviceSalt)

    static ProtocolSettings read();
    void fields(Fields& f) override
    {
        f("encryptionKey", encryptionKey);
        f("deviceSalt", deviceSalt);
    }
};

}
