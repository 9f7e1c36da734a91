#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"
#include "game/windows/map/MapPointManager.h"
#include "game/windows/map/StageSettings.h"

// The places on the map. Each has settings for its looks, controls to touch, and a state of MapPointState flags. The map manager sets the flags about the player
// and his journey; each kind of place adds those that it knows itself, such as a missing level.
namespace windows {

class BaseStageControls;

class BaseStagePoint : public Component
{
public:
    using OnClick = Handler<BaseStagePoint&>;

    BaseStageSettings& SettingsBase() const { return *_settings; }
    BaseStageControls& ControlsBase() const { return *_controls; }
    // The save counts under this key how often the player has entered the place.
    static std::string CountKeyOf(core::StageIDs stage);
    std::string PointCountKey() const { return CountKeyOf(_settings->stageId); }
    // The time until which the player can get there, by the device's clock; the smallest date: always.
    virtual DateTime CloseTime() const = 0;

    virtual void Show(Ref<MapPointManager> pointManager, const BaseStageSettings::Entry* entry);
    virtual void Hide();
    virtual void Subscribe(OnClick onTransferClick, OnClick onRunClick, OnClick onEnterClick, OnClick onLockClick);
    virtual void Unsubscribe();
    virtual void SetState(int state);
    virtual void UpdateObjectsDisplay(int state);
    // Call when the player's properties have changed, such as his level.
    virtual void Refresh() = 0;
    // How much of the time in which it is open has passed, as a share.
    virtual float GetPointLife() { return 0; }
    void UpdateEnergy(int cost);

protected:
    // The settings and the controls, as the classes that belong to this kind of place.
    template<class T> T& SettingsAs() const { return dynamic_cast<T&>(*_settings); }
    template<class T> T& ControlsAs() const { return dynamic_cast<T&>(*_controls); }

    Ref<BaseStageControls> _controls;
    Ref<BaseStageSettings> _settings;
    Ref<SceneObject> objLocked, objUnlocked;             // on the land, below the controls
    Ref<MapPointManager> PointManager;

private:
    OnClick _onTransferClick, _onRunClick, _onEnterClick, _onLockClick;
};

class CommonStagePoint : public BaseStagePoint
{
public:
    DateTime CloseTime() const override { return DateTime::Max(); }
    void SetState(int state) override;
    void Refresh() override { SetState(_currentState); }

private:
    int _currentState = 0;                               // the flags that SetState was given, without those that it adds
};

// A place that is locked until the player has completed an order. The map has none yet.
class CollectableStagePoint : public CommonStagePoint
{
public:
    void SetState(int state) override;
    void Refresh() override { SetState(_currentState); }
    bool IsCollectableCompleted() const;

private:
    int _currentState = 0;                               // the flags that SetState was given, without Locked for the order
};

}
