#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// A player that a developer may log in as again.
struct ProfileSave : JSONSupport {
    std::string userId;
    std::string name;

    std::string ToString() const { return name + " (" + userId.substr(0, 6) + ')'; }
    void fields(Fields& f) override
    {
        f("userId", userId);
        f("name", name);
    }
};

struct ProfileSaves : JSONSupport {
    std::vector<ProfileSave> saves;

    void fields(Fields& f) override { f("saves", saves); }
};

}
