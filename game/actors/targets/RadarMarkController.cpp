/*
 * Takes a mark from the radar when the component is switched on and gives it back when it is
 * switched off.
 */
#include "game/actors/targets/RadarMarkController.h"
#include "game/actors/hud/RadarController.h"
#include "game/actors/targets/TargetBase.h"
#include "game/core/Dependency.h"
#include "game/ui/UIManager.h"
#include "game/world/Here.h"

namespace actors {

COMPONENT(RadarMarkController, _radarMarkType, _targetComponent)

void RadarMarkController::Disabled()
{
    if (!core::CurrentGame::IsApplicationQuitting())
        ReleaseMark();
}

void RadarMarkController::HoldMark()
{
    if (!_targetComponent)
        _targetComponent = Object().Get<TargetBase>();
    // A mark already held is kept, since taking a second one would lose the only reference to the
    // first.
    if (_radarMarkType == RadarMarkType::Empty || _radarMark)
        return;
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    if (interface && interface->Radar)
        _radarMark = interface->Radar->CreateMark();
    // Without a radar there is no mark, and a later HoldMark() tries again.
    if (!_radarMark)
        return;
    Ref<SceneObject> followed = _targetComponent ? _targetComponent->Transform() : nullptr;
    _radarMark->InitMark(_radarMarkType, followed ? followed : &Object(), world::IsIn(world::StageType::Night));
    _radarMark.Object().SetActive(true);
}
void RadarMarkController::ReleaseMark()
{
    // The next HoldMark() therefore looks for the target beside this component.
    _targetComponent = nullptr;
    if (_radarMark)
        _radarMark->Release();
    _radarMark = nullptr;
}

}
