#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// A command to a native class, or its answer.
struct SdkParcel : JSONSupport {
    std::optional<std::string> methodName;
    JSONObject arguments = nullptr;
    JSONObject data = nullptr; // "callback": whom a reply is for; "list": the parameters of an analytics event

    SdkParcel() = default;
    explicit SdkParcel(std::string methodName, JSONObject arguments = nullptr, JSONObject data = nullptr)
        : methodName(std::move(methodName))
        , arguments(std::move(arguments))
        , data(std::move(data))
    {
    }
    void fields(Fields& f) override
    {
        f("method", methodName, ifSet);
        f("arguments", arguments, ifSet);
        f("data", data, ifSet);
    }
    std::string packToString() const { return toJSON().ToString(); }
};

struct SdkParcelAndroid {
    // Hands the parcel's text to a static method. A failure is logged, and the command is lost.
    static void sendParcel(const std::string& className, const std::string& methodName, const SdkParcel& parcel);
};

}
