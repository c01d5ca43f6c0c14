#pragma once

#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"

#include <string>

namespace quarrytide {

class Place;
struct LayoutText;

enum class SaleStickerState { Red = 1, Yellow = 2, Yellow2 = 3 };

// A jagged badge that tells how good a deal is.
class SaleSticker final : public Component {
public:
    static Ref<SaleSticker> addTo(const Place& square, const LayoutText& footnote); // It starts red.

    // Set by the layout.
    Ref<StateLayout> layout;
    Ref<CandyLabel> discountLabel;

    void setStyle(SaleStickerState state, const Color& color) const
    {
        layout->setState(state);
        discountLabel->setEffectColor(color);
    }
    void initContent(const std::string& discount) const { discountLabel->setText(discount); }
};

}
