/*
 * Holds the player's pending social actions. Each one writes its parameters to JSON through fields
 * and makes its change to a Player record through updatePlayer. The type text in the template
 * argument and the keys of the parameters are what src/standin/actions.cpp goes by, so they have
 * to agree with it.
 */
#pragma once

#include "backend/records/pending_action.h"
#include "backend/records/player.h"
#include "economy/records/avatar_pending_action_utils.h"

namespace quarrytide {

struct ChangeAvatarAction : PendingActionOf<"social.change-avatar"> {
    int avatar;

    explicit ChangeAvatarAction(int avatar)
        : avatar(avatar)
    {
    }
    void fields(Fields& f) override { f("avatar", avatar); }
    void updatePlayer(Player& player) override { AvatarPendingActionUtils::setAvatar(player, avatar); }
};

// Sets both names.
struct ChangeNicknameAction : PendingActionOf<"social.change-nickname"> {
    std::string nickname;
    std::string petName;

    ChangeNicknameAction(std::string nickname, std::string petName)
        : nickname(std::move(nickname))
        , petName(std::move(petName))
    {
    }
    void fields(Fields& f) override
    {
        // The key is shorter than the field: changeNickname reads "nick" and stores an empty
        // nickname when it is missing.
        f("nick", nickname);
        f("petName", petName);
    }
    void updatePlayer(Player& player) override
    {
        player.profile.nickname = nickname;
        player.profile.petName = petName;
    }
};

// The record holds no requests.
struct CloseRequestPendingAction : PendingActionOf<"social.requests.close-request"> {
    std::string requestId;

    explicit CloseRequestPendingAction(std::string requestId)
        : requestId(std::move(requestId))
    {
    }
    void fields(Fields& f) override { f("requestId", requestId); }
    void updatePlayer(Player&) override { }
};

}
