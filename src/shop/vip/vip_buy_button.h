#pragma once

#include "shell/widgets/candy_button.h"

#include <string>

namespace quarrytide {

class Place;
struct InAppProduct;
struct InAppSubscription;

// The price of one subscription, under its period.
class VipBuyButton final : public Component {
public:
    static Ref<VipBuyButton> addTo(const Place& place, const std::string& name);

    // Set by the layout.
    Ref<CandyButton> _button;
    Ref<CandyLabel> _durationLabel, _freeTrialLabel;
    Ref<SceneObject> _freeTrialTag;

    void init(const std::string& subscriptionId); // The button is hidden when the store has no such subscription.
    void setProductData(const InAppProduct& product) const; // A single purchase has no period and no trial.
    const SignalVoid& signalOnClick() const { return _button->signalOnClick; }

private:
    void setPrice(const InAppSubscription& subscription) const;
    void setDurationLabel(const InAppSubscription& subscription) const;
    void setTrialLabel(const InAppSubscription& subscription) const;
};

}
