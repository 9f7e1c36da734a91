/*
 * Keeps the tree of objects with their poses, their on/off state and their components. World
 * matrices are computed only when asked for: a change marks the object and everything below it,
 * and reading refreshes upwards through the parents. Switching on or off first sets the flags of a
 * whole subtree and then lets World run the components' callbacks. Callbacks can change the tree
 * again, so the methods finish their own changes before they call any.
 */
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include <algorithm>

namespace engine {

// ---- the tree
SceneObject::SceneObject(std::string n, SceneObject* p) : name(std::move(n))
{
    if (!p) return;
    if (p->dying) throw std::runtime_error("nothing can be added to " + p->Path() + ", which is being destroyed");
    // Takes over the parent's state directly, since a new object has no components that would have
    // to be told.
    activeInTree = p->activeInTree;
    isTemplate = p->isTemplate;
    parent = p;
    p->children.push_back(this);
}
SceneObject::~SceneObject() = default;
SceneObject& Create(std::string name, SceneObject* parent)
{
    SceneObject& made = *new SceneObject(std::move(name), parent);
    // Told here and not in the constructor, so that callbacks meet a finished object.
    if (parent) parent->TellPartsChanged();
    return made;
}

std::string SceneObject::Path() const
{
    if (!parent) return name;
    return name.empty() ? parent->Path() : parent->Path() + "/" + name;
}
SceneObject* SceneObject::FindPart(std::string_view path) const
{
    const SceneObject* from = this;
    while (!path.empty() && from)
    {
        // For "Body/Arm", the first step is "Body" and "Arm" is left. The last step has no slash,
        // so both limits stop at the end of the path. An empty path gives the object itself.
        size_t end = std::min(path.find('/'), path.size());
        std::string_view step = path.substr(0, end);
        path.remove_prefix(std::min(end + 1, path.size()));
        if (step == "..") { from = from->parent; continue; }
        if (step == ".") continue;
        auto found = std::find_if(from->children.begin(), from->children.end(), [step](SceneObject* child) { return child->name == step; });
        from = found == from->children.end() ? nullptr : *found;
    }
    return const_cast<SceneObject*>(from);
}
bool SceneObject::IsPartOf(const SceneObject& other) const
{
    // Begins with the object itself, which therefore counts as its own part; SetParent relies on
    // this to refuse a loop.
    for (const SceneObject* o = this; o; o = o->parent)
        if (o == &other) return true;
    return false;
}
void SceneObject::Detach()
{
    if (!parent) return;
    SceneObject* from = std::exchange(parent, nullptr);
    std::erase(from->children, this);
    from->TellPartsChanged();
}
void SceneObject::TellPartsChanged()
{
    if (!tellsParts || isTemplate) return;
    // Goes by index and asks for the size each time, since a callback may add components and so
    // move the vector's memory.
    for (size_t i = 0; i < components.size(); i++)
        if (Component& c = *components[i]; c.created && !c.dying && (c.info->writes & WritesParts)) World::Guard(c, &Component::PartsChanged, "PartsChanged");
}
void SceneObject::SetParent(SceneObject* to, Keep keep)
{
    if (dying || (to == parent && keep != Keep::Nothing)) return; // an object that is being destroyed stays under its parent
    if (to && (to->dying || to->IsPartOf(*this))) throw std::runtime_error(Path() + " can't be put into " + to->Path());
    // The world pose must be read before the parent changes. Reading it also clears `stale`;
    // otherwise Moved would return at once below and tell no watcher.
    Matrix world = WorldMatrix();
    Quaternion worldRotation = Rotation();
    Vector3 worldScale = Scale();
    SceneObject* from = std::exchange(parent, to);
    if (from) std::erase(from->children, this);
    if (to) to->children.push_back(this);
    if (keep == Keep::Nothing)
    {
        position = {};
        rotation = {};
        scale = {1, 1, 1};
    }
    if (keep == Keep::WorldPose)
    {
        // The local scale is the world scale divided by the new parent's: 2 in the world under a
        // parent of 4 becomes 0.5.
        Vector3 outer = to ? to->Scale() : Vector3{1, 1, 1};
        position = to ? to->FromWorld().Point(world.Position()) : world.Position();
        rotation = to ? Inverse(to->Rotation()) * worldRotation : worldRotation;
        scale = {worldScale.x / outer.x, worldScale.y / outer.y, worldScale.z / outer.z};
    }
    // Comes before SwitchTree, so that Enabled and Disabled already see the new pose.
    Moved();
    SwitchTree(activeSelf && (!to || to->activeInTree));
    if (from && from != to) from->TellPartsChanged(); // last, since these callbacks may destroy any of the three objects
    if (to) to->TellPartsChanged();
}
int SceneObject::Index() const
{
    return parent ? int(std::find(parent->children.begin(), parent->children.end(), this) - parent->children.begin()) : 0;
}
void SceneObject::SetIndex(int value)
{
    if (!parent) return;
    std::vector<SceneObject*>& row = parent->children;
    std::erase(row, this);
    // The object is already out of the row, so the size is the last valid place: among four
    // children, 9 becomes 3.
    row.insert(row.begin() + std::clamp(value, 0, int(row.size())), this);
    parent->TellPartsChanged();
}
void SceneObject::SetLayers(int value)
{
    SetLayer(value);
    for (SceneObject* child : children) child->SetLayers(value);
}

// ---- on and off
static void Spread(SceneObject& object, void (*visit)(SceneObject&))
{
    visit(object);
    // A child whose own flag is off is skipped with all that is below it, since it is inactive
    // whatever its parents do.
    for (SceneObject* child : object.Children())
        if (child->ActiveSelf()) Spread(*child, visit);
}
void SceneObject::SetActive(bool value)
{
    if (activeSelf == value) return;
    activeSelf = value;
    SwitchTree(value && (!parent || parent->activeInTree));
}
void SceneObject::SwitchTree(bool active)
{
    if (active == activeInTree) return;
    // Templates and dying objects only change their own flag; no callbacks run.
    if (isTemplate || dying) { activeInTree = active; return; }
    std::vector<Component*>& work = World::work;
    // `work` is a stack shared by nested calls. A callback that switches another tree adds its
    // components above ours, so each call handles only what begins at its own base.
    size_t base = work.size();
    Spread(*this, active ? [](SceneObject& o) { o.activeInTree = true; World::work.insert(World::work.end(), o.components.begin(), o.components.end()); }
                         : [](SceneObject& o) { o.activeInTree = false; World::work.insert(World::work.end(), o.components.begin(), o.components.end()); });
    if (active) { World::Activate(base); return; }
    for (size_t i = base, end = work.size(); i < end; i++)
    {
        Component& c = *work[i];
        if (c.object->activeInTree) continue; // a callback switched it on again
        World::StopRoutines(c);
        World::SwitchOff(c);
    }
    work.resize(base);
}
Component& SceneObject::AddComponent(ClassInfo& info)
{
    if (dying) throw std::runtime_error("nothing can be added to " + Path() + ", which is being destroyed");
    Component& c = World::Make(*this, info);
    // On an inactive object the component is only made; SwitchTree activates it when the object is
    // switched on.
    if (!isTemplate && activeInTree)
    {
        size_t base = World::work.size();
        World::work.push_back(&c);
        World::Activate(base);
    }
    return c;
}
void Component::SetEnabled(bool value)
{
    if (wanted == value) return;
    wanted = value;
    if (value) World::SwitchOn(*this);
    else World::SwitchOff(*this);
}
void Destroy(SceneObject& object)
{
    Spread(object, [](SceneObject& o) { o.leaving = true; });
    World::DestroyLater(object);
}

// ---- the pose
void SceneObject::Refresh() const
{
    matrix = Pose(position, rotation, scale);
    // Refreshes the parents first. So a matrix that is up to date never has an outdated one above
    // it, which Moved needs in order to stop early.
    if (parent) matrix = parent->WorldMatrix() * matrix;
    stale = false;
}
// One list for each watcher. The bit in `listed` keeps an object from being entered twice, and a
// LifeMark lets TakeMoved skip those that have ended since.
static std::vector<LifeMark> movedFor[int(MoveWatcher::Count)];
void SceneObject::TellWatchers()
{
    // Only watchers that don't have the object yet: with watched 101 and listed 001 in binary,
    // news is 100, so just the Picture list gets it.
    uint8_t news = watched & ~listed;
    if (!news) return;
    for (int i = 0; i < int(MoveWatcher::Count); i++)
        if (news & 1 << i) movedFor[i].push_back(Life());
    listed |= news;
}
void SceneObject::Moved()
{
    if (stale) return; // it is already marked, and so is everything below it
    stale = moved = true;
    TellWatchers();
    for (SceneObject* child : children) child->Moved();
}
void SceneObject::SetWatched(MoveWatcher watcher, bool value)
{
    // Must be up to date first: Moved ignores an object that is already stale, so the new watcher
    // would miss its next move.
    WorldMatrix();
    uint8_t bit = 1 << int(watcher);
    watched = value ? watched | bit : watched & ~bit;
}
std::vector<Ref<SceneObject>> SceneObject::TakeMoved(MoveWatcher watcher)
{
    std::vector<Ref<SceneObject>> taken;
    taken.reserve(movedFor[int(watcher)].size());
    for (LifeMark life : movedFor[int(watcher)])
        if (auto* object = static_cast<SceneObject*>(life.Who()))
        {
            // Clearing the bit and refreshing the matrix belong together; without either, the next
            // move wouldn't enter the object again.
            object->listed &= ~(1 << int(watcher));
            object->WorldMatrix();
            taken.push_back(object);
        }
    movedFor[int(watcher)].clear();
    return taken;
}
void SceneObject::SetPosition(Vector3 value) { SetLocalPosition(parent ? parent->FromWorld().Point(value) : value); }
Quaternion SceneObject::Rotation() const { return parent ? parent->Rotation() * rotation : rotation; }
// Solves parent * local = value for the local rotation.
void SceneObject::SetRotation(Quaternion value) { SetLocalRotation(parent ? Inverse(parent->Rotation()) * value : value); }
Vector3 SceneObject::Scale() const
{
    // Measures the three axes of the world matrix. Lengths have no sign, so a scale of -2 is given
    // as 2.
    const float* m = WorldMatrix().m;
    return {Length(Vector3{m[0], m[1], m[2]}), Length(Vector3{m[4], m[5], m[6]}), Length(Vector3{m[8], m[9], m[10]})};
}

// ---- memory
static std::vector<void*> freeObjects;
void* SceneObject::operator new(size_t size) { return TakeMemory(freeObjects, size); }
void SceneObject::operator delete(void* memory) { GiveMemory(freeObjects, memory); }

}
