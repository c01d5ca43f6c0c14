#pragma once

namespace quarrytide {

// What happens as soon as an action is queued; the rest follows within a frame.
enum class PendingActionMode {
    SaveAndNotifyLater = 0,
    SavePlayerImmediately = 1,
    NotifyImmediately = 2,
    SaveAndNotifyImmediately = 3,
};

}
