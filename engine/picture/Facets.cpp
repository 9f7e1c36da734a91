/*
 * Tells whether a triangle of a mesh lies between two points without testing them all. The
 * constructor copies the triangles and lists them in a grid of 8 by 8 by 8 cells over the mesh's
 * box. Stop then walks along the line from cell to cell and tests what is listed there. Both work
 * in the mesh's own space, and the mesh isn't read again afterwards.
 */
#include "engine/picture/Facets.h"
#include "engine/picture/Mesh.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

namespace engine {

Facets::Facets(const Mesh& mesh)
{
    // A flat mesh has no extent in one direction; this keeps the division finite.
    constexpr float Thinnest = 0.001f;                   // metres
    low = mesh.bounds.center - mesh.bounds.extents;
    auto cells = [=](float half) { return float(Cells) / std::max(2 * half, Thinnest); };
    scale = {cells(mesh.bounds.extents.x), cells(mesh.bounds.extents.y), cells(mesh.bounds.extents.z)};
    for (const auto& part : mesh.parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3)
        {
            const Vector3 a = mesh.vertices[part[i]];
            facets.push_back({a, mesh.vertices[part[i + 1]] - a, mesh.vertices[part[i + 2]] - a});
        }
    starts.resize(Cells * Cells * Cells + 1);
    // Visits the cells that the box round a facet touches, which may be more than the facet
    // crosses. The clamp puts a point on the upper border, at 8, into cell 7.
    auto forCells = [&](const Facet& facet, auto use) {
        auto range = [&](float a, float ab, float ac, float from, float by) {
            auto cell = [&](float at) { return std::clamp(int((at - from) * by), 0, Cells - 1); };
            return std::pair(cell(a + std::min({0.f, ab, ac})), cell(a + std::max({0.f, ab, ac})));
        };
        const auto [x0, x1] = range(facet.corner.x, facet.ab.x, facet.ac.x, low.x, scale.x);
        const auto [y0, y1] = range(facet.corner.y, facet.ab.y, facet.ac.y, low.y, scale.y);
        const auto [z0, z1] = range(facet.corner.z, facet.ab.z, facet.ac.z, low.z, scale.z);
        for (int z = z0; z <= z1; z++)
            for (int y = y0; y <= y1; y++)
                for (int x = x0; x <= x1; x++) use(size_t((z * Cells + y) * Cells + x));
    };
    // Counted one place further on, so that the sums become beginnings: counts of 2, 0 and 3 give
    // 0, 2, 2, 5.
    for (const Facet& facet : facets) forCells(facet, [&](size_t cell) { starts[cell + 1]++; });
    for (size_t cell = 1; cell < starts.size(); cell++) starts[cell] += starts[cell - 1];
    sorted.resize(starts.back());
    std::vector<uint32_t> next = starts;
    for (uint32_t i = 0; i < facets.size(); i++) forCells(facets[i], [&](size_t cell) { sorted[next[cell]++] = i; });
}

bool Facets::Stop(Vector3 from, Vector3 to) const
{
    const Vector3 way = to - from;
    auto isMet = [&](const Facet& facet) {
        const Vector3 across = Cross(way, facet.ac), there = from - facet.corner, over = Cross(there, facet.ab);
        // Zero if the line is parallel to the facet. Its sign doesn't matter, so a facet stops
        // looks from both sides.
        const float size = Dot(facet.ab, across);
        if (size == 0) return false;
        const float b = Dot(there, across) / size, c = Dot(way, over) / size, share = Dot(facet.ac, over) / size;
        return std::min({b, c, 1 - b - c, share, 1 - share}) >= 0;
    };
    // From cell to cell, as long as it is in the box.
    const std::array<float, 3> start{(from.x - low.x) * scale.x, (from.y - low.y) * scale.y, (from.z - low.z) * scale.z}, step{way.x * scale.x, way.y * scale.y, way.z * scale.z};
    // The shares of the way at which the line enters and leaves the box, narrowed by each axis in
    // turn.
    float enters = 0, leaves = 1;
    for (size_t axis = 0; axis < 3; axis++)
    {
        const float a = -start[axis] / step[axis], b = (float(Cells) - start[axis]) / step[axis];
        if (step[axis] != 0) enters = std::max(enters, std::min(a, b)), leaves = std::min(leaves, std::max(a, b));
        else if (start[axis] < 0 || start[axis] > float(Cells)) return false;
    }
    if (enters > leaves) return false;
    std::array<int, 3> cell;
    std::array<float, 3> next, each;                     // shares of the way
    for (size_t axis = 0; axis < 3; axis++)
    {
        cell[axis] = std::clamp(int(start[axis] + step[axis] * enters), 0, Cells - 1);
        each[axis] = step[axis] != 0 ? std::abs(1 / step[axis]) : std::numeric_limits<float>::infinity();
        // The share at which the next border is reached. From 2.5 with a step of 4 that is (3 -
        // 2.5) / 4 = 0.125, then 0.25 more for each cell.
        next[axis] = step[axis] != 0 ? (float(cell[axis] + (step[axis] > 0)) - start[axis]) / step[axis] : std::numeric_limits<float>::infinity();
    }
    while (true)
    {
        const size_t here = size_t((cell[2] * Cells + cell[1]) * Cells + cell[0]);
        for (uint32_t i = starts[here]; i < starts[here + 1]; i++)
            if (isMet(facets[sorted[i]])) return true;
        const size_t axis = size_t(std::ranges::min_element(next) - next.begin());
        cell[axis] += step[axis] > 0 ? 1 : -1;
        // Also ends a look of no length, for which all of `next` is infinite.
        if (next[axis] > leaves || cell[axis] < 0 || cell[axis] >= Cells) return false;
        next[axis] += each[axis];
    }
}

}
