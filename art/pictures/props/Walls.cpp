/*
 * Draws flat marks for walls, and builds one wall with a window. The marks are triangles in planes
 * that face +z, and once all of them are in, FaceFront gives their normals one direction. The
 * window wall is solid instead: planks in front of a dark backing, four fields of each around the
 * opening, and then the sill and the frame.
 */
#include "art/pictures/props/Props.h"

// A wall with a window, and what was scratched into walls.
namespace art {

// Scratches take the light as the wall does.
static void FaceFront(Shape& m)
{
    for (auto& t : m.triangles)
        for (auto& n : t.normal) n = {0, 0, 1};
}

// Strokes in fives on a wall at z = 0, from the upper left: a day each.
Shape Marks(int days)
{
    Shape m;
    m.dice.Seed(9);
    auto stroke = [&](vec2 a, vec2 b, float w) {
        // d points along the stroke and n across it, each w long. The strip is 2w wide at a and
        // half that at b, so it tapers. The two points must differ, since a zero vector can't be
        // normalized.
        vec2 d = glm::normalize(b - a) * w, n(-d.y, d.x);
        m.Add({{a.x - n.x, a.y - n.y, 0}, {a.x + n.x, a.y + n.y, 0}, {b.x - n.x * 0.5f, b.y - n.y * 0.5f, 0}, {b.x + n.x * 0.5f, b.y + n.y * 0.5f, 0}},
              {{0, 2, 1}, {1, 2, 3}}, Paint(Hex(0xEFE6D2) * m.dice(0.86f, 1)).Jitter(0.03f), true);
    };
    for (int i = 0; i < days; i++)
    {
        // Seven fives make a row. Stroke 137 has g = 27 and k = 2: column 6, row 3, so about x =
        // 2.16 and y = -0.93, and 0.116 further right as the third of its five.
        const int g = i / 5, k = i % 5;
        const float x = float(g % 7) * 0.36f + m.dice(-0.012f, 0.012f), y = -float(g / 7) * 0.31f + m.dice(-0.008f, 0.008f);
        if (k < 4)
        {
            // The scatter e grows with the count, from 0.01 to about 0.032 at stroke 137, so later
            // days look less steady.
            const float w2 = 0.012f, e = 0.010f + 0.00016f * float(i);
            stroke({x + 0.058f * float(k) + m.dice(-e, e), y + 0.105f + m.dice(-e, e) * 1.6f},
                   {x + 0.058f * float(k) + m.dice(-e, e), y - 0.105f + m.dice(-e, e) * 1.6f}, w2);
        }
        else
            stroke({x - 0.04f, y - 0.07f}, {x + 0.215f, y + 0.07f}, 0.012f);
    }
    FaceFront(m);
    return m;
}

static void Strokes(Shape& m, const std::vector<vec2>& p, float w, vec3 c)
{
    for (size_t i = 0; i + 1 < p.size(); i++)
    {
        // Both ends are lengthened by 0.4 of w, so that neighbouring strips overlap at a bend.
        vec2 d = glm::normalize(p[i + 1] - p[i]) * w, n(-d.y, d.x), a = p[i] - d * 0.4f, b = p[i + 1] + d * 0.4f;
        m.Add({{a.x - n.x, a.y - n.y, 0}, {a.x + n.x, a.y + n.y, 0}, {b.x - n.x, b.y - n.y, 0}, {b.x + n.x, b.y + n.y, 0}}, {{0, 2, 1}, {1, 2, 3}},
              Paint(c * m.dice(0.88f, 1)).Jitter(0.02f), true);
    }
}

// A drawing on the bunker's wall: a sun over a tree.
Shape Drawing()
{
    Shape m;
    m.dice.Seed(4);
    const vec3 c = Hex(0xEFE6D2);
    auto round = [&](vec2 o, float r, int n, float w) {
        std::vector<vec2> p;
        // Runs to n inclusive to come back to the first angle, but with a new random radius, so
        // the ring need not quite close, like one drawn by hand.
        for (int i = 0; i <= n; i++)
        {
            float a = 6.2831853f * float(i) / float(n), q = r * m.dice(0.93f, 1.07f);
            p.push_back(o + vec2(std::cos(a), std::sin(a)) * q);
        }
        Strokes(m, p, w, c);
    };
    round({0.2f, 0.14f}, 0.085f, 11, 0.009f);
    for (int i = 0; i < 9; i++)
    {
        float a = 0.698f * float(i);
        vec2 d(std::cos(a), std::sin(a));
        Strokes(m, {vec2(0.2f, 0.14f) + d * 0.12f, vec2(0.2f, 0.14f) + d * m.dice(0.16f, 0.19f)}, 0.008f, c);
    }
    round({-0.14f, 0.02f}, 0.13f, 9, 0.009f);
    Strokes(m, {{-0.16f, -0.12f}, {-0.165f, -0.3f}}, 0.009f, c);
    Strokes(m, {{-0.115f, -0.12f}, {-0.11f, -0.3f}}, 0.009f, c);
    Strokes(m, {{-0.34f, -0.3f}, {-0.1f, -0.315f}, {0.1f, -0.3f}, {0.33f, -0.31f}}, 0.009f, c);
    FaceFront(m);
    return m;
}

// Claw marks on the front of the bunker.
Shape ClawMarks()
{
    Shape m;
    m.dice.Seed(6);
    const vec3 c = Hex(0x4E4C4B);
    auto paw = [&](vec2 o, float s, float lean) {
        for (int i = 0; i < 4; i++)
        {
            float x = o.x + 0.11f * s * float(i), y = o.y - 0.05f * std::abs(float(i) - 1.5f);
            m.Add({{x, y, 0},
                   {x + 0.035f * s, y - 0.2f * s, 0},
                   {x + lean * 0.5f, y - 0.42f * s, 0},
                   {x - 0.01f + lean * 0.5f - 0.03f * s, y - 0.4f * s, 0},
                   {x + lean, y - 0.85f * s + 0.1f * float(i % 2), 0}},
                  {{0, 3, 1}, {1, 3, 2}, {3, 4, 2}}, Paint(c).Jitter(0.04f), true);
        }
    };
    // The first two paws lie at z = 0.03 and the third at 0.225. The move is undone afterwards.
    m.at = Move(0, 0, 0.03f);
    paw({1.66f, 2.1f}, 1.0f, 0.22f);
    paw({-2.15f, 1.75f}, 0.8f, -0.2f);
    m.at = Move(0, 0, 0.225f);
    paw({0.35f, 3.12f}, 0.45f, 0.1f);
    m.at = mat4(1);
    FaceFront(m);
    return m;
}

// A room's wall at z = 0 with a window, seen from +z.
Shape WindowWall()
{
    Shape m;
    m.dice.Seed(7);
    const vec3 c = Hex(0x7C6A58), w = Hex(0x8A6242);
    const float l = -1.3f, r = 1.42f, b = 1.12f, t = 2.34f;
    auto boards = [&](float x0, float x1, float y0, float y1) {
        // The opening is 2.72 wide, which is eight planks of 0.34. The 0.01 in the test keeps
        // rounding from adding a ninth as a sliver. Elsewhere the last plank is cut off at x1.
        for (float x = x0; x < x1 - 0.01f; x += 0.34f)
        {
            float e = std::min(x + 0.34f, x1);
            m.Block({(x + e) / 2, (y0 + y1) / 2, -0.06f}, {(e - x) / 2 - 0.006f, (y1 - y0) / 2, 0.06f}, Paint(c * m.dice(0.85f, 1.08f), c * 0.75f).Jitter(0.03f));
        }
    };
    // The backing lies behind the planks, so the gaps of 0.012 between them look dark and not
    // open.
    m.Block({(l - 4.5f) / 2, 1.9f, -0.14f}, {(l + 4.5f) / 2, 2.1f, 0.03f}, Paint(c * 0.3f));
    m.Block({(r + 4.5f) / 2, 1.9f, -0.14f}, {(4.5f - r) / 2, 2.1f, 0.03f}, Paint(c * 0.3f));
    m.Block({0, (b - 0.2f) / 2, -0.14f}, {2, (b + 0.2f) / 2, 0.03f}, Paint(c * 0.3f));
    m.Block({0, (t + 4) / 2, -0.14f}, {2, (4 - t) / 2, 0.03f}, Paint(c * 0.3f));
    boards(-4.5f, l, -0.2f, 4);
    boards(r, 4.5f, -0.2f, 4);
    boards(l, r, -0.2f, b);
    boards(l, r, t, 4);
    const Paint fr(w * 1.1f, w * 0.8f);
    m.Block({(l + r) / 2, b - 0.03f, 0.07f}, {(r - l) / 2 + 0.16f, 0.04f, 0.16f}, Paint(w * 1.15f), 0.015f);
    m.Block({(l + r) / 2, t + 0.05f, 0.02f}, {(r - l) / 2 + 0.12f, 0.07f, 0.07f}, fr, 0.015f);
    for (float x : {l - 0.05f, r + 0.05f}) m.Block({x, (b + t) / 2, 0.02f}, {0.07f, (t - b) / 2 + 0.04f, 0.07f}, fr, 0.015f);
    m.Block({-0.42f, (b + t) / 2, -0.02f}, {0.035f, (t - b) / 2, 0.04f}, fr, 0.01f);
    // The crossbar runs only from the left edge to the upright at -0.42, so the right pane stays
    // whole.
    m.Block({(l - 0.42f) / 2, 1.78f, -0.02f}, {(-0.42f - l) / 2, 0.022f, 0.03f}, fr);
    m.Bake(false, 0.7f);
    return m;
}

}
