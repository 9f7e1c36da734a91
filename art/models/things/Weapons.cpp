/*
 * Builds the models of weapons and tools and of what they shoot, and names them in Recipes
 * objects. What is held is written by a function that adds upright parts to a Shape; Held turns
 * those parts into the pose of the hand and bakes them, and Weapons() wraps each function in a
 * recipe. Handle, Blade, Lashing, Hilt and Stock are shared between weapons, which differ by the
 * material, colour or tier passed in. Arrow, quill and tracers are written along z from the start,
 * so they go round Held and are not baked.
 */
#include "art/models/Parts.h"
#include <algorithm>

// Weapons, tools and what they shoot. Heads and blades are a third larger than life, or they would be lost at 15 metres.
namespace art {
namespace {

// Written upright: y along the handle, z towards the edge or the muzzle, the hand at 0. In the hand the handle lies along z, the muzzle along -y.
Shape Held(const std::function<void(Shape&)>& add)
{
    Shape m = Begun(5);
    m.at = Turn(90);
    add(m);
    m.at = mat4(1);
    m.Bake(false, 0.3f);
    return m;
}
// A wooden core with a wrap over it. At y 0.1 the wrap is 0.007 thicker than the wood, so it
// covers it. As the wrap spans -0.12 to 0.1, from must lie below that and to above it.
void Handle(Shape& m, float from, float to, const Stuff& wrap)
{
    m.Loft({{{0, from, 0}, 0.03f, 0.036f}, {{0, 0.1f, 0.012f}, 0.024f, 0.03f}, {{0, to, 0}, 0.025f, 0.032f}}, 6, Paint(stuff::wood.light * 0.95f, stuff::wood.base));
    m.Loft({{{0, -0.12f, 0.005f}, 0.034f, 0.04f}, {{0, 0.1f, 0.012f}, 0.031f, 0.037f}}, 6, Paint(wrap.base), {0, 0, 1}, false);
}
// A flat piece, sharp all round: its outline in y and z.
void Blade(Shape& m, std::vector<vec2> outline, float thick, vec3 flat, vec3 edge, float inset = 0.38f)
{
    const int count = int(outline.size());
    // Twice the signed area. The square (0,0), (1,0), (1,1), (0,1) gives 2; listed backwards it
    // gives -2 and is reversed. Without this the triangles of such an outline would face inwards,
    // so callers may list corners in either direction.
    float area = 0;
    vec2 middle(0);
    for (int i = 0; i < count; i++)
    {
        vec2 a = outline[size_t(i)], b = outline[size_t((i + 1) % count)];
        area += a.x * b.y - a.y * b.x;
        middle += a / float(count);
    }
    if (area < 0) std::reverse(outline.begin(), outline.end());
    std::vector<vec3> corners;
    for (float x : {0.0f, thick, -thick})
        for (vec2 p : outline)
        {
            // Only the two flat sides are drawn in; 0.38 moves a corner 38 percent of the way to
            // the middle.
            vec2 at = x == 0 ? p : mix(p, middle, inset);
            corners.push_back({x, at.x, at.y});
        }
    std::vector<ivec3> flats, edges;
    for (int i = 0; i < count; i++)
    {
        int next = (i + 1) % count;
        // Two triangles for the bevel on each side. With 5 corners and i = 0 they are 0 1 6 and 0
        // 6 5 on one side, 1 0 10 and 1 10 11 on the other.
        edges.insert(edges.end(), {{i, next, count + next}, {i, count + next, count + i}, {next, i, 2 * count + i}, {next, 2 * count + i, 2 * count + next}});
        // Each flat side is a fan from its first corner, count - 2 triangles, so the first and
        // last i add none. The order is swapped on the -x side so that it faces away from the
        // other.
        if (i > 0 && i + 1 < count) flats.insert(flats.end(), {{count, count + i, count + i + 1}, {2 * count, 2 * count + i + 1, 2 * count + i}});
    }
    m.Add(corners, edges, Paint(edge).Soft(0).Jitter(0.03f));
    m.Add(corners, flats, Paint(flat).Soft(0).Jitter(0.02f));
}
// A rope sleeve around a joint, open at both ends. It is 0.01 deeper along z than along x, and
// radius must exceed that of the wood it goes round.
void Lashing(Shape& m, float y, float half, float radius = 0.05f)
{
    m.Loft({{{0, y - half, 0}, radius, radius + 0.01f}, {{0, y + half, 0}, radius, radius + 0.01f}}, 6, Paint(tint::rope), {0, 0, 1}, false);
}

// ---- tools

void StoneAxe(Shape& m)
{
    // A crooked branch instead of Handle: the rings stray from the axis and the colour varies
    // more.
    m.Loft({{{0, -0.28f, -0.01f}, 0.03f, 0.034f}, {{0, 0.12f, 0.02f}, 0.026f, 0.03f}, {{0, 0.42f, -0.01f}, 0.034f, 0.038f}, {{0.01f, 0.66f, 0.02f}, 0.03f, 0.03f}},
           5, Paint(Hex(0x8F6B48), Hex(0x6F5238)).Jitter(0.09f));
    Blade(m, {{0.42f, 0.02f}, {0.58f, -0.1f}, {0.64f, 0.02f}, {0.69f, 0.2f}, {0.55f, 0.28f}, {0.41f, 0.22f}}, 0.05f, stuff::stone.base, stuff::stone.light);
    Lashing(m, 0.52f, 0.06f, 0.06f);
}
void Axe(Shape& m, const Stuff& head, const Stuff& wrap)
{
    // Compares addresses, not colours, so callers must pass the objects in stuff themselves; a
    // copy of steel would get the plain head. The better heads reach further down the handle, to
    // 0.3 instead of 0.38, and have a bigger socket.
    const bool best = &head == &stuff::alloy || &head == &stuff::steel;
    Handle(m, -0.28f, 0.66f, wrap);
    Blade(m, {{0.46f, 0.0f}, {0.62f, 0.0f}, {0.72f, 0.19f}, {0.67f, 0.29f}, {0.52f, 0.32f}, {best ? 0.3f : 0.38f, 0.26f}, {0.42f, 0.16f}}, 0.036f, head.base,
          head.light * 1.05f, 0.3f);
    m.Block({0, 0.54f, best ? -0.05f : -0.02f}, {0.042f, 0.075f, best ? 0.08f : 0.055f}, Paint(head.dark * 1.15f), 0.012f);
    if (&head == &stuff::bone) Lashing(m, 0.54f, 0.04f, 0.06f);
}
void Pick(Shape& m, const Stuff& head, const Stuff& wrap, bool rough)
{
    if (rough)
        m.Loft({{{0, -0.28f, -0.01f}, 0.03f, 0.034f}, {{0, 0.2f, 0.015f}, 0.026f, 0.03f}, {{0.01f, 0.64f, 0}, 0.034f, 0.036f}}, 5,
               Paint(Hex(0x8F6B48), Hex(0x6F5238)).Jitter(0.09f));
    else Handle(m, -0.28f, 0.66f, wrap);
    // Each half starts at the handle and bends down as it goes out, from y 0.6 to 0.43.
    for (float way : {-1.0f, 1.0f})
    {
        m.Loft({{{0, 0.6f, 0}, 0.045f, 0.05f}, {{0, 0.58f, way * 0.2f}, 0.04f, 0.045f}, {{0, 0.53f, way * 0.32f}, 0.03f, 0.032f}}, 4,
               Paint(head.base, head.dark * 1.2f).Soft(0), {0, 1, 0}, false);
        // The point begins with exactly the ring that ended the arm, so there is no step between
        // the two colours although neither has caps.
        m.Loft({{{0, 0.53f, way * 0.32f}, 0.03f, 0.032f}, {{0, 0.43f, way * 0.44f}, 0.004f, 0.004f}}, 4, Paint(head.light * 1.08f).Soft(0), {0, 1, 0}, false);
    }
    // Rope or a metal socket covers the place where the two open halves meet. Here too the bone
    // head is known by its address.
    if (rough || &head == &stuff::bone) Lashing(m, 0.59f, 0.05f, 0.062f);
    else m.Block({0, 0.6f, 0}, {0.055f, 0.065f, 0.06f}, Paint(head.dark * 1.15f), 0.012f);
}

// ---- blades and mauls

void Cudgel(Shape& m)
{
    m.Loft({{{0, -0.18f, 0}, 0.034f, 0.034f}, {{0, 0.12f, 0.01f}, 0.034f, 0.036f}, {{0.01f, 0.42f, 0}, 0.066f, 0.07f},
            {{0, 0.66f, 0.02f}, 0.085f, 0.085f}, {{0, 0.74f, 0.02f}, 0.05f, 0.05f}}, 7,
           Paint(stuff::wood.base * 1.05f, stuff::wood.dark).Jitter(0.07f));
    // Thorns wind up the thick end, 2.4 radians and 0.06 in height from one to the next, from y
    // 0.42 to 0.66. Each begins 0.05 from the axis, inside the wood, so its open root is hidden;
    // the 0.25 in out tilts it upwards.
    for (int i = 0; i < 5; i++)
    {
        float a = float(i) * 2.4f, y = 0.42f + 0.06f * float(i);
        vec3 out(std::cos(a), 0.25f, std::sin(a));
        Rod(m, vec3(0, y, 0.01f) + out * 0.05f, vec3(0, y, 0.01f) + out * 0.16f, 0.02f, 0.003f, 4, Paint(stuff::bone.light).Soft(0), false);
    }
    Lashing(m, 0.0f, 0.09f, 0.042f);
}
// wide is half the length of the guard, so 0.17 makes one 0.34 long; 0 leaves the guard out, and
// the caller covers the joint in its own way, as BoneBlade does with a lashing.
void Hilt(Shape& m, const Stuff& grip, vec3 guard, float wide)
{
    m.Loft({{{0, -0.13f, 0}, 0.026f, 0.032f}, {{0, 0.1f, 0}, 0.024f, 0.03f}}, 6, Paint(grip.base, grip.dark));
    m.Lump({0, -0.15f, 0}, vec3(0.04f), 0, Paint(guard), 0);
    if (wide > 0) m.Block({0, 0.115f, 0}, {0.03f, 0.024f, wide}, Paint(guard), 0.01f);
}
void BoneBlade(Shape& m)
{
    Hilt(m, stuff::leather, stuff::bone.dark, 0);
    Lashing(m, 0.1f, 0.035f, 0.036f);
    Blade(m, {{0.1f, -0.04f}, {0.1f, 0.045f}, {0.34f, 0.13f}, {0.58f, 0.1f}, {0.74f, 0.0f}, {0.5f, -0.035f}, {0.3f, -0.04f}}, 0.024f, stuff::bone.base,
          stuff::bone.light, 0.3f);
}
void Machete(Shape& m)
{
    Hilt(m, stuff::wood, stuff::iron.dark, 0.05f);
    // The outline begins at y 0.13, inside the guard, which reaches up to 0.139.
    Blade(m, {{0.13f, -0.035f}, {0.13f, 0.04f}, {0.5f, 0.12f}, {0.74f, 0.13f}, {0.8f, 0.03f}, {0.72f, -0.04f}}, 0.018f, stuff::iron.base, stuff::iron.light * 1.1f, 0.28f);
}
// The parameter shares its name with the namespace; stuff:: still finds the namespace, because a
// name before :: is looked up only among namespaces and types, while stuff.base means the
// parameter.
void Sword(Shape& m, const Stuff& stuff, bool best)
{
    Hilt(m, best ? stuff::blue : stuff::leather, tint::sign, best ? 0.17f : 0.14f);
    float wide = best ? 0.085f : 0.07f, tip = best ? 1.0f : 0.92f;
    // Both edges run straight to 0.16 below the tip and then close to a point: for the best sword
    // that is from 0.84 to 1.0.
    Blade(m, {{0.14f, -wide * 0.85f}, {0.14f, wide * 0.85f}, {tip - 0.16f, wide}, {tip, 0}, {tip - 0.16f, -wide}}, 0.024f, stuff.base * 1.08f, stuff.light * 1.1f, 0.42f);
    // A glowing stone in the middle of the guard, larger than the guard is thick so that it shows
    // on both sides.
    if (best) m.Lump({0, 0.115f, 0}, {0.045f, 0.045f, 0.045f}, 0, Paint(stuff.light).Glow(0.35f), 0);
}
void Maul(Shape& m, const Stuff& head, const Stuff& wrap, int tier)
{
    Handle(m, -0.32f, 0.78f, wrap);
    // Half the length of the head grows with the tier: 0.226 for 3, 0.238 for 4, 0.25 for 5. Tier
    // 2 has fixed sizes and returns early.
    const float half = 0.19f + 0.012f * float(tier), y = 0.74f;
    if (tier == 2)                                       // a block of wood with scrap nailed to it
    {
        m.Block({0, y, 0}, {0.12f, 0.13f, 0.2f}, Paint(stuff::wood.base, stuff::wood.dark), 0.03f);
        for (float z : {-0.17f, 0.17f}) m.Block({0, y, z}, {0.13f, 0.14f, 0.035f}, Paint(z < 0 ? tint::rust : stuff::iron.base), 0.012f);
        m.Block({0, y, 0}, {0.128f, 0.138f, 0.03f}, Paint(tint::rust * 0.85f));
        return;
    }
    // The middle block and the two ends overlap, so no gap opens when half changes. For tier 5 the
    // middle reaches 0.18 along z, and an end spans 0.1375 to 0.2875 with a bright striking face
    // on it.
    m.Block({0, y, 0}, {0.1f, 0.11f, half * 0.72f}, Paint(head.dark * 1.15f), 0.02f);
    for (float way : {-1.0f, 1.0f})
    {
        m.Block({0, y, way * half * 0.85f}, {0.13f, 0.14f, half * 0.3f}, Paint(head.base * 1.05f, head.dark * 1.2f), 0.03f);
        m.Block({0, y, way * half * 1.16f}, {0.105f, 0.115f, 0.012f}, Paint(head.light * 1.05f));
    }
    // The lights stick out of the middle block, to x 0.112 where the block ends at 0.1, and lie in
    // the gap between the two ends.
    if (tier == 5) for (float x : {-0.1f, 0.1f}) m.Block({x, y, 0}, {0.012f, 0.05f, half * 0.4f}, Paint(head.light).Glow(0.35f));
    if (tier == 4) Lashing(m, 0.55f, 0.04f, 0.045f);
}

// ---- from afar

void Spear(Shape& m)
{
    m.Loft({{{0, -1.0f, 0}, 0.024f, 0.024f}, {{0.02f, 0, 0.01f}, 0.027f, 0.027f}, {{0, 0.8f, 0}, 0.022f, 0.022f}}, 5, Paint(Hex(0xA07A52), Hex(0x7C5C3E)).Jitter(0.08f));
    // The stone starts at y 0.7 and the shaft ends at 0.8, so they overlap; the lashing from 0.67
    // to 0.81 hides the joint.
    Blade(m, {{0.7f, -0.03f}, {0.7f, 0.03f}, {0.84f, 0.085f}, {1.12f, 0}, {0.84f, -0.085f}}, 0.034f, stuff::stone.base, stuff::stone.light * 1.1f);
    Lashing(m, 0.74f, 0.07f, 0.038f);
    // Turned by 150 degrees, the feather hangs back along the shaft instead of pointing to the
    // tip.
    m.In(Move(0, 0.66f, 0.02f) * Turn(150), [&] { m.Petal(0.22f, 0.07f, 0.3f, Paint(Hex(0xB5532F))); });
}
// Held in the left hand; content/bowstring.json is what the right hand draws.
void Bow(Shape& m)
{
    // The whole curve lies in the plane x = 0, so x is at right angles to every stretch of it and
    // can serve as the side vector throughout. The ends bend back to z -0.2, away from the target.
    m.Loft({{{0, -0.7f, -0.2f}, 0.012f, 0.012f}, {{0, -0.66f, -0.15f}, 0.02f, 0.02f}, {{0, -0.38f, 0.05f}, 0.03f, 0.026f}, {{0, 0, 0.09f}, 0.034f, 0.036f},
            {{0, 0.38f, 0.05f}, 0.03f, 0.026f}, {{0, 0.66f, -0.15f}, 0.02f, 0.02f}, {{0, 0.7f, -0.2f}, 0.012f, 0.012f}}, 5, Paint(Hex(0xA8764A)), {1, 0, 0});
    m.Loft({{{0, -0.1f, 0.085f}, 0.042f, 0.044f}, {{0, 0.1f, 0.085f}, 0.042f, 0.044f}}, 6, Paint(stuff::leather.base), {0, 0, 1}, false);
    for (float y : {-0.42f, 0.42f}) Rod(m, {0, y - 0.03f, 0.026f}, {0, y + 0.03f, 0.026f}, 0.034f, 0.034f, 5, Paint(tint::rope), false);
}
void Crossbow(Shape& m)
{
    m.Block({0, 0.09f, 0.02f}, {0.034f, 0.042f, 0.4f}, Paint(stuff::wood.base, stuff::wood.dark), 0.012f);
    m.In(Move(0, 0.03f, -0.42f) * Turn(12), [&] { m.Block({0, 0, 0}, {0.032f, 0.085f, 0.13f}, Paint(stuff::wood.base * 0.9f), 0.012f); });
    m.Block({0, -0.02f, 0}, {0.024f, 0.09f, 0.035f}, Paint(stuff::wood.dark));
    // One arm and one half of the string per side. The halves run from the arm's end to the same
    // point at z 0.02, which draws the string as a V, and the bolt starts at that z.
    for (float way : {-1.0f, 1.0f})
    {
        m.Loft({{{0, 0.11f, 0.4f}, 0.03f, 0.036f}, {{way * 0.24f, 0.11f, 0.36f}, 0.022f, 0.03f}, {{way * 0.42f, 0.11f, 0.22f}, 0.012f, 0.018f}}, 4,
               Paint(stuff::iron.light, stuff::iron.base), {0, 1, 0});
        Rod(m, {way * 0.42f, 0.115f, 0.22f}, {0, 0.135f, 0.02f}, 0.006f, 0.006f, 3, Paint(Hex(0xE8DFC9)), false);
    }
    Rod(m, {0, 0.15f, 0.02f}, {0, 0.15f, 0.46f}, 0.012f, 0.012f, 4, Paint(stuff::wood.light));
    // The bolt's head starts at z 0.46, where its shaft ends, and is wider there, which covers its
    // open back.
    Rod(m, {0, 0.15f, 0.46f}, {0, 0.15f, 0.56f}, 0.026f, 0.003f, 4, Paint(stuff::iron.light), false);
}
void Pistol(Shape& m)
{
    m.In(Turn(-12), [&] { m.Block({0, -0.03f, 0}, {0.028f, 0.1f, 0.045f}, Paint(stuff::wood.base, stuff::wood.dark), 0.012f); });
    m.Block({0, 0.1f, 0.1f}, {0.032f, 0.05f, 0.19f}, Paint(stuff::iron.light * 0.95f, stuff::iron.dark), 0.012f);
    m.Block({0, 0.14f, 0.1f}, {0.026f, 0.014f, 0.17f}, Paint(stuff::iron.light * 1.15f));
    m.Block({0, 0.02f, 0.09f}, {0.012f, 0.01f, 0.05f}, Paint(stuff::iron.dark));
    m.Block({0, 0.11f, 0.3f}, {0.016f, 0.016f, 0.02f}, Paint(stuff::iron.dark * 0.7f));
}
// What the long guns share: receiver, grip, butt and fore-end. Barrels are added by the caller and
// should start behind z 0.14, where the receiver ends, so that no gap shows.
void Stock(Shape& m, vec3 color)
{
    m.Block({0, 0.07f, 0.0f}, {0.034f, 0.055f, 0.14f}, Paint(stuff::iron.base, stuff::iron.dark), 0.012f);
    m.In(Turn(-16), [&] { m.Block({0, -0.03f, -0.02f}, {0.026f, 0.08f, 0.036f}, Paint(color * 0.85f), 0.01f); });
    // The negative turn about x lowers the rear end of the butt.
    m.In(Move(0, 0.02f, -0.3f) * Turn(-10), [&] { m.Block({0, 0, 0}, {0.032f, 0.075f, 0.18f}, Paint(color, color * 0.75f), 0.016f); });
    m.Block({0, 0.055f, 0.3f}, {0.036f, 0.04f, 0.17f}, Paint(color * 1.05f, color * 0.8f), 0.014f);
}
void Shotgun(Shape& m)
{
    Stock(m, Hex(0xA3623A));
    // The barrels are 0.052 apart with a radius of 0.028 each, so they touch and no light shows
    // between them.
    for (float x : {-0.026f, 0.026f}) Rod(m, {x, 0.11f, 0.1f}, {x, 0.11f, 0.74f}, 0.028f, 0.028f, 6, Paint(stuff::iron.light * 0.95f, stuff::iron.base));
    m.Block({0, 0.11f, 0.66f}, {0.058f, 0.034f, 0.015f}, Paint(stuff::iron.dark));
}
void Rifle(Shape& m, const Stuff& barrel, vec3 stock, bool marksman)
{
    // The barrel and the thicker piece at its end are both measured from this, so a change of
    // length moves them together.
    float muzzle = marksman ? 1.02f : 0.86f;
    Stock(m, stock);
    Rod(m, {0, 0.1f, 0.1f}, {0, 0.1f, muzzle}, 0.02f, 0.02f, 6, Paint(barrel.light * 0.9f, barrel.base));
    Rod(m, {0, 0.1f, muzzle - 0.1f}, {0, 0.1f, muzzle + 0.03f}, 0.032f, 0.032f, 6, Paint(barrel.dark));
    Rod(m, {0, 0.2f, -0.1f}, {0, 0.2f, 0.18f}, marksman ? 0.042f : 0.034f, marksman ? 0.042f : 0.034f, 6, Paint(barrel.dark * 1.1f));       // what one looks through
    // The glass is narrower than the tube and reaches only 0.005 beyond its front end at 0.18, so
    // it is seen from the front alone.
    Rod(m, {0, 0.2f, 0.175f}, {0, 0.2f, 0.185f}, marksman ? 0.036f : 0.028f, marksman ? 0.036f : 0.028f, 6, Paint(Hex(0x8FCDE8)).Glow(0.2f));
    // Joins the receiver to the sight: it spans y 0.12 to 0.18 and sinks into both.
    m.Block({0, 0.15f, 0.04f}, {0.014f, 0.03f, 0.06f}, Paint(barrel.dark));
    m.Block({0, -0.03f, 0.12f}, {0.026f, 0.08f, 0.045f}, Paint(barrel.dark * 1.1f));
    // Only the marksman's rifle goes on to get the two legs under the barrel and the glowing strip
    // under the fore-end.
    if (!marksman) return;
    for (float x : {-1.0f, 1.0f}) Rod(m, {x * 0.02f, 0.06f, 0.62f}, {x * 0.11f, -0.16f, 0.68f}, 0.012f, 0.012f, 4, Paint(barrel.dark));
    m.Block({0, 0.058f, 0.3f}, {0.04f, 0.014f, 0.16f}, Paint(barrel.light).Glow(0.15f));
}

// ---- what flies: along z

const Recipes arrow("arrow", [] {
    Shape m;
    Rod(m, {0, 0, -0.42f}, {0, 0, 0.4f}, 0.014f, 0.014f, 4, Paint(stuff::wood.light));
    // The head begins at 0.36, before the shaft ends at 0.4, so the two overlap. It is wider one
    // way than the other, 0.045 against 0.02, which makes it flat.
    m.Loft({{{0, 0, 0.36f}, 0.045f, 0.02f}, {{0, 0, 0.54f}, 0.002f, 0.002f}}, 4, Paint(stuff::stone.light * 1.1f).Soft(0), {0, 1, 0});
    // Three feathers, a third of a turn apart, each a flat piece of two triangles. Their inner
    // edge is 0.01 from the axis, within the shaft's radius of 0.014, so they look rooted in it.
    for (float turn : {0.0f, 120.0f, 240.0f})
        m.In(Turn(0, 0, turn), [&] {
            m.Add({{0, 0.01f, -0.24f}, {0, 0.075f, -0.33f}, {0, 0.075f, -0.46f}, {0, 0.01f, -0.42f}}, {{0, 1, 2}, {0, 2, 3}}, Paint(Hex(0xC9573A)).Soft(0), true);
        });
    return m;
});
// The arrow of the creature "archer": a thorn that grew on its back.
const Recipes quill("quill", [] {
    Shape m;
    Rod(m, {0, 0, -0.42f}, {0, 0, 0.34f}, 0.02f, 0.016f, 4, Paint(tint::bloom * 1.1f));
    m.Loft({{{0, 0, 0.3f}, 0.045f, 0.02f}, {{0, 0, 0.56f}, 0.004f, 0.004f}}, 4, Paint(tint::bud * 1.15f).Glow(0.3f), {0, 1, 0});
    return m;
});
// The light of a bullet, which is too fast to be seen itself. It begins at the origin, so that it comes out of the muzzle, not out of the arm behind that.
Shape Tracer(vec3 color)
{
    Shape m;
    // Thin at the origin and widest at 0.95, close to the front, so that the light trails off
    // backwards.
    m.Loft({{{0, 0, 0}, 0.003f, 0.003f}, {{0, 0, 0.95f}, 0.025f, 0.025f}, {{0, 0, 1.02f}, 0.004f, 0.004f}}, 4, Paint(color).Glow(1), {0, 1, 0}, false);
    return m;
}

}

static std::vector<Recipe> Weapons()
{
    using namespace stuff;
    std::vector<Recipe> recipes = {{"round", [] { return Tracer(Hex(0xFFD98A)); }}, {"turret-round", [] { return Tracer(Hex(0xFF9A4A)); }}};
    // The inner lambda must copy make, which is a parameter and gone when add returns. It calls
    // Held only when the recipe is run, so nothing is built here.
    auto add = [&](const char* name, std::function<void(Shape&)> make) { recipes.push_back({name, [=] { return Held(make); }}); };
    add("stone-axe", StoneAxe);
    // These lambdas name the materials in stuff directly and hand them on by reference, which is
    // what the address checks in Axe and Pick rely on.
    add("bone-axe", [](Shape& m) { Axe(m, bone, linen); });
    add("iron-axe", [](Shape& m) { Axe(m, iron, leather); });
    add("steel-axe", [](Shape& m) { Axe(m, steel, leather); });
    add("alloy-axe", [](Shape& m) { Axe(m, alloy, blue); });
    add("stone-pick", [](Shape& m) { Pick(m, stone, linen, true); });
    add("bone-pick", [](Shape& m) { Pick(m, bone, linen, false); });
    add("iron-pick", [](Shape& m) { Pick(m, iron, leather, false); });
    add("steel-pick", [](Shape& m) { Pick(m, steel, leather, false); });
    add("alloy-pick", [](Shape& m) { Pick(m, alloy, blue, false); });
    add("cudgel", Cudgel);
    add("bone-blade", BoneBlade);
    add("machete", Machete);
    add("steel-blade", [](Shape& m) { Sword(m, steel, false); });
    add("alloy-blade", [](Shape& m) { Sword(m, alloy, true); });
    // The last number is the tier, which picks the form of the head in Maul; it has to agree with
    // the material by hand, as nothing checks it.
    add("scrap-maul", [](Shape& m) { Maul(m, iron, linen, 2); });
    add("iron-maul", [](Shape& m) { Maul(m, iron, leather, 3); });
    add("steel-maul", [](Shape& m) { Maul(m, steel, leather, 4); });
    add("alloy-maul", [](Shape& m) { Maul(m, alloy, blue, 5); });
    add("spear", Spear);
    add("bow", Bow);
    add("crossbow", Crossbow);
    add("pistol", Pistol);
    add("shotgun", Shotgun);
    add("rifle", [](Shape& m) { Rifle(m, iron, Hex(0x7C5A3C), false); });
    add("marksman-rifle", [](Shape& m) { Rifle(m, alloy, Hex(0x39464C), true); });
    return recipes;
}
const Recipes weapons(Weapons());

}
