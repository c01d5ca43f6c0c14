#pragma once

#include "engine/core/vector.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace quarrytide {

// A picture in memory: 0xAARRGGBB a pixel, the top row first. Alpha is straight unless a function says otherwise.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint32_t> data;

    Pixels() = default;
    Pixels(int width, int height, uint32_t fill = 0);
    size_t reserve(); // Gets the memory for all pixels at once, and says how many they are.

    uint32_t& at(int x, int y)
    {
        return data[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)];
    }
    uint32_t at(int x, int y) const { return const_cast<Pixels&>(*this).at(x, y); }
    Color color(int x, int y) const;
    bool empty() const { return data.empty(); }
    bool opaque() const;

    Pixels part(int x, int y, int width, int height) const; // transparent where the part reaches beyond the picture
    Pixels mirrored(bool inX, bool inY) const;
    void multiply(const Color& factors); // factors above 1 brighten
    void makeGrey();

    // Colours times alpha, as mixing and scaling want them, and back.
    void premultiply();
    void unpremultiply();
    Pixels scaled(int width, int height) const; // smooth; needs premultiplied pixels and gives such
    Pixels transformed(const Transform2& change) const; // turned about the middle, y up; premultiplied as well

    bool savePng(const std::string& file) const;
    static std::optional<Pixels> decode(std::string_view bytes); // PNG or JPEG
};

uint32_t packed(const Color& color);

}
