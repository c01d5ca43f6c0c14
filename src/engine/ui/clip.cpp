/*
 * Plays a clip by advancing a time and drawing each layer at the values between its keys. While
 * playing is true, current is a clip of positive length, which everyFrame() and draw() rely on
 * without testing. Each way of ending a play passes through end(), which gives the waiting task
 * its result.
 */
#include "engine/ui/clip.h"

#include "engine/core/clock.h"
#include "engine/scene/scene_tree.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

void ClipPlayer::setClip(Own<const Clip> newClip)
{
    if (newClip == current) return;
    current = std::move(newClip);
    stop();
}

Task<bool> ClipPlayer::play(int times)
{
    stop();
    if (!isValid() || !activeAndEnabled() || times < 1) return finishedTask(false);
    time = 0;
    timesLeft = times;
    playing = true;
    ended.emplace();
    return ended->task();
}

void ClipPlayer::play(std::function<void()> callback, int times)
{
    // The callback is a parameter and not a capture, because a coroutine keeps its parameters,
    // while captures would vanish with the temporary lambda.
    forget([](Task<bool> played, std::function<void()> callback) -> Task<> {
        co_await played;
        callback();
    }(play(times), std::move(callback)));
}

void ClipPlayer::loop()
{
    stop();
    time = 0;
    timesLeft = 0;
    playing = isValid();
}

void ClipPlayer::stop()
{
    end(false);
}

void ClipPlayer::end(bool finished)
{
    playing = false;
    // Emptied before the result is set, so a play() started from there can install its own
    // completion.
    if (const auto waited = std::exchange(ended, {})) waited->set(finished);
}

void ClipPlayer::disabled()
{
    Widget::disabled();
    // Read before end() clears playing. A counted play isn't resumed, since its waiter has been
    // told false.
    const bool loops = playing && timesLeft == 0;
    end(false);
    playing = loops; // goes on when it is shown again
}

void ClipPlayer::everyFrame()
{
    if (!playing) return;
    time += Clock::frameSeconds() * timeScale;
    if (time < current->length) return;
    // With play(2), the first time the length is reached lowers timesLeft to 1, and the second
    // ends with true. A loop has 0 and passes both tests.
    if (timesLeft == 1) return end(true);
    if (timesLeft > 0) --timesLeft;
    // Keeps the overshoot: 1.6 s in a clip of 1.5 s goes on at 0.1 s.
    time = std::fmod(time, current->length);
}

// ---- Drawing ------------------------------------------------------------------------------------------------------

namespace {
std::optional<Clip::Key> keyAt(const Clip::Layer& layer, float time)
{
    const auto& keys = layer.keys;
    if (keys.empty() || time < keys.front().time || time > keys.back().time) return {};
    // Finds the first key later than time. The range test above ensures that a key precedes it,
    // and the two times differ, so the division below is never by zero.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Clip::Key::time);
    if (next == keys.end()) return keys.back();
    const Clip::Key &a = *(next - 1), &b = *next;
    const float linear = (time - a.time) / (b.time - a.time);
    // With keys at 1 s and 3 s, 1.5 s gives a linear share of 0.25 and an eased one of about 0.16.
    const float share = layer.eased ? linear * linear * (3 - 2 * linear) : linear;
    const auto mix = [share](float from, float to) { return from + (to - from) * share; };
    return Clip::Key{time, {mix(a.position.x, b.position.x), mix(a.position.y, b.position.y)}, mix(a.scale, b.scale),
        mix(a.alpha, b.alpha), mix(a.turned, b.turned)};
}
}

void ClipPlayer::draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor)
{
    if (!playing) return;
    const Rect box = rect();
    for (const auto& layer : current->layers) {
        const auto key = keyAt(layer, time);
        if (!key || !layer.picture || key->scale <= 0) continue;
        const float height = box.height * key->scale, width = height * layer.picture->aspect();
        const Vector2 middle = box.centre() + Vector2{key->position.x * box.width, key->position.y * box.height};
        canvas.draw(*layer.picture, {-width / 2, -height / 2, width, height},
            toPixels * Transform2::turned(key->turned, middle),
            {.color = finalColor.withAlpha(finalColor.a * key->alpha)});
    }
}

}
