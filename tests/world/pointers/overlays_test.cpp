/*
 * Puts single overlay renderers on the items of small test boards and checks what they show for
 * given contents and idle flags. A test lays out a board with play(), changes the live content and
 * its flags, and then has overlayAt() build a renderer outside the game's own refresh. A test that
 * changes flags later calls playIdleAnimations() again before it looks. The last test puts the
 * overlays side by side for a screenshot.
 */
#include "board/game/merge_game_runner.h"
#include "engine/ui/progress_bar.h"
#include "kit/board_test.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/overlays/bonus_worker_overlay_renderer.h"
#include "world/overlays/building_info_overlay_renderer.h"
#include "world/overlays/level_overlay_renderer.h"
#include "world/overlays/phases_overlay_renderer.h"
#include "world/overlays/selected_tile_renderer.h"
#include "world/overlays/step_wise_overlay_renderer.h"
#include "world/overlays/worker_overlay_renderer.h"
#include "world/spare/energy_overlay_renderer.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

// The tests put overlays on the items and set the idle flags by hand, as the features do.
class ItemOverlays : public BoardTest {
protected:
    ItemOverlays()
    {
        legend['M'] = {"mine-wood:4"}; // A mine at its third stage.
        legend['O'] = {"wood-source:6"}; // An obstacle of four phases.
        legend['W'] = {"bonus-worker:4"};
        legend['B'] = {"chicken-animal-factory:3"};
        legend['H'] = {"community-buildings:2"}; // It covers two cells along y.
    }
    static Ref<CellContentRenderer> viewAt(Cell cell) { return runner().getCellContentRenderer(cell.point()); }
    // Refers to the live content, so an assignment replaces the whole set of flags on the board;
    // those left out of the braces fall back to their defaults.
    static IdleBehaviourInfo& flagsAt(Cell cell) { return contentAt(cell)->idleBehaviourInfo; }

    // The view gets an overlay of its own, which no feature refreshes.
    template <class Renderer>
    Ref<Renderer> overlayAt(Cell cell)
    {
        const auto view = viewAt(cell);
        const auto overlay = make<Renderer>();
        // The view may already have an overlay of this type, and two would be drawn over each
        // other, so the old one goes first.
        if (view->getOverlay(overlay->overlayType())) view->destroyOverlay(overlay->overlayType());
        overlay->init(view->renderingApi(), &runner(), view->currentContent);
        overlay->renderSelf(view, view->widgetRoot->contentNode, RenderSelfMode::None);
        overlay->setDepth(
            ZDepth::ItemsNormal, MergePointExtensions::getMiddlePointForSize(cell.point(), overlay->mergeItem()->size));
        // Content and flags are applied last, after the overlay is rendered, so the tests set both
        // before they call overlayAt().
        overlay->updateContent(view->currentContent);
        overlay->playIdleAnimations();
        return as<Renderer>(overlays.emplace_back(overlay));
    }
    static bool isShown(const Ref<Sprite>& sprite) { return sprite->activeAndEnabled(); }

    std::vector<Own<IMergeItemRenderer>> overlays;
};

TEST_F(ItemOverlays, AMinesStarsShowItsStageAndItsProgress)
{
    play({"M+...", "++..."});
    const auto mine = contentAt({0, 0});
    mine->remainingProductionLimit = mine->item->productionLimit / 2;
    mine->idleBehaviourInfo.canShowLevelOverlayWidget = true;
    const auto overlay = overlayAt<LevelOverlayRenderer>({0, 0});

    std::vector<float> fills;
    for (const auto& star : overlay->itemWidget->stars) fills.push_back(star.front->fillAmount);
    // The mine is at its third stage with half its limit left: two full stars for the stages
    // behind it, half a star for the current one, and an empty fourth.
    EXPECT_THAT(fills, ElementsAre(1, 1, 0.5f, 0));
    EXPECT_EQ(overlay->itemWidget->object()->localPosition(), Vector3(0, 50, 500));

    mine->idleBehaviourInfo.canShowLevelOverlayWidget = false;
    overlay->playIdleAnimations();
    EXPECT_FALSE(isShown(overlay->itemWidget->stars[0].back));
}

TEST_F(ItemOverlays, BadgesFollowTheIdleFlags)
{
    play({"x...."});
    const auto worker = overlayAt<WorkerOverlayRenderer>({0, 0});
    const auto energy = overlayAt<EnergyOverlayRenderer>({0, 0});
    const auto shown = [&](const IdleBehaviourInfo& flags) {
        // Each call starts from a fresh set of flags, so nothing is left over from the call
        // before. The names of the visible badges are strung together, and a badge too many would
        // give, say, "neededassigned".
        flagsAt({0, 0}) = flags;
        worker->playIdleAnimations();
        energy->playIdleAnimations();
        return std::string(isShown(worker->itemWidget->needWorkerItem) ? "needed" : "")
            + (isShown(worker->itemWidget->workerItem) ? "assigned" : "")
            + (isShown(energy->itemWidget->sprite) ? "energy" : "");
    };
    EXPECT_EQ(shown({.needsWorker = true}), "needed");
    // An assigned worker wins over the need for one: the two badges don't show together.
    EXPECT_EQ(shown({.needsWorker = true, .assignedWorker = true}), "assigned");
    EXPECT_EQ(shown({.canProduce = true, .needsEnergy = true}), "energy");
    EXPECT_EQ(shown({.canProduce = true}), "");
}

TEST_F(ItemOverlays, TheBarOfABonusWorkerBlinksOnUntilItsTimeChanges)
{
    play({"W...."});
    const auto worker = contentAt({0, 0});
    worker->remainingProductionLimit = 1800;
    worker->idleBehaviourInfo.canShowRemovingProgress = true;
    const auto overlay = overlayAt<BonusWorkerOverlayRenderer>({0, 0});
    // 1800 is half of what this worker has in full.
    EXPECT_EQ(overlay->itemWidget->progressBar->value(), 0.5f);

    wait(0.5);
    // The content hasn't changed, so the blink must run on. It's 1.5 s old at the check; begun
    // anew here, it would be just 1 s old.
    overlay->updateContent(worker);
    wait(1);
    EXPECT_NEAR(overlay->itemWidget->onePhaseMain->alpha, 0.5, 0.06);

    viewAt({0, 0})->createOrGetPointer(CellPointerType::Timer, true);
    overlay->playIdleAnimations();
    EXPECT_FALSE(isShown(overlay->itemWidget->onePhaseBackGround));
}

TEST_F(ItemOverlays, PhasesShowOnlyWhileTheObstacleStandsIdle)
{
    play({"O...."});
    const auto obstacle = contentAt({0, 0});
    obstacle->remainingProductionLimit = 3;
    obstacle->idleBehaviourInfo.canShowRemovingProgress = true;
    const auto overlay = overlayAt<PhasesOverlayRenderer>({0, 0});
    const auto bar = overlay->itemWidget->object();
    EXPECT_EQ(bar->find("Main")->componentsInChildren<Sprite>().size(), 3u);

    // The overlay follows isOnAnimation by itself, whereas the respawn time below takes effect
    // with the next playIdleAnimations().
    obstacle->isOnAnimation.setValue(true);
    EXPECT_FALSE(bar->active());
    obstacle->isOnAnimation.setValue(false);
    EXPECT_TRUE(bar->active());
    obstacle->lastItemRespawn = BackendTime::BackendNow() + 1000;
    overlay->playIdleAnimations();
    EXPECT_FALSE(bar->active());
}

TEST_F(ItemOverlays, TheFrameUnderAnItemHasItsFootprintAndTurnsRedWhereItCannotGo)
{
    using enum MergeItemAnimationType;
    play({"H....", "+...."});
    const auto overlay = overlayAt<SelectedTileRenderer>({0, 0});
    const auto frame = overlay->itemWidget->sprite;
    // One cell is 143 wide, and the item covers two along y: 2 * 143 = 286.
    EXPECT_EQ(std::pair(frame->width, frame->height), std::pair(143, 286));
    EXPECT_FALSE(isShown(frame));

    overlay->playAnimationLater(0, ShowSelectedTileError);
    wait(0.7);
    overlay->playAnimationLater(0, ShowSelectedTileError); // The pulse goes on undisturbed.
    wait(0.1);
    // Counted from the first call the pulse is 0.8 s old here. Had the second call restarted it,
    // it would be only 0.1 s old.
    EXPECT_NEAR(frame->color.g, 19 / 255.0, 0.001);
    EXPECT_NEAR(frame->color.a, 0.55, 0.06);

    // After a stop the same request is no longer taken for a repetition: it starts the pulse
    // again, and the frame shows without a wait.
    overlay->stopAnimations();
    EXPECT_FALSE(isShown(frame));
    overlay->playAnimationLater(0, ShowSelectedTileError);
    EXPECT_TRUE(isShown(frame));
}

TEST_F(ItemOverlays, EachLooksDifferent)
{
    using enum MergeItemAnimationType;
    play({"O.O.W", "....B", "H.a.B", "+..L+", "M+.++", "++..."});
    lookAt({2, 2});
    // One number serves twice: as what is left of the item, and to choose the badge. 3 calls for a
    // worker, 1 has one assigned, and 2400 gets neither.
    for (const auto [cell, left] : {std::pair(Cell{0, 0}, 3), std::pair(Cell{2, 0}, 1), std::pair(Cell{4, 0}, 2400)}) {
        contentAt(cell)->remainingProductionLimit = left;
        flagsAt(cell) = {.needsWorker = left == 3, .assignedWorker = left == 1, .canShowRemovingProgress = true};
    }
    for (const Cell cell : {Cell{0, 0}, Cell{2, 0}}) {
        overlayAt<PhasesOverlayRenderer>(cell);
        overlayAt<WorkerOverlayRenderer>(cell);
    }
    overlayAt<BonusWorkerOverlayRenderer>({4, 0});

    flagsAt({4, 1}) = {.buildingWidgetIconType = BuildingWidgetIconType::Attention};
    flagsAt({4, 2}) = {.needsEnergy = true, .buildingWidgetIconType = BuildingWidgetIconType::BonusWorker};
    overlayAt<BuildingInfoOverlayRenderer>({4, 1});
    overlayAt<BuildingInfoOverlayRenderer>({4, 2});
    overlayAt<EnergyOverlayRenderer>({4, 2});

    contentAt({0, 4})->remainingProductionLimit = 3;
    flagsAt({0, 4}) = flagsAt({3, 3}) = {.canShowLevelOverlayWidget = true, .canShowStepWiseOverlayWidget = true};
    overlayAt<LevelOverlayRenderer>({0, 4});
    overlayAt<LevelOverlayRenderer>({3, 3});
    overlayAt<StepWiseOverlayRenderer>({3, 3});
    overlayAt<SelectedTileRenderer>({2, 2})->playAnimationLater(0, ShowSelectedTileNormal);
    overlayAt<SelectedTileRenderer>({0, 2})->playAnimationLater(0, ShowSelectedTileError);
    wait(0.2);
    screenshot("all");
}

}
}
