// The main thread's longest frame while a pop-up opens, for every pop-up behind the HUD of a late player on a crowded
// island, drawn in software. After a pop-up's first time it may be 16 ms.
#include "engine/scene/scene_tree.h"
#include "engine/ui/button.h"
#include "kit/hand.h"
#include "kit/played_game.h"
#include "shell/scenes/game_scene.h"
#include "shell/scenes/pop_up.h"

#include <fmt/format.h>

#include <optional>

using namespace quarrytide;

namespace {
constexpr int laterOpenings = 3, framesOfOpening = 60;

struct Opening {
    std::string popUp;
    double longestFrame;
};

// The HUD makes some of its buttons anew from time to time, so a button is known by its place in this list.
std::vector<Ref<Button>> hudButtons()
{
    return GameScene::activeScene()->object()->find("HUD")->componentsInChildren<Button>();
}

// None if the button opens no pop-up.
std::optional<Opening> openWith(size_t place)
{
    const auto buttons = hudButtons();
    if (place >= buttons.size() || !Hand::reaches(buttons[place]->object())) return std::nullopt;
    Times frames = Hand::tap(buttons[place]->object());
    frames += PlayedGame::play(framesOfOpening);
    const auto popUp = Hand::topmostPopUp();
    const auto opening = popUp ? std::optional(Opening{popUp->object()->name(), frames.worst()}) : std::nullopt;
    Hand::clearTheView(); // That is long enough for the board's snapshot to go, too.
    return opening;
}
}

int main()
{
    PlayedGame game(PlayedGame::Player::Crowded);
    PlayedGame::openWindow();
    game.start();

    Times all;
    for (size_t place = 0; place < hudButtons().size(); ++place) {
        const auto first = openWith(place);
        Times later;
        for (int i = 0; first && i < laterOpenings; ++i)
            if (const auto again = openWith(place); again && again->popUp == first->popUp)
                later.all.push_back(again->longestFrame);
        if (later.all.empty()) continue;
        fmt::print("{}: {:.1f} ms (at most {:.1f}; the first time {:.1f})\n", first->popUp, later.median(),
            later.worst(), first->longestFrame);
        all += later;
    }
    if (all.all.empty()) throw std::runtime_error("No button of the HUD opens a pop-up");
    fmt::print(
        "Longest frame of {} openings: median {:.1f} ms, worst {:.1f} ms\n", all.all.size(), all.median(), all.worst());
}
