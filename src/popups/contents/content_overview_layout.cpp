/*
 * Builds the pop-up's widgets and stores them in the fields that its other methods fill and act
 * on. The room is cut up step by step: a strip on the left for the producer, then a plate with a
 * heading over the scrolling list. The texts are left empty here, as initInnerPart sets them.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "popups/contents/content_overview_pop_up.h"
#include "popups/item_help/tile_item_viewer.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"

namespace quarrytide {

void ContentOverviewPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1320, 870}, "");
    Place inside = frame.inside;
    const auto popUp = root->addComponent<ContentOverviewPopUp>();
    popUp->titleLabel = frame.title;

    Place producer = inside.left(420, 24);
    popUp->openButton = producer.bottom(120, 8).middle(360, 120).button("");
    popUp->openButton->object()->setName("OpenButton");
    popUp->openButton->object()->addComponent<Beckoning>();
    popUp->questionLabel = producer.bottom(116).label("", {.size = 38});
    producer = Showcase::meadow.addTo(producer);
    popUp->tileItemViewer = TileItemViewer::addTo(producer);
    popUp->prizesViewer = CurrencyPrizesViewer::addTo(producer);

    Place contents = inside.plate(0xecd0a0);
    Place heading = contents.top(76);
    popUp->chestInfo = heading.right(90).middle(76, 76).roundButton(StockArt::info());
    popUp->chestInfo->object()->setName("ChestInfo");
    popUp->chestInfo->object()->setActive(false);
    // As much is cut off on the left as for the button on the right, so what remains for the label
    // lies in the middle.
    heading.left(90);
    popUp->contentLabel = heading.label("", {.size = 40});

    const ListParts list = contents.list();
    popUp->uiScrollView = list.view;
    popUp->table = list.table;
    popUp->table->padding = {4, 4};
}

}
