#include "shell/startup/update_game_route.h"

#include "backend/config/game_config.h"
#include "data/translations/translation.h"
#include "shell/scenes/message_pop_up.h"

namespace quarrytide {

void UpdateGameMiniRoute::startUpdateRoute(std::function<void()> callback)
{
    const auto route = make<UpdateGameMiniRoute>();
    route->_callback = std::move(callback);
    UpdateGamePopUp::create(
        GameScene::activeScene(), [route] { route->end(); },
        [route] {
            IsPackageInstalled::openStore(GameConfig::PackageId());
            route->end();
        });
}

void UpdateGameMiniRoute::end()
{
    if (const auto callback = std::exchange(_callback, nullptr)) callback();
}

void UpdateGamePopUp::create(Ref<GameScene> parent, std::function<void()> onClose, std::function<void()> onUpdateClick,
    std::function<void(Ref<MessagePopUp>)> callback)
{
    MessagePopUp::createPopUp(parent, "UpdateGamePopUp",
        {.title = Translation::_("Update Game"),
            .onClose = std::move(onClose),
            .onButtonClick = std::move(onUpdateClick)},
        std::move(callback));
}

void NoInternetPopUp::createWithRetry(Ref<GameScene> parent, std::function<void()> onRetry,
    std::function<void()> onClose, std::function<void(Ref<MessagePopUp>)> callback)
{
    MessagePopUp::createPopUp(parent, "NoInternetPopUp",
        {.title = Translation::_("Error"),
            .buttonTitle = Translation::_("Retry"),
            .onClose = std::move(onClose),
            .onButtonClick = std::move(onRetry)},
        std::move(callback));
}

void NoInternetPopUp::createWithCancel(
    Ref<GameScene> parent, std::function<void()> onClose, std::function<void(Ref<MessagePopUp>)> callback)
{
    MessagePopUp::createPopUp(parent, "NoInternetPopUp",
        {.title = Translation::_("Error"),
            .buttonTitle = Translation::_("OK"),
            .onClose = onClose,
            .onButtonClick = onClose},
        std::move(callback));
}

}
