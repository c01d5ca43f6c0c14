#include "kit/scripted_player/pop_up_manners.h"

#include "data/translations/translation.h"
#include "engine/ui/button.h"
#include "kit/game_test.h"
#include "kit/scripted_player/careful_hand.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "popups/orders/orders_pop_up.h"
#include "shell/scenes/pop_up.h"
#include "shell/scenes/pop_up_background.h"
#include "shell/widgets/gg_button.h"
#include "shop/store/store_sheet.h"

#include <algorithm>

namespace quarrytide {

namespace {
// The captions of buttons that cost nothing.
constexpr const char* freeCaptions[] = {"Accept", "Open", "Make", "Collect", "Claim", "OK", "Continue", "Leave"};

bool isFree(const Ref<Button>& button)
{
    const auto label = button->object()->componentInChildren<Label>();
    return label
        && std::ranges::any_of(freeCaptions, [&label](const char* key) { return label->text == Translation::_(key); });
}
}

Ref<PopUp> PopUpManners::topmost()
{
    const auto all = SceneTree::componentsInScenes<PopUp>();
    return all.empty() ? nullptr : *std::ranges::max_element(all, {}, [](const auto& one) { return one->myDepth; });
}

std::optional<std::string> PopUpManners::answerDesk()
{
    if (GameTest::find("Film")) {
        hand.pause(1);
        return "watch a film";
    }
    if (!GameTest::only<StoreSheet>()) return std::nullopt;
    if (!hand.tapButton(GameTest::find("Cancel"))) hand.pause(0.25);
    return "leave the store";
}

std::optional<std::string> PopUpManners::answer()
{
    const auto popUp = topmost();
    if (!popUp) return skipDialog() ? std::optional("skip a dialog") : std::nullopt;

    const std::string name = popUp->object()->name();
    std::erase_if(answered, [](const auto& earlier) { return !earlier; });
    if (popUp->hideStarted() || !popUp->canAcceptClicks())
        hand.pause(0.25);
    else
        answer(popUp);
    return "answer " + name;
}

// What is free is taken once, and once more when the pop-up refuses to close without it.
void PopUpManners::answer(const Ref<PopUp>& popUp)
{
    const auto earlierAnswers = std::ranges::count(answered, popUp);
    answered.push_back(popUp);
    // The lesson on orders holds their pop-up open on either tab, and only one tab has the button that ends that.
    if (const auto orders = as<OrdersPopUp>(popUp); orders && orders->waitForFinish)
        hand.tapButton(orders->orderButton->object());
    if (earlierAnswers % 4 != 0 || !takeWhatIsFree(popUp)) close(popUp);
}

bool PopUpManners::skipDialog()
{
    const auto viewer = GameTest::only<MainDialogViewer>();
    if (!viewer || !viewer->isRunning()) return false;
    if (!hand.tapButton(viewer->buttonSkip->object())) hand.pause(0.25);
    return true;
}

bool PopUpManners::takeWhatIsFree(const Ref<PopUp>& popUp)
{
    return std::ranges::any_of(popUp->object()->componentsInChildren<Button>(),
        [this](const auto& button) { return isFree(button) && hand.tapButton(button->object()); });
}

// A pop-up without a close button is a card that goes with a tap anywhere.
void PopUpManners::close(const Ref<PopUp>& popUp)
{
    const auto closeButton = popUp->popUpBackground ? popUp->popUpBackground->closeButton : nullptr;
    if (!closeButton || !hand.tapButton(closeButton->object())) hand.tapScreen({20, 20});
}

}
