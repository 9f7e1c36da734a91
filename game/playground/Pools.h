#pragma once
#include "game/core/pools/CompositeObjectPool.h"
#include "game/core/pools/PoolsManager.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/places/placing/PoolObjectParent.h"

namespace engine { class Label; }
namespace player { class HealthAttributive; }

namespace playground {

// A creature that can take some blows. Its remaining strength is saved.
class Beast : public interaction::WatchdogClientComponent
{
public:
    player::HealthAttributive& Health() const;
    int Left() const;
    void Strike();
    Value::List GetParams() override { return {Left()}; }

protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;

private:
    int _strength = 3;
};

// A body that turns on its stand. Its look is another object, which the CompositeObjectPool joins to it.
class Visitor : public Component, public core::IInjectDependenciesOnCompose
{
public:
    void InjectDependency(Component& dependency) override { look = dependency.Object(); }
    void OnInjectComplete() override {}
    void DropDependencies() override { look = nullptr; }

private:
    Ref<SceneObject> look;
    void Update() override;
};

// A place whose objects come from pools. They are saved, and are there again after a restart.
class Menagerie : public Component
{
public:
    // How many are out of their pools: beasts, things, effects, marks, parts of visitors.
    std::vector<int> Counts() const;

private:
    Ref<SceneObject> _screen;                            // a template that shows the counts
    Ref<places::PoolObjectParent> _pack;                 // beasts that are hidden together with their crate
    float _radius = 6;
    int placed = 0;
    Ref<Label> counts;

    void Started() override;
    void Update() override;
    void Destroyed() override;
    template<class Pool> int LoadSaved();
    template<class Pool> Ref<interaction::WatchdogClientComponent> Place(std::string_view name);
    Vector3 NextPlace();
    Routine Hunt();
    Routine Welcome();
    Routine HidePack();
};

}
