/*
 * Covers storage from plain prefixed values up to encrypted records kept in the preferences or in
 * files. Most tests concern order and timing: asynchronous writes overlap with each other, with
 * deletes, with a pause or with a killed process, and the record read afterwards has to be the
 * right one. Encrypted access depends on the id given to init, so the tests that use it set that
 * id first.
 */
#include "data/storage/authentication_id_storage.h"
#include "data/storage/crypto.h"
#include "data/storage/key_value_reader.h"
#include "data/storage/secured_key_value.h"
#include "data/storage/secured_key_value_tests.h"
#include "engine/core/main_thread.h"
#include "engine/files/files.h"
#include "engine/files/preferences.h"
#include "kit/game_test.h"
#include "kit/kills.h"

#include <filesystem>

namespace quarrytide {
namespace {

struct Storage : GameTest {
    Storage() { KeyValue::setPrefix("game"); }
};

TEST_F(Storage, KeepsPlainValuesBehindAPrefixAndListsTheirKeys)
{
    KeyValue::writeLong("time", -5);
    KeyValue::writeBool("on", true);
    // Writing a key again must not list it twice.
    KeyValue::writeLong("time", -5);
    EXPECT_EQ(Preferences::text("game.time"), "-5");
    EXPECT_EQ(KeyValue::readLong("time", 7), -5);
    EXPECT_THAT(KeyValue::getAllKeys(), testing::ElementsAre("time", "on"));
    KeyValue::writeString("time", "noon");
    // The stored text is no number, so the caller's default comes back.
    EXPECT_EQ(KeyValue::readLong("time", 7), 7);

    // Its value is neither listed among the keys nor removed with them, so it outlives the
    // deletion below.
    GameTestReaderInt developerSwitch("switch");
    developerSwitch.setValue(3);
    KeyValue::deleteAllSavedKeys();
    EXPECT_EQ(KeyValue::readString("time"), "");
    EXPECT_TRUE(KeyValue::getAllKeys().empty());
    EXPECT_EQ(GameTestReaderInt("switch").value(), 3);
}

TEST_F(Storage, ReadersKeepTheirValueUntilTheyAreRefreshed)
{
    KeyValueReaderInt reader("level");
    reader.setValue(4);
    // Goes past the reader, which keeps its 4 until it is told to refresh.
    KeyValue::writeInt("level", 5);
    EXPECT_EQ(reader.value(), 4);
    reader.refresh();
    EXPECT_EQ(reader.value(), 5);
    KeyValueReaderString("name").setValue(""); // what a missing text reads as
    EXPECT_THAT(KeyValue::getAllKeys(), testing::ElementsAre("level"));
}

struct Chest : JSONSupport {
    int32_t coins = 0;
    std::string note;
    void fields(Fields& f) override
    {
        f("coins", coins);
        f("note", note);
    }
    // The size pads the note, which makes a record slow to encrypt or large enough to be treated
    // differently.
    static Chest of(int32_t coins, size_t size = 0)
    {
        Chest chest;
        chest.coins = coins;
        chest.note.assign(size, 'x');
        return chest;
    }
};

TEST_F(Storage, SecretsKeepTheWriteThatStartedLast)
{
    SecuredKeyValue::init("me");
    // The big record takes longer than the small one that follows, so the older write may well
    // finish last. It still must not replace the newer one.
    SecuredKeyValue::writeAsyncLater("chest", Chest::of(1, 500'000));
    SecuredKeyValue::writeAsyncLater("chest", Chest::of(2));
    wait(0.1);
    EXPECT_EQ(SecuredKeyValue::read<Chest>("chest")->coins, 2);

    SecuredKeyValue::writeAsyncLater("chest", Chest::of(3));
    // Writing null removes the record, and it overtakes the pending write in the same way.
    SecuredKeyValue::writeAsyncJsonLater("chest", nullptr);
    wait(0.1);
    EXPECT_FALSE(SecuredKeyValue::read<Chest>("chest"));

    SecuredKeyValue::writeAsyncLater("chest", Chest::of(4));
    // A direct write also wins over an asynchronous one that began earlier, and so does the
    // deletion further down.
    SecuredKeyValue::write("chest", make<Chest>(Chest::of(5)));
    wait(0.1);
    EXPECT_EQ(SecuredKeyValue::read<Chest>("chest")->coins, 5);
    SecuredKeyValue::writeAsyncLater("chest", Chest::of(6));
    SecuredKeyValue::deleteKey("chest");
    wait(0.1);
    EXPECT_FALSE(SecuredKeyValue::read<Chest>("chest"));
}

TEST_F(Storage, SecretsNeverHoldAStateFromTheMiddleOfAFrame)
{
    SecuredKeyValue::init("me");
    // Holds a state that is replaced before the frame ends.
    const Task<> halfway = SecuredKeyValue::writeAsync("chest", Chest::of(1).toJSON());
    SecuredKeyValue::writeAsyncLater("chest", Chest::of(2, 500'000));

    // What a crash would leave at the moment when the first write has ended.
    const auto storedThen = [](Task<> write) -> Task<int> {
        co_await write;
        co_return SecuredKeyValue::read<Chest>("chest")->coins;
    };
    // By then the store must already hold the later state, although its write is much larger.
    EXPECT_EQ(finish(storedThen(halfway)), 2);
}

TEST_F(Storage, SecretsCheckThemselvesForDevelopers)
{
    forget(SecuredKeyValue_Tests::test());
    // Gives the asynchronous saves time to finish before their results are looked for in the log.
    wait(0.1);
    EXPECT_TRUE(log.has("SecuredKeyValue_Tests.testMultipleSaves [OK]"));
    EXPECT_TRUE(log.has("SecuredKeyValue_Tests.testNullSaves [OK]"));
}

TEST_F(Storage, SecretsBelongToTheirInstall)
{
    SecuredKeyValue::init("me");
    SecuredKeyValue::write("chest", make<Chest>(Chest::of(7)));
    // The name is not stored in the clear: the key has the length of a Base64 hash.
    EXPECT_EQ(SecuredKeyValue::getStorageKey("chest").size(), 28u);
    SecuredKeyValue::init("somebody else");
    EXPECT_FALSE(SecuredKeyValue::read<Chest>("chest"));
    // Naming the earlier id reads its record without calling init again.
    EXPECT_EQ(SecuredKeyValue::read<Chest>("chest", {}, "me")->coins, 7);

    SecuredKeyValue::init("me");
    // The encrypted record is an ordinary value under its storage key, so it can be damaged from
    // here.
    KeyValue::writeString(SecuredKeyValue::getStorageKey("chest"), "torn to bits");
    expectError(""); // the cipher tells what is wrong
    EXPECT_FALSE(SecuredKeyValue::read<Chest>("chest"));
}

TEST_F(Storage, SecretsAreSavedByAPauseThatFollowsAtOnce)
{
    SecuredKeyValue::init("me");
    SecuredKeyValue::writeAsyncLater("chest", Chest::of(9, 200'000));
    // No frame has passed since the write began, so the pause itself has to see it through.
    FrameLoop::pause(true);
    EXPECT_EQ(SecuredKeyValue::read<Chest>("chest")->coins, 9);
}

TEST_F(Storage, LargeSecretsAreBuiltOneFrameLater)
{
    SecuredKeyValue::init("me");
    SecuredKeyValue::write("small", make<Chest>(Chest::of(1)));
    SecuredKeyValue::write("large", make<Chest>(Chest::of(2, 5000)));
    // The small record is ready without a step, and asking for the result at once is allowed.
    EXPECT_EQ(SecuredKeyValue::readAsync<Chest>("small").result()->coins, 1);
    // With 5000 characters of padding the record is not ready until a frame has passed.
    const auto large = SecuredKeyValue::readAsync<Chest>("large");
    EXPECT_FALSE(large.done());
    step();
    EXPECT_EQ(large.result()->coins, 2);
    EXPECT_EQ(SecuredKeyValue::readAsync<Chest>("never written").result(), nullptr);
}

TEST_F(Storage, MovesARecordFromThePreferencesIntoItsFile)
{
    SecuredKeyValue::init("me");
    SecuredKeyValue::write("chest", make<Chest>(Chest::of(5)));
    const auto fallback = make<Chest>(Chest::of(0));
    const std::string path = *SecuredKeyValue::getFilePath(SecuredKeyValue::getStorageKey("chest"));
    Files::createFolder(path + ".new"); // so that nothing can be written there
    expectError("Can't write");
    EXPECT_EQ(SecuredKeyValue::readFromFileMigrating<Chest>("chest", fallback)->coins, 5);
    // The file could not be written, so the copy in the preferences has to stay; removing it first
    // would have lost the record.
    EXPECT_EQ(SecuredKeyValue::read<Chest>("chest")->coins, 5);
    std::filesystem::remove(path + ".new");
    EXPECT_EQ(SecuredKeyValue::readFromFileMigrating<Chest>("chest", fallback)->coins, 5);
    EXPECT_EQ(SecuredKeyValue::readFromFile<Chest>("chest")->coins, 5);
    // Removed only now that the file holds the record.
    EXPECT_FALSE(SecuredKeyValue::read<Chest>("chest"));
}

TEST_F(Storage, SecretsSurviveAKillAtAnyMoment)
{
    const auto begin = [] {
        KeyValue::setPrefix("game");
        SecuredKeyValue::init("me");
    };
    // Saves the step number to both stores and returns true only once it is certain to be on disk.
    // Seven of eight steps don't wait unless told to hurry, so a kill can hit a write that is
    // still under way.
    const auto save = [begin](int step, bool inAHurry) {
        if (step == 1) begin();
        SecuredKeyValue::writeAsyncLater("chest", Chest::of(step, 20'000));
        SecuredKeyValue::writeToFile("chest", make<Chest>(Chest::of(step, 20'000)));
        FrameLoop::step(1.0 / 60);
        const bool waitsForTheDisk = inAHurry || step % 8 == 0;
        // The workers have to settle before the flush, since what they have not yet handed over
        // would be missing from it.
        return waitsForTheDisk && MainThread::settle(WorkKind::Worker, 1000) && Preferences::flush();
    };
    killAgainAndAgain(Files::persistentFolder(), save, [begin](int atLeast) {
        // The prefix and the id are set anew before anything is read.
        begin();
        const auto none = make<Chest>();
        // Something newer than the confirmed step is fine, something older means a lost write.
        // Without a stored record the fallback counts as 0.
        EXPECT_GE(SecuredKeyValue::read<Chest>("chest", none)->coins, atLeast);
        EXPECT_GE(SecuredKeyValue::readFromFile<Chest>("chest", none)->coins, atLeast);
    });
}

TEST_F(Storage, RestoresTheMissingCopyOfAnId)
{
    EXPECT_EQ(AuthenticationIdStorage::readAndSyncUserId("id"), std::nullopt);
    KeyValue::writeString("id", "abcd-1111");
    EXPECT_EQ(AuthenticationIdStorage::readAndSyncUserId("id"), "abcd-1111");
    // The log shows no more than the last four characters of the id.
    EXPECT_TRUE(log.has("persistentId is missing. Syncing ...1111=>"));
    KeyValue::writeString("id", "abcd-2222");
    // When the two copies differ, the persistent one wins and the plain value is overwritten with
    // it.
    EXPECT_EQ(AuthenticationIdStorage::readAndSyncUserId("id"), "abcd-1111");
    EXPECT_EQ(KeyValue::readString("id"), "abcd-1111");
    // Both copies have to go, or the next read would bring the id back from the one that is left.
    AuthenticationIdStorage::deleteUserId("id");
    EXPECT_EQ(AuthenticationIdStorage::readAndSyncUserId("id"), std::nullopt);
}

}
}
