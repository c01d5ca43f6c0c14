/*
 * Builds the widget trees of the market row, the prize card and the two daily video pop-ups. Each
 * layOut adds its component to the root and hands it the widgets that must change later. Texts and
 * pictures that depend on the player are left empty or get a stand-by here, and the components
 * fill them in when they are set up. A field that isn't assigned here would be an empty reference
 * when that code uses it.
 */
#include "engine/ui/panel.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_video/daily_video_info_pop_up.h"
#include "shop/daily_video/daily_video_one_row.h"
#include "shop/daily_video/daily_video_pop_up.h"
#include "shop/market/offer_card.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

void DailyVideoOneRow::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<DailyVideoOneRow>();
    const OfferCard card(root, Palette::violet);
    card.addTitle(_("Daily Bonus"));
    // The video icon holds the place until setupSprite puts the picture of the next prize here.
    row->itemSprite = card.picture.picture(Icons::of(Icon::Video));
    row->itemAmount = card.addAmountBelow();
    row->infoButton = card.addInfoButton();
    row->videoButton = card.button.button(_("Watch"), {.color = Palette::violet, .icon = "🎬", .size = 38});
    // This button gets no listener and isn't handed to the row. It only tells the player to wait.
    const auto later = card.button.button(_("Come back later"), {.color = Palette::grey, .size = 26});

    // Two of the four states are enough here, because createRow chooses between Available and
    // Completed alone. Another state would need its own entry first.
    row->buttonLayout = root->addComponent<StateLayout>();
    row->buttonLayout->add(DailyVideoItem::StatusLayout::Available, {row->videoButton});
    row->buttonLayout->add(DailyVideoItem::StatusLayout::Completed, {later});
}

void DailyVideoItem::layOut(Ref<SceneObject> root)
{
    const auto item = root->addComponent<DailyVideoItem>();
    Place whole = Place(root, {}).middle(250, 270);
    whole.widget<Widget>("Room"); // The last prize has no arrow, and takes as much room as the others.
    const auto arrow = whole.right(38, 6).picture(StockArt::arrow());
    const auto plate = whole.picture(StockArt::plate());
    Place face = whole.inset(14);
    // The video icon and the check mark share this spot, so a state may list one of them but not
    // both.
    const Place mark = face.bottom(64);
    item->icon = face.picture(Icons::of(Icon::Gift));
    const auto video = mark.picture(Icons::of(Icon::Video));
    const auto earned = mark.middle(84, 84).picture(StockArt::check());
    item->infoButton = OfferCard::addInfoButton(face.inset(-10).top(54).right(54));

    using enum StatusLayout;
    // The four states recolour the same plate, so no second plate widget is needed.
    const auto colored = [&](unsigned color) { return StateLayoutNode(plate).with(StockArt::plate(color)); };
    constexpr unsigned gold = 0xffd45c, mint = 0xc4ea9c;
    item->layout = root->addComponent<StateLayout>();
    // The icon and the info button are in no state's list, since a prize keeps them whether it is
    // earned or not.
    item->layout->add(Available, {colored(Palette::sand), video, arrow});
    item->layout->add(Completed, {colored(mint), earned, arrow});
    item->layout->add(AvailableLast, {colored(gold), video});
    item->layout->add(CompletedLast, {colored(mint), earned});
}

void DailyVideoPopUp::layOut(Ref<SceneObject> root)
{
    // The title starts empty, and DailyVideoPopUp::init sets the translated one.
    const PopUpFrame frame(root, {1390, 640}, "", Palette::violet);
    const auto popUp = root->addComponent<DailyVideoPopUp>();
    popUp->popUpTile = frame.title;
    // initBonuses makes its five cards from this template.
    popUp->dailyVideoItem = Template(DailyVideoItem::TEMPLATE);

    Place inside = frame.inside;
    inside.top(80).label(_("Watch videos for prizes. Each one is bigger than the last!"));
    Place count = inside.bottom(90).middle(900, 90);
    // initItemsQuantity writes the count here, such as "2/5".
    popUp->itemsQuantity = count.right(340, 16).label(
        "", {.size = 52, .color = CandyLabel::LabelColor::PopUpHighlightColor, .align = TextAlign::Left});
    count.label(_("Watched today:"), {.size = 40, .align = TextAlign::Right});
    // The result isn't used. The call matters for its effect on inside, where the prize table is
    // placed next.
    inside.left(44);
    popUp->dailyVideoItemsTable = inside.object("Prizes")->addComponent<Table>();
    popUp->dailyVideoItemsTable->pivot = Pivot::Center;
    popUp->dailyVideoItemsTable->padding = {3, 0};
}

void DailyVideoInfoPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {900, 440}, "", Palette::violet);
    const auto popUp = root->addComponent<DailyVideoInfoPopUp>();
    popUp->popUpTile = frame.title;
    // One strip supplies the scroll view, its panel and the table, so the three fields below
    // belong together.
    const ListParts list = frame.inside.strip();
    list.view->contentPivot = Pivot::Center;
    popUp->uiScrollView = list.view;
    popUp->uiScrollViewPanel = list.view->panel();
    popUp->table = list.table;
}

}
