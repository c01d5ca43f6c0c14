/*
 * Connects an icon to its sale. created() passes the button's clicks on to signalOnClick, and
 * init() then gives that signal a listener and starts the countdown. At the end of the countdown
 * the icon doesn't remove itself but has SaleManager update the sale buttons.
 */
#include "shop/sale_icons/sale_icon.h"

#include "data/translations/translation.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"
#include "shop/sale_icons/sale_icon_animation.h"
#include "shop/sales/sale_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void SaleIcon::attachListener()
{
    if (!button) return logException("button is null");
    button->signalOnClick.AddListener(signalOnClick);
}

// Meant for one call per icon, since each call adds another listener and a second tap result.
void SaleIcon::init(const Own<Sale>& sale)
{
    if (!sale->info) return logException("saleInfo is null");
    // The lambda holds the sale, but looks up the scene only at the tap.
    signalOnClick.AddListener(
        this, [sale] { sale->info->createPopUp(as<MergeWorldSceneBase>(GameScene::activeScene()), sale, {}); });

    // A countdown that is over already reports that as it starts. Hearing it would rebuild the icons without end.
    timerScript->startTimer(sale->endTime);
    timerScript->signalOnTimeUp.subscribe(object()->getOrAddComponent<RootSubjectContext>(), [this] {
        if (exists()) onTimeUp();
    });
    // Set after the timer's start, so that this text is the last one written here.
    if (sale->isExpired()) timerScript->timerLabel->setText(Translation::_("Last Chance"));
    tryInitAnimation();
}

void SaleIcon::onTimeUp()
{
    SaleManager::updateSaleButtons();
}

void SaleIcon::tryInitAnimation() const
{
    if (iconAnimation) iconAnimation->runAnimation();
}

}
