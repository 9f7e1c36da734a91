#pragma once
#include "engine/picture/Texture.h"
#include <cstdint>
#include <unordered_map>

namespace engine {

// Where a small picture stands in the atlas, in texels.
struct AtlasSpot { uint16_t x = 0, y = 0, width = 0, height = 0; };

// The one texture that everything on all canvases is drawn from: letters, signs, icons, corners. They come when they are first drawn.
class Atlas
{
public:
    static constexpr int Side = 2048;
    static Atlas& Shared();

    // Copies a picture in; its colours are multiplied by their opacity. An empty spot when there is no room left.
    AtlasSpot Add(int width, int height, const uint32_t* texels);
    // Something found no room since it was last emptied. Asks without making an atlas: there may be nothing to draw from one.
    static bool IsFull() { return full; }
    // Forgets everything. All canvases are written anew then.
    void Empty();
    // Rises when it is emptied: spots of before mean nothing any more.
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

// Spots by what they show. It forgets them with the atlas.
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
