#pragma once
#include "game/Game.h"

namespace core {

// Creates the object of a singleton, with a name such as "GameEngine [singleton (core.GameEngine)]".
SceneObject& CreateSingletonObject(std::string_view fullTypeName);
// Keeps the object when its scene is unloaded.
void KeepSingleton(SceneObject& object);

// A component that exists once, normally in the first scene; otherwise it is created at its first use.
//     class Clock : public MBSingleton<Clock> { … };
//     Clock::Instance()->Now();
// Write OnSingletonAwake, -Start and -Destroy in place of Created, Started and Destroyed.
template<class T> class MBSingleton : public Component
{
public:
    // None once it has been destroyed, so that nothing creates it anew while the game quits.
    static Ref<T> Instance()
    {
        if (applicationIsQuitting || instance)
            return instance;
        std::vector<Ref<T>> found = FindAll<T>();
        instance = found.empty() ? Ref<T>(CreateSingletonObject(FullTypeName<T>()).template Add<T>()) : found[0];
        if (found.size() < 2)
            KeepSingleton(instance.Object());
        return instance;
    }
    static void SetInstance(Ref<T> value)
    {
        instance = value;
        applicationIsQuitting = false;
    }

protected:
    virtual void OnSingletonAwake() {}
    virtual void OnSingletonStart() {}
    virtual void OnSingletonDestroy() {}

private:
    void Created() final { if (!applicationIsQuitting) OnSingletonAwake(); }
    void Started() final { if (!applicationIsQuitting) OnSingletonStart(); }
    void Destroyed() final
    {
        OnSingletonDestroy();
        applicationIsQuitting |= instance.Get() == this;
    }

    static inline Ref<T> instance;
    static inline bool applicationIsQuitting = false;
};

}
