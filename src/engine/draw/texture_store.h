#pragma once

#include "engine/draw/picture.h"

struct SDL_Renderer;

namespace quarrytide {

// Keeps the textures of all pictures, up to a limit: those that were not drawn for the longest time go first.
class TextureStore {
public:
    static void open(SDL_Renderer* renderer);
    static void close(); // frees all textures
    static bool isOpen();
    static void nextFrame();
    static uint32_t frame();
    static void setLimit(size_t bytes);
    static size_t used();

    static void keep(Picture& picture, Picture::Kept& kept, Pixels pixels); // makes the texture
    static void drop(Picture& picture);
    static void drop(Picture& picture, size_t index);

private:
    static void makeRoom();
};

}
