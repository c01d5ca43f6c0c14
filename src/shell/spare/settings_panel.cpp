/*
 * Swaps a button for a panel and back by shrinking one while the other grows. isOpened changes as
 * soon as a move begins, whereas both buttons stay disabled until it ends and the callback enables
 * the one that is needed next.
 */
#include "shell/spare/settings_panel.h"

#include "shell/tween/tweenable.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

void SettingsPanel::start()
{
    if (hiddenPart) {
        hiddenPart->setAlphaWidget(0);
        closeButton->signalOnClick.AddListener(this, &SettingsPanel::hideSettingsPanel);
        openButton->signalOnClick.AddListener(this, &SettingsPanel::showOpenSettingPanel);
    }
    if (quitButton) quitButton->signalOnClick.AddListener(signalLeaveLevelClick);
}

void SettingsPanel::showOpenSettingPanel()
{
    if (!hiddenPart || isOpened) return;
    isOpened = true;
    // A call from code can come while the panel is still collapsing, and the old shrinking would
    // then work against the growing.
    tween->stopAllActions(hiddenPart);
    hiddenPart->setAlphaWidget(1);
    // start() hides the panel by its alpha alone, so the scale has to be set to zero here for the
    // panel to grow.
    hiddenPart->setScale({0, 0});
    hiddenPart->object()->setActive(true);
    swap(openButtonTweenable, hiddenPart, [self = Ref(this)] {
        if (self) self->closeButton->setEnabled(true);
    });
}

void SettingsPanel::hideSettingsPanel()
{
    if (!hiddenPart || !isOpened) return;
    isOpened = false;
    swap(hiddenPart, openButtonTweenable, [self = Ref(this)] {
        // A block that was set during the move still counts.
        if (self) self->openButton->setEnabled(self->blocked == 0);
    });
}

void SettingsPanel::swap(
    const Ref<UTweenable>& leaving, const Ref<UTweenable>& coming, std::function<void()> atTheEnd) const
{
    using Tween = UTweenAction;
    closeButton->setEnabled(false);
    openButton->setEnabled(false);
    // The leaving part shrinks from 0 to 0.4 s and the coming one grows from 0.3 to 0.7 s, so they
    // overlap for 0.1 s.
    tween->runAction(coming,
        Tween::DelayTime(0.3f)
            ->then(Tween::Ease(Easing::EaseOutBack(), Tween::ScaleTo(0.4f, 1)))
            ->then(Tween::CallFunc(std::move(atTheEnd))));
    tween->runAction(leaving, Tween::Ease(Easing::EaseInBack(), Tween::ScaleTo(0.4f, 0)));
}

void SettingsPanel::blockPanel()
{
    ++blocked;
    openButton->setEnabled(false);
}

void SettingsPanel::unBlockPanel()
{
    // The count stops at zero, so a surplus lift can't cancel a later block. Two blocks need two
    // lifts.
    if (blocked > 0) --blocked;
    if (blocked == 0) openButton->setEnabled(true);
}

}
