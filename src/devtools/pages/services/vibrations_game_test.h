/*
 * Declares a page that keeps the chosen vibration type between draws, starting with None, and is
 * active only while playing.
 */
#pragma once

#include "devtools/console/u_game_test_widget.h"
#include "services/bridge/vibrations_manager.h"

namespace quarrytide {

class VibrationsGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Vibrations Test"; }
    bool isActive() const override { return isPlaying(); }
    void drawWidget() override;

private:
    VibrationType vibrationType = VibrationType::None;
};

}
