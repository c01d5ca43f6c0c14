/*
 * Holds what the electors share: the table, the player's experience, a stored state and the choice
 * of one item. A subclass names its type and supplies the candidates through getAdaptiveItems(),
 * and this base picks from them.
 */
#pragma once

#include "board/electors/i_elector.h"

namespace quarrytide {

// Chooses among candidates. Each kind of elector says which candidates there are.
class Elector : public IElector {
public:
    Ref<IMergeTableController> tableController() const override { return table; }
    Ref<IExperienceController> experienceController() const override { return experience; }
    void init(const Ref<IMergeTableController>& tableController,
        const Ref<IExperienceController>& experienceController) override;
    int getCurrentState() const override { return currentQuantity; }

    const MergeItem* adaptItem(const MergeItem* item) override;
    bool getAdaptiveItem(ElectorType type, const MergeItem*& item, const Items& except = {}) override;
    const MergeItem* getAdaptiveItem(ElectorType type, const Guid& seed, int offset, const Items& except = {}) override;

    virtual ElectorType getElectorType() const = 0;

protected:
    // What the player gets when there is no candidate.
    virtual const MergeItem* getExclusionItem() const { return getItem("banknotes-item", 0); }
    // getCurrentState() only returns what was stored here, so a subclass has to call this before
    // it relies on the state.
    void updateContent(int quantity) { currentQuantity = quantity; }

    static const MergeItem* getItem(const std::string& group, int level);
    static const MergeItem* getTopItem(const std::string& group);

private:
    Items candidatesFor(ElectorType type, const Items& except);

    // Neither reference is set until init(), so a subclass's constructor can't use them.
    Ref<IMergeTableController> table;
    Ref<IExperienceController> experience;
    // Stays -1 until the first updateContent(), which tells it apart from a count of 0.
    int currentQuantity = -1;
};

}
