#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class Label;
class Place;
class PlayerAvatarViewer;
class Widget;
struct IPlayerShort;

// A friend's picture, with their level and a dot while they are online.
class FriendFullAvatar : public Component {
public:
    static constexpr int64_t ONLINE_TIME = 600'000; // For so many milliseconds after an update, a player is online.

    static Ref<FriendFullAvatar> addTo(const Place& place);

    // Set by the layout.
    Ref<PlayerAvatarViewer> avatarViewer;
    Ref<Label> levelLabel;
    Ref<Widget> onlineSticker;

    void setPlayer(const IPlayerShort& player, const std::string& currentLevel) const;
};

}
