#pragma once

#include "engine/draw/picture.h"

struct SDL_Renderer;

namespace quarrytide {

// Keeps the textures of all pictures, up to a limit: those that were not drawn for the longest time go first.
// Of a picture's several textures, those that it has not shown for two seconds go as well: the sizes that a zoom has
// left behind, say. The textures of ready pictures stay as long as their pictures do, and don't count.
class TextureStore {
public:
    static void open(SDL_Renderer* renderer);
    static void close(); // frees all textures
    static bool isOpen();
    static void nextFrame();
    static uint32_t frame();
    static void setLimit(size_t bytes);
    static size_t used();
    static bool isSoftware();

    static Picture::Kept trimmed(Pixels pixels); // Cuts off the transparent margins. Any thread may call this.
    static Picture::Kept& keep(Picture& picture, Picture::Kept kept);
    static SDL_Texture* textureOf(const Picture::Kept& kept);
    static Picture::Kept& keepReady(Picture& picture);
    static void drop(Picture& picture);
    static void drop(Picture& picture, size_t index);

private:
    static void makeRoom();
    static void dropLeftBehind();
};

}
