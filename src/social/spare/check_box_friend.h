#pragma once

#include "runtime/app/signal.h"
#include "runtime/spare/template_utils.h"
#include "social/records/social_friend.h"

namespace quarrytide {

class CandyLabel;
class DragScroll;
class GGButton;
class Place;
class Toggle;

using SignalSocialFriend = Signal<Own<SocialFriend>>;

// A row of a list from which the player selects friends of the social network.
class CheckBoxFriend : public Component {
public:
    struct Params {
        Own<SocialFriend> socialFriend;
        bool is_selected = false;
    };

    static constexpr auto PHOTO_TEMPLATE = "FriendPhoto";
    static void layOutPhoto(Ref<SceneObject> root);
    static Ref<CheckBoxFriend> addTo(const Place& place);

    // Set by the layout.
    Ref<CandyLabel> playerNameLabel;
    ChildTemplate prefabPhoto; // Its root holds a WebSprite.
    Ref<GGButton> button;
    Ref<Toggle> checkBox;
    Ref<DragScroll> dragScroll; // Lets the row drag the list that it stands in.

    SignalSocialFriend signalOnCheckBoxClick; // Raised by a tap on the row, and by each change of the check box.

    void createCheckBoxFriend(const Params& check_box_info);
    bool isSelected() const;
    void select();
    void deselect();
    void onCheckBoxClick();

private:
    Own<SocialFriend> _friend;
};

}
