/*
 * Builds the orders pop-up: two tabs, a page with the heroes' strip, the hero, the order and its
 * buttons, and a page for the stock. layOut adds the component, its context and templates, and
 * OrdersLayout fills the component's fields while it places the widgets. Three state layouts then
 * decide what is visible: tabsLayout switches the pages, heroesStatus the mark on the orders tab,
 * and buttonLayout the words, clock and buttons of an order. A state lists existing widgets, so
 * these are made before it.
 */
#include "engine/ui/grid.h"
#include "engine/ui/panel.h"
#include "popups/orders/orders_pop_up.h"
#include "popups/pieces/ingredient_item.h"
#include "popups/pieces/required_item.h"
#include "popups/pieces/reward_item.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/orders_art.h"
#include "world/art/hud/shop_art.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

namespace {

// The same room on an object of its own, so that a state can show and hide all that is put there.
Place ordersGroup(const Place& place, const std::string& name)
{
    return HudPieces::at(place.object(name), {}, {place.area.width, place.area.height});
}

// Needed only while the pop-up is built. Its members hold widgets that one step makes and a later
// step lists in a state.
class OrdersLayout {
public:
    explicit OrdersLayout(OrdersPopUp& popUp)
        : popUp(popUp)
    {
    }

    void build(Place inside)
    {
        // Cut off first, so that the shelf and both pages get only the room below the tabs.
        const Place tabs = inside.top(84, -4).middle(800, 84);
        inside.picture(ShopArt::shelf());
        // Must come before the states below, because it sets refreshRoom through addFoot.
        const auto heroPage = addHeroPage(ordersGroup(inside, "HeroPage"));
        const auto stockPage = addStockPage(ordersGroup(inside, "StockPage"));
        const auto noHeroes =
            addNote(inside, "NoHeroes", Icon::Orders, _("Merge a hero's belongings, and the hero will bring orders."));

        const auto onOrders = addTab(popUp.orderButton, tabs.column(0, 2, 8), "OrdersTab", Icon::Orders, _("Orders"));
        const auto onStock =
            addTab(popUp.ingredientButton, tabs.column(1, 2, 8), "IngredientsTab", Icon::Ingredients, _("Ingredients"));
        addStatusMarks(HudPieces::at(popUp.orderButton->object(), {172, 30}, {54, 54}));

        popUp.tabsLayout = addStates();
        // A board without heroes keeps the orders tab selected and shows the note in place of a
        // page.
        popUp.tabsLayout->add(OrdersTabs::None, {onOrders, noHeroes});
        popUp.tabsLayout->add(OrdersTabs::Orders, {onOrders, heroPage});
        // Differs from Orders only by the refresh room. The button inside it belongs to
        // buttonLayout, so it is seen only when both layouts show their part.
        popUp.tabsLayout->add(OrdersTabs::OrdersWithRewardButton, {onOrders, heroPage, refreshRoom});
        popUp.tabsLayout->add(OrdersTabs::Ingredients, {onStock, stockPage});
    }

private:
    // Each call adds another layout to the same object, and each switches only the widgets it
    // lists.
    Ref<StateLayout> addStates() const { return popUp.object()->addComponent<StateLayout>(); }

    // Returns what the tab shows only while it is selected.
    static Ref<Sprite> addTab(
        Ref<GGButton>& button, const Place& place, const std::string& name, Icon icon, TranslationKey caption)
    {
        // The button lies on the unselected look, which is always there. The selected look covers
        // it, and the icon and caption come last so that they stay on top of both.
        const auto body = place.picture(ShopArt::tab(false));
        button = HudPieces::makeButton(body);
        button->button()->pressedScale = 1;
        body->object()->setName(name);

        const auto selected = Place::within(body).picture(ShopArt::tab(true));
        Place face = Place::within(body).inset(30, 6);
        face.top(8);
        face.left(64, 2).picture(Icons::of(icon));
        face.label(caption, {.size = 38});
        return selected;
    }

    void addStatusMarks(const Place& corner) const
    {
        popUp.heroesStatus = addStates();
        // An empty list: in this state neither mark shows.
        popUp.heroesStatus->add(OrderStatus::Clear, {});
        popUp.heroesStatus->add(OrderStatus::UnSufficiently, {corner.picture(HudArt::attention())});
        popUp.heroesStatus->add(OrderStatus::Sufficiently, {corner.picture(OrdersArt::done())});
        // updateHeroTab returns before it sets a status when there is no order, so the marks need
        // a state from the start.
        popUp.heroesStatus->setState(OrderStatus::Clear);
    }

    static Ref<SceneObject> addNote(const Place& place, const std::string& name, Icon icon, TranslationKey text)
    {
        Place note = ordersGroup(place.middle(660, 430), name);
        Place card = note.plate(Palette::cream).inset(24, 16);
        const Place sign = card.top(220, 8).middle(210, 210);
        // The negative inset makes the glow larger than the icon: 210 + 2 * 40 = 290.
        sign.inset(-40).picture(StockArt::glow(0xffdf8a));
        sign.picture(Icons::of(icon))->object()->addComponent<Floating>();
        card.label(text, {.size = 38});
        // The group's own object, so that hiding it hides the card, the sign and the text
        // together.
        return note.parent;
    }

    // ---- The hero's page ----

    Ref<SceneObject> addHeroPage(Place page)
    {
        // The strip is taken before the inset below, so it keeps the page's height while the rest
        // loses 20 above and below.
        addStrip(page.left(196).inset(8, 5));
        page.right(22);
        page = page.inset(0, 20);
        // Taken before the stall and the sheet, so that the foot runs under both of them.
        const Place foot = page.bottom(116, 16);
        addStall(page.left(380, 4));
        addSheet(page);
        // Comes after addSheet, because the states made there list the order, its headings and the
        // rest group.
        addFoot(foot);
        return page.parent;
    }

    void addStrip(const Place& place) const
    {
        const ListParts strip = place.list();
        strip.table->padding = {};
        popUp.heroesTable = strip.table;
        popUp.heroesScrollView = strip.view;
        popUp.heroesPanel = strip.view->panel();
    }

    void addStall(Place stall) const
    {
        stall.picture(OrdersArt::stall());
        const Place sign = stall.bottom(OrdersArt::SIGN_HEIGHT);
        // The sign's strip is already cut off, so the hero stands above it.
        popUp.mainHero = stall.bottom(380).middle(400, 400).widget<Sprite>("MainHero");
        popUp.mainHero->fixedAspect = true;
        popUp.heroName = HudPieces::addEdgedText(sign.inset(24, 12), "", 38);
        popUp.heroName->object()->setName("HeroName");
    }

    // The hero speaks the order: what to bring above, and what it pays below.
    void addSheet(Place sheet)
    {
        sheet.picture(OrdersArt::speech());
        // Leaves the bubble's tip free, so that no text runs into it.
        sheet.left(OrdersArt::SPEECH_TIP);
        sheet = sheet.inset(24, 18);

        Place words = ordersGroup(sheet, "Order");
        order = words.parent;
        const Place heading = words.top(60, 6);
        // The three headings share one place. Each state that shows the order lists exactly one of
        // them.
        asking = heading.label(_("Please bring me:"), {.size = 40});
        working = heading.label(_("I'm working on it!"), {.size = 40});
        thanking = heading.label(_("All done, thank you!"), {.size = 40});
        popUp.requiredProductContainer = addRow(words.top(RequiredItem::SIZE.y), "Required", RequiredItem::SIZE.x + 22);

        const Place tray = words.bottom(170).plate(0xffe08a);
        HudPieces::addCaption(HudPieces::at(tray.parent, {0, 88}, {210, 46}), _("Reward"))->uilabel()->style.size = 28;
        popUp.rewardContainer = addRow(HudPieces::at(tray.parent, {0, -16}, {}), "Rewards", RewardItem::SIZE.x + 6);

        // Covers the same room as the order. InBlur shows this group, and the other states show
        // the order.
        Place rest = ordersGroup(sheet, "Rest");
        resting = rest.parent;
        rest = rest.inset(20, 40);
        rest.top(210, 16).middle(200, 200).picture(Icons::of(Icon::Timer))->object()->addComponent<Floating>();
        rest.label(_("I'm taking a short break. My next order comes soon!"), {.size = 40});
    }

    static Ref<Grid> addRow(const Place& place, const std::string& name, float pitch)
    {
        const auto grid = place.object(name)->addComponent<Grid>();
        grid->cellWidth = pitch;
        grid->pivot = Pivot::Center;
        return grid;
    }

    // The clock of a running order takes the place of the button that started it, so that a second tap buys nothing.
    void addFoot(Place foot)
    {
        const Place left = foot.left(300), right = foot.right(300), middle = foot.middle(380, foot.area.height);
        // There is one clock for two places. It is wrapped as a node, so that each state can also
        // say where it stands.
        const StateLayoutNode clock = addClock(left.middle(280, 88));
        const auto execute = popUp.executeButton = middle.button(OrdersPopUp::execute_button_name, {.size = 52});
        execute->object()->setName("Execute");
        const auto speedUp = popUp.speedUpButton = right.crystalsButton();
        speedUp->object()->setName("SpeedUp");
        HudPieces::addCaption(HudPieces::at(speedUp->object(), {0, 58}, {190, 38}), _("Speed up"));
        // Shares its place with the paid button. InProgress lists one and CompleteNowFree the
        // other, so they don't show together.
        const auto free = popUp.speedUpFreeButton = right.button(OrdersPopUp::free_button_name);
        HudPieces::addCaption(HudPieces::at(free->object(), {0, 58}, {190, 38}), _("Speed up"));

        // The room is an object of its own because tabsLayout switches it, while buttonLayout
        // switches the button inside.
        const Place room = ordersGroup(right.middle(260, 100), "RefreshRoom");
        refreshRoom = room.parent;
        const auto refresh = popUp.refreshRecipeVideoButton =
            room.button(_("Refresh"), {.color = Palette::violet, .size = 38});
        const auto video = HudPieces::at(refresh->object(), {128, 46}, {60, 60}).picture(Icons::of(Icon::Video));
        for (const auto& button : {speedUp, free, refresh}) HudPieces::takePressesOnPictures(button->background);

        using enum OrderStatus;
        // The same clock stands on the left as the duration of an order not yet started, and in
        // the middle as the countdown.
        const StateLayoutNode duration = clock.at(left.area.centre()), countdown = clock.at(middle.area.centre());
        popUp.buttonLayout = addStates();
        popUp.buttonLayout->add(WithQuantity, {order, asking, duration, execute, refresh});
        popUp.buttonLayout->add(UnSufficiently, {order, asking, duration, execute, refresh, video});
        popUp.buttonLayout->add(InProgress, {order, working, countdown, speedUp});
        popUp.buttonLayout->add(CompleteNowFree, {order, working, countdown, free});
        // A finished order has no time to show, so the clock is left out and the execute button
        // returns to collect it.
        popUp.buttonLayout->add(Sufficiently, {order, thanking, execute});
        popUp.buttonLayout->add(InBlur, {resting, countdown});
    }

    Ref<SceneObject> addClock(const Place& place) const
    {
        Place clock = ordersGroup(place, "Clock");
        clock.picture(HudArt::counter());
        clock.left(70).middle(92, 92).picture(Icons::of(Icon::Timer));
        // Trims the counter's right end, and the next line its lower edge, before the label takes
        // what is left.
        clock.right(22);
        clock.bottom(10);
        // The timer sits on the pop-up and not on the clock, which the states show and hide.
        popUp.timer = popUp.object()->addComponent<BackwardTimer>();
        popUp.timer->timerLabel = clock.label("", {.size = 40});
        return clock.parent;
    }

    // ---- The page of the ingredients ----

    Ref<SceneObject> addStockPage(const Place& page) const
    {
        const ListParts list = page.inset(12, 14).list();
        list.table->padding = {14, 8};
        popUp.ingredientTable = list.table;
        popUp.ingredientScrollView = list.view;
        // Not part of a state layout: updateIngredientsRows switches it by whether the stock is
        // empty.
        popUp.emptyStockNote = addNote(
            page, "EmptyStock", Icon::Ingredients, _("Harvest your fields and tap the crops to store them here."));
        return page.parent;
    }

    OrdersPopUp& popUp;
    Ref<SceneObject> order, resting, refreshRoom;
    Ref<CandyLabel> asking, working, thanking;
};

}

void OrdersPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1400, 930}, _("Orders"), Palette::green);
    frame.holder->object()->move({0, -52}); // The crystals at the top of the screen stay in sight.
    const auto popUp = root->addComponent<OrdersPopUp>();
    // Must be set before init, which ties its subscriptions to this context.
    popUp->context = root->addComponent<RootSubjectContext>();
    popUp->ingredientItem = Template(IngredientItem::TEMPLATE);
    popUp->rewardItem = Template(RewardItem::TEMPLATE);
    popUp->requiredItem = Template(RequiredItem::TEMPLATE);
    // The negative inset widens the room by 8 on each side and by 6 above and below.
    OrdersLayout(*popUp).build(frame.inside.inset(-8, -6));
}

}
