/*
 * Builds standing rocks and piles of plates, each from a seed. A tower starts as a plain lump
 * whose corners are then widened, leaned and cut off, after which its normals and colours have to
 * be made anew. Slabs stacks four plates, the lower two with a deeper foot. Both bake once all
 * parts are in place.
 */
#include "art/models/plants/Wilds.h"

namespace art {

// What wind and water leave standing: a tower and a lower one beside it, their layers showing as bands.
Shape Crag(int seed, float wide, float high)
{
    Shape m = Begun(seed * 127 + 5);
    const vec3 light = Hex(0xAF9F86), dark = Hex(0x7E6C58);
    auto tower = [&](vec3 at, float wide, float high, int detail) {
        // Only triangles from here on belong to this tower; otherwise the second one would bend
        // the first again.
        size_t first = m.triangles.size();
        const float leanX = m.dice(-0.12f, 0.12f), leanZ = m.dice(-0.1f, 0.1f);
        m.Lump({0, high * 0.42f, 0}, {wide, high * 0.68f, wide * m.dice(0.7f, 0.9f)}, detail, Paint(light).Soft(0).Jitter(0.045f), 0.13f);
        for (size_t i = first; i < m.triangles.size(); i++)
        {
            Triangle& t = m.triangles[i];
            for (vec3& p : t.place)
            {
                // The foot is up to 25% wider, halfway up only 6%, and a wave of 14% makes ledges.
                float up = std::clamp(p.y / high, 0.0f, 1.0f), ledge = 1 + 0.14f * std::sin(p.y * 3.4f + float(seed)) + 0.25f * (1 - up) * (1 - up);
                p = vec3(p.x * ledge + leanX * p.y, std::min(p.y, high * (0.94f + 0.05f * std::sin(p.x * 3))), p.z * ledge + leanZ * p.y) + at;
            }
            vec3 face = glm::cross(t.place[1] - t.place[0], t.place[2] - t.place[0]);
            if (glm::length(face) > 1e-6f) face = glm::normalize(face);
            for (int k = 0; k < 3; k++)
            {
                // A triangle squashed to nothing keeps a length near 0 and gets an upright normal
                // instead of a division by zero.
                t.normal[k] = glm::length(face) > 0.5f ? face : vec3(0, 1, 0);
                float y = t.place[k].y, band = std::sin(y * 2.6f + float(seed) + 0.5f * Noise(t.place[k].x * 0.7f, t.place[k].z * 0.7f));
                // Colours are light already, so multiplying by dark / light gives dark.
                t.color[k] *= mix(dark / light, vec3(1), smoothstep(-0.8f, 0.1f, band)) * mix(0.8f, 1.0f, std::clamp(y / high, 0.0f, 1.0f));
            }
        }
    };
    tower({0, 0, 0}, wide, high, 2);
    tower({wide * m.dice(0.8f, 1.0f), 0, wide * m.dice(-0.5f, 0.5f)}, wide * 0.7f, high * m.dice(0.35f, 0.6f), 1);
    m.Bake(true, 1.6f);
    return m;
}

// Plates of rock that have slid over each other.
static Shape Slabs(int seed)
{
    Shape m = Begun(seed * 89 + 3);
    for (int i = 0; i < 4; i++)
    {
        float wide = i ? m.dice(0.5f, 0.9f) : 1.1f, turn = m.dice(0, 360), tilt = i ? m.dice(-14, 14) : m.dice(-5, 5), x = m.dice(-0.6f, 0.6f), z = m.dice(-0.5f, 0.5f);
        float foot = i < 2 ? -0.6f : -0.12f;             // the lower ones lie in the ground
        vec3 color = mix(Hex(0xA5967E), Hex(0x8F8982), m.dice());
        m.In(Move(x, 0.06f + 0.12f * float(i), z) * Turn(tilt, turn), [&] {
            m.Loft({{{0, foot, 0}, wide, wide * 0.7f}, {{0, 0.08f, 0}, wide * 1.04f, wide * 0.74f}, {{0, 0.13f, 0}, wide * 0.94f, wide * 0.64f}}, 6,
                   Paint(color, color * 0.75f).Soft(0), {0, 0, 1}, true, m.dice());
        });
    }
    m.Bake(true, 0.8f);
    return m;
}

// For i = 3 the width is back at 1.05 while the height is 4.7: a slim tower.
const Recipes crag("crag", 4, [](int i) { return Crag(i, 1.05f + 0.25f * float(i % 3), 2.0f + 0.9f * float(i)); });
const Recipes slabs("slabs", 3, Slabs);

}
