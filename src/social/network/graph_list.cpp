/*
 * Sends a GET through the network's graph call and unpacks the "data" array of its answer.
 */
#include "social/network/graph_list.h"

#include "engine/device/social_network.h"

namespace quarrytide {

Task<std::optional<std::vector<JSONObject>>> getGraphList(std::string path, std::map<std::string, std::string> fields)
{
    const auto answer = co_await SocialNetwork::current().graph("GET", std::move(path), std::move(fields));
    if (!answer.error.empty()) co_return std::nullopt;
    const JSONArray data = JSONObject(answer.result).getArray("data");
    if (!data) co_return std::nullopt;
    std::vector<JSONObject> entries;
    // Elements that aren't objects are skipped. No further page is requested.
    for (int i = 0; i < data.Count(); ++i)
        if (const JSONObject entry = data.getObject(i)) entries.push_back(entry);
    co_return entries;
}

}
