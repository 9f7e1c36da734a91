/*
 * Keeps the list of flat renderers that are switched on, and turns the pieces of one picture into
 * sorted vertices and runs. Begin has to come first, because the Add methods need the camera's
 * directions; they only collect, and Finish puts everything in order. AddFacing and AddRibbon work
 * out four corners and pass them on to Add.
 */
#include "engine/picture/Flats.h"

namespace engine {

// Plain pointers, so each renderer has to leave the list in Disabled.
static std::vector<FlatRenderer*> shown;
const std::vector<FlatRenderer*>& FlatRenderer::Shown() { return shown; }

void FlatRenderer::Enabled()
{
    Object().SetWatched(MoveWatcher::Picture, true);
    shown.push_back(this);
    PictureChanged();
}

void FlatRenderer::Disabled()
{
    std::erase(shown, this);
    PictureChanged();
}

void ShapeRenderer::SetSize(Vector2 value)
{
    _size = value;
    // Lets a derived class drop what it worked out for the old size, as DecalRenderer does with
    // its cut pieces.
    Refresh();
    PictureChanged();
}

Spot SheetField(const Texture& sheet, int columns, int rows, int field)
{
    // With 4 columns and 2 rows, field 5 is the second in the lower row: left 0.25, top 0.5.
    // Numbers beyond the last field show the last one.
    field = std::clamp(field, 0, std::max(columns * rows - 1, 0));
    float width = 1.0f / float(std::max(columns, 1)), height = 1.0f / float(std::max(rows, 1));
    float left = float(field % std::max(columns, 1)) * width, top = float(field / std::max(columns, 1)) * height;
    return {&sheet, left, top, left + width, top + height};
}

void Flats::Begin(const Matrix& camera)
{
    eye = camera.Position();
    right = camera.Direction({1, 0, 0});
    up = camera.Direction({0, 1, 0});
    ahead = camera.Direction({0, 0, 1});
    order.clear();
    unsorted.clear();
    kinds.clear();
    vertices.clear();
    runs.clear();
}

void Flats::Add(const std::array<Vector3, 4>& corners, const Spot& spot, uint32_t color, bool glows)
{
    Add(corners, {Vector2{0, 0}, Vector2{1, 0}, Vector2{1, 1}, Vector2{0, 1}}, spot, color, glows);
}

void Flats::Add(const std::array<Vector3, 4>& corners, const std::array<Vector2, 4>& places, const Spot& spot, uint32_t color, bool glows)
{
    auto share = [](float from, float to, float at) { return uint16_t(Clamp01(from + (to - from) * at) * 65535 + 0.5f); };
    // Depth is measured at the middle between two opposite corners. Glowing pieces share one very
    // low depth, which puts them behind all others in the order.
    order.push_back({glows ? -1e9f : Dot(ahead, (corners[0] + corners[2]) / 2), uint32_t(kinds.size())});
    kinds.push_back({spot.texture, glows});
    for (size_t i = 0; i < 4; i++) unsorted.push_back({corners[i], share(spot.left, spot.right, places[i].x), share(spot.top, spot.bottom, places[i].y), color});
}

void Flats::AddFacing(Vector3 center, float halfWidth, float halfHeight, float degrees, const Spot& spot, uint32_t color, bool glows)
{
    Vector3 x = right * halfWidth, y = up * halfHeight;
    if (degrees != 0)
    {
        float c = std::cos(degrees * ToRadians), s = std::sin(degrees * ToRadians);
        // Both axes turn together, so the piece stays a rectangle; positive degrees turn it
        // counterclockwise in the picture.
        x = (right * c + up * s) * halfWidth;
        y = (up * c - right * s) * halfHeight;
    }
    Add({center - x + y, center + x + y, center + x - y, center - x - y}, spot, color, glows);
}

void Flats::AddRibbon(Vector3 from, Vector3 to, float fromWidth, float toWidth, const Spot& spot, uint32_t fromColor, uint32_t toColor, bool glows)
{
    // At right angles to both the ribbon and the look at its middle. It is halved because the
    // widths go from edge to edge.
    Vector3 side = Normalized(Cross(to - from, (from + to) / 2 - eye)) / 2;
    Add({from - side * fromWidth, from + side * fromWidth, to + side * toWidth, to - side * toWidth}, spot, fromColor, glows);
    // Add has just appended four vertices, and the last two are those at `to`.
    unsorted[unsorted.size() - 1].color = unsorted[unsorted.size() - 2].color = toColor;
}

void Flats::Finish()
{
    // Stable, so pieces of equal depth, such as all that glow, keep the order in which they were
    // added.
    std::stable_sort(order.begin(), order.end(), [](const Piece& a, const Piece& b) { return a.depth > b.depth; });
    vertices.reserve(unsorted.size());
    for (const Piece& piece : order)
    {
        auto [texture, glows] = kinds[piece.number];
        // Only neighbours in the sorted order share a run: textures A, A, B, A give three runs, as
        // joining the last A to the first would break the order.
        if (runs.empty() || runs.back().texture != texture || runs.back().glows != glows) runs.push_back({texture, glows, uint32_t(vertices.size() / 4), 0});
        runs.back().count++;
        const FlatVertex* from = &unsorted[piece.number * 4];
        vertices.insert(vertices.end(), from, from + 4);
    }
}

COMPONENT(ShapeRenderer, _shape, _size, _color, _glows)

}
