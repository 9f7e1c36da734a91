/*
 * Models the growths of the Bloom around the current origin of the shape, so callers place them
 * with In. A flower has its own seed and leaves the shape's dice as they were; buds and roots draw
 * from those dice and so change what is drawn later.
 */
#include "art/models/creatures/Bloom.h"

namespace art {

void AddBloom(Shape& m, float size, int petals, int seed)
{
    // Put back at the end, so a flower can be added or removed without changing the rest of the
    // model. The same seed gives the same flower.
    Dice before = m.dice;
    m.dice.Seed(uint32_t(seed * 911 + 7));
    m.Lump({0, 0, 0}, vec3(0.34f, 0.2f, 0.34f) * size, 0, Paint(tint::bloom * 0.8f, tint::bloom * 0.5f).Soft(0.5f), 0.2f);
    for (int i = 0; i < petals; i++)
    {
        // Five petals stand 72 degrees apart, each off by up to 15, so neighbours keep at least 42
        // degrees between them.
        float turn = 360.0f * float(i) / float(petals) + m.dice(-15, 15), open = m.dice(22, 50);
        m.In(Turn(0, turn) * Turn(open) * Move(0, 0.05f * size, 0), [&] {
            float length = size * m.dice(0.75f, 1.2f), curl = m.dice(-0.9f, -0.3f);
            m.Petal(length, size * 0.42f, curl, Paint(tint::bloom * 1.25f, tint::bloom * 0.62f).Soft(0.3f).Jitter(0.08f).Glow(0.02f), -0.5f);
        });
    }
    m.Lump({0, 0.2f * size, 0}, vec3(0.17f, 0.24f, 0.17f) * size, 0, Paint(tint::bud * 1.1f, tint::bud * 0.8f).Soft(0.8f).Glow(0.75f), 0.1f);
    m.dice = before;
}

void AddBuds(Shape& m, float spread, float size, int count)
{
    for (int i = 0; i < count; i++)
    {
        // Drawn one by one, because the order in which the arguments of a call are evaluated isn't
        // fixed.
        float x = m.dice(-1, 1), y = m.dice(-1, 1), z = m.dice(-1, 1);
        m.Lump(vec3(x, y, z) * spread, vec3(size) * m.dice(0.6f, 1.2f), 0,
               i % 2 ? Paint(tint::bud).Soft(0.8f).Glow(0.6f) : Paint(tint::bloom * 1.05f, tint::bloom * 0.6f).Soft(0.5f), 0.12f);
    }
}

// Needs at least two points, as the thickness is divided by their number less one.
void AddRoot(Shape& m, const std::vector<vec3>& way, float thick)
{
    std::vector<Ring> rings;
    for (size_t i = 0; i < way.size(); i++)
    {
        // With three points the rings are 1, 0.575 and 0.15 times `thick`.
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
