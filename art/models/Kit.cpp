/*
 * Builds shapes out of triangles, with noise and turns to vary them. Loft, Lump, Block, Petal,
 * Skirt and Vines make corners and faces in their own space and hand them to Add, which moves them
 * by at and sets colour, normal and bone. The builders that return a number give that of their
 * first new triangle; Hang, Leaves, Show and Cover take such a number and work from there to the
 * end, so they must run before anything unrelated is appended. Chance comes from the shape's dice,
 * so the order of calls is part of the result.
 */
#include "art/models/Kit.h"
#include <algorithm>
#include <map>
#include <stdexcept>

namespace art {

static float Hash(int x, int z)
{
    // The casts make negative cells wrap round instead of overflowing. The 16 bits that are kept
    // map 0 to -1 and 65535 to 1.
    uint32_t h = uint32_t(x) * 374761393u + uint32_t(z) * 668265263u;
    h = (h ^ (h >> 13)) * 1274126177u;
    return float((h ^ (h >> 16)) & 0xffff) / 32767.5f - 1;
}

float Noise(float x, float z)
{
    // floor, not a cast, since that would round -0.3 up to 0: here it lies in cell -1 at 0.7.
    float cellX = std::floor(x), cellZ = std::floor(z), u = x - cellX, v = z - cellZ;
    int i = int(cellX), k = int(cellZ);
    u = u * u * (3 - 2 * u);
    v = v * v * (3 - 2 * v);
    return mix(mix(Hash(i, k), Hash(i + 1, k), u), mix(Hash(i, k + 1), Hash(i + 1, k + 1), u), v);
}

float Clouds(float x, float z)
{
    // The weights add up to 1.75 but are divided by 1.5, so values can reach 1.17 either way.
    return (Noise(x, z) + 0.5f * Noise(x * 2.1f + 7, z * 2.1f) + 0.25f * Noise(x * 4.3f, z * 4.3f + 3)) / 1.5f;
}

// Takes degrees. A point is turned about z first, then x, then y, the reverse of the order the
// calls stand in.
mat4 Turn(float x, float y, float z)
{
    mat4 m = glm::rotate(mat4(1), glm::radians(y), vec3(0, 1, 0));
    m = glm::rotate(m, glm::radians(x), vec3(1, 0, 0));
    return glm::rotate(m, glm::radians(z), vec3(0, 0, 1));
}

Shape Begun(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed));
    return m;
}

int Shape::JointNumber(const std::string& name) const
{
    for (size_t i = 0; i < joints.size(); i++)
        if (joints[i].name == name) return int(i);
    throw std::runtime_error("there is no joint \"" + name + "\"");
}

void Shape::Hang(size_t first, const std::function<std::string(vec3)>& choose)
{
    for (size_t i = first; i < triangles.size(); i++)
        for (int k = 0; k < 3; k++) triangles[i].bone[k] = uint8_t(JointNumber(choose(triangles[i].place[k])));
}

// Corners that faces share by number get a common soft normal; a builder that wants hard edges
// repeats the corner for each face.
size_t Shape::Add(const std::vector<vec3>& corners, const std::vector<ivec3>& faces, const Paint& paint, bool thin)
{
    size_t first = triangles.size();
    std::vector<vec3> place(corners.size()), round(corners.size(), vec3(0));
    float low = 1e9f, high = -1e9f;
    for (size_t i = 0; i < corners.size(); i++)
    {
        place[i] = vec3(at * vec4(corners[i], 1));
        low = std::min(low, place[i].y);
        high = std::max(high, place[i].y);
    }
    // If at mirrors, as a scale of -1 in x does, faces would turn inside out; swapping two corners
    // in both loops turns them back.
    bool mirrored = glm::determinant(glm::mat3(at)) < 0;
    auto wayOut = [&](ivec3 f) { return glm::cross(place[size_t(f.y)] - place[size_t(f.x)], place[size_t(f.z)] - place[size_t(f.x)]); };
    for (ivec3 f : faces)
    {
        if (mirrored) std::swap(f.y, f.z);
        // The cross product is as long as twice the face's area, so big faces pull the soft normal
        // more than slivers.
        for (int k = 0; k < 3; k++) round[size_t(f[k])] += wayOut(f);
    }
    for (ivec3 f : faces)
    {
        if (mirrored) std::swap(f.y, f.z);
        vec3 face = wayOut(f);
        float size = glm::length(face);
        if (size < 1e-9f) continue;
        face /= size;
        Triangle t;
        float brightness = 1 + dice(-paint.jitter, paint.jitter);
        float red = dice(-1, 1), green = dice(-1, 1), blue = dice(-1, 1);
        vec3 hue = vec3(1) + vec3(red, green, blue) * paint.jitter * 0.35f;
        for (int k = 0; k < 3; k++)
        {
            size_t i = size_t(f[k]);
            t.place[k] = place[i];
            vec3 soft = glm::length(round[i]) > 1e-9f ? glm::normalize(round[i]) : face;
            // The small push along face keeps the sum from being 0 when face and soft point
            // opposite ways.
            t.normal[k] = glm::normalize(mix(face, soft, paint.soft) + face * 1e-4f);
            float up = high - low > 1e-5f ? (place[i].y - low) / (high - low) : 1;
            // A negative low.x means a paint of one colour; otherwise low at the foot blends to
            // color at the top, measured after at is applied.
            t.color[k] = (paint.low.x < 0 ? paint.color : mix(paint.low, paint.color, up)) * brightness * hue;
            t.bone[k] = bone;
        }
        t.glow = paint.glow;
        t.leaf = paint.glow > 0 ? 0 : paint.leaf;
        t.thin = thin;
        triangles.push_back(t);
    }
    return first;
}

// Needs at least two rings whose centres differ, and an up that isn't parallel to the run, else
// normalize divides by zero. phase counts in sides: with 4 sides, 0.5 turns the ring by 45
// degrees.
size_t Shape::Loft(const std::vector<Ring>& rings, int sides, const Paint& paint, vec3 up, bool caps, float phase)
{
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    int count = int(rings.size());
    for (int i = 0; i < count; i++)
    {
        const Ring& ring = rings[size_t(i)];
        vec3 along = glm::normalize(rings[size_t(std::min(i + 1, count - 1))].center - rings[size_t(std::max(i - 1, 0))].center);
        vec3 x = glm::normalize(glm::cross(up, along)), y = glm::cross(along, x);
        for (int s = 0; s < sides; s++)
        {
            float angle = 6.2831853f * (float(s) + phase) / float(sides);
            corners.push_back(ring.center + x * std::cos(angle) * ring.width + y * std::sin(angle) * ring.depth);
        }
    }
    for (int i = 0; i + 1 < count; i++)
        for (int s = 0; s < sides; s++)
        {
            // The remainder closes the ring: with 4 sides, i = 1 and s = 3 give a = 7, b = 4, c =
            // 11, d = 8.
            int a = i * sides + s, b = i * sides + (s + 1) % sides, c = a + sides, d = b + sides;
            if ((i + s) & 1) faces.insert(faces.end(), {{a, b, c}, {b, d, c}});
            else faces.insert(faces.end(), {{a, b, d}, {a, d, c}});
        }
    if (caps)
    {
        int middle = int(corners.size());
        corners.push_back(rings.front().center);
        corners.push_back(rings.back().center);
        for (int s = 0; s < sides; s++)
        {
            faces.push_back({middle, (s + 1) % sides, s});
            faces.push_back({middle + 1, (count - 1) * sides + s, (count - 1) * sides + (s + 1) % sides});
        }
    }
    return Add(corners, faces, paint);
}

size_t Shape::Lump(vec3 center, vec3 radius, int detail, const Paint& paint, float lumps)
{
    const float g = 1.618034f;           // an icosahedron, made finer
    std::vector<vec3> corners = {{-1, g, 0}, {1, g, 0}, {-1, -g, 0}, {1, -g, 0}, {0, -1, g}, {0, 1, g}, {0, -1, -g}, {0, 1, -g}, {g, 0, -1}, {g, 0, 1}, {-g, 0, -1}, {-g, 0, 1}};
    std::vector<ivec3> faces = {{0, 11, 5}, {0, 5, 1}, {0, 1, 7}, {0, 7, 10}, {0, 10, 11}, {1, 5, 9}, {5, 11, 4}, {11, 10, 2}, {10, 7, 6}, {7, 1, 8},
                                {3, 9, 4}, {3, 4, 2}, {3, 2, 6}, {3, 6, 8}, {3, 8, 9}, {4, 9, 5}, {2, 4, 11}, {6, 2, 10}, {8, 6, 7}, {9, 8, 1}};
    for (; detail > 0; detail--)
    {
        std::map<std::pair<int, int>, int> middles;
        auto middle = [&](int a, int b) {
            // The sorted pair lets both faces at an edge find the same middle. Two separate
            // corners there would be moved by different dice below and tear the surface open.
            auto [found, isNew] = middles.try_emplace(std::minmax(a, b), int(corners.size()));
            if (isNew) corners.push_back(glm::normalize(glm::normalize(corners[size_t(a)]) + glm::normalize(corners[size_t(b)])));
            return found->second;
        };
        std::vector<ivec3> finer;
        for (ivec3 f : faces)
        {
            int a = middle(f.x, f.y), b = middle(f.y, f.z), c = middle(f.z, f.x);
            finer.insert(finer.end(), {{f.x, a, c}, {f.y, b, a}, {f.z, c, b}, {a, b, c}});
        }
        faces = finer;
    }
    for (vec3& c : corners) c = center + glm::normalize(c) * radius * dice(1 - lumps, 1 + lumps);
    return Add(corners, faces, paint);
}

size_t Shape::Block(vec3 center, vec3 half, const Paint& paint, float bevel, vec2 top)
{
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    auto face = [&](const std::vector<vec3>& outline) {  // convex, turned outwards
        // Works on the outline around the origin, before taper and center: a normal that points
        // towards the origin means the corners run the wrong way, and the fan below is turned.
        vec3 normal = glm::cross(outline[1] - outline[0], outline[2] - outline[0]), middle(0);
        for (vec3 p : outline) middle += p / float(outline.size());
        bool flip = glm::dot(normal, middle) < 0;
        int first = int(corners.size());
        for (vec3 p : outline)
        {
            if (p.y > 0) p.x *= top.x, p.z *= top.y;
            corners.push_back(center + p);
        }
        for (int i = 1; i + 1 < int(outline.size()); i++)
            faces.push_back(flip ? ivec3(first, first + i + 1, first + i) : ivec3(first, first + i, first + i + 1));
    };
    // Leaves something of each side: halves of (1, 0.1, 1) cut a bevel of 0.2 down to 0.09.
    bevel = std::min(bevel, 0.9f * std::min({half.x, half.y, half.z}));
    auto corner = [&](ivec3 side, int axis) {            // the corner's point on the face of that axis
        vec3 p = half - vec3(bevel);
        p[axis] = half[axis];
        return vec3(side) * p;
    };
    // Six sides, twelve strips along the edges and eight corner triangles close a bevelled block;
    // each axis makes the strips it shares with the next one, so none comes twice.
    for (int a = 0; a < 3; a++)
        for (int s : {-1, 1})
        {
            int u = (a + 1) % 3, v = (a + 2) % 3;
            auto side = [&](int i, int k) { ivec3 q; q[a] = s; q[u] = i; q[v] = k; return q; };
            face({corner(side(-1, -1), a), corner(side(1, -1), a), corner(side(1, 1), a), corner(side(-1, 1), a)});
            if (bevel > 0)
                for (int i : {-1, 1})                    // between this axis and the next
                    face({corner(side(i, -1), a), corner(side(i, 1), a), corner(side(i, 1), u), corner(side(i, -1), u)});
        }
    if (bevel > 0)
        for (int x : {-1, 1})
            for (int y : {-1, 1})
                for (int z : {-1, 1}) face({corner({x, y, z}, 0), corner({x, y, z}, 1), corner({x, y, z}, 2)});
    return Add(corners, faces, paint.Soft(0));
}

size_t Shape::Petal(float length, float width, float curl, const Paint& paint, float fold)
{
    const float along[] = {0, 0.35f, 0.7f, 1}, wide[] = {0.35f, 1, 0.7f, 0};
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    vec3 spine(0);
    float angle = 0;
    for (int i = 0; i < 4; i++)
    {
        if (i > 0)
        {
            // curl is in radians over the whole petal, and the first piece is already bent by a
            // third of it.
            angle += curl / 3;
            spine += vec3(0, std::cos(angle), std::sin(angle)) * (along[i] - along[i - 1]) * length;
        }
        float x = wide[i] * width * 0.5f;
        vec3 lift = vec3(0, -std::sin(angle), std::cos(angle)) * x * fold;
        corners.insert(corners.end(), {spine + vec3(-x, 0, 0) + lift, spine, spine + vec3(x, 0, 0) + lift});
    }
    for (int i = 0; i < 3; i++)
        for (int k = 0; k < 2; k++)
        {
            int q = i * 3 + k;
            faces.push_back({q, q + 1, q + 4});
            // The last row has width 0, so the second triangle there would have no area.
            if (i < 2) faces.push_back({q, q + 4, q + 3});
        }
    return Add(corners, faces, paint, true);
}

size_t Shape::Skirt(float y, float height, float radius, int tips, const Paint& paint, float droop)
{
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    float start = dice(0, 6.28f), leanX = dice(-0.03f, 0.03f), leanZ = dice(-0.03f, 0.03f);
    // Corner 0 is the top and corner 1 the middle of the underside; the ring of tips and notches
    // starts at 2.
    corners.insert(corners.end(), {{leanX, y + height, leanZ}, {0, y + height * 0.12f, 0}});
    for (int i = 0; i < tips * 2; i++)
    {
        bool notch = i & 1;
        float angle = start + 3.14159265f * float(i) / float(tips), reach = radius * (notch ? 0.66f * dice(0.93f, 1.07f) : dice(0.88f, 1.1f));
        corners.push_back({std::cos(angle) * reach, y + (notch ? height * 0.16f : -droop * dice(0.7f, 1.3f)), std::sin(angle) * reach});
    }
    for (int i = 0; i < tips * 2; i++)
    {
        int a = 2 + i, b = 2 + (i + 1) % (tips * 2);
        faces.insert(faces.end(), {{0, b, a}, {1, a, b}});
    }
    return Add(corners, faces, paint);
}

void Shape::Leaves(size_t first, int count, float size, const Paint& paint, float stand, float hang, const std::vector<Ball>& balls)
{
    std::vector<std::pair<float, size_t>> seen;          // faces that can be seen, by the area up to them
    float area = 0, low = 1e9f, high = -1e9f;
    // Gathers the faces before a leaf is added, so leaves don't grow on leaves of this call.
    // Hidden faces still count for low and high, so the colours run over the whole height.
    for (size_t i = first; i < triangles.size(); i++)
    {
        const Triangle& t = triangles[i];
        vec3 middle = t.Middle();
        bool hidden = t.normal[0].y < -0.5f;
        for (const Ball& ball : balls) hidden |= glm::length((middle - ball.center) * vec3(1, 1.2f, 1)) < ball.radius * 0.86f;
        low = std::min(low, middle.y);
        high = std::max(high, middle.y);
        if (hidden) continue;
        area += glm::length(glm::cross(t.place[1] - t.place[0], t.place[2] - t.place[0]));
        seen.push_back({area, i});
    }
    for (int i = 0; i < count && !seen.empty(); i++)
    {
        // Leaf i draws from its own slice of the area, which spreads the leaves evenly: with an
        // area of 10 and a count of 5, leaf 2 lands between 4 and 6.
        std::pair<float, size_t> wanted{area * (float(i) + dice()) / float(count), 0};
        // A copy, since push_back below may move the triangles. The min catches a wanted area that
        // rounding put past the last face.
        const Triangle under = triangles[std::min(std::lower_bound(seen.begin(), seen.end(), wanted), seen.end() - 1)->second];
        float a = dice(), b = dice();
        // Folds points from the far half of the parallelogram back into the triangle: 0.8 and 0.6
        // become 0.2 and 0.4.
        if (a + b > 1) a = 1 - a, b = 1 - b;
        vec3 foot = under.place[0] + (under.place[1] - under.place[0]) * a + (under.place[2] - under.place[0]) * b;
        vec3 out = glm::normalize(under.normal[0] + under.normal[1] + under.normal[2]);
        float x = dice(-1, 1), y = -hang * dice(0.5f, 1.3f), z = dice(-1, 1);
        // Takes away the part along out, so that down lies in the surface; stand then lifts the
        // tip off it.
        vec3 down = vec3(x, y, z) - out * glm::dot(vec3(x, y, z), out);
        vec3 tip = glm::normalize(glm::normalize(down + vec3(1e-4f)) + out * stand * dice(0.5f, 1.4f)), side = glm::normalize(glm::cross(out, tip));
        float s = size * dice(0.7f, 1.3f);
        vec3 corner[4] = {foot - tip * s * 0.3f + out * 0.01f, foot + tip * s * 0.25f - side * s * 0.36f + out * s * 0.1f,
                          foot + tip * s * 0.25f + side * s * 0.36f + out * s * 0.1f, foot + tip * s};
        float up = glm::clamp((foot.y - low) / std::max(high - low, 0.01f), 0.0f, 1.0f), mixed = glm::clamp(up * 0.75f + dice() * 0.5f - 0.12f, 0.0f, 1.0f);
        vec3 color = (paint.low.x < 0 ? paint.color : mix(paint.low, paint.color, mixed)) * (1 + dice(-paint.jitter, paint.jitter));
        for (ivec3 f : {ivec3(0, 1, 2), ivec3(1, 3, 2)})
        {
            Triangle t;
            t.thin = t.leafy = true;
            t.leaf = paint.leaf;
            vec3 face = glm::normalize(glm::cross(corner[f.y] - corner[f.x], corner[f.z] - corner[f.x]));
            if (glm::dot(face, out) < 0) face = -face;
            for (int k = 0; k < 3; k++)
            {
                t.place[k] = corner[f[k]];
                t.normal[k] = glm::normalize(mix(face, out, 0.55f));
                t.color[k] = color * (f[k] == 0 ? 0.82f : f[k] == 3 ? 1.08f : 1.0f);
                t.bone[k] = under.bone[0];
            }
            triangles.push_back(t);
        }
    }
}

void Shape::LeafHeap(vec3 center, vec3 radius, int count)
{
    size_t first = Lump(center, radius, 1, Paint(tint::leaf * 1.05f, tint::darkLeaf * 0.9f).Soft(0.5f).Leaf(0.4f), 0.16f);
    Leaves(first, count, 0.25f, Paint(tint::grass * 1.12f, tint::leaf * 0.95f).Leaf(0.5f).Jitter(0.1f), 0.5f, 0.6f);
}

void Shape::Vines(vec3 from, vec3 to, int count, float drop, float size)
{
    for (int i = 0; i < count; i++)
    {
        vec3 top = mix(from, to, dice());
        float length = drop * dice(0.25f, 1) * (0.6f + 0.4f * Noise(top.x * 0.8f, top.z * 0.8f + 4));
        for (float y = 0; y < length; y += 0.13f)
        {
            float x = dice(-0.07f, 0.07f), z = dice(-0.05f, 0.09f), bow = dice(110, 160), turn = dice(-50, 50);
            vec3 color = mix(tint::leaf, tint::grass, dice()) * 1.08f;
            // A leaf is drawn upwards, and a bow of 110 to 160 degrees tips it over to hang.
            In(Move(top + vec3(x, -y, z)) * Turn(bow, turn), [&] {
                Add({{-size * 0.42f, 0, 0}, {size * 0.42f, 0, 0}, {0, size, 0}}, {{0, 1, 2}}, Paint(color).Leaf(0.5f).Jitter(0.12f), true);
            });
        }
    }
}

void Shape::Show(size_t first, Seen seen)
{
    for (size_t i = first; i < triangles.size(); i++) triangles[i].seen = seen;
}

void Shape::Cover(size_t first, vec3 color, float from, float most)
{
    for (size_t i = first; i < triangles.size(); i++)
    {
        Triangle& t = triangles[i];
        float faceUp = (t.normal[0].y + t.normal[1].y + t.normal[2].y) / 3;
        for (int k = 0; k < 3; k++)
        {
            vec3 p = t.place[k];
            // Noise frays the border. With from at 0.5, an up of 0.61 is half way through the 0.22
            // and takes half of most.
            float up = mix(t.normal[k].y, faceUp, 0.6f) + 0.25f * Noise(p.x * 2.3f, p.z * 2.3f);
            t.color[k] = mix(t.color[k], color * (1 + Noise(p.x * 5, p.z * 5) * 0.12f), most * smoothstep(from, from + 0.22f, up));
        }
    }
}

void Shape::Add(const Shape& other, const mat4& where, vec3 tint)
{
    mat4 to = at * where;
    // The inverse transpose keeps normals at right angles to their faces under an uneven scale; a
    // scale of 0 has no inverse.
    glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(to)));
    // other must not be this shape, since push_back would move the triangles being walked. Its
    // joints stay behind, and the triangles take this shape's current bone.
    for (Triangle t : other.triangles)
    {
        for (int k = 0; k < 3; k++)
        {
            t.place[k] = vec3(to * vec4(t.place[k], 1));
            t.normal[k] = glm::normalize(turn * t.normal[k]);
            t.color[k] *= tint;
            t.bone[k] = bone;
        }
        triangles.push_back(t);
    }
}

void Shape::Settle()
{
    float low = 1e9f;
    for (const Triangle& t : triangles)
        for (vec3 p : t.place) low = std::min(low, p.y);
    for (Triangle& t : triangles)
        for (vec3& p : t.place) p.y -= low;
    // Joints hold places in the shape, not offsets from their parents, so they all move by the
    // same amount. Bake takes y = 0 as the ground, so Settle belongs before it.
    for (Joint& joint : joints) joint.at.y -= low;
}

}
