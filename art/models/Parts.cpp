/*
 * Builds the common pieces of models from the primitives of Shape. What has random traits draws
 * from `m.dice`, so one draw more or less changes all that is drawn after it. Most functions lead
 * straight to Loft, Block or Add; a wall takes a longer way: its upper edge and holes are cut into
 * strips, the strips become flat faces in three lists, and each list is added with its own paint.
 */
#include "art/models/Parts.h"
#include <algorithm>

namespace art {

void Rod(Shape& m, vec3 from, vec3 to, float radius, float radiusThere, int sides, const Paint& paint, bool caps)
{
    // Loft needs an `up` that doesn't run along the row. A post along y therefore gets z; a rod
    // along z, or along x, gets y.
    vec3 way = glm::abs(to - from);
    m.Loft({{from, radius, radius}, {to, radiusThere, radiusThere}}, sides, paint, way.y > way.z ? vec3(0, 0, 1) : vec3(0, 1, 0), caps);
}

void Rod(Shape& m, vec3 from, vec3 to, float half, const Paint& paint, int sides) { Rod(m, from, to, half, half, sides, paint); }

void AddBoards(Shape& m, vec3 center, vec3 half, int count, const Stuff& stuff)
{
    // Half of a board's width, as Block takes halves. With half.x = 1 and four boards it is 0.25,
    // and the middles lie at -0.75, -0.25, 0.25 and 0.75.
    float wide = half.x / float(count);
    for (int i = 0; i < count; i++)
    {
        vec3 color = mix(stuff.base, stuff.light, m.dice(0, 0.6f)) * m.dice(0.88f, 1.04f);
        m.Block(center + vec3(-half.x + wide * float(2 * i + 1), m.dice(-0.1f, 0.1f) * half.y, 0), {wide * 0.94f, half.y, half.z}, Paint(color, color * 0.8f).Jitter(0.03f));
    }
}

void AddLegs(Shape& m, float x, float z, float height, float half, const Paint& paint)
{
    for (float a : {-1.0f, 1.0f})
        for (float b : {-1.0f, 1.0f}) m.Block({a * x, height / 2, b * z}, {half, height / 2, half}, paint);
}

void Lighten(Shape& m, size_t first)
{
    // Normals that look down are flipped first, so y is at least 0.8 after the addition and
    // normalize never gets a zero vector. A level (1, 0, 0) becomes about (0.78, 0.62, 0).
    for (size_t i = first; i < m.triangles.size(); i++)
        for (vec3& normal : m.triangles[i].normal) normal = glm::normalize(normal * (normal.y < 0 ? -1.0f : 1.0f) + vec3(0, 0.8f, 0));
}

void AddFlames(Shape& m, vec3 at, float size, int count)
{
    for (int i = 0; i < count; i++)
    {
        // Tongue 0 stands in the middle at full height; the others go round it in steps of 2.4
        // radians, about 137 degrees, so that neighbours in the count stand well apart.
        float angle = float(i) * 2.4f, away = i ? 0.17f * size : 0, high = (i ? m.dice(0.4f, 0.72f) : 1.0f) * size, wide = (i ? 0.11f : 0.19f) * size;
        vec3 out(std::cos(angle) * away, 0, std::sin(angle) * away);
        m.Loft({{at + out, wide * 0.6f, wide * 0.6f}, {at + out + vec3(0, high * 0.3f, 0), wide, wide},
                {at + out * 0.7f + vec3(0.03f * size, high * 0.66f, 0), wide * 0.55f, wide * 0.55f},
                {at + out * 0.4f + vec3(0, high, 0), 0.005f, 0.005f}},
               5, i ? Paint(Hex(0xD9431A), Hex(0xFF9C3A)).Soft(0.6f).Glow(0.42f) : Paint(Hex(0xFF9A2E), Hex(0xFFE9A0)).Soft(0.6f).Glow(0.8f), {0, 0, 1}, false);
    }
}

// ---- walls
namespace {

// Collects flat faces. Each has corners of its own, so that its edges stay sharp.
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

// Beyond the ends the clamp keeps the outermost height. `top` needs two or more points with rising
// x, as their gap is divided by. Points (0, 2) and (4, 3) give 2.25 at x = 1.
float HeightAt(const std::vector<vec2>& top, float x)
{
    size_t i = 1;
    while (i + 1 < top.size() && top[i].x < x) i++;
    return mix(top[i - 1].y, top[i].y, glm::clamp((x - top[i - 1].x) / (top[i].x - top[i - 1].x), 0.0f, 1.0f));
}

}

void AddWall(Shape& m, const std::vector<vec2>& top, const std::vector<vec4>& holes, const WallPaint& paint, float thick)
{
    // With cuts at each point of the upper edge and both sides of each hole, the edge is straight
    // within a strip, and a hole spans all of it or nothing. A wall from 0 to 4 with a hole from 1
    // to 2 gives the strips 0 to 1, 1 to 2 and 2 to 4.
    std::vector<float> cuts;
    for (vec2 p : top) cuts.push_back(p.x);
    for (vec4 hole : holes) cuts.insert(cuts.end(), {hole.x, hole.z});
    std::sort(cuts.begin(), cuts.end());
    cuts.erase(std::unique(cuts.begin(), cuts.end()), cuts.end());
    // At a mere corner of the upper edge the next strip goes on, so no closing face is needed
    // there. Exact comparison works, since the cuts are copies of these same values.
    auto isEnd = [&](float x) {
        return x == cuts.front() || x == cuts.back() || std::any_of(holes.begin(), holes.end(), [x](vec4 hole) { return x == hole.x || x == hole.z; });
    };
    Faces front, back, core;
    const float z = thick / 2;
    auto piece = [&](float a, float b, float low, float highA, float highB) {
        // Drops slivers, such as the part below a door whose hole starts at 0.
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
        for (vec4 hole : holes)
            if (hole.x < b && hole.z > a)
            {
                // The part below the hole, which min keeps from rising above a broken upper edge.
                // `low` then makes the call after the loop start at the top of the hole.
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
    vec3 way = glm::normalize(vec3(rings.back() - rings.front()));
    return m.Loft(round, sides, paint, std::abs(way.y) > 0.8f ? vec3(0, 0, 1) : vec3(0, 1, 0), caps);
}

size_t AddSheet(Shape& m, const std::vector<std::vector<vec3>>& rows, const Paint& paint)
{
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    const int wide = int(rows[0].size());
    for (const auto& row : rows) corners.insert(corners.end(), row.begin(), row.end());
    for (int i = 0; i + 1 < int(rows.size()); i++)
        for (int k = 0; k + 1 < wide; k++)
        {
            // With three points in a row, the cell i = 1, k = 0 has the corners 3, 4, 6 and 7. The
            // diagonal changes from cell to cell, so that folds don't all lean one way.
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
        // The square root spreads the pieces evenly over the area: a quarter of them fall within
        // half the radius. Without it they would crowd in the middle.
        float away = std::sqrt(m.dice()), angle = m.dice(0, 6.28f), s = size * m.dice(0.5f, 1.3f), turn = m.dice(0, 360), lean = m.dice(-30, 30);
        vec3 at = center + vec3(std::cos(angle) * away * spread.x, s * 0.3f + (1 - away) * size * 1.1f, std::sin(angle) * away * spread.y);
        m.In(Move(at) * Turn(lean, turn, lean * 0.6f), [&] { m.Block({0, 0, 0}, {s, s * 0.5f, s * 0.7f}, Paint(color * m.dice(0.82f, 1.1f), color * 0.72f)); });
    }
}

}
