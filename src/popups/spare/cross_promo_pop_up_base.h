#pragma once

#include "data/translations/translation_key.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class GGButton;
class StateLayout;
struct PromoGame;

enum class PopUpViewState { View1 = 1, View2 = 2, View3 = 3 };

// Base of pop-ups that promote another game, in one of up to three designs.
class CrossPromoPopUpBase : public PopUp {
public:
    // Set by the layout.
    Ref<StateLayout> popupViewStateLayout; // Its states are those of PopUpViewState.
    Ref<GGButton> playButton;

    void init(Own<PromoGame> promoted, CallbackVoid onClose);
    void onPlayClick(); // Opens the game, or its page in the store. The pop-up stays.
    void onCloseClick();

    void start() override;

protected:
    virtual TranslationKey getTitle() const = 0;
    virtual int getMinViewNumber() const = 0;
    virtual int getMaxViewNumber() const = 0; // One more than the number of the last design.

    Own<PromoGame> game;

private:
    CallbackVoid callback;
};

}
