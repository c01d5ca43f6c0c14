#pragma once

#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

class PlayTest;

// What has to hold whatever a player does. Each check answers one line for each thing that is wrong.
struct Soundness {
    using Findings = std::vector<std::string>;

    // What the game rightly logs while it is played.
    static constexpr const char* usualErrors[] = {
        "No suitable move was found!", // The player has merged away what a lesson needs, and the lesson is skipped.
        "(Get PurchaseId) - null SpecialMergeOffer", // This offer doesn't outlast a log-in.
    };

    static Findings ofBoard(); // No two items share a cell or an id.
    static Findings ofAmounts(); // None is negative.
    static Findings ofCounters(); // The HUD tells what the player has, unless a flow may still bring rewards there.
    // Delivers the waiting actions. The backend then holds the boards, coins and crystals that the game held, and the
    // items that lay on the open board. None when the game or the backend has changed something meanwhile.
    static std::optional<Findings> ofDelivery(PlayTest& game);
    // Quits the game and starts it again. It then shows the same coins, crystals and items.
    static Findings ofRestart(PlayTest& game);
};

}
