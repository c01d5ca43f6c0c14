#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// The advertisement that brought the player to the game.
struct PlayerAttribution : JSONSupport {
    std::string campaign, adGroup, creative, network;

    void fields(Fields& f) override
    {
        f("campaign", campaign);
        f("adGroup", adGroup);
        f("creative", creative);
        f("network", network);
    }
};

struct SegmentInfo : JSONSupport {
    std::optional<std::string> currentSegment;
    bool isReported = false; // Analytics have heard of it.

    void fields(Fields& f) override
    {
        f("currentSegment", currentSegment);
        f("isReported", isReported);
    }
};

// The group of players that this one counts to. It is kept on the device.
struct PlayerSegmentation : JSONSupport {
    std::optional<PlayerAttribution> attribution;
    SegmentInfo segmentRewardedVideo;

    void fields(Fields& f) override
    {
        f("playerAttribution", attribution, ifSet);
        f("segmentRewardedVideo", segmentRewardedVideo);
        if (f.isReading() && !attribution) attribution.emplace();
    }
};

}
