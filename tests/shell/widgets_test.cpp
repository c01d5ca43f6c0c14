/*
 * Lays out widgets under one root, moves the game's clock with step() and wait(), and sends in
 * taps, scrolls and keys to see how buttons, prices, states, counters, sounds, icons and time
 * texts respond. Several widgets take values before their start and apply them with the first
 * step(), so the order of setters and step() is part of what is checked. Effects are read through
 * heard(), while music is followed through the one AudioSource in the scene. Counters are driven
 * through a subclass that records the amounts it is told to show.
 */
#include "app/game_scenes.h"
#include "data/loading/load_template_from_file.h"
#include "data/storage/key_value.h"
#include "engine/device/haptics.h"
#include "kit/game_test.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/place.h"
#include "shell/spare/button_checkbox.h"
#include "shell/spare/check_box.h"
#include "shell/spare/checkbox_group.h"
#include "shell/tools/device_input.h"
#include "shell/tools/sound_manager.h"
#include "shell/tools/time_format.h"
#include "shell/widgets/consumable_auto_update.h"
#include "shell/widgets/icon_storages.h"
#include "shell/widgets/state_layout.h"

#include <gtest/gtest-spi.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Widgets : public GameTest {
protected:
    Widgets()
    {
        root->addComponent<Camera>();
        root->addComponent<Panel>();
    }
    static std::vector<std::string> heard()
    {
        std::vector<std::string> clips;
        for (const auto& sound : Audio::takePlayed()) clips.push_back(sound.clip);
        return clips;
    }
    Ref<SceneObject> root = SceneObject::create("Root");
    // Built from root, so it has to be declared after it.
    Place place{root, {-200, -60, 400, 120}};
};

// ---- Buttons and labels ---------------------------------------------------------------------------------------------

TEST_F(Widgets, AButtonTellsOfItsClickOnceWithSoundAndTouch)
{
    int clicks = 0;
    const auto button = place.button("Go");
    button->signalOnClick.AddUnownedListener([&] { ++clicks; });
    step();
    tap(button->object());
    EXPECT_EQ(clicks, 1);
    EXPECT_THAT(heard(), ElementsAre("SoundButtonClick"));
    EXPECT_THAT(Haptics::current().takeCalls(), testing::SizeIs(1));

    button->setEnabled(false);
    button->button()->onClick.RemoveAllListeners();
    EXPECT_FALSE(button->isEnabled());
}

TEST_F(Widgets, TextsFromCodeWinOverTheLayouts)
{
    const auto button = place.button("Go");
    const auto early = place.label("Layout"), late = place.label("Layout");
    // Only this label gets a text before the start. step() must not put the layout's text over it,
    // while the other label keeps the layout's.
    early->setText("Code");
    step();
    EXPECT_EQ(early->text(), "Code");
    EXPECT_EQ(late->text(), "Layout");
    EXPECT_EQ(button->buttonText(), "Go");

    button->setButtonText("Stop");
    // Turning the object off and on must not bring "Go" back.
    button->object()->setActive(false);
    button->object()->setActive(true);
    EXPECT_EQ(button->buttonText(), "Stop");
}

TEST_F(Widgets, AmountsWaitForTheStartAndTakeTheIconAlong)
{
    const auto price = place.coinsButton();
    // Before the start an amount is only remembered. The label stays empty until step() and then
    // shows the last one, grouped as "12 500".
    price->setCoinsQuantity(7);
    price->setCoinsQuantity(12500);
    EXPECT_EQ(price->label->text, "");
    step();
    EXPECT_EQ(price->label->text, "12 500");
    const float wide = price->leftIconPlace->object()->localPosition().x;

    // A shorter amount draws the left icon inwards, so its x grows.
    price->setCoinsQuantity(5);
    EXPECT_GT(price->leftIconPlace->object()->localPosition().x, wide);
    price->setCoinsQuantity(0);
    EXPECT_EQ(price->label->text, "Free");
    // On this button the amount owns the label: a text from code changes nothing, and buttonText()
    // doesn't return it.
    price->setButtonText("Buy");
    EXPECT_EQ(price->label->text, "Free");
    EXPECT_EQ(price->buttonText(), "");
}

TEST_F(Widgets, APriceIsPaidOnlyByAPressAfterThePlayerHasSeenItWhereItIs)
{
    // Six rows of height 100 don't fit into a list of height 400, so there is something to scroll.
    const ListParts list = Place(root, {-200, -200, 400, 400}).list();
    std::vector<Ref<CandyButton>> rows;
    for (int i = 0; i < 6; ++i) rows.push_back(Place(list.table->object(), {-150, -50, 300, 100}).coinsButton());
    const auto price = rows[2];
    int payments = 0;
    price->signalOnClick.AddUnownedListener([&] { ++payments; });
    price->setCoinsQuantity(5);
    const auto click = [&] {
        tap(Spot(price->object()).point);
        // Returns the payments of this tap and sets the count back to 0 for the next one.
        return std::exchange(payments, 0);
    };

    // The cases run in order on the same price, each starting from what the last one left, so the
    // amount goes 5, 4, 0 and 5 again. isNews means that the first tap after the change must not
    // pay. Moves made by the game are news, the player's own scrolling isn't; a lower price isn't
    // news, but a price on something that was free is.
    const struct {
        const char* what;
        std::function<void()> happens;
        bool isNews;
    } cases[] = {
        {"it comes", [&] { list.refresh(); }, true},
        {"it moves", [&] { list.table->object()->parent()->parent()->move({30, 0}); }, true},
        {"the game scrolls its list", [&] { list.view->moveRelative({0, 60}); }, true},
        {"the player scrolls its list", [&] { scroll(Spot(price->object()).point, -1); }, false},
        {"it is hidden for a moment",
            [&] {
                price->object()->setActive(false);
                price->object()->setActive(true);
            },
            true},
        {"it falls", [&] { price->setCoinsQuantity(4); }, false},
        {"it becomes free", [&] { price->setCoinsQuantity(0); }, false},
        {"it was free", [&] { price->setCoinsQuantity(5); }, true},
        {"it breathes", [&] { price->object()->addComponent<Floating>()->height = 4; }, false},
    };
    for (const auto& [what, happens, isNews] : cases) {
        SCOPED_TRACE(what);
        happens();
        // After 0.4 s a tap on a changed price is still too early: it neither pays nor makes a
        // sound. Another 0.2 s later the next tap pays once.
        wait(0.4);
        // Drops the sounds made so far, so that the next heard() tells of this tap alone.
        heard();
        EXPECT_EQ(click(), isNews ? 0 : 1);
        EXPECT_EQ(heard().empty(), isNews);
        wait(0.2);
        EXPECT_EQ(click(), 1);
    }

    price->treatAsNew();
    // The moment the press begins decides: the finger is lifted a full second later, and still
    // nothing is paid.
    press(Spot(price->object()).point);
    wait(1);
    letGo();
    EXPECT_EQ(payments, 0) << "He has pressed too early";

    // The height of 4 above was small enough for the price to take taps. With 200 it never does,
    // so readPrice() reports a failure, which is what the test expects.
    price->object()->component<Floating>()->height = 200; // From now on it never rests.
    price->treatAsNew();
    EXPECT_NONFATAL_FAILURE(readPrice(price->object()), "takes no click");
}

TEST_F(Widgets, OneOfAGroupIsChecked)
{
    std::vector<Ref<ButtonCheckbox>> boxes;
    int changes = 0;
    const auto holder = SceneObject::create("Group");
    // The holder stays inactive until the boxes and the group have their fields, so that they come
    // up fully wired.
    holder->setActive(false);
    holder->setParent(root);
    for (int i = 0; i < 3; ++i) {
        const auto button = Place(holder, {-300 + 200.0f * static_cast<float>(i), 0, 150, 90}).button("Tab");
        const auto box = button->object()->addComponent<ButtonCheckbox>();
        box->button = button;
        box->checkboxObject = SceneObject::create("Mark", button->object());
        boxes.push_back(box);
    }
    const auto group = holder->addComponent<CheckboxGroup>();
    group->checkboxes = boxes;
    group->signalOnChanged.AddUnownedListener([&] { ++changes; });
    holder->setActive(true);
    step();
    EXPECT_EQ(group->checkedButton(), 0);
    EXPECT_TRUE(boxes[0]->checkboxObject->active());

    tap(boxes[2]->object());
    tap(boxes[2]->object());
    // The listener was added before the group became active, so the 2 covers its start and both
    // taps together.
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(group->checkedButton(), 2);
    EXPECT_FALSE(boxes[0]->isChecked());
    EXPECT_FALSE(boxes[0]->checkboxObject->active());
}

// ---- States ---------------------------------------------------------------------------------------------------------

enum class Look { Day, Night, Missing };

TEST_F(Widgets, AStateShowsItsObjectsAndHidesThoseOfOthers)
{
    // sky belongs to both states, with different settings in each. tree belongs to none, so a
    // change of state leaves it alone.
    const auto sun = place.label("Sun"), moon = place.label("Moon"), sky = place.label("Sky"), tree = place.label("");
    const auto states = root->addComponent<StateLayout>();
    states->add(Look::Day, {sun, StateLayoutNode(sky).at({5, 0}).sized(70, 20)});
    states->add(Look::Night, {moon, StateLayoutNode(sky).at({0, 9})});
    states->rebuildCache();
    // A state chosen before the start is remembered, and step() applies it.
    states->setState(Look::Night);
    EXPECT_TRUE(sun->object()->active()) << "before the start";
    step();
    EXPECT_FALSE(sun->object()->active());
    EXPECT_TRUE(moon->object()->active() && sky->object()->active() && tree->object()->active());
    EXPECT_EQ(sky->object()->localPosition().y, 9);

    states->setState(Look::Day);
    EXPECT_EQ(sky->uilabel()->width, 70);
    EXPECT_FALSE(moon->object()->active());
    // Switched on by hand, moon stays visible when Day is set again, because nothing has changed
    // for the layout. flush() applies Day regardless and hides it.
    moon->object()->setActive(true);
    states->setState(Look::Day);
    EXPECT_TRUE(moon->object()->active()) << "the same state isn't applied again";
    states->flush();
    EXPECT_FALSE(moon->object()->active());

    expectError("Missing layout state Missing");
    // A state without an entry logs an error and keeps the last look, so sun stays visible.
    states->setState(Look::Missing);
    EXPECT_TRUE(sun->object()->active());
    states->setState(static_cast<Look>(9));
    EXPECT_EQ(states->activeState(), "");
}

// ---- Counters -------------------------------------------------------------------------------------------------------

class PurseCounter : public ConsumableAutoUpdate {
public:
    // Stands for the real amount, which a test may change without telling the counter. shown keeps
    // the amounts passed to updateDisplay(), in order.
    int purse = 0;
    std::vector<int> shown;

protected:
    // Returns an empty template, which makes createPrizePiece() fail with an error.
    Template flyingPrizePrefab() const override { return {}; }
    int getCurrentCount() override { return purse; }
    void updateDisplay(int count) override { shown.push_back(count); }
};

TEST_F(Widgets, AFlightMovesTheCounterPieceByPiece)
{
    const auto counter = root->addComponent<PurseCounter>();
    counter->tween = root->addComponent<UTweenManager>();
    counter->tweenNode = place.object("Icon")->addComponent<UTweenable>();
    counter->purse = 50;
    step();
    counter->purse = 150; // the reward is credited before it flies
    counter->enableAnimationMode();
    counter->subtractCount(100);
    counter->updateCount(150);
    counter->addCount(60);
    wait(0.1);
    // A landing piece makes the icon swell; within the 0.5 s waited at the end it is back at
    // exactly 1.
    EXPECT_GT(counter->tweenNode->getScale().x, 1.1f);
    counter->purse = 155;
    counter->addCount(40);
    counter->disableAnimationMode();
    // The start shows 50, animation mode shows the purse of 150, and taking off 100 gives 50.
    // updateCount(150) shows nothing during the flight. The pieces then give 50 + 60 = 110 and 110
    // + 40 = 150, and leaving the mode shows the real 155.
    EXPECT_THAT(counter->shown, ElementsAre(50, 150, 50, 110, 150, 155));
    wait(0.5);
    EXPECT_EQ(counter->tweenNode->getScale().x, 1);
}

TEST_F(Widgets, ARewardThatIsSpentBeforeItFliesLeavesTheCounterAtZero)
{
    const auto counter = root->addComponent<PurseCounter>();
    counter->purse = 20; // 100 were credited, and 130 spent since.
    counter->enableAnimationMode();
    counter->subtractCount(100);
    counter->addCount(50);
    counter->addCount(50);
    counter->disableAnimationMode();
    // The count below zero is remembered though 0 is shown: 20 - 100 = -80 shows 0, adding 50
    // gives -30 and again 0, and adding 50 more gives 20. That is already the real amount, so
    // leaving the mode shows nothing new.
    EXPECT_THAT(counter->shown, ElementsAre(20, 0, 0, 20));
}

TEST_F(Widgets, OverlappingFlightsStillEndOnTheRealAmount)
{
    const auto counter = root->addComponent<PurseCounter>();
    counter->purse = 30;
    counter->enableAnimationMode();
    counter->subtractCount(10);
    // Animation mode nests. The first disable belongs to one of two flights and leaves 20 on
    // display; the second brings back the real 30.
    counter->enableAnimationMode();
    counter->subtractCount(20); // takes nothing off
    EXPECT_EQ(counter->displayedCount, 20);
    counter->disableAnimationMode();
    EXPECT_EQ(counter->displayedCount, 20);
    counter->disableAnimationMode();
    EXPECT_EQ(counter->displayedCount, 30);

    expectError("[Caught] flyingPrizePrefab is missing");
    const auto child = place.object("Child")->addComponent<PurseCounter>();
    EXPECT_FALSE(child->createPrizePiece());
}

// ---- Sounds ---------------------------------------------------------------------------------------------------------

TEST_F(Widgets, MusicFadesFromOnePieceToTheNext)
{
    SoundManager::playBackgroundMusic("MusicMainWorld");
    const auto source = only<AudioSource>();
    // A piece starts silent and reaches full volume within 0.3 s.
    EXPECT_EQ(source->volume(), 0);
    wait(0.3);
    EXPECT_EQ(source->volume(), 1);

    SoundManager::playBackgroundMusic("MusicSecondWorld");
    // One source serves both pieces, so the old one has to fade out before the clip can change.
    // After 0.1 s it is still the old clip, only quieter.
    wait(0.1);
    EXPECT_EQ(source->clip().name, "MusicMainWorld");
    EXPECT_LT(source->volume(), 1);
    wait(0.5);
    EXPECT_EQ(source->clip().name, "MusicSecondWorld");
    EXPECT_EQ(source->volume(), 1);

    // Pausing fades the volume to 0 but lets the source play on. Asking for the same piece again
    // raises the volume.
    SoundManager::pauseBackgroundMusic();
    wait(0.6);
    EXPECT_TRUE(source->isPlaying());
    EXPECT_EQ(source->volume(), 0);
    SoundManager::playBackgroundMusic("MusicSecondWorld");
    wait(0.6);
    EXPECT_EQ(source->volume(), 1);
}

TEST_F(Widgets, MusicThatIsCalledBackDuringAFadeGoesOn)
{
    SoundManager::playBackgroundMusic("MusicMainWorld");
    wait(0.3);
    SoundManager::playBackgroundMusic("MusicSecondWorld");
    wait(0.1);
    // The first piece is called back while it is fading out. The pending change has to be dropped,
    // or the second piece would take over during the next 0.6 s.
    SoundManager::playBackgroundMusic("MusicMainWorld");
    wait(0.6);
    EXPECT_EQ(SoundManager::currentBackgroundMusic().name, "MusicMainWorld");
    EXPECT_EQ(only<AudioSource>()->volume(), 1);
}

TEST_F(Widgets, MusicThatIsSwitchedOffDuringAFadeStaysOff)
{
    SoundManager::playBackgroundMusic("MusicMainWorld");
    wait(0.3);
    SoundManager::playBackgroundMusic("MusicSecondWorld");
    // Music goes off in the middle of a fade, and the end of that fade must not start the source
    // again.
    SoundManager::setMusicOn(false);
    wait(1);
    EXPECT_FALSE(only<AudioSource>()->isPlaying());
    SoundManager::setMusicOn(true);
    EXPECT_TRUE(only<AudioSource>()->isPlaying());
}

TEST_F(Widgets, TheSwitchesAreKept)
{
    EXPECT_TRUE(SoundManager::isMusicOn() && SoundManager::isSoundOn());
    SoundManager::setSoundOn(false);
    SoundManager::playEffect("SoundCoins");
    step();
    EXPECT_THAT(heard(), IsEmpty());
    // The fallback 7 differs from the expected 0, so the 0 proves that the switch was really
    // stored.
    EXPECT_EQ(KeyValue::readInt("st_sound", 7), 0);
    restart();
    EXPECT_FALSE(SoundManager::isSoundOn());
    EXPECT_TRUE(SoundManager::isMusicOn());
}

TEST_F(Widgets, ManyLandingsSoundOnce)
{
    wait(1);
    // Four calls at the same moment sound once. The next one comes 0.2 s later, past the window of
    // 150 ms, and sounds again.
    for (int i = 0; i < 4; ++i) SoundManager::playEffectOnce("SoundPrizeLanding", 150, 1);
    wait(0.2);
    SoundManager::playEffectOnce("SoundPrizeLanding", 150, 1);
    // A call without a clip adds no sound.
    SoundManager::playEffectOnce({}, 0, 1);
    step();
    EXPECT_THAT(heard(), ElementsAre("SoundPrizeLanding", "SoundPrizeLanding"));
}

// ---- Icons and tools ------------------------------------------------------------------------------------------------

TEST_F(Widgets, StoragesFindWhatLayoutsPutIn)
{
    const auto coin = StockArt::emoji("🪙"), gem = StockArt::emoji("💎");
    // The key "a" is entered twice, and the later entry wins: getIcon("a") gives gem until set()
    // replaces it.
    IconStorage icons{{"a", coin}, {"b", coin}, {"a", gem}};
    EXPECT_EQ(icons.getIcon("a"), gem);
    icons.set("a", coin);
    EXPECT_EQ(icons.items[0].value, coin);
    EXPECT_EQ(icons.getIcon("a"), coin);
    // An unknown key gives no icon and leaves a message in the log.
    EXPECT_FALSE(icons.getIcon("c"));
    EXPECT_TRUE(log.has("Key is missing c"));

    const GlobalIconStorageExtensions::CurrencyIcons currencies{{PaymentCurrency::Coins, {coin, {}}}};
    EXPECT_EQ(GlobalIconStorageExtensions::getLargeIcon(currencies, PaymentCurrency::Coins), coin);
    EXPECT_FALSE(GlobalIconStorageExtensions::getSmallIcon(currencies, PaymentCurrency::Crystals));

    addGameScenes();
    const auto loading = LoadTemplateFromFile::createLoadTemplate("prefabs/GlobalIconStorageHolder");
    loading->prepare();
    // The start isn't awaited and no step() follows, so the storage has to be available right
    // after this call.
    forget(loading->start([](int) { }));
    const auto global = GlobalIconStorage::Instance();
    EXPECT_NE(global->getDefaultAvatar(1), global->avatars[0]);
    // An index past the last avatar or below 0 falls back to the first one.
    EXPECT_EQ(global->getDefaultAvatar(12), global->avatars[0]);
    EXPECT_EQ(global->getDefaultAvatar(-1), global->avatars[0]);
    EXPECT_TRUE(global->getWorldStorage("main"));
    EXPECT_FALSE(global->getWorldStorage("third"));
}

TEST_F(Widgets, TheWayBackIsToldOncePerPress)
{
    int times = 0;
    DeviceInput::Instance().onBackPressed.subscribe(GlobalSubjectContext::Instance(), [&] { ++times; });
    pressKey("Escape");
    // Three frames pass after the press, and it must still be told just once.
    step(3);
    EXPECT_EQ(times, 1);
}

TEST_F(Widgets, DurationsAreShort)
{
    const int64_t s = 1000, m = 60 * s, h = 60 * m, d = 24 * h;
    // At most two neighbouring units are shown, and the rest is cut off rather than rounded: 59999
    // ms gives "59s", and an hour and a second gives "1h" because the minutes are 0. A negative
    // time counts as 0.
    const std::pair<int64_t, const char*> times[] = {{0, "0s"}, {59999, "59s"}, {m, "1m"}, {m + s, "1m 1s"}, {h, "1h"},
        {h + m, "1h 1m"}, {h + s, "1h"}, {d, "1d"}, {25 * h, "1d 1h"}, {26 * h + m, "1d 2h"}, {-5, "0s"}};
    for (const auto& [time, text] : times) EXPECT_EQ(TimeFormatMS::formatTime(time), text);
    // One millisecond short of a day is cut down to 23 full hours.
    EXPECT_EQ(TimeFormatMS::format(d - 1, TimeFormatType::SingleComponent), "23h");
    // FullDigits leaves the hours out below one hour and lets them grow past two digits instead of
    // turning them into days.
    EXPECT_EQ(TimeFormatMS::format(h - s, TimeFormatType::FullDigits), "59:59");
    EXPECT_EQ(TimeFormatMS::format(100 * h, TimeFormatType::FullDigits), "100:00:00");
    EXPECT_EQ(TimeFormatMS::format(1999, TimeFormatType::SingleComponentSecondsOnly), "1");
    EXPECT_EQ(TimeFormatMS::secondsToTime(5, true), "00:00:05");
    EXPECT_EQ(TimeFormatMS::millisecondsToHours(h + h / 2), "1.5h");
}

}
}
