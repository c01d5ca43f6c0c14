#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// What others see of a player. A profile that the backend sends without an avatar has number 0; a player whom it sends
// without a profile has a fresh one.
struct PlayerProfile : JSONSupport {
    std::string nickname;
    std::string photo;
    int avatar = 1;
    std::string petName;

    void fields(Fields& f) override
    {
        f("nickname", nickname);
        f("photo", photo);
        f("avatar", avatar);
        f("petName", petName);
    }
};

}
