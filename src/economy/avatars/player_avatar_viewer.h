#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class Button;
class GGButton;
class Picture;
class Place;
class WebSprite;
struct PlayerProfile;

// Shows the picture of a player: one of the game's avatars, or for avatar 0 the photo of their social account.
class PlayerAvatarViewer : public Component {
public:
    // For layouts. The picture stands in a frame that fills the square place.
    static Ref<PlayerAvatarViewer> addTo(const Place& place);
    Ref<GGButton> makeButton(); // Lets the player tap the picture.
    void addPencil() const; // Marks the picture as one that can be changed.

    Ref<WebSprite> facebookPhoto;

    void setAvatar(const Own<Picture>& sprite);
    void setAvatarImage(int avatarId, const std::string& photo);
    void setAvatarImage(const PlayerProfile& profile);
    void changeAvatar(const PlayerProfile& profile) { setAvatarImage(profile); }

private:
    Ref<Button> button() const;
};

}
