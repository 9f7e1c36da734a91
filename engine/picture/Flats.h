#pragma once
#include "engine/picture/Renderer.h"

namespace engine {

// Where a small picture lies in a texture.
struct Spot { const Texture* texture = nullptr; float left = 0, top = 0, right = 1, bottom = 1; };
// The soft shapes that smoke, light, marks and sparks are made of, all in one texture:
// "white", "disc", "puff", "shaft", "ring", "rim", "spark", "leaf", "chevron", "inward", "drop", "blot".
Spot FindSpot(std::string_view name);
// One of a sheet's equal fields, counted along its rows.
Spot SheetField(const Texture& sheet, int columns, int rows, int field);

struct FlatVertex { Vector3 position; uint16_t u, v; uint32_t color; };

// Flat, see-through pieces in the world, collected for one picture: those that are far come first, light is added at the end.
class Flats
{
public:
    Vector3 eye, right, up, ahead;       // of the camera

    void Begin(const Matrix& camera);
    void Add(const std::array<Vector3, 4>& corners, const Spot& spot, uint32_t color, bool glows);
    // The same with corners anywhere in the spot, 0…1.
    void Add(const std::array<Vector3, 4>& corners, const std::array<Vector2, 4>& places, const Spot& spot, uint32_t color, bool glows);
    // Turned to the camera.
    void AddFacing(Vector3 center, float halfWidth, float halfHeight, float degrees, const Spot& spot, uint32_t color, bool glows);
    // A ribbon between two points, as broad as told at each end, turned to the camera.
    void AddRibbon(Vector3 from, Vector3 to, float fromWidth, float toWidth, const Spot& spot, uint32_t fromColor, uint32_t toColor, bool glows);
    void Finish();

    struct Run { const Texture* texture; bool glows; uint32_t first, count; };   // in pieces of four vertices
    std::vector<FlatVertex> vertices;
    std::vector<Run> runs;

private:
    struct Piece { float depth; uint32_t number; };
    std::vector<Piece> order;
    std::vector<FlatVertex> unsorted;
    std::vector<std::pair<const Texture*, bool>> kinds;
};

// A renderer that draws flat pieces.
class FlatRenderer : public Renderer
{
public:
    virtual void Draw(Flats& to) = 0;
    void Enabled() override;
    void Disabled() override;
    void Refresh() override {}
    static const std::vector<FlatRenderer*>& Shown();
};

// One that shows a single picture: one of the soft shapes, or a texture of its own ("_MainTex" of its material or overrides).
class ShapeRenderer : public FlatRenderer
{
public:
    Color Tint() const { return _color; }
    void SetTint(Color value) { SetSeen(_color, value); }
    // In metres.
    Vector2 Size() const { return _size; }
    void SetSize(Vector2 value);
    void SetShape(std::string name) { SetSeen(_shape, std::move(name)); }

protected:
    std::string _shape = "disc";
    Vector2 _size{1, 1};
    Color _color;
    bool _glows = false;
    Spot Picture() const;
};

}
