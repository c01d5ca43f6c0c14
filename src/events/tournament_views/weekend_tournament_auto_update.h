#pragma once

#include "data/time/backend_time.h"
#include "world/hud/ui_button_auto_update.h"

#include <functional>
#include <string>

namespace quarrytide {

class BackwardTimer;
class StateLayout;
enum class TournamentRoutePlacement;

enum class WeekendTournamentButtonState { Default = 0, Gray = 1 };

// The tournament's button on the HUD. It is hidden without a tournament, grey while that charges, and then counts down
// to the end. It starts the tournament's flows at a tap and whenever a countdown runs out.
class WeekendTournamentAutoUpdate : public UIButtonAutoUpdate {
public:
    static Ref<WeekendTournamentAutoUpdate> addTo(const Ref<SceneObject>& widget);

    // Set by the layout.
    Ref<BackwardTimer> timer;
    Ref<StateLayout> stateLayout;
    Template prizePrefab;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;

protected:
    // Points fly to the button, but it shows no number.
    Template flyingPrizePrefab() const override { return prizePrefab; }
    int getCurrentCount() override { return 0; }
    void updateDisplay(int) override { }

private:
    static void chargeClick(GameScene& scene);
    void startTournament();
    void startCharging();
    void onCharged();
    void initNormalState();
    void onTimeUp();
    void disableButton();

    void countDownTo(BackendTime end, std::function<void()> atTheEnd);
    void stopWaiting();
    void planRoute(TournamentRoutePlacement placement, const std::string& action);

    Own<ISubjectContext> onTimeUpContenxt; // It holds the subscription to the running countdown.
    bool isTournamentWasNotCharged = false; // True while the button shows the charge.
};

}
