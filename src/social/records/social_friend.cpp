/*
 * Splits names and external ids at their first separator, and prepares texts for searching. With
 * "ab:12:3" the prefix is "ab" and the id is "12:3"; with "12" or ":12" both halves are empty.
 */
#include "social/records/social_friend.h"

#include "data/translations/transliterate.h"
#include "engine/core/per_run.h"
#include "engine/core/text.h"

namespace quarrytide {

namespace {
// Where a separator first stands; 0 when it is missing or has nothing before it.
size_t endOfHead(const std::string& text, char separator)
{
    const size_t place = text.find(separator);
    return place == std::string::npos ? 0 : place;
}
}

std::string SocialFriend::firstNameFromName() const
{
    const size_t space = endOfHead(name, ' ');
    // A name of one word, or one that begins with a space, is returned whole.
    return space > 0 ? name.substr(0, space) : name;
}

std::string& SocialFriend::socialIdPrefix()
{
    // One text is shared through the reference, so setting it changes what externalId and
    // hasRightSocialPrefix give for each friend.
    static PerRun<std::string> prefix;
    return *prefix;
}

std::string SocialFriend::getSocialPrefix(const std::string& externalId)
{
    return externalId.substr(0, endOfHead(externalId, ':'));
}

std::string SocialFriend::getSocialId(const std::string& externalId)
{
    const size_t colon = endOfHead(externalId, ':');
    return colon > 0 ? externalId.substr(colon + 1) : "";
}

std::string SocialFriend::transliterate(const std::string& text)
{
    return lowerCase(Transliterate::transliterate(text));
}

}
