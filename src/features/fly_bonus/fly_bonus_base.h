#pragma once

#include "board/game/i_fly_bonus_controller.h"

#include <functional>
#include <vector>

namespace quarrytide {

class WorldIconStorage;

// Base of the controllers of flying bonuses. It owns the objects in flight, and keeps them still while a pop-up or a
// flow occupies the scene. A controller overrides what its kind needs. Nothing here is saved.
class FlyBonusBase : public IFlyBonusController {
public:
    static inline const Vector3 targetPos{15.5f, 0, -60}; // Flights head for this point, far out over the sea.

    explicit FlyBonusBase(FlyBonusType type)
        : type(type)
    {
    }

    FlyBonusType flyBonusControllerType() const final { return type; }
    Ref<MergeGameRunner> gameRunner() const final { return runner; }
    BackendTime nextLaunchTime() const final { return launchTime; }
    IBehaviorSubjectReadonly<bool> isFlyBonusLaunched() const final { return isLaunched; }
    std::vector<Ref<FlyBonusRenderer>> activeRenderers() const final;
    const Items& flyBonusItemsList() const final { return entries; }
    bool hasAvailableBonuses() const override { return false; }
    bool isCorrectFlyBonus(FlyBonusType tapped) const override { return tapped == type; }

    void onInit(Items items) override { entries = std::move(items); }
    // Forgets the objects of the last visit, which went down with their scene. An override calls the base first.
    void onGameStart(Ref<MergeGameRunner> gameRunner) override;
    bool onMergeMove(const std::vector<Own<MergeCellContent>>&, const Own<MergeCell>&) override { return false; }
    bool recalculateExtraObject(const Own<MergeCellContent>&, MergePoint) override { return false; }
    void clickedOnBonus(Ref<FlyBonusRenderer>) override { }

    void setNextLaunchTime(int64_t milliseconds) override;
    void launchFlyBonus() override { }
    void launchFlyBonus(Vector3, const ExtraObjectInfo&) override { }
    void launchFlyBonus(FlySaleType, std::function<void()>) override { }
    void saleBought(FlySaleType) override { }
    void createHintArrow() override { }

    static Vector3 GetPointOnCircle(float radius); // A random point on a level circle around the origin.

protected:
    bool canLaunch() const; // Logs an error when no board of this world is open.
    bool isLaunchDue() const; // The pause is over, or there has been none yet.
    void pauseAfterTrip(int64_t milliseconds); // Only when the player comes from the other island.
    Items entriesForLevel(int level) const;

    // ---- The objects in flight ----
    // Makes an object that carries an offer. It stands at this position until its flight is launched.
    Own<FlyBonusRenderer> createRenderer(const ExtraObjectInfo& info, Vector3 position) const;
    void addRenderer(Own<FlyBonusRenderer> renderer) { renderers.push_back(std::move(renderer)); }
    void removeRenderer(Ref<FlyBonusRenderer> renderer); // The object shrinks away, and the Ref reads as none soon.
    bool isInFlight(Ref<FlyBonusRenderer> renderer) const;
    bool hasObjectsInFlight() const { return !renderers.empty(); }

    // The arrow goes when the object's context ends.
    void attachHintArrow(FlyBonusRenderer& renderer, const WorldIconStorage& worldIconStorage) const;
    void playClickFeedback() const; // The sound and the haptic of a bonus that is taken.

    Ref<MergeGameRunner> runner;
    BehaviorSubject<bool> isLaunched{false};

private:
    void onRouteBlocked(bool isBlocked);

    const FlyBonusType type;
    Items entries;
    BackendTime launchTime;
    std::vector<Own<FlyBonusRenderer>> renderers;
};

}
