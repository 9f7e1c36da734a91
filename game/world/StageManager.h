#pragma once
#include "game/Game.h"

namespace world {

class StageManager;

// The kinds of places.
enum class StageType { Test = -1, Home, Night, Forest, Map, Start, Settlement };

// A helper beside a stage manager, which calls it. Others find it with GetStageComponent or StageComponentHere.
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

// Base of what manages a place. While the place is loaded and switched on, Game().StageManager is its manager. The Runner calls, in this order: OnAfterStageSceneLoaded,
// Init, Launch, OnPrepareBeforeLoadScreenOff and OnStageActivated when the player comes; OnStageDeactivated and OnBeforeStageSceneUnloaded when he leaves.
// While he looks at the map the place is only hidden: when he comes back from there, it goes on with OnPrepareBeforeLoadScreenOff.
class StageManager : public Component
{
public:
    // Raised at the end of Launch: all that belongs to the place is there.
    Event<> OnLaunchCompleteEvent;

    world::StageType StageType() const { return _stageType; }
    // The place's number in core::StageIDs.
    int StageID() const { return stageId; }
    // The place's name in analytics.
    std::string SceneName() const;
    // Whether all is over here, as after a night that was won or lost.
    virtual bool IsDecided() const { return false; }
    // The helper beside it whose class is exactly T; none when there is no such.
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
    std::vector<Ref<SceneObject>> _prefabsToInstantiate; // copied below its object when it is created

private:
    std::vector<Ref<IStageManagerComponent>> Helpers() const { return Object().GetAll<IStageManagerComponent>(); }
    int stageId = 0;
};

}
