/*
 * Builds hand-held gear, a cold trap in two states and a coat of roots for two body shapes, and
 * lists their makers by name. The held things share one path: their functions merely add parts in
 * an upright pose, and the recipe made for them in Masterpieces begins the shape, turns it into
 * the hand, bakes it and returns it. Box and coat begin and finish their own shapes. The coat is
 * made on a Figure whose own triangles are thrown away, and is also listed as worn by a man and a
 * woman.
 */
#include "art/models/Parts.h"
#include "art/models/people/Figure.h"

// Gear and traps that only the last levels can make. Each works in its own way, and looks like no other.
namespace art {
namespace {

// ---- held: written upright, y along the handle, z towards the edge, the hand at 0
struct Held { const char* name; void (*make)(Shape& m); };

// The handle is a loft of three rings; the middle one, at two fifths of the length, is thinner and
// pushed forward by 0.014, which gives a slight bend. The wrap lies round the hand from -0.11 to
// 0.1, so the handle must reach beyond both.
void Shaft(Shape& m, float from, float to, const Stuff& wrap)
{
    m.Loft({{{0, from, 0}, 0.03f, 0.034f}, {{0, mix(from, to, 0.4f), 0.014f}, 0.025f, 0.03f}, {{0, to, 0}, 0.026f, 0.032f}}, 6, Paint(stuff::wood.light * 0.95f, stuff::wood.base));
    Rod(m, {0, -0.11f, 0.004f}, {0, 0.1f, 0.008f}, 0.037f, 0.034f, 6, Paint(wrap.base), false);
}
// Sharp on both sides. Each point is its height, how far ahead it lies, and half its width.
void Edge(Shape& m, const std::vector<vec3>& points, float thick, const Paint& paint)
{
    // Turns each point into a flat ring: {0.5, 0.02, 0.042} is centred at height 0.5 and z 0.02
    // and reaches 0.042 to each side. A last width near zero, such as 0.003, makes a tip.
    std::vector<Ring> rings;
    for (vec3 p : points) rings.push_back({{0, p.x, p.y}, p.z, thick});
    m.Loft(rings, 4, paint.Soft(0), {1, 0, 0}, true, 0);
}

// A spine of the Bloom that still shines at its tip.
void Thorn(Shape& m)
{
    m.Loft({{{0, -0.12f, 0}, 0.028f, 0.034f}, {{0, 0.1f, 0}, 0.026f, 0.032f}}, 6, Paint(stuff::leather.base, stuff::leather.dark));
    // The sign mirrors the two barbs to the front and the back of the guard.
    for (float z : {-1.0f, 1.0f}) Edge(m, {{0.1f, 0, 0.03f}, {0.14f, z * 0.08f, 0.022f}, {0.22f, z * 0.13f, 0.003f}}, 0.02f, Paint(tint::bloom * 0.8f));
    Edge(m, {{0.1f, 0, 0.05f}, {0.3f, 0.03f, 0.058f}, {0.5f, 0.02f, 0.042f}, {0.62f, -0.012f, 0.026f}}, 0.03f, Paint(tint::bloom * 1.15f, tint::bloom * 0.75f));
    // The tip is a piece of its own because it glows. It starts at 0.6, while the blade below ends
    // at 0.62, so the overlap hides the seam.
    Edge(m, {{0.6f, -0.005f, 0.029f}, {0.8f, -0.08f, 0.003f}}, 0.02f, Paint(tint::bud * 1.1f).Glow(0.5f));
}
// A saw with long teeth, which makes little noise.
void Saw(Shape& m)
{
    m.Loft({{{0, -0.2f, 0.03f}, 0.034f, 0.05f}, {{0, -0.05f, 0}, 0.028f, 0.036f}, {{0, 0.14f, 0}, 0.032f, 0.042f}}, 6, Paint(stuff::wood.light, stuff::wood.dark));
    Rod(m, {0, 0.08f, 0}, {0, 0.15f, 0}, 0.046f, 0.046f, 6, Paint(stuff::blue.base), false);
    const std::vector<vec3> back = {{0.14f, -0.01f, 0.06f}, {0.4f, -0.05f, 0.08f}, {0.66f, -0.03f, 0.075f}, {0.9f, 0.06f, 0.05f}, {1.0f, 0.12f, 0.012f}};
    Edge(m, back, 0.016f, Paint(stuff::alloy.light, stuff::alloy.base));
    for (int i = 0; i < 7; i++)
    {
        // Dividing by 6 puts the seventh tooth exactly at the end of the row. The square bends the
        // row forward with the blade: z is 0.015 for the first tooth, 0.04 for the middle one and
        // 0.115 for the last.
        float along = float(i) / 6, y = mix(0.22f, 0.88f, along), z = -0.045f + 0.1f * along * along + 0.06f;
        Edge(m, {{y - 0.02f, z - 0.03f, 0.045f}, {y + 0.03f, z + 0.075f, 0.003f}}, 0.014f, Paint(stuff::alloy.light * 1.15f));
    }
}
// The blade starts behind the top of the shaft, sweeps forward to z 0.78 and comes down to 0.68.
// The block at 0.94 covers the place where it meets the shaft, and two short grips stick out
// forward above and below the hand.
void Scythe(Shape& m)
{
    Shaft(m, -0.62f, 0.95f, stuff::blue);
    for (float y : {-0.3f, 0.3f}) Rod(m, {0, y, 0.01f}, {0, y + 0.03f, 0.15f}, 0.022f, 0.026f, 5, Paint(stuff::wood.light));
    Edge(m, {{0.93f, -0.08f, 0.05f}, {1.0f, 0.12f, 0.085f}, {0.99f, 0.36f, 0.085f}, {0.88f, 0.6f, 0.062f}, {0.68f, 0.78f, 0.004f}}, 0.022f, Paint(stuff::alloy.light, stuff::alloy.base));
    m.Block({0, 0.94f, 0}, {0.042f, 0.06f, 0.055f}, Paint(stuff::alloy.dark * 1.15f), 0.012f);
}
// A church's smallest bell; its mouth strikes.
void BellHammer(Shape& m)
{
    Shaft(m, -0.32f, 0.72f, stuff::blue);
    // The height of the bell's axis. The shaft ends at 0.72, which is inside the bell, as the body
    // reaches down to about 0.65 there.
    const float y = 0.82f;
    // Takes points of distance along z and radius, and makes round rings of them. The bell thus
    // lies across the handle, with its wide mouth towards positive z.
    auto rings = [&](std::vector<vec2> profile) {
        std::vector<Ring> found;
        for (vec2 p : profile) found.push_back({{0, y, p.x}, p.y, p.y});
        return found;
    };
    m.Loft(rings({{-0.24f, 0.05f}, {-0.22f, 0.13f}, {-0.08f, 0.155f}, {0.08f, 0.18f}, {0.2f, 0.26f}, {0.24f, 0.27f}}), 10, Paint(stuff::alloy.light, stuff::alloy.dark * 1.1f).Soft(0.5f), {0, 1, 0});
    m.Loft(rings({{0.05f, 0.187f}, {0.09f, 0.196f}}), 10, Paint(tint::sign), {0, 1, 0}, false);
    // A dark disc 0.006 in front of the mouth and narrower than it. The bell looks hollow though
    // its shape is not.
    m.Loft(rings({{0.236f, 0.21f}, {0.246f, 0.21f}}), 10, Paint(stuff::alloy.dark * 0.5f), {0, 1, 0});
    m.Lump({0, y, 0.27f}, vec3(0.08f), 0, Paint(tint::sign * 0.8f), 0);
    Rod(m, {0, y - 0.07f, -0.27f}, {0, y + 0.07f, -0.27f}, 0.03f, 0.03f, 5, Paint(stuff::alloy.dark));
}
// Held in the left hand; tufts keep its string quiet.
void Longbow(Shape& m)
{
    m.Loft({{{0, -0.98f, -0.1f}, 0.01f, 0.012f}, {{0, -0.88f, -0.21f}, 0.018f, 0.02f}, {{0, -0.5f, 0.0f}, 0.03f, 0.026f}, {{0, 0, 0.1f}, 0.036f, 0.036f},
            {{0, 0.5f, 0.0f}, 0.03f, 0.026f}, {{0, 0.88f, -0.21f}, 0.018f, 0.02f}, {{0, 0.98f, -0.1f}, 0.01f, 0.012f}}, 5, Paint(stuff::alloy.base * 1.1f), {1, 0, 0});
    m.Loft({{{0, -0.12f, 0.092f}, 0.044f, 0.046f}, {{0, 0.12f, 0.092f}, 0.044f, 0.046f}}, 6, Paint(stuff::blue.base), {0, 0, 1}, false);
    // Squaring y gives the bands on both limbs the same place: -0.56 and 0.56 both give z -0.028,
    // near the line of the bow. Change the bow's rings and this curve must follow.
    for (float y : {-0.56f, -0.42f, 0.42f, 0.56f}) Rod(m, {0, y - 0.02f, y * y * -0.25f + 0.05f}, {0, y + 0.02f, y * y * -0.25f + 0.05f}, 0.038f, 0.038f, 5, Paint(tint::sign), false);
    for (float y : {-0.9f, 0.9f}) m.Lump({0, y, -0.22f}, {0.03f, 0.045f, 0.03f}, 0, Paint(stuff::linen.light).Jitter(0.15f), 0.3f);
}

// ---- laid: a box that once kept medicine cold. Whoever stands in its breath slows down.
Shape ColdBox(bool sprung)
{
    Shape m = Begun(21);
    const vec3 white = Hex(0xB4BCBC), ice = Hex(0x8FC4DC), frost = Hex(0x9DB8B4);
    m.Loft({{{0, 0.004f, 0}, 0.72f, 0.56f}, {{0, 0.025f, 0}, 0.5f, 0.4f}}, 11, Paint(sprung ? mix(frost, tint::soil, 0.5f) : frost).Jitter(0.08f));
    m.Block({0, 0.21f, 0}, {0.42f, 0.19f, 0.28f}, Paint(white, white * 0.72f), 0.03f);
    m.Block({0, 0.2f, 0.285f}, {0.36f, 0.075f, 0.008f}, Paint(Hex(0x3D7FA6)));
    for (float x : {-0.43f, 0.43f}) m.Block({x, 0.28f, 0}, {0.025f, 0.03f, 0.12f}, Paint(stuff::iron.base), 0.01f);
    // The origin is moved to the upper back edge and the lid is set 0.27 ahead of it, so the lid
    // turns about its hinge. At -104 degrees it stands open and leans back a little; at -6 it is
    // almost shut, its front raised by about 0.06.
    m.In(Move(0, 0.41f, -0.27f) * Turn(sprung ? -6.0f : -104.0f), [&] { m.Block({0, 0.03f, 0.27f}, {0.43f, 0.035f, 0.285f}, Paint(white * 1.05f, white * 0.8f), 0.015f); });
    m.Bake(true, 0.4f);
    // A sprung box has no ice. The ice comes after Bake, because it glows.
    if (sprung) return m;
    for (int i = 0; i < 6; i++)
    {
        vec3 foot(-0.3f + 0.12f * float(i), 0.36f, m.dice(-0.14f, 0.14f));
        m.In(Move(foot) * Turn(m.dice(-25, 25), m.dice(0, 90), m.dice(-25, 25)), [&] { m.Block({0, 0.07f, 0}, vec3(0.07f, m.dice(0.07f, 0.13f), 0.07f), Paint(ice).Glow(0.35f), 0.012f); });
    }
    return m;
}

// ---- worn: roots that have grown round somebody, and share their strength
Shape LivingCoat(bool woman)
{
    Look look;
    look.girth = woman ? 0.92f : 1.06f;
    look.height = woman ? 0.97f : 1;
    Figure figure(look);
    // Drops the body that came with the figure and keeps its joints, so the coat sits where a body
    // of this girth and height has its chest and arms.
    figure.shape.triangles.clear();
    const float g = look.girth;
    // How broad a body is there, from the waist up.
    auto wide = [](float y) { return y < 0.2f ? mix(0.185f, 0.205f, (y + 0.02f) / 0.22f) : y < 0.36f ? mix(0.205f, 0.23f, (y - 0.2f) / 0.16f) : mix(0.23f, 0.16f, (y - 0.36f) / 0.1f); };
    // A ring round the body at height y, with some room between. The depth is 0.76 of the width,
    // but the room is the same on all sides, and girth scales both. The width falls steeply above
    // 0.36 and is not held at an end, so heights far above 0.46 would give nonsense.
    auto ring = [&](float y, float out) { return Ring{{0, y, 0}, (wide(y) + out) * g, (wide(y) * 0.76f + out) * g}; };
    figure.At("chest", Figure::Waist, [&] {
        Shape& m = figure.shape;
        m.Loft({ring(0.02f, 0.02f), ring(0.16f, 0.022f), ring(0.3f, 0.022f), ring(0.43f, 0.024f)}, 10, Paint(tint::bloom * 0.8f, tint::bloom * 0.55f).Jitter(0.08f), {0, 0, 1}, false);
        for (int root = 0; root < 8; root++)             // half of them wind to the left, half to the right
        {
            std::vector<Ring> vine;
            for (int i = 0; i <= 6; i++)
            {
                // Two roots start at each of four places a quarter turn apart. One goes right and
                // one left by 0.28 radians a step, 1.68 after six, so they cross those of their
                // neighbours. The roots lie 0.036 off the body and are 0.017 thick, which sinks
                // them slightly into the cloth at about 0.022.
                float y = 0.0f + 0.075f * float(i), a = float(root / 2) * 1.571f + (root & 1 ? 0.28f : -0.28f) * float(i);
                Ring at = ring(std::min(y, 0.44f), 0.036f);
                vine.push_back({{std::sin(a) * at.width, y, std::cos(a) * at.depth}, 0.017f, 0.017f});
            }
            m.Loft(vine, 4, Paint(stuff::wood.light, stuff::wood.dark).Jitter(0.1f), {0.3f, 0.1f, 1}, false);
        }
        // Girth moves the buds sideways and in depth, but not in height, just as it does the rings
        // they sit on.
        for (vec3 bud : {vec3(0.06f, 0.31f, 0.2f), vec3(-0.09f, 0.2f, 0.19f), vec3(0.04f, 0.1f, 0.18f), vec3(0, 0.28f, -0.2f)})
            m.Lump(bud * vec3(g, 1, g), vec3(0.036f), 0, Paint(tint::bud * 1.1f).Glow(0.6f), 0.1f);
    });
    for (float x : {1.0f, -1.0f})
        figure.At(Figure::Of("arm", x), figure.Shoulder(x), [&] {
            for (int i = 0; i < 3; i++)
                figure.shape.In(Move(x * 0.02f, 0.045f - 0.04f * float(i), 0) * Turn(0, float(i - 1) * 48, -x * 105), [&] { figure.shape.Petal(0.17f, 0.13f, 0.2f, Paint(tint::leaf * 1.15f, tint::darkLeaf).Leaf(0.3f)); });
        });
    return figure.Finish();
}

std::vector<Recipe> Masterpieces()
{
    std::vector<Recipe> recipes = {
        {"cold-box", [] { return ColdBox(false); }}, {"cold-box-sprung", [] { return ColdBox(true); }},
        {"living-coat", [] { return LivingCoat(false); }}, {"living-coat-woman", [] { return LivingCoat(true); }},
        {"man-in-living-coat", [] { return Wearing(false, "body", LivingCoat(false)); }}, {"woman-in-living-coat", [] { return Wearing(true, "body", LivingCoat(true)); }},
    };
    // The recipe copies the entry, since the loop's variable is gone by the time the recipe runs.
    for (Held held : {Held{"bloom-thorn", Thorn}, {"quiet-saw", Saw}, {"scythe", Scythe}, {"bell-hammer", BellHammer}, {"longbow", Longbow}})
        recipes.push_back({held.name, [held] {
            Shape m = Begun(5);
            m.at = Turn(90);                             // in the hand the handle lies along z
            held.make(m);
            // Parts have been placed through the turn by now. Resetting it lets what follows work
            // in the shape's own space, and the turn is not carried along in the result.
            m.at = mat4(1);
            m.Bake(false, 0.3f);
            return m;
        }});
    return recipes;
}
const Recipes masterpieces(Masterpieces());

}
}
