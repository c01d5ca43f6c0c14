#pragma once

#include "board/model/item_ref.h"
#include "engine/core/object.h"

#include <functional>
#include <string>
#include <utility>

namespace quarrytide {

class GameScene;

// What the mini routes of one run tell each other, so that the player doesn't get two requests in a row.
struct MiniRouteParams {
    bool freshStart = false; // The run belongs to the showing of a world scene.
    // Each mini route sets its own flag when it plans its dialog.
    bool rateGamePopUpWasJustShown = false;
    bool likePopUpWasJustShown = false;
    bool inviteFriendsPopUpWasJustShown = false;
    bool dailyBonusWasJustShown = false;
    ItemRef item; // The item that the run is about, if any.
    std::string currentTableId;

    // A run shows one promotion at most: only the first call answers true.
    bool tryShowPromo() { return !std::exchange(_promo_shown, true); }

private:
    bool _promo_shown = false;
};

// A small flow that a scene offers. It plans something in the scene's route queue, or does nothing.
using MiniRoute = std::function<void(Ref<GameScene> scene, MiniRouteParams& params)>;

}
