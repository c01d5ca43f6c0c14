#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class OneAvatarButton;
class Picture;
class StateLayout;
class WebSprite;

// Lets the player choose one of the game's avatars, or the photo of their social account.
class PlayerAvatarPopUp : public PopUp {
public:
    static constexpr auto SCENE = "PlayerAvatarPopUp";
    static constexpr int TOTAL_AVATARS = 8; // The photo comes on top.
    static void layOut(Ref<SceneObject> root);

    static void createPopUp(Ref<GameScene> parent);

    // Set by the layout.
    std::vector<Ref<OneAvatarButton>> allButtons; // By avatar number. Avatar 0 is the photo.
    Ref<WebSprite> facebookPhoto;
    Own<Picture> avatarConnectToFacebook;
    Ref<StateLayout> facebookLayout; // Its states are those of FacebookLayout.

    SignalVoid signalOnAvatarClick; // The player has picked an avatar.

    int selectedAvatar() const { return selected; }
    void setSelectedAvatar(int id);

    void init();
    void onClick(int id);

    void start() override;

private:
    void onNormalAvatarClick(int id);
    Task<> startSocialLogIn();
    void updateFacebookPhotoMode();
    void sendAction();
    Ref<OneAvatarButton> buttonOf(int id) const; // None for an avatar that isn't on offer.

    int selected = -1;
};

}
