#include "engine/navigation/Crowd.h"
#include "engine/base/Log.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "engine/navigation/Library.h"
#include "engine/object/SceneObject.h"
#include <recastnavigation/DetourCrowd.h>

namespace engine {

static constexpr float Near = 0.05f;                     // metres: nearer counts as arrived
static constexpr int LeastRoom = 64;                     // the least number of agents that there is memory for
static constexpr float LargestRadius = 1;
// How far an agent sees others, and how far ahead it looks for a shorter way, as multiples of its radius.
static constexpr float SightRadii = 12, ShortcutRadii = 30;
static constexpr float KeepApart = 2;                    // how strongly agents keep away from each other

static std::vector<NavigationSurface*> surfaces;         // those that are switched on; the mesh of the last one is in use
static std::vector<NavigationObstacle*> obstacles;
static std::vector<NavigationAgent*> agents;             // those that are switched on, also when they aren't on the mesh
static dtCrowd* crowd = nullptr;                         // the library's crowd for the mesh in use
static int room = 0;
static bool obstaclesChanged = false;

dtCrowdAgentParams Crowd::ParamsOf(NavigationAgent& agent)
{
    dtCrowdAgentParams params{};
    params.userData = &agent;
    params.radius = agent._radius;
    params.height = agent._height;
    params.maxAcceleration = agent._acceleration;
    params.maxSpeed = agent.isStopped ? 0 : agent._speed;
    params.collisionQueryRange = agent._radius * SightRadii;
    params.pathOptimizationRange = agent._radius * ShortcutRadii;
    params.separationWeight = KeepApart;
    params.updateFlags = DT_CROWD_ANTICIPATE_TURNS | DT_CROWD_OPTIMIZE_VIS | DT_CROWD_OPTIMIZE_TOPO | DT_CROWD_OBSTACLE_AVOIDANCE;
    params.obstacleAvoidanceType = agent.squeezes;
    params.queryFilterType = agent._opensGates ? 0 : 1;
    return params;
}

// ---- the mesh in use
void Crowd::Add(NavigationSurface& surface)
{
    surfaces.push_back(&surface);
    if (surface.mesh) MeshChanged();
}
void Crowd::Remove(NavigationSurface& surface)
{
    std::erase(surfaces, &surface);
    if (surface.mesh) MeshChanged();
}
NavigationMesh* Crowd::InUse()
{
    for (size_t i = surfaces.size(); i-- > 0;)
        if (surfaces[i]->mesh) return surfaces[i]->mesh.get();
    return nullptr;
}
static void MakeCrowd(NavigationMesh& mesh)
{
    room = std::max(room, LeastRoom);
    while (room < int(agents.size())) room *= 2;
    crowd = dtAllocCrowd();
    if (!crowd->init(room, LargestRadius, &mesh.Library()))
    {
        LogError("Navigation: there is no room for a crowd of " + std::to_string(room));
        dtFreeCrowd(std::exchange(crowd, nullptr));
        return;
    }
    *crowd->getEditableFilter(1) = OutsideGates;
    dtObstacleAvoidanceParams close = *crowd->getObstacleAvoidanceParams(0);
    close.horizTime = 0.3f;                              // seconds ahead in which a collision counts
    crowd->setObstacleAvoidanceParams(1, &close);
}
void Crowd::MeshChanged()
{
    dtFreeCrowd(std::exchange(crowd, nullptr));
    for (NavigationAgent* agent : agents) agent->place = -1;
    obstaclesChanged = true;
    if (NavigationMesh* mesh = InUse()) MakeCrowd(*mesh);
    for (NavigationAgent* agent : agents) Join(*agent, agent->Object().Position(), SnapReach);
}
void Crowd::Add(NavigationObstacle& obstacle)
{
    obstacles.push_back(&obstacle);
    obstaclesChanged = true;
}
void Crowd::Remove(NavigationObstacle& obstacle)
{
    std::erase(obstacles, &obstacle);
    obstaclesChanged = true;
}
void Crowd::ObstaclesChanged() { obstaclesChanged = true; }
std::vector<Block> Crowd::Blocks()
{
    std::vector<Block> blocks;
    for (NavigationObstacle* obstacle : obstacles) blocks.push_back(obstacle->Space());
    return blocks;
}
NavigationMesh* Crowd::Mesh()
{
    NavigationMesh* mesh = InUse();
    if (!SceneObject::TakeMoved(MoveWatcher::Navigation).empty()) obstaclesChanged = true;
    if (!mesh || !obstaclesChanged) return mesh;
    obstaclesChanged = false;
    if (mesh->SetObstacles(Blocks()))
        for (NavigationAgent* agent : agents)            // the polygons of their paths have other numbers now
        {
            constexpr Vector3 pushedOut{5, 2, 5};        // metres, for agents that were where the obstacle is now
            if (const dtCrowdAgent* walker = Walker(*agent)) Join(*agent, From(walker->npos), pushedOut);
            else Join(*agent, agent->Object().Position(), SnapReach);
        }
    return mesh;
}

// ---- agents
void Crowd::Add(NavigationAgent& agent)
{
    agents.push_back(&agent);
    if (crowd && int(agents.size()) > room) MeshChanged(); // makes a crowd for more agents
    else Join(agent, agent.Object().Position(), SnapReach);
}
void Crowd::Remove(NavigationAgent& agent)
{
    std::erase(agents, &agent);
    if (agent.place >= 0) crowd->removeAgent(agent.place);
    agent.place = -1;
}
dtCrowdAgent* Crowd::Walker(const NavigationAgent& agent) { return agent.place >= 0 ? crowd->getEditableAgent(agent.place) : nullptr; }
void Crowd::Join(NavigationAgent& agent, Vector3 point, Vector3 reach)
{
    if (!PutAt(agent, point, reach) && agent.place >= 0) crowd->removeAgent(std::exchange(agent.place, -1));
    if (agent.hasDestination && (!agent.hasArrived || agent.status == PathStatus::Partial)) FindWay(agent);
}
bool Crowd::PutAt(NavigationAgent& agent, Vector3 point, Vector3 reach)
{
    if (!crowd) return false;
    Vector3 on;
    dtPolyRef polygon = NearestPolygon(*crowd->getNavMeshQuery(), point, reach, on);
    if (!polygon) return false;
    if (agent.place < 0)
    {
        const dtCrowdAgentParams params = ParamsOf(agent);
        agent.place = crowd->addAgent(&on.x, &params);
        if (agent.place < 0) return false;
    }
    dtCrowdAgent& walker = *crowd->getEditableAgent(agent.place);
    walker.corridor.reset(polygon, &on.x);
    walker.boundary.reset();
    agent.edgesFrom.reset();
    walker.state = DT_CROWDAGENT_STATE_WALKING;
    walker.partial = false;
    dtVcopy(walker.npos, &on.x);
    crowd->resetMoveTarget(agent.place);
    return true;
}
void Crowd::FindWay(NavigationAgent& agent)
{
    agent.status = PathStatus::Invalid;
    agent.hasArrived = agent.isCut = false;
    dtCrowdAgent* walker = Walker(agent);
    if (!walker) return;
    const dtNavMeshQuery& query = InUse()->Query();
    dtPolyRef polygons[LongestPath], last = NearestPolygon(query, agent.destination, SnapReach, agent.end);
    const auto [found, count] = last ? engine::FindWay(query, walker->corridor.getFirstPoly(), last, From(walker->npos), agent.end, agent._opensGates, polygons) : Way{};
    if (!count)
    {
        crowd->resetMoveTarget(agent.place);
        return;
    }
    agent.isCut = dtStatusDetail(found, DT_BUFFER_TOO_SMALL); // the path is too long: the rest is found when its end is near
    agent.status = dtStatusDetail(found, DT_PARTIAL_RESULT) ? PathStatus::Partial : PathStatus::Complete;
    walker->corridor.setCorridor(&agent.end.x, polygons, count);
    walker->boundary.reset();
    walker->partial = false;                             // otherwise the library would search for a better path every second
    walker->targetRef = polygons[count - 1];
    dtVcopy(walker->targetPos, &agent.end.x);
    walker->targetState = DT_CROWDAGENT_TARGET_VALID;
    walker->targetReplan = false;
    walker->targetReplanTime = 0;
    if (!agent.isCut) NoteArrival(agent, *walker);
}
void Crowd::NoteArrival(NavigationAgent& agent, dtCrowdAgent& walker)
{
    float enough = std::max(agent._stoppingDistance, Near);
    if (Distance(From(walker.npos), agent.end) > enough || agent.RemainingDistance() > enough) return; // the latter when there is a wall between
    if (agent.isCut) return FindWay(agent);
    agent.hasArrived = true;
    crowd->resetMoveTarget(agent.place);
}
void Crowd::ParamsChanged(NavigationAgent& agent)
{
    const dtCrowdAgentParams params = ParamsOf(agent);
    if (agent.place >= 0) crowd->updateAgentParameters(agent.place, &params);
}

// ---- once a frame
void Crowd::Step()
{
    float seconds = DeltaTime();
    if (!Mesh() || !crowd || agents.empty() || seconds <= 0) return;
    for (size_t i = 0; i < agents.size(); i++)
    {
        NavigationAgent& agent = *agents[i];
        Vector3 position = agent.Object().Position();
        if (position == agent.left) continue;
        agent.left = position;                           // something else has moved the object
        Join(agent, position, SnapReach);
    }
    crowd->update(seconds, nullptr);
    for (NavigationAgent* agent : agents)
        if (agent->place >= 0) Follow(*agent, seconds);
}
// The edges of the mesh that are nearer than `room` to the agent. The search is slow, so it also finds some that are farther away, and is only repeated when the
// agent has moved on.
const std::vector<std::pair<Vector3, Vector3>>& Crowd::EdgesAround(NavigationAgent& agent, const dtCrowdAgent& walker, float room)
{
    constexpr float Farther = 0.5f;                      // metres
    const Vector3 here = From(walker.npos);
    if (agent.edgesFrom && Distance(here, *agent.edgesFrom) <= Farther) return agent.edges;
    dtLocalBoundary found;
    found.update(walker.corridor.getFirstPoly(), walker.npos, room + Farther, &InUse()->Query(), &GroundOf(agent._opensGates));
    agent.edgesFrom = here;
    agent.edges.clear();
    for (int i = 0; i < found.getSegmentCount(); i++) agent.edges.emplace_back(From(found.getSegment(i)), From(found.getSegment(i) + 3));
    return agent.edges;
}
// Keeps an agent away from the edges of the mesh, which are so close to things that it would touch them: a small one by the width of its shoulders, a large one by
// its whole body. It still gets through gaps and to its destination. When it is held up by this, it goes without it for a while.
void Crowd::KeepClear(NavigationAgent& agent, dtCrowdAgent& walker, float seconds)
{
    constexpr float Patience = 0.6f, Squeezing = 2, Step = 0.4f; // seconds; metres
    constexpr float Shoulder = 0.25f;                    // metres
    const Vector3 pushed = std::exchange(agent.pushed, {});
    const bool isPushed = pushed != Vector3{}, stands = !isPushed && (!agent.HasPath() || agent.isStopped);
    agent.heldFor += seconds;
    if (stands || agent.heldFor > Patience + Squeezing || (agent.heldFor < Patience && Distance(From(walker.npos), agent.gotTo) > Step))
    {
        agent.gotTo = From(walker.npos);
        agent.heldFor = 0;
    }
    if (const bool squeezes = agent.heldFor > Patience; std::exchange(agent.squeezes, squeezes) != squeezes) ParamsChanged(agent);
    if (agent.squeezes) return;
    const float size = std::max(agent._radius, agent._reach) - InUse()->Size().radius, most = std::max(size, Shoulder);
    const float room = stands ? size : isPushed ? most : std::min(most, Distance(From(walker.npos), agent.end));
    if (room < Near || (stands && !agent.isAtEase)) return;
    Vector3 more, less;                                  // the pushes from both sides, which are equal in a gap
    for (const auto& [from, to] : EdgesAround(agent, walker, most))
    {
        float share;
        const float distance = std::sqrt(dtDistancePtSegSqr2D(walker.npos, &from.x, &to.x, share));
        if (distance >= room || distance < 0.001f) continue;
        const Vector3 near = from + (to - from) * share, away = (From(walker.npos) - near) * (room / distance - 1);
        more = {std::max(more.x, away.x), 0, std::max(more.z, away.z)};
        less = {std::min(less.x, away.x), 0, std::min(less.z, away.z)};
    }
    const Vector3 way = Normalized(isPushed ? Vector3{pushed.x, 0, pushed.z} : Vector3{walker.dvel[0], 0, walker.dvel[2]});
    Vector3 push = more + less;
    const float along = Dot(push, way);
    push -= way * (size > Shoulder ? std::min(along, 0.f) : along); // large ones are never pushed back; small ones get neither slower nor faster
    if (stands && Length(push) < Near) return;
    constexpr float Shuffle = 0.2f;                      // share of its speed, so slow that it doesn't seem to walk
    const float step = isPushed ? Length(pushed) : agent._speed * seconds;
    const Vector3 to = From(walker.npos) + ClampLength(push, step * (stands ? Shuffle : 1));
    walker.corridor.movePosition(&to.x, &InUse()->Query(), &GroundOf(agent._opensGates));
    dtVcopy(walker.npos, walker.corridor.getPos());
}
// How far a long body reaches beyond its radius at each end, in metres.
static float HalfOf(float reach, float radius) { return std::max(0.f, reach - radius); }
// Keeps the head and the tail of a long agent away from others, since the library only knows round agents.
void Crowd::KeepOut(const NavigationAgent& agent, dtCrowdAgent& walker, float seconds)
{
    constexpr float Touch = 0.05f, Fast = 5;             // metres, metres per second
    const float half = HalfOf(agent._reach, agent._radius);
    if (half <= 0) return;
    const Vector3 here = From(walker.npos), ahead = agent.Object().Forward();
    Vector3 push;
    for (int i = 0; i < walker.nneis; i++)
    {
        const dtCrowdAgent& other = *crowd->getAgent(walker.neis[i].idx);
        const NavigationAgent& who = *static_cast<const NavigationAgent*>(other.params.userData);
        const float its = HalfOf(who._reach, who._radius);
        Vector3 apart{INFINITY, 0, 0};
        for (const float end : {0.f, its, -its})
        {
            const Vector3 away = here - From(other.npos) - who.Object().Forward() * end, from = away + ahead * std::clamp(-Dot(away, ahead), -half, half);
            if (const Vector3 level{from.x, 0, from.z}; SquaredLength(level) < SquaredLength(apart)) apart = level;
        }
        const float room = agent._radius + other.params.radius - Touch, distance = Length(apart);
        if (distance < room && distance > 0.001f) push += apart * (room / distance - 1);
    }
    if (push == Vector3{}) return;
    const Vector3 to = here + ClampLength(push, Fast * seconds);
    walker.corridor.movePosition(&to.x, &InUse()->Query(), &GroundOf(agent._opensGates));
    dtVcopy(walker.npos, walker.corridor.getPos());
}
void Crowd::Follow(NavigationAgent& agent, float seconds)
{
    dtCrowdAgent& walker = *crowd->getEditableAgent(agent.place);
    KeepClear(agent, walker, seconds);
    KeepOut(agent, walker, seconds);
    if (agent.HasPath()) NoteArrival(agent, walker);
    SceneObject& object = agent.Object();
    Vector3 position = From(walker.npos), velocity = From(walker.vel);
    velocity.y = 0;
    if (SquaredLength(velocity) > 0.01f) object.SetRotation(RotateTowards(object.Rotation(), LookRotation(velocity), agent._angularSpeed * seconds));
    if (position == agent.left) return;
    object.SetPosition(position);
    agent.left = object.Position();
}

}
