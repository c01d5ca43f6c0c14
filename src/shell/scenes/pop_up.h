#pragma once

#include "shell/scenes/game_scene.h"

namespace quarrytide {

class BackgroundOverlay;
class PopUpBackground;
class PopUpHolder;

// Base of all pop-ups. Each is an engine scene of its own, whose root holds the component, and lies above the game
// scene that it was opened over. They open one at a time, in the order of asking; one that can't be loaded is logged
// and lets the next one through.
//
// A pop-up names its scene in SCENE, builds it in layOut() and has a line in app/game_scenes.cpp. Whoever opens
// it calls its createPopUp(). The callback receives the pop-up when it is filled, and the task ends as that of show():
//
//     Task<bool> BubblesPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<BubblesPopUp> callback)
//     {
//         return show<BubblesPopUp>(parent, initThen(callback, params));
//     }
//
// One that gives an answer derives from AnsweringPopUp.
class PopUp : public ISceneLayer {
public:
    static constexpr float IGNORE_BLACK_OVERLAY = 1; // Seconds from the opening until clicks count.
    static int PopUpsWithSnapshotsNumber(); // How many open pop-ups allow a snapshot in place of the scene.

    // The layout may set these parts; otherwise the pop-up finds them among its children. Each may be missing.
    Ref<PopUpBackground> popUpBackground;
    Ref<BackgroundOverlay> blackOverlay;
    Ref<PopUpHolder> popUpHolder;
    bool hideOnBlackOverlayClick = true;

    EngineEvent<> signalOnClose; // The player has asked to close the pop-up.
    EngineEvent<> signalOnHide; // The pop-up has closed and is about to be destroyed.

    // Fills a pop-up. It is called before anything of the pop-up starts or shows.
    template <class T>
    using Fill = std::function<void(Ref<T>)>;
    // Fills a pop-up by its init(), which gets the arguments, and hands it to the callback, which may be empty.
    template <class T, class... Args>
    static Fill<T> initThen(Fill<T> callback, Args... args)
    {
        return [callback = std::move(callback), ... args = std::move(args)](Ref<T> popUp) {
            popUp->init(args...);
            if (callback) callback(popUp);
        };
    }

    // Opens a pop-up and ends on every way out. True: it has closed, and signalOnHide was just raised. False, a frame
    // after the loss: it couldn't be opened, or went down with its scene. A scene that was on its way out is gone by
    // then.
    template <std::derived_from<PopUp> T>
    static Task<bool> show(Ref<GameScene> parent, Fill<T> fill = {}, std::string name = T::SCENE)
    {
        return untilEnded(openingOf<T>(parent, std::move(name), std::move(fill)));
    }
    // Opens a pop-up that nobody waits for.
    template <std::derived_from<PopUp> T>
    static void openPopUp(Ref<GameScene> parent, Fill<T> fill = {})
    {
        openPopUp<T>(parent, T::SCENE, std::move(fill));
    }
    template <std::derived_from<PopUp> T>
    static void openPopUp(Ref<GameScene> parent, std::string name, Fill<T> fill = {})
    {
        forget(planPopUpOpen<T>(parent, std::move(name), std::move(fill)));
    }
    // Ends when the pop-up begins to load.
    template <std::derived_from<PopUp> T>
    static Task<> planPopUpOpen(Ref<GameScene> parent, std::string name, Fill<T> fill)
    {
        return open(openingOf<T>(parent, std::move(name), std::move(fill)));
    }

    // What Escape does: it clicks the close button of the topmost pop-up, where that has one within the player's reach.
    // While that pop-up is closing, it waits for the next one.
    static Task<> clickTopmostCloseButton();
    void hideInitiated(); // The player's request to close; the pop-up may refuse it.
    void hide(); // Closes the pop-up in any case. Later calls do nothing.
    void setTitle(const std::string& title);

    Ref<GameScene> parentScene() const { return _parent_scene; }
    bool hideStarted() const { return _hide_started; }

    virtual bool preventQuickClose() const { return false; } // True: no closing before canAcceptClicks().
    virtual bool tryToClose() { return true; } // The last check of hideInitiated(); false keeps the pop-up open.
    virtual bool canAcceptClicks() const;
    virtual void onPopUpFullyVisible() { }
    virtual bool notifySceneWhenOpened() const { return true; }
    virtual bool doNotStartOnInvalidTime() const { return false; }
    virtual bool isSnapshotsAllowed() const { return true; }

    void created() override;
    void destroyed() override;

private:
    struct Opening {
        std::string name;
        std::type_index type = typeid(void);
        Ref<GameScene> parent;
        Fill<PopUp> fill;
        Completion<bool> ended;
    };
    template <class T>
    static Opening openingOf(Ref<GameScene> parent, std::string name, Fill<T> fill)
    {
        return {std::move(name), typeid(T), parent, [fill = std::move(fill)](Ref<PopUp> popUp) {
                    if (fill) fill(as<T>(popUp));
                }};
    }
    static Ref<PopUp> topmost();
    struct Openings;
    static PerRun<Openings> openings;

    static Task<bool> untilEnded(Opening opening);
    static Task<> open(Opening opening);
    static Task<> watch(Task<Ref<SceneObject>> load, int number);
    void attach(const Opening& opening);
    void findParts();
    void wireContent();
    void createSnapshot();
    void finishHiding();

    Completion<bool> ended; // True when it has closed, false when it was destroyed before that.
    Ref<GameScene> _parent_scene;
    bool _hide_started = false;
    bool isSnapshotCreated = false;
    bool fullyVisible = false;
    float openTime = 0; // Seconds on the game's clock.
    bool hasToldScene = false; // The scene counts it among the open ones.
};

}
