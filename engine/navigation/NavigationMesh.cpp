#include "engine/navigation/NavigationMesh.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/navigation/Library.h"
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>
#include <algorithm>

namespace engine {

// How a tile is calculated. Cells are WalkerSize::cell wide.
constexpr int TileCells = 48;                            // cells along the side of a tile; larger tiles take longer to build again when a wall changes
constexpr int BorderCells = 3;                           // cells beyond its edge that are calculated, too (besides the walker's radius), so that tiles fit together
constexpr float RisesPerCell = 2;                        // heights are this much more precise than widths
constexpr float Headroom = 0.1f;                         // metres that are included above the highest and below the lowest point
constexpr int SmallestRegion = 32, MergedRegion = 1600;  // cells: smaller regions are left out, or joined to a neighbour
constexpr float OutlineError = 1.3f;                     // cells that an outline may differ from the real one
constexpr float LongestEdge = 12;                        // metres
constexpr int PolygonCorners = 6;
// Heights are rounded to whole steps. More detail than this would only copy the rounding, and take longer than everything else.
constexpr float HeightSampleCells = 14, HeightErrorRises = 1.5f;
// Bits of a polygon's number that say in which tile it is, and which one there.
constexpr int NumberBits = 22, MostTileBits = 14;
constexpr int SearchNodes = 8192;                        // the most polygons that a search looks at
constexpr unsigned char GateArea = 1;

template<class T, void (*F)(T*)> struct FreeWith { void operator()(T* t) const { F(t); } };
template<class T, void (*F)(T*)> using Owned = std::unique_ptr<T, FreeWith<T, F>>;

void NavigationMesh::Free::operator()(dtNavMesh* m) const { dtFreeNavMesh(m); }
void NavigationMesh::Free::operator()(dtNavMeshQuery* q) const { dtFreeNavMeshQuery(q); }

// Collects the errors of the library, which it only writes to its log.
class LibraryLog : public rcContext
{
public:
    LibraryLog() { enableTimer(false); }
    void Fail(const std::string& what) { errors += (errors.empty() ? "" : "; ") + what; }
    // The errors since the last call.
    std::string Take() { return std::exchange(errors, {}); }

private:
    void doLog(rcLogCategory category, const char* message, int) override { if (category == RC_LOG_ERROR) Fail(message); }
    std::string errors;
};

struct NavigationMesh::Tile
{
    int x, z;
    std::vector<int> triangles;                          // indices of the first corners of the triangles that may be in it
    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> field;
    std::vector<unsigned char> open;                     // the areas in which one can stand without obstacles
    unsigned char* data = nullptr;                       // the finished tile, until it is added to the mesh
    int dataSize = 0;
    bool isIn = false;
    LibraryLog log;                                      // its errors, which are only logged in Insert, since the tile may be calculated on another thread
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
static std::string Spell(Vector3 point)
{
    auto tenths = [](float value) { return std::round(value * 10) / 10; };
    return Format("({0}, {1}, {2})", tenths(point.x), tenths(point.y), tenths(point.z));
}
// The walker's radius in whole cells, rounded down: things fill every cell that they touch, which adds half a cell on average.
static int RadiusCells(const WalkerSize& size) { return int(size.radius / size.cell); }
// How many metres away from a tile something can still change it.
float NavigationMesh::Reach() const { return size.radius + size.cell * (BorderCells + 1); }
NavigationMesh::NavigationMesh(const WalkerSize& s, std::vector<Vector3> ground, std::vector<Block> b, const std::vector<Vector3>& things)
    : size(s), triangles(std::move(ground)), groundCorners(triangles.size() / 3 * 3), solids(std::move(b)), mesh(dtAllocNavMesh()), query(dtAllocNavMeshQuery())
{
    triangles.resize(groundCorners);
    triangles.insert(triangles.end(), things.begin(), things.begin() + std::ptrdiff_t(things.size() / 3 * 3));
    Box all{triangles.empty() ? Vector3{} : triangles[0], {}};
    for (Vector3 p : triangles) all.Encapsulate(p);
    origin = all.Min() - Vector3{0, Headroom, 0};
    top = all.Max() + Vector3{0, size.height + Headroom, 0};
    float side = TileCells * size.cell;
    columns = std::max(int(std::ceil((top.x - origin.x) / side)), 1);
    int rows = std::max(int(std::ceil((top.z - origin.z) / side)), 1);
    if (int64_t(columns) * rows > 1 << MostTileBits)
        throw std::runtime_error(Format("the ground from {0} to {1} is too large to be walked on: {2} × {3} squares, and {4} are the most", Spell(origin), Spell(top), columns, rows, 1 << MostTileBits));
    for (int z = 0; z < rows; z++)
        for (int x = 0; x < columns; x++)
        {
            tiles.push_back(std::make_unique<Tile>());
            tiles.back()->x = x;
            tiles.back()->z = z;
        }
    float border = Reach();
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
    int tileBits = 0;
    while (1 << tileBits < int(tiles.size())) tileBits++;
    params.maxTiles = 1 << tileBits;
    params.maxPolys = 1 << (NumberBits - tileBits);
    if (dtStatusFailed(mesh->init(&params)) || dtStatusFailed(query->init(mesh.get(), SearchNodes)))
        throw std::runtime_error(Format("there is no room for the ground from {0} to {1}", Spell(origin), Spell(top)));
}
NavigationMesh::~NavigationMesh() = default;

void NavigationMesh::Voxelize(Tile& tile) const
{
    int border = RadiusCells(size) + BorderCells, cells = TileCells + border * 2;
    float margin = border * size.cell, side = TileCells * size.cell, rise = size.cell / RisesPerCell;
    float low[3] = {origin.x + tile.x * side - margin, origin.y, origin.z + tile.z * side - margin};
    float high[3] = {low[0] + cells * size.cell, top.y, low[2] + cells * size.cell};
    Owned<rcHeightfield, rcFreeHeightField> solid(rcAllocHeightfield());
    bool isMeasured = rcCreateHeightfield(&tile.log, *solid, cells, cells, low, high, size.cell, rise);
    std::vector<Vector3> corners;
    std::vector<unsigned char> areas;
    float steepest = std::cos(size.slope * ToRadians);
    for (int i : tile.triangles)
    {
        Vector3 a = triangles[size_t(i)], b = triangles[size_t(i) + 1], c = triangles[size_t(i) + 2];
        corners.insert(corners.end(), {a, b, c});
        areas.push_back(size_t(i) < groundCorners && Normalized(Cross(b - a, c - a)).y > steepest ? RC_WALKABLE_AREA : RC_NULL_AREA);
    }
    int height = int(std::ceil(size.height / rise)), climb = int(size.climb / rise);
    if (isMeasured && !corners.empty()) isMeasured = rcRasterizeTriangles(&tile.log, &corners[0].x, areas.data(), int(areas.size()), *solid, climb);
    if (!isMeasured) return tile.log.Fail("its heights can't be measured");
    rcFilterLowHangingWalkableObstacles(&tile.log, climb, *solid);
    rcFilterLedgeSpans(&tile.log, height, climb, *solid);
    rcFilterWalkableLowHeightSpans(&tile.log, height, *solid);
    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> field(rcAllocCompactHeightfield());
    if (!rcBuildCompactHeightfield(&tile.log, height, climb, *solid, *field)) return tile.log.Fail("its heights can't be packed");
    tile.field = std::move(field);
    tile.field->borderSize = border;
    for (const Block& block : solids) // one can stand on top of a block, but not inside of it
        rcMarkConvexPolyArea(&tile.log, &block.outline[0].x, int(block.outline.size()), block.low - size.height, block.high - rise * 2, RC_NULL_AREA, *tile.field);
    tile.open.assign(tile.field->areas, tile.field->areas + tile.field->spanCount);
    tile.triangles = std::vector<int>();
}
void NavigationMesh::Carve(Tile& tile) const
{
    dtFree(std::exchange(tile.data, nullptr));
    tile.dataSize = 0;
    if (!tile.field || !tile.field->spanCount) return;
    rcCompactHeightfield& field = *tile.field;
    std::copy(tile.open.begin(), tile.open.end(), field.areas);
    for (const Block& block : obstacles)
        rcMarkConvexPolyArea(&tile.log, &block.outline[0].x, int(block.outline.size()), block.low - size.height, block.high, block.isGate ? GateArea : RC_NULL_AREA, field);

    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    Owned<rcPolyMeshDetail, rcFreePolyMeshDetail> detail(rcAllocPolyMeshDetail());
    if (!rcErodeWalkableArea(&tile.log, RadiusCells(size), field) || !rcBuildDistanceField(&tile.log, field) ||
        !rcBuildRegions(&tile.log, field, field.borderSize, SmallestRegion, MergedRegion) ||
        !rcBuildContours(&tile.log, field, OutlineError, int(LongestEdge / size.cell), *contours))
        return tile.log.Fail("its outlines can't be found");
    if (!contours->nconts) return;                       // there is no place to stand in this tile
    if (!rcBuildPolyMesh(&tile.log, *contours, PolygonCorners, *polygons)) return tile.log.Fail("its polygons can't be built");
    if (!polygons->npolys) return;
    if (!rcBuildPolyMeshDetail(&tile.log, *polygons, field, size.cell * HeightSampleCells, field.ch * HeightErrorRises, *detail))
        return tile.log.Fail("its polygons can't follow the heights");
    for (int i = 0; i < polygons->npolys; i++) polygons->flags[i] = polygons->areas[i] == GateArea ? GateFlag : OpenFlag;

    // Heights are rounded up, so half a step less is nearer to the real height.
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
    if (dtCreateNavMeshData(&params, &tile.data, &tile.dataSize)) return;
    tile.data = nullptr;
    tile.log.Fail(Format("{0} polygons with {1} corners can't be packed", polygons->npolys, polygons->nverts));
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
    if (tile.data)
    {
        dtStatus added = mesh->addTile(tile.data, tile.dataSize, DT_TILE_FREE_DATA, 0, nullptr);
        if (dtStatusSucceed(added)) tile.data = nullptr; // the mesh owns it now
        else tile.log.Fail(Format("it can't be added, status {0}", added & DT_STATUS_DETAIL_MASK));
    }
    tile.isIn = true;
    if (std::ranges::all_of(tiles, [](const auto& each) { return each->isIn; })) // obstacles only need the height fields
    {
        triangles = std::vector<Vector3>();
        solids = std::vector<Block>();
    }
    if (std::string errors = tile.log.Take(); !errors.empty())
    {
        float side = TileCells * size.cell;
        Vector3 low = origin + Vector3{tile.x * side, 0, tile.z * side}, high{low.x + side, top.y, low.z + side};
        LogError(Format("Navigation: the ground from {0} to {1} may have holes: {2}", Spell(low), Spell(high), errors));
    }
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
    // Finds the blocks that are only in one of the two lists. Both have the same order, so the equal ones at their beginnings and ends are left out first.
    std::span<const Block> now = blocks, before = obstacles;
    while (!now.empty() && !before.empty() && now.front() == before.front()) now = now.subspan(1), before = before.subspan(1);
    while (!now.empty() && !before.empty() && now.back() == before.back()) now = now.first(now.size() - 1), before = before.first(before.size() - 1);
    std::vector<Box> changes;
    for (auto [some, others] : {std::pair(now, before), std::pair(before, now)})
        for (const Block& block : some)
            if (std::find(others.begin(), others.end(), block) == others.end()) changes.push_back(BoundsOf(block));
    obstacles = std::move(blocks);
    bool any = false;
    float side = TileCells * size.cell, margin = Reach();
    for (int i = 0; i < TileCount() && !changes.empty(); i++)
    {
        Tile& tile = *tiles[size_t(i)];
        if (!tile.isIn) continue; // it isn't built yet, and will be with them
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
NavigationPath NavigationMesh::FindPath(Vector3 from, Vector3 to, bool opensGates) const
{
    NavigationPath path;
    Vector3 start, end;
    dtPolyRef first = NearestPolygon(*query, from, SnapReach, start), last = NearestPolygon(*query, to, SnapReach, end);
    if (!first || !last) return path;
    dtPolyRef polygons[LongestPath];
    const auto [status, count] = FindWay(*query, first, last, start, end, opensGates, polygons);
    if (dtStatusFailed(status) || !count) return path;
    path.status = polygons[count - 1] == last ? PathStatus::Complete : PathStatus::Partial;
    path.corners = Corners(*query, start, end, polygons, count);
    return path;
}
Way FindWay(const dtNavMeshQuery& query, dtPolyRef first, dtPolyRef last, Vector3 start, Vector3& end, bool opensGates, dtPolyRef* polygons)
{
    auto find = [&](const dtQueryFilter& ground, dtPolyRef* passed) {
        Way way{};
        way.found = query.findPath(first, last, &start.x, &end.x, &ground, passed, &way.count, LongestPath);
        return way;
    };
    Way way = find(GroundOf(opensGates), polygons);
    if (!way.count || polygons[way.count - 1] == last) return way;
    Vector3 goal = end;
    if (dtPolyRef passed[LongestPath]; !opensGates)
    {
        const int all = find(Everywhere, passed).count;
        const int before = int(std::find_if(passed, passed + all, [&](dtPolyRef polygon) {
            unsigned short flags = 0;
            query.getAttachedNavMesh()->getPolyFlags(polygon, &flags);
            return flags & GateFlag;
        }) - passed);
        if (before > 0 && before < all && passed[all - 1] == last)
        {
            way.count = int(std::copy_n(passed, before, polygons) - polygons);
            query.closestPointOnPoly(passed[before], &start.x, &goal.x, nullptr);
        }
    }
    query.closestPointOnPoly(polygons[way.count - 1], &goal.x, &end.x, nullptr);
    return way;
}
std::vector<Vector3> Corners(const dtNavMeshQuery& query, Vector3 start, Vector3 end, const dtPolyRef* polygons, int count)
{
    Vector3 corners[LongestPath];
    int found = 0;
    query.findStraightPath(&start.x, &end.x, polygons, count, &corners[0].x, nullptr, nullptr, &found, LongestPath);
    return {corners, corners + found};
}
// When the straight line goes exactly through a corner of polygons, the library finds none behind it. Then a line a little beside it is tried.
NavigationMesh::Walk NavigationMesh::Straight(Vector3 from, Vector3 to) const
{
    Vector3 start, normal;
    dtPolyRef polygon = NearestPolygon(*query, from, SnapReach, start), passed[LongestPath], last = 0;
    if (!polygon) return {from, true};
    float farthest = -1;
    Vector3 hair = Normalized(Vector3{start.z - to.z, 0, to.x - start.x}) * 0.001f;
    for (Vector3 aside : {Vector3{}, hair, -hair})
    {
        Vector3 begin = start + aside, end = to + aside;
        float share = 0;
        int count = 0;
        query->raycast(polygon, &begin.x, &end.x, &Everywhere, &share, &normal.x, passed, &count, LongestPath);
        if (share >= 1) return {to, false};
        if (share <= farthest) continue;
        farthest = share;
        last = count ? passed[count - 1] : 0;
    }
    Vector3 point = start + (to - start) * farthest;
    if (last) query->getPolyHeight(last, &point.x, &point.y);
    return {point, true};
}

}
