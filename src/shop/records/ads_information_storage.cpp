/*
 * Keeps a time for each ad id and converts the map to and from a JSON list of pairs.
 */
#include "shop/records/ads_information_storage.h"

namespace quarrytide {

void AdsInformationStorage::setAdInfo(const std::string& id, BackendTime time)
{
    if (!id.empty()) adsInformation.set(id, time);
}

BackendTime AdsInformationStorage::getAdInfo(const std::string& id) const
{
    const BackendTime* time = adsInformation.get(id);
    // An id without an entry reads the same as one whose time isn't set.
    return time ? *time : BackendTime::Unknown;
}

JSONObject AdsInformationStorage::toJSON() const
{
    JSONObject json;
    if (adsInformation.empty()) return json;
    std::vector<Pair> list;
    for (const auto& [id, time] : adsInformation) {
        if (time == BackendTime::Unknown) continue;
        list.emplace_back();
        list.back().adProductId = id;
        list.back().backendTime = time;
    }
    json.set("list", list);
    return json;
}

void AdsInformationStorage::fromJSON(const JSONObject& json)
{
    // Loading replaces the old entries instead of merging. Going through setAdInfo() drops pairs
    // with an empty id.
    adsInformation.clear();
    for (const Pair& pair : JsonExtensions::readArray<Pair>(json, "list"))
        setAdInfo(pair.adProductId, pair.backendTime);
}

}
