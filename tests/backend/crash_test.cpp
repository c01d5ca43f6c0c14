#include "backend/client/api_user_id.h"
#include "backend/client/api_v2.h"
#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player_life.h"
#include "data/storage/secured_key_value.h"
#include "data/time/backend_time_manager.h"
#include "economy/records/currency_actions.h"
#include "engine/core/main_thread.h"
#include "engine/files/files.h"
#include "engine/files/preferences.h"
#include "engine/scene/frame_loop.h"
#include "kit/json_paths.h"
#include "kit/test_folder.h"
#include "standin/stand_in.h"

#include <gmock/gmock.h>

#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <random>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

extern char** environ;

// A player who is killed again and again, on a backend that is killed as well and garbles what it says. Both run as
// programs of their own: this one, started with the name of a disabled test. In the end every action that the player
// made counts once, in order, except for the last ones before a kill that weren't on the disk yet.
namespace quarrytide {
namespace {

constexpr auto counter = "crash-test"; // a balance that grows by one with each action

struct Place {
    std::string folder = std::getenv("CRASH_TEST") ? std::getenv("CRASH_TEST") : "";
    std::string game() const { return folder + "/game"; }
    std::string backend() const { return folder + "/backend"; }
    std::string journal() const { return folder + "/journal"; }
    std::string port() const { return folder + "/port"; }
};

std::string textOf(const std::string& path)
{
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// ---- The backend's program ----------------------------------------------------------------------------------------

// A free port below those that the system gives to connections: one of these could take it while the backend is dead.
int findPort(const std::string& folder)
{
    std::random_device random;
    for (int attempt = 0; attempt < 20; ++attempt) {
        try {
            const int port = 20'000 + static_cast<int>(random() % 10'000);
            StandIn({.dataFolder = folder, .port = port});
            return port;
        } catch (const std::exception&) { // taken
        }
    }
    return 0;
}

TEST(CrashTest, DISABLED_backend)
{
    const Place place;
    StandIn backend({.dataFolder = place.backend(), .port = std::stoi(textOf(place.port()))});
    std::mt19937 random(std::random_device{}());
    using enum FaultKind;
    static constexpr FaultKind faults[] = {None, None, Refuse, Drop, ErrorStatus, EmptyBody, CutBody, NoPlayer, Replay};
    while (true) {
        const FaultKind kind = faults[random() % std::size(faults)];
        for (const char* route : {"/api/update-me/", "/api/authenticate/"})
            backend.faults().set({.route = route, .kind = kind, .count = 1, .after = random() % 2 == 0});
        std::this_thread::sleep_for(std::chrono::milliseconds(random() % 60));
    }
}

// ---- The player's program -----------------------------------------------------------------------------------------

void runFrame()
{
    FrameLoop::step(1.0 / 60);
    std::this_thread::sleep_for(std::chrono::microseconds(300)); // some fifty times as fast as a player's game
}

template <class T>
T finish(const Task<T>& task)
{
    while (!task.done()) runFrame();
    return task.result();
}

int actionsOf(const PlayerCoreData& data)
{
    const int* amount = data.balances->balances.get(counter);
    return amount ? *amount : 0;
}
int actionsSoFar()
{
    return actionsOf(*Api::Instance().currentPlayer()->coreData);
}

void logIn(const Place& place)
{
    if (!Files::usePersistentFolder(place.game())) std::exit(1);
    KeyValue::setPrefix(GameConfig::GameId);
    SecuredKeyValue::init(ApiUserId::getUserDeviceId());
    BackendTimeManager::start();
    GameConfig::useBackend("http://127.0.0.1:" + textOf(place.port()));
    ApiV2::Instance().init();
    finish(ApiPendingActions::init());
    SocialAuthData device;
    device.providerId = SocialAuthData::ID_DEVICE;
    device.userId = ApiUserId::getUserDeviceId();
    device.token = GameConfig::deviceToken(*device.userId);
    const auto information = ApiV2::createAuthenticationInformation({device});
    while (finish(ApiV2::Instance().authenticate(information)) != ApiAuthenticateResult::Success) runFrame();
}

void waitForTheDisk()
{
    while (MainThread::underWay(WorkKind::Worker) > 0) runFrame(); // They encipher what is to be written.
    EXPECT_TRUE(finish(Preferences::written()));
}

TEST(CrashTest, DISABLED_player)
{
    const Place place;
    logIn(place);
    std::ofstream journal(place.journal(), std::ios::app);
    journal << "start " << actionsSoFar() << std::endl;
    while (true) {
        if (actionsSoFar() % 40 == 0) {
            waitForTheDisk();
            journal << "stored " << actionsSoFar() << std::endl;
        }
        const auto life = playerLife();
        const auto action = life[static_cast<size_t>(actionsSoFar()) % life.size()](*Api::Instance().currentPlayer());
        JSONObject entry;
        entry.set("type", action->actionId());
        entry.set("version", action->apiVersion());
        entry.set("data", JSONObject(action->getActionParams().ToString()));
        // The journal comes first, so that it has the whole line of every action that may outlive a kill.
        journal << "action " << entry.ToString() << std::endl;
        const auto count = make<BalancesAddToBalanceAction>(1, counter);
        ApiPendingActions::addAction(action, PendingActionMode::SaveAndNotifyLater);
        ApiPendingActions::addAction(count); // saves both
        runFrame();
    }
}

// Delivers what waits and ends in peace.
TEST(CrashTest, DISABLED_lastVisit)
{
    logIn(Place());
    while (!finish(ApiPendingActions::deliverPendingActions(30))) runFrame();
    std::ofstream(Place().folder + "/user") << ApiUserId::getUserDeviceId();
    FrameLoop::pause(true);
    FrameLoop::endRun();
}

// ---- The test -----------------------------------------------------------------------------------------------------

class Program {
public:
    explicit Program(const std::string& name)
    {
        std::string filter = "--gtest_filter=CrashTest.DISABLED_" + name;
        std::string disabled = "--gtest_also_run_disabled_tests", self = "/proc/self/exe";
        char* arguments[] = {self.data(), filter.data(), disabled.data(), nullptr};
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_addopen(&actions, 1, "/dev/null", O_WRONLY, 0);
        EXPECT_EQ(posix_spawn(&process, self.c_str(), &actions, nullptr, arguments, environ), 0);
        posix_spawn_file_actions_destroy(&actions);
    }
    ~Program() { kill(); }
    bool runs() const
    {
        siginfo_t end{};
        return waitid(P_PID, process, &end, WEXITED | WNOHANG | WNOWAIT) == 0 && end.si_pid == 0;
    }
    void kill()
    {
        if (process == 0) return;
        ::kill(process, SIGKILL);
        wait();
    }
    int wait()
    {
        int status = 0;
        waitpid(std::exchange(process, 0), &status, 0);
        return status;
    }

private:
    pid_t process = 0;
};

// A kill may come in the middle of a line. The next life's "start" would then be read as the rest of that line.
void dropUnfinishedLine(const std::string& journal)
{
    const size_t lastBreak = textOf(journal).rfind('\n');
    std::filesystem::resize_file(journal, lastBreak == std::string::npos ? 0 : lastBreak + 1);
}

// What the player did, without what the next start no longer knew. Nothing that the disk had may be missing.
std::vector<JSONObject> survivors(const std::string& journal)
{
    std::vector<JSONObject> actions;
    std::istringstream lines(journal);
    size_t stored = 0;
    for (std::string word, rest; lines >> word && std::getline(lines, rest);) {
        if (word == "action") {
            actions.emplace_back(rest);
            continue;
        }
        const auto known = static_cast<size_t>(std::stoi(rest));
        EXPECT_LE(known, actions.size());
        EXPECT_GE(known, stored);
        stored = known;
        actions.resize(std::min(known, actions.size()));
    }
    return actions;
}

TEST(CrashTest, EveryActionCountsOnceThoughGameAndBackendAreKilled)
{
    const TestFolder folder;
    setenv("CRASH_TEST", folder.path.c_str(), 1);
    for (const char* name : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(name); // each program runs its test
    const Place place;
    const auto startBackend = [] { return std::make_unique<Program>("backend"); };

    const int port = findPort(place.backend());
    ASSERT_GT(port, 0);
    std::ofstream(place.port()) << port;
    std::ofstream(place.journal()).close();
    const auto written = [&] { return std::filesystem::file_size(place.journal()); };

    auto backend = startBackend();
    EXPECT_EQ(Program("lastVisit").wait(), 0); // makes the player
    const std::string user = textOf(folder.path + "/user");
    backend.reset();
    JSONObject expected = StandIn({.dataFolder = place.backend()}).backend().player(user);

    std::mt19937 random(20261226);
    backend = startBackend();
    for (int life = 0; life < 25; ++life) {
        Program player("player");
        // A life lasts some number of actions, however long a busy machine takes for them.
        const auto playOn = [&](size_t atMost) {
            const size_t end = written() + 1 + random() % atMost;
            while (written() < end && player.runs())
                std::this_thread::sleep_for(std::chrono::microseconds(random() % 3000));
            EXPECT_TRUE(player.runs());
        };
        playOn(1);
        if (life % 3 == 0) {
            playOn(10'000);
            backend.reset();
            backend = startBackend();
        }
        playOn(50'000);
        player.kill();
        dropUnfinishedLine(place.journal());
    }
    EXPECT_EQ(Program("lastVisit").wait(), 0);
    backend.reset();

    const JSONObject stored = StandIn({.dataFolder = place.backend()}).backend().player(user);
    const auto record = stored.read<ApiPlayer>();
    const int known = actionsOf(*record.coreData);
    const auto actions = survivors(textOf(place.journal()) + "start " + std::to_string(known) + "\n");
    EXPECT_GT(actions.size(), 200u); // thousands, unless the machine is busy
    RecordProperty("actions", static_cast<int>(actions.size()));

    expected.set("launch", record.launch); // the backend counts the log-ins
    NoDesk desk;
    for (const JSONObject& action : actions) {
        EXPECT_TRUE(applyAction(*action.getString("type"), *action.getString("version"),
            {expected, action.getObject("data"), Clock::utcMilliseconds(), desk}))
            << action.ToString();
        const JSONObject count(R"({"amount":1,"currency":"crash-test"})");
        applyAction("economics.balances.add", "1.0", {expected, count, Clock::utcMilliseconds(), desk});
    }
    EXPECT_THAT(differences(comparable(expected.read<ApiPlayer>()), comparable(record)), testing::IsEmpty());
}

}
}
