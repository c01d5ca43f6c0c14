/*
 * Registers how the shell's scenes, templates and plain messages are laid out, under the names by
 * which they are asked for later. add() hands over functions instead of finished scenes, and has
 * to run before the first load, as it does in startGame. The plain messages share one path: a row
 * of `messages` holds picture, texts and buttons, and its layOut builds the pop-up.
 */
#include "shell/startup/shell_scenes.h"

#include "data/translations/lazy_translation.h"
#include "popups/terms/terms_of_service_pop_up.h"
#include "shell/layouts/global_icons.h"
#include "shell/scenes/info_pop_up.h"
#include "shell/scenes/message_pop_up_layout.h"
#include "shell/startup/first_scene.h"
#include "shell/startup/launcher.h"
#include "shell/startup/loading_scene_layout.h"

namespace quarrytide {

namespace {
// The name is a key and stays untranslated, while the shown texts go through _(). Keep the kind of
// button when you change a row: ResetProgressRoute::run goes on only after Yes, and
// UpdateGameMiniRoute::run opens the store only after Continue.
const MessageDesign messages[] = {
    {.name = "MessagePopUp",
        .picture = "🔭",
        .title = _("The Island"),
        .message = _("It still lies deep in the fog. Soon the tide will carry you over."),
        .continueButton = _("OK")},
    {.name = "NotificationPopUp",
        .picture = "🔔",
        .title = _("Notifications"),
        .message = _("Shall we call you when your workers are free and your harvest is ripe?"),
        .yesButton = _("Yes"),
        .noButton = _("Later")},
    {.name = "InWorkPopUp",
        .picture = "⏳",
        .title = _("In process"),
        .message = _("This is still being worked on. Please look in again a little later."),
        .continueButton = _("OK")},
    {.name = "TransactionProcessingPopUp",
        .picture = "🎁",
        .title = _("Purchase success!"),
        .message = _("Thank you! Your purchase is on its way to the island."),
        .continueButton = _("OK")},
    {.name = "UpdateGamePopUp",
        .picture = "🚢",
        .title = _("Update Game"),
        .message = _("A new version of the game has come in. Update it to play on."),
        .continueButton = _("Update")},
    {.name = "NoInternetPopUp",
        .picture = "📡",
        .title = _("Error"),
        .message = _("No word from the mainland. Check your connection to the internet and try again."),
        .continueButton = _("OK")},
    {.name = "ResetProgressConfirmationPopUp",
        .picture = "🌊",
        .title = _("Delete Account"),
        .message = _("The tide will take your island with all that you have built, for ever. Do you want that?"),
        .yesButton = _("Delete"),
        .noButton = _("Keep it"),
        .isGrave = true},
};
}

void ShellScenes::add()
{
    Scenes::add("Launcher", &Launcher::layOut);
    Template::add("GlobalIconStorage", &layOutGlobalIcons);
    Template::add("prefabs/GlobalIconStorageHolder", &layOutGlobalIconsHolder);
    Scenes::add("Loading", &layOutLoadingScene);
    Scenes::add("InfoPopUp", &layOutInfoPopUp);
    Scenes::add("FirstScene", &FirstScene::layOut);
    Scenes::add("TermsOfServicePopUp", &TermsOfServicePopUp::layOut);
    // The lambda holds a reference to the row, not a copy, so `messages` must live as long as the
    // registered scenes; as a constant of the namespace it does.
    for (const auto& design : messages)
        Scenes::add(design.name, [&design](const Ref<SceneObject>& root) { design.layOut(root); });
}

}
