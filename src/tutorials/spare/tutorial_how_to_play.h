#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// The first onboarding, which is retired: nothing creates it, and only its stored progress is still read. It leads from
// the first harvest to the first chest. The steps before the sixth, and the ninth, do nothing and lead nowhere.
class Tutorial_HowToPlay final : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()); }
    static void startTutorial() { } // Tutorial_FirstLaunch has taken its place.

    Tutorial_HowToPlay();
    void made() override; // Takes the scene over at once.

private:
    // clang-format off
    enum class HowToPlayMessages {
        None, Initial, ItsMeMayor, GeneralInfo, Tier0, Tier1, Tier2, MayorIsATrader, ZoneWasCleared, SourceHelp,
        ClickOnField, HarvestCrops, HeroesNeed, WowHouse, BuildNow, StartOrder, Merge5Initial, Merge5Wow, Merge5General,
        CollectReward, OpenChest, ClearTheClouds, DestroyThisSource, CollectSourcePieces, FirstSourceStrike,
    };
    // clang-format on
    using enum HowToPlayMessages;
    using Cell = Own<MergeCell>;

    static constexpr auto DIALOG_ID_WELCOME = "loc1-welcome"; // No step shows this dialog or the next.
    static constexpr auto FIRST_ACT_DIALOG = "tutorials-task1";
    static constexpr auto HOUSE_BUILD_DIALOG = "tutorials-task8";
    static constexpr auto WOOD_OBTAINED = "tutorials-task7";
    static constexpr auto CHEST_DIALOG = "tutorials-task11";
    static constexpr auto FogZone2ID = "Fog-Zone-2";
    static inline const Vector3 zone1IsoPoint{16, 0, -6}, zone2IsoPoint{16, 0, 4}, firstSourceIso{20, 0, 2};
    static constexpr int64_t ORDER_TIME = 1000; // In milliseconds.

    struct Touch {
        bool forcePopUp = false; // The item's pointer is refreshed first.
        bool secondClickBlock = false; // A tap doesn't trigger the item's own action.
    };

    int totalSteps() const override { return 23; }
    Task<> performStepAction(int step) override;
    void onTutorialFinished() override;

    Task<> collectFirstCrops();
    Task<> secureOrdersPopUp();
    Task<> buildHouse();
    Task<> showDialog(std::string dialogID);
    Task<> waitForZoneOpen();
    Task<> strikeFirstSource();
    Task<> firstSourceHit();
    Task<> secureMergeX5();
    Task<> clearFirstSource();
    Task<> secureChestOpen();

    // Lets the player touch so many of the items, and moves on after as many moves.
    Task<> setArrowToItemAndAwait(
        const MergeItem* item, MoveType awaitForMove, int itemsCount, bool secondClick = false);
    // Lets the player touch the item, and ends when the camera has arrived. False when the tutorial was skipped.
    Task<bool> itemAndPopUpArrows(const MergeItem* item, Touch touch);
    Task<> showItemAndMoveToNext(const MergeItem* item, Touch touch);
    Task<> waitForMoveAndMoveToNext(MoveType awaitForMove);
    Task<> explainAt(HowToPlayMessages message, Vector3 isoPoint);
    void pointAtExecuteButton(); // It needs the orders pop-up to be open. No step uses it.
    void keepSelected(const std::vector<Cell>& cells);
    void activateItem(const Cell& cell);
    Cell findNearest(const MergeItem* item);

    MergePoint initialPoint{20, -4};
    Ref<BlockGUI> blocker;
};

}
