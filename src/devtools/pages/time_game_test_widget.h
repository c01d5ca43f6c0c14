#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// Moves the game's clock forward, until the next start.
class TimeGameTestWidget final : public UGameTestWidget {
public:
    std::string getName() const override { return "Time Debug"; }
    bool isActive() const override { return true; }
    void drawWidget() override;

private:
    void drawTimeShift() const;
    void drawDeviceTime() const;
};

}
