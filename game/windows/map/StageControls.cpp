/*
 * Turns the flags of MapPointState into visible signs and buttons of a place on the map, and
 * connects its buttons with handlers given from outside. The event controls add a countdown and a
 * second lock button to the common ones. The temporary event controls let the event version set
 * everything first and then replace part of the result, so that order matters.
 */
#include "game/windows/map/StageControls.h"
#include "game/windows/map/MapPointState.h"

namespace windows {

// The fields shared by all four components, listed once so that their lists stay equal.
#define STAGE_CONTROLS canvas, objectCommon, imageStageIcon, btnCommon, objectLock, btnLock, objectStageLevel, labelStageLevel, playerObject, btnEnter, playerDeath, btnRun, labelBtnRun
#define EVENT_CONTROLS STAGE_CONTROLS, btnEventLocked, objectEventTimer, labelEventTimer, normalColor, lockedColor
COMPONENT(CommonStageControls, STAGE_CONTROLS)
COMPONENT(CollectableStageControls, STAGE_CONTROLS)
COMPONENT(EventStageControls, EVENT_CONTROLS)
COMPONENT(TemporaryEventStageControls, EVENT_CONTROLS)

using State = MapPointState;

void BaseStageControls::Subscribe(Handler<> onTransferClick, Handler<> onRunClick, Handler<> onEnterClick, Handler<> onLockClick)
{
    btnCommon->Subscribe(onTransferClick);
    btnRun->Subscribe(onRunClick);
    btnEnter->Subscribe(onEnterClick);
    btnLock->Subscribe(onLockClick);
}
void BaseStageControls::Unsubscribe()
{
    for (const Ref<ui::SimpleButton>& button : {btnCommon, btnRun, btnEnter, btnLock})
        button->UnsubscribeAll();
}
void BaseStageControls::SetState(int state)
{
    // True if at least one of the given flags is set, so OnStay | OnOut below means either of
    // them.
    auto has = [state](int flag) { return (state & flag) != 0; };
    objectCommon->SetActive(has(State::Unlocked));
    btnCommon->SetActive(has(State::Unlocked));
    objectLock->SetActive(has(State::Locked));
    btnLock->SetActive(has(State::Locked));
    btnRun->SetActive(has(State::OnTransitInWalk));
    // A lock hides the entrance even when the player already stands there.
    btnEnter->SetActive(has(State::OnStay) && !has(State::Locked));
    playerObject->SetActive(has(State::OnStay | State::OnOut));
    // The sign of death gives way while the player stays in the place.
    playerDeath->SetActive(has(State::OnDeath) && !has(State::OnStay));
    objectStageLevel->SetActive(has(State::NeedLevel));
}

void BaseStageControls::SetIcon(Sprite icon)
{
    imageStageIcon->SetSprite(icon);
    // Without a sprite the image becomes fully transparent; BaseStagePoint::Hide relies on this to
    // remove the icon.
    imageStageIcon->SetColor(icon ? Color{1, 1, 1, 1} : Color{0, 0, 0, 0});
}
void BaseStageControls::SetLocationLevel(int level)
{
    // The exchange stores the new level and returns the old one. Because the first old value is
    // -1, even a level of 0 is written the first time.
    if (std::exchange(shownLevel, level) != level)
        labelStageLevel->Say("window.map.level", level);
}
void BaseStageControls::SetEnergy(int energy)
{
    if (std::exchange(shownEnergy, energy) != energy)
        labelBtnRun->SetText(ToText(energy));
}

// ---- EventStageControls

void EventStageControls::Subscribe(Handler<> onTransferClick, Handler<> onRunClick, Handler<> onEnterClick, Handler<> onLockClick)
{
    CommonStageControls::Subscribe(onTransferClick, onRunClick, onEnterClick, onLockClick);
    // Does the same as btnLock, but is a separate button, so Unsubscribe has to release it too.
    btnEventLocked->Subscribe(onLockClick);
}
void EventStageControls::Unsubscribe()
{
    CommonStageControls::Unsubscribe();
    btnEventLocked->UnsubscribeAll();
}
void EventStageControls::SetEventTimer(TimeSpan rest)
{
    countdown.Show(*labelEventTimer, "format.timer.hh_mm_ss", rest);
}
void EventStageControls::SetState(int state)
{
    btnEventLocked->SetActive(state & State::NeedTimerLocked);
    objectEventTimer->SetActive(state & (State::NeedTimerActive | State::NeedTimerLocked));
    // The locked colour wins if both timer flags are set; with neither, the text is transparent.
    labelEventTimer->SetColor(state & State::NeedTimerLocked ? lockedColor : state & State::NeedTimerActive ? normalColor : Color{0, 0, 0, 0});
    CommonStageControls::SetState(state);
}
void TemporaryEventStageControls::SetState(int state)
{
    EventStageControls::SetState(state);
    // Has to follow the call above, which shows this object for a locked place.
    objectLock->SetActive(false);
    // Unlike in the base class, the player's presence is enough to show the place, even without
    // Unlocked.
    objectCommon->SetActive(state & (State::OnStay | State::OnOut | State::Unlocked));
    objectEventTimer->SetActive(true);
    // The normal colour needs NeedTimerActive and no Locked. With no flags at all, the text that
    // the base class made transparent gets the locked colour.
    labelEventTimer->SetColor(state & State::Locked || !(state & State::NeedTimerActive) ? lockedColor : normalColor);
}

}
