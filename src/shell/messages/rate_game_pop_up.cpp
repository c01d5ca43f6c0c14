/*
 * Opens the request for a rating, and remembers on the device when it was shown and whether the
 * player agreed. The first is a launch number and not a flag, so that LaunchSpacing::isDue() can
 * count from it.
 */
#include "shell/messages/rate_game_pop_up.h"

#include "data/storage/key_value.h"
#include "data/translations/translation.h"
#include "shell/routes/launch_spacing.h"

namespace quarrytide {

namespace {
constexpr auto rateShownKey = "rate.shown", ratedKey = "rate.liked";
}

MessagePopUp::Reply RateGamePopUp::create(Ref<GameScene> parent)
{
    return MessagePopUp::ask(
        parent, SCENE, {.title = Translation::_("Rate the game"), .buttonTitle = Translation::_("Rate")});
}

void RateGamePopUp::markShown()
{
    // Launch 0 is stored as 1, because a 0 would read as never shown.
    KeyValue::writeInt(rateShownKey, LaunchSpacing::launchToStore());
}

int RateGamePopUp::getLastShownLaunch()
{
    return KeyValue::readInt(rateShownKey);
}

void RateGamePopUp::markRated()
{
    KeyValue::writeInt(ratedKey, 1);
}

bool RateGamePopUp::isRated()
{
    return KeyValue::readInt(ratedKey) > 0;
}

}
