/*
 * Builds the pieces from which the mine is put together: rock faces, gate, winding wheel,
 * trolleys, rails, heaps and the gear around them. AddCliff makes the rock for both the wall
 * pieces and the mouth, and AddHeap the loads for both trolleys and loose heaps. Models with
 * variants are plain functions, named in the table at the end; the others are Recipes of their
 * own. Random detail comes from the Shape's dice, drawn in sequence, so an added or moved draw
 * changes the look of what follows in that model. Pieces added after Bake, such as the lamps, are
 * not there when it runs.
 */
#include "art/models/Parts.h"

// The mine: slate cut into steps, rust, amber lamps, and rails that lead to the gate.
namespace art {
namespace {

// The shared colours. Models derive their light and dark tones by multiplying or mixing these, so
// a change here shows in many of them.
const vec3 slate = Hex(0x676E74), seam = Hex(0x8A6A50), timber = Hex(0x8A6848), iron = Hex(0x59636A), amber = Hex(0xFFA64A), coal = Hex(0x33363C), ore = Hex(0xA0583A);

// A face of rock from -half to half that goes up in ledges; its ends turn back into the hill.
void AddCliff(Shape& m, float half, float high)
{
    // Half 2.5 and height 3.3 give 11 columns and 4 layers. Half must be at least 0.23, or there
    // are no columns and the division below has no valid result. Below a height of 0.8 there are
    // no ledges.
    const int columns = int(half * 4.5f), layers = int(high / 0.8f);
    std::vector<std::vector<vec3>> rows;
    for (int i = 0; i <= columns; i++)
    {
        // Columns go from +half to -half. Over the outer 22% of each side the face is drawn back,
        // by up to 1.1 m at the very end.
        float x = half - 2 * half * float(i) / float(columns), end = smoothstep(0.78f, 1.0f, std::abs(x) / half) * 1.1f, z = 0.1f;
        std::vector<vec3> row{{x, -0.2f, z - end}};
        for (int k = 1; k <= layers; k++)
        {
            // Layers are at least 0.8 apart and shift by at most 0.2 each, so they can't change
            // places. About three in ten ledges are only 0.05 deep, which leaves taller steep
            // faces among the steps.
            float y = high * float(k) / float(layers) + m.dice(-0.2f, 0.2f), out = m.dice(-0.2f, 0.2f), ledge = m.dice() < 0.3f ? 0.05f : m.dice(0.15f, 0.5f);
            row.push_back({x + m.dice(-0.1f, 0.1f), y, z + out - end});
            z -= ledge;
            // Each layer gives two points: its outer edge, and the back of the ledge, a little
            // higher and deeper. As z only shrinks, the wall leans back as it rises.
            row.push_back({x + m.dice(-0.1f, 0.1f), y + 0.06f, z + out * 0.5f - end});
        }
        // The last point runs 1.6 m back into the hill and closes the top. Every row now has 2 + 2
        // * layers points, 10 for four layers, so neighbouring rows match point for point.
        row.push_back({x, high - 0.1f, z - 1.6f});
        rows.push_back(row);
    }
    size_t first = AddSheet(m, rows, Paint(slate * 1.12f, slate * 0.82f).Soft(0).Jitter(0.09f));
    // Starting at first leaves alone whatever was in the Shape before. Height is taken from the
    // cliff's own foot by subtracting the lift of the current In, which is right for a plain Move
    // as in the mouth. At 3.3 m the seam lies between 1.19 and 1.98.
    for (size_t i = first; i < m.triangles.size(); i++)  // a seam of another colour runs through all of it
        if (float y = m.triangles[i].Middle().y - m.at[3].y; y > high * 0.36f && y < high * 0.6f)
            for (vec3& color : m.triangles[i].color) color = mix(color, seam, 0.6f);
}

// 5 m of the quarry's wall; pieces stand side by side, 4.3 m apart.
Shape Cliff(int seed)
{
    Shape m = Begun(seed * 7 + 60);
    // Seed 2 is also the choice of the low wall. Pieces are 5 m wide but 4.3 m apart, so 0.7 m of
    // overlap hides the ends that turn back.
    AddCliff(m, 2.5f, seed == 2 ? 2.0f : 3.3f);
    m.Cover(0, Hex(0x77804F), 0.8f, 0.6f);
    AddRubble(m, {0, 0, 0.45f}, {2.1f, 0.5f}, 12, 0.2f, slate * 0.95f);
    m.Bake(true, 1.2f, 0.9f);
    return m;
}

// The rock round the way down, 7 m wide.
const Recipes mineMouth("mine-mouth", [] {
    Shape m = Begun(61);
    // The two sides begin at 3.05 - 1.6 = 1.45 m from the middle, which leaves the opening for the
    // gate.
    for (float side : {-1.0f, 1.0f})
        m.In(Move(side * 3.05f, 0, 0), [&] { AddCliff(m, 1.6f, 2.9f); });
    // The rock above starts 0.2 below its origin, at 2.55, and so overlaps the sides, which are
    // 2.9 high.
    m.In(Move(0, 2.75f, -0.15f), [&] { AddCliff(m, 3.4f, 1.0f); });
    m.Cover(0, Hex(0x77804F), 0.82f, 0.5f);
    AddRubble(m, {-2.6f, 0, 0.9f}, {1.1f, 0.5f}, 12, 0.2f, slate * 0.9f);
    m.Bake(true, 1.4f, 0.95f);
    m.LeafHeap({3.6f, 3.0f, -1.2f}, {0.8f, 0.3f, 0.5f}, 50);
    return m;
});

// A frame of timber in that rock. Its doors are hung into it 1.42 m to either side.
const Recipes mineGate("mine-gate", [] {
    Shape m = Begun(61);
    // A nearly black panel 1.5 m back stands for the depth of the shaft when the doors are open.
    m.Block({0, 1.3f, -1.5f}, {1.5f, 1.3f, 0.1f}, Paint(Hex(0x17191C)));
    const Paint beam(timber * 1.08f, timber * 0.62f);
    for (float x : {-1.0f, 1.0f})
    {
        // The sign of x mirrors the angle, so both posts lean inwards by 4 degrees, about 0.1 m at
        // the top.
        m.In(Move(x * 1.62f, 1.35f, 0.2f) * Turn(0, 0, x * 4), [&] { m.Block({0, 0, 0}, {0.18f, 1.45f, 0.2f}, beam, 0.03f); });
        // At 45 degrees the right brace runs from the post at (1.50, 1.90) up to the beam at
        // (0.80, 2.60).
        m.In(Move(x * 1.15f, 2.25f, 0.2f) * Turn(0, 0, x * 45), [&] { m.Block({0, 0, 0}, {0.08f, 0.5f, 0.1f}, beam); });
    }
    m.Block({0, 2.85f, 0.22f}, {2.15f, 0.2f, 0.24f}, beam, 0.03f);
    // Stripes are 0.25 wide and 0.25 apart, so they meet without gaps. Nine of them put yellow at
    // both ends.
    for (int i = 0; i < 9; i++) m.Block({-1.0f + 0.25f * float(i), 2.85f, 0.47f}, {0.125f, 0.1f, 0.012f}, Paint(i & 1 ? Hex(0x2E2F30) : Hex(0xD9B04A)));
    m.Bake(true, 1.4f, 0.95f);
    for (float x : {-1.62f, 1.62f})                      // lamps at both sides
    {
        m.Block({x, 2.3f, 0.48f}, {0.1f, 0.05f, 0.12f}, Paint(iron));
        // The four numbers of a tube's point are its place and its radius. The glass narrows
        // downwards from 0.09 to 0.07.
        AddTube(m, {{x, 2.25f, 0.52f, 0.09f}, {x, 2.02f, 0.52f, 0.07f}}, 6, Paint(amber).Glow(0.5f));
    }
    return m;
});

// A leaf of the gate: iron, 1.35 m wide. It reaches from its hinge towards x, and looks the same from both sides.
const Recipes mineDoor("mine-door", [] {
    Shape m = Begun(64);
    // The hinge is the origin, so turning the model about y swings the door. The leaf ends at x
    // 1.35; hung at 1.42, two closed leaves leave 0.14 m between them.
    m.Block({0.68f, 1.18f, 0}, {0.67f, 1.15f, 0.04f}, Paint(mix(iron, tint::rust, 0.4f) * 1.1f, tint::rust * 0.75f));
    for (float y : {0.35f, 1.2f, 2.05f}) m.Block({0.68f, y, 0}, {0.67f, 0.07f, 0.065f}, Paint(iron * 1.15f));
    // The brace fills the space between the two lower bands: 0.78 plus and minus 0.36 gives 0.42
    // to 1.14. It is a little thinner than the bands, so their faces don't coincide.
    m.In(Move(0.68f, 0.78f, 0) * Turn(0, 0, -31), [&] { m.Block({0, 0, 0}, {0.7f, 0.06f, 0.055f}, Paint(iron * 1.1f)); });
    m.Block({1.22f, 1.4f, 0}, {0.05f, 0.12f, 0.1f}, Paint(Hex(0xD9B04A)));
    m.Bake(true, 0.6f);
    return m;
});

// The landmark: the winding wheel over the old shaft, low enough to be seen whole.
const Recipes mineWheel("mine-wheel", [] {
    Shape m = Begun(62);
    const Paint steel(tint::rust * 1.1f, mix(tint::rust, iron, 0.6f));
    const vec3 hub(0, 2.15f, 0);
    for (float z : {-0.55f, 0.55f})
    {
        for (float x : {-1.0f, 1.0f}) Rod(m, {x * 1.5f, 0, z * 1.7f}, {x * 0.1f, 2.2f, z}, 0.12f, steel);
        Rod(m, {-0.95f, 0.8f, z * 1.5f}, {0.95f, 0.8f, z * 1.5f}, 0.07f, steel);
    }
    Rod(m, hub - vec3(0, 0, 0.7f), hub + vec3(0, 0, 0.7f), 0.11f, Paint(iron), 7);
    for (int i = 0; i < 16; i++)
    {
        // A sixteenth of a turn is 0.3927 radians. For i = 15 the rim asks for point 16, which
        // falls back on point 0 and closes the circle.
        auto at = [&](int k, float radius) { float a = 0.3927f * float(k); return hub + vec3(std::cos(a), std::sin(a), 0) * radius; };
        for (float z : {-0.1f, 0.1f})
            Rod(m, at(i, 1.32f) + vec3(0, 0, z), at(i + 1, 1.32f) + vec3(0, 0, z), 0.08f, Paint(Hex(0xC9B05A), mix(Hex(0xC9B05A), tint::rust, 0.6f)));
        // Eight spokes, at the even points only. They stop at 1.28, inside the rim at 1.32.
        if (i % 2 == 0) Rod(m, hub, at(i, 1.28f), 0.045f, Paint(Hex(0xB09A50)));
    }
    Rod(m, hub + vec3(-1.3f, 0, 0), {-1.25f, 0.1f, 0}, 0.03f, Paint(coal), 4);             // the rope down the shaft, and to the winch
    // (0.9, 0.93) is 1.29 from the hub, so the rope leaves from the rim and ends at the axis of
    // the winch drum. Move the drum and this end together.
    Rod(m, hub + vec3(0.9f, 0.93f, 0), {3.2f, 0.5f, 0}, 0.03f, Paint(coal), 4);
    // Boards lie 0.42 apart. Number 2, at x -0.86, is left out as a gap, and no dice are drawn for
    // it.
    for (int i = 0; i < 8; i++)
        if (i != 2)
            m.In(Move(-1.7f + 0.42f * float(i), 0.1f, 0) * Turn(0, m.dice(-3, 3)), [&] {
                m.Block({0, 0, 0}, {0.19f, 0.045f, 1.2f}, Paint(timber * m.dice(0.8f, 1.1f)));
            });
    AddTube(m, {{3.2f, 0.5f, -0.5f, 0.4f}, {3.2f, 0.5f, 0.5f, 0.4f}}, 10, Paint(iron * 1.1f, tint::rust));
    for (float z : {-0.55f, 0.55f}) m.Block({3.2f, 0.35f, z}, {0.55f, 0.35f, 0.05f}, Paint(iron * 1.2f, tint::rust * 0.8f), 0, {0.45f, 1});
    m.Bake(true, 0.8f);
    return m;
});

// A dome with loose lumps on its surface; center is the middle of its base, and half its reach in
// x and z.
void AddHeap(Shape& m, vec3 center, vec2 half, float high, vec3 color, vec3 glint, int pieces)
{
    m.Lump(center, {half.x, high, half.y}, 1, Paint(color * 1.05f, color * 0.7f).Soft(0.05f).Jitter(0.1f), 0.1f);
    for (int i = 0; i < pieces; i++)
    {
        // The square root spreads the lumps evenly over the area; without it they would crowd in
        // the middle. The factor 0.95 keeps them off the very edge.
        float a = m.dice(0, 6.28f), away = std::sqrt(m.dice()) * 0.95f, size = m.dice(0.09f, 0.17f);
        // The height follows the dome: at 0.6 of the way out it is 0.8 of the full height. The max
        // guards the root should the factor above ever go past 1.
        vec3 at = center + vec3(std::cos(a) * away * half.x, high * std::sqrt(std::max(0.0f, 1 - away * away)), std::sin(a) * away * half.y);
        // Every fifth lump, beginning with the first, has the glint colour: three of 12, four of
        // 17.
        m.Lump(at, vec3(size), 0, Paint(i % 5 ? color * m.dice(1.0f, 1.35f) : glint).Soft(0), 0.2f);
    }
}

// A tub on four wheels that runs along z; what is in it is heaped.
Shape Trolley(int load)
{
    // Load 0 is empty, 1 is coal and any other number is ore.
    Shape m = Begun(63 + load);
    const Paint tub(mix(tint::rust, iron, 0.25f) * 1.15f, tint::rust * 0.72f);
    // Multiplying a lower corner by spread gives the upper one: (0.44, 0.42, 0.68) becomes (0.59,
    // 1.13, 0.83). The height is scaled from the ground, so low's y sets the rim too.
    const vec3 low[] = {{0.44f, 0.42f, 0.68f}, {0.44f, 0.42f, -0.68f}, {-0.44f, 0.42f, -0.68f}, {-0.44f, 0.42f, 0.68f}}, spread(1.34f, 2.7f, 1.22f);
    for (int i = 0; i < 4; i++)                          // sides that slant outwards
    {
        vec3 a = low[i], b = low[(i + 1) % 4], c = b * spread, d = a * spread, thin(0.94f, 1, 0.96f);
        m.Add({a, b, c, d}, {{0, 1, 2}, {0, 2, 3}}, Paint(tub).Soft(0));
        // The inner skin: the same side drawn in by 4 to 6% and wound the other way, so that the
        // tub can be seen from inside.
        m.Add({a * thin, b * thin, c * thin, d * thin}, {{0, 2, 1}, {0, 3, 2}}, Paint(tint::rust * 0.7f, tint::rust * 0.4f).Soft(0));
        Rod(m, d, c, 0.05f, Paint(iron * 1.25f));
        Rod(m, mix(a, b, 0.5f) * vec3(1.04f, 1, 1.04f), mix(d, c, 0.5f) * vec3(1.04f, 1, 1.04f), 0.035f, Paint(iron * 1.1f));
    }
    // The sides have no floor. The top of this block, at 0.44, lies just above their foot at 0.42
    // and closes the tub.
    m.Block({0, 0.38f, 0}, {0.5f, 0.06f, 0.82f}, Paint(iron, iron * 0.7f));
    // Wheels stand at x 0.48 to either side, the same as the rails. Change both together.
    for (float z : {-0.42f, 0.42f})
        for (float x : {-0.48f, 0.48f}) AddTube(m, {{x - 0.05f, 0.24f, z, 0.21f}, {x + 0.05f, 0.24f, z, 0.21f}}, 9, Paint(iron * 0.8f, iron * 0.6f));
    for (float z : {-0.92f, 0.92f}) m.Block({0, 0.4f, z}, {0.12f, 0.08f, 0.1f}, Paint(Hex(0xD9B04A)));
    // The heap is set inside the tub at 0.98 and reaches 1.32, so it rises above the rim at 1.13.
    if (load) AddHeap(m, {0, 0.98f, 0}, {0.53f, 0.76f}, 0.34f, load == 1 ? coal : ore, load == 1 ? Hex(0x66707C) : Hex(0xC98A60), 12);
    m.Bake(true, 0.5f);
    return m;
}

// Rails along z, 0.96 m apart. A bend turns by 30 degrees towards x, round a point 4.8 m away.
Shape Rails(bool bend)
{
    Shape m = Begun(bend ? 4 : 2);
    // Maps a share of the way (0 to 1) and a distance to the side onto the ground. Straight and
    // bend agree at share 0, so either can follow the same piece. The middle of a bend ends at x
    // 0.64, z 1.15.
    auto at = [bend](float share, float aside) {
        if (!bend) return vec3(aside, 0, -1.25f + 2.5f * share);
        float a = glm::radians(30.0f) * share;
        return vec3(4.8f - (4.8f - aside) * std::cos(a), 0, -1.25f + (4.8f - aside) * std::sin(a));
    };
    // Sleepers sit in the middle of five equal parts. Half a gap is left at each end, so the
    // spacing of 0.5 m carries on into the next straight piece.
    for (int i = 0; i < 5; i++)
    {
        vec3 a = at((float(i) + 0.5f) / 5, -0.72f + m.dice(-0.06f, 0.06f)), b = at((float(i) + 0.5f) / 5, 0.72f + m.dice(-0.06f, 0.06f));
        a.y = b.y = 0.03f;
        Rod(m, a, b, 0.11f, Paint(mix(timber, Hex(0x7A7468), m.dice()) * m.dice(0.75f, 1)));
    }
    // One rod is enough for a straight rail. The bend takes four, each turning 7.5 degrees.
    for (float side : {-0.48f, 0.48f})
        for (int i = 0; i < (bend ? 4 : 1); i++)
        {
            float parts = bend ? 4 : 1;
            Rod(m, at(float(i) / parts, side) + vec3(0, 0.15f, 0), at(float(i + 1) / parts, side) + vec3(0, 0.15f, 0), 0.05f,
                    Paint(Hex(0x9AA3A8), tint::rust * 0.9f));
        }
    m.Bake(true, 0.25f, 0.7f);
    return m;
}

const Recipes railsEnd("rails-end", [] {
    Shape m;
    for (float x : {-0.48f, 0.48f})
    {
        m.Block({x, 0.45f, 0}, {0.09f, 0.45f, 0.09f}, Paint(tint::rust, tint::rust * 0.7f));
        Rod(m, {x, 0.75f, -0.05f}, {x, 0.05f, -0.8f}, 0.07f, Paint(tint::rust * 0.9f));
    }
    // Six stripes of 0.3 form one bar from -0.9 to 0.9. It sinks 0.03 into the posts.
    for (int i = 0; i < 6; i++) m.Block({-0.75f + 0.3f * float(i), 0.72f, 0.12f}, {0.15f, 0.14f, 0.06f}, Paint(i & 1 ? Hex(0x2E2F30) : Hex(0xD9B04A)));
    m.Bake(true, 0.4f);
    return m;
});

Shape Heap(vec3 color, vec3 glint, int seed)
{
    Shape m = Begun(seed);
    AddHeap(m, {0, 0, 0}, {1.5f, 1.2f}, 0.95f, color, glint, 17);
    // The smaller heap starts inside the foot of the large one, which reaches x 1.5, so the two
    // merge into one outline.
    AddHeap(m, {1.25f, 0, 0.5f}, {0.75f, 0.6f}, 0.42f, color * 0.95f, glint, 5);
    m.Bake(true, 0.6f);
    return m;
}

// A belt that carried ore up to x, 5 m long.
const Recipes conveyor("conveyor", [] {
    Shape m = Begun(66);
    const vec3 low(-2.5f, 0.35f, 0), high(2.3f, 2.1f, 0);
    const Paint frame(Hex(0xC9B05A), mix(Hex(0xC9B05A), tint::rust, 0.7f));
    for (float z : {-0.45f, 0.45f}) Rod(m, low + vec3(0, 0, z), high + vec3(0, 0, z), 0.09f, frame);
    // The belt is a single layer, wound to face upwards and lifted 0.06 above the line of the
    // frame.
    m.Add({low + vec3(0, 0.06f, 0.36f), high + vec3(0, 0.06f, 0.36f), high + vec3(0, 0.06f, -0.36f), low + vec3(0, 0.06f, -0.36f)}, {{0, 1, 2}, {0, 2, 3}},
          Paint(Hex(0x3A3C3E)).Soft(0));
    for (int i = 0; i < 9; i++)
    {
        vec3 at = mix(low, high, (float(i) + 0.5f) / 9);
        // Places 0, 3 and 6 stay empty. Of the rest, 1, 5 and 7 carry coal and 2, 4 and 8 ore.
        if (i % 3) m.Lump(at + vec3(0, 0.14f, m.dice(-0.2f, 0.2f)), vec3(0.15f, 0.1f, 0.15f), 0, Paint(i & 1 ? coal * 1.2f : ore).Soft(0), 0.2f);
    }
    // Each leg meets the frame at a share of its length. Its foot stands 0.3 further on and 30%
    // wider, for a firm stance.
    for (float share : {0.4f, 0.85f})
        for (float z : {-0.45f, 0.45f}) { vec3 at = mix(low, high, share); Rod(m, {at.x + 0.3f, 0, z * 1.3f}, {at.x, at.y, z}, 0.06f, frame); }
    for (vec3 end : {low, high}) AddTube(m, {{end - vec3(0, 0, 0.5f), 0.16f}, {end + vec3(0, 0, 0.5f), 0.16f}}, 8, Paint(iron));
    m.Bake(true, 0.7f);
    return m;
});

// The shed in which the miners changed their clothes: 4.4 by 3.2 m, of boards and folded steel, without its roof.
const Recipes mineShed("mine-shed", [] {
    Shape m = Begun(67);
    const vec3 sheet = Hex(0x7D8A8C);
    m.Block({0, 0.05f, 0}, {2.3f, 0.06f, 1.7f}, Paint(timber * 0.55f));
    for (int i = 0; i < 8; i++) m.Block({-1.96f + 0.56f * float(i), 0.11f, 0.05f}, {0.27f, 0.02f, 1.5f}, Paint(timber * m.dice(0.72f, 0.95f)));
    // Centre and half height shrink together, so the boards stay on the ground while their tops
    // fall from about 2.3 to 1.46.
    for (int i = 0; i < 15; i++)                         // far wall, boards of uneven height
        m.Block({-2.1f + 0.3f * float(i), 1.15f - 0.03f * float(i), -1.55f}, {0.14f, 1.15f - 0.03f * float(i) + m.dice(-0.06f, 0.06f), 0.04f},
                Paint(mix(timber, Hex(0x8F8878), m.dice()) * m.dice(0.85f, 1.1f), timber * 0.6f));
    for (int i = 0; i < 10; i++)
    {
        // The left wall sinks evenly from 2.1 to 0.84. The right one falls to 0.75 and then stays
        // at 0.45 from the seventh sheet on, as if broken off.
        float z = -1.4f + 0.3f * float(i), left = 2.1f - 0.14f * float(i), right = i > 5 ? 0.45f : 1.5f - 0.15f * float(i);
        m.Block({-2.22f, left / 2, z}, {0.035f, left / 2, 0.14f}, Paint(mix(sheet, tint::rust, m.dice(0, 0.6f)), tint::rust * 0.8f));
        m.Block({2.22f, right / 2, z}, {0.035f, right / 2, 0.14f}, Paint(mix(sheet, tint::rust, m.dice(0, 0.6f)), tint::rust * 0.8f));
    }
    for (float x : {-2.2f, 2.2f})
        for (float z : {-1.55f, 1.55f}) m.Block({x, z < 0 ? 1.2f : 0.6f, z}, {0.08f, z < 0 ? 1.2f : 0.6f, 0.08f}, Paint(timber, timber * 0.6f));
    m.Block({-1.5f, 0.35f, 1.55f}, {0.65f, 0.3f, 0.04f}, Paint(timber, timber * 0.65f));
    for (int i = 0; i < 4; i++)                          // lockers, helmets on top
    {
        float x = -1.7f + 0.5f * float(i);
        m.Block({x, 0.85f, -1.25f}, {0.235f, 0.8f, 0.2f}, Paint(i == 2 ? Hex(0x8E5B44) : Hex(0x5E7F80), Hex(0x3F5654)), 0.02f);
        m.Block({x + 0.1f, 0.95f, -1.04f}, {0.02f, 0.07f, 0.01f}, Paint(Hex(0xC9B98A)));
        if (i % 2 == 0) m.Lump({x, 1.7f, -1.22f}, {0.16f, 0.12f, 0.18f}, 1, Paint(Hex(0xD9B04A)).Soft(0.5f), 0);
    }
    m.Block({0.9f, 0.42f, -1.1f}, {0.65f, 0.04f, 0.2f}, Paint(timber * 1.15f));
    for (float x : {0.4f, 1.4f}) m.Block({x, 0.2f, -1.1f}, {0.05f, 0.2f, 0.16f}, Paint(timber * 0.8f));
    m.Bake(true, 1);
    return m;
});

// Pit props, ready to go down.
const Recipes pitProps("pit-props", [] {
    Shape m = Begun(68);
    for (int i = 0; i < 9; i++)
    {
        // Nine props in rows of four, three and two; place counts from 0 in each row.
        int row = i < 4 ? 0 : i < 7 ? 1 : 2, place = i < 4 ? i : i < 7 ? i - 4 : i - 7;
        // Each row shifts by half a place, so a prop lies in the groove between two below. With
        // radius 0.14 they touch at 0.28 apart, and 0.24 is just under the exact row height of
        // 0.242. Prop 7 gets y 0.62, z -0.14.
        vec3 at(m.dice(-0.12f, 0.12f), 0.14f + 0.24f * float(row), -0.42f + 0.28f * float(place) + 0.14f * float(row));
        AddTube(m, {{at - vec3(1.2f, 0, 0), 0.14f}, {at + vec3(1.2f, 0, 0), 0.13f}}, 7, Paint(timber * m.dice(0.9f, 1.15f), timber * 0.7f), false);
        // Pale discs for the sawn ends. They start 0.01 inside the prop, so no gap can show.
        for (float end : {-1.0f, 1.0f}) AddTube(m, {{at + vec3(1.19f * end, 0, 0), 0.135f}, {at + vec3(1.22f * end, 0, 0), 0.12f}}, 7, Paint(Hex(0xC6A274)));
    }
    m.Bake(true, 0.4f);
    return m;
});

// A drum of cable, standing.
const Recipes cableDrum("cable-drum", [] {
    Shape m;
    // The axis is as high as the radius, 0.68, so the drum rests on the ground.
    for (float x : {-0.42f, 0.42f}) AddTube(m, {{x - 0.05f, 0.68f, 0, 0.68f}, {x + 0.05f, 0.68f, 0, 0.68f}}, 12, Paint(timber * 1.12f, timber * 0.7f));
    // The cable reaches 0.4 to either side and the inner faces of the discs are at 0.37, so its
    // ends are hidden.
    AddTube(m, {{-0.4f, 0.68f, 0, 0.48f}, {0.4f, 0.68f, 0, 0.48f}}, 12, Paint(coal * 1.25f, coal), false);
    for (float x : {-0.49f, 0.49f}) AddTube(m, {{x - 0.01f, 0.68f, 0, 0.14f}, {x + 0.01f, 0.68f, 0, 0.14f}}, 7, Paint(tint::rust));
    m.Bake(true, 0.5f);
    return m;
});

// A lamp on three legs that still has power, throwing its light towards z.
const Recipes workLight("work-light", [] {
    Shape m;
    // 2.094 radians are a third of a turn; the legs meet at 1.1 on the pole.
    for (int i = 0; i < 3; i++)
        Rod(m, {std::cos(float(i) * 2.094f + 0.5f) * 0.45f, 0, std::sin(float(i) * 2.094f + 0.5f) * 0.45f}, {0, 1.1f, 0}, 0.03f,
                Paint(Hex(0xC9B05A), tint::rust));
    Rod(m, {0, 1, 0}, {0, 1.7f, 0}, 0.03f, Paint(iron));
    m.In(Move(0, 1.8f, 0) * Turn(18), [&] {
        m.Block({0, 0, 0}, {0.26f, 0.18f, 0.1f}, Paint(Hex(0xC9B05A), Hex(0x8A7840)), 0.03f);
        // Bake runs before the bright pane is added, with the stand and housing already in place.
        // Keep the pane after it.
        m.Bake(true, 0.3f);
        // The pane stands 0.02 out of the housing and tilts down with it by 18 degrees.
        m.Block({0, 0, 0.1f}, {0.21f, 0.13f, 0.02f}, Paint(Hex(0xFFDF9C)).Glow(0.9f));
    });
    return m;
});

}

// Each name wraps a call with fixed arguments. The numbers are choices and not just seeds:
// Cliff(2) is the low wall, and the Trolley number sets its load.
const Recipes mineModels{{
    {"cliff", [] { return Cliff(0); }},
    {"cliff-2", [] { return Cliff(1); }},
    {"cliff-low", [] { return Cliff(2); }},
    {"trolley", [] { return Trolley(0); }},
    {"trolley-coal", [] { return Trolley(1); }},
    {"trolley-iron", [] { return Trolley(2); }},
    {"rails", [] { return Rails(false); }},
    {"rails-bend", [] { return Rails(true); }},
    {"heap-coal", [] { return Heap(coal, Hex(0x66707C), 1); }},
    {"heap-iron", [] { return Heap(ore, Hex(0xC98A60), 2); }},
}};

}
