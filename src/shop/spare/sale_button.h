#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class BackwardTimer;
class CandyLabel;
class Place;
struct LayoutText;
struct Sale;

// A button with a sale's name and countdown.
class SaleButton final : public Component {
public:
    static Ref<SaleButton> addTo(const Place& place, const LayoutText& title); // It is hidden until it has a sale.

    // Set by the layout.
    Ref<CandyLabel> titleLabel;
    Ref<BackwardTimer> timerScript;
    Ref<SceneObject> button;

    SignalVoid signalSaleClick;

    void createSaleButton(const Sale& sale);
    void hide() const;

private:
    void buttonClick() { signalSaleClick.Invoke(); }
};

}
