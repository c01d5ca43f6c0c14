/*
 * Shows a page's address when no browser has opened it. The layout knows only the sentence with
 * its placeholder; create() fills in the address and passes the result as the message, which
 * replaces the text of the design.
 */
#include "shell/messages/no_browser_pop_up.h"

#include "data/translations/translation.h"
#include "shell/messages/message_pop_up.h"
#include "shell/messages/message_pop_up_layout.h"
#include "world/art/hud/message_art.h"

namespace quarrytide {

namespace {
// The layout and create() share this key, so the design and the finished text can't drift apart.
constexpr TranslationKey message = _("No browser could be opened. The page has this address: {address}");
}

void NoBrowserPopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Builder,
        .tone = MessageTone::Worried,
        .picture = MessageArt::lighthouse(),
        .title = _("No browser"),
        .message = message,
        .continueButton = _("OK"),
    };
    design.layOut(root);
}

void NoBrowserPopUp::create(std::string address)
{
    MessagePopUp::createPopUp(
        GameScene::activeScene(), SCENE, {.message = Translation::_(message, {{"address", address}})});
}

}
