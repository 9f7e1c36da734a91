#include "art/models/Parts.h"

// What shows the quality of a thing, wherever its model seats one: a triangle, a diamond, a star. Outlines tell them apart without their
// colours, and a dark rim keeps them clear of whatever they lie on. They face z.
namespace art {

// A plate with so many tips; between them the edge comes in to `notch` of the radius.
static Shape Badge(int tips, float notch, float size, vec3 color)
{
    Shape m;
    auto plate = [&](float radius, float z, const Paint& paint) {
        std::vector<vec3> corners{{0, 0, z}};
        std::vector<ivec3> faces;
        const int count = tips * 2;
        for (int i = 0; i < count; i++)
        {
            float angle = 3.14159265f * float(i) / float(tips), reach = i % 2 ? radius * notch : radius;
            corners.push_back({std::sin(angle) * reach, std::cos(angle) * reach, z * 0.6f});
            faces.push_back({0, 1 + (i + 1) % count, 1 + i});
        }
        m.Add(corners, faces, paint.Soft(0).Jitter(0), true);
    };
    plate(size * 1.45f, 0.006f, Paint(Hex(0x1E2529)));
    plate(size, 0.016f, Paint(color).Glow(0.35f));
    return m;
}

const Recipes badges{{{"badge-rare", [] { return Badge(3, 0.5f, 0.062f, Hex(0x7FBF6A)); }},
                      {"badge-epic", [] { return Badge(4, 0.7071f, 0.056f, Hex(0x5FA8D3)); }},
                      {"badge-legendary", [] { return Badge(5, 0.45f, 0.068f, Hex(0xE8A93A)); }}}};

}
