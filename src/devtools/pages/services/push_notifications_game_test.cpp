/*
 * Draws one block for each scheduled push that has ids: its category, then the count of ids with
 * the first of them. A storage that isn't there yet gives a warning and ends the drawing.
 */
#include "devtools/pages/services/push_notifications_game_test.h"

#include "data/storage/key_value_reader.h"
#include "services/pushes/push_notifications.h"

#include <fmt/format.h>

namespace quarrytide {

void PushNotificationsGameTest::drawWidget()
{
    const auto storage = PushNotifications::offlinePushStorage();
    if (!storage) return HelpBoxWarning("PushNotifications manager is not ready");

    Header("Scheduled");
    for (const OfflinePushScheduledPush& push : storage->pushes) {
        if (push.pushIds.empty()) continue;
        Label("Push: " + push.pushCategory);
        Label(fmt::format("({}) {}", push.pushIds.size(), push.pushIds.front()));
    }
    Switch("Debug mode", GameTestReaderBool("push.debug"));
}

}
