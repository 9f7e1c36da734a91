#pragma once
#include "engine/picture/Texture.h"

// The picture of a thing without its background. The thing was drawn on black and on white; the more both pictures agree, the more opaque it is.
class Cutout
{
public:
    Cutout(const engine::Texture& onBlack, const engine::Texture& onWhite);
    // Writes it as an SVG drawing of that size, out of which the sprites are made.
    void Write(const std::string& file, int width, int height) const;

private:
    int width, height;
    std::vector<uint8_t> texels;                         // r, g, b, a
};
