#pragma once

#include "shop/sales/sale_pop_up.h"

namespace quarrytide {

class BackwardTimer;
class CandyLabel;
class GGButton;
class UTweenable;
class UTweenManager;

// What the pop-ups of the themed offers share. Each adds its title and its amounts.
class ThemedOfferPopUp : public SalePopUp {
public:
    // Set by the layout. All but the first may be missing.
    Ref<CandyButton> buyButton;
    Ref<BackwardTimer> timer;
    Ref<UTweenManager> tween;
    Ref<UTweenable> timerLabelNode; // An instant offer has a pulsing line in place of the countdown.
    Ref<GGButton> chestInfoButton;
    Ref<SceneObject> mainTableEnergyIcon, secondTableEnergyIcon, mainTableHeroIcon, secondTableHeroIcon;

protected:
    static constexpr unsigned labelColor = 0xfcfcfc;

    virtual void initContents() = 0;
    static void showAmount(const Ref<CandyLabel>& label, int amount);
    void explainChest(const char* groupId, int level);

private:
    static constexpr float FADE_DURATION = 0.5f;
    static constexpr unsigned timerLabelColorMin = 0xff1300, timerLabelColorMax = 0xffffff;

    void init() final;
    void initHero() const;
    void startColorAnimation() const;
};

}
