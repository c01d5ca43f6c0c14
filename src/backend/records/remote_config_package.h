#pragma once

#include "data/json/json_support.h"
#include "engine/core/clock.h"

namespace quarrytide {

enum class RemoteConfigDataType { Unknown, Integer, String, Float, DeviceDate };
enum class AbTestAudience { Unknown, NewPlayersOnly, AllPlayers, StagedRollout };

struct RemoteConfigLine : JSONSupport {
    static constexpr double INT_TO_FLOAT = 0.001;

    std::string key;
    RemoteConfigDataType dataType = RemoteConfigDataType::Unknown;
    int32_t intValue = 0;
    std::string stringValue;

    void fields(Fields& f) override;
    float floatValue() const { return static_cast<float>(intValue * INT_TO_FLOAT); }
    LocalTime dateValue() const; // year 1 when there is no date
    std::string text() const; // for the developer console
};

// A section: lines by key. Of two lines with one key the later one counts.
struct RemoteConfigEntry : JSONSupport {
    std::string id;
    OrderedMap<std::string, RemoteConfigLine> configLines;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
    // Takes the lines of another section, except where a base line is of another type.
    void overrideWith(const RemoteConfigEntry& other);
};

struct RemoteAbTestVariant : JSONSupport {
    std::string variantId;
    std::vector<RemoteConfigEntry> entries;

    void fields(Fields& f) override;
};

struct RemoteAbTest : JSONSupport {
    AbTestAudience audience = AbTestAudience::Unknown;
    std::string testId;
    int32_t maxAudience = 0; // percent
    std::vector<RemoteAbTestVariant> variants;

    void fields(Fields& f) override;
    const RemoteAbTestVariant* getVariant(const std::string& id) const; // none when the test has no such variant
};

// What the backend lets us tune, with the tests that override some of it.
struct RemoteConfigPackage : JSONSupport {
    OrderedMap<std::string, RemoteConfigEntry> entries; // sections by id
    std::vector<std::string> finishedTests;
    std::vector<RemoteAbTest> activeTests; // in the backend's order

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

}
