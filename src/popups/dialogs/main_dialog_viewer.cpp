/*
 * Runs a story dialog from the opening frame to the final callback. startDialog brings in the
 * bars, the shade and the text box; then showNextPhrase shows one phrase after another, as the
 * text viewer reports each one done, and turns to hideDialog after the last. Delayed steps go
 * through after(), which ties them to the stage counter, so moving on early cancels what was still
 * waiting. The dialog has to stay alive until finishDialog, because its phrases are passed around
 * by reference and pointer.
 */
#include "popups/dialogs/main_dialog_viewer.h"

#include "data/translations/translation.h"
#include "engine/core/numbers.h"
#include "engine/draw/window.h"
#include "popups/dialogs/dialog_phrase_typer.h"
#include "popups/dialogs/m_dialog_heros_holder.h"
#include "popups/dialogs/ser_dialog.h"
#include "shell/tools/sound_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

namespace {
using Tween = UTweenAction;

constexpr float speakerProminence = 1, listenerProminence = 0.8f; // A portrait's scale, and its brightness too.
constexpr Vector2 barOpen{1, 1}, barClosed{1, 0};

void paintSoon(const Own<Picture>& picture, Vector2 size)
{
    if (!picture || !Window::isOpen()) return;
    Canvas& canvas = Window::canvas();
    // Pictures are prepared in pixels, but the layout counts in units of a fixed screen height. On
    // a canvas twice as high as that, a height of 300 units becomes 600 pixels.
    const float pixelsPerUnit = static_cast<float>(canvas.height()) / UiScreen::height;
    canvas.paintSoon(*picture, roundToInt(size.x * pixelsPerUnit), roundToInt(size.y * pixelsPerUnit));
}

void paintSoonFor(const Own<Picture>& picture, const Widget& place)
{
    const auto height = static_cast<float>(place.height);
    if (picture) paintSoon(picture, {height * picture->aspect(), height});
}
}

void MainDialogViewer::created()
{
    dialogShownPosition = dialogBackgroundNode->getPosition();
    // The layout's own position counts as the shown one, so it must be read before the box is
    // moved. A box 300 high is hidden 700 units further down.
    dialogHiddenPosition = dialogShownPosition - Vector2{0, static_cast<float>(dialogBackground->height) + 400};
    dialogBackgroundNode->setPosition(dialogHiddenPosition);
    for (Hero* side : {&leftHero, &rightHero}) {
        // The heroes start at scale zero, since showHero makes them grow from whatever scale they
        // have.
        side->spriteNode->setScale({});
        side->nameNode->setScale({});
        side->bubble->object()->setActive(false);
    }
    clearBackgrounds();
}

void MainDialogViewer::start()
{
    rightHero.sprite->mirroredX = true;
    buttonDialogBackground->signalOnClick.AddListener(this, &MainDialogViewer::skipPhrase);
    buttonClickEater->signalOnClick.AddListener(this, &MainDialogViewer::skipPhrase);
    buttonSkip->signalOnClick.AddListener(this, &MainDialogViewer::onSkipWholeDialogClick);
    measureBackground();
    heroBackgroundNode->setPosition({heroBackHideDist, heroBackgroundNode->getPosition().y});
}

void MainDialogViewer::destroyed()
{
    // A dialog that is cut off by the viewer's end still answers its caller, with false.
    if (dialogCallback) std::exchange(dialogCallback, {})(false);
}

void MainDialogViewer::setDepth(int depth)
{
    object()->component<Panel>()->depth = depth;
}

void MainDialogViewer::after(float seconds, std::function<void()> step)
{
    // The step runs only if the viewer still exists and the stage is the one in which the timer
    // was started. Timers of the same stage don't disturb each other.
    tween->delayTime(seconds, [self = Ref(this), startedIn = stage, step = std::move(step)] {
        if (self && self->stage == startedIn) step();
    });
}

// ---- The course of a dialog ---------------------------------------------------------------------------------------

void MainDialogViewer::startDialog(Own<SerDialog> dialog, CallbackSuccess callback)
{
    object()->setActive(true);
    // A running dialog isn't replaced: the new one is dropped and its caller hears false at once.
    if (activeDialog) {
        logWarning("The dialog is running");
        if (callback) callback(false);
        return;
    }
    activeDialog = std::move(dialog);
    activePhrase = 0;
    dialogCallback = std::move(callback);
    // With no last speaker, the first one counts as a change and gets the sound.
    lastHero = nullptr;
    // It points into the phrases of the previous dialog, which may be gone by now.
    lastScreenInfo = {};
    signalOnDialogStarted.Invoke();
    clickEater->object()->setActive(true);
    heroBackgroundHolder->object()->setActive(true);
    paintPicturesAhead();
    showFrame();
}

// Workers render the large pictures while the frame comes in.
void MainDialogViewer::paintPicturesAhead() const
{
    for (const SerDialogPhrase& phrase : activeDialog->phrases) {
        const auto art = MDialogHerosHolder::heroOf(phrase);
        if (!art) continue;
        paintSoonFor(art->getSpriteForPhrase(phrase), *leftHero.sprite);
        const auto background = art->getBackgroundSpriteForPhrase(phrase);
        if (!background) continue;
        // The size comes from the same method that later sizes the sprite, so the picture is
        // prepared as large as it will be shown.
        if (art->typeOfBackgroundSprite(phrase) == DialogBackgroundType::FullScreen)
            paintSoon(background, sizeToCoverScreen(*background));
        else
            paintSoonFor(background, *heroBackgroundSpite);
    }
}

void MainDialogViewer::showFrame()
{
    for (const auto& bar : {topBorder, bottomBorder}) {
        tween->stopAllActionsByField(bar, Tween::Field::Scale);
        // The bars are closed by hand first, so that they open from nothing even if an earlier
        // tween was stopped halfway.
        bar->setScale(barClosed);
    }
    tween->runAction(topBorder, Tween::ScaleTo(0.4f, barOpen));
    tween->runAction(bottomBorder, Tween::DelayTime(0.4f)->then(Tween::ScaleTo(0.6f, barOpen)));
    tween->stopAllActions(shade);
    shade->setAlphaWidget(0);
    tween->runAction(shade, Tween::DelayTime(0.4f)->then(Tween::FadeToWidget(0.6f, 1)));
    tween->stopAllActionsByField(dialogBackgroundNode, Tween::Field::Position);
    tween->runAction(dialogBackgroundNode,
        Tween::DelayTime(1)->then(Tween::Ease(Easing::EaseOutBack(), Tween::MoveTo(0.6f, dialogShownPosition))));
    // The top bar opens until 0.4 s, the bottom bar and the shade until 1 s, and the text box
    // arrives at 1.6 s. The first phrase follows at 2 s.
    after(2, [this] { showNextPhrase(); });
}

void MainDialogViewer::showNextPhrase()
{
    // This outdates the waiting timers, such as the one for the first phrase when the whole dialog
    // is skipped during the opening.
    ++stage;
    if (activePhrase < activeDialog->phrases.size())
        showPhrase(activePhrase++);
    else
        hideDialog();
}

void MainDialogViewer::showPhrase(size_t index)
{
    // screenOf still reads the previous screen here, because the assignment happens after it
    // returns.
    const NextScreenInfo screen = lastScreenInfo = screenOf(index);
    const SerDialogPhrase& phrase = *screen.mainPhrase;
    if (phrase.taskId != 0) SoundManager::playEffect(soundNewTask);

    // The background always belongs to the hero on the right.
    if (screen.activeHeroPosition != 0) {
        showSpeaker(rightHero, phrase);
        updateBackground(phrase, heroMainBackDist);
        if (screen.secondaryPhrase) showListener(leftHero, *screen.secondaryPhrase);
    } else {
        showSpeaker(leftHero, phrase);
        if (screen.secondaryPhrase) {
            showListener(rightHero, *screen.secondaryPhrase);
            // While the left hero speaks, the background comes from the listener's phrase. Without
            // a listener it stays as it was.
            updateBackground(*screen.secondaryPhrase, heroSecondaryBackDist);
        }
    }
    textViewer->clean();
    // The phrase may be captured by reference: it belongs to activeDialog, and a later stage keeps
    // this step from running after the dialog has ended.
    after(0.1f, [this, &phrase] { textViewer->typePhrase(phrase, [this] { showNextPhrase(); }); });
}

// The listener is whoever speaks next on the other side or, when nobody will, whoever stood there last.
MainDialogViewer::NextScreenInfo MainDialogViewer::screenOf(size_t index) const
{
    const auto& phrases = activeDialog->phrases;
    const int otherSide = phrases[index].heroPosition == 0 ? 1 : 0;
    // With the sides 0, 0, 1, 0, the first phrase already shows the third as its listener. Nobody
    // follows the fourth, so it takes what the last screen had on side 1, which may be none.
    const auto reply = std::ranges::find(
        phrases.begin() + static_cast<ptrdiff_t>(index), phrases.end(), otherSide, &SerDialogPhrase::heroPosition);
    return {&phrases[index], reply != phrases.end() ? &*reply : lastScreenInfo.getPhraseInPosition(otherSide),
        phrases[index].heroPosition};
}

void MainDialogViewer::skipPhrase()
{
    textViewer->skip();
}

void MainDialogViewer::onSkipWholeDialogClick()
{
    // While the dialog hides, another click would outdate the timers that finish it and start the
    // hiding again.
    if (!activeDialog || isHiding) return;
    textViewer->finishTyping();
    // An index past the last phrase makes showNextPhrase take the way to the end.
    activePhrase = activeDialog->phrases.size();
    showNextPhrase();
}

void MainDialogViewer::hideDialog()
{
    isHiding = true;
    hideHero(leftHero);
    hideHero(rightHero);
    textViewer->clean();
    tween->stopAllActions(dialogBackgroundNode);
    tween->runAction(
        dialogBackgroundNode, Tween::Ease(Easing::EaseInBack(), Tween::MoveTo(0.3f, dialogHiddenPosition)));
    for (const auto& bar : {topBorder, bottomBorder}) {
        tween->stopAllActions(bar);
        tween->runAction(bar, Tween::DelayTime(0.3f)->then(Tween::ScaleTo(0.3f, barClosed)));
    }
    tween->stopAllActions(shade);
    tween->runAction(shade, Tween::DelayTime(0.3f)->then(Tween::FadeToWidget(0.3f, 0)));
    slideBackgroundTo(heroBackHideDist);
    fadeBackgroundTo(0);
    // Both timers belong to the stage that showNextPhrase has just begun. The background is
    // cleared when its slide and fade are over at 0.3 s; the dialog finishes when the bars and the
    // shade are done at 0.6 s.
    after(0.3f, [this] { clearBackgrounds(); });
    after(0.6f, [this] { finishDialog(); });
}

void MainDialogViewer::finishDialog()
{
    signalOnDialogFinished.Invoke();
    clickEater->object()->setActive(false);
    object()->setActive(false); // Otherwise a tutorial that blocks the scene would switch its buttons off.
    isHiding = false;
    activeDialog.reset(); // The callback may start the next one.
    // The field is emptied before the call. A dialog that the callback starts can then store its
    // own callback here without losing it.
    if (dialogCallback) std::exchange(dialogCallback, {})(true);
}

// ---- Heroes -------------------------------------------------------------------------------------------------------

void MainDialogViewer::showSpeaker(Hero& side, const SerDialogPhrase& phrase)
{
    const auto art = MDialogHerosHolder::heroOf(phrase);
    if (!art) return;
    // Sides are compared, not heroes: two heroes who speak in turn from the same side make no
    // sound.
    if (std::exchange(lastHero, &side) != &side) SoundManager::playEffectOnce(soundPhraseChange, 250, 1);
    side.bubble->object()->setActive(true);
    showHero(side, art.get(), phrase, speakerProminence);
}

void MainDialogViewer::showListener(Hero& side, const SerDialogPhrase& phrase)
{
    side.bubble->object()->setActive(false);
    showHero(side, MDialogHerosHolder::heroOf(phrase).get(), phrase, listenerProminence);
}

void MainDialogViewer::showHero(Hero& side, const MDialogHero* art, const SerDialogPhrase& phrase, float prominence)
{
    // Without a hero the side keeps its former name and picture, but it still takes on the new
    // scale and brightness.
    if (art) {
        side.nameLabel->setText(Translation::_(art->heroName));
        side.sprite->picture = art->getSpriteForPhrase(phrase);
    }
    tween->stopAllActions(side.spriteNode);
    tween->stopAllActions(side.nameNode);
    tween->runAction(side.spriteNode, Tween::ScaleTo(0.15f, prominence));
    tween->runAction(side.spriteNode, Tween::ColorToUI2DSprite(0.3f, prominence));
    tween->runAction(
        side.nameNode, Tween::DelayTime(0.1f)->then(Tween::Ease(Easing::EaseOutBack(), Tween::ScaleTo(0.3f, 1))));
    side.isVisible = true;
}

void MainDialogViewer::hideHero(Hero& side)
{
    // A side that isn't visible has nothing to shrink, and its bubble is left alone.
    if (!std::exchange(side.isVisible, false)) return;
    tween->stopAllActions(side.spriteNode);
    tween->stopAllActions(side.nameNode);
    tween->runAction(side.spriteNode, Tween::ScaleTo(0.1f, 0));
    tween->runAction(
        side.nameNode, Tween::DelayTime(0.05f)->then(Tween::Ease(Easing::EaseInBack(), Tween::ScaleTo(0.1f, 0))));
    side.bubble->object()->setActive(false);
}

// ---- Backgrounds --------------------------------------------------------------------------------------------------

// The half-screen picture is measured from the left edge of its holder, which reaches to the right end of the screen.
void MainDialogViewer::measureBackground()
{
    heroBackHideDist = UiScreen::safe().width - heroBackgroundHolder->anchors.left.offset;
    heroSecondaryBackDist = heroBackHideDist * 0.32f;
    // For example, with a safe width of 1000 and an offset of 200, the hiding place is 800 and the
    // place for a listener 256. A picture 500 wide is centred at 150; one wider than 800 starts at
    // 0.
    heroMainBackDist = std::max(0.0f, (heroBackHideDist - static_cast<float>(heroBackgroundSpite->width)) / 2);
}

void MainDialogViewer::updateBackground(const SerDialogPhrase& phrase, float halfScreenPosition)
{
    const auto art = MDialogHerosHolder::heroOf(phrase);
    if (!art) return;
    const bool isFull = art->typeOfBackgroundSprite(phrase) == DialogBackgroundType::FullScreen;
    (isFull ? heroBackgroundSpriteFullScreen : heroBackgroundSpite)->picture =
        art->getBackgroundSpriteForPhrase(phrase);
    // This must be read before the holder is switched on below. Only a full-screen background that
    // wasn't there before fades in; a change from one to another is immediate.
    const bool appears = isFull && !heroBackgroundHolderFullScreen->object()->active();
    heroBackgroundHolderFullScreen->object()->setActive(isFull);
    heroBackgroundHolder->object()->setActive(!isFull);
    if (appears) {
        heroBackgroundNodeFullScreen->setAlphaWidget(0);
        fadeBackgroundTo(1);
    }
    if (isFull)
        coverScreenWithBackground();
    else
        slideBackgroundTo(halfScreenPosition);
}

void MainDialogViewer::coverScreenWithBackground() const
{
    Sprite& sprite = *heroBackgroundSpriteFullScreen;
    // The type and the picture are looked up separately, so a full-screen type may come without a
    // picture.
    if (!sprite.picture) return;
    const Vector2 size = sizeToCoverScreen(*sprite.picture);
    sprite.setSize(roundToInt(size.x), roundToInt(size.y));
}

Vector2 MainDialogViewer::sizeToCoverScreen(const Picture& picture) const
{
    constexpr float spare = 4;
    const float aspect = picture.aspect();
    // The larger width wins, so that neither direction leaves a gap. For a width of 1600, a height
    // of 1000 and an aspect of 1.5, that is 1600 rather than 1500; with the spare units the size
    // becomes 1604 by 1069.
    const float width =
        std::max(UiScreen::safe().width, aspect * static_cast<float>(heroBackgroundHolderFullScreen->height)) + spare;
    return {static_cast<float>(roundHalfEven(width)), static_cast<float>(roundHalfEven(width / aspect))};
}

void MainDialogViewer::slideBackgroundTo(float position) const
{
    // The former slide is stopped first, or two tweens would pull the node to different places.
    tween->stopAllActions(heroBackgroundNode);
    tween->runAction(heroBackgroundNode, Tween::MoveTo(0.3f, {position, heroBackgroundNode->getPosition().y}));
}

void MainDialogViewer::fadeBackgroundTo(float alpha) const
{
    tween->stopAllActions(heroBackgroundNodeFullScreen);
    tween->runAction(heroBackgroundNodeFullScreen, Tween::FadeToWidget(0.3f, alpha));
}

void MainDialogViewer::clearBackgrounds() const
{
    heroBackgroundHolder->object()->setActive(false);
    heroBackgroundHolderFullScreen->object()->setActive(false);
    heroBackgroundSpite->picture = heroBackgroundSpriteFullScreen->picture = nullptr;
}

}
