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
//     struct StopPopUp : PopUp {
//         static void create(Ref<GameScene> parent, std::string reason)
//         {
//             openPopUp<StopPopUp>(parent, "StopPopUp", [reason](Ref<StopPopUp> popUp) { popUp->init(reason); });
//         }
//     };
class PopUp : public ISceneLayer {
public:
    static constexpr float IGNORE_BLACK_OVERLAY = 1; // seconds after the opening before clicks count
    static int PopUpsWithSnapshotsNumber(); // open pop-ups below which the scene may be a still picture

    // The layout may name them; otherwise they are those below the pop-up. Each may be missing.
    Ref<PopUpBackground> popUpBackground;
    Ref<BackgroundOverlay> blackOverlay;
    Ref<PopUpHolder> popUpHolder;
    bool hideOnBlackOverlayClick = true;

    EngineEvent<> signalOnClose; // the player asks to close it
    EngineEvent<> signalOnHide; // it has closed and is about to go

    // The callback fills the pop-up; it is called before anything of it starts or shows.
    template <std::derived_from<PopUp> T>
    static void openPopUp(Ref<GameScene> parent, std::string name, std::function<void(Ref<T>)> callback = {})
    {
        forget(planPopUpOpen<T>(parent, std::move(name), std::move(callback)));
    }
    // Ends when the pop-up begins to load.
    template <std::derived_from<PopUp> T>
    static Task<> planPopUpOpen(Ref<GameScene> parent, std::string name, std::function<void(Ref<T>)> callback)
    {
        return open({.name = std::move(name),
            .type = typeid(T),
            .parent = parent,
            .hasParent = static_cast<bool>(parent),
            .callback = [callback = std::move(callback)](Ref<PopUp> popUp) {
                if (callback) callback(as<T>(popUp));
            }});
    }

    void hideInitiated(); // the player wants to close it
    void hide(); // once, whatever the player may do now
    void setTitle(const std::string& title);

    Ref<GameScene> parentScene() const { return _parent_scene; }
    bool hideStarted() const { return _hide_started; }

    virtual bool preventQuickClose() const { return false; } // the player can't close it before it accepts clicks
    virtual bool tryToClose() { return true; } // asked last; false keeps it open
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
        bool hasParent = false;
        std::function<void(Ref<PopUp>)> callback;
    };
    struct Openings;
    static PerRun<Openings> openings;

    static Task<> open(Opening opening);
    static Task<> watch(Task<Ref<SceneObject>> load, int number);
    void attach(const Opening& opening);
    void findParts();
    void wireContent();
    void createSnapshot();
    void finishHiding();

    Ref<GameScene> _parent_scene;
    bool _hide_started = false;
    bool isSnapshotCreated = false;
    bool fullyVisible = false;
    float openTime = 0; // on the game's clock
    bool isOtherPopUpOpen = false; // there was one already when this one opened
};

}
