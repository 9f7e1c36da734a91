#pragma once
#include "engine/picture/Renderer.h"
#include "engine/picture/Texture.h"

namespace engine {

// A part of a texture. The edges are shares of its width and height.
struct Spot { const Texture* texture = nullptr; float left = 0, top = 0, right = 1, bottom = 1; };
// The built-in soft shape of that name, for smoke, light, marks and sparks:
// "white", "disc", "puff", "shaft", "ring", "rim", "round", "spark", "leaf", "chevron", "inward", "drop", "blot".
Spot FindSpot(std::string_view name);
// One field of a texture that is divided into equal fields. They are numbered row by row.
Spot SheetField(const Texture& sheet, int columns, int rows, int field);

struct FlatVertex { Vector3 position; uint16_t u, v; uint32_t color; };

// Collects the flat, transparent pieces in the world for one picture, and sorts them: farther ones are drawn first, and those that glow last.
class Flats
{
public:
    Vector3 eye, right, up, ahead;       // position and directions of the camera

    void Begin(const Matrix& camera);
    void Add(const std::array<Vector3, 4>& corners, const Spot& spot, uint32_t color, bool glows);
    // The same with a part of the spot. `places` are the corners in it, 0…1.
    void Add(const std::array<Vector3, 4>& corners, const std::array<Vector2, 4>& places, const Spot& spot, uint32_t color, bool glows);
    // Adds a piece that faces the camera, rotated by so many degrees in the picture.
    void AddFacing(Vector3 center, float halfWidth, float halfHeight, float degrees, const Spot& spot, uint32_t color, bool glows);
    // Adds a ribbon between two points that faces the camera. Its width and colour change from one end to the other.
    void AddRibbon(Vector3 from, Vector3 to, float fromWidth, float toWidth, const Spot& spot, uint32_t fromColor, uint32_t toColor, bool glows);
    void Finish();

    struct Run { const Texture* texture; bool glows; uint32_t first, count; };   // first, count: in pieces, each of four vertices
    std::vector<FlatVertex> vertices;
    std::vector<Run> runs;

private:
    struct Piece { float depth; uint32_t number; };
    std::vector<Piece> order;
    std::vector<FlatVertex> unsorted;
    std::vector<std::pair<const Texture*, bool>> kinds;
};

// Base of renderers that draw flat pieces.
class FlatRenderer : public Renderer
{
public:
    virtual void Draw(Flats& to) = 0;
    void Enabled() override;
    void Disabled() override;
    void Refresh() override {}
    static const std::vector<FlatRenderer*>& Shown();
};

// Base of flat renderers that show one of the soft shapes.
class ShapeRenderer : public FlatRenderer
{
public:
    Color Tint() const { return _color; }
    void SetTint(Color value) { SetSeen(_color, value); }
    // In metres.
    Vector2 Size() const { return _size; }
    void SetSize(Vector2 value);

protected:
    std::string _shape = "disc";
    Vector2 _size{1, 1};
    Color _color;
    bool _glows = false;
};

}
