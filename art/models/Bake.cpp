/*
 * Darkens the corners of a shape's triangles where other triangles, or the ground at height 0,
 * stand close by. Shape::Bake makes one pass per value of Seen: the triangles that may cast shade
 * are copied into a Tree, rays go out from the corners of those that carry the value, and the mean
 * length the rays get becomes the shade. Places and normals must be final by then, as the stored
 * shade doesn't follow later changes.
 */
#include "art/models/Kit.h"
#include <algorithm>

namespace art {
namespace {

struct Solid { vec3 corner, side1, side2, middle; };

// The triangles in a tree of boxes, so that a ray only tests those whose boxes it crosses.
class Tree
{
public:
    explicit Tree(std::vector<Solid> all) : solids(std::move(all)) { Split(0, solids.size()); }

    // How many metres a ray goes until it meets something; at most `reach`.
    float Free(vec3 from, vec3 way, float reach) const
    {
        // The tiny addition keeps a ray that runs along an axis from dividing by zero: a component
        // of 0 becomes 1e12 instead.
        vec3 inverse = 1.0f / (way + vec3(1e-12f));
        size_t stack[64], depth = 0;
        stack[depth++] = 0;
        while (depth > 0)
        {
            const Node& node = nodes[stack[--depth]];
            vec3 a = (node.low - from) * inverse, b = (node.high - from) * inverse;
            vec3 enter = glm::min(a, b), leave = glm::max(a, b);
            // reach shrinks with each hit, so boxes that begin behind the nearest hit so far are
            // skipped too.
            if (std::max({enter.x, enter.y, enter.z, 0.0f}) > std::min({leave.x, leave.y, leave.z, reach})) continue;
            // Node 0 is the root and nobody's child, so a second of 0 marks a leaf.
            if (node.second)
            {
                stack[depth++] = node.first;
                stack[depth++] = node.second;
            }
            else
                for (size_t i = node.from; i < node.to; i++) reach = Hit(solids[i], from, way, reach);
        }
        return reach;
    }

private:
    struct Node { vec3 low, high; size_t from, to, first = 0, second = 0; };
    std::vector<Solid> solids;
    std::vector<Node> nodes;

    static float Hit(const Solid& s, vec3 from, vec3 way, float reach)
    {
        vec3 p = glm::cross(way, s.side2);
        float determinant = glm::dot(s.side1, p);
        // Solves for the spot as corner + u * side1 + v * side2. A ray that runs along the
        // triangle's plane has a determinant near 0 and misses; the sign doesn't matter, so both
        // faces stop a ray.
        if (std::abs(determinant) < 1e-9f) return reach;
        vec3 w = from - s.corner;
        float u = glm::dot(w, p) / determinant;
        if (u < 0 || u > 1) return reach;
        vec3 q = glm::cross(w, s.side1);
        float v = glm::dot(way, q) / determinant;
        if (v < 0 || u + v > 1) return reach;
        float distance = glm::dot(s.side2, q) / determinant;
        return distance > 1e-3f ? std::min(distance, reach) : reach;
    }
    size_t Split(size_t from, size_t to)
    {
        size_t id = nodes.size();
        Node node{vec3(1e9f), vec3(-1e9f), from, to};
        vec3 low(1e9f), high(-1e9f);
        for (size_t i = from; i < to; i++)
        {
            const Solid& s = solids[i];
            for (vec3 p : {s.corner, s.corner + s.side1, s.corner + s.side2})
            {
                node.low = glm::min(node.low, p);
                node.high = glm::max(node.high, p);
            }
            low = glm::min(low, s.middle);
            high = glm::max(high, s.middle);
        }
        // The node is stored before its children so that the root gets number 0. It is reached by
        // number afterwards, since the recursion may move the vector's contents.
        nodes.push_back(node);
        if (to - from <= 6) return id;
        vec3 size = high - low;
        int axis = size.x > size.y ? (size.x > size.z ? 0 : 2) : (size.y > size.z ? 1 : 2);
        size_t half = (from + to) / 2;
        std::nth_element(solids.begin() + long(from), solids.begin() + long(half), solids.begin() + long(to),
                         [axis](const Solid& a, const Solid& b) { return a.middle[axis] < b.middle[axis]; });
        size_t first = Split(from, half), second = Split(half, to);
        nodes[id].first = first;
        nodes[id].second = second;
        return id;
    }
};

}

// Shades the triangles that are drawn from one distance. Those for the other distance don't darken them. What is always drawn is shaded as from near.
static void Bake(std::vector<Triangle>& triangles, Seen seen, bool ground, float reach, float strength)
{
    if (std::none_of(triangles.begin(), triangles.end(), [seen](const Triangle& t) { return t.seen == seen; })) return;
    const Seen apart = seen == Seen::Far ? Seen::Near : Seen::Far;
    std::vector<Solid> solids;
    for (const Triangle& t : triangles)
        if (!t.thin && t.seen != apart) solids.push_back({t.place[0], t.place[1] - t.place[0], t.place[2] - t.place[0], t.Middle()});
    const Tree tree(std::move(solids));
    constexpr int Rays = 48;
    for (Triangle& t : triangles)
        for (int k = 0; k < 3 && t.seen == seen; k++)
        {
            // Starting a little towards the middle and off the surface keeps the rays out of
            // neighbours that touch the corner.
            vec3 normal = t.normal[k], from = mix(t.place[k], t.Middle(), 0.12f) + normal * 0.012f;
            vec3 x = glm::normalize(glm::cross(normal, std::abs(normal.y) < 0.9f ? vec3(0, 1, 0) : vec3(1, 0, 0))), y = glm::cross(normal, x);
            float sum = 0;
            for (int i = 0; i < Rays; i++)               // a sunflower's pattern over the half sphere, denser where light counts more
            {
                float share = (float(i) + 0.5f) / Rays, angle = float(i) * 2.399963f, flat = std::sqrt(share), up = std::sqrt(1 - share);
                vec3 way = x * (std::cos(angle) * flat) + y * (std::sin(angle) * flat) + normal * up;
                float free = reach;
                // Downward rays end at the plane y = 0: from 0.5 up with a way.y of -0.5 that is
                // after 1 + 0.02 metres.
                if (ground && way.y < 0) free = std::min(free, std::max(from.y, 0.0f) / -way.y + 0.02f);
                sum += tree.Free(from, way, free) / reach;
            }
            // A mean of 0.87 already counts as fully open. With a mean of 0.6 and a strength of
            // 0.5, 0.6 * 1.15 = 0.69 gives a shade of 1 - 0.5 * 0.31 = 0.845.
            t.shade[k] = 1 - strength * (1 - std::min(1.0f, sum / Rays * 1.15f));
        }
}

void Shape::Bake(bool ground, float reach, float strength)
{
    for (Seen seen : {Seen::Always, Seen::Near, Seen::Far}) art::Bake(triangles, seen, ground, reach, strength);
}

}
