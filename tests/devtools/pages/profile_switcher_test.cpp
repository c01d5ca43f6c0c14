/*
 * Checks that neither a profile switch nor a logout goes through while a change of the current
 * player can't be delivered, and that the switch works once it can.
 */
#include "backend/client/api_user_id.h"
#include "backend/player/api_pending_actions.h"
#include "devtools/console_test.h"
#include "economy/records/currency_actions.h"
#include "engine/files/preferences.h"

namespace quarrytide {
namespace {

using ProfileSwitcher = ConsoleTest;

TEST_F(ProfileSwitcher, LetsNobodyLeaveBeforeHisChangesAreDelivered)
{
    play({"a"}, R"({"coreData": {"coins": 50}})");
    const std::string rich = ApiUserId::getUserDeviceId(), newcomer = "0123456789abcdef";
    Preferences::set(
        "gametest.profiles", std::string(R"({"saves": [{"userId": "0123456789abcdef", "name": "newcomer"}]})"));
    openPage("Backend");
    choose("Save", {"newcomer (012345)"});

    // Empties the queue, so that the refusal below hangs on the seven coins alone.
    deliverActions();
    backend.fail("/api/update-me/", FaultKind::Refuse);
    ApiPendingActions::addAction(make<UseCoinsAction>(7));
    for (const char* button : {"Load Save", "Log Out"}) {
        click(button);
        wait(5);
        EXPECT_EQ(ApiUserId::getUserDeviceId(), rich) << button;
        EXPECT_THAT(labels(), testing::Contains(testing::HasSubstr("The current player stays"))) << button;
    }
    screenshot("refusal");

    backend.mend("/api/update-me/");
    click("Load Save");
    waitForReload();
    EXPECT_EQ(ApiUserId::getUserDeviceId(), newcomer);
    EXPECT_EQ(player().coreData->coins, 100);
    // 50 - 7 = 43: the held-back change reached the old player's record before the newcomer took
    // over.
    EXPECT_EQ(backend.local().player(rich).getObject("coreData").getInt("coins"), 43);
}

}
}
