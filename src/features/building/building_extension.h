#pragma once

#include "engine/core/task.h"
#include "features/work/work_extension.h"
#include "runtime/util/callback_success.h"

#include <cstdint>
#include <string>

namespace quarrytide {

// The rules of construction sites. A worker starts the construction, and the first refresh after its end completes it.
// Every speed-up only moves that end. Times are milliseconds.
class BuildingExtension final : public WorkExtension {
public:
    static constexpr auto BUILDING_SPEED_UP_AD = "skip_building_time";
    static constexpr int64_t MIN_ADS_TIME = 900'000; // A video skips at least this much,
    static constexpr int64_t ADS_TIME_DIVISION_PROCENT = 20; // or else this share of the time that is left,
    static constexpr int64_t BUILDING_ADS_ROUND_TO = 300'000; // in steps of this length.
    static constexpr int64_t BUILDING_ADS_COOLDOWN_PER_DAY = 86'400'000;

    BuildingExtension()
        : WorkExtension(FeatureId::Building)
    {
    }
    static BuildingExtension& of(const MergeGameRunner& runner);

    bool isCorrectFeature(const Own<MergeCellContent>& content) const override; // Buildings that aren't finished.
    bool onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view) override;

    // ---- Start and end ----

    void buildItemOnClick(const Own<MergeCell>& cell, bool useWorker); // Starts a construction that hasn't started.
    void cancelBuilding(const Own<MergeCell>& cell);
    // Completes a construction whose time is over. True when it has.
    bool recalculateBuildingItem(const Own<MergeCell>& cell, Ref<CellContentRenderer> view);

    // ---- Speed-ups ----

    void speedUpOrUpdateBuildTime(const Own<MergeCell>& cell); // A tap on a running construction.
    // Spends the price in crystals, and moves the end by timeChange or into the past. The caller refreshes the cell.
    void updateBuildTime(const Own<MergeCell>& cell, int price, bool finishNow, int64_t timeChange);
    // Leads to the shop when crystals are short. Nothing is spent unless the same construction still runs afterwards.
    void tryCrystalSpeedUpBuilding(const Own<MergeCell>& cell, CallbackSuccess callbackSuccess);
    void tryCrystalSpeedUpBuilding(MergePoint point);

    static bool canSpeedUpForRV(int64_t timerTimeLeft);
    static int64_t getBuildingAdsTime(const Own<MergeCellContent>& content); // What a video would skip now.
    static int64_t getAdsTimeForSpeedUpBuilding(int64_t time);
    static int64_t roundTimeTo(int64_t time, int64_t roundTo);
    static std::string getFormatAdsTimeLeft(int64_t adsTime);

    // ---- The bonus worker ----

    void onBonusWorkerClick(MergePoint point);
    void bonusWorkerUpdatePointer(const Own<MergeCell>& cell) const { refreshPointer(cell); }

private:
    Task<bool> finishForCrystals(Own<MergeCellContent> site);
    void openCompleteNowPopUp(Ref<CellContentRenderer> view);

    bool isPopUpOpen = false; // A pop-up takes a few frames to load, and a second tap must not bring another one.
};

}
