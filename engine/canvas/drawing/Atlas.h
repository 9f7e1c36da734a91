#pragma once
#include "engine/picture/Texture.h"
#include <cstdint>
#include <unordered_map>

namespace engine {

// Where a small picture is in the atlas, in texels.
struct AtlasSpot { uint16_t x = 0, y = 0, width = 0, height = 0; };

// The texture with all small pictures that canvases draw: letters, signs, icons, corners. Each is added when it is first drawn.
class Atlas
{
public:
    static constexpr int Side = 2048;
    static Atlas& Shared();

    // Adds a picture, whose colours must be multiplied by their opacity. Returns an empty spot when there is no room left.
    AtlasSpot Add(int width, int height, const uint32_t* texels);
    // Whether something found no room since the atlas was last emptied, and emptying it again can help. Static, so that it can be asked before there is an atlas.
    static bool IsFull() { return full; }
    // Removes all pictures. After it, all canvases draw everything again.
    void Empty();
    // A number that changes when the atlas is emptied, after which older spots are invalid.
    int Age() const { return age; }
    const std::shared_ptr<Texture>& Picture() const { return picture; }

private:
    Atlas() : picture(std::make_shared<Texture>(Side, Side)) {}
    struct Shelf { int y, height, x; };
    std::shared_ptr<Texture> picture;
    std::vector<Shelf> shelves;
    int nextShelf = 0, age = 0;
    static inline bool full = false;
};

// Remembers which picture is where in the atlas, until that is emptied.
template<class Key, class Value> class AtlasIndex
{
public:
    const Value* Find(const Key& key)
    {
        if (age != Atlas::Shared().Age()) known.clear(), age = Atlas::Shared().Age();
        auto found = known.find(key);
        return found == known.end() ? nullptr : &found->second;
    }
    const Value& Keep(const Key& key, const Value& value) { return known[key] = value; }

private:
    std::unordered_map<Key, Value> known;
    int age = -1;
};

}
