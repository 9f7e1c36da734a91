#include "engine/canvas/drawing/Atlas.h"
#include "engine/frame/Clock.h"

namespace engine {

// The atlas begins with a size that every graphics card has. It can become twice as high, for large screens.
static constexpr int MostRows = 2 * Atlas::Side;
static int filledAt = -1000;                             // the last frame in which it was emptied because it was full
static bool WasJustFilled() { return FrameCount() - filledAt < 60; }

Atlas& Atlas::Shared()
{
    static Atlas atlas;
    return atlas;
}

// Removes what is left there from before the atlas was emptied.
static void Clear(Texture& picture, int x, int y, int width) { std::fill_n(picture.Texels().begin() + y * picture.Width() + x, width, 0u); }

// Pictures of similar height stand side by side on a shelf, with an empty texel between them.
AtlasSpot Atlas::Add(int width, int height, const uint32_t* texels)
{
    if (width <= 0 || height <= 0 || width >= Side) return {};
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves)
        if (shelf.x + width < Side && shelf.height >= height && shelf.height <= height + height / 4 + 3 && (!best || shelf.height < best->height))
            best = &shelf;
    if (!best)
    {
        int tall = (height + 3) / 4 * 4;
        if (nextShelf + tall >= picture->Height())
        {
            full = picture->Height() < MostRows || !WasJustFilled(); // otherwise the visible pictures don't fit, and emptying it in each frame wouldn't help
            return {};
        }
        Clear(*picture, 0, nextShelf + tall, Side);
        best = &shelves.emplace_back(Shelf{nextShelf, tall, 0});
        nextShelf += tall + 1;
    }
    AtlasSpot spot{uint16_t(best->x), uint16_t(best->y), uint16_t(width), uint16_t(height)};
    best->x += width + 1;
    for (int y = 0; y < height; y++)
        std::copy_n(texels + y * width, width, picture->Texels().begin() + (spot.y + y) * Side + spot.x);
    Clear(*picture, spot.x, spot.y + height, width);
    for (int y = 0; y < best->height; y++) Clear(*picture, spot.x + width, spot.y + y, 1);
    picture->ChangedRows(spot.y, spot.y + best->height + 1);
    return spot;
}

// The texels of old pictures stay until others need their place, since clearing all of them takes too long for one frame.
// When the atlas is full again soon after it was emptied, the visible pictures don't fit, and it grows.
void Atlas::Empty()
{
    if (full && WasJustFilled() && picture->Height() < MostRows) picture = std::make_shared<Texture>(Side, MostRows);
    if (full) filledAt = FrameCount();
    shelves.clear();
    nextShelf = 0;
    full = false;
    age++;
}

}
