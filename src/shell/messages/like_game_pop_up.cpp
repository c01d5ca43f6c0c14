/*
 * Opens the question whether the player likes the game, and keeps two flags on the device: that it
 * was asked, and that the answer was yes. create() sets neither, so marking them is up to the
 * caller.
 */
#include "shell/messages/like_game_pop_up.h"

#include "data/storage/key_value.h"
#include "data/translations/translation.h"

namespace quarrytide {

namespace {
constexpr auto likeShownKey = "like.shown", likedKey = "like.liked";
}

MessagePopUp::Reply LikeGamePopUp::create(Ref<GameScene> parent)
{
    return MessagePopUp::ask(parent, SCENE, {.title = Translation::_("Rate the game")});
}

void LikeGamePopUp::markShown()
{
    KeyValue::writeInt(likeShownKey, 1);
}

bool LikeGamePopUp::isShown()
{
    return KeyValue::readInt(likeShownKey) > 0;
}

void LikeGamePopUp::markLiked()
{
    KeyValue::writeInt(likedKey, 1);
}

bool LikeGamePopUp::isLiked()
{
    return KeyValue::readInt(likedKey) > 0;
}

}
