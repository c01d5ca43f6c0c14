#pragma once

#include "engine/core/task.h"
#include "engine/scene/component.h"

namespace quarrytide {

class Widget;
struct StoreProduct;

// The sheet on which the store asks whether the player really wants to buy. It rises from the lower edge.
class StoreSheet final : public Component {
public:
    static Ref<StoreSheet> open(const StoreProduct& product);

    Task<bool> answer() const { return buys.task(); } // True for Buy. False for Cancel, and when the sheet is lost.

    void everyFrame() override;
    void destroyed() override { buys.set(false); }

private:
    void rise();
    void close(bool wantsToBuy);

    Ref<Widget> card, dimming;
    float seconds = 0; // Since it has opened.
    Completion<bool> buys;
};

}
