/*
 * Damages, removes or blocks the files that the game and its backend keep, and looks at what
 * follows. With one copy of the device id spoilt the player is found again, with an older state of
 * the backend a message tells of it, and with no way to keep the id the game ends before it logs
 * in.
 */
#include "backend/player/api_pending_actions.h"
#include "economy/records/currency_actions.h"
#include "engine/files/files.h"
#include "engine/program/fatal_error.h"
#include "kit/play_test.h"

#include <filesystem>

namespace quarrytide {
namespace {

using LostFiles = PlayTest;

struct FileDamage {
    const char* name;
    std::optional<std::string> (*leaves)(std::string content); // None leaves no file.
};

// The flipped bit belongs to the second character behind "mb-", so the content keeps its length
// and still looks like an id: a 6 would become a 7.
const FileDamage fileDamages[] = {
    {"a flipped bit",
        [](std::string content) { return content[content.find("mb-") + 4] ^= 1, std::optional(content); }},
    {"cut", [](std::string content) { return std::optional(content.substr(0, content.size() / 2)); }},
    {"emptied", [](std::string) { return std::optional<std::string>(""); }},
    {"zeroed", [](std::string content) { return std::optional(std::string(content.size(), '\0')); }},
    {"missing", [](std::string) { return std::optional<std::string>(); }},
};

// Each start has to restore the damaged file, since the other one is damaged next.
TEST_F(LostFiles, EitherCopyOfTheDeviceIdFindsThePlayerAgain)
{
    expectError("The preferences can't be read");
    logIn();
    const std::string id = player().fullId, folder = Files::persistentFolder();
    for (const auto& [damage, leaves] : fileDamages)
        for (const std::string& file : {folder + "/preferences", folder + "/persistent.UID5"}) {
            restart();
            // value() throws if the file is absent, so a copy that the start before didn't restore
            // is noticed here.
            const auto left = leaves(Files::read(file).value());
            ASSERT_TRUE(left ? Files::write(file, *left) : Files::remove(file));
            logIn();
            ASSERT_EQ(player().fullId, id) << file << ": " << damage;
        }
}

TEST_F(LostFiles, AnOlderStateOfTheBackendBeginsWithALogInAndAMessage)
{
    logIn();
    const int coins = player().coreData->coins;
    std::string older;
    // Taken before the five coins are delivered, so the return to this state loses them.
    backend.restart([&](const std::string& players) { older = *Files::read(players); });
    ApiPendingActions::addAction(make<AddCoinsAction>(5));
    deliverActions();
    backend.restart([&](const std::string& players) {
        // The older state is offered only as the copy; with the main file gone, the backend has to
        // begin from it.
        Files::write(players + ".copy", older);
        Files::remove(players);
    });
    // Earned on top of the lost state. A player who began with 100 coins must end with 100 again,
    // not with 105 or 1105.
    ApiPendingActions::addAction(make<AddCoinsAction>(1000));

    ASSERT_TRUE(waitUntil([] { return bool(find("WentBackPopUp")); }, 60));
    wait(1);
    screenshot("message");
    tap("WentBackPopUp/Holder/OK");
    ASSERT_TRUE(waitForScene());
    EXPECT_EQ(player().coreData->coins, coins) << "What was made of the lost state is left out";
    ApiPendingActions::addAction(make<AddCoinsAction>(1));
    deliverActions();
    EXPECT_EQ(backend.player().getObject("coreData").getInt("coins"), coins + 1);
}

TEST_F(LostFiles, TheGameEndsWhenTheDeviceIdCanNotBeKept)
{
    expectError("Can't write");
    expectError("The game has to end");
    for (const char* file : {"/preferences.new", "/persistent.UID5.new"}) // A folder of that name is in the way.
        std::filesystem::create_directory(Files::persistentFolder() + file);
    launch();
    EXPECT_TRUE(waitUntil(&FrameLoop::hasEnded));
    EXPECT_THAT(FatalError::message().value_or(""), testing::HasSubstr(Files::persistentFolder()));
    // A player created for an id that can't be stored couldn't be found again at the next start.
    EXPECT_THAT(backend.requests("/api/authenticate/"), testing::IsEmpty());
}

}
}
