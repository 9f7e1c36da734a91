/*
 * Tools that creature recipes share: making one recipe per tier, and reworking finished triangles
 * by colour, size and glow. Enliven has to run before Lead, which tells glowing parts from plain
 * ones by the shine that Enliven gives.
 */
#include "art/models/creatures/Creatures.h"

namespace art {

std::vector<Recipe> InTiers(const std::string& name, int from, const std::function<Shape(int tier)>& make)
{
    std::vector<Recipe> recipes;
    // Captured by value, since the recipe runs after this call has ended.
    for (int tier = from; tier <= 5; tier++) recipes.push_back({name + "-" + std::to_string(tier), [=] { return make(tier); }});
    return recipes;
}

void Creep(Shape& m, size_t first, float share)
{
    float low = 1e9f, high = -1e9f;
    for (size_t i = first; i < m.triangles.size(); i++)
        for (vec3 p : m.triangles[i].place) low = std::min(low, p.y), high = std::max(high, p.y);
    for (size_t i = first; i < m.triangles.size(); i++)
    {
        Triangle& t = m.triangles[i];
        vec3 p = t.Middle();
        // Height as a share from 0 to 1, roughened by noise so that the edge isn't a straight
        // line. The lower bound keeps a flat part from dividing by zero.
        float up = (p.y - low) / std::max(high - low, 0.01f) + 0.3f * Noise(p.x * 7 + p.z * 5, p.y * 6);
        // A share of 0.3 begins to colour at 0.72 and covers fully from 0.82.
        float covered = smoothstep(1.02f - share, 1.12f - share, up);
        for (vec3& color : t.color) color = mix(color, tint::bloom * (0.62f + 0.35f * up), covered);
    }
}

void AddThorn(Shape& m, vec3 foot, vec3 way, float width, const Paint& paint)
{
    // The reference direction must not run along the thorn, or the rings would have no defined
    // orientation.
    vec3 up = std::abs(way.y) > std::abs(way.z) ? vec3(0, 0, 1) : vec3(0, 1, 0);
    m.Loft({{foot, width, width}, {foot + way, width * 0.06f, width * 0.06f}}, 4, paint, up, false);
}

void Enlarge(Shape& m, float by)
{
    for (Triangle& t : m.triangles)
        for (vec3& p : t.place) p *= by;
    for (Joint& joint : m.joints) joint.at *= by;
}

void Enliven(Shape& m)
{
    // Closes a twentieth of the gap to full glow: 0 becomes 0.05, while 1 stays 1.
    for (Triangle& t : m.triangles) t.glow += living * (1 - t.glow);
}

Shape Lead(Shape m)
{
    const vec3 ember = Hex(0xE8641E), flame = Hex(0xFFC24A), soot = Hex(0x2E2624);
    Enlarge(m, 1.3f);
    for (Triangle& t : m.triangles)
    {
        float bloom = 0;                                 // violet is the Bloom, everything else is body
        for (vec3& color : t.color)
        {
            const float light = (color.r + color.g + color.b) / 3, violet = smoothstep(0.02f, 0.12f, std::min(color.r, color.b) - color.g);
            // Plain parts have exactly `living` and stay below the test; a glow of 0.02 has become
            // 0.069 and turns to flame.
            color = t.glow > living ? flame : mix(soot * (0.6f + 1.5f * light), ember * (0.15f + 1.5f * light), violet);
            bloom += violet / 3;
        }
        t.glow = std::max(t.glow, 0.12f * bloom);
    }
    return m;
}

}
