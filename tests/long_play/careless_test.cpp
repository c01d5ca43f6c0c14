#include "board/controllers/i_experience_lock_controller.h"
#include "board/game/merge_game_runner.h"
#include "kit/board_test.h"
#include "kit/saved_game.h"
#include "kit/scripted_player/careless_player.h"
#include "shell/scenes/pop_up.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/tutorial_girl.h"

#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <set>

namespace quarrytide {
namespace {

namespace fs = std::filesystem;

// The careful player writes them, and the careless one begins at them.
fs::path folderOfMoments()
{
    return fs::read_symlink("/proc/self/exe").parent_path() / "moments";
}

// Plays carefully from the terms on. Whenever something shows for the first time, such as a lesson, a window or a new
// zone, the game is saved as it was a little earlier: so whoever begins there comes to the same thing once more.
class CarefulPlay : public BoardTest {
public:
    static constexpr size_t deedsEarlier = 2;
    static constexpr double days = 1.5, hoursBetweenVisits = 3;

    void look()
    {
        if (!ScriptedPlayer::isOnIsland()) return;
        std::string news;
        for (const std::string& sight : sights())
            if (seen.insert(sight).second) news = sight;
        if (!news.empty() && !records.empty())
            std::ofstream(draft / fmt::format("{:03}-{}.json", ++moments, news)) << records.front();
        records.push_back(SavedGame::record(*this));
        if (records.size() > deedsEarlier) records.pop_front();
    }

    static std::vector<std::string> sights()
    {
        std::vector<std::string> all =
            runner().getController<IExperienceLockController>()->getLockInfo()->unlockedLocks;
        all.push_back(fmt::format("level-{}", runner().currentPlayerLevel()));
        if (const auto popUp = PopUpManners::topmost()) all.push_back(popUp->object()->name());
        for (const auto& message : SceneTree::componentsInScenes<TutorialGirl>())
            all.push_back(message->object()->name());
        if (TutorialManager::isTutorialActive()) all.push_back(TutorialManager::activeTutorial());
        for (const auto& lesson : TutorialManager::Instance().allTutorials())
            if (TutorialManager::Instance().getCurrentProgression(lesson->tutorialId) > 0)
                all.push_back(lesson->tutorialId);
        return all;
    }

    void playHere()
    {
        player.playVisit([this] { return player.days() > days; });
    }

    ScriptedPlayer player{*this};
    const fs::path draft = folderOfMoments() += ".draft";
    std::set<std::string> seen;
    std::deque<std::string> records;
    int moments = 0;
};

TEST_F(CarefulPlay, SavesItsMoments)
{
    fs::remove_all(draft);
    fs::create_directories(draft);
    withDesk = player.buysCrops = true;
    expectError("null SpecialMergeOffer"); // A restart forgets this offer, and says so.
    player.afterDeed = [this](const std::string&) { look(); };
    launch();
    while (player.days() < days) {
        playHere();
        if (player.travel()) playHere();
        log.forgetLines();
        player.leaveFor(hoursBetweenVisits);
    }
    fs::remove_all(folderOfMoments());
    fs::rename(draft, folderOfMoments());
}

// Each seed begins at another moment, and the first one with the first launch.
class Careless : public BoardTest {
public:
    void begin(unsigned seed)
    {
        std::vector<fs::path> moments{"the first launch"};
        for (const auto& entry : fs::directory_iterator(folderOfMoments())) moments.push_back(entry.path());
        std::sort(moments.begin() + 1, moments.end());
        const size_t moment = seed % moments.size();
        fmt::print("Seed {} from {}: ", seed, moments[moment].stem().string());
        std::fflush(stdout);
        if (moment > 0) return SavedGame::enterFile(*this, moments[moment]);
        withDesk = true;
        launch();
    }
};

TEST_F(Careless, PlayerLosesNothingAndIsNeverStuck)
{
    const char* setting = std::getenv("CARELESS_SEED");
    const unsigned seed = setting ? static_cast<unsigned>(std::atoi(setting)) : 0;
    begin(seed);
    CarelessPlayer player(*this, seed);
    player.play(50);
    player.finishCarefully();
    fmt::print("{}\n", player.summary());
}

}
}
