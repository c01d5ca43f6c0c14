#pragma once

#include "engine/audio/audio.h"
#include "engine/core/vector.h"
#include "engine/scene/component.h"
#include "runtime/app/signal.h"
#include "runtime/util/callback_success.h"

namespace quarrytide {

class CandyLabel;
class DialogPhraseTyper;
class GGButton;
class Picture;
class Sprite;
class UTweenable;
class UTweenManager;
class Widget;
struct MDialogHero;
struct SerDialog;
struct SerDialogPhrase;

// Plays a story dialog over the whole screen. Bars close in, a text box rises, the speaker stands on one side and the
// listener waits dimmed on the other. A tap anywhere hurries the text or moves on, and a button skips the whole dialog.
// Flows use it through DialogViewerSceneExtensions.
class MainDialogViewer final : public Component {
public:
    // One side of the stage.
    struct Hero {
        Ref<UTweenable> spriteNode, nameNode;
        Ref<CandyLabel> nameLabel;
        Ref<Sprite> sprite;
        Ref<Sprite> bubble; // The text box's tip, which points at the speaker.
        bool isVisible = false;
    };

    static Ref<MainDialogViewer> addTo(const Ref<SceneObject>& sceneRoot);

    // Set by the layout.
    Ref<UTweenManager> tween;
    Ref<UTweenable> topBorder, bottomBorder;
    Ref<UTweenable> shade; // It comes and goes with the lower bar.
    Ref<Widget> dialogBackground; // The text box.
    Ref<UTweenable> dialogBackgroundNode;
    Ref<Widget> heroBackgroundHolder, heroBackgroundHolderFullScreen;
    Ref<Sprite> heroBackgroundSpite, heroBackgroundSpriteFullScreen;
    Ref<UTweenable> heroBackgroundNode; // It slides the half-screen picture.
    Ref<UTweenable> heroBackgroundNodeFullScreen; // It fades the other one in and out.
    Hero leftHero, rightHero;
    Ref<DialogPhraseTyper> textViewer;
    Ref<GGButton> buttonDialogBackground, buttonClickEater, buttonSkip;
    Ref<Widget> clickEater;
    AudioClip soundPhraseChange, soundNewTask;

    SignalVoid signalOnDialogStarted;
    SignalVoid signalOnDialogFinished; // The dialog has left the screen. Its callback follows.

    // The callback gets true when the dialog has ended or was skipped. It gets false at once while another dialog
    // runs, and when the viewer is destroyed before the end.
    void startDialog(Own<SerDialog> dialog, CallbackSuccess callback);
    void skipPhrase(); // The same as a tap.
    bool isRunning() const { return static_cast<bool>(activeDialog); }
    void setDepth(int depth);

    void created() override;
    void start() override;
    void destroyed() override;

private:
    // What one phrase puts on the stage. The phrases belong to the active dialog.
    struct NextScreenInfo {
        const SerDialogPhrase* mainPhrase = nullptr;
        const SerDialogPhrase* secondaryPhrase = nullptr; // Its hero listens on the other side.
        int activeHeroPosition = 0;

        const SerDialogPhrase* getPhraseInPosition(int position) const
        {
            return position == activeHeroPosition ? mainPhrase : secondaryPhrase;
        }
    };

    void after(float seconds, std::function<void()> step);
    void paintPicturesAhead() const;
    void showFrame();
    void showNextPhrase();
    void showPhrase(size_t index);
    NextScreenInfo screenOf(size_t index) const;
    void onSkipWholeDialogClick();
    void hideDialog();
    void finishDialog();

    void showSpeaker(Hero& side, const SerDialogPhrase& phrase);
    void showListener(Hero& side, const SerDialogPhrase& phrase);
    void showHero(Hero& side, const MDialogHero* art, const SerDialogPhrase& phrase, float prominence);
    void hideHero(Hero& side);

    void measureBackground();
    void updateBackground(const SerDialogPhrase& phrase, float halfScreenPosition);
    void coverScreenWithBackground() const;
    Vector2 sizeToCoverScreen(const Picture& picture) const;
    void slideBackgroundTo(float position) const;
    void fadeBackgroundTo(float alpha) const;
    void clearBackgrounds() const;

    Own<SerDialog> activeDialog;
    size_t activePhrase = 0; // The index of the next phrase.
    CallbackSuccess dialogCallback;
    bool isHiding = false;
    int stage = 0; // It changes with each phrase and with the end of a dialog, which outdates the steps that wait.
    const Hero* lastHero = nullptr; // The side that spoke last.
    NextScreenInfo lastScreenInfo;
    Vector2 dialogShownPosition, dialogHiddenPosition;
    float heroBackHideDist = 0, heroMainBackDist = 0, heroSecondaryBackDist = 0;
};

}
