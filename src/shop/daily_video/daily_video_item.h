#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class GGButton;
class Picture;
class Sprite;
class StateLayout;

// One of the five prizes in the overview of the daily videos.
class DailyVideoItem final : public Component {
public:
    static constexpr auto TEMPLATE = "DailyVideoItem";
    static void layOut(Ref<SceneObject> root);

    enum class StatusLayout { Available = 0, Completed = 1, AvailableLast = 2, CompletedLast = 3 };

    // Set by the layout.
    Ref<StateLayout> layout;
    Ref<Sprite> icon;
    Ref<GGButton> infoButton;

    void init(StatusLayout status, const Own<Picture>& sprite, int index, const std::string& tableId);
};

}
