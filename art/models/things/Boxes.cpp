/*
 * Builds the boxes, bags and lids from blocks, lofts and hand-made meshes, and lists them under
 * names. Body and Lid read the same row of `boxes`, so that the two fit: the lid's origin belongs
 * at the body's rim, y = 0.04 + 2 * half.y, and at its back, z = -half.z. A builder begins a
 * shape, adds parts, bakes it and returns it. Boxes() turns the rows and the bags into the recipes
 * of `boxModels`.
 */
#include "art/models/Parts.h"

// Containers. Boxes are open above and show what they hold; the lid is a model of its own, whose origin is the hinge at its back edge.
namespace art {
namespace {

struct Box
{
    std::string name;
    // Half the size on each axis. The body stands from y = 0.04 to 0.04 + 2 * half.y, so the chest
    // with 0.3 ends at 0.64.
    vec3 half;                                           // of the body
    Stuff wall, trim;
    vec3 lock;
    int boards = 3;                                      // of each side; 1 is a plate
    // A round lid ignores `boards`. A star goes on both front and lid. Either flag moves the trim
    // of the body inwards from its corners.
    bool round = false, star = false;
};
const Stuff pale{stuff::wood.dark, Hex(0xA98A63), Hex(0xC4A67C)};
const Stuff beams{stuff::wood.dark, stuff::wood.dark * 1.1f, stuff::wood.base}, brass{Hex(0x9A7A2E), Hex(0xD9B04A), Hex(0xF0D488)};
const Box boxes[] = {
    {"chest", {0.56f, 0.3f, 0.38f}, stuff::wood, stuff::iron, tint::sign, 3, true},
    {"box", {0.5f, 0.3f, 0.4f}, pale, beams, stuff::iron.base},
    {"supply-crate", {0.54f, 0.36f, 0.44f}, stuff::wood, beams, tint::sign, 3, false, true},
    {"sealed-crate", {0.54f, 0.36f, 0.44f}, stuff::green, brass, Hex(0xC64B35), 3, false, true},
};

// Five points, flat on x and y.
void Star(Shape& m, float size)
{
    std::vector<vec3> corners = {{0, 0, 0.012f}};
    std::vector<ivec3> faces;
    for (int i = 0; i < 10; i++)
    {
        // 0.6283 is a tenth of a full turn. Even points lie at the full size and odd ones at 0.45
        // of it, which gives five tips.
        float a = 0.6283f * float(i), far = i & 1 ? size * 0.45f : size;
        corners.push_back({std::sin(a) * far, std::cos(a) * far, 0});
        // Corner 0 is the raised middle, so the rim starts at 1 and the last triangle wraps round:
        // i = 9 gives {0, 1, 10}.
        faces.push_back({0, (i + 1) % 10 + 1, i + 1});
    }
    m.Add(corners, faces, Paint(Hex(0xF4ECD8)).Soft(0).Jitter(0.01f), true);
}

// The dark inside of a box. What it holds is only shown by the game's window, not by the model.
void Hollow(Shape& m, const Box& b)
{
    const Paint dark = Paint(Hex(0x0C0A09)).Soft(0).Jitter(0);
    // The dark sheets end 0.04 below the rim: in the chest they span 0.04 to 0.6.
    const float half = b.half.y - 0.02f, y = 0.04f + half;
    m.Block({0, 2 * b.half.y - 0.12f, 0}, {b.half.x - 0.05f, 0.01f, b.half.z - 0.05f}, dark); // grass doesn't reach above it
    for (float side : {-1.0f, 1.0f})
    {
        // The wall's inner face lies at half.z - 0.05. The sheet reaches 0.001 into the wall, so
        // it covers that face without sharing its plane.
        m.Block({0, y, side * (b.half.z - 0.055f)}, {b.half.x - 0.05f, half, 0.006f}, dark);
        m.Block({side * (b.half.x - 0.055f), y, 0}, {0.006f, half, b.half.z - 0.05f}, dark);
    }
}

Shape Body(const Box& b)
{
    Shape m = Begun(5);
    const float high = 2 * b.half.y, step = high / float(b.boards);
    for (int i = 0; i < b.boards; i++)
    {
        // In the chest the step is 0.2 and the centres are 0.14, 0.34 and 0.54. Each board gives
        // up 0.008 above and below, so gaps of 0.016 show; a single plate fills the whole height.
        float y = 0.04f + step * (float(i) + 0.5f), half = step / 2 - (b.boards > 1 ? 0.008f : 0);
        for (float side : {-1.0f, 1.0f})
        {
            vec3 color = mix(b.wall.base, b.wall.light, m.dice(0, 0.5f)) * m.dice(0.9f, 1.05f);
            m.Block({0, y, side * (b.half.z - 0.025f)}, {b.half.x, half, 0.025f}, Paint(color, color * 0.84f).Jitter(0.03f));
            // Shorter by the 0.05 that front and back are thick, so the walls meet at the corners
            // and don't overlap.
            m.Block({side * (b.half.x - 0.025f), y, 0}, {0.025f, half, b.half.z - 0.05f}, Paint(color * 0.95f, color * 0.8f).Jitter(0.03f));
        }
    }
    m.Block({0, 0.06f, 0}, {b.half.x - 0.02f, 0.05f, b.half.z - 0.02f}, Paint(b.wall.dark * 0.7f));
    for (float x : {-1.0f, 1.0f})
        for (float z : {-1.0f, 1.0f})
        {
            // Bands stand at 0.62 of the half width, the same share that Lid uses for its straps,
            // so they run on over the lid. Other boxes get posts at the corners.
            const bool bands = b.round || b.star || b.boards == 1;
            m.Block({x * (bands ? b.half.x * 0.62f : b.half.x - 0.03f), 0.04f + b.half.y, z * b.half.z}, {0.048f, b.half.y + 0.005f, 0.018f},
                    Paint(b.trim.base, b.trim.dark * 1.1f));
        }
    Hollow(m, b);
    if (b.star) m.In(Move(0, 0.04f + b.half.y, b.half.z + 0.004f), [&] { Star(m, 0.2f); });
    m.Bake(true, 0.35f);
    return m;
}

// An arch over x from the hinge to the front.
void Arch(Shape& m, float x, float half, float depth, float high, float out, const Paint& paint)
{
    constexpr int Count = 6;
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    for (float side : {-1.0f, 1.0f})
        for (int i = 0; i <= Count; i++)
        {
            // Half a turn: i = 0 is the hinge at z = -out, i = 3 the top at high + out, i = 6 the
            // front at depth + out. Each side adds seven corners, so corner i faces corner i + 7.
            float a = 3.14159f * float(i) / Count;
            corners.push_back({x + side * half, std::sin(a) * (high + out), depth / 2 - std::cos(a) * (depth / 2 + out)});
        }
    for (int i = 0; i < Count; i++)
    {
        int a = i, b = i + Count + 1;
        faces.insert(faces.end(), {{a, a + 1, b + 1}, {a, b + 1, b}});
        // The end faces are fans from the first corner of their side, wound opposite ways because
        // they face opposite ways. At i = 0 a triangle would use that corner twice.
        if (i > 0) faces.insert(faces.end(), {{0, i + 1, i}, {Count + 1, b, b + 1}});
    }
    faces.insert(faces.end(), {{0, Count + 1, 2 * Count + 1}, {0, 2 * Count + 1, Count}});
    m.Add(corners, faces, paint.Soft(0.1f));
}
Shape Lid(const Box& b)
{
    Shape m = Begun(7);
    const float depth = 2 * b.half.z;
    if (b.round)
    {
        Arch(m, 0, b.half.x + 0.01f, depth, 0.25f, 0, Paint(b.wall.light * 0.97f, b.wall.base).Jitter(0.05f));
        m.In(Move(0, 0.01f, 0), [&] {                        // a little higher, so that an open lid doesn't show them on its underside
            for (float x : {-0.62f, 0.62f}) Arch(m, x * b.half.x, 0.05f, depth, 0.25f, 0.016f, Paint(b.trim.base, b.trim.dark * 1.1f));
        });
    }
    else
    {
        for (int i = 0; i < b.boards; i++)
        {
            vec3 color = mix(b.wall.base, b.wall.light, m.dice(0.3f, 0.9f)) * m.dice(0.93f, 1.05f);
            // With three boards and a depth of 0.8 the centres are 0.133, 0.4 and 0.667. A single
            // plate has the minus of a negative number here, so it juts out by 0.02 instead of
            // leaving gaps.
            m.Block({0, 0.035f, depth * (float(i) + 0.5f) / float(b.boards)},
                    {b.half.x + 0.025f, 0.035f, depth / float(b.boards) / 2 - (b.boards > 1 ? 0.007f : -0.02f)}, Paint(color).Jitter(0.03f), b.boards > 1 ? 0 : 0.02f);
        }
        for (float x : {-0.62f, 0.62f}) m.Block({x * b.half.x, 0.04f, b.half.z}, {0.05f, 0.045f, b.half.z + 0.018f}, Paint(b.trim.light, b.trim.base));
    }
    // Centred on the lid's lower edge, so half of the lock hangs down over the front of the body.
    m.Block({0, 0, depth + 0.02f}, {0.06f, 0.08f, 0.03f}, Paint(b.lock, b.lock * 0.8f), 0.015f);
    if (b.star) m.In(Move(0, 0.078f, b.half.z) * Turn(-90), [&] { Star(m, 0.24f); });
    m.Bake(false, 0.3f);
    return m;
}

// A canvas bag that lies on its side.
Shape Bag(bool open)
{
    Shape m = Begun(9);
    const Stuff& cloth = stuff::blue;
    // Serves as the height of the centre and as half the height, so the bottom stays at y = 0: the
    // closed bag is 0.48 high there, the open one sags to 0.38.
    const float middle = open ? 0.19f : 0.24f;
    m.Loft({{{-0.46f, 0.2f, 0}, 0.15f, 0.15f}, {{-0.4f, 0.22f, 0}, 0.23f, 0.21f}, {{0, middle, 0}, 0.25f, middle}, {{0.4f, 0.22f, 0}, 0.23f, 0.21f}, {{0.46f, 0.2f, 0}, 0.15f, 0.15f}}, 9,
           Paint(cloth.light, cloth.dark).Soft(0.15f), {0, 1, 0});
    for (float x : {-0.24f, 0.24f})
        m.Loft({{{x - 0.03f, 0.225f, 0}, 0.252f, 0.238f}, {{x + 0.03f, 0.225f, 0}, 0.252f, 0.238f}}, 9, Paint(stuff::leather.base, stuff::leather.dark), {0, 1, 0}, false);
    if (open)
    {
        m.Loft({{{0, 0.36f, 0}, 0.2f, 0.12f}, {{0, 0.46f, 0}, 0.27f, 0.17f}}, 8, Paint(cloth.light * 1.1f, cloth.base), {0, 0, 1}, false);
        // Just above the sagged cloth and inside the neck, so that one looks into the dark and not
        // onto the bag's own top.
        m.Loft({{{0, 0.385f, 0}, 0.21f, 0.13f}, {{0, 0.39f, 0}, 0.2f, 0.12f}}, 8, Paint(cloth.dark * 0.5f));
        Rod(m, {-0.08f, 0.36f, 0}, {-0.1f, 0.52f, 0.02f}, 0.06f, 0.055f, 6, Paint(Hex(0xC9573A)));
        m.Block({0.08f, 0.43f, 0}, {0.06f, 0.07f, 0.07f}, Paint(stuff::linen.light));
    }
    else
        m.Loft({{{-0.2f, 0.44f, 0.06f}, 0.02f, 0.02f}, {{-0.1f, 0.56f, 0.04f}, 0.02f, 0.02f}, {{0.1f, 0.56f, 0.04f}, 0.02f, 0.02f},
               {{0.2f, 0.44f, 0.06f}, 0.02f, 0.02f}}, 4, Paint(stuff::leather.dark), {0, 0, 1});
    m.Bake(true, 0.4f);
    return m;
}

// The flap of the bag. Its origin is the hinge, at the back edge of the opening.
Shape Flap()
{
    Shape m = Begun(13);
    m.Block({0, 0, 0.19f}, {0.29f, 0.025f, 0.2f}, Paint(stuff::blue.light * 1.05f, stuff::blue.base), 0.02f);
    for (float x : {-0.15f, 0.15f}) m.Block({x, -0.06f, 0.395f}, {0.035f, 0.09f, 0.014f}, Paint(stuff::leather.light, stuff::leather.base));
    m.Bake(false, 0.3f);
    return m;
}

// What the player left where he died: his own yellow scarf on a stick shows it from afar.
Shape LostBag()
{
    Shape m = Begun(11);
    m.In(Move(0, 0, 0) * Turn(-14), [&] {
        m.Block({0, 0.27f, 0}, {0.25f, 0.27f, 0.17f}, Paint(stuff::green.base * 1.08f, stuff::green.dark), 0.06f, {0.88f, 0.85f});
        m.Block({0, 0.18f, 0.18f}, {0.16f, 0.11f, 0.05f}, Paint(stuff::green.light, stuff::green.base), 0.025f);
        for (float x : {-0.27f, 0.27f}) m.Block({x, 0.17f, 0}, {0.05f, 0.13f, 0.1f}, Paint(stuff::green.base, stuff::green.dark), 0.025f);
        m.Block({0, 0.55f, 0.01f}, {0.23f, 0.05f, 0.18f}, Paint(stuff::wood.dark * 1.1f), 0.03f);
    });
    Rod(m, {-0.42f, 0.08f, 0.16f}, {0.34f, 0.08f, 0.42f}, 0.075f, 0.075f, 8, Paint(stuff::linen.light, stuff::linen.base));                       // the bedroll
    Rod(m, {0.36f, -0.1f, -0.16f}, {0.42f, 1.35f, -0.2f}, 0.028f, 0.022f, 5, Paint(stuff::wood.light, stuff::wood.dark));
    Rod(m, {0.41f, 1.12f, -0.2f}, {0.42f, 1.24f, -0.2f}, 0.04f, 0.04f, 6, Paint(Hex(0xDD9F36) * 0.85f));
    size_t cloth = m.Add({{0.42f, 1.26f, -0.19f}, {0.42f, 1.06f, -0.19f}, {0.1f, 1.14f, -0.05f}, {0.12f, 0.92f, -0.09f}, {-0.2f, 1.08f, -0.16f}},
                         {{0, 1, 2}, {1, 3, 2}, {2, 3, 4}},
          Paint(Hex(0xDD9F36) * 1.05f, Hex(0xDD9F36) * 0.85f).Soft(0.1f), true);
    m.Bake(true, 0.4f);
    // Lighten is told only where the cloth begins, so the scarf is the last part added.
    Lighten(m, cloth);
    return m;
}

}

static std::vector<Recipe> Boxes()
{
    std::vector<Recipe> recipes = {
        {"bag", [] { return Bag(false); }},
        {"bag-open", [] { return Bag(true); }},
        {"bag-flap", Flap},
        {"lost-bag", [] { return LostBag(); }},
    };
    for (const Box& box : boxes)
    {
        // The lambdas refer to the element of `boxes` itself, which lives as long as the program.
        // If the loop made copies, they would refer to dead ones.
        recipes.push_back({box.name, [&] { return Body(box); }});
        recipes.push_back({box.name + "-lid", [&] { return Lid(box); }});
    }
    return recipes;
}
// Must stay below `boxes`: globals of one file are set up in order, and Boxes() reads the names at
// once.
const Recipes boxModels(Boxes());

}
