#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"
#include "game/windows/map/MapPointManager.h"
#include "game/windows/map/StageSettings.h"

// The places of the map. Each knows how it looks (settings), what can be touched (controls) and what holds for it: MapPointState.
// The map manager says where the player is and travels; a place adds what it knows itself, such as the level that it needs.
namespace windows {

class BaseStageControls;

class BaseStagePoint : public Component
{
public:
    using OnClick = Handler<BaseStagePoint&>;

    BaseStageSettings& SettingsBase() const { return *_settings; }
    BaseStageControls& ControlsBase() const { return *_controls; }
    // How often it was entered stands under this key.
    static std::string CountKeyOf(core::StageIDs stage);
    std::string PointCountKey() const { return CountKeyOf(_settings->stageId); }
    // Until when one can get there; the smallest date: always.
    virtual DateTime CloseTime() const = 0;

    virtual void Show(Ref<MapPointManager> pointManager, const BaseStageSettings::Entry* entry);
    virtual void Hide();
    virtual void Subscribe(OnClick onTransferClick, OnClick onRunClick, OnClick onEnterClick, OnClick onLockClick);
    virtual void Unsubscribe();
    virtual void SetState(int state);
    virtual void UpdateObjectsDisplay(int state);
    // The player has changed.
    virtual void Refresh() = 0;
    // The share of its time that has passed.
    virtual float GetPointLife() { return 0; }
    void UpdateEnergy(int cost);

protected:
    // It, or something that the map's data calls by its stage.
    template<class T> T& SettingsAs() const { return dynamic_cast<T&>(*_settings); }
    template<class T> T& ControlsAs() const { return dynamic_cast<T&>(*_controls); }

    Ref<BaseStageControls> _controls;
    Ref<BaseStageSettings> _settings;
    Ref<SceneObject> objLocked, objUnlocked;             // on the land, under its signs
    Ref<MapPointManager> PointManager;

private:
    int _currentState = 0;
    OnClick _onTransferClick, _onRunClick, _onEnterClick, _onLockClick;
};

class CommonStagePoint : public BaseStagePoint
{
public:
    DateTime CloseTime() const override { return DateTime::Max(); }
    void SetState(int state) override;
    void Refresh() override { SetState(_currentState); }

private:
    int _currentState = 0;                               // as it was told, without what it adds
};

// Closed until an order has been completed.
class CollectableStagePoint : public CommonStagePoint
{
public:
    void SetState(int state) override;
    bool IsCollectableCompleted() const;

private:
    int _currentState = 0;
};

}
