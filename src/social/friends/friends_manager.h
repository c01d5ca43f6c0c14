#pragma once

#include "runtime/app/manager.h"
#include "social/friends/friends_list.h"

namespace quarrytide {

class ILoadingTaskV2;
struct FriendDetails;
struct RequestInfo;

// The player's friends as the backend knows them, and the rules for making and ending friendships.
class FriendsManager : public Manager<FriendsManager> {
public:
    static constexpr int MAX_FRIENDS = 15; // Friends made in the game; those of the social network don't count.
    static constexpr auto STORAGE_FRIENDS_KEY = "in_game_friends_ids";

    void init() override; // Gives a player who has neither avatar nor photo a random avatar.

    bool areFriendsLoaded() const { return wereFriendsLoaded; }
    const FriendsList::Players& gameFriends() const { return friends.allFriends; } // All friends, of both kinds.
    int getTotalFriends() const { return static_cast<int>(friends.allFriends.size()); }
    int getGameFriendsCount() const { return static_cast<int>(friends.gameFriends.size()); }
    Own<PlayerShort> getRandomFriend(); // The strangers in turn; none when there are none.
    FriendDetails detailsOf(const IFriendInfo& player) const; // For the analytics.

    static bool isFbFriend(const IPlayerShort& player) { return static_cast<bool>(player.socialAccount); }
    static bool isMe(const IPlayerShort& player);
    bool canDeleteFriend(const IPlayerShort& player) const;
    bool isPlayerValidToAddAsFriend(const IPlayerShort& player) const;
    bool canAddFriendIfHasSlots(const IPlayerShort& player) const { return isPlayerValidToAddAsFriend(player); }
    bool canAddFriend(const IPlayerShort& player) const;

    Task<> sendFriendRequest(Own<IPlayerShort> player);
    Task<bool> confirmFriendRequest(RequestInfo request, int depth); // A refusal shows a toast at that depth.
    Task<> deleteFriend(Own<IPlayerShort> player);

    // One reload runs at a time. Whoever asks meanwhile waits for it and gets no second one.
    Task<> reloadFriends(); // Only when something has made it necessary.
    Task<> forceReloadFriends();
    Task<> ensureFriendsLoaded();
    Own<ILoadingTaskV2> getLoadFriendsInBackgroundTask();

    // The friends' ids on the device. The tournament leaves them out of its opponents.
    void writeFriendsToStorage() const;
    static Task<std::vector<std::string>> readFriendsFromStorage();

private:
    Task<> loadSocialFriends();
    Task<> loadGameFriends();
    void fixSocialFriends(const FriendsList::Players& players) const;
    void appendSocialFriendToPlayer(IPlayerShort& player) const;

    OrderedMap<std::string, SocialFriend> socialFriends; // By the key of their FriendSocialId.
    FriendsList friends;
    size_t nextRandomFriend = 0;
    bool wereFriendsLoaded = false;
    bool friendsReloadRequired = false;
    bool isReloadInProgress = false;
};

}
