#pragma once
#include "engine/picture/Texture.h"

// A thing without what lies behind it: seen once before black and once before white, its opacity is where both agree.
class Cutout
{
public:
    Cutout(const engine::Texture& onBlack, const engine::Texture& onWhite);
    // As a drawing of that many units, which the sprites are made of.
    void Write(const std::string& file, int width, int height) const;

private:
    int width, height;
    std::vector<uint8_t> texels;                         // r, g, b, a
};
