/*
 * Keeps the actions in two lists, those that wait and those that requests carry, and applies each
 * new one to the player record as it is queued. Taking moves everything to the second list, a
 * confirmation removes exactly the parcels of its request, and a failure or a restart moves the
 * rest back to the front of the first. Every such change saves the whole queue. Postponed saves
 * and notifications are only marked as due, and a loop that runs each frame carries them out.
 */
#include "backend/player/pending_actions_player_holder.h"

#include "backend/client/api_user_id.h"
#include "backend/player/api.h"
#include "data/storage/secured_key_value.h"
#include "engine/core/waits.h"
#include "engine/files/preferences.h"

#include <fmt/format.h>

#include <unordered_set>

namespace quarrytide {

namespace {
// The order of the arguments matters: callers pass the older parcels first, which keeps the queue
// sorted by age.
ParcelList joined(const ParcelList& first, const ParcelList& second)
{
    ParcelList all = first;
    all.insert(all.end(), second.begin(), second.end());
    return all;
}
}

std::string PendingActions_PlayerHolder::getStorageKey()
{
    return "pending.v2." + ApiUserId::getUserDeviceId();
}

void PendingActions_PlayerHolder::fields(Fields& f)
{
    f("actions", pending_actions);
    f("nonConfirmed", notconfirmed_actions);
    f("givenUp", _givenUpProgress, ifNotEmpty);
}

Task<Own<PendingActions_PlayerHolder>> PendingActions_PlayerHolder::getFromStorage()
{
    const auto holder = co_await SecuredKeyValue::readAsync<PendingActions_PlayerHolder>(getStorageKey());
    if (holder) holder->findUnconfirmedActions();
    co_return holder;
}

void PendingActions_PlayerHolder::findUnconfirmedActions()
{
    if (notconfirmed_actions.empty()) return;
    logWarning(fmt::format("Not confirmed actions found!! {}", notconfirmed_actions.size()));
    // Whether these arrived before the last run ended is unknown, so they are sent again, ahead of
    // the younger ones.
    pending_actions = joined(std::exchange(notconfirmed_actions, {}), pending_actions);
}

// ---- Queuing ------------------------------------------------------------------------------------------------------

void PendingActions_PlayerHolder::addAction(const Own<PendingAction>& action, PendingActionMode mode)
{
    // Queued before the record is looked at, so an action without a player isn't lost; it still
    // reaches the backend.
    pushPendingAction(action);
    if (const Own<Player> player = Api::Instance().currentPlayer())
        action->updatePlayer(*player);
    else
        logError("applyPendingAction Player is missing");

    using enum PendingActionMode;
    if (mode == NotifyImmediately || mode == SaveAndNotifyImmediately)
        updatePlayer();
    else
        notificationIsDue = true;
    if (mode == SavePlayerImmediately || mode == SaveAndNotifyImmediately)
        save();
    else
        saveIsDue = true;
}

void PendingActions_PlayerHolder::addActions(const std::vector<Own<PendingAction>>& actions)
{
    for (const Own<PendingAction>& action : actions) addAction(action, action->mode);
    // Each action has followed its own mode by now. These two calls settle whatever was postponed
    // and clear both marks.
    updatePlayer();
    save();
}

void PendingActions_PlayerHolder::pushPendingAction(const Own<PendingAction>& action)
{
    // The clock may stand still or step back, but the times never do. After an action at 100, one
    // queued when the clock shows 98 also gets 100.
    earliestTime = std::max(earliestTime, BackendTime::BackendNow());
    action->actionTime = earliestTime;
    const Own<PendingActionParcel> parcel = PendingActionParcel::create(action);
    // A replaced parcel is dropped even when a request already carries it. That request has its
    // own list, so the old state may still arrive, but with no later time than the new one.
    if (action->allowReplacement())
        for (ParcelList* list : {&notconfirmed_actions, &pending_actions})
            std::erase_if(*list, [&](const auto& oldParcel) { return parcel->shouldReplace(*oldParcel); });
    pending_actions.push_back(parcel);
    onQueued().emit(parcel);
}

Subject<Own<PendingActionParcel>>& PendingActions_PlayerHolder::onQueued()
{
    static PerRun<Subject<Own<PendingActionParcel>>> queued;
    return *queued;
}

ParcelList PendingActions_PlayerHolder::unconfirmedActions() const
{
    return joined(notconfirmed_actions, pending_actions);
}

void PendingActions_PlayerHolder::applyPendingActions(Player& player) const
{
    // Loops over a copy, so that an action which changes the queue can't invalidate the iteration.
    for (const Own<PendingActionParcel>& parcel : ParcelList(pending_actions))
        if (parcel->action) parcel->action->updatePlayer(player);
}

// ---- Saving and notifying -----------------------------------------------------------------------------------------

void PendingActions_PlayerHolder::updatePlayer()
{
    // Cleared before the notification, so that a listener who queues a postponed action marks it
    // as due again.
    notificationIsDue = false;
    lastFrameNotifySend = Clock::frame();
    Api::Instance().notifyPlayerUpdated();
}

void PendingActions_PlayerHolder::save()
{
    saveIsDue = false;
    lastFrameSaveSend = Clock::frame();
    // Replaces the task of an earlier save, which is why saved() has to look at lastSave again
    // after each wait.
    lastSave = SecuredKeyValue::writeAsync(getStorageKey(), toJSON());
}

Task<> PendingActions_PlayerHolder::saved() const
{
    while (!lastSave.done()) co_await lastSave; // a newer copy may have taken the place of the one awaited
    co_await Preferences::written();
}

void PendingActions_PlayerHolder::sendFromBuffer()
{
    if (notificationIsDue) updatePlayer();
    if (saveIsDue) save();
}

void PendingActions_PlayerHolder::flush()
{
    // The frame is -1 until the first save of this holder, and until then there is nothing to
    // write.
    if (lastFrameSaveSend >= 0) KeyValue::flush();
}

Task<> PendingActions_PlayerHolder::saveAndNotifyEachFrame()
{
    while (true) {
        co_await nextFrame();
        // Something already announced in this frame waits for the next one. After an immediate
        // notification in frame 50, a change postponed in the same frame is announced in 51. Saves
        // follow the same rule.
        if (notificationIsDue && lastFrameNotifySend != Clock::frame()) updatePlayer();
        if (saveIsDue && lastFrameSaveSend != Clock::frame()) save();
    }
}

// ---- Delivery -----------------------------------------------------------------------------------------------------

ParcelList PendingActions_PlayerHolder::takePendingActions()
{
    // Counts both lists, so a request still takes the unconfirmed actions when none are waiting.
    if (!hasPendingActions()) return {};
    // With A and B on their way and C waiting, the request carries A, B and C.
    notconfirmed_actions = joined(notconfirmed_actions, std::exchange(pending_actions, {}));
    // Later actions must be younger than what was just taken. If the last one had time 100, the
    // next gets at least 101, even when the clock still shows 100.
    earliestTime = earliestTime + 1;
    save();
    return notconfirmed_actions;
}

void PendingActions_PlayerHolder::confirmDelivery(const ParcelList& parcels)
{
    // Parcels are compared by identity, not by content. One that has replaced a sent parcel is
    // another object and stays in the queue.
    std::unordered_set<const PendingActionParcel*> confirmed;
    for (const Own<PendingActionParcel>& parcel : parcels) confirmed.insert(parcel.get());
    size_t removed = 0;
    // Both lists are searched, because the failure of another request may have moved these parcels
    // back to the waiting ones.
    for (ParcelList* list : {&notconfirmed_actions, &pending_actions})
        removed += std::erase_if(*list, [&](const auto& parcel) { return confirmed.contains(parcel.get()); });
    if (removed > 0) save();
}

void PendingActions_PlayerHolder::returnPendingActions(const std::string& route)
{
    if (notconfirmed_actions.empty()) return;
    logWarning(fmt::format("Pending action returned={}/::{}", notconfirmed_actions.size(), route));
    pending_actions = joined(std::exchange(notconfirmed_actions, {}), pending_actions);
    save();
}

void PendingActions_PlayerHolder::removeAllPendingActions()
{
    // hasPendingActions() covers both lists, so an empty queue costs no save.
    if (!hasPendingActions()) return;
    notconfirmed_actions.clear();
    pending_actions.clear();
    save();
}

void PendingActions_PlayerHolder::giveProgressUp(const std::string& progress)
{
    _givenUpProgress = progress;
    // Saved at once, so that the wish survives a restart before the next log-in. An empty text
    // clears it, and fields() then leaves it out.
    save();
}

}
