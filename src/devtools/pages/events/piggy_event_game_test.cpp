/*
 * Shows the piggy bank's buyout type, fills the bank, starts either event, and finishes by marking
 * the bank as bought.
 */
#include "devtools/pages/events/piggy_event_game_test.h"

#include "engine/core/enum_name.h"
#include "shop/piggy_bank/piggy_event_manager.h"

#include <fmt/format.h>

namespace quarrytide {

void PiggyEventGameTest::drawWidget()
{
    PiggyEventManager& piggy = PiggyEventManager::Instance();
    Label("Buy out type: " + enumName(piggy.getBuyoutType()));
    // Gives six buttons, from "Add 100 crystals" to "Add 1 crystals", each adding the amount it
    // names.
    for (const int crystals : {100, 50, 25, 10, 5, 1})
        if (Button(fmt::format("Add {} crystals", crystals))) piggy.addPiggyCrystals(crystals);
    if (Button("Start First")) piggy.startPiggyEventFirst();
    if (Button("Start Second")) piggy.startPiggyEventSecond();
    if (Button("Finish piggy event")) {
        // Marked before the signal, so that listeners already find it bought.
        piggy.setPiggyBankAsBought();
        piggy.signalOnPiggyEventChanged.Invoke(); // Without it the HUD would go on showing the bank.
    }
}

}
