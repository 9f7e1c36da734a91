#pragma once
#include "engine/base/Ref.h"
#include "engine/frame/Routine.h"
#include "engine/object/Class.h"
#include <memory>

namespace engine {

// What an object does. Write the callbacks that you need; what isn't written is never called.
class Component : public Mortal
{
public:
    // The object it stands on.
    SceneObject& Object() const { return *object; }
    SceneObject* StandsOn() override { return object; }
    // Its own flag; it works only while its object is active, too.
    bool IsEnabled() const { return wanted; }
    void SetEnabled(bool value);
    // Whether it works now: enabled, and on an active object.
    bool IsOn() const { return on; }
    std::string_view ClassName() const { return info->name; }
    const ClassInfo& Info() const { return *info; }
    // Runs it at once up to its first wait. Switching the object off, or destroying it, ends it for good: lasting ones start in Enabled.
    RoutineHandle Start(Routine routine);
    void StopAllRoutines();

    virtual void Created() {}                            // once, inside the call that makes or first activates its object
    virtual void Enabled() {}
    virtual void Started() {}                            // once, before its first frame
    virtual void Update() {}                             // class by class, sorted by name
    virtual void LateUpdate() {}                         // after animation; `static constexpr bool UpdatesLast = true` asks to come after all others
    virtual void FixedUpdate() {}                        // every 0.02 s of game time
    virtual void Disabled() {}
    virtual void Destroyed() {}
    virtual void PartsChanged() {}                       // a part came to its object, left it, or took another place in the row
    virtual void Paused(bool) {}                         // the game left the screen, or came back
    virtual void FocusChanged(bool) {}
    virtual void Quitting() {}                           // before anything is torn down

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
    int place[3] = {-1, -1, -1}, placeInAll = -1;        // in the class's lists
    int part = -1;                                       // inside a template
    bool wanted = true, created = false, on = false, started = false, pending = false, leaving = false, dying = false;
};

// A component whose references to parts below it are found by their names, unless content says otherwise. One that is missing is reported.
// `static constexpr bool BindsByName = true` gives that to a class that can't derive from it.
class View : public Component {};

// Shared settings: a file of content, read once and compared by reference.
class Asset : public Mortal
{
public:
    // Where it was read from, such as "/settings/night".
    const std::string& Path() const { return path; }
private:
    friend class ContentLoader;
    friend std::shared_ptr<Asset> CopyAsset(const Asset& original);
    std::string path;
    ClassInfo* info = nullptr;
};
// Settings of one's own, with the same authored fields.
std::shared_ptr<Asset> CopyAsset(const Asset& original);

void LogFailure(Component& who, std::string_view where);

template<class T, int Which> void RunCalls(CallList& calls)
{
    Component** now = calls.items.data();
    Component** end = now + calls.items.size();          // nothing is added while it runs
    while (now != end)
    {
        Component* c = nullptr;
        try
        {
            while (now != end)
                if ((c = *now++))
                {
                    if constexpr (Which == 0 && requires(T& t) { t.T::Update(); }) static_cast<T*>(c)->T::Update(); // needs no look-up
                    else if constexpr (Which == 0) c->Update();
                    else if constexpr (Which == 1) c->LateUpdate();
                    else c->FixedUpdate();
                }
        }
        catch (...) { LogFailure(*c, Which == 0 ? "Update" : Which == 1 ? "LateUpdate" : "FixedUpdate"); }
    }
}

}
