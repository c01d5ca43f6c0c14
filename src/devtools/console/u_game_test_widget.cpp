/*
 * Implements the helpers that pages build on: controls pass to the parent's GUI creator, stored
 * values to its app manager. The dropdown variants differ in how a pick comes back: by callback,
 * by index or as an item. The game queries at the end read the live state at each call and keep
 * nothing. Controls and stored values need the parent, so a page cannot use them in its
 * constructor.
 */
#include "devtools/console/u_game_test_widget.h"

#include "backend/player/api.h"
#include "board/game/merge_game_runner.h"
#include "data/time/backend_time.h"
#include "devtools/controls/i_app_manager.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_scene.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>
#include <utility>

namespace quarrytide {

// ---- Controls -----------------------------------------------------------------------------------------------------

void UGameTestWidget::Header(const std::string& title) const
{
    Gui::space(2);
    gui().header(title);
    Gui::space(2);
}

void UGameTestWidget::DisplayDialog(const std::string& title, const std::string& msg, const std::string& ok) const
{
    gui().displayDialog(title, msg, ok);
}

void UGameTestWidget::Dropdown(const std::string& label, int selectedIndex, const Texts& displayedOptions,
    DropdownValueChanged onValueChanged) const
{
    gui().dropdown(label, selectedIndex, displayedOptions, std::move(onValueChanged));
}

void UGameTestWidget::DropdownFormatted(const std::string& name, const Choice& currentValue, const Texts& items,
    DropdownStringValueChanged onValueChanged, bool multilist) const
{
    gui().dropdownFormatted(name, currentValue, items, std::move(onValueChanged), multilist);
}

// The callback keeps a reference to the choice and runs after this call has returned, possibly
// many frames later, so the choice must be a field of the page and not a local.
void UGameTestWidget::DropdownFormatted(const std::string& name, Choice& choice, const Texts& items) const
{
    DropdownFormatted(name, choice, items, [&choice](const std::string& option) { choice = option; });
}

// Without a callback, the pick arrives as the return value of a later pass.
int UGameTestWidget::DropdownIndex(const std::string& name, int currentValue, const Texts& items) const
{
    return gui().dropdown(name, currentValue, items, {});
}

UGameTestWidget::Choice UGameTestWidget::Dropdown(
    const std::string& name, const Choice& currentValue, const Texts& items) const
{
    return Dropdown(name, currentValue, items, std::identity());
}

// Of several options with the current text, the last one counts as selected.
std::optional<size_t> UGameTestWidget::chooseAmong(
    const std::string& name, const std::string& current, const Texts& options) const
{
    // The reverse search finds the last match: for A, B, A and current A it yields 3 - 1 = 2.
    // Without a match it yields -1, which the dropdown shows as not selected.
    const auto selected = options.rend() - std::find(options.rbegin(), options.rend(), current) - 1;
    const int answer = DropdownIndex(name, static_cast<int>(selected), options);
    if (answer < 0 || answer >= std::ssize(options)) return {};
    return static_cast<size_t>(answer);
}

// ---- Values that outlive the run ----------------------------------------------------------------------------------

void UGameTestWidget::SetString(const std::string& key, const std::string& value) const
{
    parent->manager().SetString(key, value);
}

std::string UGameTestWidget::GetString(const std::string& key) const
{
    return parent->manager().GetString(key);
}

void UGameTestWidget::SetInt(const std::string& key, int value) const
{
    parent->manager().SetInt(key, value);
}

int UGameTestWidget::GetInt(const std::string& key) const
{
    return parent->manager().GetInt(key);
}

// ---- The game -----------------------------------------------------------------------------------------------------

bool UGameTestWidget::hasPlayer() const
{
    // The order matters: the API is asked for a player only when the game runs and no interactive
    // loading is under way.
    return isPlaying() && !LoadingScene::IsInteractiveLoadingActive() && Api::Instance().currentPlayer();
}

bool UGameTestWidget::isGameReady() const
{
    return hasPlayer() && LoadGame::IsGameReady();
}

// Null also when a runner exists but is not open, so callers have to check the answer at each use.
Ref<MergeGameRunner> UGameTestWidget::runningGame()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    return runner && runner->isOpen() && !LoadingScene::IsInteractiveLoadingActive() ? runner : nullptr;
}

// True means invalid, so a page can end its drawing early on it.
bool UGameTestWidget::warnsOfInvalidTime() const
{
    if (BackendTime::isTimeValid()) return false;
    HelpBoxWarning("Game is paused and time is not valid");
    return true;
}

}
