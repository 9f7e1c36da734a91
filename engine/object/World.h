#pragma once
#include "engine/base/Handler.h"
#include "engine/object/SceneObject.h"

namespace engine {

struct Recipe;

// How objects and components are created, switched on and off, copied and destroyed. For the engine itself; games use SceneObject.h.
class World
{
public:
    // A stack of components that are being worked on. Callbacks can lead back into these functions, so each call only uses what it has pushed itself.
    static std::vector<Component*> work;

    // Activates the components in `work` from `base` on: calls Created on all of them, then Enabled. Callbacks may switch off or destroy others, so
    // each component is checked when its turn comes.
    static void Activate(size_t base);
    static void SwitchOn(Component& c);
    static void SwitchOff(Component& c);
    static void StopRoutines(Component& c);
    // Adds the object and everything below it to `objects`, and their components to `work`, without what is already being destroyed.
    static void Gather(SceneObject& object, std::vector<SceneObject*>& objects);

    static Component& Make(SceneObject& object, ClassInfo& info);
    static SceneObject& Copy(SceneObject& root, SceneObject* parent, const Vector3* position, const Quaternion* rotation);
    static void ForgetRecipes();

    static void DestroyLater(Mortal& who);
    static void Remove(SceneObject& object);

    // Finds out in which order the classes are updated. Called once, when all are known.
    static void ArrangeTurns();

    // The steps of a frame.
    static void StartPending();                          // calls Started, and begins to update what was switched on
    static void Run(Callback which);
    static void DestroyDoomed();
    static void TellAll(int writes, void (*tell)(Component&));

    // Calls a callback. An exception in it is logged, and goes no further.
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

// Take memory for an object from `free`, which keeps pieces of one size, and give it back there. With the address sanitizer they use malloc, so that it finds more.
void* TakeMemory(std::vector<void*>& free, size_t size);
void GiveMemory(std::vector<void*>& free, void* memory);

}
