#pragma once

#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "board/view/pointer_button_click_handler.h"
#include "economy/rewards/crystals_manager.h"
#include "features/work/item_timer.h"
#include "kit/board_test.h"
#include "popups/complete_now/complete_now_pop_up.h"
#include "shell/messages/message_pop_up.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/candy_button.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/pointers/item_pointer.h"

#include <fmt/format.h>

namespace quarrytide {

// Plays with the items that work against a timer. The player has two workers and 100 crystals.
class WorkTest : public BoardTest {
public:
    static constexpr Cell first{0, 0};
    static constexpr int64_t minute = 60'000;

    WorkTest()
    {
        const auto lastStep = [](MergeCellContent& content) { content.remainingProductionLimit = 1; };
        const auto built = [](MergeCellContent& content) { content.tag = MergeCellContentTag::ConstructionDone; };
        const auto fresh = [](MergeCellContent& content) { content.remainingProductionLimit = 3600; };
        legend['s'] = {"wood-source:1"}; // Its first step takes no time.
        legend['S'] = {"wood-source:3", lastStep}; // Its last step takes a minute.
        legend['m'] = {"mine-wood:0"}; // Mines cover 2 x 2 cells.
        legend['R'] = {"mine-wood:1"}; // It reloads in ten minutes.
        legend['f'] = {"wheat-crops:3"};
        legend['w'] = {"wheat-crops-sub-items:0"}; // A withered field.
        legend['e'] = {"wheat-crops:4"}; // What a field yields.
        legend['B'] = {"pig-animal-factory:5"}; // It is built in a quarter of an hour.
        legend['h'] = {"community-buildings:0"}; // It covers 2 x 2 cells and is built in a minute.
        legend['H'] = {"community-buildings:0", built};
        legend['W'] = {"bonus-worker:4", fresh};
        legend['p'] = {"bonus-worker:0"}; // A spanner.
    }

    void playWith(const Grid& grid, int crystals = 100)
    {
        level = 30; // No level-up interrupts the work.
        play(grid, fmt::format(R"({{"coreData": {{"crystals": {}}}}})", crystals));
    }

    static Ref<CellContentRenderer> viewAt(Cell cell) { return runner().getCellContentRenderer(contentAt(cell)); }
    static std::string pointerAt(Cell cell) { return enumName(viewAt(cell)->activePointerType()); }
    static int64_t timeLeftAt(Cell cell) { return ItemTimer::timeLeft(*contentAt(cell)); }
    static int busyWorkers() { return runner().getController<IWorkersController>()->occupiedWorkers().value(); }
    static int energy() { return runner().getController<IEnergyController>()->getCurrentEnergyAmount(); }
    static int freeCells() { return runner().mergeMechanics->onFreeCellsChange.value(); }
    static int crystals() { return CrystalsManager::Instance().crystalsQuantity.value(); }
    static bool isPopUpOpen() { return static_cast<bool>(only<CompleteNowPopUp>()); }

    int countOf(char letter) const
    {
        int count = 0;
        for (const std::string& row : board()) count += static_cast<int>(std::ranges::count(row, letter));
        return count;
    }

    void tapPointer(Cell cell)
    {
        wait(0.4); // The pointer springs up.
        tapOnBoard(as<ItemPointer>(viewAt(cell)->activePointer())->buttonClickHandler->object());
    }

    void startWork(Cell cell)
    {
        tapCell(cell);
        tapPointer(cell);
        wait(0.5);
    }

    void openPopUp(Cell cell)
    {
        tapCell(cell);
        wait(1.5);
        ASSERT_TRUE(isPopUpOpen());
    }

    void choose(const std::string& button)
    {
        tap("Buttons/" + button);
        wait(1.5);
    }

    void confirmStop()
    {
        choose("Stop");
        tap(only<MessagePopUp>()->yesButton->object());
        wait(1.5);
    }

    // Buys 100 crystals in the open shop, which then closes. The flow that has opened it goes on only after a purchase.
    void buyCrystals()
    {
        ASSERT_TRUE(only<CrystalsMarketPopUp>());
        Ref<SceneObject> button;
        for (const auto& offer : only<CrystalsMarketPopUp>()->instantiatedOffers)
            if (offer->itemID == "crystals_2") button = offer->currentButton->object();
        tap(button);
        ASSERT_TRUE(waitUntil([&] { return shows("Continue"); }));
        wait(1.5);
        tap("ContinueButton");
        wait(6);
    }

    template <class Scene>
    void travelTo()
    {
        const Ref<GameScene> from = scene();
        Scene::openScene(make<typename Scene::Params>(), Scene::SCENE, Scene::world(), {});
        ASSERT_TRUE(waitUntil([&] { return !from; }));
        ASSERT_TRUE(waitForScene());
        wait(1);
    }

    void skip(double seconds)
    {
        later(seconds);
        wait(1.2); // Timers tick once a second.
    }
};

}
