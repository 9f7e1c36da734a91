#include "engine/picture/DecalRenderer.h"
#include "engine/picture/MeshRenderer.h"

namespace engine {

Box DecalRenderer::Bounds() const
{
    float reach = Length(_size) / 2;
    return {Object().Position(), {reach, _depth, reach}};
}

namespace {

struct Corner { Vector3 place, mark; };                  // place: in the world; mark: in the mark, where x and z go from -1 to 1

// Cuts a polygon at a border. `inside` gives the distance of a corner to it, which is negative for what is cut off.
template<class Inside> void Clip(std::vector<Corner>& outline, Inside inside)
{
    std::vector<Corner> kept;
    for (size_t i = 0; i < outline.size(); i++)
    {
        const Corner &a = outline[i], &b = outline[(i + 1) % outline.size()];
        float from = inside(a), to = inside(b);
        if (from >= 0) kept.push_back(a);
        if ((from >= 0) != (to >= 0))
        {
            float share = from / (from - to);
            kept.push_back({Lerp(a.place, b.place, share), Lerp(a.mark, b.mark, share)});
        }
    }
    outline = kept;
}

// Whether a triangle is part of a wall, on which a mark that is projected down would become long streaks.
bool IsSteep(Vector3 a, Vector3 b, Vector3 c)
{
    constexpr float most = 0.35f;                        // height of its normal, for 70 degrees
    Vector3 normal = Cross(b - a, c - a);
    return std::abs(normal.y) < most * Length(normal);
}

}

void DecalRenderer::Cut()
{
    pieces.clear();
    Matrix toMark = Object().FromWorld();
    for (const MeshRenderer* ground : MeshRenderer::Shown())
    {
        if (!ground->TakesMarks() || !ground->GetMesh() || !ground->Bounds().Intersects(Bounds())) continue;
        const Mesh& mesh = *ground->GetMesh();
        const Matrix& matrix = ground->Object().WorldMatrix();
        Matrix whole = toMark * matrix;
        auto mark = [&](uint32_t corner) {
            Vector3 at = whole.Point(mesh.vertices[corner]);
            return Vector3{at.x * 2 / _size.x, at.y, at.z * 2 / _size.y};
        };
        for (const auto& part : mesh.parts)
            for (size_t i = 0; i + 2 < part.size(); i += 3)
            {
                if (ground->Floor() > 0 && std::max({mesh.vertices[part[i]].y, mesh.vertices[part[i + 1]].y, mesh.vertices[part[i + 2]].y}) > ground->Floor()) continue;
                Vector3 a = mark(part[i]), b = mark(part[i + 1]), c = mark(part[i + 2]);
                if (std::min({a.x, b.x, c.x}) > 1 || std::max({a.x, b.x, c.x}) < -1 || std::min({a.z, b.z, c.z}) > 1 || std::max({a.z, b.z, c.z}) < -1) continue;
                if (std::min({a.y, b.y, c.y}) > _depth || std::max({a.y, b.y, c.y}) < -_depth) continue;
                std::vector<Corner> outline = {{matrix.Point(mesh.vertices[part[i]]), a}, {matrix.Point(mesh.vertices[part[i + 1]]), b}, {matrix.Point(mesh.vertices[part[i + 2]]), c}};
                if (IsSteep(outline[0].place, outline[1].place, outline[2].place)) continue;
                for (float side : {1.0f, -1.0f})
                {
                    Clip(outline, [side](const Corner& c) { return 1 - side * c.mark.x; });
                    Clip(outline, [side](const Corner& c) { return 1 - side * c.mark.z; });
                }
                Clip(outline, [this](const Corner& c) { return _rise - c.mark.y; });
                for (size_t k = 1; k + 1 < outline.size(); k += 2)                             // a fan of triangles, two at a time
                {
                    Piece piece;
                    size_t corners[4] = {0, k, k + 1, std::min(k + 2, outline.size() - 1)};
                    for (size_t n = 0; n < 4; n++)
                    {
                        piece.corners[n] = outline[corners[n]].place + Vector3{0, 0.015f, 0};
                        piece.uv[n] = {outline[corners[n]].mark.x * 0.5f + 0.5f, outline[corners[n]].mark.z * -0.5f + 0.5f};
                    }
                    pieces.push_back(piece);
                }
            }
    }
}

void DecalRenderer::Draw(Flats& to)
{
    uint32_t version = 0;
    for (const MeshRenderer* ground : MeshRenderer::Shown())
        if (ground->TakesMarks() && ground->GetMesh()) version += ground->GetMesh()->Version();
    if (!known || version != groundVersion) Cut();
    known = true;
    groundVersion = version;
    Spot spot = FindSpot(_shape);
    for (const Piece& piece : pieces) to.Add(piece.corners, piece.uv, spot, Packed(_color), _glows);
    if (_through <= 0) return;
    constexpr float near = 0.2f;                         // share of the way from the camera to the mark: drawn there again, it covers the same pixels, and nothing hides it
    Color faint = _color;
    faint.a *= _through;
    for (Piece piece : pieces)
    {
        for (Vector3& corner : piece.corners) corner = Lerp(to.eye, corner, near);
        to.Add(piece.corners, piece.uv, spot, Packed(faint), _glows);
    }
}

COMPONENT(DecalRenderer, _depth, _rise, _through)

}
