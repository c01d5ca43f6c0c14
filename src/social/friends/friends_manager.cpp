/*
 * Keeps the player's friends in memory, refreshes them from the backend and decides who may be
 * asked, accepted or deleted. A reload collects the accounts of the social network, sends their
 * ids to the backend, replaces the lists with the answer and puts the accounts' photos on the
 * players. canAddFriend and canDeleteFriend look into these lists, so they are as fresh as the
 * last reload. An accepted request just marks the lists as out of date until reloadFriends is
 * called, while a deletion changes them at once. The friends' ids can also be stored on the device
 * and read back without a reload.
 */
#include "social/friends/friends_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "data/storage/secured_key_value.h"
#include "data/translations/translation.h"
#include "runtime/util/scope_exit.h"
#include "services/analytics/analytics_manager.h"
#include "shell/scenes/game_scene.h"
#include "shell/startup/api_auth.h"
#include "social/friends/api_friends.h"
#include "social/friends/friend_social_id_extensions.h"
#include "social/friends/player_short_extensions.h"
#include "social/friends/requests_manager.h"
#include "social/network/social_friends.h"
#include "social/records/social_actions.h"

namespace quarrytide {

namespace {
struct StorageFriends : JSONSupport {
    std::vector<std::string> friendIds;
    // The string is the name in the stored data. Under another name, ids that are already on a
    // device would no longer be found.
    void fields(Fields& f) override { f("friendIds", friendIds); }
};

RequestData friendRequestTo(const IPlayerShort& player)
{
    return {player.fullId, RequestType::FRIEND_REQUEST};
}

void showRefusal(const std::string& text, int depth)
{
    // Without an active scene the message is dropped.
    if (const auto scene = GameScene::activeScene()) scene->showToast(ToastConfig{.text = text, .depth = depth});
}
}

void FriendsManager::init()
{
    // The current player must exist by now, as it isn't tested here.
    const PlayerProfile& profile = Api::Instance().currentPlayer()->profile;
    if (profile.avatar == 0 && profile.photo.empty())
        ApiPendingActions::addAction(make<ChangeAvatarAction>(Random::range(0, 8) + 1));
}

Own<PlayerShort> FriendsManager::getRandomFriend()
{
    if (friends.randomFriends.empty()) return {};
    // The position outlives a reload, and the new list may be shorter. With three strangers the
    // calls give 0, 1, 2 and then 0 again.
    if (nextRandomFriend >= friends.randomFriends.size()) nextRandomFriend = 0;
    return friends.randomFriends[nextRandomFriend++];
}

FriendDetails FriendsManager::detailsOf(const IFriendInfo& player) const
{
    return {player.friendId(), PlayerShortExtensions::getFriendName(player), getTotalFriends()};
}

// ---- Making and ending friendships --------------------------------------------------------------------------------

bool FriendsManager::isMe(const IPlayerShort& player)
{
    return player.fullId == Api::Instance().currentPlayer()->fullId;
}

// Friends from the social network can't be deleted here, just those made in the game.
bool FriendsManager::canDeleteFriend(const IPlayerShort& player) const
{
    return !isFbFriend(player) && !isMe(player) && friends.isGameFriend(player.fullId);
}

bool FriendsManager::isPlayerValidToAddAsFriend(const IPlayerShort& player) const
{
    // The request is built merely to ask RequestsManager whether it would accept it.
    return !isFbFriend(player) && !isMe(player) && !friends.isFriend(player.fullId)
        && RequestsManager::Instance().canSendRequest(friendRequestTo(player));
}

bool FriendsManager::canAddFriend(const IPlayerShort& player) const
{
    // With 14 friends made in the game one more may be asked, with 15 none.
    return isPlayerValidToAddAsFriend(player) && getGameFriendsCount() < MAX_FRIENDS;
}

Task<> FriendsManager::sendFriendRequest(Own<IPlayerShort> player)
{
    if (!canAddFriend(*player)) co_return;
    co_await RequestsManager::Instance().sendRequest(player, friendRequestTo(*player), true);
    AnalyticsManager::Instance().logSocialEvent(SocialAnalyticsEvents::SendFriendRequest);
}

Task<bool> FriendsManager::confirmFriendRequest(RequestInfo request, int depth)
{
    // The player's own limit is checked here without a call to the backend. That of the other
    // player is known from the reply alone.
    if (getGameFriendsCount() >= MAX_FRIENDS) {
        showRefusal(Translation::_("You have too many friends."), depth);
        co_return false;
    }
    const AddFriendStatus status = co_await ApiFriends::Instance().confirmFriendRequest(request.requestId);
    if (status == AddFriendStatus::TooManyFriends)
        showRefusal(Translation::_("Can't accept request. The player has too many friends."), depth);
    if (status == AddFriendStatus::Failed) logInfo("Failed: " + request.fromId);
    if (status != AddFriendStatus::Success) co_return false;

    // The new friend isn't in the lists yet, so the count stays the same until the next reload.
    friendsReloadRequired = true;
    logInfo("Friend added: " + request.fromId);
    AnalyticsManager::Instance().logSocialEvent(SocialAnalyticsEvents::AcceptFriendRequest);
    AnalyticsManager::Instance().logFriendAccepted(detailsOf(request));
    co_return true;
}

// The player is taken by value, so that it is still there for its id to be read after the wait.
Task<> FriendsManager::deleteFriend(Own<IPlayerShort> player)
{
    co_await ApiFriends::Instance().deleteFriend(player->fullId);
    friends.removeFriend(player->fullId);
}

// ---- Loading ------------------------------------------------------------------------------------------------------

Task<> FriendsManager::reloadFriends()
{
    // Without the mark a caller returns at once, even while another's reload is running.
    // forceReloadFriends sets it first and therefore waits.
    if (!std::exchange(friendsReloadRequired, false)) co_return;
    if (std::exchange(isReloadInProgress, true)) {
        while (isReloadInProgress) co_await nextFrame();
        co_return;
    }
    // This also runs when a load throws. Otherwise those who wait above would loop for ever, and
    // no later reload could start.
    const ScopeExit done([this] { isReloadInProgress = false; });
    // The accounts come first: loadGameFriends sends their ids and then looks up their photos.
    co_await loadSocialFriends();
    co_await loadGameFriends();
    co_await RequestsManager::Instance().refreshPendingRequests();
}

Task<> FriendsManager::forceReloadFriends()
{
    friendsReloadRequired = true;
    return reloadFriends();
}

Task<> FriendsManager::ensureFriendsLoaded()
{
    // An empty list of strangers also leads to a reload, although the friends themselves may be
    // there.
    return wereFriendsLoaded && !friends.randomFriends.empty() ? finishedTask() : forceReloadFriends();
}

Own<ILoadingTaskV2> FriendsManager::getLoadFriendsInBackgroundTask()
{
    return LoadingTaskV2::forkTask(
        LoadingTaskV2::create("LoadFriends", [self = ownOf(*this)] { return self->forceReloadFriends(); }));
}

Task<> FriendsManager::loadSocialFriends()
{
    if (!ApiAuth::Instance().isSocialLoggedIn()) co_return;
    co_await SocialFriends::Instance().initFriendsAsync();
    // The key is the one by which appendSocialFriendToPlayer finds the account again.
    for (const SocialFriend& socialFriend : SocialFriends::Instance().gameFriends())
        socialFriends.set(FriendSocialIdExtensions::getFriendSocialId(socialFriend).key(), socialFriend);
}

Task<> FriendsManager::loadGameFriends()
{
    std::vector<FriendSocialId> ids;
    for (const auto& [key, socialFriend] : socialFriends)
        ids.push_back(FriendSocialIdExtensions::getFriendSocialId(socialFriend));
    auto loaded = co_await ApiFriends::Instance().getFriends(std::move(ids));
    // After a failure the former lists stay in use, and wereFriendsLoaded keeps its value.
    if (!loaded) co_return;
    friends = *std::move(loaded);
    wereFriendsLoaded = true;
    fixSocialFriends(friends.socialFriends);
}

void FriendsManager::fixSocialFriends(const FriendsList::Players& players) const
{
    for (const auto& player : players) {
        appendSocialFriendToPlayer(*player);
        // A player without a photo in the social network keeps the photo and avatar of the
        // profile.
        if (!player->socialAccount || player->socialAccount->photo.empty()) continue;
        player->profile.photo = player->socialAccount->photo;
        player->profile.avatar = 0; // This number stands for the photo.
    }
}

// The account set here is what isFbFriend tests, so it also bars the player from being added or
// deleted. One that is already set stays.
void FriendsManager::appendSocialFriendToPlayer(IPlayerShort& player) const
{
    if (player.socialAccount || !player.socialId) return;
    if (const SocialFriend* account = socialFriends.get(player.socialId->key()))
        player.socialAccount = make<SocialFriend>(*account);
}

// ---- On the device ------------------------------------------------------------------------------------------------

void FriendsManager::writeFriendsToStorage() const
{
    StorageFriends stored;
    for (const auto& player : friends.allFriends) stored.friendIds.push_back(player->fullId);
    SecuredKeyValue::writeAsyncLater(STORAGE_FRIENDS_KEY, stored);
}

Task<std::vector<std::string>> FriendsManager::readFriendsFromStorage()
{
    const auto stored = co_await SecuredKeyValue::readAsync<StorageFriends>(STORAGE_FRIENDS_KEY);
    // Nothing stored and a stored empty list look the same to the caller.
    co_return stored ? stored->friendIds : std::vector<std::string>();
}

}
