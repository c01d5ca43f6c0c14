#pragma once

#include "board/game/board_logic.h"
#include "board/model/merge_point.h"

#include <map>
#include <optional>

namespace quarrytide {

class TutorialArrow;

// What an idle player can be pointed at. An earlier kind wins over a later one, however far away it is.
enum class Hints {
    Build = 0,
    OrdersCollection = 1,
    ExecutionOfOrders = 2, // Nothing is suggested for this kind.
    CollectingCrops = 3,
    CollectingAnimalFactory = 4,
    DestructionOfSources = 5,
};

// Points an arrow at something to do when the player has been idle. The board's view keeps the time and calls
// showHint(); any tap or drag on the board calls destroyArrow().
class MergeHintLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    void showHint();
    void destroyArrow();
    // Whether a hero could begin an order now. The search doesn't ask this, so no arrow leads there.
    bool canShowExecutionOfOrdersHint(const Own<MergeCell>& cell) const;
    bool canShowHint() const; // False during a tutorial, and while arrows are blocked or any arrow is shown.

private:
    using Cell = const Own<MergeCell>&;

    void updateHintPoints();
    void refreshHintPoints() { hintPoints.clear(); }
    void addHintPoint(Hints kind, Cell cell);
    bool isSuitableCell(Cell cell) const;
    bool canShowBuildHint(Cell cell) const;
    bool canShowOrdersCollectionHint(Cell cell) const;
    bool canShowCollectingCropsHint(Cell cell) const;
    bool canShowCollectingAnimalFactoryHint(Cell cell) const;
    bool canShowDestructionOfSourcesHint(Cell cell) const;
    bool hasFreeWorker() const;
    bool hasEnergyFor(const MergeCellContent& content) const;

    std::optional<MergePoint> findNearestPoint() const;
    Vector2 referencePoint() const;
    bool canTakeArrow(MergePoint point) const;
    void createArrow(MergePoint point);

    std::map<Hints, std::vector<MergePoint>> hintPoints; // The finds of the last search, each list in table order.
    Ref<TutorialArrow> arrow;
};

}
