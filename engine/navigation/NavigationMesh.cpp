#include "engine/navigation/NavigationMesh.h"
#include "engine/navigation/Library.h"
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

namespace engine {

constexpr int TileCells = 48;

template<class T, void (*F)(T*)> struct FreeWith { void operator()(T* t) const { F(t); } };
template<class T, void (*F)(T*)> using Owned = std::unique_ptr<T, FreeWith<T, F>>;

void NavigationMesh::Free::operator()(dtNavMesh* m) const { dtFreeNavMesh(m); }
void NavigationMesh::Free::operator()(dtNavMeshQuery* q) const { dtFreeNavMeshQuery(q); }

struct NavigationMesh::Tile
{
    int x, z;
    std::vector<int> triangles;                          // first corners of those that may touch it
    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> field;
    std::vector<unsigned char> open;                     // where one could stand without obstacles
    unsigned char* data = nullptr;                       // finished, not yet in the mesh
    int dataSize = 0;
    bool isIn = false;
    ~Tile() { dtFree(data); }
};

Block Block::Around(std::span<const Vector3> all)
{
    Block block;
    block.low = block.high = all[0].y;
    std::vector<Vector3> points(all.begin(), all.end());
    for (Vector3& p : points) block.low = std::min(block.low, p.y), block.high = std::max(block.high, p.y), p.y = 0;
    // The outline of the points seen from above: along the lower side, then back along the upper one.
    std::sort(points.begin(), points.end(), [](Vector3 a, Vector3 b) { return a.x != b.x ? a.x < b.x : a.z < b.z; });
    std::vector<Vector3>& outline = block.outline;
    for (int side = 0; side < 2; side++)
    {
        size_t start = outline.size();
        for (Vector3 p : points)
        {
            while (outline.size() >= start + 2 && Cross(outline.back() - outline[outline.size() - 2], p - outline.back()).y >= -1e-6f) outline.pop_back();
            outline.push_back(p);
        }
        outline.pop_back();
        std::reverse(points.begin(), points.end());
    }
    return block;
}
static Box BoundsOf(const Block& block)
{
    Box box{block.outline.empty() ? Vector3{} : block.outline[0], {}};
    for (Vector3 p : block.outline) box.Encapsulate(p);
    return Box::Between({box.Min().x, block.low, box.Min().z}, {box.Max().x, block.high, box.Max().z});
}
float NavigationPath::Length() const
{
    float length = 0;
    for (size_t i = 1; i < corners.size(); i++) length += Distance(corners[i - 1], corners[i]);
    return length;
}

// ---- building
NavigationMesh::NavigationMesh(const WalkerSize& s, std::vector<Vector3> t, std::vector<Block> b)
    : size(s), triangles(std::move(t)), solids(std::move(b)), mesh(dtAllocNavMesh()), query(dtAllocNavMeshQuery())
{
    triangles.resize(triangles.size() / 3 * 3);
    Box all{triangles.empty() ? Vector3{} : triangles[0], {}};
    for (Vector3 p : triangles) all.Encapsulate(p);
    origin = all.Min() - Vector3{0, 0.1f, 0};
    top = all.Max() + Vector3{0, size.height + 0.1f, 0};
    float side = TileCells * size.cell;
    columns = std::max(int(std::ceil((top.x - origin.x) / side)), 1);
    int rows = std::max(int(std::ceil((top.z - origin.z) / side)), 1);
    for (int z = 0; z < rows; z++)
        for (int x = 0; x < columns; x++)
        {
            tiles.push_back(std::make_unique<Tile>());
            tiles.back()->x = x;
            tiles.back()->z = z;
        }
    float border = size.radius + size.cell * 4;
    for (size_t i = 0; i < triangles.size(); i += 3)
    {
        Box box{triangles[i], {}};
        box.Encapsulate(triangles[i + 1]);
        box.Encapsulate(triangles[i + 2]);
        auto place = [&](float at, float from, int count) { return std::clamp(int(std::floor((at - from) / side)), 0, count - 1); };
        int lastX = place(box.Max().x + border, origin.x, columns), lastZ = place(box.Max().z + border, origin.z, rows);
        for (int z = place(box.Min().z - border, origin.z, rows); z <= lastZ; z++)
            for (int x = place(box.Min().x - border, origin.x, columns); x <= lastX; x++) tiles[size_t(z * columns + x)]->triangles.push_back(int(i));
    }
    dtNavMeshParams params{};
    dtVcopy(params.orig, &origin.x);
    params.tileWidth = params.tileHeight = side;
    int tileBits = 0; // a polygon's number has 22 bits for its tile and its place there
    while (1 << tileBits < int(tiles.size())) tileBits++;
    params.maxTiles = 1 << tileBits;
    params.maxPolys = 1 << (22 - std::min(tileBits, 14));
    mesh->init(&params);
    query->init(mesh.get(), 4096);
}
NavigationMesh::~NavigationMesh() = default;

void NavigationMesh::Voxelize(Tile& tile) const
{
    rcContext context(false);
    int border = int(std::ceil(size.radius / size.cell)) + 3, cells = TileCells + border * 2;
    float margin = border * size.cell, side = TileCells * size.cell, rise = size.cell / 4;
    float low[3] = {origin.x + tile.x * side - margin, origin.y, origin.z + tile.z * side - margin};
    float high[3] = {low[0] + cells * size.cell, top.y, low[2] + cells * size.cell};
    Owned<rcHeightfield, rcFreeHeightField> solid(rcAllocHeightfield());
    rcCreateHeightfield(&context, *solid, cells, cells, low, high, size.cell, rise);
    std::vector<Vector3> corners;
    std::vector<unsigned char> areas;
    float steepest = std::cos(size.slope * ToRadians);
    for (int i : tile.triangles)
    {
        Vector3 a = triangles[size_t(i)], b = triangles[size_t(i) + 1], c = triangles[size_t(i) + 2];
        corners.insert(corners.end(), {a, b, c});
        areas.push_back(Normalized(Cross(b - a, c - a)).y > steepest ? RC_WALKABLE_AREA : RC_NULL_AREA);
    }
    int height = int(std::ceil(size.height / rise)), climb = int(size.climb / rise);
    if (!corners.empty()) rcRasterizeTriangles(&context, &corners[0].x, areas.data(), int(areas.size()), *solid, climb);
    rcFilterLowHangingWalkableObstacles(&context, climb, *solid);
    rcFilterLedgeSpans(&context, height, climb, *solid);
    rcFilterWalkableLowHeightSpans(&context, height, *solid);
    tile.field.reset(rcAllocCompactHeightfield());
    rcBuildCompactHeightfield(&context, height, climb, *solid, *tile.field);
    tile.field->borderSize = border;
    for (const Block& block : solids) // one can stand on top, but not inside
        rcMarkConvexPolyArea(&context, &block.outline[0].x, int(block.outline.size()), block.low - size.height, block.high - rise * 2, RC_NULL_AREA, *tile.field);
    tile.open.assign(tile.field->areas, tile.field->areas + tile.field->spanCount);
}
void NavigationMesh::Carve(Tile& tile) const
{
    rcContext context(false);
    rcCompactHeightfield& field = *tile.field;
    dtFree(std::exchange(tile.data, nullptr));
    tile.dataSize = 0;
    if (!field.spanCount) return;
    std::copy(tile.open.begin(), tile.open.end(), field.areas);
    for (const Block& block : obstacles)
        rcMarkConvexPolyArea(&context, &block.outline[0].x, int(block.outline.size()), block.low - size.height, block.high, RC_NULL_AREA, field);
    rcErodeWalkableArea(&context, int(std::ceil(size.radius / size.cell)), field);
    rcBuildDistanceField(&context, field);
    rcBuildRegions(&context, field, field.borderSize, 8, 400);

    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    Owned<rcPolyMeshDetail, rcFreePolyMeshDetail> detail(rcAllocPolyMeshDetail());
    rcBuildContours(&context, field, 1.3f, int(12 / size.cell), *contours);
    if (!contours->nconts || !rcBuildPolyMesh(&context, *contours, 6, *polygons) || !polygons->npolys) return;
    // Heights are whole cells: to follow them more closely than this would trace their rounding, and cost more than all the rest.
    rcBuildPolyMeshDetail(&context, *polygons, field, size.cell * 7, field.ch * 1.5f, *detail);
    std::fill_n(polygons->flags, polygons->npolys, 1);

    // Heights are rounded up to whole cells; the middle is nearer to the truth.
    float down = field.ch / 2;
    polygons->bmin[1] -= down;
    polygons->bmax[1] -= down;
    for (int i = 0; i < detail->nverts; i++) detail->verts[i * 3 + 1] -= down;

    dtNavMeshCreateParams params{};
    params.verts = polygons->verts;
    params.vertCount = polygons->nverts;
    params.polys = polygons->polys;
    params.polyAreas = polygons->areas;
    params.polyFlags = polygons->flags;
    params.polyCount = polygons->npolys;
    params.nvp = polygons->nvp;
    params.detailMeshes = detail->meshes;
    params.detailVerts = detail->verts;
    params.detailVertsCount = detail->nverts;
    params.detailTris = detail->tris;
    params.detailTriCount = detail->ntris;
    params.walkableHeight = size.height;
    params.walkableRadius = size.radius;
    params.walkableClimb = size.climb;
    params.tileX = tile.x;
    params.tileY = tile.z;
    dtVcopy(params.bmin, polygons->bmin);
    dtVcopy(params.bmax, polygons->bmax);
    params.cs = field.cs;
    params.ch = field.ch;
    params.buildBvTree = true;
    if (!dtCreateNavMeshData(&params, &tile.data, &tile.dataSize)) tile.data = nullptr;
}
void NavigationMesh::Measure(int tile)
{
    Voxelize(*tiles[size_t(tile)]);
    Carve(*tiles[size_t(tile)]);
}
void NavigationMesh::Insert(int index)
{
    Tile& tile = *tiles[size_t(index)];
    if (dtTileRef old = mesh->getTileRefAt(tile.x, tile.z, 0)) mesh->removeTile(old, nullptr, nullptr);
    if (tile.data && dtStatusSucceed(mesh->addTile(tile.data, tile.dataSize, DT_TILE_FREE_DATA, 0, nullptr))) tile.data = nullptr; // it is the mesh's now
    tile.isIn = true;
}
void NavigationMesh::BuildAll()
{
    for (int i = 0; i < TileCount(); i++)
    {
        Measure(i);
        Insert(i);
    }
}
bool NavigationMesh::SetObstacles(std::vector<Block> blocks)
{
    // Whatever stands only in one of the lists has come or gone. Both keep their order, so what begins and ends them alike needs no search.
    std::span<const Block> now = blocks, before = obstacles;
    while (!now.empty() && !before.empty() && now.front() == before.front()) now = now.subspan(1), before = before.subspan(1);
    while (!now.empty() && !before.empty() && now.back() == before.back()) now = now.first(now.size() - 1), before = before.first(before.size() - 1);
    std::vector<Box> changes;
    for (auto [some, others] : {std::pair(now, before), std::pair(before, now)})
        for (const Block& block : some)
            if (std::find(others.begin(), others.end(), block) == others.end()) changes.push_back(BoundsOf(block));
    obstacles = std::move(blocks);
    bool any = false;
    float side = TileCells * size.cell, margin = size.radius + size.cell * 4;
    for (int i = 0; i < TileCount() && !changes.empty(); i++)
    {
        Tile& tile = *tiles[size_t(i)];
        if (!tile.isIn) continue; // it will be built with them
        Box box = Box::Between({origin.x + tile.x * side - margin, -1e6f, origin.z + tile.z * side - margin},
                               {origin.x + (tile.x + 1) * side + margin, 1e6f, origin.z + (tile.z + 1) * side + margin});
        if (std::none_of(changes.begin(), changes.end(), [&](const Box& change) { return box.Intersects(change); })) continue;
        Carve(tile);
        Insert(i);
        any = true;
    }
    return any;
}

// ---- questions
dtPolyRef NearestPolygon(const dtNavMeshQuery& query, Vector3 point, Vector3 reach, Vector3& on)
{
    dtPolyRef polygon = 0;
    query.findNearestPoly(&point.x, &reach.x, &Everywhere, &polygon, &on.x);
    return polygon;
}
std::optional<Vector3> NavigationMesh::Nearest(Vector3 point, float radius) const
{
    Vector3 on;
    if (!NearestPolygon(*query, point, {radius, radius, radius}, on) || Distance(on, point) > radius) return {};
    return on;
}
NavigationPath NavigationMesh::FindPath(Vector3 from, Vector3 to) const
{
    NavigationPath path;
    Vector3 start, end;
    dtPolyRef first = NearestPolygon(*query, from, SnapReach, start), last = NearestPolygon(*query, to, SnapReach, end);
    if (!first || !last) return path;
    dtPolyRef polygons[LongestPath];
    int count = 0;
    dtStatus status = query->findPath(first, last, &start.x, &end.x, &Everywhere, polygons, &count, LongestPath);
    if (dtStatusFailed(status) || !count) return path;
    path.status = polygons[count - 1] == last ? PathStatus::Complete : PathStatus::Partial;
    if (path.status == PathStatus::Partial) query->closestPointOnPoly(polygons[count - 1], &end.x, &end.x, nullptr);
    path.corners = Corners(*query, start, end, polygons, count);
    return path;
}
std::vector<Vector3> Corners(const dtNavMeshQuery& query, Vector3 start, Vector3 end, const dtPolyRef* polygons, int count)
{
    Vector3 corners[LongestPath];
    int found = 0;
    query.findStraightPath(&start.x, &end.x, polygons, count, &corners[0].x, nullptr, nullptr, &found, LongestPath);
    return {corners, corners + found};
}
NavigationMesh::Walk NavigationMesh::Straight(Vector3 from, Vector3 to) const
{
    Vector3 start, normal;
    dtPolyRef polygon = NearestPolygon(*query, from, SnapReach, start), passed[LongestPath];
    if (!polygon) return {from, true};
    float share = 0;
    int count = 0;
    query->raycast(polygon, &start.x, &to.x, &Everywhere, &share, &normal.x, passed, &count, LongestPath);
    if (share >= 1) return {to, false};
    Vector3 point = start + (to - start) * share;
    if (count) query->getPolyHeight(passed[count - 1], &point.x, &point.y);
    return {point, true};
}

}
