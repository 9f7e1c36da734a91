/*
 * Turns sprite names into small ids, and ids into places in the atlas. One table holds the packed
 * pictures of the file for the current resolution, and SpotOf unpacks a picture when it is first
 * asked for. SetSpriteScale only notes the wanted resolution and empties the atlas; the next call
 * that goes through Ready then reads the other file. Ids survive such a change, so a Sprite kept
 * elsewhere still refers to the same name.
 */
#include "engine/canvas/drawing/Sprite.h"
#include "engine/base/Log.h"
#include "engine/canvas/drawing/Packed.h"
#include "engine/object/Reader.h"
#include <atomic>
#include <fstream>
#include <sstream>

namespace engine {

namespace {
struct Size { int width, height; std::string_view packed; };
struct Known { std::string name; std::vector<Size> sizes; };     // the smallest first

std::string folder = "build/made";
std::atomic<int> lines = 720;                            // atomic, since a worker may read it while the screen's size changes

// All sprites. Their pictures stay packed until they are first drawn.
struct Sprites
{
    // The nameless entry at 0 belongs to the default Sprite, so real ids start at 1 and lookups by
    // id need no check for none.
    std::vector<Known> all{{}};
    std::map<std::string, uint16_t, std::less<>> ids;
    // The views in Size::packed point into this, so they are only good until the next read.
    std::string file;
    int lines = 0;

    void Read()
    {
        if (lines == engine::lines) return;
        lines = engine::lines;
        std::string path = folder + "/sprites-" + std::to_string(lines) + ".bin";
        std::ifstream in(path, std::ios::binary | std::ios::ate);
        file.resize(in ? size_t(in.tellg()) : 0);
        in.seekg(0);
        in.read(file.data(), std::streamsize(file.size()));
        if (file.empty()) LogError("No pictures: " + path + " can't be read");
        // Only the sizes go; names and ids stay, also for sprites that the new file lacks.
        for (Known& known : all) known.sizes.clear();
        for (size_t at = 0; at < file.size();)
        {
            size_t end = std::min(file.find('\n', at), file.size());
            std::istringstream head(file.substr(at, end - at));
            std::string name;
            int width = 0, height = 0;
            size_t bytes = 0;
            // A line with name, width, height and byte count stands before each packed picture. If
            // the file starts with "item/axe 48 48 900", that line ends at 18, the data fills 19
            // to 918 and the next line starts at 919.
            if (!(head >> name >> width >> height >> bytes) || end + 1 + bytes > file.size())
            {
                LogError(path + " is damaged");
                break;
            }
            Of(name).sizes.push_back({width, height, std::string_view(file).substr(end + 1, bytes)});
            at = end + 1 + bytes;
        }
        // SpotOf searches upwards and ShapeOf takes the last one, so both need this order.
        for (Known& known : all) std::sort(known.sizes.begin(), known.sizes.end(), [](const Size& a, const Size& b) { return a.height < b.height; });
    }
    Known& Of(const std::string& name)
    {
        auto [place, isNew] = ids.emplace(name, uint16_t(all.size()));
        if (isNew) all.push_back({name, {}});
        return all[place->second];
    }
};
// Can be called on any thread. The first call reads the sprites, while others wait.
Sprites& First()
{
    static Sprites& sprites = *[] {
        auto first = std::make_unique<Sprites>();
        first->Read();
        return first.release();
    }();
    return sprites;
}
// Main thread only: when the scale has changed, this reads the other file.
Sprites& Ready()
{
    Sprites& sprites = First();
    sprites.Read();
    return sprites;
}
}

void SetSpriteFolder(const std::string& value) { folder = value; }
void ReadSprites() { First(); }
void SetSpriteScale(float scale)
{
    int wanted = scale > 1.01f ? 1080 : 720;
    if (wanted == lines) return;
    lines = wanted;
    Atlas::Shared().Empty();
}

Sprite SpriteOf(std::string_view name)
{
    if (name.empty()) return {};
    const Sprites& sprites = Ready();
    auto found = sprites.ids.find(name);
    return found == sprites.ids.end() ? Sprite{} : Sprite{found->second};
}
std::string_view NameOf(Sprite sprite) { return Ready().all[sprite.id].name; }
std::vector<std::string_view> SpriteNames()
{
    std::vector<std::string_view> names;
    for (const Known& known : Ready().all)
        if (!known.name.empty()) names.push_back(known.name);
    return names;
}
float ShapeOf(Sprite sprite)
{
    const Known& known = Ready().all[sprite.id];
    return known.sizes.empty() ? 1 : float(known.sizes.back().width) / float(known.sizes.back().height);
}

AtlasSpot SpotOf(Sprite sprite, float pixels)
{
    const Known& known = Ready().all[sprite.id];
    if (known.sizes.empty()) return {};
    // Stops at the first size that is high enough, or at the largest. The half pixel lets a
    // picture of 48 serve a wish for 48.4 instead of the next larger one.
    size_t size = 0;
    while (size + 1 < known.sizes.size() && float(known.sizes[size].height) < pixels - 0.5f) size++;

    static AtlasIndex<uint32_t, AtlasSpot> spots;
    // The lower 8 bits hold the index of the size: sprite 3 in its second size is 3 * 256 + 1 =
    // 769.
    uint32_t key = uint32_t(sprite.id) << 8 | uint32_t(size);
    if (const AtlasSpot* spot = spots.Find(key)) return *spot;
    const Size& chosen = known.sizes[size];
    std::vector<uint32_t> texels(size_t(chosen.width) * size_t(chosen.height));
    if (!UnpackTexels(chosen.packed, texels)) LogError("The picture \"" + known.name + "\" is damaged");
    return spots.Keep(key, Atlas::Shared().Add(chosen.width, chosen.height, texels.data()));
}

void ReadContent(Reader& from, Sprite& to)
{
    std::string name = from.Text();
    Sprite sprite = SpriteOf(name);
    // An empty name is a valid way to say none. With an unknown one, `to` keeps its value.
    if (sprite || name.empty()) { to = sprite; return; }
    std::vector<std::string_view> known = SpriteNames();
    from.FailUnknown(name, known);
}

}
