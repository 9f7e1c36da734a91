/*
 * Runs the life of objects and components: creation, switching on and off, updates, copying and
 * destruction. Copy makes objects and components from a recipe and hands them to Activate, which
 * calls Created and Enabled. SwitchOn queues what has something to start or update in `pending`;
 * StartPending calls Started and enters it in the call lists of its class, which Run goes through.
 * Destruction leaves null holes in these lists, and DestroyDoomed closes them and frees the
 * memory. Callbacks can lead back into these functions, so flags are set before a callback runs.
 */
#include "engine/object/World.h"
#include "engine/base/Log.h"
#include <algorithm>
#include <cstdlib>
#include <unordered_map>

namespace engine {

std::vector<Component*> World::work;
static std::vector<Component*> pending;                  // switched on, but not yet updated
static std::vector<LifeMark> doomed;
static std::vector<SceneObject*> deadObjects;            // destroyed; their memory stays until the end of the frame
static std::vector<Component*> deadComponents;
static std::vector<ClassInfo*> turns[3];                 // by Callback: the classes that override it, in the order of their updates

void World::Guard(Component& c, void (Component::*callback)(), const char* name)
{
    try { (c.*callback)(); }
    catch (...) { LogFailure(c, name); }
}

// ---- on and off
void World::Join(Component& c)
{
    // `place` is the component's index in the list, or -1 when it isn't there. The check keeps a
    // second call from entering it twice.
    for (int i = 0; i < 3; i++)
        if (c.info->run[i] && c.place[i] < 0)
        {
            c.place[i] = int(c.info->calls[i].items.size());
            c.info->calls[i].items.push_back(&c);
        }
}
void World::Leave(Component& c)
{
    for (int i = 0; i < 3; i++)
        if (c.place[i] >= 0)
        {
            // Only a hole is made, so the indices of the others stay right: taking B out of A, B,
            // C leaves A, null, C until Compact makes it A, C and changes C's place from 2 to 1.
            c.info->calls[i].items[c.place[i]] = nullptr;
            c.info->calls[i].holes = true;
            c.place[i] = -1;
        }
}
void World::SwitchOn(Component& c)
{
    if (!c.created || c.on || !c.wanted || c.leaving || !c.object->activeInTree) return;
    c.on = true;
    // It doesn't join the call lists yet: StartPending does that after Started, so no update comes
    // before Started. The flag keeps it from being queued twice when it goes off and on again.
    if (!c.pending && ((c.info->writes & WritesStarted) || c.info->run[0] || c.info->run[1] || c.info->run[2]))
    {
        c.pending = true;
        pending.push_back(&c);
    }
    if (c.info->writes & WritesEnabled) Guard(c, &Component::Enabled, "Enabled");
}
void World::SwitchOff(Component& c)
{
    if (!c.on) return;
    // Set before the callback, so that switching it off again from Disabled does nothing. An entry
    // in `pending` stays, and StartPending skips it if the component is still off.
    c.on = false;
    Leave(c);
    if (c.info->writes & WritesDisabled) Guard(c, &Component::Disabled, "Disabled");
}
void World::Activate(size_t base)
{
    // The end is taken once, since callbacks may push more onto `work`; nested calls cut it back
    // to their own base. The vector may move as it grows, hence the index.
    size_t end = work.size();
    for (size_t i = base; i < end; i++)
    {
        Component& c = *work[i];
        if (c.created || c.leaving || !c.object->activeInTree) continue;
        c.created = true;
        c.placeInAll = int(c.info->all.items.size());
        c.info->all.items.push_back(&c);
        if (c.info->writes & WritesCreated) Guard(c, &Component::Created, "Created");
    }
    // A pass of its own, so that an Enabled can rely on the Created of the other active components
    // having run.
    for (size_t i = base; i < end; i++) SwitchOn(*work[i]);
    work.resize(base);
}
void World::StartPending()
{
    for (size_t i = 0; i < pending.size(); i++)
    {
        Component& c = *pending[i];
        c.pending = false;
        if (!c.on) continue;
        if (!c.started)
        {
            c.started = true;
            if (c.info->writes & WritesStarted) Guard(c, &Component::Started, "Started");
        }
        // If Started switches the component off and on again, it has been queued anew and
        // `pending` is true; the later entry then lets it join.
        if (c.on && !c.pending) Join(c);
    }
    pending.clear();
}

// ---- destroying
void World::Gather(SceneObject& object, std::vector<SceneObject*>& objects)
{
    objects.push_back(&object);
    work.insert(work.end(), object.components.begin(), object.components.end());
    for (SceneObject* child : object.children)
        if (!child->dying) Gather(*child, objects);
}
void World::RemoveFrom(size_t base)
{
    size_t end = work.size();
    for (size_t i = base; i < end; i++) work[i]->leaving = true; // so that no callback switches it on again
    for (size_t i = base; i < end; i++)
    {
        StopRoutines(*work[i]);
        SwitchOff(*work[i]);
    }
    for (size_t i = base; i < end; i++)
    {
        Component& c = *work[i];
        if (c.dying) continue; // a callback has already destroyed it
        c.dying = true;
        if (c.created && (c.info->writes & WritesDestroyed)) Guard(c, &Component::Destroyed, "Destroyed");
        StopRoutines(c);
        if (c.placeInAll >= 0)
        {
            c.info->all.items[c.placeInAll] = nullptr;
            c.info->all.holes = true;
            c.placeInAll = -1;
        }
        c.Die();
        // Not freed here, since callers up the stack and `pending` may still point to it; FreeDead
        // does that.
        deadComponents.push_back(&c);
    }
    work.resize(base);
}
void World::Remove(SceneObject& object)
{
    if (object.dying) return;
    std::vector<SceneObject*> objects;
    size_t base = work.size();
    Gather(object, objects);
    // Marked before the callbacks, so that a nested Remove of one of these objects returns at
    // once, and a nested Gather leaves out these children.
    for (SceneObject* o : objects) o->dying = o->leaving = true;
    RemoveFrom(base);
    object.Detach();
    for (SceneObject* o : objects) o->Die();
    deadObjects.insert(deadObjects.end(), objects.begin(), objects.end());
}
void World::Remove(Component& c)
{
    if (c.dying) return;
    size_t base = work.size();
    work.push_back(&c);
    RemoveFrom(base);
    std::erase(c.object->components, &c);
}
void World::DestroyLater(Mortal& who) { doomed.push_back(who.Life()); }
void World::DestroyDoomed()
{
    for (size_t i = 0; i < doomed.size(); i++) // the list grows when a callback calls Destroy
        if (Mortal* who = doomed[i].Who())
        {
            // Whatever isn't a SceneObject is taken for a Component without a check, so
            // DestroyLater must be given one of the two.
            if (auto* object = dynamic_cast<SceneObject*>(who)) Remove(*object);
            else Remove(static_cast<Component&>(*who));
        }
    doomed.clear();
    for (int i = 0; i < 3; i++)
        for (ClassInfo* info : turns[i]) Compact(info->calls[i], i);
    FreeDead();
}
void World::Compact(CallList& list, int which)
{
    if (!list.holes) return;
    size_t to = 0;
    for (Component* c : list.items)
        if (c)
        {
            (which < 0 ? c->placeInAll : c->place[which]) = int(to);
            list.items[to++] = c;
        }
    list.items.resize(to);
    list.holes = false;
}
void World::FreeDead()
{
    if (deadComponents.empty() && deadObjects.empty()) return;
    // Pointers to dead components must be gone from `pending` and the class lists before the
    // memory is freed. They left the call lists earlier, in SwitchOff.
    std::erase_if(pending, [](Component* c) { return c->dying; });
    for (ClassInfo* info : Classes()) Compact(info->all, -1);
    for (Component* c : deadComponents) c->info->Free(c);
    deadComponents.clear();
    for (SceneObject* object : deadObjects) delete object;
    deadObjects.clear();
}

// ---- the frame
void World::ArrangeTurns()
{
    // Within the two groups the order of Classes() is kept: A, B and C, of which A runs last, give
    // B, C, A. It only adds, so a second call would enter them twice.
    for (int i = 0; i < 3; i++)
        for (bool last : {false, true})
            for (ClassInfo* info : Classes())
                if (info->run[i] && info->runsLast == last) turns[i].push_back(info);
}
void World::Run(Callback which)
{
    int i = int(which);
    for (ClassInfo* info : turns[i])
        if (!info->calls[i].items.empty()) info->run[i](info->calls[i]);
}
void World::TellAll(int writes, void (*tell)(Component&))
{
    // The size is read anew each time, since `tell` may add components; holes from destroyed ones
    // are skipped. An exception ends only the message to that one component.
    for (ClassInfo* info : Classes())
        if (info->writes & writes)
            for (size_t i = 0; i < info->all.items.size(); i++)
                if (Component* c = info->all.items[i])
                    try { tell(*c); }
                    catch (...) { LogFailure(*c, "a message to all"); }
}

// ---- copying
// All that is needed to copy a tree, found once for each template: its objects and components in order, and where references inside it lead.
struct Recipe
{
    // `target` is an index into `objects` or `components`, as `object` says. `offset` is the
    // distance in bytes from the Mortal to where the reference points, which can differ with the
    // type it refers to.
    struct Fix { int target = -1; bool object = false; int offset = 0; }; // -1: the reference is none, or leads out of the tree
    std::vector<SceneObject*> objects;
    std::vector<int> parents;
    std::vector<Component*> components;
    std::vector<int> owners;
    std::vector<Fix> fixes;                              // one for each reference, in the order of components and fields
};
// Recipes hold plain pointers into the template, so they have to be forgotten when it changes or
// goes away.
static std::unordered_map<const SceneObject*, Recipe> recipes;
static std::vector<SceneObject*> made;                   // the objects of the copy that is being made; no callback runs meanwhile
void World::ForgetRecipes() { recipes.clear(); }

static char* Memory(Mortal* who) { return reinterpret_cast<char*>(who); }

Component& World::Make(SceneObject& object, ClassInfo& info)
{
    if (!info.make || info.isAsset) throw std::runtime_error("a " + std::string(info.name) + " can't be added to an object");
    Component& c = static_cast<Component&>(*info.make(info.Allocate()));
    c.info = &info;
    c.object = &object;
    object.components.push_back(&c);
    if (info.writes & WritesParts) object.tellsParts = true;
    return c;
}

Recipe World::MakeRecipe(SceneObject& root)
{
    Recipe r;
    size_t base = work.size();
    Gather(root, r.objects);
    r.components.assign(work.begin() + base, work.end());
    work.resize(base);
    std::unordered_map<const Mortal*, Recipe::Fix> parts;
    for (size_t i = 0; i < r.objects.size(); i++)
    {
        // Gather puts a parent before its children, so a parent has the lower number: a root with
        // children A and C, and B below A, gives root, A, B, C and the parents -1, 0, 1, 0.
        r.objects[i]->part = int(i);
        parts[r.objects[i]] = {int(i), true, 0};
    }
    for (SceneObject* o : r.objects) r.parents.push_back(o == &root ? -1 : o->parent->part);
    for (size_t i = 0; i < r.components.size(); i++)
    {
        parts[r.components[i]] = {int(i), false, 0};
        r.owners.push_back(r.components[i]->object->part);
    }
    struct Context { Recipe& recipe; std::unordered_map<const Mortal*, Recipe::Fix>& known; } context{r, parts};
    for (Component* c : r.components)
        for (const Field& field : c->info->withRefs)
            field.kind->refs(Memory(c) + field.offset, [](RefBase& ref, void* x) {
                auto& [recipe, known] = *static_cast<Context*>(x);
                Mortal* who = ref.life.Who();
                Recipe::Fix fix;
                if (auto found = known.find(who); found != known.end())
                {
                    fix = found->second;
                    fix.offset = int(static_cast<char*>(ref.pointer) - Memory(who));
                }
                // Added also when nothing was found, so that the fixes stay in step with the
                // references in FixReferences.
                recipe.fixes.push_back(fix);
            }, &context);
    return r;
}
// Makes the objects of the copy, and puts them into `made`.
void World::CopyObjects(const Recipe& recipe, SceneObject* parent)
{
    made.clear();
    for (size_t i = 0; i < recipe.objects.size(); i++)
    {
        const SceneObject& from = *recipe.objects[i];
        // The parent comes earlier in the recipe, so its copy and its activeInTree are ready.
        SceneObject* to = new SceneObject(from.name, i ? made[recipe.parents[i]] : parent);
        to->children.reserve(from.children.size());
        to->components.reserve(from.components.size());
        if (!from.tag.empty()) to->tag = from.tag;
        to->position = from.position;
        to->rotation = from.rotation;
        to->scale = from.scale;
        to->layer = from.layer;
        to->activeSelf = from.activeSelf;
        to->activeInTree = from.activeSelf && (!to->parent || to->parent->activeInTree);
        made.push_back(to);
    }
}
// Makes the components of the copy, and pushes them onto `work`. Their references still lead to the original.
void World::CopyComponents(const Recipe& recipe)
{
    for (size_t i = 0; i < recipe.components.size(); i++)
    {
        Component& from = *recipe.components[i];
        const ClassInfo& info = *from.info;
        Component& to = Make(*made[recipe.owners[i]], *from.info);
        to.wanted = from.wanted;
        for (ClassInfo::Bytes run : info.plain) std::memcpy(Memory(&to) + run.offset, Memory(&from) + run.offset, run.size);
        for (const Field& field : info.rich) field.kind->copy(Memory(&to) + field.offset, Memory(&from) + field.offset);
        work.push_back(&to);
    }
}
// Makes references inside the tree lead to the copy. The components of the copy are in `work` from `base` on.
void World::FixReferences(const Recipe& recipe, size_t base)
{
    if (recipe.fixes.empty()) return;
    struct Context { const Recipe::Fix* next; size_t base; } context{recipe.fixes.data(), base};
    for (size_t i = base; i < work.size(); i++)
        for (const Field& field : work[i]->info->withRefs)
            field.kind->refs(Memory(work[i]) + field.offset, [](RefBase& ref, void* x) {
                auto& [next, base] = *static_cast<Context*>(x);
                // Goes one on for each reference, also for those that stay as they are, since the
                // walk must match that of MakeRecipe. With `base` 5, target 2 among the components
                // is work[7].
                const Recipe::Fix& fix = *next++;
                if (fix.target < 0) return;
                Mortal* who = fix.object ? static_cast<Mortal*>(made[fix.target]) : work[base + fix.target];
                ref = {Memory(who) + fix.offset, who->Life()};
            }, &context);
}
SceneObject& World::Copy(SceneObject& root, SceneObject* parent, const Vector3* position, const Quaternion* rotation)
{
    Recipe own;
    const Recipe* recipe = &own;
    if (!root.isTemplate) own = MakeRecipe(root); // unlike a template, it may have changed since the last copy
    else if (auto found = recipes.find(&root); found != recipes.end()) recipe = &found->second;
    else recipe = &(recipes[&root] = MakeRecipe(root));

    CopyObjects(*recipe, parent);
    SceneObject& copy = *made[0];
    // A copy of a copy passes on the template it came from, not the copy itself.
    copy.origin = root.isTemplate ? &root : root.origin;
    if (position) copy.SetPosition(*position);
    if (rotation) copy.SetRotation(*rotation);
    size_t base = work.size();
    CopyComponents(*recipe);
    FixReferences(*recipe, base);
    if (copy.isTemplate)
    {
        work.resize(base);
        return copy;
    }
    // Callbacks run here and may copy again, which overwrites `made`; so neither it nor the recipe
    // is used below. If one destroys the copy, its memory still stays until FreeDead.
    Activate(base);
    if (copy.parent) copy.parent->TellPartsChanged();
    return copy;
}
SceneObject& CopyTree(SceneObject& original, SceneObject* parent, const Vector3* position, const Quaternion* rotation)
{
    return World::Copy(original, parent, position, rotation);
}
void Destroy(Component& component) { World::DestroyLater(component); }
void DestroyNow(SceneObject& object) { World::Remove(object); }

// ---- memory
#ifdef __SANITIZE_ADDRESS__
void* TakeMemory(std::vector<void*>&, size_t size) { return std::malloc(size); }
void GiveMemory(std::vector<void*>&, void* memory) { std::free(memory); }
#else
void* TakeMemory(std::vector<void*>& free, size_t size)
{
    if (free.empty())
    {
        constexpr size_t page = 4096;                    // small, since most classes only have one object
        // Rounded up to a multiple of 16, which keeps the pieces aligned: 40 bytes take 48, and a
        // page gives 85 pieces. 5000 bytes take 5008, more than a page, so the block holds just
        // one.
        size_t room = (size + 15) / 16 * 16, count = std::max(page / room, size_t(1));
        char* block = static_cast<char*>(std::malloc(room * count));
        for (size_t i = count; i-- > 0;) free.push_back(block + i * room);
    }
    void* memory = free.back();
    free.pop_back();
    return memory;
}
void GiveMemory(std::vector<void*>& free, void* memory) { free.push_back(memory); }
#endif

// ---- errors
static std::string Describe(Mortal* who)
{
    if (auto* c = dynamic_cast<Component*>(who)) return std::string(c->ClassName()) + " on " + c->Object().Path();
    if (auto* object = dynamic_cast<SceneObject*>(who)) return object->Path();
    return who ? std::string(TypeName<Mortal>()) : "somebody";
}
static void LogCurrent(const std::string& name, std::string_view where)
{
    std::string line = name + ", " + std::string(where) + ": ";
    // Throws the current exception again to learn its type, so this may only be called while one
    // is being handled; otherwise `throw` ends the program.
    try { throw; }
    catch (const std::exception& e) { LogError(line + e.what()); }
    catch (...) { LogError(line + "unknown error"); }
}
void LogFailure(LifeMark who, std::string_view where) { LogCurrent(Describe(who.Who()), where); }
void LogFailure(Component& who, std::string_view where) { LogCurrent(Describe(&who), where); } // also after its end: its memory stays until the frame ends

}
