#pragma once

#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class StateLayout;
class TravelRoute;

// One world in the travel pop-up, with the button that leads there.
class WorldPortalPiece : public Component {
public:
    enum class PortalState { Available = 0, Current = 1 };
    enum class PortalDestination { MainWorld = 0, TropicalIsland = 1 };

    static void addTemplates();
    static Template templateOf(PortalDestination destination);

    // Set by the layout.
    Ref<CandyLabel> worldTitle, worldDescription;
    Ref<StateLayout> portalLayout;
    Ref<GGButton> goButton;
    PortalDestination destination = PortalDestination::MainWorld;

    void init(Ref<TravelRoute> route);
    std::string getCorrectTableId() const;
    void onClickedButton();

private:
    Ref<TravelRoute> connectedRoute;
};

}
