#pragma once

#include <string>

namespace quarrytide {

// An account at the social network.
struct SocialFriend {
    std::string id; // The id at the network, without a prefix.
    std::string name;
    std::string firstName;
    std::string photo; // The address of the picture.

    std::string externalId() const { return socialIdPrefix() + ':' + id; }
    std::string firstNameFromName() const;
    std::string transliterateName() const { return transliterate(name); }

    // An external id reads "prefix:id". Without a prefix both halves are empty.
    static std::string& socialIdPrefix(); // The prefix of the installed network.
    static std::string getSocialPrefix(const std::string& externalId);
    static std::string getSocialId(const std::string& externalId);
    static bool hasRightSocialPrefix(const std::string& externalId)
    {
        return getSocialPrefix(externalId) == socialIdPrefix();
    }
    static std::string transliterate(const std::string& text); // Plain small letters, for searching and sorting.
};

}
