#pragma once
#include "engine/base/Ref.h"
#include "engine/frame/Routine.h"
#include "engine/object/Class.h"
#include <memory>

namespace engine {

// Base of everything that makes a scene object do something. Override the callbacks that you need, and register the class in its .cpp:
//     class Door : public Component { void Update() override; Ref<SceneObject> _wing; };
//     COMPONENT(Door, _wing)                             // in Door.cpp; see Class.h
// The object owns its components. They are added by content files or SceneObject::Add, and end with Destroy.
class Component : public Mortal
{
public:
    // The object that it belongs to.
    SceneObject& Object() const { return *object; }
    SceneObject* StandsOn() override { return object; }
    // Its own flag. It only works while its object is active, too: see IsOn.
    bool IsEnabled() const { return wanted; }
    void SetEnabled(bool value);
    // Whether it is enabled and its object is active.
    bool IsOn() const { return on; }
    std::string_view ClassName() const { return info->name; }
    const ClassInfo& Info() const { return *info; }
    // Starts a routine, which runs at once up to its first wait. It ends for good when the object is switched off or destroyed: start in Enabled what
    // has to go on when the object is switched on again. While the object is off, no routine can start; that is logged.
    RoutineHandle Start(Routine routine);
    void StopAllRoutines();

    virtual void Created() {}                            // once, when its object is made, or switched on for the first time
    virtual void Enabled() {}
    virtual void Started() {}                            // once, before its first Update
    virtual void Update() {}                             // every frame; class after class by their names, those with `static constexpr bool UpdatesLast = true` last
    virtual void LateUpdate() {}                         // every frame after the animation, in the same order
    virtual void FixedUpdate() {}                        // every 0.02 s of game time
    virtual void Disabled() {}
    virtual void Destroyed() {}
    virtual void PartsChanged() {}                       // its object has got or lost a child, or their order has changed
    virtual void Paused(bool) {}                         // true when the game goes to the background, false when it comes back
    virtual void FocusChanged(bool) {}
    virtual void Quitting() {}                           // the game ends; everything still exists

private:
    friend class SceneObject;
    friend class World;
    friend class ContentLoader;
    friend struct RoutineState;
    template<class T> friend T* As(Component&);
    template<class I, class F> friend void ForParts(Component& view, F each);

    SceneObject* object = nullptr;
    ClassInfo* info = nullptr;
    RoutineState* routines = nullptr;
    int place[3] = {-1, -1, -1}, placeInAll = -1;        // indices in the lists of its class
    bool wanted = true, created = false, on = false, started = false, pending = false, leaving = false, dying = false;
};

// A component whose references to objects below it needn't be set in content: each field finds the object that has its name. A missing one is
// reported. A class that can't derive from View gets the same with `static constexpr bool BindsByName = true`.
class View : public Component {};

// Base of shared settings. Each is a content file, of which everybody gets the same object. See Settings<T>() in Content.h.
class Asset : public Mortal
{
public:
    // The file that it was read from, such as "/settings/night".
    const std::string& Path() const { return path; }
private:
    friend class ContentLoader;
    friend std::shared_ptr<Asset> CopyAsset(const Asset& original);
    std::string path;
    ClassInfo* info = nullptr;
};
// A copy that can be changed without changing the original.
std::shared_ptr<Asset> CopyAsset(const Asset& original);

void LogFailure(Component& who, std::string_view where);

template<class T, int Which> void RunCalls(CallList& calls)
{
    Component** now = calls.items.data();
    Component** end = now + calls.items.size();          // the list doesn't grow meanwhile: new components wait until StartPending
    while (now != end)
    {
        Component* c = nullptr;
        try
        {
            while (now != end)
                if ((c = *now++))
                {
                    if constexpr (Which == 0 && requires(T& t) { t.T::Update(); }) static_cast<T*>(c)->T::Update(); // called directly, without the virtual table
                    else if constexpr (Which == 0) c->Update();
                    else if constexpr (Which == 1) c->LateUpdate();
                    else c->FixedUpdate();
                }
        }
        catch (...) { LogFailure(*c, Which == 0 ? "Update" : Which == 1 ? "LateUpdate" : "FixedUpdate"); }
    }
}

}
