#pragma once

#include "engine/core/task.h"
#include "engine/ui/widget.h"

#include <functional>
#include <optional>

namespace quarrytide {

// A short animation: pictures that move, turn, grow and fade from key to key.
struct Clip {
    struct Key {
        float time = 0; // In seconds from the start of the clip.
        Vector2 position; // The picture's offset from the widget's centre, as fractions of the widget's size.
        float scale = 1; // 1 fills the widget's height
        float alpha = 1;
        float turned = 0; // The rotation in degrees.
    };
    struct Layer {
        Own<Picture> picture;
        std::vector<Key> keys; // Sorted by time. The layer is visible from its first key to its last.
        bool eased = true; // The picture slows down at each key. Keys that trace a curve need it switched off.
    };
    std::string name;
    float length = 0; // In seconds.
    std::vector<Layer> layers;
};

// Plays clips. Whoever awaits one always goes on: with true after its nominal time, and with false as soon as another
// clip is set, or the player is stopped, hidden or destroyed.
class ClipPlayer : public Widget {
public:
    float timeScale = 1;

    void setClip(Own<const Clip> newClip);
    const Own<const Clip>& clip() const { return current; }
    bool isValid() const { return current && current->length > 0; }
    float length() const { return isValid() ? current->length : 0; }

    Task<bool> play(int times = 1);
    void play(std::function<void()> callback, int times = 1); // The callback runs however the clip ends.
    void loop();
    void stop(); // The player shows nothing afterwards.
    bool isPlaying() const { return playing; }

    void disabled() override;
    void everyFrame() override;
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    void end(bool finished);

    Own<const Clip> current;
    bool playing = false;
    int timesLeft = 0; // The repetitions that are left, or 0 for a loop.
    float time = 0;
    std::optional<Completion<bool>> ended;
};

}
