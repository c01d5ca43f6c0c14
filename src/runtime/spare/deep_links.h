#pragma once

#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"

#include <string>

namespace quarrytide {

// The link with which the player opened the game, or the last one that came while it runs, until somebody handles it.
class DeepLinks final : public Singleton<DeepLinks> {
public:
    void made() override;

    BehaviorSubject<std::string> deepLinkUrl; // empty when none is pending
    void setLink(std::string link) { deepLinkUrl.setValue(std::move(link)); }
    void markAsHandled() { setLink({}); }
    void handleDeepLink(const std::string& link)
    {
        if (link == deepLinkUrl.value()) markAsHandled();
    }
};

}
