/*
 * Builds a row of pieces twice, as background and as foreground, and shows progress by hiding
 * foreground pieces from the end and running an action on the next one. Both rows share one list,
 * and the index arithmetic in updateProgress relies on the background having been built first. The
 * pieces are made at the first update and reused afterwards; a job of one phase uses two ready
 * pieces instead. A depth set before the pieces are ready is kept and applied to them later.
 */
#include "world/pointers/composite_progress_bar.h"

#include "engine/core/numbers.h"
#include "engine/ui/grid.h"
#include "engine/ui/widget.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "world/pointers/obstacle_phase_piece.h"

namespace quarrytide {

namespace {
constexpr int BACK_PIECE_DEPTH = 2, MAIN_PIECE_DEPTH = 3;

float barWidthOf(const Ref<Grid>& grid)
{
    return static_cast<float>(grid->object()->component<Widget>()->width);
}
}

UTweenAction::Step CompositeProgressBar::blink()
{
    return UTweenAction::RepeatForever(
        UTweenAction::FadeToWidget(FADE_DURATION, 0)->then(UTweenAction::FadeToWidget(FADE_DURATION, 1)));
}

void CompositeProgressBar::updateProgress(
    int currentProgress, int maxAmount, Ref<UTweenManager> tween, const UTweenAction::Step& action)
{
    if (maxAmount < 1) return;
    if (maxAmount == 1) return setOnePiece(tween, action);
    if (!std::exchange(gridsReady, true)) {
        setUpGrid(phasesBackgroundGrid, cornerBack, bodyBack, maxAmount, BACK_PIECE_DEPTH);
        setUpGrid(phasesMainGrid, cornerMain, bodyMain, maxAmount, MAIN_PIECE_DEPTH);
    }

    const auto count = static_cast<int>(phasePieces.size());
    // With 4 phases the list has 8 pieces, 0 to 3 behind and 4 to 7 in front. At progress 1,
    // inWork is 8 - 1 - 1 = 6: piece 7 vanishes and piece 6 gets the action. The background is
    // left alone as long as currentProgress is below maxAmount.
    const int inWork = count - 1 - currentProgress;
    for (int i = 0; i < count; ++i) {
        ObstaclePhasePiece& piece = *phasePieces[i];
        // The old action stops before the reset, or an endless blink would go on changing the
        // piece afterwards.
        tween->stopAllActions(piece.tweenNode);
        piece.reset();
        if (i > inWork) piece.object()->setActive(false);
        if (i == inWork) tween->runAction(piece.tweenNode, action);
    }
}

void CompositeProgressBar::setOnePiece(Ref<UTweenManager> tween, const UTweenAction::Step& action)
{
    if (!std::exchange(gridsOnePhaseReady, true)) {
        onePhaseBackGround->setWidth(barWidthOf(phasesBackgroundGrid));
        onePhaseMain->setWidth(barWidthOf(phasesMainGrid));
        // setDepth skips these two pieces until the flag is set, so a depth given earlier is
        // applied now.
        setDepth(parentDepth);
    }
    tween->stopAllActions(onePhaseMain->tweenNode);
    onePhaseMain->reset();
    tween->runAction(onePhaseMain->tweenNode, action);
}

void CompositeProgressBar::setUpGrid(
    Ref<Grid> grid, const PieceTemplate& corner, const PieceTemplate& body, int phasesCount, int depth)
{
    const float barWidth = barWidthOf(grid);
    const auto shareOfBar = [&](float room) { return roundHalfEven(room / static_cast<float>(phasesCount)); };
    const auto addPiece = [&](const PieceTemplate& kind, int phase) {
        const auto piece = phasePieces.emplace_back(kind(grid->object()));
        piece->depth = depth;
        piece->setName(phase);
        piece->setDepth(parentDepth + depth);
        return piece;
    };

    // A bar of 200 with 4 phases gives 50 for each. If the corner then reports a width of 5, the
    // share becomes (200 - 10) / 4 = 47.5, which rounds to the even 48. The grid keeps its step of
    // 49.9 from the first share.
    float width = shareOfBar(barWidth);
    grid->cellWidth = width - 0.1f; // The pieces overlap a little, so that no seam shows.
    const auto first = addPiece(corner, 1);
    if (const int cornerWidth = first->setWidth(width))
        width = shareOfBar(barWidth - static_cast<float>(2 * cornerWidth));
    // With two phases this loop adds nothing, and the bar consists of two corners.
    for (int phase = 2; phase < phasesCount; ++phase) addPiece(body, phase)->setWidth(width);
    const auto last = addPiece(corner, phasesCount);
    last->flip();
    last->setWidth(width);
    // The first corner still has the uncorrected width it was measured with, so it is set again to
    // match the others.
    first->setWidth(width);
    grid->reposition();
}

void CompositeProgressBar::setDepth(int basicDepth)
{
    parentDepth = basicDepth;
    for (const auto& piece : phasePieces) piece->setDepth(basicDepth + piece->depth);
    if (!gridsOnePhaseReady) return;
    onePhaseBackGround->setDepth(basicDepth + 1);
    onePhaseMain->setDepth(basicDepth + 2);
}

}
