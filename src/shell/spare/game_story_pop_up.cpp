/*
 * Fades in the parts of a story one by one, on a timer or at a tap. The filled entries of
 * introParts are the progress: the first of them is the next part, and showing it empties its
 * entry. Showing a part also plans the next step, until none is left and the pop-up closes itself.
 */
#include "shell/spare/game_story_pop_up.h"

#include "runtime/app/each_second.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/candy_button.h"

#include <algorithm>

namespace quarrytide {

void GameStoryPopUp::create(Ref<GameScene> parent, CallbackVoid callback)
{
    openPopUp<GameStoryPopUp>(parent, [callback = std::move(callback)](Ref<GameStoryPopUp> popUp) {
        popUp->init();
        if (callback) callback();
    });
}

void GameStoryPopUp::init()
{
    for (const auto& part : introParts) part->setAlphaWidget(0);
    showNextIntro(STARTING_DELAY);
    if (introButton) introButton->signalOnClick.AddListener(this, &GameStoryPopUp::onTap);
    showSkipButton();
}

void GameStoryPopUp::showSkipButton()
{
    skipButtonNotProperty = skipPrefab.create<CandyButton>();
    skipButtonNotProperty->signalOnClick.AddListener(this, &GameStoryPopUp::closeSelf);
    skipNodeNotProperty = skipButtonNotProperty->object()->getOrAddComponent<UTweenable>();
    skipNodeNotProperty->setScale({0.02f, 0.02f});
    tween->runAction(skipNodeNotProperty, UTweenAction::Ease(Easing::EaseOutBack(), UTweenAction::ScaleTo(0.7f, 1)));
}

int GameStoryPopUp::getIndex() const
{
    const auto next = std::ranges::find_if(introParts, [](const auto& part) { return static_cast<bool>(part); });
    return next == introParts.end() ? -1 : static_cast<int>(next - introParts.begin());
}

void GameStoryPopUp::showNextIntro(float delay)
{
    // The index is taken when the timer is planned. If a tap shows part 1 while the timer for part
    // 1 still waits, getIndex() has become 2, and the old timer gives way to the one that the tap
    // planned.
    tween->delayTime(delay, [self = Ref(this), index = getIndex()] {
        if (!self || self->getIndex() != index) return; // A tap has moved on meanwhile.
        if (index >= 0) return self->showPart(index, ONE_DURATION);
        EachSecond::waitSecondsInObject(self->object(), CLOSING_DELAY, [self] { self->closeSelf(); });
    });
}

void GameStoryPopUp::showPart(int index, float fade)
{
    // The entry has to be empty before showNextIntro() reads the index, or the next timer would be
    // for this same part.
    tween->runAction(std::exchange(introParts[static_cast<size_t>(index)], {}), UTweenAction::FadeToWidget(fade, 1));
    showNextIntro(fade + ONE_DELAY);
}

void GameStoryPopUp::onTap()
{
    if (const int index = getIndex(); index >= 0)
        showPart(index, 0);
    else
        closeSelf();
}

void GameStoryPopUp::closeSelf()
{
    // The timer, a tap and the skip button can each ask for the closing; only the first one starts
    // it.
    if (!hideStarted()) hideInitiated();
}

}
