#include "art/models/plants/Wilds.h"

namespace art {

// What wind and water leave standing: a tower and a lower one beside it, their layers showing as bands.
Shape Crag(int seed, float wide, float high)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 127 + 5));
    const vec3 light = Hex(0xAF9F86), dark = Hex(0x7E6C58);
    auto tower = [&](vec3 at, float wide, float high, int detail) {
        size_t first = m.triangles.size();
        const float leanX = m.dice(-0.12f, 0.12f), leanZ = m.dice(-0.1f, 0.1f);
        m.Lump({0, high * 0.42f, 0}, {wide, high * 0.68f, wide * m.dice(0.7f, 0.9f)}, detail, Paint(light).Soft(0).Jitter(0.045f), 0.13f);
        for (size_t i = first; i < m.triangles.size(); i++)
        {
            Triangle& t = m.triangles[i];
            for (vec3& p : t.place)
            {
                float up = std::clamp(p.y / high, 0.0f, 1.0f), ledge = 1 + 0.14f * std::sin(p.y * 3.4f + float(seed)) + 0.25f * (1 - up) * (1 - up);
                p = vec3(p.x * ledge + leanX * p.y, std::min(p.y, high * (0.94f + 0.05f * std::sin(p.x * 3))), p.z * ledge + leanZ * p.y) + at;
            }
            vec3 face = glm::cross(t.place[1] - t.place[0], t.place[2] - t.place[0]);
            if (glm::length(face) > 1e-6f) face = glm::normalize(face);
            for (int k = 0; k < 3; k++)
            {
                t.normal[k] = glm::length(face) > 0.5f ? face : vec3(0, 1, 0);
                float y = t.place[k].y, band = std::sin(y * 2.6f + float(seed) + 0.5f * Noise(t.place[k].x * 0.7f, t.place[k].z * 0.7f));
                t.color[k] *= mix(dark / light, vec3(1), smoothstep(-0.8f, 0.1f, band)) * mix(0.8f, 1.0f, std::clamp(y / high, 0.0f, 1.0f));
            }
        }
    };
    tower({0, 0, 0}, wide, high, 2);
    tower({wide * m.dice(0.8f, 1.0f), 0, wide * m.dice(-0.5f, 0.5f)}, wide * 0.7f, high * m.dice(0.35f, 0.6f), 1);
    m.Bake(true, 1.6f);
    return m;
}

// Plates that have slid over each other.
static Shape Slabs(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 89 + 3));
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

// A rock with something lying on it: soot, leaves, sand.
static Shape Boulder(int seed, vec3 rock, vec3 cover)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 331 + 9));
    float wide = m.dice(0.7f, 0.95f), high = wide * m.dice(0.8f, 1.1f);
    m.Lump({0, high * 0.25f, 0}, {wide, high * 0.75f, wide * 0.8f}, 1, Paint(rock, rock * 0.65f).Soft(0.05f).Jitter(0.06f), 0.17f);
    m.Lump({wide * 0.8f, high * 0.08f, wide * 0.3f}, vec3(0.5f, 0.36f, 0.45f) * wide, 0, Paint(rock, rock * 0.65f).Soft(0.05f), 0.17f);
    m.Cover(0, cover, 0.55f, 0.85f);
    m.Bake();
    return m;
}

static Shape Scree(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 19 + 31));
    for (int i = 0; i < 9; i++)
    {
        float s = m.dice(0.05f, 0.2f), x = m.dice(-0.8f, 0.8f), z = m.dice(-0.8f, 0.8f);
        m.Lump({x, s * 0.3f, z}, {s, s * 0.65f, s * 0.8f}, 0, Paint(mix(Hex(0xAA9C84), Hex(0x8C867F), m.dice()), Hex(0x7A6C5E)).Soft(0.05f), 0.2f);
    }
    m.Bake(true, 0.3f);
    return m;
}

// A trunk that fell long ago; `cover` has grown or fallen on it.
static Shape OldLog(int seed, vec3 bark, vec3 cover, float most)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 11 + 9));
    const float half = m.dice(1.5f, 2.3f), w = m.dice(0.24f, 0.32f);
    m.Loft({{{-half, w * 0.5f, 0.1f}, w * 1.1f, w}, {{-half * 0.3f, w * 0.62f, -0.05f}, w, w}, {{half * 0.5f, w * 0.5f, 0}, w * 0.85f, w * 0.85f},
           {{half, w * 0.2f, 0.12f}, w * 0.6f, w * 0.6f}}, 8, Paint(bark, bark * 0.6f).Soft(0.3f), {0, 1, 0});
    for (int i = 0; i < 3; i++)
    {
        float x = half * m.dice(-0.7f, 0.8f), z = m.dice(-0.5f, 0.5f);
        m.Loft({{{x, w, 0}, 0.06f, 0.06f}, {{x + 0.15f, w + 0.42f, z}, 0.02f, 0.02f}}, 4, Paint(bark * 0.9f));
    }
    m.Cover(0, cover, 0.12f, most);
    m.Bake();
    return m;
}

// What a storm lifts out of the ground: a wall of roots and soil, its trunk behind it.
static Shape RootPlate(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 67 + 5));
    const Paint soil = Paint(Hex(0x6B5140), Hex(0x4A3A2F)).Soft(0.15f).Jitter(0.08f), root = Paint(Hex(0x8C6E52), Hex(0x5B4636));
    m.Lump({0, 0.8f, 0}, {1.15f, 1.1f, 0.3f}, 1, soil, 0.16f);
    for (int i = 0; i < 9; i++)
    {
        float turn = 0.35f + float(i) * 0.31f, out = m.dice(1.3f, 1.75f);
        AddLimb(m, {std::cos(turn) * 0.5f, 0.8f + std::sin(turn) * 0.5f, -0.2f}, {std::cos(turn) * out, 0.8f + std::sin(turn) * out * 0.85f, m.dice(-0.5f, -0.1f)}, 0.1f, root, 4);
    }
    m.Loft({{{0, 0.75f, 0.1f}, 0.34f, 0.34f}, {{0.1f, 0.5f, 1.6f}, 0.27f, 0.27f}, {{0, 0.24f, 3.4f}, 0.2f, 0.2f}}, 8, Paint(Hex(0x7A5C46), Hex(0x4F3D31)).Soft(0.3f), {0, 1, 0});
    m.Cover(0, Hex(0x6F8B45), 0.5f, 0.85f);
    m.Bake();
    return m;
}

const Recipes crag("crag", 4, [](int i) { return Crag(i, 1.05f + 0.25f * float(i % 3), 2.0f + 0.9f * float(i)); });
const Recipes slabs("slabs", 3, Slabs);
const Recipes scree("scree", 3, Scree);
const Recipes stoneBurnt("stone-burnt", 2, [](int i) { return Boulder(i, Hex(0x5D5856), Hex(0x9A948E)); });
const Recipes mossLog("moss-log", 2, [](int i) { return OldLog(i, Hex(0x6B5443), Hex(0x566F38), 0.9f); });
const Recipes burntLog("burnt-log", 2, [](int i) { return OldLog(i + 3, Hex(0x37322F), Hex(0x8E8984), 0.55f); });
const Recipes rootPlate("root-plate", 2, RootPlate);

}
