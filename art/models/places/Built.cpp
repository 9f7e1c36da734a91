/*
 * Appends the parts that built places have in common to a Shape the caller owns. Walls and sheets
 * are worked out as lists of corners and triangles for Shape::Add, while tubes, beams and roots
 * become rings for Shape::Loft. Rubble and roots also roll the shape's own dice. Nothing here
 * calls Bake, so the caller decides what is added before it and what after.
 */
#include "art/models/places/Built.h"
#include <algorithm>
#include <memory>
#include <mutex>

namespace art {
namespace {

// Flat pieces, each with corners of its own.
struct Faces
{
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    void Add(vec3 a, vec3 b, vec3 c, vec3 d)
    {
        int first = int(corners.size());
        corners.insert(corners.end(), {a, b, c, d});
        faces.insert(faces.end(), {{first, first + 1, first + 2}, {first, first + 2, first + 3}});
    }
};

// Reads the edge at x on the straight line between the two points around it; beyond the ends the
// end height holds. Points (0, 2) and (4, 3) give 2.25 at x = 1. It needs two points or more, in
// rising x.
float HeightAt(const std::vector<vec2>& top, float x)
{
    size_t i = 1;
    while (i + 1 < top.size() && top[i].x < x) i++;
    return mix(top[i - 1].y, top[i].y, glm::clamp((x - top[i - 1].x) / (top[i].x - top[i - 1].x), 0.0f, 1.0f));
}

}

void AddWall(Shape& m, const std::vector<vec2>& top, const std::vector<vec4>& holes, const WallPaint& paint, float thick)
{
    std::vector<float> cuts;
    for (vec2 p : top) cuts.push_back(p.x);
    for (vec4 hole : holes) cuts.insert(cuts.end(), {hole.x, hole.z});
    // Between two cuts the edge is straight and no hole begins or ends. Sorting comes first, as
    // unique drops only equal neighbours.
    std::sort(cuts.begin(), cuts.end());
    cuts.erase(std::unique(cuts.begin(), cuts.end()), cuts.end());
    // Exact comparison works, as the cuts are copies of these same numbers. Side faces are needed
    // only here; elsewhere the next slice hides them.
    auto isEnd = [&](float x) {
        return x == cuts.front() || x == cuts.back() || std::any_of(holes.begin(), holes.end(), [x](vec4 hole) { return x == hole.x || x == hole.z; });
    };
    Faces front, back, core;
    const float z = thick / 2;
    auto piece = [&](float a, float b, float low, float highA, float highB) {
        if (std::max(highA, highB) < low + 0.02f) return;
        front.Add({a, low, z}, {b, low, z}, {b, highB, z}, {a, highA, z});
        back.Add({b, low, -z}, {a, low, -z}, {a, highA, -z}, {b, highB, -z});
        core.Add({a, highA, z}, {b, highB, z}, {b, highB, -z}, {a, highA, -z});
        if (low > 0) core.Add({a, low, -z}, {b, low, -z}, {b, low, z}, {a, low, z});
        if (isEnd(a)) core.Add({a, low, -z}, {a, low, z}, {a, highA, z}, {a, highA, -z});
        if (isEnd(b)) core.Add({b, low, z}, {b, low, -z}, {b, highB, -z}, {b, highB, z});
    };
    for (size_t i = 0; i + 1 < cuts.size(); i++)
    {
        float a = cuts[i], b = cuts[i + 1], low = 0, highA = HeightAt(top, a), highB = HeightAt(top, b);
        // A hole {1, 0.9, 2, 2.1} under an edge at 3 leaves its slice one piece from 0 to 0.9 and
        // one from 2.1 to 3. Holes must not share a stretch of x, because each fills from 0 up to
        // its own foot.
        for (vec4 hole : holes)
            if (hole.x < b && hole.z > a)
            {
                piece(a, b, 0, std::min(hole.y, highA), std::min(hole.y, highB));
                low = hole.w;
            }
        piece(a, b, low, highA, highB);
    }
    m.Add(front.corners, front.faces, Paint(paint.front).Soft(0));
    m.Add(back.corners, back.faces, Paint(paint.back).Soft(0));
    m.Add(core.corners, core.faces, Paint(paint.core).Soft(0).Jitter(0.12f));
}

size_t AddTube(Shape& m, const std::vector<vec4>& rings, int sides, const Paint& paint, bool caps)
{
    std::vector<Ring> round;
    for (vec4 ring : rings) round.push_back({vec3(ring), ring.w, ring.w});
    // A steep tube hands Loft z instead of y, which would lie almost along it.
    vec3 way = glm::normalize(vec3(rings.back() - rings.front()));
    return m.Loft(round, sides, paint, std::abs(way.y) > 0.8f ? vec3(0, 0, 1) : vec3(0, 1, 0), caps);
}

void AddBeam(Shape& m, vec3 from, vec3 to, float half, const Paint& paint, int sides) { AddTube(m, {vec4(from, half), vec4(to, half)}, sides, paint); }

size_t AddSheet(Shape& m, const std::vector<std::vector<vec3>>& rows, const Paint& paint)
{
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    const int wide = int(rows[0].size());
    for (const auto& row : rows) corners.insert(corners.end(), row.begin(), row.end());
    for (int i = 0; i + 1 < int(rows.size()); i++)
        for (int k = 0; k + 1 < wide; k++)
        {
            // With 5 points a row, i = 1 and k = 2 give corners 7, 8, 12 and 13. The order of
            // points and rows decides which way the faces look.
            int a = i * wide + k, b = a + 1, c = a + wide, d = c + 1;
            if ((i + k) & 1) faces.insert(faces.end(), {{a, b, c}, {b, d, c}});
            else faces.insert(faces.end(), {{a, b, d}, {a, d, c}});
        }
    return m.Add(corners, faces, paint);
}

void AddRubble(Shape& m, vec3 center, vec2 spread, int count, float size, vec3 color)
{
    for (int i = 0; i < count; i++)
    {
        // The square root spreads the pieces evenly over the ellipse instead of crowding its
        // middle.
        float away = std::sqrt(m.dice()), angle = m.dice(0, 6.28f), s = size * m.dice(0.5f, 1.3f), turn = m.dice(0, 360), lean = m.dice(-30, 30);
        vec3 at = center + vec3(std::cos(angle) * away * spread.x, s * 0.3f + (1 - away) * size * 1.1f, std::sin(angle) * away * spread.y);
        m.In(Move(at) * Turn(lean, turn, lean * 0.6f), [&] { m.Block({0, 0, 0}, {s, s * 0.5f, s * 0.7f}, Paint(color * m.dice(0.82f, 1.1f), color * 0.72f)); });
    }
}

void AddRoot(Shape& m, const std::vector<vec3>& way, float thick)
{
    std::vector<Ring> rings;
    for (size_t i = 0; i < way.size(); i++)
    {
        // Thins from the full thickness to 0.15 of it; `way` needs two points or more.
        float t = thick * (1 - 0.85f * float(i) / float(way.size() - 1));
        rings.push_back({way[i], t, t});
    }
    m.Loft(rings, 4, Paint(tint::bloom * 0.8f, tint::bloom * 0.42f).Soft(0.6f).Jitter(0.1f).Glow(0.02f), {0.1f, 0.2f, 1}, false);
    for (size_t i = 1; i < way.size(); i++)              // folded leaves, and now and then a bud
    {
        float turn = m.dice(0, 360), size = thick * m.dice(3, 4.6f);
        const Paint leaf = Paint(tint::bloom * 1.3f, tint::bloom * 0.6f).Soft(0.3f).Jitter(0.1f).Glow(0.05f);
        m.In(Move(way[i]) * Turn(0, turn) * Turn(m.dice(25, 60)), [&] { m.Petal(size, size * 0.5f, -0.6f, leaf, -0.4f); });
        if (m.dice() < 0.2f)
            m.Lump(way[i] + vec3(0, thick * 0.6f, thick * 0.4f), vec3(thick * m.dice(0.45f, 0.65f)), 0, Paint(tint::bud * 0.95f).Soft(0.8f).Glow(0.3f), 0.1f);
    }
}

}
