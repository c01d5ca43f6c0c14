#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class PlayerAvatarViewer;
struct Player;

// Keeps the PlayerAvatarViewer on its object showing the current player.
class PlayerAvatarAutoUpdate : public Component {
public:
    void updateAvatar(Own<Player> player); // Only a new avatar number changes the picture.

    void created() override;
    void start() override;
    void enabled() override;
    void disabled() override { playerUpdates.RemoveListener(this); }

private:
    int lastAvatar = -1;
    Ref<PlayerAvatarViewer> avatar;
    Signal<Own<Player>> playerUpdates; // The signal that it listens to. After a new log-in, Api has another one.
};

}
