#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// When each video that has a cooldown was last watched. Times that aren't set are not written.
struct AdsInformationStorage : JSONSupport {
    struct Pair : JSONSupport {
        std::string adProductId;
        BackendTime backendTime;

        void fields(Fields& f) override
        {
            f("adProductId", adProductId);
            f("backendTime", backendTime);
        }
    };

    OrderedMap<std::string, BackendTime> adsInformation;

    void setAdInfo(const std::string& id, BackendTime time); // an empty id is ignored
    BackendTime getAdInfo(const std::string& id) const;

    JSONObject toJSON() const override; // without a key while there is no entry
    void fromJSON(const JSONObject& json) override;
};

}
