#pragma once

#include "runtime/app/signal.h"

#include <optional>
#include <string>

namespace quarrytide {

class TutorialBase;

struct TutorialBaseMessagesExtension {
    // Has the tutorial's storage show a message. Does nothing while the tutorial has no storage.
    static void showNextMessage(TutorialBase& tutorial, const std::string& stepAlias, bool moveToNext,
        const std::optional<SignalVoid>& signalToMoveNextStep);
};

}
