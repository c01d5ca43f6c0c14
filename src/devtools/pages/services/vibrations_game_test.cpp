/*
 * Plays the vibration type chosen in the dropdown when the button is pressed.
 */
#include "devtools/pages/services/vibrations_game_test.h"

namespace quarrytide {

void VibrationsGameTest::drawWidget()
{
    vibrationType = Dropdown("Select vibration type", vibrationType);
    if (Button("Play vibration")) VibrationsManager::playVibration(vibrationType, 0);
}

}
