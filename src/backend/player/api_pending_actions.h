#pragma once

#include "backend/records/pending_action_parcel.h"
#include "engine/core/task.h"

namespace quarrytide {

// Where every change of the player record goes in, and how it reaches the backend: 15 s after the first one that waits,
// at each pause and resume, and with every authentication.
//
//     ApiPendingActions::addAction(make<AddCoinsAction>(25));
class ApiPendingActions {
public:
    static Task<> init(); // before anything is queued
    static bool isLoaded();

    static void addAction(
        const Own<PendingAction>& action, PendingActionMode mode = PendingActionMode::SaveAndNotifyImmediately);
    static void addActions(const std::vector<Own<PendingAction>>& actions);
    static void sendFromBuffer();
    static void flush(); // sends now
    static void forceSaveToStorage();
    // True when nothing waited or all of it arrived.
    static Task<bool> deliverPendingActions(double timeoutSeconds);
    static void removeAllPendingActions();
    static ParcelList unconfirmedActions(); // Oldest first.

    // One request at a time carries the waiting actions. It starts once their copy on the disk says that they are on
    // their way, and tells in the end how it went. Others get, confirm and return nothing.
    static Task<ParcelList> takePendingActions();
    static void confirmDelivery(const ParcelList& taken);
    static void returnPendingActions(const ParcelList& taken, const std::string& route);
    static void applyPendingActions(Player& player); // those that still wait, to a fresh record

private:
    static void sendToServerLater();
    static void performSendToServerImmediate();
};

}
