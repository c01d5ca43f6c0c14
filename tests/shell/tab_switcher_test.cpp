/*
 * Drives a TabSwitcher with pages and buttons that only record what they are told, then reads the
 * result back as a short string. Tabs are added both before and after the switcher has started.
 * click() fires the button's own signal with the id that init() left there, so it depends on the
 * switcher having called init() first.
 */
#include "kit/game_test.h"

#include "shell/spare/tab_switcher.h"

namespace quarrytide {

namespace {

struct PlainPage : PopUpTab {
    int id = -1, depth = 0;
    // Starts as true, like Active in the button, so a dash for an existing page shows that the
    // switcher really hid it.
    bool isShown = true;

    int tabId() const override { return id; }
    void setTabId(int newId) override { id = newId; }
    void setDepth(int parentDepth) override { depth = parentDepth; }
    void onShow() override { isShown = true; }
    void onHide() override { isShown = false; }
};

struct PlainTabButton : TabButtonBase {
    int id = -1;
    TabButtonState state = TabButtonState::Active;
    SignalInt clicked;

    void setButtonState(TabButtonState newState) override { state = newState; }
    void init(int tabId) override { id = tabId; }
    const SignalInt& signalOnClick() const override { return clicked; }
};

struct Tabs : GameTest {
    const Ref<SceneObject> bar = SceneObject::create("Bar");
    const Ref<TabSwitcher> switcher = bar->addComponent<TabSwitcher>();

    void add(bool withPage = true)
    {
        switcher->addTab(withPage ? bar->addComponent<PlainPage>() : nullptr, bar->addComponent<PlainTabButton>());
    }
    void click(size_t index)
    {
        const auto button = as<PlainTabButton>(switcher->tabButtonPairs[index].button);
        button->clicked.Invoke(button->id);
    }
    // For each tab, B when its button is active and P when its page shows.
    std::string looks() const
    {
        std::string all;
        for (const auto& [page, button] : switcher->tabButtonPairs) {
            all += as<PlainTabButton>(button)->state == TabButtonState::Active ? "B" : "-";
            // The null check comes before the cast, so a tab without a page gives a dash.
            all += page && as<PlainPage>(page)->isShown ? "P " : "- ";
        }
        return all;
    }
};

TEST_F(Tabs, ShowOnePageAtATime)
{
    add();
    add(false);
    step();
    add();
    EXPECT_EQ(looks(), "BP -- -- ");
    EXPECT_EQ(switcher->tabButtonPairs[2].tab->tabId(), 2);

    const auto context = make<ManualSubjectContext>();
    std::vector<int> told;
    switcher->currentTab.subscribe(context, [&](int id) { told.push_back(id); });
    click(1);
    EXPECT_EQ(looks(), "-- B- -- ");
    click(2);
    click(2);
    switcher->switchToTab(3);
    switcher->switchToTab(-1);
    EXPECT_EQ(looks(), "-- -- BP ");
    // Subscribing tells the current 0 at once. The second click on 2 and the ids 3 and -1, which
    // no tab has, tell nothing.
    EXPECT_EQ(told, (std::vector{0, 1, 2}));
    EXPECT_EQ(switcher->lastTab.value(), 1);

    // showTab(0) doesn't change the current tab, so refreshTabs() brings page 2 back.
    switcher->showTab(0);
    switcher->refreshTabs();
    EXPECT_EQ(looks(), "-- -- BP ");
    switcher->setDepth(7);
    EXPECT_EQ(as<PlainPage>(switcher->tabButtonPairs[2].tab)->depth, 7);
}

TEST_F(Tabs, StayWhileTheyAreLocked)
{
    add();
    add();
    const auto context = make<ManualSubjectContext>();
    // A lock is refused before init() and granted after it.
    EXPECT_FALSE(switcher->lockSwitch(context));
    switcher->init();
    EXPECT_TRUE(switcher->lockSwitch(context));
    click(1);
    EXPECT_EQ(looks(), "BP -- ");

    // The lock lasts as long as the context's subscriptions; once they are dropped, the same click
    // gets through.
    context->unsubscribeAll();
    wait(0.5);
    click(1);
    EXPECT_EQ(looks(), "-- BP ");
}

}

}
