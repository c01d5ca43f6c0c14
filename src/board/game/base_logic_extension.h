#pragma once

#include "board/game/i_merge_logic_extension.h"

#include <vector>

namespace quarrytide {

class IWorkersController;

// Base of every feature's rules. A feature overrides isCorrectFeature() and the hooks that it needs. The defaults leave
// the board alone, and pay what an item's record promises for creating, collecting and removing it.
class BaseLogicExtension : public IMergeLogicExtension {
public:
    // Overrides of these two call the base first.
    void initExtension(Ref<MergeGameRunner> runner) override { gameRunner = runner; }
    void initFeatureConnections() override;

    bool onMoveEnd(const MergeMoveResult&) override { return false; }
    bool triggerInGameRoutes(InGameRoutesMoveType, Ref<ISubjectContext>) override { return false; }
    bool onCellClick(const Own<MergeCell>&, CellClickType, Ref<CellContentRenderer>) override { return true; }
    bool processInvalidPointDrop(const Own<MergeCell>&, const Own<MergeCellContent>&, MergePoint) override
    {
        return false;
    }
    CustomMergeResult performCustomMerge(const Own<MergeCell>&, const Own<MergeCell>&) override
    {
        return CustomMergeResult::Unknown;
    }
    bool rechargeCell(const Own<MergeCell>&) override { return false; }

    // Pays the new item's coins and experience, unless it only came back at its old level. Every feature that accepts
    // the item and keeps this default pays once.
    void onNewContentCreated(const Own<MergeCellContent>& contentA, const Own<MergeCellContent>& newContent,
        RefererCategory refererCategory, Ref<CellContentRenderer> contentRenderer) override;
    void onNewContentCreated(const Own<MergeCellContent>& newContent, RefererCategory refererCategory,
        Ref<CellContentRenderer> contentRenderer) override;
    // Pays the experience or the population for collecting and removing. True when there was something to pay.
    bool onMergeItemStatusChange(const Own<MergeCellContent>& content, RefererCategory refererCategory,
        Ref<CellContentRenderer> contentRenderer) final;

    // This feature's contents in table order. An item of several cells is listed once for each of them.
    std::vector<Own<MergeCellContent>> getAllCorrectContent() const;

    // These credit at once. With a renderer the reward also flies from the item to its counter.
    void addExperience(const Own<MergeCellContent>& content, int amount, Ref<CellContentRenderer> renderer,
        RefererCategory refererCategory);
    void addCoins(int amount, Ref<CellContentRenderer> renderer, RefererCategory refererCategory);
    bool tryShowFlyPopulation(const Own<MergeCellContent>& content, Ref<CellContentRenderer> renderer);

protected:
    MergeRules& mergeRules() const;
    MergeMechanics& mergeMechanics() const;
    IWorkersController& workersController() const;

    Ref<MergeGameRunner> gameRunner;
    Ref<IMergeLogicExtension> stepWiseBuildingExtension; // None in a world without that feature.

private:
    void payCreationRewards(
        const Own<MergeCellContent>& content, RefererCategory refererCategory, Ref<CellContentRenderer> renderer);
    int experienceFor(const Own<MergeCellContent>& content, RefererCategory refererCategory) const;
};

}
