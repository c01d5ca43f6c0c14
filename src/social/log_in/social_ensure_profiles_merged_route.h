#pragma once

#include "data/loading/loading_task_v2.h"
#include "social/records/social_auth_data.h"

namespace quarrytide {

class GameScene;

// A social account may own another profile than the one in play. This flow settles that, once for each account: the
// backend links the two by itself if it can, and otherwise the player chooses the profile that goes on.
class SocialEnsureProfilesMergedRoute : public Object {
public:
    static constexpr auto MERGED_PROFILE_KEY = "merged.profile";
    struct Result {
        bool success = false;
        bool isReloginRequired = false;
    };
    static Task<Result> startRoute(std::optional<SocialAuthData> credential);
    // The step of the log-in that settles the social account which the game holds.
    static Own<ILoadingTaskV2> getSocialEnsureProfileMergedLoadingTask();

    // The account that is settled on this device.
    static bool isProfileMerged(const std::optional<SocialAuthData>& credential);
    static std::string getMergedProfileId();
    static void setMergedProfileId(const std::string& userId);
    static void onLogIn() { setMergedProfileId(""); }
    static void onLogOut() { setMergedProfileId(""); }
    static void onSuccessAuth(const std::optional<SocialAuthData>& credential);

private:
    static Own<ILoadingTaskV2> createLoadingTask();
    Task<Result> startCheck();
    Task<Result> performProfileMerge(MergeProfileResult verdict);
    Task<Result> showMergePopUp(MergeProfileResult verdict);
    Task<std::optional<MergeProfileResult>> softMerge();
    Task<bool> runHardMerge(MergeProfileDiff chosen);
    Task<Result> refreshCurrentPlayerAndFinish(); // The backend has linked the profiles by itself.
    void saveProfileMergedSuccessfully() const { onSuccessAuth(fbData); }

    SocialAuthData fbData;
    Ref<GameScene> scene;
};

}
