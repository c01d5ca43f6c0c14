#pragma once

#include "engine/core/task.h"
#include "engine/scene/component.h"

#include <functional>
#include <string>
#include <vector>

namespace quarrytide {

class Button;
class Picture;
class Sprite;

// Shows a picture from the web. Until it has arrived, and when it can't be had, the sprite keeps what it shows.
class WebSprite : public Component {
public:
    // The picture of one address, shared by all who ask for it. It is downloaded once, and dropped a few seconds after
    // the last hold has ended unless it is pinned.
    class Pointer : public Object {
    public:
        explicit Pointer(std::string url);

        void retain(std::function<void()> callback); // It calls back when the picture is there, never after a failure.
        void release();
        void putToCache() { _allowNoRefs = true; } // Pins the picture for the rest of the run.
        const Own<Picture>& texture() const { return _texture; }
        void cleanUp();

    private:
        static constexpr double KEPT_SECONDS = 5;

        Task<> download();

        std::string _url;
        int _refs = 0;
        bool _is_loading = false;
        bool _cancel_download = false;
        bool _allowNoRefs = false;
        Own<Picture> _texture;
        std::vector<std::function<void()>> _waiting_list;
    };

    static Own<Pointer> getUrlPointer(const std::string& url);
    static void preloadImage(const std::string& url); // Downloads the picture and pins it.

    // Set by the layout.
    Ref<Sprite> showSpriteAt;
    Ref<Button> button; // It may be missing. Otherwise all its states show the picture.
    bool putInCache = false; // Pins every picture that the widget asks for.
    std::string defaultUrl;

    const std::string& spriteUrl() const { return _url; }
    void setSpriteUrl(const std::string& url); // An empty address, or the current one, changes nothing.
    void setSprite(const Own<Picture>& sprite); // It takes the place of the address, even of one that still loads.
    void setSpriteDepth(int depth);

    void start() override { setSpriteUrl(defaultUrl); }

private:
    void show(const Own<Picture>& sprite);

    std::string _url;
};

}
