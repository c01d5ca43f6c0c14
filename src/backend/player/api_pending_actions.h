#pragma once

#include "backend/records/pending_action_parcel.h"
#include "engine/core/task.h"

namespace quarrytide {

class ILoadingTaskV2;

// Where every change of the player record goes in, and how it reaches the backend: 15 s after the first one that waits,
// at each pause and resume, at a tournament's start, and with every authentication.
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
    static void giveProgressUp(const std::string& progress); // The next log-in ends it, also after a restart.
    static ParcelList unconfirmedActions(); // Oldest first.

    // What a request for the player record takes along. Requests overtake each other and get lost, so each one carries
    // all actions that no answer has confirmed. The backend applies every action once.
    struct Delivery {
        int number = 0; // They are numbered as they begin.
        ParcelList parcels;
        std::string givenUpProgress; // For a log-in.
    };
    // Ends once the disk records the actions as sent.
    static Task<Delivery> takePendingActions();
    // Answers whether the game may go on from the record that came with the answer. When a later request has begun, the
    // backend may have carried that one out first: the record may hold what its actions did, or be older than one that
    // the game has already.
    static bool confirmDelivery(const Delivery& delivery);
    static void returnPendingActions(const Delivery& delivery, const std::string& route);
    // For a request whose record was of no use: waits for that of a later one. The answer is false when none came.
    static Task<bool> newerRecord(Delivery delivery);
    // No record that was asked for until now is of use any more: the player begins anew, or logs in again.
    static void dropRecordsUnderWay();
    // Applies the actions that are still queued to a record that has just arrived.
    static void applyPendingActions(Player& player);

private:
    static Task<> loadPlayerHolder();
    static void sendToServerLater();
    static void performSendToServerImmediate();
    static void sendAgainWhenItHangs(int number);
    static bool isRequestInProcess();
};

}
