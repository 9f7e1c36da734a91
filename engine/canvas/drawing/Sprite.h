#pragma once
#include "engine/canvas/drawing/Atlas.h"
#include <string>
#include <string_view>

namespace engine {

class Reader;

// A picture by its name: an icon such as "item/axe", or a one-colour sign such as "hammer". It may be none.
struct Sprite
{
    uint16_t id = 0;
    explicit operator bool() const { return id != 0; }
    bool operator==(const Sprite&) const = default;
};
// None, when there is no such picture.
Sprite SpriteOf(std::string_view name);
std::string_view NameOf(Sprite sprite);
void ReadContent(Reader& from, Sprite& to);
// All names, for whoever shows or checks them.
std::vector<std::string_view> SpriteNames();

// Its place in the atlas, drawn for that many pixels of height, or for the next larger size that exists.
AtlasSpot SpotOf(Sprite sprite, float pixels);
// Width divided by height.
float ShapeOf(Sprite sprite);

// Where the files "sprites-720.bin" and "sprites-1080.bin" lie.
void SetSpriteFolder(const std::string& folder);
// Reads them now, not when the first is asked for. A worker may do it; all else here is for the main thread.
void ReadSprites();
// Pixels a unit of the canvas: chooses the file whose pictures fit best.
void SetSpriteScale(float scale);

}
