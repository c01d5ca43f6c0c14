#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

#include <string>

namespace quarrytide {

class Label;
class Place;
class Sprite;

// A price with a crystal before it. The two stand in the middle together, whatever the number of digits.
class CrystalsPriceLabel : public Component {
public:
    static Ref<CrystalsPriceLabel> addTo(const Place& place, float fontSize = 40);

    Ref<Sprite> iconCrystal;
    Ref<Label> labelCrystal;

    void setPrice(int quantity);
    void setText(const std::string& text);
    void alignCrystalIcon();

    void start() override { alignCrystalIcon(); }

private:
    static constexpr int NO_PRICE = -100;

    int lastLabelCrystals = NO_PRICE;
    bool originalIconSaved = false;
    Vector3 savedIconPosition, savedLabelPosition;
};

}
