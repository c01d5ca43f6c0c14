#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class GGButton;
class Sprite;

// One of the avatars to choose from.
class OneAvatarButton : public Component {
public:
    // Set by the layout.
    Ref<Sprite> checkMark;
    Ref<GGButton> avatar;

    SignalInt signalOnButtonClick; // It carries the avatar's id.
    SignalVoid signalOnAvatarClick;

    int avatarId() const { return _avatarId; }
    void setAvatarId(int id) { _avatarId = id; }

    void showChechMark() const;
    void hideChechMark() const;
    void onAvatarClick();

    void start() override;

private:
    int _avatarId = 0;
};

}
