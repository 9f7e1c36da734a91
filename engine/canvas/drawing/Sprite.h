#pragma once
#include "engine/canvas/drawing/Atlas.h"
#include <string>
#include <string_view>

namespace engine {

class Reader;

// Refers to a small picture by its name: an icon such as "item/axe", or a sign in one colour such as "hammer". The default one is none.
struct Sprite
{
    uint16_t id = 0;
    explicit operator bool() const { return id != 0; }
    bool operator==(const Sprite&) const = default;
};
// The sprite of that name, or none when there is no such picture.
Sprite SpriteOf(std::string_view name);
std::string_view NameOf(Sprite sprite);
void ReadContent(Reader& from, Sprite& to);
// The names of all sprites.
std::vector<std::string_view> SpriteNames();

// The place of the sprite in the atlas, in the smallest size that is at least that many pixels high.
AtlasSpot SpotOf(Sprite sprite, float pixels);
// Width divided by height.
float ShapeOf(Sprite sprite);

// Sets the folder of the files "sprites-720.bin" and "sprites-1080.bin".
void SetSpriteFolder(const std::string& folder);
// Reads the sprites now, not when the first one is needed. Can be called on any thread; all else here only on the main thread.
void ReadSprites();
// Chooses the file that fits the screen, by the pixels per unit of the canvas.
void SetSpriteScale(float scale);

}
