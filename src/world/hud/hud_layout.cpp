/*
 * Builds the HUD of a world scene and stores references to its parts in the scene's fields. The
 * constructor makes the HUD's object and, beside it, the top panel; build() then adds the widgets.
 * Most of them take the same path: an object at its HudPlace, a counter component on it, the drawn
 * pieces, and connect(), which ties the counter to a button, an icon and the currencies that fly
 * to it. The counters copy scene.tween, so it has to be set before layOutHud() is called.
 */
#include "world/hud/hud_layout.h"

#include "economy/energy/energy_quantity_auto_update.h"
#include "economy/experience/experience_auto_update.h"
#include "economy/orders/orders_quantity_auto_update.h"
#include "economy/rewards/coins_quantity_auto_update.h"
#include "economy/rewards/crystals_quantity_auto_update.h"
#include "engine/ui/panel.h"
#include "events/tournament_views/weekend_tournament_auto_update.h"
#include "features/population/population_auto_update.h"
#include "features/workers/worker_quantity_auto_update.h"
#include "popups/discoveries/discoveries_quantity_auto_update.h"
#include "popups/market/market_quantity_auto_update.h"
#include "popups/travel/travel_quantity_auto_update.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_objectives/daily_objectives_auto_update.h"
#include "shop/piggy_bank/piggy_event_auto_update.h"
#include "shop/sale_icons/sale_icons_list_view.h"
#include "tutorials/widgets/lockable_button.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/feedback/animated_icon.h"
#include "world/feedback/consumable_prize_destination.h"
#include "world/feedback/flying_prizes.h"
#include "world/hud/hud_contents.h"
#include "world/hud/hud_pieces.h"
#include "world/hud/hud_shade.h"
#include "world/hud/hud_surface.h"
#include "world/hud/top_panel.h"
#include "world/remove_tool/remove_item_button.h"
#include "world/task_icons/task_icons_list_view.h"

namespace quarrytide {

namespace {

// The widget that holds the HUD. Once it has faded out, its buttons let taps through to the board.
class HudLayer : public Widget {
public:
    bool shows(Vector2) const override { return alpha > 0; }
};

// Lives only for the length of layOutHud(). What it makes is held by the scene's objects and
// fields, so the add methods can be const: they change the scene through a reference, not the
// builder.
class HudBuilder : HudPieces {
public:
    HudBuilder(const Ref<SceneObject>& root, MergeWorldSceneBase& scene)
        : scene(scene)
        , hud(Place(root, UiScreen::whole()).widget<HudLayer>("HUD")->object())
    {
        hud->addComponent<HudSurface>();
        hud->addComponent<HudContents>();
        // This node belongs to the object that carries the HudLayer, so a tween on it can act on
        // the HUD as a whole.
        scene.uiPanel1 = hud->addComponent<UTweenable>();
        // The top panel is a sibling of the HUD, not its child. It has to exist before build()
        // runs, because connect() and itemDestination() register widgets with it.
        const auto above = SceneObject::create("TopPanel", root);
        scene.topPanel = above->addComponent<TopPanel>();
        scene.topPanel->targetPanel = above->addComponent<Panel>();
    }

    void build()
    {
        addExperience();
        addEnergy();
        addCoins();
        addCrystals();
        addWorkers();
        addPopulation();
        addSettings();
        addTravel();
        scene.removeItemButton = RemoveItemButton::addTo(hud, &scene);
        scene.tasksList = TaskIconsListView::addTo(hud, scene.tween);
        addDailyObjectives();
        addPiggyBank();
        scene.saleIconsListView = SaleIconsListView::addTo(hud);
        addDiscoveries();
        addMarket();
        addOrders();
        // Nothing is drawn at this place. It only gives delivered objects a point to fly to.
        scene.objectDeliveryPrizeDestination =
            itemDestination(addWidget(hud, HudPlace::ObjectDelivery), PaymentCurrency::Item);
        addBattlePassPlace();
        addTournament();
        // The shade goes under the HUD's parent, next to the HUD. The widget passed to it is the
        // HudLayer, found here through its base class.
        HudShade::addTo(hud->parent(), hud->component<Widget>());
    }

private:
    using Destination = Own<ConsumablePrizeDestination>;

    // Rewards in these currencies land on the icon, which pulses, and lift the whole widget above a pop-up.
    Destination connect(const Ref<UIButtonAutoUpdate>& counter, const Ref<GGButton>& button, const Ref<Sprite>& icon,
        std::initializer_list<PaymentCurrency> currencies) const
    {
        // Call this once for a counter, after its icon and button exist: it adds a context to the
        // counter's object and a tween node to the icon's object.
        counter->button = button;
        counter->context = counter->object()->addComponent<RootSubjectContext>();
        counter->tween = scene.tween;
        // The tween node sits on the icon and not on the widget, so a pulse leaves the plate and
        // the amount alone. Whatever is a child of the icon pulses with it.
        counter->tweenNode = icon->object()->addComponent<UTweenable>();
        // With an empty list nothing is registered for lifting, but the counter still gets its
        // button, context and tween. Several callers use it just for that and drop the returned
        // destination.
        for (const PaymentCurrency currency : currencies) scene.topPanel->widgets.set(currency, counter->object());
        return make<ConsumablePrizeDestination>(icon->object(), counter);
    }

    // Items fly as children of their destination. Its scale brings them to about the size that they have on the board.
    Destination itemDestination(const Ref<SceneObject>& widget, PaymentCurrency currency) const
    {
        // The landing is a separate child, so that its scale affects the arriving items and not
        // the widget's own pieces. An item 100 wide is drawn 70 wide while it hangs there.
        const auto landing = SceneObject::create("Landing", widget);
        landing->setLocalScale({0.7f, 0.7f, 1});
        scene.topPanel->widgets.set(currency, widget);
        // No counter is attached here. A caller whose counter belongs to the landing adds it
        // afterwards, as addOrders() does.
        return make<ConsumablePrizeDestination>(landing);
    }

    void addExperience() const
    {
        const auto widget = addWidget(hud, HudPlace::Experience);
        const auto counter = scene.experienceAutoUpdate = widget->addComponent<ExperienceAutoUpdate>();
        counter->vipTimer = widget->addComponent<BackwardTimer>();
        counter->vipTimer->timerLabel = addCaption(at(widget, {48, -36}, {150, 50}), ""); // It hangs under the plate.
        // The text is lowered by 4 because the plate, which is drawn over the caption, covers its
        // upper part.
        counter->vipTimer->timerLabel->object()->move({0, -4});
        const auto plate = at(widget, {34, COUNTER_Y - 4}, {272, 78}).picture(HudArt::counter());
        const auto bar = at(widget, {48, COUNTER_Y}, {212, 46}).bar(Palette::blue);
        counter->progressbarNode = bar->object()->addComponent<UTweenable>();
        counter->tweenExpGUI = scene.tween;
        counter->levelExperience = addEdgedText(at(widget, {50, COUNTER_Y + 1}, {184, 40}), "", 26);
        counter->levelExperience->object()->setName("Amount");

        const auto star = at(widget, {-108, 2}, {124, 124}).picture(HudArt::levelStar());
        // The level is a child of the star, which connect() takes as the icon below, so the number
        // pulses together with the star when experience lands.
        counter->levelsCountLabel = addEdgedText(at(star->object(), {0, -2}, {76, 60}), "", 46);
        counter->levelsCountLabel->object()->setName("Level");

        const auto crown = at(widget, {148, 34}, {48, 48}).picture(Icons::of(Icon::Vip));
        crown->object()->setName("Crown");
        // The layout is also listed in the scene's guiStateLayouts, so the scene can reach it
        // without knowing this widget.
        const auto looks = scene.guiStateLayouts.emplace_back(widget->addComponent<StateLayout>());
        looks->add(UIIconState::Common, {});
        // The crown and the timer belong to the Vip state alone. The label's parent is listed, not
        // the label, so that the caption's background goes with its text. An entry with an empty
        // list, as for Common, means that no piece is special to that state.
        looks->add(UIIconState::Vip, {crown, counter->vipTimer->timerLabel->object()->parent()});
        looks->setState(UIIconState::Common);
        scene.experiencePrizeDestination =
            connect(counter, makeButton(plate, widget), star, {PaymentCurrency::Experience});
    }

    void addEnergy() const
    {
        using Energy = EnergyQuantityAutoUpdate;
        const auto widget = addWidget(hud, HudPlace::Energy);
        const auto counter = scene.energyQuantityAutoUpdate = widget->addComponent<Energy>();
        counter->timerLabel = addCaption(at(widget, {8, -36}, {124, 50}), ""); // It hangs from under the plate.
        counter->timerLabel->object()->move({0, -4});
        const Counter parts = addCounter(widget, Icons::of(Icon::Energy), Tap::OnPlus);
        counter->countLabel = parts.amount;
        counter->energyIcon = parts.icon;
        counter->animatedIcon = AnimatedIcon::addTo(parts.button->object(), 16, -34);
        // Both kinds of energy fly to the same icon and lift the same widget.
        scene.energyPrizeDestination =
            connect(counter, parts.button, parts.icon, {PaymentCurrency::Energy, PaymentCurrency::UnlimitedEnergy});

        // Two independent layouts share this object: one for the timer under the plate, the other
        // for limited or unlimited energy. Each is kept in its own field, since a lookup by type
        // couldn't tell them apart.
        counter->timerLayout = widget->addComponent<StateLayout>();
        counter->timerLayout->add(Energy::TimerState::WithTimer, {counter->timerLabel->object()->parent()});
        counter->timerLayout->add(Energy::TimerState::WithoutTimer, {});

        // The countdown takes the place of the amount on the plate. The two belong to opposite
        // states below, so they don't overlap.
        const auto countdown = addAmount(at(widget, {11, COUNTER_Y + 1}, {114, 44}));
        countdown->object()->setName("Unlimited");
        counter->unlimitedEnergyTimer = widget->addComponent<BackwardTimer>();
        counter->unlimitedEnergyTimer->timerLabel = countdown;
        // A child of the energy icon, so it lies over the icon and follows its pulse.
        const auto infinity = at(parts.icon->object(), {0, -6}, {84, 84}).picture(Icons::of(Icon::UnlimitedEnergy));
        counter->energyStateLayout = widget->addComponent<StateLayout>();
        counter->energyStateLayout->add(Energy::EnergyState::Limited, {parts.amount});
        counter->energyStateLayout->add(Energy::EnergyState::Unlimited, {countdown, infinity});
    }

    void addCoins() const
    {
        const auto widget = addWidget(hud, HudPlace::Coins);
        const auto counter = scene.coinsQuantityAutoUpdate = widget->addComponent<CoinsQuantityAutoUpdate>();
        const Counter parts = addCounter(widget, Icons::of(Icon::Banknotes), Tap::OnPlus);
        counter->coinsLabel = parts.amount;
        // The widget shows banknotes, but the currency that lands here is Coins.
        scene.coinsPrizeDestination = connect(counter, parts.button, parts.icon, {PaymentCurrency::Coins});
    }

    void addCrystals() const
    {
        const auto widget = addWidget(hud, HudPlace::Crystals);
        const auto counter = scene.crystalsQuantityAuto = widget->addComponent<CrystalsQuantityAutoUpdate>();
        const Counter parts = addCounter(widget, Icons::of(Icon::Crystals), Tap::OnPlus);
        counter->crystalsLabel = parts.amount;
        scene.crystalsPrizeDestination = connect(counter, parts.button, parts.icon, {PaymentCurrency::Crystals});
    }

    void addWorkers() const
    {
        const auto widget = addWidget(hud, HudPlace::Workers);
        const auto counter = scene.workerQuantityAutoUpdate = widget->addComponent<WorkerQuantityAutoUpdate>();
        const Counter parts = addCounter(widget, Icons::of(Icon::Worker), Tap::OnPlus);
        counter->workersQuantityLabel = parts.amount;
        counter->workerIcon = parts.icon;
        // Permanent and temporary workers share one counter, so both currencies are registered for
        // this widget.
        scene.workersPrizeDestination =
            connect(counter, parts.button, parts.icon, {PaymentCurrency::Worker, PaymentCurrency::TemporaryWorker});
    }

    void addPopulation() const
    {
        const auto widget = addWidget(hud, HudPlace::Population);
        const auto counter = scene.populationAutoUpdate = widget->addComponent<PopulationAutoUpdate>();
        // Among the counters built by addCounter(), this one alone passes OnPlate; the others have
        // OnPlus.
        const Counter parts = addCounter(widget, Icons::of(Icon::Population), Tap::OnPlate);
        counter->populationQuantityLabel = parts.amount;
        counter->populationIcon = parts.icon;
        scene.populationDestination = connect(counter, parts.button, parts.icon, {PaymentCurrency::Population});
    }

    void addDailyObjectives() const
    {
        const auto widget = addWidget(hud, HudPlace::DailyObjectives);
        const auto counter = scene.dailyObjectivesAutoUpdate = widget->addComponent<DailyObjectivesAutoUpdate>();
        const auto face =
            at(widget, {0, 8}, {108, 108}).picture(HudArt::medallion(Palette::blue, Icons::of(Icon::Objectives)));
        counter->taskCompletedQuantityLabel = addCaption(at(face->object(), {0, -51}, {96, 38}), "");
        counter->taskCompletedQuantityLabel->object()->setName("Amount");
        counter->animatedIcon = AnimatedIcon::addTo(face->object(), 38, 32);

        const auto lock = widget->addComponent<LockableButton>();
        lock->paintableSprites = {face};
        // A padlock and the amount exchange places: the first belongs to the locked state, the
        // second to the unlocked one. The face belongs to neither list, as it is there in both
        // states and is only repainted.
        lock->activeInLockedState = {at(face->object(), {34, 30}, {48, 48}).picture(Icons::of(Icon::Locked))->object()};
        lock->activeInUnlockedState = {counter->taskCompletedQuantityLabel->object()->parent()};
        counter->lockable = lock;
        counter->disableAutoActions = true;
        // No reward flies here, so the currency list is empty and the destination isn't kept.
        connect(counter, makeButton(face), face, {});
    }

    void addPiggyBank() const
    {
        const auto widget = addWidget(hud, HudPlace::PiggyEvent);
        const auto counter = scene.piggyEventAutoUpdate = widget->addComponent<PiggyEventAutoUpdate>();
        const auto face =
            at(widget, {0, 8}, {108, 108}).picture(HudArt::medallion(0x2fb8c8, Icons::of(Icon::PiggyBank)));
        counter->piggyBackwardTimer = widget->addComponent<BackwardTimer>();
        counter->piggyBackwardTimer->timerLabel = addCaption(at(face->object(), {0, -51}, {124, 38}), "");
        counter->piggyBackwardTimer->timerLabel->object()->setName("Time");
        // The tag, the time and the animated icon are all children of the face. It is the icon
        // given to connect(), so they move with its pulse.
        const auto tag = at(face->object(), {32, 36}, {64, 36}).picture(StockArt::barFill(Palette::blue));
        counter->coinsLabel = addEdgedText(at(tag->object(), {0, 1}, {54, 30}), "", 22);
        counter->coinsLabel->object()->setName("Amount");
        counter->animatedIcon = AnimatedIcon::addTo(face->object(), -38, 32);
        scene.piggyEventDestination = connect(counter, makeButton(face), face, {});
        // This comes after connect(), which is where the counter gets its button.
        counter->deactivateButton();
    }

    void addDiscoveries() const
    {
        const auto widget = addWidget(hud, HudPlace::Discoveries);
        const auto counter = scene.discoveriesQuantityAutoUpdate =
            widget->addComponent<DiscoveriesQuantityAutoUpdate>();
        const auto face =
            at(widget, {}, {124, 124}).picture(HudArt::medallion(Palette::blue, Icons::of(Icon::Discoveries)));
        counter->animatedIcon = AnimatedIcon::addTo(widget, 42, 42);

        const auto lock = widget->addComponent<LockableButton>();
        lock->paintableSprites = {face};
        lock->activeInLockedState = {at(face->object(), {38, 36}, {54, 54}).picture(Icons::of(Icon::Locked))->object()};
        counter->lockableContent = lock;
        counter->disableAutoActions = true;
        // The button is made from the face and the whole widget. The animated icon hangs on the
        // widget here, not on the face as in most of the medallions, so it keeps still when the
        // face pulses.
        connect(counter, makeButton(face, widget), face, {});
    }

    void addMarket() const
    {
        const auto widget = addWidget(hud, HudPlace::Market);
        const auto counter = scene.marketQuantityAutoUpdate = widget->addComponent<MarketQuantityAutoUpdate>();
        const auto face =
            at(widget, {0, 4}, {156, 156}).picture(HudArt::medallion(Palette::red, Icons::of(Icon::Market)));
        addCaption(at(face->object(), {0, -64}, {140, 38}), _("Market"));
        counter->animatedIcon = AnimatedIcon::addTo(face->object(), 50, 50);
        // This lock has no padlock picture: the face is its only piece, and the locked state shows
        // in how that is painted.
        counter->lockableButton = widget->addComponent<LockableButton>();
        counter->lockableButton->paintableSprites = {face};
        connect(counter, makeButton(face), face, {});
    }

    void addOrders() const
    {
        const auto widget = addWidget(hud, HudPlace::Orders);
        const auto counter = scene.ordersQuantityAutoUpdate = widget->addComponent<OrdersQuantityAutoUpdate>();
        const auto face =
            at(widget, {0, 4}, {156, 156}).picture(HudArt::medallion(Palette::green, Icons::of(Icon::Orders)));
        addCaption(at(face->object(), {0, -64}, {140, 38}), _("Orders"));
        counter->prizePrefab = FlyingPrizes::of(Icon::Ingredients);
        counter->animatedIcon = AnimatedIcon::addTo(face->object(), 50, 50);
        const auto lock = counter->lockableButton = widget->addComponent<LockableButton>();
        lock->paintableSprites = {face};
        lock->activeInLockedState = {at(face->object(), {48, 44}, {64, 64}).picture(Icons::of(Icon::Locked))->object()};
        // This call wires up the button and the pulse. The destination it returns is dropped,
        // because ingredients use the scaled landing made next.
        connect(counter, makeButton(face), face, {});

        const auto landing = scene.ordersPrizeDestination = itemDestination(widget, PaymentCurrency::Ingredient);
        // The landing object stays the same and the counter is added to it. Without this step the
        // ingredients would have a place to land but no counter tied to it.
        landing->updateDestination(landing->destination(), counter);
    }

    void addTournament() const
    {
        const auto counter = WeekendTournamentAutoUpdate::addTo(addWidget(hud, HudPlace::Tournament));
        scene.tournamentAutoUpdate = counter;
        // The tournament's counter arrives with its button already made, so connect() writes the
        // same button back. The button's object must carry a Sprite, since that serves as the icon
        // that pulses.
        scene.tournamentDestination =
            connect(counter, counter->button, counter->button->object()->component<Sprite>(), {});
    }

    // The running pass brings its own button. Its medallion stands in line with the others at the screen's edge.
    void addBattlePassPlace() const
    {
        // The place is an empty object of no size, moved 76 along x from the widget's origin. It
        // serves both as the spot for the button and as the point where things fly, and has no
        // counter.
        scene.battlePassButtonPlace = at(addWidget(hud, HudPlace::BattlePass), {76, 0}, {}).object("Place");
        scene.battlePassDestination = make<ConsumablePrizeDestination>(scene.battlePassButtonPlace);
    }

    void addSettings() const
    {
        // Settings show no amount and receive no rewards, so there is no counter and no connect().
        // The picture fills the size that HudPlaces gives.
        const Place place = at(addWidget(hud, HudPlace::Settings), {}, HudPlaces::size(HudPlace::Settings));
        scene.settingsButton = makeButton(place.picture(HudArt::medallion(0x7f9cc8, Icons::of(Icon::Settings))));
    }

    void addTravel() const
    {
        const auto widget = addWidget(hud, HudPlace::Travel);
        const auto counter = scene.travelAutoUpdate = widget->addComponent<TravelQuantityAutoUpdate>();
        const auto face = at(widget, {0, 4}, {156, 156}).picture(HudArt::medallion(0x2fb8c8, Icons::of(Icon::Travel)));
        addCaption(at(face->object(), {0, -64}, {140, 38}), _("Travel"));
        const auto lock = widget->addComponent<LockableButton>();
        lock->paintableSprites = {face};
        lock->activeInLockedState = {at(face->object(), {48, 44}, {64, 64}).picture(Icons::of(Icon::Locked))->object()};
        counter->lockableContent = lock;
        counter->disableAutoActions = true;
        // Travel has two targets, as orders do. This one is only for the button and the pulse; the
        // items land on the scaled point below, which also registers the widget for TravelItem.
        connect(counter, makeButton(face), face, {});
        scene.travelItemDestination = itemDestination(widget, PaymentCurrency::TravelItem);
    }

    // Held by reference, so the scene has to outlive the builder.
    MergeWorldSceneBase& scene;
    const Ref<SceneObject> hud;
};

}

// Call it once for a scene: each call builds another HUD under the root and points the scene's
// fields at the new pieces.
void layOutHud(const Ref<SceneObject>& root, MergeWorldSceneBase& scene)
{
    HudBuilder(root, scene).build();
}

}
