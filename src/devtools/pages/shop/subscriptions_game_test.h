/*
 * Declares the page that draws the store's lists and commands and keeps the developer's choices
 * between draws.
 */
#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

struct InAppSubscription;
struct SubscriptionDuration;

// Lists, buys and restores the store's subscriptions.
class SubscriptionsGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Subscriptions"; }
    bool isActive() const override;
    void drawWidget() override;

private:
    void drawAvailable() const;
    void drawActive() const;
    void drawCommands();
    void drawInfo(const InAppSubscription& subscription) const;
    void drawDuration(const SubscriptionDuration& duration) const;

    Choice productId;
    // Empty until Show Info is pressed; choosing another product alone doesn't change it.
    Own<InAppSubscription> currentSubscription;
};

}
