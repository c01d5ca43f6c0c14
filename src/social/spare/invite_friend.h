#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;

// A row that invites a friend for coins. No invitation pays any, so its button is never made.
class InviteFriend : public Component {
public:
    Ref<CandyLabel> coinsLabel; // Set by the layout.

    void createInviteFriendButton() { }
};

}
