/*
 * Joins the settings of a place with its controls on the map. Show fills the settings, selects the
 * point and sets the first state. Each SetState then adds flags and passes them down: a
 * collectable place adds its lock, the common point adds level, lock and death, and the base class
 * adds the settings' own flags and displays the result.
 */
#include "game/windows/map/StagePoints.h"
#include "game/core/Dependency.h"
#include "game/orders/CollectableManager.h"
#include "game/player/PlayerCorp.h"
#include "game/player/PlayerManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/widgets/UIArrowTargert.h"
#include "game/windows/map/MapPointManager.h"
#include "game/windows/map/StageControls.h"

namespace windows {

using State = MapPointState;
using player::PlayerCorp;

COMPONENT(CommonStagePoint, _controls, _settings, objLocked, objUnlocked)
COMPONENT(CollectableStagePoint, _controls, _settings, objLocked, objUnlocked)

std::string BaseStagePoint::CountKeyOf(core::StageIDs stage) { return Format(save::PP::STAGE_ENTER_COUNT, NameOf(stage)); }

void BaseStagePoint::Show(Ref<MapPointManager> pointManager, const BaseStageSettings::Entry* entry)
{
    // Comes first, because the priority, icon, level and base state used below are read from these
    // settings.
    _settings->FillConfig(entry);
    _controls->Show();
    PointManager = pointManager;
    // The filler is optional; a place without one is simply not given a priority.
    if (Ref<ui::TargetPriorityFiller> marked = _controls.Object().Get<ui::TargetPriorityFiller>())
        marked->SetPriority(_settings->priority);
    MapPointManager::SelectPoint(*this);
    SetState(_settings->baseState);
}
void BaseStagePoint::Hide()
{
    _controls->SetIcon({});
    _controls->SetLocationLevel(0);
    _controls->SetEnergy(0);
    _controls->Hide();
}
void BaseStagePoint::Subscribe(OnClick onTransferClick, OnClick onRunClick, OnClick onEnterClick, OnClick onLockClick)
{
    _onTransferClick = onTransferClick;
    _onRunClick = onRunClick;
    _onEnterClick = onEnterClick;
    _onLockClick = onLockClick;
    // The controls call handlers without arguments, so this wrapper adds the point that was
    // clicked. It looks up the stored handler at the click, not now.
    auto with = [this](OnClick BaseStagePoint::* handler) { return Handler<>(this, [this, handler] { (this->*handler)(*this); }); };
    _controls->Subscribe(with(&BaseStagePoint::_onTransferClick), with(&BaseStagePoint::_onRunClick), with(&BaseStagePoint::_onEnterClick), with(&BaseStagePoint::_onLockClick));
}
void BaseStagePoint::Unsubscribe() { _controls->Unsubscribe(); }

void BaseStagePoint::SetState(int state)
{
    _controls->SetIcon(_settings->icon);
    _controls->SetLocationLevel(_settings->level);
    // The base flags are added to each state, so a caller cannot clear them: even a state of 0
    // shows them.
    state |= _settings->baseState;
    _controls->SetState(state);
    UpdateObjectsDisplay(state);
}
void BaseStagePoint::UpdateObjectsDisplay(int state)
{
    objLocked->SetActive(!State::IsUnlocked(state));
    objUnlocked->SetActive(State::IsUnlocked(state));
}
void BaseStagePoint::UpdateEnergy(int cost) { _controls->SetEnergy(cost); }

void CommonStagePoint::SetState(int state)
{
    _currentState = state;
    // With a required level of 5, a player of level 4 gets NeedLevel and Locked. From level 5 on,
    // the place is locked only if the settings or the caller say so, and otherwise unlocked.
    if (The<player::PlayerManager>().LevelAttribute().CurrentValue() < _settings->level)
        state |= State::NeedLevel | State::Locked;
    else
        state |= _settings->locked || state & State::Locked ? State::Locked : State::Unlocked;
    // Does not depend on the lock, so a locked place can have this flag too.
    if (PlayerCorp::LiesIn(_settings->stageId))
        state |= State::OnDeath;
    BaseStagePoint::SetState(state);
}

void CollectableStagePoint::SetState(int state)
{
    _currentState = state;
    // An unfinished collectable locks the place whatever the player's level. Completing it only
    // removes this lock; the level and the settings still decide.
    CommonStagePoint::SetState(IsCollectableCompleted() ? state : state | State::Locked);
}
bool CollectableStagePoint::IsCollectableCompleted() const
{
    return The<orders::CollectableManager>().GetCollectableStatus(SettingsAs<CollectableStageSettings>().collectableId) == orders::CollectableStatus::Completed;
}

}
