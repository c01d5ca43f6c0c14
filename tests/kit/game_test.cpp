/*
 * Drives the game's frame loop on a clock that the test moves itself. step() lets later() wait for
 * other threads, move the clock and deliver what is due on the line, and then runs the frame;
 * wait(), waitUntil() and the hands build on it. beginRun() ends one run and prepares the next
 * with the same folder, which is how restart() and killGame() keep saved files. Screenshots and
 * the log are checked for flaws and errors that the test hasn't announced.
 */
#include "kit/game_test.h"

#include "engine/core/random.h"
#include "engine/device/device_info.h"
#include "engine/draw/window.h"
#include "engine/files/files.h"
#include "engine/net/http.h"
#include "engine/ui/label.h"
#include "kit/screen_flaws.h"

#include <atomic>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace quarrytide {

namespace {
constexpr int64_t patience = 600'000; // ms of real time for the work of other threads: only a hang takes as long

// The backend reads the clock on its own threads.
std::atomic<int64_t> nanoseconds; // Since the test began.
std::atomic<int64_t> utcAtStart;

int64_t utcNow()
{
    // Milliseconds: after 1,500,000,000 ns the start has grown by 1500.
    return utcAtStart + nanoseconds / 1'000'000;
}

bool namesAny(const std::string& line, const std::vector<std::string>& parts)
{
    return std::ranges::any_of(parts, [&line](const auto& part) { return line.find(part) != std::string::npos; });
}

// An English screen also stands for the languages with the longest words and the widest letters.
std::vector<std::string> flawsOfScreenIn(const std::string& language)
{
    auto flaws = screenFlaws();
    if (language == "ru") std::ranges::move(latinTexts(), std::back_inserter(flaws));
    if (language != "en") return flaws;
    for (const char* other : {"de", "ru", "ja"}) std::ranges::move(textFlawsIn(other), std::back_inserter(flaws));
    return flaws;
}

std::filesystem::path screenshotFolder()
{
    if (const char* folder = std::getenv("TEST_SCREENSHOTS")) return folder;
    // Beside the program, so the folder from which a test is started doesn't matter.
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "screenshots";
}

// tools/contact-sheets sorts the screenshots by these lists, and finds the scenes that none of them shows.
void listLoadedScenes(const std::filesystem::path& file)
{
    std::ofstream list(file);
    for (const auto& root : Scenes::loaded()) list << root->name() << '\n';
}

void collect(const Ref<SceneObject>& object, std::string_view path, std::vector<Ref<SceneObject>>& found)
{
    // Compares from the end: for "OrdersPopUp/Title" the object must be called "Title" and its
    // parent "OrdersPopUp". The lambda is handed to itself because it can't name itself.
    const auto fits = [](Ref<SceneObject> object, std::string_view path, const auto& self) -> bool {
        const auto slash = path.rfind('/');
        // Without a slash, npos + 1 wraps to 0 and the whole path is the name.
        if (!object || object->name() != path.substr(slash + 1)) return false;
        return slash == path.npos || self(object->parent(), path.substr(0, slash), self);
    };
    // An inactive object hides all that is below it.
    if (!object->active()) return;
    // A parent is added before its children, so find() answers the outermost match of the first
    // root that has one.
    if (fits(object, path, fits)) found.push_back(object);
    for (const auto& child : object->children()) collect(child, path, found);
}
}

GameTest::GameTest()
{
    beginRun();
    nanoseconds = 0;
    utcAtStart = 1715774400000;
    Clock::use({utcNow, [] { return nanoseconds.load(); }});
    Clock::useTimeZone("UTC");
    useFixedIds(1);
}

GameTest::~GameTest()
{
    // The run ends while the test's clock and ids are still in use.
    FrameLoop::endRun();
    useFixedIds({});
    Clock::use({});
}

void GameTest::beginRun()
{
    FrameLoop::endRun();
    if (!Files::usePersistentFolder(folder.path)) throw std::runtime_error("No place for the test's files");
    line.hangUp();
    Http::useInstead([this](HttpRequest request) {
        // Only a request with a body can meet trouble, and only while a strike is waiting for one.
        if (request.body && !line.isGood()) return line.carry(std::move(request));
        const auto answer = Http::send(std::move(request));
        later(0); // The backend has threads of its own. Requests of one frame would reach it in any order.
        return answer;
    });
    if (const char* width = std::getenv("TEST_SCREEN_WIDTH")) Screen::setSize(std::stoi(width), Screen::height());
    if (const char* language = std::getenv("TEST_LANGUAGE")) DeviceInfo::current().language = language;
}

void GameTest::restart()
{
    FrameLoop::quit();
    // The last frame, which killGame() leaves out.
    step();
    beginRun();
}

void GameTest::killGame()
{
    beginRun();
}

void GameTest::TearDown()
{
    // An expected error that never comes is no failure.
    for (const auto& error : log.errors()) EXPECT_TRUE(namesAny(error, expectedErrors)) << "The game logged: " << error;
}

// ---- Time ---------------------------------------------------------------------------------------------------------

void GameTest::step(int frames, double seconds)
{
    for (int i = 0; i < frames; ++i) {
        // The clock moves before the frame, so the frame sees the new time and the results of
        // other threads.
        later(seconds);
        FrameLoop::step(seconds);
    }
}

void GameTest::wait(double seconds)
{
    // A part of a frame counts as a whole one: 0.11 s is 6.6 frames and takes 7. The small
    // subtraction keeps a rounding error just above a whole number from costing another frame.
    step(static_cast<int>(std::ceil(seconds * 60 - 1e-6)));
}

bool GameTest::waitUntil(const std::function<bool()>& condition, double atMost)
{
    // A condition that holds already costs no frame; 10 seconds allow 600. It is asked once more
    // at the end, so it must bear being repeated.
    for (int frames = static_cast<int>(atMost * 60); frames > 0 && !condition(); --frames) step();
    return condition();
}

// The backend reads the clock when it answers, so the clock stands until it has.
void GameTest::later(double seconds)
{
    if (!MainThread::waitForWork(patience)) ADD_FAILURE() << "Another thread doesn't end its work";
    // A frame is rounded to 16,666,667 ns, so 60 of them are 20 ns longer than a second. The line
    // is served afterwards, to deliver what arrives by the new time.
    nanoseconds += std::llround(seconds * 1e9);
    line.passTime();
}

void GameTest::setTime(const LocalTime& local)
{
    // Moves the start and not the count of nanoseconds, so elapsed time makes no jump.
    utcAtStart += Clock::toUtc(local) - utcNow();
}

void GameTest::setTimeZone(const char* name)
{
    Clock::useTimeZone(name);
}

void GameTest::screenshot(const std::string& name)
{
    const auto* test = testing::UnitTest::GetInstance()->current_test_info();
    const auto pictures = screenshotFolder();
    std::filesystem::create_directories(pictures);
    const bool wasOpen = Window::isOpen();
    if (!wasOpen) Window::open({.width = Screen::width(), .height = Screen::height(), .headless = true});
    step(3); // pictures get their final size
    // These frames have no length, so waiting for workers doesn't move the clock.
    for (int frames = 0; frames < 60 && MainThread::underWay(WorkKind::Worker) > 0; ++frames) step(1, 0);
    const std::string language = DeviceInfo::current().language;
    // The test "Open" with the name "empty" gives "Open-empty.png", and in Russian
    // "Open-empty.ru.png". The list of scenes differs only in its ending.
    std::string file = std::string(test->name()) + "-" + name + (language == "en" ? "" : "." + language) + ".png";
    std::ranges::replace(file, '/', '-'); // The names of tests with parameters hold one.
    Window::saveScreenshot((pictures / file).string());
    listLoadedScenes((pictures / file).replace_extension(".scenes"));
    step();
    if (!wasOpen) Window::close();
    // Checked after saving, so a failing test leaves its picture too.
    for (const std::string& flaw : flawsOfScreenIn(language))
        if (!namesAny(flaw, expectedFlaws)) ADD_FAILURE() << "In the screenshot \"" << name << "\", " << flaw;
}

// ---- Things in the scenes -----------------------------------------------------------------------------------------

Ref<SceneObject> GameTest::openScene(const std::string& name)
{
    const auto scene = Scenes::load(name).done();
    waitUntil([&scene] { return scene.done(); });
    return scene.result();
}

std::vector<Ref<SceneObject>> GameTest::findAll(std::string_view path)
{
    std::vector<Ref<SceneObject>> found;
    for (const auto& root : SceneTree::roots()) collect(root, path, found);
    return found;
}

Ref<SceneObject> GameTest::find(std::string_view path)
{
    const auto all = findAll(path);
    return all.empty() ? Ref<SceneObject>() : all.front();
}

std::string GameTest::textOf(std::string_view path)
{
    const auto object = find(path);
    const auto label = object ? object->componentInChildren<Label>() : Ref<Label>();
    // An empty answer can mean no object, no label or a label without text.
    return label ? label->text : "";
}

bool GameTest::shows(std::string_view text)
{
    return std::ranges::any_of(SceneTree::componentsInScenes<Label>(),
        [text](const auto& label) { return label->text.find(text) != std::string::npos; });
}

}
