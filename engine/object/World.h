#pragma once
#include "engine/base/Handler.h"
#include "engine/object/SceneObject.h"

namespace engine {

struct Recipe;

// How objects come alive, copy themselves and die. For the engine's own files; games use SceneObject.h.
class World
{
public:
    // Components to work on, as a stack: each call uses what it has pushed, since callbacks call in again.
    static std::vector<Component*> work;

    // Everything of `work` from `base` on: first every *created*, then every *enabled*. Callbacks may change anything, so each component is judged at its turn.
    static void Activate(size_t base);
    static void SwitchOn(Component& c);
    static void SwitchOff(Component& c);
    static void StopRoutines(Component& c);
    // The tree below an object, without what is already dying in other hands.
    static void Gather(SceneObject& object, std::vector<SceneObject*>& objects);

    static Component& Make(SceneObject& object, ClassInfo& info);
    static SceneObject& Copy(SceneObject& root, SceneObject* parent, const Vector3* position, const Quaternion* rotation);
    static void ForgetRecipes();

    static void DestroyLater(Mortal& who);
    static void Remove(SceneObject& object);

    // Once, when all classes are known and sorted.
    static void ArrangeTurns();

    // The frame's parts.
    static void StartPending();                          // *started* of what was switched on
    static void Run(Callback which);
    static void DestroyDoomed();
    static void TellAll(int writes, void (*tell)(Component&));

    // An error in the callback ends that call alone.
    static void Guard(Component& c, void (Component::*callback)(), const char* name);

private:
    static Recipe MakeRecipe(SceneObject& root);
    static void CopyObjects(const Recipe& recipe, SceneObject* parent);
    static void CopyComponents(const Recipe& recipe);
    static void FixReferences(const Recipe& recipe, size_t base);
    static void Join(Component& c);
    static void Leave(Component& c);
    static void RemoveFrom(size_t base);
    static void Remove(Component& c);
    static void Compact(CallList& list, int which);
    static void FreeDead();
};

// Memory for the many things of one size that a world has, out of blocks that stay. The address sanitizer sees more without them.
void* TakeMemory(std::vector<void*>& free, size_t size);
void GiveMemory(std::vector<void*>& free, void* memory);

}
