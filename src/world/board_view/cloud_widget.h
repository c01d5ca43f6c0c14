#pragma once

#include "board/model/merge_point.h"
#include "engine/scene/component.h"
#include "world/board_view/cloud_info_parameters.h"

#include <functional>

namespace quarrytide {

class Backdrop;
class CloudInfoWidget;
class CloudItem;
class CloudLock;
class IPopulationController;
class IRenderingApi;
class UTweenable;
class UTweenManager;
class WorldIconStorage;

// The fog over one zone in a map scene: a cloud on each of its tiles, and a sign that tells what opens the zone.
class CloudWidget : public Component {
public:
    std::string cloudWidgetId; // The id of the zone.
    Ref<CloudInfoWidget> cloudInfo;

    void changeCloudInfoVisibility(bool state);
};

}
