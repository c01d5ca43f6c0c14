#pragma once

#include "data/json/json_support.h"
#include "runtime/util/is_package_installed.h"

namespace quarrytide {

// Another game of the maker, as the cross-promotion list describes it.
struct PromoGame : IJsonSupportRead {
    std::string title;
    std::string description; // In the player's language where the list has it.
    std::optional<std::string> smallIcon, bigIcon; // The addresses of its pictures.
    ApplicationPackage package;
    std::string customId;

    void fromJSON(const JSONObject& json) override;
    static ApplicationPackage readPackage(const JSONObject& json);
};

}
