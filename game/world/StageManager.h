#pragma once
#include "game/Game.h"

namespace world {

class StageManager;

// What kind of place it is.
enum class StageType { Test = -1, Home, Night, Forest, Map, Start, Settlement };

// A helper on a stage manager's object. The manager calls it, and others find it by its class.
struct IStageManagerComponent
{
    virtual ~IStageManagerComponent() = default;
    virtual void Init(StageManager& stageManager) = 0;
    virtual void OnStageActivated(bool isActive) = 0;
    virtual void OnStageSceneUnload() = 0;
};
class StageManagerComponentBase : public Component, public IStageManagerComponent
{
public:
    void Init(StageManager& stageManager) override { _stageManager = stageManager; }
    void OnStageActivated(bool) override {}
    void OnStageSceneUnload() override {}

protected:
    Ref<StageManager> _stageManager;
};

// Rules a place of the game. While it is there and switched on, GameEngine knows it. The Runner calls its operations in this order:
// after loading, Init, Launch, before the loading screen goes, activated … deactivated, before unloading.
// A place that is only hidden goes on with the third from the left.
class StageManager : public Component
{
public:
    // Everything that belongs to the place has come.
    Event<> OnLaunchCompleteEvent;

    world::StageType StageType() const { return _stageType; }
    // Its number among the game's scenes.
    int StageID() const { return stageId; }
    // What analytics calls it.
    std::string SceneName() const;
    // Nothing that happens in it matters any more.
    virtual bool IsComplete() const { return false; }
    // The helper whose class is exactly T, or none.
    template<class T> Ref<T> GetStageComponent() const
    {
        for (Component* component : Object().Components())
            if (&component->Info() == &*classOf<T>)
                return static_cast<T*>(component);
        return nullptr;
    }

    virtual void OnAwake() {}
    virtual void Init(int stageId);
    virtual Routine Launch();
    virtual void OnStageDeactivated();
    virtual void OnBeforeStageSceneUnloaded();
    virtual void OnAfterStageSceneLoaded() {}
    virtual void OnPrepareBeforeLoadScreenOff() {}
    virtual void OnStageActivated();

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;

    world::StageType _stageType = world::StageType::Test;
    std::vector<Ref<SceneObject>> _prefabsToInstantiate; // become parts of it when it is made

private:
    std::vector<Ref<IStageManagerComponent>> Helpers() const { return Object().GetAll<IStageManagerComponent>(); }
    int stageId = 0;
};

}
