#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"
#include "game/ui/languages/Countdown.h"
#include "game/ui/widgets/SimpleButton.h"

namespace windows {

// The icon, signs and buttons of a place on the map.
class BaseStageControls : public View
{
public:
    virtual void Show() {}
    virtual void Hide() {}
    virtual void Subscribe(Handler<> onTransferClick, Handler<> onRunClick, Handler<> onEnterClick, Handler<> onLockClick);
    virtual void Unsubscribe();
    // Shows what belongs to these flags of MapPointState.
    virtual void SetState(int state);

    void SetIcon(Sprite icon);
    void SetLocationLevel(int level);
    // The energy for running the rest of the way.
    void SetEnergy(int energy);

    Ref<Rect> canvas;                                    // the parent of signs and buttons, which keeps its size when the map is zoomed
    Ref<SceneObject> objectCommon;
    Ref<Image> imageStageIcon;
    Ref<ui::SimpleButton> btnCommon;
    Ref<SceneObject> objectLock;
    Ref<ui::SimpleButton> btnLock;
    Ref<SceneObject> objectStageLevel;
    Ref<Label> labelStageLevel;
    Ref<SceneObject> playerObject;
    Ref<ui::SimpleButton> btnEnter;
    Ref<SceneObject> playerDeath;
    Ref<ui::SimpleButton> btnRun;
    Ref<Label> labelBtnRun;

private:
    int shownEnergy = -1, shownLevel = -1;               // a journey sets them in each frame, so unchanged values are ignored
};
class CommonStageControls : public BaseStageControls {};
class CollectableStageControls : public BaseStageControls {};

// Also shows the time until the place closes or opens.
class EventStageControls : public CommonStageControls
{
public:
    void Subscribe(Handler<> onTransferClick, Handler<> onRunClick, Handler<> onEnterClick, Handler<> onLockClick) override;
    void Unsubscribe() override;
    void SetState(int state) override;
    void SetEventTimer(TimeSpan rest);

    Ref<ui::SimpleButton> btnEventLocked;
    Ref<SceneObject> objectEventTimer;
    Ref<Label> labelEventTimer;
    Color normalColor, lockedColor;

private:
    ui::CountdownText countdown;
};
class TemporaryEventStageControls : public EventStageControls
{
public:
    void SetState(int state) override;
};

}
