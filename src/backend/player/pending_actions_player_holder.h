#pragma once

#include "backend/records/pending_action_parcel.h"
#include "engine/core/task.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

// The queue of actions that the backend hasn't confirmed. Each action changes the player record at once. The queue has
// an enciphered copy on the device, so that neither a crash nor a lost reply costs an action. Changes that may wait are
// saved and announced once a frame at most.
class PendingActions_PlayerHolder : public Object, public JSONSupport {
public:
    static Task<Own<PendingActions_PlayerHolder>> getFromStorage(); // none when nothing is stored
    static Subject<Own<PendingActionParcel>>& onQueued(); // Tells of each action before it changes the record.

    void addAction(const Own<PendingAction>& action, PendingActionMode mode);
    void addActions(const std::vector<Own<PendingAction>>& actions); // Queues each action with its own `mode`.
    // Applies the actions that are still queued to a record that has just arrived.
    void applyPendingActions(Player& player) const;
    void sendFromBuffer(); // Carries out the save and the notification that were postponed.
    void flush(); // Writes the last saved copy of the queue to the disk before it returns.

    bool hasPendingActions() const { return !pending_actions.empty(); }
    int getPendingCount() const { return static_cast<int>(pending_actions.size()); }
    ParcelList unconfirmedActions() const; // Those on their way, then those that wait.

    // A delivery takes the whole queue and then confirms or returns it.
    ParcelList takePendingActions();
    void confirmDelivery();
    void returnPendingActions(const ParcelList& parcels, const std::string& route);

    void save();
    Task<> saved() const; // Ends when the newest copy of the queue is on the disk.

    void made() override { forget(saveAndNotifyEachFrame()); }
    void fields(Fields& f) override;

private:
    static std::string getStorageKey();
    void pushPendingAction(const Own<PendingAction>& action);
    void findUnconfirmedActions();
    void updatePlayer();
    Task<> saveAndNotifyEachFrame();

    ParcelList pending_actions; // The queued actions, oldest first.
    ParcelList notconfirmed_actions; // The actions that the running request carries.
    bool saveIsDue = false;
    bool notificationIsDue = false;
    int lastFrameSaveSend = -1;
    int lastFrameNotifySend = -1;
    Task<> lastSave = finishedTask();
};

}
