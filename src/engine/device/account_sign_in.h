#pragma once

#include "engine/device/device_service.h"

#include <optional>

namespace quarrytide {

struct SignedInUser {
    std::string userId, email, displayName;
    std::string token; // proves who it is
};

// Signing in with an Apple account. The stand-in's device doesn't offer it.
class AppleSignIn : public DeviceService<AppleSignIn> {
public:
    struct Result {
        std::optional<SignedInUser> user;
        std::string errorCode, errorDescription; // without a user
    };
    virtual bool isSupported() const { return supported; }
    virtual Task<Result> signIn();

    bool supported = false;
    Result result{{}, "NotSupported", "This device has no Apple sign-in"};
};

// Signing in with a Google account. With the stand-in nobody does.
class GoogleSignIn : public DeviceService<GoogleSignIn> {
public:
    virtual void configure(const std::string& webClientId);
    virtual Task<std::optional<SignedInUser>> signIn();

    std::optional<SignedInUser> user;
};

// The cloud service that turns a Google account's token into a user of its own.
class CloudAuthentication : public DeviceService<CloudAuthentication> {
public:
    virtual Task<bool> checkDependencies(); // whether the device can use the service at all
    virtual Task<std::optional<SignedInUser>> signIn(std::string idToken);
    virtual std::optional<SignedInUser> currentUser() const { return signedIn; }
    virtual Task<std::string> token(); // the current user's; empty without one
    virtual void signOut();

    bool usable = false;
    std::optional<SignedInUser> user; // who signs in

private:
    std::optional<SignedInUser> signedIn;
};

}
