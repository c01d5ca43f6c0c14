#pragma once

#include "engine/core/object.h"

#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

class CarefulHand;
class PopUp;

// How the scripted player answers whatever covers the board. It takes what is free and closes everything else.
class PopUpManners {
public:
    explicit PopUpManners(CarefulHand& hand)
        : hand(hand)
    {
    }

    static Ref<PopUp> topmost();
    // Both say what they have answered, or none when nothing of that kind is open.
    std::optional<std::string> answerDesk(); // Films and the store's sheet lie above everything, lessons included.
    std::optional<std::string> answer();

private:
    bool skipDialog();
    void answer(const Ref<PopUp>& popUp);
    bool takeWhatIsFree(const Ref<PopUp>& popUp);
    void close(const Ref<PopUp>& popUp);

    CarefulHand& hand;
    std::vector<Ref<PopUp>> answered; // Each open pop-up, as often as it was answered.
};

}
