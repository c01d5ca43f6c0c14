#include "shell/startup/reset_progress_route.h"

#include "backend/client/api_v2.h"
#include "backend/player/api_pending_actions.h"
#include "data/translations/translation.h"
#include "shell/scenes/message_pop_up.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_overlay.h"

namespace quarrytide {

void ResetProgressRoute::startResetProgressRoute(Ref<GameScene> scene, std::function<void()> callback, bool force)
{
    const auto route = make<ResetProgressRoute>();
    route->_scene = scene;
    route->_callback = std::move(callback);
    if (force)
        forget(route->reset());
    else
        route->ask();
}

void ResetProgressRoute::ask()
{
    const auto self = ownOf(*this);
    ResetProgressConfirmationPopUp::create(_scene, [self] { forget(self->reset()); }, [self] { self->end(); });
}

Task<> ResetProgressRoute::reset()
{
    const Ref<LoadingOverlay> busy = _scene ? _scene->loading : Ref<LoadingOverlay>();
    if (busy) busy->show();
    const bool success = co_await ApiV2::Instance().resetProgress();
    if (busy) busy->hide();
    if (!success) {
        end();
        co_return;
    }
    ApiPendingActions::removeAllPendingActions(); // nothing of the old progress may follow
    LoadGame::reloadGame();
}

void ResetProgressRoute::end()
{
    _scene = nullptr;
    if (const auto callback = std::exchange(_callback, nullptr)) callback();
}

void ResetProgressConfirmationPopUp::create(
    Ref<GameScene> parent, std::function<void()> onYes, std::function<void()> onNo)
{
    MessagePopUp::createPopUp(parent, "ResetProgressConfirmationPopUp",
        {.title = Translation::_("Delete Account"), .onClose = onNo, .onYes = std::move(onYes), .onNo = onNo});
}

}
