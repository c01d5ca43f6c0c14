#pragma once

#include "tutorials/population/welcome_tutorial.h"

namespace quarrytide {

enum class MaskingMode;

// A new player's first minute: three hats merge into the mayor, three merges grow a wheat field, a scooter brings the
// first inhabitants, and they push back the first fog. It never resumes: whoever left it half way begins the game anew.
class Tutorial_FirstLaunch final : public WelcomeTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()); }
    static void startTutorial();

    using WelcomeTutorial::WelcomeTutorial;
    void giveUp() override { skip(); } // It counts as learnt, since its next start would begin the game anew.

private:
    enum class FirstLaunchMessages { None = 0, Initial, ItsMeMayor, Tier0, Tier1, Tier2, BuildNow };

    static constexpr auto oldTutorialId = "How-To-Play";
    static constexpr int oldTutorialStep = 14;
    static constexpr auto FIRST_ACT_DIALOG = "tutorials-task1";
    static constexpr auto HOUSE_BUILD_DIALOG = "tutorials-task8";
    static constexpr auto FogZone2ID = "Fog-Zone-2";
    static inline const Vector3 zone2IsoPoint{16, 0, 4};
    static constexpr Vector2 CAMERA_OFFSET{0, 1.5f};

    void onStart() override;
    int totalSteps() const override { return 9; }
    Task<> performStepAction(int step) override;
    void onTutorialFinished() override;

    bool mustResetProgress() const;
    void resetProgress();
    void setUp();

    Task<> mergeMayor();
    void presentMayor(const std::vector<Own<MergeCell>>& producedCells);
    Task<> showMayorMonolog();
    Task<> showSecondActMerges(int level);
    Task<> showMayorProduce();
    Task<> buildingBuild();
    Task<> waitForZoneOpen();

    Own<MergeCell> findMayor();
    void setMaskMode(MaskingMode mode);

    MergePoint initialPoint{20, -4}; // Searches start here. It follows the crops as they are merged.
    bool isResettingProgress = false;
};

}
