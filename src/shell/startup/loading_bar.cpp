/*
 * Shows the progress of a loading as a number and a bar, with a random tip below. The number jumps
 * to each new value at once, while the bar follows frame by frame towards the stored target. The
 * tips change with the one-second signal, which is heard only while the component is enabled.
 */
#include "shell/startup/loading_bar.h"

#include "data/translations/lazy_translation.h"
#include "data/translations/translation.h"
#include "engine/core/clock.h"
#include "engine/core/numbers.h"
#include "runtime/app/each_second.h"
#include "runtime/util/u_random.h"

namespace quarrytide {

namespace {
constexpr float speed = 10; // of the bar: the share of its way that it would make in a second

const std::vector<TranslationKey>& texts()
{
    static const std::vector<TranslationKey> tips{
        _("Super Crown allows you to make merges when there aren't enough pieces."),
        _("The more objects involved in the merge at the same time, the more profitable it is."),
        _("You need ingredients to complete orders and get residential buildings."),
        _("Drag the hummer icon to the object you want to delete. This can help free up space."),
        _("Not all obstacles can be moved. First of all, they need to be removed, to access other objects."),
        _("Build community buildings to get bonuses every day."),
        _("Chests can also participate in the merge. The largest chest has more rewards than it contains."),
    };
    return tips;
}
}

void LoadingBar::created()
{
    percentsLabel->text.clear();
    loadingLine->setValue(0);
    updateText();
}

void LoadingBar::enabled()
{
    EachSecond::Instance().signalEachSecond.AddListener(this, &LoadingBar::tryUpdateText);
}

void LoadingBar::disabled()
{
    EachSecond::Instance().signalEachSecond.RemoveListener(this);
}

void LoadingBar::tryUpdateText()
{
    // With a duration of 1, one tick raises the counter from 0 to 1 and the next changes the tip
    // and sets it back to 0, so a tip stays for two ticks.
    if (secondsFromLastUpdate < ONE_TEXT_PIECE_SECONDS_DURATION) {
        ++secondsFromLastUpdate;
    } else {
        updateText();
        secondsFromLastUpdate = 0;
    }
}

void LoadingBar::updateText()
{
    // Empty until the translations are there; a later tick then brings the first tip.
    textsLabel->text =
        Translation::Instance().isInitDone() ? Translation::_(URandom::getArrayRandomElement(texts())) : "";
}

void LoadingBar::updatePercents(float percents)
{
    percentsLabel->text = std::to_string(roundToInt(percents)) + "%";
    // The percents run to 100, the bar to 1: 42.4 gives the text 42% and the target 0.424.
    target = percents / 100;
}

// It glides to its value: the steps of a loading take very different times.
void LoadingBar::everyFrame()
{
    // At 60 frames a second each frame covers 10 / 60, about a sixth, of what is left. The limit
    // of 1 keeps a frame longer than 0.1 seconds from carrying the bar past its target.
    const float way = target - loadingLine->value();
    loadingLine->setValue(loadingLine->value() + way * std::min(1.f, Clock::frameSeconds() * speed));
}

}
