#pragma once

#include "board/electors/elector.h"
#include "runtime/subjects/subject_context.h"

namespace quarrytide {

// Offers the crops that the player's level allows. Its state is that level. Both islands grow the same crops.
class MainCropsElector : public Elector {
public:
    static constexpr int SEED_LEVEL = 0;
    static constexpr int PRODUCT_LEVEL = 4;

    void init(const Ref<IMergeTableController>& tableController,
        const Ref<IExperienceController>& experienceController) override;
    Items getAdaptiveItems(int overstepFromCurrent) override;

protected:
    virtual int itemLevel() const = 0;

private:
    const Own<ManualSubjectContext> levelContext = make<ManualSubjectContext>();
};

// Chooses a seed.
class MainCropsIngredientsElector : public MainCropsElector {
    ElectorType getElectorType() const override { return ElectorType::CropsIngredient; }
    int itemLevel() const override { return SEED_LEVEL; }
};

// Chooses a harvested crop.
class MainCropsProductsElector : public MainCropsElector {
    ElectorType getElectorType() const override { return ElectorType::CropsProduct; }
    int itemLevel() const override { return PRODUCT_LEVEL; }
    const MergeItem* getExclusionItem() const override { return getItem("wheat-crops", PRODUCT_LEVEL); }
};

}
