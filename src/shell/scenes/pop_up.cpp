/*
 * Takes a pop-up from the request through loading, filling and showing to its end. open() waits
 * for the only permit, parks the request in openings->current and loads the scene; created() picks
 * the request up there and attach() fills the pop-up. If no pop-up took it, watch() clears it
 * away. Whoever calls finish() also has to release the permit, or no further pop-up would open.
 * Closing runs from hideInitiated() or hide() through finishHiding() to destroyed(), and the
 * completion "ended" tells the waiting flow how it went.
 */
#include "shell/scenes/pop_up.h"

#include "data/time/backend_time.h"
#include "engine/core/semaphore.h"
#include "engine/core/waits.h"
#include "engine/input/pointer.h"
#include "engine/scene/scene_tree.h"
#include "engine/scene/scenes.h"
#include "engine/ui/panel.h"
#include "services/bridge/anr_check.h"
#include "shell/scenes/every_scene_loading.h"
#include "shell/scenes/pop_up_holder.h"
#include "shell/startup/loading_scene.h"
#include "shell/widgets/black_overlay.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

namespace {
// The second click of a double click belongs to the button that has opened the pop-up, and mustn't close it again.
constexpr float DOUBLE_CLICK_TIME = 0.5f; // seconds

float secondsSince(float time)
{
    return static_cast<float>(Clock::gameSeconds()) - time;
}

bool isLost(const Ref<GameScene>& scene)
{
    return scene.isGone() || LoadingScene::isReplacing(scene);
}
}

// The engine creates the pop-up's component without arguments, so the request has to wait here for
// created() to find it. One place is enough, as the semaphore lets one opening through at a time.
struct PopUp::Openings {
    Semaphore popUpSemaphore{1};
    std::optional<Opening> current; // It holds the permit until its pop-up is created.
    int number = 0; // Counts the openings.
    int withSnapshots = 0;

    // Empties current as it hands the request over, so that created() and watch() can't both act
    // on it. The caller must make sure that current is set.
    Opening finish()
    {
        Opening finished = *std::move(current);
        current.reset();
        return finished;
    }
};
PerRun<PopUp::Openings> PopUp::openings;

int PopUp::PopUpsWithSnapshotsNumber()
{
    return openings->withSnapshots;
}

// ---- Opening ------------------------------------------------------------------------------------------------------

Task<bool> PopUp::untilEnded(Opening opening)
{
    // Both are copied here because the opening is moved away in the next step.
    const Completion<bool> ended = opening.ended;
    const Ref<GameScene> parent = opening.parent;
    forget(open(std::move(opening)));
    // A pop-up that has closed while its scene is gone or being replaced still counts as lost, so
    // that the flow doesn't go on with that scene.
    if (co_await ended && !isLost(parent)) co_return true;
    // Objects read as present while they are being destroyed, and so does a scene until the loading screen has covered
    // it. Either would mislead the flow.
    do co_await nextFrame();
    while (LoadingScene::isReplacing(parent));
    co_return false;
}

Task<> PopUp::open(Opening opening)
{
    co_await openings->popUpSemaphore.wait();
    // Copied before the move, since the name is needed twice below.
    const std::string name = opening.name;
    openings->current = std::move(opening);
    AnrCheck::setMessage(EverySceneLoading::getPopUpId(name));
    forget(watch(Scenes::load(name).done(), ++openings->number));
}

// A scene that doesn't load, or holds no pop-up, mustn't keep the others waiting.
Task<> PopUp::watch(Task<Ref<SceneObject>> load, int number)
{
    Ref<SceneObject> scene;
    try {
        scene = co_await load;
    } catch (const std::exception& error) {
        logException(error);
    }
    // After a good load created() has taken the request, and current is empty or already belongs
    // to a later opening. The number tells the two apart: if this is load 3 and current is from
    // load 4, it must be left alone.
    if (!openings->current || openings->number != number) co_return;
    const Opening failed = openings->finish();
    logError("The pop-up " + failed.name + " can't be opened");
    failed.ended.set(false);
    if (scene) scene->destroy();
    openings->popUpSemaphore.release();
}

void PopUp::created()
{
    if (!openings->current) {
        logError("PopUp of wrong type created");
        return object()->destroy();
    }
    const std::string name = object()->name();
    try {
        // finish() empties current before anything can fail. The permit is released after attach()
        // on every path, also when the fill throws, and a pop-up requested during the fill waits
        // until then.
        attach(openings->finish());
    } catch (const std::exception& error) {
        logException("Exception in " + name + "::Awake " + error.what());
        if (object()) object()->destroy(); // Half filled, it could never be closed.
    }
    openings->popUpSemaphore.release();
}

void PopUp::attach(const Opening& opening)
{
    // Stored first, so that destroyed() can report false to the waiting flow after any of the
    // early returns below.
    ended = opening.ended;
    if (doNotStartOnInvalidTime() && !BackendTime::isTimeValid()) {
        logWarning("PopUp hidden on invalid time");
        return object()->destroy();
    }
    // The fill casts the pop-up to the type that was asked for, so another type must be turned
    // away before it runs.
    if (opening.type != std::type_index(typeid(*this))) {
        logError("PopUp of wrong type created");
        return object()->destroy();
    }
    if (isLost(opening.parent)) return object()->destroy();

    findParts();
    myDepth = GameScene::NextDepth();
    if (const auto panel = object()->component<Panel>()) panel->depth = myDepth;
    if (opening.parent) opening.parent->registerPopUp(*this);
    // Set only after registerPopUp(), so destroyed() never unregisters a pop-up that the scene
    // doesn't know.
    _parent_scene = opening.parent;
    createSnapshot();
    opening.fill(this);

    if (_parent_scene && notifySceneWhenOpened()) {
        // Set before the call, so that destroyed() sends the matching onPopUpClosed() even if
        // onPopUpOpened() throws.
        hasToldScene = true;
        _parent_scene->onPopUpOpened(*this);
    }
    // Taken after the fill, so that a slow fill doesn't use up the time in which early clicks are
    // ignored.
    openTime = static_cast<float>(Clock::gameSeconds());
    wireContent();
}

void PopUp::findParts()
{
    const auto find = [this]<class T>(Ref<T>& part) {
        if (!part) part = object()->componentInChildren<T>(true);
    };
    find(popUpBackground);
    find(blackOverlay);
    find(popUpHolder);
}

void PopUp::wireContent()
{
    if (blackOverlay && hideOnBlackOverlayClick)
        blackOverlay->signalOnClick.AddListener(this, [this] {
            // The flag is read again at the click, so it can be switched off while the pop-up is
            // open. A click 0.3 seconds after the opening is ignored, one after 0.6 seconds asks
            // to close.
            if (hideOnBlackOverlayClick && secondsSince(openTime) > DOUBLE_CLICK_TIME) hideInitiated();
        });
    if (popUpBackground) {
        popUpBackground->signalOnClose.AddListener(this, &PopUp::hideInitiated);
        popUpBackground->show();
    }
    // Without a holder nothing sets fullyVisible, and canAcceptClicks() stays false unless a
    // subclass overrides it.
    if (popUpHolder)
        popUpHolder->signalOnMoveInFinished.AddListener(this, [this] {
            fullyVisible = true;
            onPopUpFullyVisible();
        });
}

void PopUp::createSnapshot()
{
    const auto scene = GameScene::activeScene();
    if (isSnapshotCreated || !isSnapshotsAllowed() || !scene || !scene->canBakeAllPopUps()) return;
    // The flag remembers that this pop-up was counted, so destroyed() takes off exactly what was
    // added here.
    isSnapshotCreated = true;
    ++openings->withSnapshots;
}

void PopUp::setTitle(const std::string& title)
{
    if (popUpBackground) popUpBackground->setTitle(title);
}

// ---- Closing ------------------------------------------------------------------------------------------------------

bool PopUp::canAcceptClicks() const
{
    return fullyVisible && secondsSince(openTime) > IGNORE_BLACK_OVERLAY;
}

Ref<PopUp> PopUp::topmost()
{
    const auto popUps = SceneTree::componentsInScenes<PopUp>();
    if (popUps.empty()) return {};
    return std::ranges::max(popUps, {}, [](const Ref<PopUp>& popUp) { return popUp->myDepth; });
}

Task<> PopUp::clickTopmostCloseButton()
{
    Ref<PopUp> top = topmost();
    for (; top && top->_hide_started; top = topmost()) co_await nextFrame(); // Its shade still takes all clicks.
    const auto frame = top ? top->popUpBackground : nullptr;
    if (frame && frame->closeButton) Pointer::clickIfInReach(frame->closeButton->object());
}

void PopUp::hideInitiated()
{
    if (preventQuickClose() && !canAcceptClicks()) return;
    // tryToClose() is asked last, and not again once the closing has begun. If it refuses,
    // signalOnClose isn't raised.
    if (_hide_started || !tryToClose()) return;
    signalOnClose.Invoke();
    hide();
}

void PopUp::hide()
{
    // The flag is set before any part is told to hide, so a call from within one of them returns
    // here.
    if (std::exchange(_hide_started, true)) return;
    if (blackOverlay) blackOverlay->hide();
    if (popUpBackground) popUpBackground->hide();
    if (popUpHolder)
        popUpHolder->hide([this] { finishHiding(); });
    else
        finishHiding();
}

// The prices that it has covered come into sight, and take no second click either.
void PopUp::finishHiding()
{
    for (const auto& button : SceneTree::componentsInScenes<CandyButton>()) button->treatAsNew();
    // Raised before "ended" is set, so the listeners have run when the flow behind show() goes on.
    signalOnHide.Invoke();
    ended.set(true);
    // A listener may have destroyed the object already.
    if (!object()) return;
    if (BackendTime::isTimeValid())
        object()->destroy();
    else
        object()->destroyNow();
}

// Only now does the scene forget the pop-up. While it still slides out, it must go down with the scene.
void PopUp::destroyed()
{
    if (_parent_scene) _parent_scene->unregisterPopUp(*this);
    if (_parent_scene && hasToldScene) _parent_scene->onPopUpClosed();
    _parent_scene = nullptr;
    if (std::exchange(isSnapshotCreated, false)) --openings->withSnapshots;
    ended.set(false);
}

}
