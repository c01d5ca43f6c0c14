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

    bool hasPendingActions() const { return getPendingCount() > 0; }
    int getPendingCount() const { return static_cast<int>(notconfirmed_actions.size() + pending_actions.size()); }
    ParcelList unconfirmedActions() const; // Those on their way, then those that wait.

    // A request takes the whole queue, with what earlier ones carry: those may never arrive. Each answer confirms what
    // its request has carried, and a failed request lets all that is on its way wait again.
    ParcelList takePendingActions();
    void confirmDelivery(const ParcelList& parcels);
    void returnPendingActions(const std::string& route);
    void removeAllPendingActions();

    // The progress that the player has given up, until a log-in has ended it. It is stored with the queue.
    const std::string& givenUpProgress() const { return _givenUpProgress; }
    void giveProgressUp(const std::string& progress);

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

    ParcelList notconfirmed_actions; // The actions on their way, oldest first.
    ParcelList pending_actions; // Those that wait. They are younger.
    std::string _givenUpProgress;
    // The time of the next action, unless it is later by then. Of two states of the same thing the backend keeps the
    // younger one, in whatever order they arrive. So no action is older than one before it, and none is as old as what
    // a request has taken.
    BackendTime earliestTime;
    bool saveIsDue = false;
    bool notificationIsDue = false;
    int lastFrameSaveSend = -1;
    int lastFrameNotifySend = -1;
    Task<> lastSave = finishedTask();
};

}
