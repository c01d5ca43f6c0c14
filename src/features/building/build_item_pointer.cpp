/*
 * Shows and updates the card above a site that waits for a worker. showAbove() picks the template
 * with one or two buttons, wires the bonus button, shows the card and then sets its time. Since it
 * may be called again for a card that is already up, its steps are made to be repeatable.
 */
#include "features/building/build_item_pointer.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell.h"
#include "board/view/pointer_button_click_handler.h"
#include "data/translations/translation.h"
#include "engine/ui/sprite.h"
#include "features/bonus_worker/bonus_worker_extension.h"
#include "shell/widgets/candy_button.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/composition/world_icon_storage.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

void BuildItemPointer::showAbove(
    CellContentRenderer& view, int64_t duration, std::function<void(MergePoint)> sendBonusWorker)
{
    const BonusWorkerExtension& bonusWorkers = BonusWorkerExtension::of(*view.gameRunner);
    // Without a helper the card falls back to the template with a single button.
    const auto helper = bonusWorkers.canUseSendBonusWorker() ? bonusWorkers.getBonusWorkers() : nullptr;
    const auto pointer =
        view.createOrGetPointer<BuildItemPointer>(helper ? CellPointerType::BuildBoth : CellPointerType::Build, false);

    if (helper) {
        // A card that is already active has its handler. Subscribing again would send the worker
        // twice for one tap, so this check must also stay ahead of showPointer().
        if (!view.isActivePointer(pointer))
            pointer->onBonusClick.subscribe(pointer->context(), std::move(sendBonusWorker));
        // A helper with 60000 ms of working time finishes a job of 45000, but is merely sent to
        // one of 90000.
        const bool finishes = BonusWorkerExtension::workingTimeOf(*helper->content()) >= duration;
        pointer->setBonusWorkerButtonText(finishes ? Translation::_("Finish") : Translation::_("Send"));
    }
    view.showPointer(pointer);
    pointer->setTimer(duration);
}

void BuildItemPointer::init(Ref<ISubjectContext> context, Ref<CellContentRenderer> parent, const ItemPointerInfo& info)
{
    ItemPointer::init(context, parent, info);
    if (const auto* worker = gameRunner()->worldIconStorage->getUiElementStorage(PaymentCurrency::Worker))
        buttonBuild->rightIconPlace->picture = worker->sprite;
    // The template with one button has no such handler.
    if (bonusWorkerButtonClickHandler)
        bonusWorkerButtonClickHandler->onClick.AddListener(this, &BuildItemPointer::onBonusWorkerClick);
}

void BuildItemPointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    for (const auto& button : {buttonBuild, buttonBonusWorker}) {
        if (!button) continue;
        // Caption and icon get separate depths, so the picture lies over the text where they meet.
        setPartDepth(button->label, basicDepth + 3);
        setPartDepth(button->rightIconPlace, basicDepth + 4);
    }
    setPartDepth(centeredTimer, basicDepth);
}

void BuildItemPointer::setTimer(int64_t duration)
{
    // The saved value starts at -1, so the first real duration is shown; a repeat of the same one
    // leaves the text alone.
    if (std::exchange(savedDuration, duration) != duration)
        centeredTimer->showCenteredTime(duration, TimeFormatType::FullDigits);
}

void BuildItemPointer::setBonusWorkerButtonText(const std::string& text)
{
    if (buttonBonusWorker) buttonBonusWorker->setButtonText(text);
}

}
