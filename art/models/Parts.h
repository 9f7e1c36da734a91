#pragma once
#include "art/models/Kit.h"

// Parts of which models are put together: rods, boards, sheets, walls, rubble, flames; and the colours of materials. Recipes are
// named after the game's things; parts that move are models of their own, such as "chest-lid", with their hinge as origin. Fronts look
// towards z; placed at 180 degrees they face the camera.
namespace art {

// Materials, in the same shades as on the pictures of items.
struct Stuff { vec3 dark, base, light; };
namespace stuff {
inline const Stuff wood{Hex(0x6E4C32), Hex(0x9A7250), Hex(0xBE9468)}, stone{Hex(0x5E6166), Hex(0x83868A), Hex(0xA2A3A1)}, bone{Hex(0xA3936C), Hex(0xD9CAA8), Hex(0xF3E9D2)},
                   iron{Hex(0x454E54), Hex(0x6C7780), Hex(0xA9B3B8)}, steel{Hex(0x465967), Hex(0x688394), Hex(0xA3BBC9)}, alloy{Hex(0x285A56), Hex(0x40857E), Hex(0x86C0B3)},
                   leather{Hex(0x66402E), Hex(0x8F5439), Hex(0xAE7350)}, linen{Hex(0x8C7D62), Hex(0xB9A88A), Hex(0xDCCFB2)}, straw{Hex(0x80753C), Hex(0xB0A55C), Hex(0xD3C67E)},
                   green{Hex(0x46573A), Hex(0x66784C), Hex(0x8C9C66)}, blue{Hex(0x3A4C58), Hex(0x567182), Hex(0x86A0AE)}, clay{Hex(0x8A4A30), Hex(0xB0653F), Hex(0xCB8258)};
}
namespace tint { inline const vec3 sign = Hex(0xD9C26A), door = Hex(0x5F7F7B), rope = Hex(0xC7B28C), ember = Hex(0xFF8A38); }

// A rod or a cone from here to there.
void Rod(Shape& m, vec3 from, vec3 to, float radius, float radiusThere, int sides, const Paint& paint, bool caps = true);
// One that is as thick everywhere: a squared timber, a pipe, a rope.
void Rod(Shape& m, vec3 from, vec3 to, float half, const Paint& paint, int sides = 4);
// A row of boards along x, each a little different in height, depth and shade.
void AddBoards(Shape& m, vec3 center, vec3 half, int count, const Stuff& stuff);
// Four legs under a top.
void AddLegs(Shape& m, float x, float z, float height, float half, const Paint& paint);
// Leaves and cloth since `first` have one face for both sides: it catches the light from above.
void Lighten(Shape& m, size_t first);
// A fire's tongues, which glow.
void AddFlames(Shape& m, vec3 at, float size, int count);
// Both sides of a wall, and what shows where it has broken.
struct WallPaint { Paint front, back, core; };
// A wall along x. `top` follows its upper edge from left to right; a hole is left, low, right, high.
void AddWall(Shape& m, const std::vector<vec2>& top, const std::vector<vec4>& holes, const WallPaint& paint, float thick = 0.24f);
// Round, with as many sides as told; each ring is its middle and its radius.
size_t AddTube(Shape& m, const std::vector<vec4>& rings, int sides, const Paint& paint, bool caps = true);
// Cloth or sheet metal over rows of points, each row as long as the others.
size_t AddSheet(Shape& m, const std::vector<std::vector<vec3>>& rows, const Paint& paint);
// Broken pieces of a wall, lying about within `spread`.
void AddRubble(Shape& m, vec3 center, vec2 spread, int count, float size, vec3 color);

}
