#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The pictures that stand for players. They are square, as photos are, and the frame rounds their corners.
struct AvatarArt {
    static constexpr int COUNT = 12;
    static constexpr float PICTURE_SHARE = 0.86f; // The side of a picture, as a share of its frame's side.

    static Own<Picture> of(int avatarId); // Avatar 0 is the silhouette that waits for a photo; the others are heroes.
    static Own<Picture> connect(); // It invites the player to bring the photo of a social account.
    static Own<Picture> frame();
};

}
