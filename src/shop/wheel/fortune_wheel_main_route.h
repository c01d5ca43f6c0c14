#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class FortuneWheelPopUp;
class GameScene;
class MergeGameRunner;
struct MiniRouteParams;
enum class SpinCurrency;

// The flow behind the fortune wheel: it takes the price of a spin, pays the prize and turns the wheel to it.
class FortuneWheelMainRoute final : public Object {
public:
    static Task<> startRoute(Ref<MergeGameRunner> gameRunner); // It ends when the pop-up is gone.
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& args); // Offers a free spin that waits.

private:
    void initButtons(Ref<FortuneWheelPopUp> opened);
    bool canSpin(SpinCurrency currency) const;
    Task<> spinForRv();
    Task<> spinForCrystals();
    Task<> handleSpin(SpinCurrency currency);

    Ref<FortuneWheelPopUp> popUp;
};

}
