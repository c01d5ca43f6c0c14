#pragma once

#include "backend/records/pending_action_parcel.h"
#include "engine/core/task.h"

namespace quarrytide {

class ILoadingTaskV2;

// Where every change of the player record goes in, and how it reaches the backend: 15 s after the first one that waits,
// at each pause and resume, and with every authentication.
//
//     ApiPendingActions::addAction(make<AddCoinsAction>(25));
class ApiPendingActions {
public:
    static Task<> init(); // Loads the saved queue. It must end before any action is added.
    static bool isLoaded();

    static void addAction(
        const Own<PendingAction>& action, PendingActionMode mode = PendingActionMode::SaveAndNotifyImmediately);
    static void addActions(const std::vector<Own<PendingAction>>& actions);
    static void sendFromBuffer();
    static void flush(); // Sends the queued actions now.
    static void forceSaveToStorage();
    static Own<ILoadingTaskV2> createForceSaveLoadingTask();
    // Sends the queued actions. The result is true when there were none or the backend has confirmed them.
    static Task<bool> deliverPendingActions(double timeoutSeconds);
    static void removeAllPendingActions();
    static ParcelList unconfirmedActions(); // Oldest first.

    // Only one request at a time carries the queued actions. It takes them, which ends once the disk records them as
    // sent, and later confirms them or returns them to the queue. Any other request meanwhile gets an empty list.
    static Task<ParcelList> takePendingActions();
    static void confirmDelivery(const ParcelList& taken);
    static void returnPendingActions(const ParcelList& taken, const std::string& route);
    // Applies the actions that are still queued to a record that has just arrived.
    static void applyPendingActions(Player& player);

private:
    static Task<> loadPlayerHolder();
    static void sendToServerLater();
    static void performSendToServerImmediate();
};

}
