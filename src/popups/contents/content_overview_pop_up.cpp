/*
 * Lets one content pop-up open at a time and fills it. createPopUp keeps the task of the last
 * showing, and isActive reads it to turn down a further one. The params must be stored by init
 * before initInnerPart or launchFlyAnimation runs, since both read them from the pop-up.
 */
#include "popups/contents/content_overview_pop_up.h"

#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/table.h"
#include "popups/item_help/tile_item_viewer.h"
#include "popups/pieces/card_page.h"
#include "popups/pieces/required_item.h"
#include "shell/widgets/candy_button.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

namespace {
PerRun<Task<bool>> lastOverview;
}

bool ContentOverviewPopUp::isActive()
{
    return *lastOverview && !lastOverview->done();
}

Task<bool> ContentOverviewPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<ContentOverviewPopUp> callback)
{
    // A refusal answers false at once and leaves the stored task alone, so the pop-up that is up
    // still counts as active.
    if (isActive()) return finishedTask(false);
    return *lastOverview = show<ContentOverviewPopUp>(parent, initThen(callback, params));
}

void ContentOverviewPopUp::init(Params params)
{
    currentParams = std::move(params);
}

void ContentOverviewPopUp::initInnerPart(const std::vector<const MergeItem*>& items, OrderStatus orderStatus)
{
    openButton->setButtonText(currentParams.buttonText);
    questionLabel->setText(currentParams.questionText);
    contentLabel->setText(currentParams.contentText);
    titleLabel->setText(currentParams.titleText);
    tileItemViewer->init(currentParams.itemSize);

    // The rows of an earlier call go first, or the new ones would join them.
    table->object()->destroyChildren();
    RequiredItem::InstantiateItems(table->object(), items, orderStatus);
    CardPage{{uiScrollView, table}, 4, 0.95f, 1.7f}.arrange();
}

void ContentOverviewPopUp::setSprite(const Own<Picture>& sprite)
{
    tileItemViewer->setSprite(sprite);
}

Task<> ContentOverviewPopUp::launchFlyAnimation(const TransactionBenefit& benefit)
{
    return prizesViewer->showFlyAnimationAndHide(
        benefit, *currentParams.worldIconStorage, DestinationPositions::Default);
}

}
