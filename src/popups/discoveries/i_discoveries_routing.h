#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class DiscoveriesPopUp;
class MergeGameRunner;
struct DiscoveriesPieceParams;
struct TransactionBenefit;

// What the book of discoveries and its cards need of the flow that has opened it.
class IDiscoveriesRouting : public virtual Object {
public:
    virtual Ref<DiscoveriesPopUp> discoveriesPopUp() const = 0;
    virtual void setDiscoveriesPopUp(Ref<DiscoveriesPopUp> popUp) = 0;
    // Credits the reward for a card.
    virtual void startNativeRoute(const TransactionBenefit& benefit, const DiscoveriesPieceParams& itemParam) = 0;
    // The reward for the item at this place of its group, counted from 1.
    virtual TransactionBenefit getNewBenefit(int itemLevel) const = 0;
    virtual Ref<MergeGameRunner> gameRunner() const = 0;
};

}
