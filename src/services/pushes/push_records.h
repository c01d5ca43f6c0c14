#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// A kind of notification: planning one replaces what was planned of its kind before.
struct PushId {
    std::string pushCategory;
};

// One wording of a notification. The title may be empty.
struct PushDisplayVariant {
    std::string variantId, title, text;
};

struct OfflinePushInfo {
    PushId pushId;
    std::vector<PushDisplayVariant> variants; // each notification draws one
};

// Times are in milliseconds, on the device's clock.
struct PushDeliveryConfig {
    int64_t firstPushTime = 0;
    int totalPushes = 1;
    int64_t repeatInterval = 0;
};

struct SinglePushInfo {
    PushDisplayVariant text;
    PushId pushId;
    int64_t deliveryTime = 0;
    std::string systemId; // the device's own, of a notification that opened the game
};

// Goes with each notification and comes back when it opens the game.
struct PushPayload : JSONSupport {
    std::string category, variant;

    void fields(Fields& f) override
    {
        f("category", category);
        f("variant", variant);
    }
    static std::optional<PushPayload> readPayload(const std::string& text); // none when anything is missing
};

// The device's notifications of one kind, by their ids.
struct OfflinePushScheduledPush : JSONSupport {
    std::string pushCategory;
    std::vector<std::string> pushIds;

    void fields(Fields& f) override
    {
        f("pushCategory", pushCategory);
        f("pushIds", pushIds);
    }
};

struct OfflinePushStorage : JSONSupport {
    std::vector<OfflinePushScheduledPush> pushes;

    void fields(Fields& f) override { f("pushes", pushes); }
    OfflinePushScheduledPush& getOrCreate(const PushId& pushId);
};

}
