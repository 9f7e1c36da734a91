/*
 * Common parts for the models: a shape with seeded dice, rods, boards, legs, flames and normals
 * bent upwards. Begun makes the Shape; the others change the one they are given. Boards and flames
 * draw from its dice, so the order of calls changes how later parts turn out.
 */
#include "art/models/things/Things.h"

namespace art {

Shape Begun(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed));
    return m;
}

void Rod(Shape& m, vec3 from, vec3 to, float radius, float radiusThere, int sides, const Paint& paint, bool caps)
{
    // The side vector must not be parallel to the rod: one from (0, 0, 0) to (0, 1, 0) has way.y 1
    // over way.z 0 and takes z.
    vec3 way = glm::abs(to - from);
    m.Loft({{from, radius, radius}, {to, radiusThere, radiusThere}}, sides, paint, way.y > way.z ? vec3(0, 0, 1) : vec3(0, 1, 0), caps);
}

void AddBoards(Shape& m, vec3 center, vec3 half, int count, const Stuff& stuff)
{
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
    // The flip makes y at least 0, so the sum never has zero length; (1, 0, 0) becomes about
    // (0.78, 0.62, 0).
    for (size_t i = first; i < m.triangles.size(); i++)
        for (vec3& normal : m.triangles[i].normal) normal = glm::normalize(normal * (normal.y < 0 ? -1.0f : 1.0f) + vec3(0, 0.8f, 0));
}

void AddFlames(Shape& m, vec3 at, float size, int count)
{
    for (int i = 0; i < count; i++)
    {
        // Flame 0 is the tall one in the middle and draws nothing from the dice.
        float angle = float(i) * 2.4f, away = i ? 0.17f * size : 0, high = (i ? m.dice(0.4f, 0.72f) : 1.0f) * size, wide = (i ? 0.11f : 0.19f) * size;
        vec3 out(std::cos(angle) * away, 0, std::sin(angle) * away);
        m.Loft({{at + out, wide * 0.6f, wide * 0.6f}, {at + out + vec3(0, high * 0.3f, 0), wide, wide},
                {at + out * 0.7f + vec3(0.03f * size, high * 0.66f, 0), wide * 0.55f, wide * 0.55f},
                {at + out * 0.4f + vec3(0, high, 0), 0.005f, 0.005f}},
               5, i ? Paint(Hex(0xD9431A), Hex(0xFF9C3A)).Soft(0.6f).Glow(0.42f) : Paint(Hex(0xFF9A2E), Hex(0xFFE9A0)).Soft(0.6f).Glow(0.8f), {0, 0, 1}, false);
    }
}

}
