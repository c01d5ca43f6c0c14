#pragma once

#include "board/electors/elector.h"
#include "board/model/merge_point.h"

namespace quarrytide {

// Offers the chest that feeds the first animal factory that doesn't stand on the board yet, and the last chest once
// they all do. Its state is the number of factories before that one.
class AdaptiveChestElector : public Elector {
public:
    ElectorType getElectorType() const override { return ElectorType::AdaptiveChest; }
    Items getAdaptiveItems(int overstepFromCurrent) override;
    // The chest keeps the placeholder's level, as far as its group goes.
    const MergeItem* adaptItem(const MergeItem* item) override;

    // Whether the factory, at the first of these points that holds it, has all its materials.
    static bool isFactoryBuild(
        const std::vector<MergePoint>& points, const IMergeTableController& controller, const MergeItem* factory);

protected:
    explicit AdaptiveChestElector(std::initializer_list<const char*> chestGroups);

private:
    void updateChestFactoryQuantity();
    Items orderedChests;
};

class MainAdaptiveChestElector : public AdaptiveChestElector {
public:
    MainAdaptiveChestElector();
};

class SecondAdaptiveChestElector : public AdaptiveChestElector {
public:
    SecondAdaptiveChestElector();
};

}
