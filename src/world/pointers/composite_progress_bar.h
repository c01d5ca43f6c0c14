#pragma once

#include "engine/scene/component.h"
#include "shell/tween/tween_action.h"

#include <functional>
#include <vector>

namespace quarrytide {

class Grid;
class ObstaclePhasePiece;
class Place;

// A bar with one segment for each phase of a job. Finished phases vanish from the right, and the one in work blinks.
class CompositeProgressBar : public Component {
public:
    using PieceTemplate = std::function<Ref<ObstaclePhasePiece>(Ref<SceneObject> parent)>;

    static Ref<CompositeProgressBar> addTo(const Place& place);

    static constexpr float FADE_DURATION = 1; // In seconds.
    static UTweenAction::Step blink(); // Fades a widget out and in, for ever.

    Ref<Grid> phasesMainGrid, phasesBackgroundGrid; // The widget on a grid's object gives the bar's width.
    PieceTemplate cornerMain, bodyMain, cornerBack, bodyBack;
    Ref<ObstaclePhasePiece> onePhaseMain, onePhaseBackGround;
    std::vector<Ref<ObstaclePhasePiece>> phasePieces; // The background's pieces come first.

    // The action runs on the piece of the phase in work. The first call fixes the number of segments.
    void updateProgress(int currentProgress, int maxAmount, Ref<UTweenManager> tween, const UTweenAction::Step& action);
    void setDepth(int basicDepth);

private:
    void setOnePiece(Ref<UTweenManager> tween, const UTweenAction::Step& action);
    void setUpGrid(Ref<Grid> grid, const PieceTemplate& corner, const PieceTemplate& body, int phasesCount, int depth);

    int parentDepth = 0;
    bool gridsReady = false, gridsOnePhaseReady = false;
};

}
