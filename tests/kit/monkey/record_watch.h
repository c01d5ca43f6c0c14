#pragma once

#include "backend/records/pending_action_parcel.h"
#include "backend/records/player.h"
#include "kit/monkey/soundness.h"
#include "kit/test_backend.h"

namespace quarrytide {

// Compares each record that comes from the backend with the one before it, as the player saw it last. His coins,
// crystals, levels, zones and boards are the same in both, unless he has bought something or begun anew.
class RecordWatch {
public:
    explicit RecordWatch(TestBackend& backend)
        : backend(backend)
    {
    }
    void begin(); // Right after each launch of the game.
    Soundness::Findings takeFindings() { return std::exchange(findings, {}); }

private:
    void look();
    void note(const PendingActionParcel& parcel);

    TestBackend& backend;
    Own<Player> seen;
    size_t resets = 0;
    Soundness::Findings findings;
};

}
